// The dialogs that show a pack and sell it, or give it away.
#pragma once
#include <memory>

#include "app/nodes/VxLayer.h"

struct BeneDaily;
struct BeneGift;
namespace engine {
class Label;
}

/// The owner hears of each purchase by paymentResult().
class PackDialog : public VxLayer {
protected:
    void build(std::shared_ptr<BeneGift> pack, EventDelegate* owner);

    std::shared_ptr<BeneGift> pack_;
    engine::Node* panel_ = nullptr;
    engine::Label* time_ = nullptr;

private:
    void buy();
    void createOrder();
    void parseResult(const Json::Value& result, bool ok);
    /// Without an owner the dialog stays open for the result.
    void paymentResult(bool ok) override;

    DelegateRef owner_;
};

/// Of a daily or weekly pack. A touch beside it closes it.
class BeneGiftLayer : public PackDialog {
public:
    static BeneGiftLayer* create(const BeneDaily& period, int giftId, EventDelegate* owner);
    void updateRetime(const BeneDaily& period);
    void onTouchEnded(engine::Touch& touch) override;
};

/// Of a time-limited pack; one that the server pushed has no owner.
class BeneLimitGiftLayer : public PackDialog {
public:
    static void open(std::shared_ptr<BeneGift> pack, EventDelegate* owner = nullptr);

private:
    void updateRetime();

    int secondsLeft_ = 0;
};

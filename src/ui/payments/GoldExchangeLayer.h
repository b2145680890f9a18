// The dialog in which jade buys gold, a few times a day.
#pragma once
#include <optional>

#include "app/nodes/VxLayer.h"

class Button;
namespace engine {
class Label;
}

class GoldExchangeLayer : public VxLayer {
public:
    /// What an owner's updateShow() gets after a purchase.
    static constexpr int kMoneyChanged = 9999999;

    /// The owner may be null; it also hears updateMoneyShow().
    static void open(EventDelegate* owner);
    bool init(EventDelegate* owner);

private:
    using VxLayer::init;
    void initControl();
    void addConfirm(engine::Node* content);
    void updateExchange();
    void callBackConfirm() override;
    void onBuySucceed(const Json::Value& result);

    DelegateRef owner_;
    std::optional<int> boughtToday_;  // unknown until the server tells
    Button* confirm_ = nullptr;
    engine::Label *count_ = nullptr, *jade_ = nullptr, *gold_ = nullptr;
};

// The shop that sells jade, with the VIP pages on its second tab.
#pragma once
#include "app/nodes/VxLayer.h"

class ListView;
class VIPLayer;
namespace engine {
class Label;
class Sprite;
}  // namespace engine

class BuyJadeLayer : public VxLayer {
public:
    enum Mode { Recharge, Vip };

    /// The owner, which may be null, hears paymentResult(), before a success updateMoneyShow(), and
    /// updateState() when the VIP level has changed.
    static void open(EventDelegate* owner, Mode mode = Recharge);
    bool init(EventDelegate* owner, Mode mode);

    void paymentResult(bool ok) override;
    void updateMoneyShow() override;

private:
    using VxLayer::init;
    void addHeader(engine::Node* panel);
    void addTile(engine::Node& tile, int chargeId);
    void showTab(int mode);
    void updateRech();
    void followVipLevel();

    DelegateRef owner_;
    ListView* list_ = nullptr;
    VIPLayer* vipPage_ = nullptr;
    engine::Sprite* title_ = nullptr;
    engine::Label *jade_ = nullptr, *total_ = nullptr;
};

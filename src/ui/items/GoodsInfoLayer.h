// A piece of equipment as one hero wears it or would wear it.
#pragma once
#include "app/nodes/VxLayer.h"
#include "model/goods/HistoryGoods.h"

class Button;
class HistoryActor;

/// It changes nothing itself: the owner hears UpdateEquipment(Equip or TakeOff) and RunFunction(kStrengthen),
/// and replaces or removes the dialog.
class GoodsInfoLayer : public VxLayer {
public:
    enum Mode {
        Worn = 100,  // no buttons, and any touch closes it; the others close on a touch beside the panel
        Equip = 110,
        TakeOff = 120,
    };
    static constexpr int kStrengthen = 1;

    /// Keeps neither item nor hero. Null for an empty item.
    static GoodsInfoLayer* create(const HistoryGoods& item, const HistoryActor& hero, Mode mode,
                                  EventDelegate* owner = nullptr);
    bool init(const HistoryGoods& item, const HistoryActor& hero, Mode mode, EventDelegate* owner);

    void setBlackLayerVisible(bool visible) { shade_->setVisible(visible); }
    void setBgPoint(int x, int y, float anchorX, float anchorY);
    /// Whether a touch may close it.
    void setEnableRemove(bool enabled) { removable_ = enabled; }
    /// Equipping and taking off work once; this frees the button when the owner's request failed.
    void enableButton();

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    using VxLayer::init;
    void addHead();
    void addButtons();
    void clickButMenu();
    void clickStrengMenu();
    void clickSuitMenu();

    HistoryGoods item_;
    int heroIndex_ = 0;
    Mode mode_ = Worn;
    DelegateRef owner_;
    engine::Node *shade_ = nullptr, *panel_ = nullptr;
    Button* button_ = nullptr;
    bool removable_ = true, closesOnRelease_ = false;
};

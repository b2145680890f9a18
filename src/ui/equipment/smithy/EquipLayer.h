// The base of the smithy's three panels, with what they all show.
#pragma once
#include <memory>
#include <string>

#include "engine/scene/Layer.h"
#include "ui/kit/DialogParts.h"

class HistoryGoods;

/// How the smithy writes an amount of a currency.
struct SmithyMoney {
    const char* icon;
    engine::Color color;
};
inline constexpr SmithyMoney kSmithyStones{"new_ui/img_global/icon_qhs.png", Colors::Magenta},
    kSmithyGold{"new_ui/img_global/icon_gb.png", Colors::Yellow},
    kSmithyJade{"new_ui/img_global/icon_gy.png", Colors::Green};

/// A panel shows an item and keeps the player's choice; it sends nothing and changes nothing.
class EquipLayer : public engine::Layer {
public:
    /// Shows an item, or with null none, and forgets the choice.
    void updateLayer(std::shared_ptr<HistoryGoods> item);
    /// Redraws after the item or the player's holdings changed.
    void updateLayer();

    /// What the smithy plays its animations on.
    engine::Node* getInfoBG() const { return info_; }
    /// Where on it the second animation of a result belongs.
    virtual engine::Vec2 getCurStar() const { return {}; }
    virtual int getSelectIndex() const { return 0; }

protected:
    static constexpr TextLook kLine{.size = 16, .anchor = Anchors::Left};

    void initControl(const char* infoPicture);
    virtual void resetChoice() {}
    virtual bool showsPowerOf(const HistoryGoods&) const { return true; }
    /// These add their nodes to `onFrame_` and `onInfo_`, which are emptied before.
    virtual void addHoldings();
    virtual void addDetails(const HistoryGoods& item) = 0;

    /// Amounts stand on the top bar from the left, each at a place from 0.
    void addHolding(int place, const SmithyMoney& money, const std::string& amount);
    /// The position is that of the icon, in the frame.
    void addPrice(engine::Vec2 position, const SmithyMoney& money, int amount);
    /// From the left end of the first one downwards.
    void addEffectLines(const HistoryGoods& item, engine::Vec2 first, float step);
    void addStarBadge(const HistoryGoods& item);

    std::shared_ptr<HistoryGoods> item_;
    engine::Node *onFrame_ = nullptr, *onInfo_ = nullptr;

private:
    void addHeader(const HistoryGoods& item);

    engine::Node *info_ = nullptr, *onBar_ = nullptr;
};

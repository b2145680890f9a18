// The tile of rewards and packs.
#pragma once
#include "app/nodes/EventDelegate.h"
#include "engine/draw/Sprite.h"
#include "model/goods/HistoryGoods.h"

class GoodsFace;
class VxMenuSprite;

/// Keeps its own copy of the item and is hidden while that is unknown. A tap goes to the owner, with
/// GoodsSprite::kTapCode, else it opens the details of the item with its stars.
class NGoodsSprite : public engine::Sprite {
public:
    enum Style { Large = 0, Small = 1 };

    static NGoodsSprite* create() { return create(HistoryGoods(), Large); }
    static NGoodsSprite* create(int goodsId, int count, Style style = Small);
    static NGoodsSprite* create(const HistoryGoods& item, Style style = Small);
    static NGoodsSprite* create(int count, const GoodsElem& record, Style style = Small);
    bool init(const HistoryGoods& item, int count, Style style);

    void updateSprite(int goodsId, int count);
    /// The count stays.
    void updateSprite(const HistoryGoods& item);
    void updateSprite(const GoodsElem& record, int count);

    void setDelegate(EventDelegate* owner) { owner_ = owner; }
    void setClickEnable(bool enabled) { clickEnabled_ = enabled; }
    /// How far the finger may stray; 5 along the axis of a list.
    void setMaxOffsetX(float distance);
    void setMaxOffsetY(float distance);
    void showBackSprite(bool shown);
    void showChip(bool shown);
    /// The bare frame; what is to lie over the picture goes on the tile itself.
    engine::Sprite* getBackSprite() const;

private:
    void updateDisplay();
    void tapped();

    HistoryGoods item_;
    int count_ = 0;
    DelegateRef owner_;
    bool clickEnabled_ = true;
    GoodsFace* face_ = nullptr;
    VxMenuSprite* button_ = nullptr;
};

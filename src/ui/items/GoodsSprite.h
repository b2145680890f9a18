// A tile of goods that can be tapped.
#pragma once
#include <functional>

#include "app/nodes/EventDelegate.h"
#include "ui/kit/TapSprite.h"

class GoodsFace;
class HistoryGoods;

/// A tap goes to the owner, else to the callback, else it opens the details of the goods.
class GoodsSprite : public TapSprite {
public:
    /// With which an owner's updateDisplay() gets a HistoryGoods that lives as long as the call.
    static constexpr int kTapCode = 99;

    /// `scale` is that of the picture; exactly 1 takes the large frame.
    static GoodsSprite* create(int goodsId, int count, float scale);
    bool init(int goodsId, int count, float scale);
    /// With the item's quality and star. A tap still means the plain goods.
    static GoodsSprite* create(const HistoryGoods& item, float scale);

    /// An unknown id leaves the empty frame.
    void updateSprite(int goodsId, int count);
    void updateSprite(const HistoryGoods& item);
    int getGoodsId() const;
    /// The bare frame; what is to lie over the picture goes on the tile itself.
    engine::Sprite* getBackSprite() const;

    /// For tiles in a list: a finger that moves up or down taps nothing.
    void setSupDrag(bool inList) { setReach({kAnyReach, inList ? 5 : kAnyReach}); }
    void setCallback(std::function<void(GoodsSprite*)> callback) { callback_ = std::move(callback); }
    void setDelegate(EventDelegate* owner) { owner_ = owner; }
    void AddGoodsLayer();

private:
    void tapped() override;

    GoodsFace* face_ = nullptr;
    DelegateRef owner_;
    std::function<void(GoodsSprite*)> callback_;
};

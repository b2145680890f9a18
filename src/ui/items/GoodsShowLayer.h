// Presents what the server has just granted.
#pragma once
#include <json/json.h>

#include <map>
#include <vector>

#include "app/nodes/VxLayer.h"

class NGoodsSprite;

/// Takes a result's currencies and goods into the game, redraws the top bars and presents the goods.
void presentGains(const Json::Value& result);

/// The goods pop in one by one, while touches are held back. A touch beside them closes it.
class GoodsShowLayer : public VxLayer {
public:
    GoodsShowLayer() { setCover(engine::TouchListener::Cover::Page); }
    /// Goods id → count; unknown ids are left out.
    static GoodsShowLayer* create(const std::map<int, int>& goods);
    bool init(const std::map<int, int>& goods);
    /// Shows it above all screens, unless there are no goods.
    static void open(const std::map<int, int>& goods);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    using VxLayer::init;
    void initControl(std::map<int, int> goods);
    void playAction(size_t index);

    std::vector<NGoodsSprite*> tiles_;
    bool touchedTile_ = false;
};

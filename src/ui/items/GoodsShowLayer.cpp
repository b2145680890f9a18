/*
 * Shows goods just gained in a box, where the tiles pop up one after another. All tiles are made
 * hidden, and playAction then reveals one and starts itself again for the next when that tile's
 * animation ends. Touches are blocked until the last tile is done, after which a touch beside the
 * tiles closes the layer.
 */
#include "ui/items/GoodsShowLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "engine/scene/Action.h"
#include "model/goods/KnownGoods.h"
#include "model/state/History.h"
#include "ui/items/NGoodsSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/TouchBlock.h"

using namespace engine;

void presentGains(const Json::Value& result) {
    // The reply goes into the history first, and the title bar is updated after that, even when no
    // goods came and no layer opens.
    GoodsShowLayer::open(history->onHttpAddGoods(result));
    updateTitleBar();
}

GoodsShowLayer* GoodsShowLayer::create(const std::map<int, int>& goods) {
    return makeInit<GoodsShowLayer>(goods);
}

void GoodsShowLayer::open(const std::map<int, int>& goods) {
    if (!goods.empty()) SceneHandler::getInstance()->addFuncLayer(create(goods));
}

bool GoodsShowLayer::init(const std::map<int, int>& goods) {
    if (!VxLayer::init()) return false;
    initControl(goods);
    blockTouches(this);
    // Has to follow the block: if no known goods are left, playAction lifts it at once, and a
    // block set later would stay.
    playAction(0);
    return true;
}

// Taken by value, because the unknown goods are erased from it.
void GoodsShowLayer::initControl(std::map<int, int> goods) {
    constexpr int kAcross = 5, kHalfStep = 33, kRowsThatFit = 4;
    eraseUnknownGoods(goods);
    const int count = static_cast<int>(goods.size());
    // The grid shrinks by 5 / across, so columns are added until the shrunken rows take no more
    // than four full ones. 20 goods fit in 5 columns and 4 rows; 21 would need 5 rows, so they get
    // 6 columns at a scale of 5/6.
    int across = kAcross;
    const auto rowsOf = [count](int columns) { return (count + columns - 1) / columns; };
    while (rowsOf(across) * kAcross > across * kRowsThatFit) ++across;
    // Fewer goods than columns narrow the grid, so a single short row is centred too.
    const int columns = std::min(count, across), rows = rowsOf(across);

    Sprite* const box = addPanel(this, "img_ui/img_global/reward_box1.png", 153);
    Node* const grid = addTo(box, Node::create());
    grid->setPosition(std::floor(middleOf(*box).x), 158);
    grid->setScale(kAcross / static_cast<float>(across));
    for (int i = 0; const auto& [goodsId, amount] : goods) {
        NGoodsSprite* const tile = tiles_.emplace_back(addTo(grid, NGoodsSprite::create(goodsId, amount)));
        // Steps of 66 around the middle: three tiles stand at -66, 0 and 66, and two rows at 33
        // and -33.
        tile->setPosition(static_cast<float>(kHalfStep * (2 * (i % across) - columns + 1)),
                          static_cast<float>(kHalfStep * (rows - 1 - 2 * (i / across))));
        tile->setVisible(false);
        ++i;
    }
}

void GoodsShowLayer::playAction(size_t index) {
    constexpr int kPopSound = 207;
    if (index == tiles_.size()) return unblockTouches(this);
    NGoodsSprite* const tile = tiles_[index];
    tile->setVisible(true);
    ChessPlayNetSound(kPopSound);
    tile->setScale(2);
    // A tile shrinks from double size to 0.8 and settles at 1 in 0.12 seconds, so ten tiles take
    // about 1.2.
    tile->runAction(
        sequence({scaleTo(0.08f, 0.8f), scaleTo(0.04f, 1), call([this, index] { playAction(index + 1); })}));
}

bool GoodsShowLayer::onTouchBegan(Touch& touch) {
    // Remembered from the start of the touch, so one that begins on a tile does not close the
    // layer, wherever it ends.
    touchedTile_ = std::ranges::any_of(tiles_, [&touch](const Node* tile) { return touch.isOn(*tile); });
    return true;
}

void GoodsShowLayer::onTouchEnded(Touch&) {
    if (touchedTile_) return;
    playSound(Button::kClick);
    removeFromParent();
}

/*
 * Builds a scrolling list of chests inside a dialog. When the list fills a tile, it asks the
 * caller for that row's title, goods and state, and the state decides between a button and a mark.
 * A press hands back the row's index, so the opening itself is left to the caller and no chest
 * changes here.
 */
#include "ui/items/ChestList.h"

#include "ui/items/GoodsSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FitRow.h"

using namespace engine;

namespace {

void fillChestRow(Node& tile, const ChestRow& row, const ChestListLook& look, Pressed open) {
    Sprite* const ground = addTo(&tile, sharedPicture("new_ui/battle/battle_sbg2_1.png", middleOf(tile)));
    // The battle's labels have this picture too, in their own size.
    const Size drawn = ground->contentSize();
    if (drawn.width > 0) ground->setScale(406 / drawn.width, 102 / drawn.height);
    if (row.state == ChestState::Opened) ground->setColor({210, 210, 210});
    tile.addChild(textAt({18, 91}, row.title, {.size = 16, .color = kDarkRed, .anchor = Anchors::TopLeft}));

    constexpr Vec2 kStatePlace{346, 44};
    Node* const line = addTo(&tile, Node::create());
    float x = 42;
    for (const auto& [goodsId, count] : row.goods) {
        // x moves on after this test, so a skipped entry leaves no gap: with the second of three
        // left out, the others stand at 42 and 98.
        if (goodsId == 0 || count == 0) continue;
        GoodsSprite* const goods = addTo(line, GoodsSprite::create(goodsId, count, 0.8f));
        goods->setSupDrag(true);
        goods->setPosition(std::exchange(x, x + 56), 41);
    }
    // The line gets 304, the way from the first goods to the middle of the button or mark.
    fitRow(line, kStatePlace.x - 42);

    if (row.state == ChestState::Ready)
        tile.addChild(plateButton(11, kStatePlace, std::move(open),
                                  {.caption = look.caption.idle, .heldCaption = look.caption.pressed}));
    else
        tile.addChild(
            sharedPicture(row.state == ChestState::Opened ? look.openedMark : look.lockedMark, kStatePlace));
}

}  // namespace

ListView* addChestList(Node* dialog, const ChestListLook& look, int count, std::function<ChestRow(int)> rowAt,
                       std::function<void(int)> open, Pressed close) {
    Sprite* const panel = addPanel(dialog, look.panel);
    // The list calls this after the function has returned, so the look is held by value. The copy
    // still points to the caller's picture names, which must live as long as the list.
    const auto fill = [look, rowAt = std::move(rowAt), open = std::move(open)](Node& tile, int index) {
        fillChestRow(tile, rowAt(index), look, [open, index] { open(index); });
    };
    ListView* const list =
        addTo(panel, ListView::create({.view = {54, 31, 410, 312}, .tile = {410, 104}}, count, fill));
    panel->addChild(closeButton({496, 369}, std::move(close)));
    return list;
}

/*
 * Builds a panel that shows the goods of a result in one centred row, summed up beforehand. The
 * caller adds the returned layer to the scene; it is null if init() fails.
 */
#include "ui/clanbattles/season/NoticeInfoLayer.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "ui/clanbattles/ClanBattleParts.h"
#include "ui/items/GoodsSprite.h"

using namespace engine;

NoticeInfoLayer* NoticeInfoLayer::create(const Json::Value& result) {
    NoticeInfoLayer* const notice = make<NoticeInfoLayer>();
    if (!notice->init()) return nullptr;
    Sprite* const panel = addPanel(notice, "new_ui/gh/gh_bg9.png", 153);
    const Vec2 middle = middleOf(*panel);

    GoodsSums goods = summedGoods(memberOf(result, "goods"));
    // Sorting makes the order of the icons independent of the order in which the sums were
    // gathered.
    std::ranges::sort(goods);
    // Half the row's width is taken off to centre it: one icon stands at the middle, two at -36
    // and +36, three at -72, 0 and +72.
    for (float x = middle.x + 36 - 36 * static_cast<float>(goods.size());
         const auto& [goodsId, count] : goods) {
        addTo(panel, GoodsSprite::create(goodsId, count, 1))->setPosition(x, middle.y + 20);
        x += 72;
    }
    addCornerClose(panel, notice);
    panel->addChild(pictureButton("new_ui/img_global/global_ban3_right.png", {middle.x, 50},
                                  [notice] { notice->removeFromParent(); },
                                  {.held = "new_ui/img_global/global_ban4_right.png",
                                   .caption = kConfirmCaption.idle,
                                   .heldCaption = kConfirmCaption.pressed}));
    return notice;
}

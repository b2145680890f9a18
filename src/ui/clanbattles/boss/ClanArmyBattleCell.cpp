/*
 * Composes the card of a boss stage in one of three looks. An open stage gets a health bar and a
 * ranking button, a closed one turns grey under a sign, and the card without a war gets neither.
 * Whatever goods the stage shows are then lined up near the bottom.
 */
#include "ui/clanbattles/boss/ClanArmyBattleCell.h"

#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "ui/clanbattles/boss/ClanArmyBattleElem.h"
#include "ui/items/GoodsSprite.h"

using namespace engine;

ClanArmyBattleCell* ClanArmyBattleCell::create(const ClanArmyBattleElem& stage, Pressed rankingAsked) {
    ClanArmyBattleCell* const cell = make<ClanArmyBattleCell>();
    showPicture(cell, formatText("new_ui/gh/gh_boss%d.png", stage.EiBgImg));
    cell->setAnchor(Anchors::Middle);
    if (stage.EiIsOpen) {
        cell->addHealth(stage.percentLeft());
        cell->addChild(pictureButton("new_ui/gh/gh_icon50.png", {32, cell->contentSize().height - 32},
                                     std::move(rankingAsked)));
    } else if (stage.war) {
        addSpriteGray(cell);
        cell->addChild(sharedPicture("new_ui/gh/gh_boss_ks.png", middleOf(*cell)));
    }
    // Centres the row: tiles stand 62 apart, so n of them start 31 * (n - 1) left of the middle.
    // Three goods lie at -62, 0 and +62.
    float x = middleOf(*cell).x + 31 - 31 * static_cast<float>(stage.shownGoods().size());
    for (const auto& [goodsId, count] : stage.shownGoods()) {
        GoodsSprite* const tile = addTo(cell, GoodsSprite::create(goodsId, count, 0.8f));
        tile->setPosition(x, 40);
        tile->setReach({5, 5});
        x += 62;
    }
    return cell;
}

void ClanArmyBattleCell::addHealth(int percent) {
    const float middle = middleOf(*this).x;
    addChild(sharedPicture("new_ui/gh/gh_txt10.png", {middle, 130}));
    Sprite* const bar = addTo(this, sharedPicture("new_ui/gh/gh_boss_hpbg.png", {middle, 110}));
    // The left anchor holds that end still, so the bar shrinks from the right; 40 percent scales
    // its width by 0.4.
    addTo(bar, sharedPicture("new_ui/gh/gh_boss_hp1.png", {6, middleOf(*bar).y}, Anchors::Left))
        ->setScale(static_cast<float>(percent) / 100, 1);
    bar->addChild(textAt(middleOf(*bar), formatText("%d%%", percent), {.size = 16}));
}

/*
 * Shows one war of a scenario: a closed war lists its conditions, an open one its spoils and a
 * button to the deployment. The caller decides which by the open flag, and nothing here checks it
 * again. Both lists are read from tables by war id. The owner is only kept to be handed on to the
 * deployment.
 */
#include "ui/scenarios/story/RomanceDetailsWarLayer.h"

#include "base/Format.h"
#include "data/BattleMode.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/WarCodes.h"
#include "model/unit/ActorName.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/handbook/HeroSprite.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/scenarios/story/ScenarioRules.h"

using namespace engine;

RomanceDetailsWarLayer* RomanceDetailsWarLayer::create(int warId, bool open, EventDelegate* owner) {
    return makeInit<RomanceDetailsWarLayer>(warId, open, owner);
}

bool RomanceDetailsWarLayer::init(int warId, bool open, EventDelegate* owner) {
    const NetWarInfo* const war = qmData->warMap.row(warId);
    // An unknown war fails here, before any node is built.
    if (!war || !VxLayer::init()) return false;
    warId_ = warId;
    owner_ = owner;

    Sprite* const panel = addPanel(this, "new_ui/img_global/imgs_bg3.png");
    const auto [width, height] = panel->contentSize();
    ActorAttr* const lord = qmData->dic_hero.row(0);
    panel->addChild(textAt({width / 2, 312}, war->name));
    // The description serves as a format that takes the lord's name, which is left empty if the
    // hero table has no first row.
    panel->addChild(textAt({25, 286}, formatText(war->describe, lord ? getActorName(*lord) : ""),
                           {.size = 16,
                            .color = Colors::Brown,
                            .anchor = Anchors::TopLeft,
                            .box = {420, 96},
                            .lineHeight = 24}));
    panel->addChild(textAt({width / 2, 180}, LL(open ? "bgkhd" : "gqkqtj")));
    open ? addSpoilsElem(panel) : addWinCondition(panel);

    panel->addChild(closeButton({width - 15, height - 14}, this));
    if (open)
        panel->addChild(
            pictureButton("new_ui/battle/battle_xyb.png", {width - 57, 53}, [this] { clickDispatchMenu(); }));
    return true;
}

void RomanceDetailsWarLayer::addWinCondition(Node* panel) const {
    constexpr Color kMet{0, 153, 0};
    const auto* const rows = qmData->net_story_condition.row(warId_);
    if (!rows) return;
    // The conditions run downwards in steps of 26: 158, 132, 106.
    for (float y = 158; const auto& [variable, row] : *rows) {
        // A condition of unknown type looks unmet here, though isStoryWarOpen doesn't let it close
        // a war.
        const bool met = judgeCondition(row) == Condition::Met;
        const TextLook look{.size = 16, .color = met ? kMet : Colors::Brown, .anchor = Anchors::TopLeft};
        const Label* const text = addTo(panel, textAt({25, y}, row.describe, look));
        if (met) panel->addChild(textAt({text->contentSize().width + 33, y}, LL("wancheng"), look));
        y -= 26;
    }
}

void RomanceDetailsWarLayer::addSpoilsElem(Node* panel) const {
    constexpr int kPerRow = 7, kMost = 14;
    const auto* const rows = qmData->net_story_goods.row(warId_);
    if (!rows) return;
    int placed = 0;
    const auto place = [&](auto* tile, int code) {
        // From the fifteenth on, a tile gets no parent and so isn't shown.
        if (placed == kMost) return;
        // The divisions are whole: with 9 tiles placed, the next goes to column 2 of the second
        // row, at (170, 77).
        const Vec2 middle{static_cast<float>(placed % kPerRow * 60 + 50),
                          static_cast<float>(132 - placed / kPerRow * 55)};
        ++placed;
        tile->setSupDrag(true);
        addTo(panel, tile)->setPosition(middle);
        // The mark goes by the row's code, so all tiles of one row have it or none does.
        if (isCodeRecorded(warId_, code))
            panel->addChild(
                sharedPicture("new_ui/img_global/imgs_go.png", middle + Vec2{23, -23}, Anchors::BottomRight));
    };
    for (const auto& [code, row] : *rows) {
        // A row shows either heroes or goods. Heroes win if there is one at position 0; goods
        // count only if the first of them has a count other than zero.
        if (valueAt(row.heroIds, 0) != 0)
            for (const auto& [position, heroId] : row.heroIds)
                place(HeroSprite::create(heroId, 0, 0.8f), code);
        else if (!row.goods.empty() && row.goods.begin()->second != 0)
            for (const auto& [goodsId, count] : row.goods)
                place(GoodsSprite::create(goodsId, count, 0.8f), code);
    }
}

void RomanceDetailsWarLayer::clickDispatchMenu() {
    // The members are read before the removal, which may destroy this layer.
    openDeployment(BattleModes::Scenario, warId_, 0, owner_);
    removeFromParent();
}

/*
 * Shows a panel for one city and leads from it into battle. Whether the city is open is decided by
 * the caller and passed in: an open city shows its first rewards and the button to attack, a
 * closed one the conditions with those already met marked. The city's own id serves for its texts,
 * score and rewards, but the war that is really fought comes from getNewWarId and can have another
 * id.
 */
#include "ui/season/map/StandDetailsWarLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/wars/StandDetailsTool.h"
#include "model/wars/WinConditionTool.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/campaign/GetStarLayer.h"
#include "ui/items/NGoodsSprite.h"
#include "ui/kit/Toast.h"
#include "ui/season/SeasonParts.h"
#include "ui/season/map/SeasonCities.h"

using namespace engine;

namespace {

void addCityFacts(Node& panel, const NetWarInfo& city) {
    constexpr TextLook kFigure{.size = 16, .color = {153, 51, 0}, .anchor = Anchors::Right};
    const float right = panel.contentSize().width - 20;
    panel.addChild(textAt({right / 2 + 10, 312}, city.name));
    panel.addChild(textAt({25, 286}, city.describe,
                          {.size = 16,
                           .color = Colors::Brown,
                           .anchor = Anchors::TopLeft,
                           .box = {380, 96},
                           .lineHeight = 20}));
    panel.addChild(
        textAt({right, 235}, formatText("%s%d", LL("stantseasonInfo209"), city.enemyLevel), kFigure));
    const int score = StandDetailsTool::getInstance()->getWarIdScore(city.warId);
    panel.addChild(textAt({right, 215}, formatText("%d%s", score, LL("jifen")), kFigure));
}

/// They are paid once.
void addSpoilsElem(Node& panel, const NetWarInfo& city) {
    // A cleared city still lists its rewards, each covered by a mark.
    const bool isTaken = StandDetailsTool::getInstance()->isFirstPass(city.warId);
    for (Vec2 place{60, middleOf(panel).y - 50}; const auto& [position, reward] : city.firstReward) {
        addTo(&panel, NGoodsSprite::create(valueAt(reward, 0), valueAt(reward, 1)))->setPosition(place);
        if (isTaken) panel.addChild(sharedPicture("new_ui/battle/zs_icon.png", place));
        place.x += 60;
    }
}

void addOpeningConditions(Node& panel, int warId) {
    const auto* const conditions = qmData->net_seasonnew_condition.row(warId);
    if (!conditions) return;
    // Lines run downwards from 150 in steps of 26, so a third condition stands at 98.
    for (float y = 150; const auto& [variable, condition] : *conditions) {
        const bool met = isSeasonConditionMet(condition);
        const TextLook look{
            .size = 16, .color = met ? Color{0, 153, 0} : Colors::Brown, .anchor = Anchors::TopLeft};
        const Label* const text = addTo(&panel, textAt({25, y}, condition.describe, look));
        // Starts 8 beyond the end of the description: 25 + its width + 8.
        if (met) panel.addChild(textAt({text->contentSize().width + 33, y}, LL("wancheng"), look));
        y -= 26;
    }
}

void attackCity(int warId) {
    const int fought = StandDetailsTool::getInstance()->getNewWarId(warId);
    // The fought war has to exist in the table before deployment opens, yet openDeployment is
    // handed the city's id. Without a row the player gets a message with both ids and stays on the
    // panel.
    if (qmData->net_seasonnew_random_war.row(fought)) return openDeployment(BattleModes::Season, warId);
    refuseWith(formatText(LL("saijinfo9"), warId, fought));
}

}  // namespace

void StandDetailsWarLayer::open(int warId, bool isOpen) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<StandDetailsWarLayer>(warId, isOpen));
}

bool StandDetailsWarLayer::init(int warId, bool isOpen) {
    const NetWarInfo* const city = qmData->warMap.row(warId);
    // An unknown id fails before anything is built, which lets the rest use city freely.
    if (!city || !VxLayer::init()) return false;
    Sprite* const panel = addPanel(this, seasonPicture("imgs_bg3"), kSeasonShade);
    const auto [width, height] = panel->contentSize();
    addCityFacts(*panel, *city);
    panel->addChild(textAt({width / 2, 180}, LL(isOpen ? "bgkhdseason" : "gqkqtj")));
    if (isOpen) {
        // Rewards and conditions share the lower part of the panel, so only one of them is added.
        addSpoilsElem(*panel, *city);
        panel->addChild(
            pictureButton(seasonPicture("ks_ban1"), {width / 2, 8}, [warId] { attackCity(warId); }));
    } else {
        addOpeningConditions(*panel, warId);
    }
    panel->addChild(pictureButton("img_ui/img_global/close_ban1.png", {width - 30, height - 26},
                                  [this] { removeFromParent(); }));

    // Must run before the check below, which reads its result from history->winConditions. It
    // takes the fought war's id, as the goals belong to that battle.
    WinConditionTool::findConditions(StandDetailsTool::getInstance()->getNewWarId(warId));
    // Without any conditions there is no button.
    if (!history->winConditions.empty())
        panel->addChild(pictureButton("new_ui/battle/battle_bg8.png", {width / 2 + 157, 178},
                                      [warId] { GetStarLayer::open(warId, GetStarLayer::BeforeBattle); }));
    return true;
}

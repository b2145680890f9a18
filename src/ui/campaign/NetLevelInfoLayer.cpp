/*
 * Builds the panel of a stage from its war row: boss, description, enemies, rewards and the button
 * that leads on to the deployment. The parts that all stages share come first, and a war outside
 * the campaign is finished there. Campaign stages go on to get their level, the star button and
 * the guide.
 */
#include "ui/campaign/NetLevelInfoLayer.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "model/wars/WinConditionTool.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/campaign/GetStarLayer.h"
#include "ui/campaign/StageLists.h"
#include "ui/hub/GuideLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FitText.h"
#include "ui/kit/Portrait.h"

using namespace engine;

namespace {

constexpr Color kLevelBlue{55, 217, 252};

// Hero ids count from 1 and the table from 0, so hero 7 is row 6. The portrait takes the id
// itself. An id without a row draws nothing.
void addBoss(Node& panel, int heroId, int level) {
    ActorAttr* const boss = qmData->dic_hero.row(heroId - 1);
    if (!boss) return;
    panel.addChild(bigPortrait(heroId, {138, 282}, 0.62f));
    Sprite* const plate = addTo(&panel, sharedPicture("new_ui/battle/battle_bg6.png", {123, 163}));
    const float y = middleOf(*plate).y;
    plate->addChild(textAt({23, y}, std::to_string(level), {.size = 16, .color = kLevelBlue}));
    plate->addChild(fitText(textAt({70, y}, getActorName(*boss), {.size = 16}), {84, 0}));
}

void addCaptionPlate(Node& panel, Vec2 position, const std::string& text, Color color = {}) {
    Sprite* const plate = addTo(&panel, sharedPicture("new_ui/battle/battle_bg7.png", position));
    plate->addChild(textAt(middleOf(*plate), text, {.size = 16, .color = color}));
}

}  // namespace

NetLevelInfoLayer* NetLevelInfoLayer::create(int warId, EventDelegate* owner) {
    return makeInit<NetLevelInfoLayer>(warId, owner);
}

bool NetLevelInfoLayer::init(int warId, EventDelegate* owner) {
    const NetWarInfo* const war = qmData->warMap.row(warId);
    // An unknown war fails before the base layer is set up, and everything below may rely on the
    // row.
    if (!war || !VxLayer::init()) return false;
    owner_ = owner;
    const bool inCampaign = war->battleMode == BattleModes::Campaign;

    Node& panel = *addPanel(this, "new_ui/battle/battle_bg1.png");
    // The boss entry holds the hero id first and then the level.
    addBoss(panel, valueAt(war->boss, 0), valueAt(war->boss, 1));
    panel.addChild(sharedPicture("new_ui/battle/battle_line1.png", {middleOf(panel).x, 145}));
    panel.addChild(sharedPicture("new_ui/battle/battle_line2.png", {397, 305}));
    panel.addChild(textAt({230, 319},
                          inCampaign ? formatText("%s (%d%s)", war->name, war->round, LL("huih")) : war->name,
                          {.color = kDarkRed, .anchor = Anchors::Left}));
    constexpr Size kAboveTheEnemies{320, 57};
    panel.addChild(
        textAt({230, 301}, war->describe,
               {.size = 16, .color = Colors::Brown, .anchor = Anchors::TopLeft, .box = kAboveTheEnemies}));
    addEnemyList(panel, war->enemies);
    addCaptionPlate(panel, {96, 122}, LL("kndl"));
    panel.addChild(textAt({479, 122}, LL("sctg"), {.size = 16, .outline = {102, 50, 0}}));
    addWarDropGoodsElem(panel, warId, inCampaign);
    panel.addChild(closeButton({587, 372}, this));
    // Captures the pointer and not a copy, so the table row has to outlive the layer.
    panel.addChild(
        pictureButton("new_ui/battle/battle_xyb.png", {545, 58}, [this, war] { clickBattleM(*war); }));
    if (!inCampaign) return true;

    addCaptionPlate(panel, {277, 346}, formatText("%s:%d", LL("tjdj"), war->levels), kLevelBlue);
    panel.addChild(starConditionButton({512, 326}, warId, starsEarned(warId)));
    // The star button opens a list that reads the conditions of the game state and not those of a
    // war id. They are therefore looked up for this war here, before a tap can come.
    WinConditionTool::findConditions(warId);
    updateGuide();
    return true;
}

void NetLevelInfoLayer::clickBattleM(const NetWarInfo& war) {
    // Must precede the removal, which may destroy the layer together with owner_.
    openDeployment(war.battleMode, war.warId, 0, owner_);
    removeFromParent();
}

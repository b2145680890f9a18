#include "model/state/History.h"

#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"
#include "app/canvas/Chess.h"
#include "base/Format.h"
#include "base/canvas/QmImage.h"
#include "data/ChessData.h"
#include "model/state/PlayerInfo.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/StandDetailsTool.h"
#include "model/wars/WinConditionTool.h"
#include "net/Ask.h"
#include "net/LoginInfo.h"
#include "net/VIPData.h"
#include "net/screens/NetPromptTool.h"
#include "script/commands/ScriptChildInfo.h"
#include "script/dispatch/ScriptConfigOwnForce.h"
#include "script/dispatch/ScriptDispatchOwn.h"
#include "ui/account/LogoLayer.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/battle/overlays/BattleTitleLayer.h"
#include "ui/battle/result/BattleEndLayer.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/challenges/trial/GJSLFloorLayer.h"
#include "ui/hub/GuideLayer.h"

History* history = nullptr;

namespace {

/// Loads the missing ones of a row of numbered pictures.
template <class Load>
void loadMissing(std::span<History::Image> images, const char* name, int firstNumber, Load load) {
    for (int number = firstNumber; History::Image & image : images) {
        const std::string path = formatText(name, number++);
        if (!image) image.reset(load(path.c_str()));
    }
}

QmImage* sharedPicture(const char* path) {
    return QmImage::CreateByFileName(path, 1);
}

void loadBattlePictures(History& game) {
    const std::span marks(game.markImages);
    loadMissing(marks.first(4), "Mark/%d", 15, CreateLocalImage);
    loadMissing(marks.subspan(4, 6), "Mark/%d", 35, CreateLocalImage);
    loadMissing(marks.last(6), "Mark/%d", 29, CreateLocalImage);
    loadMissing(game.bloodShieldImages, "Effect/BloodShield/%d.png", 1, sharedPicture);
    loadMissing(game.coopEffectImages, "Effect/coop100/100_%d.png", 0, sharedPicture);
}

/// A reply replaces most of this, but one that fails must not leave the last account's in sight.
void forgetStoresOfFeatures() {
    GJSLFloorLayer::ms_iFloorList = 0;
    BattleLadder::getInstance()->ClearAllData();
    StandDetailsTool::getInstance()->clearStandDetails();
    VIPData::getInstance()->clearData();
    VxActivity::getInstance()->reset();
    BeneLimitDaily::getInstance()->reset();
    SevenDaysDaily::getInstance()->reset();
    for (auto& [warId, scene] : qmData->actSceneMap) scene.open = false;
}

}  // namespace

void History::loadInitialData() {
    loginInfo = std::make_shared<LoginInfo>();
    loginInfo->loadLogin();
    playerInfo = std::make_shared<PlayerInfo>();
    mapProgress = std::make_shared<MapDateInfo>();
    chipSouls = std::make_shared<ChipSoulDate>();
    armyBossBattle = std::make_shared<ArmyFuBenBattle>();
}

void History::clearAllData() {
    heroes = {};
    mapElems.clear();
    bag.clear();
    for (UnitImages* images : {&unitMoveImages, &unitAttackImages, &unitSpecialImages}) images->clear();
}

void History::InitNoHisData() {
    clearAllData();
    loadBattlePictures(*this);
    backgroundImage.reset();
    army.clear();
    for (Units* units : {&storyActors, &ownList, &friendList, &enemyList}) units->clear();
    // The last two are left over when an account is closed in the middle of a battle.
    for (auto* numbers : {&consumables, &consumableNetIds, &bossUnits, &ratioList}) numbers->clear();
    eliteUnitsByType.clear();
    for (const NetEliteSoldiers& row : qmData->net_elite_soldiers) eliteUnitsByType[row.hid];
    baseLevel = 0;
}

void History::loadUserData() {
    InitNoHisData();
    qmData->restoreHeroRows();  // a line-up of the last account may have changed them
    heroes.reset(qmData->dic_hero.size());
    for (int i = 0; i < heroes.size(); ++i) heroes[i].init(i);
    clearSceneData();

    gold = improvedStone = jade = jadeSeal = longCoin = glory = 0;
    vipFlag = vipLevel = mailCount = drawPoints = pendingOpenNotice = 0;
    guideRunning = actPrizeFlag = seasonBattle = false;
    firstHeartbeat = true;
    scenarioProgress.clear();
    dispatchMap.clear();
    forgetStoresOfFeatures();
    opponentNames.clear();
    mapProgress->clearMapDate();
    mapProgress->resetCityWarIds();
    mapProgress->wolfCityData = {};
    mapProgress->imageWarData = {};
    mapProgress->greatWarData = {};

    BattleMode = BattleModes::None;
    battleWarId = battleSubStage = 0;
    battleTitleLayer = {};
    battleEndFlag = false;
    extraRounds = 0;
    unitPositions.clear();

    sceneMode = SceneModes::None;
    battleWindowState = freeMoveMode = 0;
    scriptFlags.clear();
    scriptVars.clear();
    scriptSlots.clear();
    scriptSceneKind = scriptMoney = 0;
    curSceneNo = msgTransmitState = -1;
    sceneTitle.clear();
    scriptActorAction = {-1, -1, 0, 0};
    scriptActorActionState = 0;
    scriptRewards.clear();
}

void History::clearSceneData() {
    viewX = viewY = 0;
    friendList.clear();
    enemyList.clear();
    curActor = nullptr;
    actionSide = 0;
    victoryValue = battleValue2 = -1;
    battleValue3 = 0;
    curWeather = climate = curRound = maxRound = 0;
    mapIndex = curMusic = -1;
    autoBattle = autoBattleAll = false;
    forceLimitA.clear();
    forceLimitB.clear();
    scriptInfoA.clear();
    scriptInfoB.clear();
    ScriptConfigOwnForce::scene_flag = -1;
    ScriptExtendTest122::m_mOldAttr.clear();
    ScriptDispatchOwn::strengthened.clear();
    eliteTypeCounts.clear();
    eliteUnits.clear();
    // Reinforcements come only for the types that have a key.
    for (auto& [type, units] : eliteUnitsByType) units.clear();
}

// --- Into a battle

void History::prepareBattle(bool withWarFlags) {
    CalcBaseLevel();
    WinConditionTool::getInstance()->InitBattleCondition();
    for (auto* table : {&weatherByRound, &weatherSchedule, &battleMapA, &battleMapB, &externalEquipLevels})
        table->clear();
    eliteBonus.clear();
    mapProgress->GetBattleImageData()->ClearActorList();

    constexpr int kClearedFlags = 9999, kEveryWar = 99999;
    scriptFlags.clear(kClearedFlags);
    if (!withWarFlags) return;
    for (const int war : {battleWarId, kEveryWar})
        for (const auto& [flag, value] : valueAt(warFlags, war)) scriptFlags.set(flag, value);
}

void History::enterBattle() {
    Chess::getInstance()->removeAllScreen();
    SceneHandler::getInstance()->removeFuncLayer();
    const bool opensWithStory = valueAt(currentScenes(), 0).starts_with('R');
    sceneMode = opensWithStory ? SceneModes::Story : SceneModes::Battle;
    openScene();
}

// --- Out of the account

void History::clearUserData() {
    ChessViewTool::getInstance()->setScreenDefaultSize();
    Chess::getInstance()->removeAllScreen();
    SceneHandler::getInstance()->removeFuncLayer();
    if (BattleEndLayer* const defeat = BattleEndLayer::current()) defeat->removeFromParent();
    NetPromptTool::getInstance()->StopGetNetPrompt();
    NetPromptTool::getInstance()->forgetNews();
    Ask::forgetAll();
    GuideLayer::dismiss();
}

VxLayer* History::returnToLogin() {
    clearUserData();
    LogoLayer* const login = LogoLayer::create(true);
    SceneHandler::getInstance()->addFuncLayer(login);
    return login;
}

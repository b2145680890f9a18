/*
 * Takes the one game state through its resets, from the whole run down to a single battle.
 * loadInitialData makes the shared records, such as mapProgress, that the later steps use without
 * a check, so it has to run first. loadUserData begins an account: it empties what the last one
 * left, builds the hero records from the tables and ends with default values. prepareBattle works
 * on an own list that is already filled and on the chosen war.
 */
#include "model/state/History.h"

#include "base/Format.h"
#include "base/canvas/QmImage.h"
#include "data/ChessData.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "model/state/WarCodes.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/StandDetailsTool.h"
#include "model/wars/WinConditionTool.h"

History* history = nullptr;

namespace {

/// Loads the missing ones of a row of numbered pictures.
template <class Load>
void loadMissing(std::span<LoadedPictures::Image> images, const char* name, int firstNumber, Load load) {
    // The number also moves on for a slot that is already loaded, so each slot keeps its own file
    // name.
    for (int number = firstNumber; LoadedPictures::Image & image : images) {
        const std::string path = formatText(name, number++);
        if (!image) image.reset(load(path.c_str()));
    }
}

QmImage* sharedPicture(const char* path) {
    return QmImage::CreateByFileName(path, 1);
}

void loadBattlePictures(LoadedPictures& pictures) {
    const std::span marks(pictures.markImages);
    // Slots 0 to 3 take Mark/15 to Mark/18, slots 4 to 9 Mark/35 to Mark/40, and the last six
    // Mark/29 to Mark/34.
    loadMissing(marks.first(4), "Mark/%d", 15, CreateLocalImage);
    loadMissing(marks.subspan(4, 6), "Mark/%d", 35, CreateLocalImage);
    loadMissing(marks.last(6), "Mark/%d", 29, CreateLocalImage);
    loadMissing(pictures.bloodShieldImages, "Effect/BloodShield/%d.png", 1, sharedPicture);
    loadMissing(pictures.coopEffectImages, "Effect/coop100/100_%d.png", 0, sharedPicture);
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
    // This gives up one hold on the records. Handles from share() keep them alive, but plain
    // pointers don't, so the unit lists have to be emptied too, as InitNoHisData does.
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
    // The bare index makes an empty entry for the type. clearSceneData empties the entries later
    // but keeps the keys.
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
    // Assigning to the base part resets all its fields at once and leaves the rest of the game
    // state alone.
    static_cast<PlayerStanding&>(*this) = {};
    static_cast<ScriptState&>(*this) = {};
    StandDetailsTool::getInstance()->clearStandDetails();
    for (auto& [warId, scene] : qmData->actSceneMap) scene.open = false;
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
    battleWindowState = 0;
}

void History::clearSceneData() {
    viewX = viewY = 0;
    friendList.clear();
    enemyList.clear();
    curActor = nullptr;
    actionSide = 0;
    // Hero index 0 is a real record, so "no unit" has to be -1.
    victoryUnitId = fallPoseUnitId = -1;
    reviveLevel = 0;
    curWeather = climate = curRound = maxRound = 0;
    mapIndex = curMusic = -1;
    autoBattle = autoBattleAll = false;
    deployListA.clear();
    deployListB.clear();
    commandMemory = {};
    // Reinforcements come only for the types that have a key.
    for (auto& [type, units] : eliteUnitsByType) units.clear();
}

// --- Into a battle

void History::prepareBattle(bool withWarFlags) {
    // Reads ownList, so the units must be chosen before. With an empty list the level is 1, unless
    // the script fixes it.
    CalcBaseLevel();
    WinConditionTool::getInstance()->InitBattleCondition();
    for (auto* table :
         {&weatherByRound, &weatherSchedule, &lineupLeads, &externalEquipUnits, &externalEquipLevels})
        table->clear();
    eliteBonus.clear();
    mapProgress->GetBattleImageData()->ClearActorList();

    constexpr int kClearedFlags = 9999;
    // Clearing comes before the war's flags are set, or it could wipe them.
    scriptFlags.clear(kClearedFlags);
    if (!withWarFlags) return;
    // The flags for every war come second, so their value wins where both tables name the same
    // flag.
    for (const int war : {battleWarId, kEveryWar})
        for (const auto& [flag, value] : valueAt(warFlags, war)) scriptFlags.set(flag, value);
}

/*
 * Sets up a battle: it finds the scene and map of the chosen war, loads both, gives the units
 * their figures and prepares the shared history for the fight. onInit has to come first, since the
 * static functions work through the pointer it sets. Loading ends either with the scene's start
 * section queued or with the state Abandoned. Figures are first made by GenerateActorList; until
 * then addBattleActor does nothing.
 */
#include "battle/flow/BattleControler.h"

#include <algorithm>

#include "app/ChessViewTool.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "base/canvas/QmImage.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/services/Log.h"
#include "model/state/BattleSides.h"
#include "model/state/History.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/WarLevels.h"
#include "model/wars/WinConditionTool.h"
#include "net/screens/PVPData.h"
#include "ui/citywar/CityData.h"
#include "ui/kit/Toast.h"

namespace {

BattleControler* currentControler = nullptr;

/// The last of a war's scenes is its battle.
std::string battleSceneName() {
    // For a city player a refWarId of 12 gives S12_X. A war without a row in the table goes on to
    // the ordinary scenes.
    if (CityData::getInstance()->isCityPlayer())
        if (const CityWarInfo* const stronghold = qmData->dic_stronghold_war.row(history->battleWarId))
            return formatText("S%d_X", stronghold->refWarId);
    const TextMap& scenes = currentScenes();
    return scenes.empty() ? "" : scenes.rbegin()->second;
}

int battleMapId() {
    // A season war's map goes before the arena's, and the current war's is used only when neither
    // applies.
    if (const SeasonWarInfo* const war = currentSeasonWar()) return war->mapNumber;
    return history->BattleMode == BattleModes::Arena ? PVPData::getInstance()->MapID : currentWar().mapNumber;
}

}  // namespace

BattleControler::BattleControler(BattleScreen* owner) : screen(owner) {}

BattleControler::~BattleControler() {
    onDestroy();
}

void BattleControler::onInit() {
    currentControler = this;
    history->highlightArea = {};
    if (screen) loadWar();
}

void BattleControler::onDestroy() {
    // Another controller may have become the current one meanwhile; that one must stay.
    if (currentControler == this) currentControler = nullptr;
}

void BattleControler::loadWar() {
    const std::string scene = battleSceneName();
    const int mapId = battleMapId();
    if (!scripts.LoadSFileName(scene)) return failToStart("scene " + scene);
    // The scene's number follows its first letter, so S12_X is read from the 12 on.
    history->battleSceneNo = StringToInt(scene.c_str() + 1);
    history->mapIndex = mapId;
    // Map numbers start at 1 and map arrays at 0, so map 5 is generated as 4. Whether that worked
    // shows only in loadedMapIndex, which is why it is compared afterwards.
    if (mapId >= 1) history->GenerateMapArray(mapId - 1);
    if (mapId < 1 || history->loadedMapIndex != mapId - 1) return failToStart("map " + std::to_string(mapId));
    history->backgroundImage.reset(CreateImage(formatText("img/HM/%d", mapId).c_str(), 1));
    history->sceneTitle = currentWar().name;
    scripts.SetScriptList(Sections::Start);
}

void BattleControler::failToStart(const std::string& what) {
    engine::log("war %d can't start: %s", history->battleWarId, what.c_str());
    refuseWith(LL("feifashuju"));
    state = ControlerState::Abandoned;
}

// --- Figures

BattleActor* BattleControler::getBattleActor(int unitId) {
    if (currentControler)
        for (const auto& figure : currentControler->actors)
            if (figure->actor->actorId == unitId) return figure.get();
    return nullptr;
}

void BattleControler::addBattleActor(HistoryActor* unit) {
    const auto shows = [unit](const auto& figure) { return figure->actor == unit; };
    if (figuresMade_ && std::ranges::none_of(actors, shows))
        actors.push_back(std::make_unique<BattleActor>(unit));
}

// The figure stays and only its unit changes, so from then on it is found by the id of `to`.
void BattleControler::changeBattleActor(const HistoryActor* from, HistoryActor* to) {
    if (BattleActor* const figure = getBattleActor(from->actorId)) figure->actor = to;
}

void BattleControler::ClearGain() {
    if (!currentControler) return;
    for (const auto& figure : currentControler->actors) {
        figure->preview_hp = figure->preview_mp = 0;
        // -1 keeps an empty preview apart from a rate of 0.
        figure->preview_rate = -1;
    }
}

void BattleControler::GenerateActorList() {
    // Must be set before the loop, or addBattleActor would turn every unit away.
    figuresMade_ = true;
    for (HistoryActor* const unit : unitsOfSide(kAllSides)) {
        history->FindNearestBlackPosInit(unit, unit->cell_x, unit->cell_y);
        addBattleActor(unit);
    }
}

void BattleControler::removeTitleCard() {
    if (history->battleTitleLayer) history->battleTitleLayer->removeFromParent();
    history->battleTitleLayer = nullptr;
}

void BattleControler::EnterBattle() {
    removeTitleCard();
    history->mapIndex = battleMapId();  // the story's screen has cleared it when it went
    history->unitPositions.clear();
    history->battleWindowState = 1;
    history->sceneMode = SceneModes::Battle;
    ChessViewTool::getInstance()->setScreenFullSize();
    // The controls are set up at the first entry only; everything else here is done at each one.
    if (!std::exchange(entered_, true)) screen->initControl();
    state = ControlerState::StartSection;
    entering = false;
    WinConditionTool::getInstance()->StartBattleSetCondition();
    for (HistoryActor* const unit : unitsOfSide(kAllSides)) {
        unit->protectorId = unit->protectedId = -1;
        unit->initCopySkill();
    }
}

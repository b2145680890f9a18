/*
 * Puts the enemies of a battle on the field, from one of three sources: the city war's data, an
 * arena opponent's line-up or the entries read from the scene file. File entries are resolved to a
 * hero, possibly replaced by the trial floor's own, and then handled by battle mode. The ordinary
 * path borrows the hero, moves it to the enemy side and lets makeEnemy place it and build its
 * level and abilities.
 */
#include "script/dispatch/ScriptDispatchEnemy.h"

#include "battle/flow/LateUnits.h"
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/BattleSides.h"
#include "model/state/BorrowedHeroes.h"
#include "model/state/History.h"
#include "model/unit/KnownHeroes.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/WarLevels.h"
#include "script/ScriptUnits.h"
#include "script/dispatch/ArenaLineUp.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/citywar/CityData.h"

namespace {

/// A floor of the trial names its own heroes for the entries of a shared file; empty elsewhere.
const IntMap& enemiesOfTrialFloor() {
    // Static, because the function returns a reference that must outlive the call.
    static const IntMap none;
    const GJSLWarInfo* const floor = qmData->net_proving_war.row(history->battleWarId);
    return floor && history->BattleMode == BattleModes::TrialTower ? floor->enemy : none;
}

}  // namespace

void ScriptDispatchEnemy::initPara(ParamReader& in) {
    if (history->BattleMode == BattleModes::Expedition) history->opponentNames.clear();
    while (entries.size() < kMostEntries) entries.push_back(DispatchEntry::read(in, true));
}

// The order of the tests matters: a city player is settled first, and ofOpponent, which also
// prepares units, is asked only after that.
int ScriptDispatchEnemy::HandleScript() {
    if (CityData::getInstance()->isCityPlayer())
        initCityWarEnemyData();
    else if (const auto lineUp = ArenaLineUp::ofOpponent())
        placeLineUp(*lineUp);
    else
        dispatchEntries();
    return kDone;
}

void ScriptDispatchEnemy::dispatchEntries() {
    const WarLevels levels;
    const IntMap& trial = enemiesOfTrialFloor();
    for (int position = 0; DispatchEntry & entry : entries) {
        entry.heroIndex = resolveUnitIfSwitched(entry.heroIndex);
        if (!trial.empty()) {
            // Floor positions count from 0 without a gap; the first one missing ends the whole
            // dispatch.
            if (!trial.contains(position)) return;
            // Floor heroes count from 1, so 12 becomes index 11. A 0 becomes −1, meaning nobody,
            // yet still uses up its position.
            entry.heroIndex = std::max(trial.at(position++), 0) - 1;
        }
        HistoryActor* const unit = history->heroes.find(entry.heroIndex);
        if (!unit) continue;

        if (kLineUpPlaces.contains(entry.heroIndex) && history->BattleMode == BattleModes::Mirror) {
            SetImageEnemyData(entry);
        } else if (kLineUpPlaces.contains(entry.heroIndex) &&
                   history->BattleMode == BattleModes::Expedition) {
            SetLadderEnemyData(entry, ++ladderUsed);
        } else {
            borrowHero(*unit);
            // A failed move ends the command, so the entries after it are not placed either.
            if (!moveToSide(*unit, Sides::Enemy)) return;
            makeEnemy(*unit, entry, levels);
        }
    }
}

void ScriptDispatchEnemy::makeEnemy(HistoryActor& unit, DispatchEntry& entry, const WarLevels& levels) {
    constexpr int kEliteStage = 2;
    const NetWarInfo& war = currentWar();
    entry.place(unit);
    entry.decodeLevelOffset();
    // Adds in 64 bits so that large parts can't overflow, and keeps at least level 1: a war level
    // of 1 with file offset 52, that is −2, gives 1 instead of −1.
    const int own =
        saturated(std::max<int64_t>(int64_t{war.enemyLevel} + entry.extraLevel + entry.levelOffset, 1));
    const int level = levels.adjusted(own, entry.levelOffset);
    // Only elite stages may go beyond the highest level. The level is set before InitAbility below
    // builds the abilities.
    unit.setActorIdAttribute("ACTOR_LEVEL",
                             war.stageKind == kEliteStage ? level : std::min(level, WarLevels::kHighest));
    unit.experience = 0;
    unit.quality = 1;
    unit.SetNullGood();
    unit.InitAbility();
    unit.UpdateSkills(0);
    history->LoadBattleActorImage(unit.actorId);
    // Comes after InitAbility, so the season's bonus is added to abilities that are already built.
    if (history->BattleMode == BattleModes::Season) unit.addBaseAbility(war.attributes, 1);
    placeLateUnit(unit);
}

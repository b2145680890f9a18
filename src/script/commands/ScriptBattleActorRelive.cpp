/*
 * Brings units onto the field in the way that towerMode names. Reviving is done within one call;
 * the other modes need a summoner, and combining or splitting first lets the old machines sink and
 * waits before the new ones appear. The cell fields x and y link the steps: sink overwrites them
 * and standOnCell reads them. Summoned, combined and split units all get their level, equipment
 * and abilities through takeAfterSummoner.
 */
#include "script/commands/ScriptBattleActorRelive.h"

#include <algorithm>

#include "battle/flow/BattleControler.h"
#include "battle/flow/LateUnits.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/MapView.h"
#include "model/state/BattleSides.h"
#include "model/state/BorrowedHeroes.h"
#include "model/state/History.h"
#include "model/unit/KnownHeroes.h"
#include "model/unit/Recovery.h"
#include "script/ScriptUnits.h"

namespace {
constexpr int kPools[] = {Ability::Hp, Ability::Mp};

int poolOf(const HistoryActor& unit, int pool) {
    return unit.getActorIdAttributeValue(kAbilityKeys[static_cast<size_t>(pool)].current);
}
void setPool(HistoryActor& unit, int pool, int value) {
    unit.setActorIdAttribute(kAbilityKeys[static_cast<size_t>(pool)].current, value);
}
}  // namespace

void ScriptBattleActorRelive::initPara(ParamReader& in) {
    selectMode = in.value();
    actorId = in.value();
    ownListIndex = in.wide();
    x = in.cell();
    y = in.cell();
    facing = in.value();
}

int ScriptBattleActorRelive::HandleScript() {
    if (towerMode == TowerMode::Revive) {
        revive();
        return kDone;
    }
    if (!summoner) return kDone;
    const bool splits = towerMode == TowerMode::Split;
    // A sink that fails ends the command before anything new appears. When combining, the second
    // sink overwrites x, y and waitUntil, so the whole stands on the cell of the second part.
    if (isFirstStep() && towerMode != TowerMode::Summon &&
        !(splits ? sink(kGreatMachine) : sink(kFirstPart) && sink(kSecondPart)))
        return kDone;
    if (runCount == waitUntil) splits ? DecomposeTowerActor() : AddTowerActor();
    return framesLeft();
}

void ScriptBattleActorRelive::revive() {
    // Only a hero named by id is resolved; with a selectMode above 0 the index in the own list
    // decides.
    if (selectMode <= 0) actorId = resolveUnitIfSwitched(actorId);
    HistoryActor* const unit = selectMode > 0 ? ownUnitAt(ownListIndex) : history->heroes.find(actorId);
    if (!unit || !isOffField(*unit)) return;

    CenterActor(unit);
    standOnCell(*unit);
    unit->hidden = 1;  // or it would take the cell from itself
    history->FindNearestBlackPos(unit, unit->cell_x, unit->cell_y);
    // Read before the recovery and written back after it, so the unit keeps the action state it
    // had, whatever the calls between do to it.
    const int finished = unit->getActorIdAttributeValue("ACTION_FINISHED");
    recoverInBattle(*unit);
    unit->InitAbilityForRevive();
    unit->setActorIdAttribute("ACTION_FINISHED", finished);
    CheckPosActor(unit);
}

void ScriptBattleActorRelive::standOnCell(HistoryActor& unit) const {
    unit.anim_state = Pose::Standing;
    unit.cell_x = static_cast<uint16_t>(x);
    unit.cell_y = static_cast<uint16_t>(y);
    unit.direction = static_cast<int16_t>(facing);
}

/// What comes will stand where the unit sank.
bool ScriptBattleActorRelive::sink(int unitId) {
    BattleActor* const figure = BattleControler::getBattleActor(unitId);
    if (!figure || figure->actor->hidden != 0) return false;
    waitUntil = figure->setState(Pose::Sink, 0);
    x = figure->actor->cell_x;
    y = figure->actor->cell_y;
    return true;
}

void ScriptBattleActorRelive::takeAfterSummoner(HistoryActor& unit, int finished) const {
    // A level of 0 or less counts as 1.
    const int skillLevel = std::max(level, 1);
    standOnCell(unit);
    unit.quality = summoner->quality;
    unit.CopyActorPracGrown(summoner);
    unit.setActorIdAttribute("ACTOR_LEVEL", skillLevel);
    unit.recoverState();
    // Set after recoverState so that the caller's value is the one that stays: 1 for a combined
    // machine, 0 for a summoned one, and the value of the whole for split parts.
    unit.setActorIdAttribute("ACTION_FINISHED", finished);
    // Kept one above the actor id, so a summoner with id 0 is stored as 1.
    unit.towerHeroId = summoner->actorId + 1;
    for (size_t slot = 0; slot < HistoryActor::kEquipmentSlots; ++slot)
        unit.equipSlots[slot].setGoods(summoner->equipSlots[slot]);
    unit.InitAbility();
    unit.UpdateSkills(skillLevel);
}

void ScriptBattleActorRelive::AddTowerActor() {
    HistoryActor* const unit = history->heroes.find(actorId);
    if (!unit) return;
    // Asked before the move to a side, because afterwards the hero would be found and its pictures
    // wouldn't be loaded.
    const bool isNew = !history->FindBattleActor(actorId);
    borrowHero(*unit);
    if (!moveToSide(*unit, summoner->side)) return;
    if (isNew) {
        unit->takeJobPicture();
        history->LoadBattleActorImage(actorId);
    }
    showLateUnit(*unit);

    const bool combines = towerMode == TowerMode::Combine;
    takeAfterSummoner(*unit, combines);
    if (combines)
        for (const int pool : kPools) {
            const int better = std::max(poolOf(history->heroes[kFirstPart], pool),
                                        poolOf(history->heroes[kSecondPart], pool));
            // The better value of the two parts carries over only below the new maximum: 80 and
            // 120 HP give 120 out of 300, but with a maximum of 100 the value left by
            // takeAfterSummoner stays.
            if (better < unit->getTotalAbility(pool)) setPool(*unit, pool, better);
        }
    leaveTakenCell(*unit);  // the computer may have walked to the cell that it aimed at
    CheckPosActor(unit);
}

void ScriptBattleActorRelive::DecomposeTowerActor() {
    HistoryActor* const first = history->FindBattleActor(kFirstPart);
    HistoryActor* const second = history->FindBattleActor(kSecondPart);
    const HistoryActor* const whole = history->FindBattleActor(kGreatMachine);
    if (!first || !second || !whole) return;

    for (HistoryActor* const piece : {second, first}) {
        moveToSide(*piece, summoner->side);
        takeAfterSummoner(*piece, whole->getActorIdAttributeValue("ACTION_FINISHED"));
        for (const int pool : kPools) {
            const int64_t total = whole->getTotalAbility(pool);
            // Each part gets the share that the whole had left, in full percent rounded down: 50
            // of 200 is 25 percent, which gives a part with a total of 130 a value of 32. A total
            // of 0 counts as 0 percent, which avoids the division.
            const int64_t percent = total == 0 ? 0 : int64_t{poolOf(*whole, pool)} * 100 / total;
            setPool(*piece, pool, static_cast<int>(piece->getTotalAbility(pool) * percent / 100));
        }
    }
    // Both parts were put on the same cell, so the first has to make room for the second.
    leaveTakenCell(*first);
    CheckPosActor(second);
}

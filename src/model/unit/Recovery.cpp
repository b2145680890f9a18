/*
 * Rebuilds a unit in mid-battle by copying chosen fields out and back around the rebuild, and
 * separately refills a fallen unit's HP.
 */
#include "model/unit/Recovery.h"

#include <tuple>

#include "model/unit/Vitals.h"

void recoverInBattle(HistoryActor& unit) {
    auto lasting = std::tie(unit.battleSeids, unit.externalSeids, unit.towerHeroId, unit.eliteSettings,
                            unit.eliteFlatBonus, unit.elitePercentBonus, unit.controlRounds,
                            unit.controlBonusPercent, unit.controlCount);
    // `lasting` only refers to the fields, so their values must be copied before recoverState
    // touches them.
    auto kept = std::apply([](const auto&... values) { return std::tuple(values...); }, lasting);
    unit.recoverState();
    lasting = std::move(kept);
    // Comes last, when the kept values are back in place.
    unit.UpdataGoodEffect();
}

void riseAgain(HistoryActor& unit) {
    if (currentHp(unit) <= 0) unit.setActorIdAttribute("CUR_HP", totalHp(unit));
}

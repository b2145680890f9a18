#include "model/unit/Recovery.h"

#include <tuple>

#include "model/unit/HistoryActor.h"

void recoverInBattle(HistoryActor& unit) {
    auto lasting = std::tie(unit.battleSeids, unit.externalSeids, unit.towerHeroId, unit.eliteSettings,
                            unit.eliteFlatBonus, unit.elitePercentBonus, unit.controlRounds,
                            unit.controlBonusPercent, unit.controlCount);
    auto kept = std::apply([](const auto&... values) { return std::tuple(values...); }, lasting);
    unit.recoverState();
    lasting = std::move(kept);
}

// What one effective ability costs in a battle of 60 units whose auras and buffs all count.
#include <benchmark/benchmark.h>

#include "CountedAllocations.h"
#include "SampleTables.h"

namespace {

constexpr int kUnits = 60, kMapSide = 30;

void enlist(HistoryActor& unit, int number) {
    History::Units* lists[] = {&history->ownList, &history->friendList, &history->enemyList,
                               &history->enemyList};
    unit.side = static_cast<int8_t>(std::min(number % 4, 2));
    lists[number % 4]->push_back(&unit);
    unit.cell_x = static_cast<uint16_t>(number * 7 % kMapSide);
    unit.cell_y = static_cast<uint16_t>(number / 2);
    unit.InitAbility();
    for (const int buffId : {100, 104, 525}) {
        unit.buffs[buffId] = {.buffId = buffId, .roundsLeft = 3, .value1 = 10};
        unit.buffFlags.set(buffId, 1);
    }
    for (const int type : {309, 740, 761, 883}) unit.specials[type] = TraitParams({959, 10});
    for (int type = Ability::Power; type <= Ability::Fortune; ++type)
        unit.rangeEffects.add(type, number % 2 == 0, {.rangeId = 1 + number % 5, .value = 5, .chance = 50});
}

void effectiveAbility(benchmark::State& state) {
    SampleTables sample;
    History& game = *history;
    if (game.heroes.size() < kUnits) return state.SkipWithError("no sample data");
    game.sceneMode = SceneModes::Battle;
    game.mapWidth = game.mapHeight = kMapSide;
    game.mapGrid.assign(kMapSide * kMapSide, 0);
    for (int i = 0; i < kUnits; ++i) {
        game.heroes[i].init(i);
        enlist(game.heroes[i], i);
    }

    allocations = 0;
    int call = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(game.heroes[call % kUnits].getRealAbility(call % 5, true, -1, -1, true));
        ++call;
    }
    state.counters["allocations"] = static_cast<double>(allocations);
}
BENCHMARK(effectiveAbility);

}  // namespace

BENCHMARK_MAIN();

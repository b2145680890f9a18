// The turn of 40 computer units against 40 on the largest map, far apart and in close combat.
#include <benchmark/benchmark.h>

#include <chrono>

#include "CountedAllocations.h"
#include "SampleTables.h"
#include "battle/rules/BattleAI.h"
#include "model/unit/AutoRun.h"

namespace {

constexpr int kUnitsASide = 40, kMapSide = 42, kFile = 20;

/// Two ranks of seasoned heroes, who know all their skills. In close combat the sides stand mixed.
void enlist(int heroIndex, int side, int place, bool close) {
    HistoryActor& unit = history->heroes[heroIndex];
    unit.init(heroIndex);
    unit.side = static_cast<int8_t>(side);
    const int rank = place / kFile, file = place % kFile;
    unit.cell_x = static_cast<uint16_t>(close ? 11 + file : 2 * file + 1);
    unit.cell_y = static_cast<uint16_t>(close                  ? 17 + 4 * rank + side + file % 2
                                        : side == Sides::Enemy ? 2 + rank
                                                               : 39 - rank);
    unit.setActorIdAttribute("ACTOR_LEVEL", 50);
    unit.InitAbility();
    unit.SetDefaultGood(3, false);
    unit.UpdataGoodEffect();
    unit.UpdateSkills(0);
    unit.setActorIdAttribute("CUR_HP", unit.getTotalAbility(Ability::Hp) * (40 + place) / 100);
    (side == Sides::Enemy ? history->enemyList : history->ownList).push_back(&unit);
}

void layOutField(bool close) {
    history->sceneMode = SceneModes::Battle;
    history->actionSide = Sides::Enemy;
    history->curRound = history->curWeather = 1;
    history->mapWidth = history->mapHeight = kMapSide;
    for (int cell = 0; cell < kMapSide * kMapSide; ++cell)
        history->mapGrid.push_back(
            static_cast<int8_t>(cell % 11 == 0 ? 2 : cell % 5 == 0));  // woods and grass
    for (int place = 0; place < kUnitsASide; ++place) {
        enlist(place, 2, place, close);
        enlist(kUnitsASide + place, 0, place, close);
    }
    AutoRun::auto_run = 1;
}

void computerTurn(benchmark::State& state) {
    SampleTables sample;
    if (history->heroes.size() < 2 * kUnitsASide) return state.SkipWithError("no sample data");
    layOutField(state.range(0) != 0);
    BattleAI ai;
    ai.cachesFacts = state.range(1) != 0;

    // Of each unit its quickest run counts: the others measure the machine's load.
    std::vector<double> milliseconds(kUnitsASide, 1e9);
    size_t searchAllocations = 0;
    int acting = 0;
    const auto turn = [&] {
        searchAllocations = 0;
        acting = 0;
        for (HistoryActor* unit : history->enemyList) {
            const auto start = std::chrono::steady_clock::now();
            ai.GenerateMoveList(history->curActor = unit);
            const size_t before = allocations;
            ai.GenerateMostGain();
            searchAllocations += allocations - before;
            const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
            milliseconds[unit->actorId] = std::min(milliseconds[unit->actorId], taken.count());
            acting += !ai.mostGain->targets.empty();
        }
    };
    for (int warmUp = 0; warmUp < 3; ++warmUp) turn();
    for (auto _ : state) turn();
    state.counters["slowest_unit_ms"] = std::ranges::max(milliseconds);
    state.counters["allocations"] = static_cast<double>(searchAllocations);
    state.counters["acting"] = acting;
}
BENCHMARK(computerTurn)
    ->ArgNames({"close", "caches"})
    ->ArgsProduct({{0, 1}, {0, 1}})
    ->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();

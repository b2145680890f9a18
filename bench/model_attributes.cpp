// What reading a unit's attribute by its key costs, beside a plain array.
#include <benchmark/benchmark.h>

#include <array>

#include "data/ChessData.h"
#include "model/unit/HistoryActor.h"

static void plainArray(benchmark::State& state) {
    std::array<int, 33> values{};
    values[22] = 7;
    for (auto _ : state) {
        benchmark::DoNotOptimize(values);
        benchmark::DoNotOptimize(values[22]);
    }
}
BENCHMARK(plainArray);

static void attributeByKey(benchmark::State& state) {
    HistoryActor unit;
    unit.setActorIdAttribute("CUR_HP", 7);
    for (auto _ : state) {
        benchmark::DoNotOptimize(unit);
        benchmark::DoNotOptimize(unit.getActorIdAttributeValue("CUR_HP"));
    }
}
BENCHMARK(attributeByKey);

/// A key that only the running program knows, as scripts have it.
static void attributeByText(benchmark::State& state) {
    HistoryActor unit;
    std::string key = "CUR_HP";
    for (auto _ : state) {
        benchmark::DoNotOptimize(key);
        benchmark::DoNotOptimize(unit.getActorIdAttributeValue(AttributeKey(std::string_view(key))));
    }
}
BENCHMARK(attributeByText);

BENCHMARK_MAIN();

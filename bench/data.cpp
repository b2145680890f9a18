// Loading all tables, beside a plain parse of the same files with the same library.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <filesystem>
#include <memory>

#include "base/ChessFile.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "engine/services/Files.h"

static void plainParse(benchmark::State& state) {
    for (auto _ : state)
        for (const auto& file : std::filesystem::directory_iterator(SAMPLE_DIR "/game/json")) {
            Json::Value document;
            if (!readJson(engine::files().read(file.path()), document)) state.SkipWithError("no JSON");
            benchmark::DoNotOptimize(document);
        }
}
BENCHMARK(plainParse)->Unit(benchmark::kMillisecond);

static void wholeLoad(benchmark::State& state) {
    engine::files().setPackagedRoot(SAMPLE_DIR);
    ChessFile::configure("game", false);
    FunctionConst configuration;
    funConst = &configuration;
    for (auto _ : state) {
        auto store = std::make_unique<ChessData>();
        qmData = store.get();
        store->ParseData();
        if (store->dic_hero.empty()) state.SkipWithError("no sample data: build the target \"sample\"");
        state.PauseTiming();  // a store lives as long as the program
        store.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(wholeLoad)->Unit(benchmark::kMillisecond);

int main(int count, char** arguments) {
    mallopt(M_TRIM_THRESHOLD, 1 << 30);  // else the parse alone pays for memory given back after each file
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}

// One frame of the battle map with 40 units, at each speed: what the screen itself costs while nobody acts.
#include <benchmark/benchmark.h>

#include "app/SceneHandler.h"
#include "app/canvas/Chess.h"
#include "app/start/GameApp.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "data/ChessData.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "host/Desktop.h"
#include "model/state/History.h"

namespace {

constexpr int kWar = 502, kUnits = 40, kUnitsARow = 10;

void openBattle() {
    qmData->ParseData();
    history->loadInitialData();
    history->loadUserData();
    SceneHandler::getInstance()->removeFuncLayer();
    history->BattleMode = BattleModes::Campaign;
    history->battleWarId = kWar;
    auto* const screen = new BattleScreen;
    Chess::getInstance()->appendScreen(screen);
    history->sceneMode = SceneModes::Battle;
    history->mapIndex = kWar;
    history->GenerateMapArray(kWar - 1);
    history->backgroundImage.reset(QmImage::CreateByFileName("img/HM/502.jpg", 0));
    for (int i = 0; i < kUnits; ++i) {
        HistoryActor& unit = history->heroes[i];
        unit.side = i < kUnits / 2 ? 0 : 2;
        unit.cell_x = static_cast<uint16_t>(2 + i % kUnitsARow);
        unit.cell_y = static_cast<uint16_t>(2 + i / kUnitsARow);
        unit.InitAbility();
        (unit.side == Sides::Own ? history->ownList : history->enemyList).push_back(&unit);
        history->LoadBattleActorImage(i);
        screen->controler.actors.push_back(std::make_unique<BattleActor>(&unit));
    }
    history->battleWindowState = 1;
    screen->initControl();
    screen->toggleMiniMap();
    screen->controler.state = ControlerState::ChooseUnit;
}

/// Steps and painting, without the graphics card.
void frameAtSpeed(benchmark::State& state) {
    engine::Director& director = engine::Director::instance();
    director.setTimeScale(static_cast<int>(state.range(0)));
    for (auto _ : state) director.advance(engine::Director::kStep, true);
}
BENCHMARK(frameAtSpeed)->Arg(1)->Arg(5)->Arg(10)->Unit(benchmark::kMicrosecond);

}  // namespace

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    host::Desktop desktop(1280, 720);
    engine::files().setPackagedRoot(SAMPLE_DIR);
    GameApp app;
    if (!app.didFinishLaunching()) return 1;
    openBattle();
    benchmark::RunSpecifiedBenchmarks();
    engine::Director::shutDown();
}

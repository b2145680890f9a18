// The whole game on the sample data, as the host program starts it, in a window without a display.
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "app/canvas/Chess.h"
#include "app/start/GameApp.h"
#include "data/ChessData.h"
#include "data/ModConst.h"
#include "engine/input/Event.h"
#include "engine/scene/Director.h"
#include "host/Desktop.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "support/Paths.h"
#include "support/TempDirectory.h"

/// Each start has a game state and tables of its own.
class StartedGame {
public:
    explicit StartedGame(int width = 1280, int height = 800) : desktop_(width, height) {
        engine::files().setPackagedRoot(sampleDirectory());
        qmData = &tables;
        modConst = &constants;
        history = &state;
        state.loginInfo = std::make_shared<LoginInfo>();
        state.playerInfo = std::make_shared<PlayerInfo>();
        started = app->didFinishLaunching();
    }
    ~StartedGame() {
        app.reset();
        engine::Director::shutDown();
        qmData = nullptr;
        modConst = nullptr;
        history = nullptr;
    }

    static void frames(int count = 1) {
        for (; count > 0; --count) engine::Director::instance().frame();
    }
    /// Saves what shows, to look at while a test is being written.
    void save(const std::string& path) { desktop_.window()->picture().savePng(path); }

    // One finger, in device pixels from the top left.
    void press(engine::Vec2 pixel) { events().touchBegan(0, at(pixel)); }
    void move(engine::Vec2 pixel) { events().touchMoved(0, at(pixel)); }
    void lift(engine::Vec2 pixel) { events().touchEnded(0, at(pixel)); }
    static engine::EventDispatcher& events() { return engine::Director::instance().events(); }

private:
    static engine::Vec2 at(engine::Vec2 pixel) { return engine::Director::instance().frameToView(pixel); }

    const TempDirectory directory_;
    host::Desktop desktop_;

public:
    ChessData tables;
    ModConst constants;
    History state;
    std::optional<GameApp> app{std::in_place};
    bool started = false;
};

// A running scene, a player who is logged in, and the stand-in game server behind them.
#pragma once
#include <memory>
#include <vector>

#include "app/SceneHandler.h"
#include "data/ChessData.h"
#include "data/ModConst.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "engine/services/Http.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/ITools.h"
#include "standin/GameServer.h"
#include "support/LoadedTables.h"
#include "support/MainThread.h"
#include "support/Paths.h"

/// Stands where a screen stands: keeps the replies that come to it.
class Receiver : public engine::Object {
public:
    void onHttpRequestCompleted(const engine::HttpResponse& reply) { replies.push_back(reply); }

    std::vector<engine::HttpResponse> replies;
};

class OnlineStage {
public:
    /// With tables by name, besides the list of servers.
    explicit OnlineStage(LoadedTables::Texts tables = {});
    ~OnlineStage();

    /// Lets frames pass until `done()`; false when that took too long.
    template <class Condition>
    static bool stepUntil(Condition done) {
        return ::stepUntil(done, [] { engine::Director::instance().frame(); });
    }
    /// All layers of a kind that show, the newest last.
    template <class Layer>
    static std::vector<Layer*> shown() {
        std::vector<Layer*> found;
        collect(*engine::Director::instance().scene(), found);
        return found;
    }
    /// At a point of the scene, origin lower left; like a person, once the game no longer waits for the
    /// server and the screen there was seen.
    static void tap(engine::Vec2 point);
    /// Presses the one button of a dialog.
    static void confirm(engine::Node& dialog);

    GameServer server;

private:
    template <class Layer>
    static void collect(const engine::Node& node, std::vector<Layer*>& found) {
        for (const auto& child : node.children()) {
            if (auto* const layer = dynamic_cast<Layer*>(child.get())) found.push_back(layer);
            collect(*child, found);
        }
    }

    LoadedTables tables_;

public:
    ModConst constants;
    History state;
};

// The one scene of the whole run.
#pragma once
#include "engine/scene/Object.h"

class ActionLayer;
class ChessLayer;
namespace engine {
class Layer;
class Node;
class Scene;
}  // namespace engine

/// From back to front: the painted screens, the skill animations, and every screen made of nodes. Without the
/// scene, as in tests of the game's rules, nothing is shown.
class SceneHandler {
public:
    static SceneHandler* getInstance();

    engine::Scene* createScene();
    /// Shows a screen above all others.
    void addFuncLayer(engine::Layer* layer);
    /// The screen above all others, or null.
    engine::Node* frontLayer() const;
    /// Closes every screen that was added.
    void removeFuncLayer();

    // Null without the scene.
    ChessLayer* getChessLayer() const { return chessLayer_.get(); }
    ActionLayer* getActionLayer() const { return actionLayer_.get(); }

    /// Ends the program.
    void exitGames();

private:
    engine::WeakRef<ChessLayer> chessLayer_;
    engine::WeakRef<ActionLayer> actionLayer_;
    engine::WeakRef<engine::Layer> funcLayers_;
};

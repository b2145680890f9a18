/*
 * Builds the scene from its layers and then opens, finds and closes screens in the topmost one.
 * createScene has to come first: until then the layer references are null and adding or removing a
 * screen does nothing.
 */
#include "app/SceneHandler.h"

#include "app/DoneAbove.h"
#include "app/canvas/ChessLayer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

using namespace engine;

SceneHandler* SceneHandler::getInstance() {
    static SceneHandler instance;
    return &instance;
}

Scene* SceneHandler::createScene() {
    Scene* scene = Scene::create();
    chessLayer_ = makeInit<ChessLayer>();
    funcLayers_ = Layer::create();
    // The layers are added from back to front, so the action layer has to come between these two.
    scene->addChild(chessLayer_.get());
    actionLayer_ = addActionLayer(*scene);
    scene->addChild(funcLayers_.get());
    return scene;
}

void SceneHandler::addFuncLayer(Layer* layer) {
    if (funcLayers_) funcLayers_->addChild(layer);
}

Node* SceneHandler::frontLayer() const {
    const auto layers = funcLayers_ ? funcLayers_->children() : std::vector<Ref<Node>>{};
    // The child added last is the one in front.
    return layers.empty() ? nullptr : layers.back().get();
}

void SceneHandler::removeFuncLayer() {
    if (funcLayers_) funcLayers_->removeAllChildren();
}

void SceneHandler::exitGames() {
    Director::instance().end();
}

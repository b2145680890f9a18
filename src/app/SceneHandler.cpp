#include "app/SceneHandler.h"

#include "app/canvas/ChessLayer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "ui/battle/overlays/ActionLayer.h"

using namespace engine;

SceneHandler* SceneHandler::getInstance() {
    static SceneHandler instance;
    return &instance;
}

Scene* SceneHandler::createScene() {
    Scene* scene = Scene::create();
    chessLayer_ = makeInit<ChessLayer>();
    actionLayer_ = makeInit<ActionLayer>();
    funcLayers_ = Layer::create();
    scene->addChild(chessLayer_.get());
    scene->addChild(actionLayer_.get());
    scene->addChild(funcLayers_.get());
    return scene;
}

void SceneHandler::addFuncLayer(Layer* layer) {
    if (funcLayers_) funcLayers_->addChild(layer);
}

void SceneHandler::removeFuncLayer() {
    if (funcLayers_) funcLayers_->removeAllChildren();
}

void SceneHandler::exitGames() {
    Director::instance().end();
}

#include "app/SceneHandler.h"

#include "app/ChessLayer.h"
#include "app/Later.h"
#include "engine/Director.h"
#include "engine/Layer.h"

using namespace engine;

SceneHandler* SceneHandler::getInstance() {
    static SceneHandler instance;
    return &instance;
}

void SceneHandler::addFuncLayer(Layer* layer) {
    funcLayers_->addChild(layer);
}

void SceneHandler::removeFuncLayer() {
    funcLayers_->removeAllChildren();
}

void SceneHandler::exitGames() {
    Director::instance().end();
}

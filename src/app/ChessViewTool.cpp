/*
 * Fits the design size to the shape of the device and converts screen coordinates to those of the
 * scene. computeFullSize has to run before setScreenDefaultSize, which copies its result into the
 * screen size.
 */
#include "app/ChessViewTool.h"

#include "app/SceneHandler.h"
#include "app/canvas/Chess.h"
#include "app/canvas/ChessLayer.h"
#include "base/canvas/DBufferGraphics.h"
#include "engine/scene/Director.h"

ChessViewTool* ChessViewTool::getInstance() {
    static ChessViewTool instance;
    return &instance;
}

void ChessViewTool::computeFullSize(float frameWidth, float frameHeight) {
    const auto [width, height] = kDesignSize;
    const float device = frameHeight / frameWidth, design = height / width;
    // A frame of 800 x 600 has 0.75 against 0.625, so the height grows to 480; one of 1920 x 1080
    // has 0.5625, so the width grows to about 711.
    fullSize_ = device > design ? DSizeF{width, height * (device / design)}
                                : DSizeF{width * (design / device), height};
}

static void showWholeCanvas() {
    if (DBufferGraphics* canvas = Chess::getInstance()->getGraphics()) canvas->resetClip();
}

void ChessViewTool::setScreenDefaultSize() {
    screenSize_ = fullSize_;
    if (ChessLayer* layer = SceneHandler::getInstance()->getChessLayer()) layer->setPosition({0, 0});
    showWholeCanvas();
}

void ChessViewTool::setScreenSize(float, float) {
    showWholeCanvas();
}

DPointF ChessViewTool::screen2GL(DPointF point) {
    return engine::Director::instance().viewToScene(point);
}

DRectF ChessViewTool::screen2GL(const DRectF& rect) {
    // Screen y grows downwards, so y plus height is the lower edge, which becomes the rectangle's
    // origin in the scene.
    const auto [x, y] = screen2GL(DPointF{rect.x, rect.top()});
    return {x, y, rect.width, rect.height};
}

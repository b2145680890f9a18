#include "battle/screen/MapView.h"

#include "app/ChessViewTool.h"
#include "model/state/History.h"

namespace mapview {

DPoint screenSize() {
    const auto [width, height] = ChessViewTool::getInstance()->getScreenSize();
    return {static_cast<int>(width), static_cast<int>(height)};
}

DPoint corner(DPoint cell) {
    return {cell.x * kCell - history->viewX, cell.y * kCell - history->viewY};
}

DPoint cellAt(DPoint pixel) {
    return {(pixel.x + history->viewX) / kCell, (pixel.y + history->viewY) / kCell};
}

engine::Vec2 inScene(DPoint pixel) {
    return {static_cast<float>(pixel.x),
            ChessViewTool::getInstance()->getScreenSize().height - static_cast<float>(pixel.y)};
}

engine::Vec2 middleInScene(DPoint cell) {
    const auto [left, top] = corner(cell);
    return inScene({left + kCell / 2, top + kCell / 2});
}

}  // namespace mapview

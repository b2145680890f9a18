/*
 * Keeps a shrunken picture of the current map and paints it with the weather and the units' dots.
 * Each timer step first loads the picture if the map has changed, which also sets the size, and
 * then slides the control towards the side that opens_ asks for. Until a picture is loaded the
 * width is 0, so it can't slide in.
 */
#include "battle/screen/MiniMap.h"

#include "base/ChessFile.h"
#include "base/Format.h"
#include "base/canvas/DBufferGraphics.h"
#include "battle/screen/MapView.h"
#include "model/state/History.h"

static constexpr int kMiniMapShrink = 8;

MiniMap::MiniMap(int controlId) {
    id = controlId;
    // It starts just beyond the right edge, closed.
    x = mapview::screenSize().x;
    for (size_t i = 0; i < weathers_.size(); ++i)
        weathers_[i] = canvasPicture(formatText("new_ui/battle/weather%d_1.png", i + 1));
}

void MiniMap::loadBG() {
    if (history->mapIndex < 0 || history->mapIndex == loadedMapId_) return;
    // Noted before loading, so a missing picture isn't looked for again at each step.
    loadedMapId_ = history->mapIndex;
    const auto shrunk = [](const std::string& path) {
        return CanvasPicture(QmImage::CreateBMPShrinkImageByFileName(path.c_str(), kMiniMapShrink, 1));
    };
    const std::string day = formatText("img/HM/%d_day%s", loadedMapId_, ".jpg");
    map_ = shrunk(formatText("img/HM/%d%s", loadedMapId_, ".jpg"));
    // The day picture is optional; the size comes from the plain map even when the day picture is
    // the one drawn.
    dayMap_ = hasDataFile(day) ? shrunk(day) : nullptr;
    w = map_ ? map_->width : 0;
    h = map_ ? map_->height : 0;
}

bool MiniMap::covers(DPoint cell) const {
    return active && mapview::isCovered(cell, {x, y, w, h});
}

int MiniMap::pointerPressed(int px, int py) {
    history->miniMapShown = !contains(px, py);
    return 0;
}

int MiniMap::RpointerPressed(int px, int py) {
    if (!contains(px, py)) return 0;
    changeState();
    return 1;
}

void MiniMap::handleTimer() {
    constexpr int kSlideStep = 6;
    loadBG();
    const int edge = mapview::screenSize().x;
    // Whole steps may pass the goal a little: with the edge at 800 and w at 100 it stops at 698.
    // The way back uses the same steps and ends at 800 again.
    if (opens_ && x > edge - w) x -= kSlideStep;
    if (!opens_ && x < edge) x += kSlideStep;
}

void MiniMap::onPaint(DBufferGraphics* canvas) {
    constexpr int kSides = 3;
    canvas->drawImage((dayMap_ ? dayMap_ : map_).get(), x, y, DBufferGraphics::kPlain);
    // Weathers count from 1. A 0 wraps round to a huge index, so the one comparison below rejects
    // both ends of the range.
    const auto weather = static_cast<size_t>(history->curWeather - 1);
    if (const QmImage* icon = weather < weathers_.size() ? weathers_[weather].get() : nullptr)
        canvas->drawImage(icon, x + w - 16 - icon->width, y, DBufferGraphics::kKeyed);

    // Starting with the side after top_side paints that one last: 0 gives the order 1, 2, 0.
    // Without a valid top_side the order is 0, 1, 2.
    const int firstSide = top_side >= 0 && top_side < kSides ? top_side + 1 : 0;
    for (int i = 0; i < kSides; ++i) paintMiniMapPoint(*canvas, (firstSide + i) % kSides);
    canvas->setColor_RGB(0);
    canvas->drawRect(x, y, x + w, y + h);
}

void MiniMap::paintMiniMapPoint(DBufferGraphics& canvas, int side) const {
    // Cells shrink by the same factor as the picture, which keeps the dots on their places.
    constexpr int kDotCell = mapview::kCell / kMiniMapShrink;
    constexpr int kColours[] = {0x00FF00, 0xEC5006, 0x0000FF};
    constexpr History::Units History::*kLists[] = {&History::ownList, &History::friendList,
                                                   &History::enemyList};
    const int size = side == top_side ? 10 : 5;
    for (const HistoryActor* unit : history->*kLists[side]) {
        if (unit->hidden == 1) continue;
        const int left = x + unit->cell_x * kDotCell, top = y + unit->cell_y * kDotCell;
        canvas.setColor_RGB(kColours[side]);
        canvas.fillRect(left, top, size, size);
        // A black core marks a unit that has finished its action.
        if (unit->getActorIdAttributeValue("ACTION_FINISHED") == 0) continue;
        canvas.setColor_RGB(0);
        canvas.fillRect(left + 1, top + 1, 3, 3);
    }
}

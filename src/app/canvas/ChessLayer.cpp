/*
 * Connects the scene to the one `Chess` instance: each step drives its timer and the long-press
 * countdown, painting fills its canvas, and drawing posts that canvas. Touches become pointer
 * events in canvas coordinates. A touch starts `framesToLongPress_`; a real move, the release or a
 * cancel clears it, and counting down to 0 in `update` sends the R press.
 */
#include "app/canvas/ChessLayer.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "app/canvas/Chess.h"
#include "base/canvas/DBufferGraphics.h"
#include "engine/scene/Director.h"

using namespace engine;

namespace {

constexpr int kLongPressFrames = 19;
constexpr int kStillPixels = 19;  // a finger that holds still trembles this much

}  // namespace

bool ChessLayer::init() {
    if (!VxLayer::init()) return false;
    scheduleUpdate();
    setPaints(true);
    return true;
}

void ChessLayer::update(float) {
    Chess* const chess = Chess::getInstance();
    chess->OnTimer();
    // Only shown steps count, so steps run without being shown don't shorten the wait. At 0 the
    // first test fails, which limits a touch to one long press.
    if (framesToLongPress_ > 0 && Director::instance().isShownStep() && --framesToLongPress_ == 0)
        chess->OnRPointerPressed(start_.x, start_.y);
}

void ChessLayer::paint() {
    repainted_ = repainted_ || Chess::getInstance()->hasScreens();
    Chess::getInstance()->OnPaint();
}

void ChessLayer::draw(Renderer&) {
    // The flag gathers all paintings since the last drawing and is cleared as it is handed over.
    Chess::getInstance()->getGraphics()->postScreen(std::exchange(repainted_, false));
}

DPoint ChessLayer::canvasPoint(const Touch& touch) const {
    const auto along = [](float view, float offset) {
        // Negative places become 0 only where the layer is shifted: view 10 with offset 30 gives
        // −20, then 0.
        const int place = static_cast<int>(view - offset);
        return offset == 0 ? place : std::max(place, 0);
    };
    return {along(touch.inView.x, position().x), along(touch.inView.y, position().y)};
}

bool ChessLayer::onTouchBegan(Touch& touch) {
    framesToLongPress_ = kLongPressFrames;
    start_ = canvasPoint(touch);
    Chess::getInstance()->OnPointerPressed(start_.x, start_.y);
    return true;
}

void ChessLayer::onTouchMoved(Touch& touch) {
    const auto [x, y] = canvasPoint(touch);
    // Measured from the start of the touch, not from the last move: 19 pixels are ignored, 20 on
    // either axis pass. A drag that comes back near its start is ignored there too.
    if (std::abs(start_.x - x) <= kStillPixels && std::abs(start_.y - y) <= kStillPixels) return;
    framesToLongPress_ = 0;
    Chess::getInstance()->OnPointerPressDragged(x, y);
}

void ChessLayer::onTouchEnded(Touch& touch) {
    framesToLongPress_ = 0;
    const auto [x, y] = canvasPoint(touch);
    Chess::getInstance()->OnPointerReleased(x, y);
}

void ChessLayer::onTouchCancelled(Touch&) {
    framesToLongPress_ = 0;
    Chess::getInstance()->OnPointerCancelled();
}

void ChessLayer::drag(Vec2 way) {
    // Only the wheel gets here, as `onTouchMoved` above replaces the one that calls `drag`. A way
    // of (2.7, 5.2) arrives as (2, −5).
    Chess::getInstance()->OnWheel({static_cast<int>(way.x), static_cast<int>(-way.y)});
}

// The base of what a painted screen consists of.
#pragma once
#include "base/DRect.h"

class DBufferGraphics;
class Screen;

/// Pointer events answer 1 when the control took them; then no other control gets them. The ones that begin
/// with R belong to a long press.
class QmControl {
public:
    int count = 0;       // timer calls so far
    bool active = true;  // painted and offered pointer events
    bool focused = false;
    bool enabled = true;  // for those that react to presses
    int id = -1;
    int x = 0, y = 0, w = 0, h = 0;
    Screen* owner = nullptr;

    QmControl() = default;
    explicit QmControl(const DRect* rect) : x(rect->x), y(rect->y), w(rect->width), h(rect->height) {}
    QmControl(const QmControl&) = delete;
    QmControl& operator=(const QmControl&) = delete;
    virtual ~QmControl() = default;

    virtual int pointerPressed(int, int) { return 0; }
    virtual int pointerReleased(int, int) { return 0; }
    virtual int RpointerPressed(int, int) { return 0; }
    virtual int RpointerReleased(int, int) { return 0; }
    virtual int pointerDragged(int, int) { return 0; }
    virtual int pointerPressDragged(int, int) { return 0; }
    virtual int pointerClicked(int, int) { return 0; }
    virtual void onPressed(int /*key*/) {}
    virtual void onReleased(int /*key*/) {}
    virtual void onPaint(DBufferGraphics*) {}
    virtual void handleTimer() { ++count; }
    virtual void move(int dx, int dy) {
        x += dx;
        y += dy;
    }

    void setOwner(Screen* screen) { owner = screen; }

protected:
    bool contains(int px, int py) const { return px >= x && px < x + w && py >= y && py < y + h; }
    /// To its screen.
    void sendMessage(int messageId);
};

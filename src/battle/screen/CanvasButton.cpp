/*
 * Takes touches on a rectangle of the canvas and paints it. A press arms the button through
 * pressed_ and sends the first message; a lift sends the second only while it is still armed.
 * Painting goes from the white face through the pictures to the frame, so the frame lies on top.
 * UpdateBtnState only shifts x or y, which the touches and the painting both read.
 */
#include "battle/screen/CanvasButton.h"

#include <algorithm>

#include "app/Sound.h"
#include "app/canvas/Screen.h"
#include "base/canvas/DBufferGraphics.h"
#include "base/canvas/QmImage.h"
#include "ui/kit/Button.h"

CanvasButton::CanvasButton(const DRect* rect, const char* text, int controlId, const QmImage* normalImage,
                           const QmImage* rightImage)
    : QmControl(rect), caption(text ? text : ""), normalImage_(normalImage), rightImage_(rightImage) {
    id = controlId;
}

int CanvasButton::pointerPressed(int px, int py) {
    if (!contains(px, py) || !enabled || !active) return 0;
    pressed_ = true;
    sendMessage(id);
    owner->setActiveControl(this);
    playSound(Button::kClick);
    return 1;
}

int CanvasButton::pointerReleased(int px, int py) {
    // The exchange disarms the button before the other tests, so a lift beside it or on a disabled
    // one can't leave it pressed.
    if (!std::exchange(pressed_, false) || !contains(px, py) || !enabled || !active) return 0;
    sendMessage(id + 1);
    return 1;
}

int CanvasButton::pointerPressDragged(int px, int py) {
    // Sliding back onto the button doesn't arm it again, so the lift that follows sends nothing.
    if (!contains(px, py)) pressed_ = false;
    return 0;
}

void CanvasButton::UpdateBtnState(int low, int high) {
    constexpr int kStepsBeforeSlide = 302;
    if (stepsWaited_ < kStepsBeforeSlide) {
        ++stepsWaited_;
        return;
    }
    int& place = slide_vertical ? y : x;
    // The limit cuts the last step short: from 95 with a step of 10 and `high` at 100 it stops at
    // 100.
    place = slide_back ? std::min(place + slide_step, high) : std::max(place - slide_step, low);
}

void CanvasButton::onPaint(DBufferGraphics* canvas) {
    constexpr int kFaint = DBufferGraphics::kPaleGrey | DBufferGraphics::kKeyed;
    if (drawsRect_) {
        canvas->setColor_RGB(0xFFFFFF);
        canvas->fillRect(x, y, w, h);
    }
    const int look = enabled ? DBufferGraphics::kKeyed : kFaint;
    if (normalImage_) {
        // The margin of 3 is dropped when the picture would fill the width: with w at 40, a
        // picture 36 wide starts at 3 and one 37 wide at 0.
        const int left = x + (normalImage_->width + 3 < w ? 3 : 0), top = y + (h - normalImage_->height) / 2;
        if (!enabled && disabledImage_)
            canvas->drawImage(disabledImage_, left, top, DBufferGraphics::kKeyed);
        else
            canvas->drawImage(normalImage_, left, top, look);
    }
    if (rightImage_)
        canvas->drawImage(rightImage_, x + w - 2 - rightImage_->width, y + (h - rightImage_->height) / 2,
                          look);
    if (drawsRect_) paintFrame(*canvas);
}

void CanvasButton::paintFrame(DBufferGraphics& canvas) const {
    constexpr int kLit = 0xFFFFFF, kShaded = 0x84868C, kHalfShaded = 0xA5A6AD;
    if (focused) {
        canvas.setColor_RGB(0);
        canvas.drawRect(x, y, x + w - 1, y + h - 1);
    }
    // The bevel lies inside the black line of the focus.
    const int inset = focused ? 1 : 0;
    // These are the last pixels inside, hence the −1: x 10 and w 20 give 10 to 29, or 11 to 28
    // with focus.
    const int left = x + inset, top = y + inset, right = x + w - 1 - inset, bottom = y + h - 1 - inset;
    if (focused && pressed_) {
        canvas.setColor_RGB(kHalfShaded);
        return canvas.drawRect(left, top, right, bottom);
    }
    canvas.setColor_RGB(kLit);
    canvas.drawLine(left, top, right, top);
    canvas.drawLine(left, top, left, bottom);
    canvas.setColor_RGB(kShaded);
    canvas.drawLine(left, bottom, right, bottom);
    canvas.drawLine(right, top, right, bottom);
    canvas.setColor_RGB(kHalfShaded);
    canvas.drawLine(left + 1, bottom - 1, right - 2, bottom - 1);
    canvas.drawLine(right - 1, top + inset, right - 1, bottom - 2);
}

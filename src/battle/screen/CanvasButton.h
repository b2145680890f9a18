// A button on the canvas.
#pragma once
#include "app/canvas/QmControl.h"
#include "base/DString.h"

class QmImage;

/// Sends the message id when it is pressed, and id + 1 when the finger is lifted on it. It doesn't own its
/// pictures.
class CanvasButton : public QmControl {
public:
    CanvasButton(const DRect* rect, const char* text, int controlId, const QmImage* normalImage = nullptr,
                 const QmImage* rightImage = nullptr);

    // Kept for its screen; the button draws no text.
    DString caption;
    int text_color = -1;
    // How UpdateBtnState moves it
    int slide_step = 1;
    bool slide_back = false, slide_vertical = false;

    /// Whether it has a white face and a bevelled frame.
    void setDrawButtonRect(bool draws) { drawsRect_ = draws; }
    void setTextColor(int color) { text_color = color; }
    void setCaption(const DString& text) { caption = text; }
    void SetNormalImage(const QmImage* image) { normalImage_ = image; }
    void setLeftDisableImage(const QmImage* image) { disabledImage_ = image; }
    /// Called once a step: after five seconds it slides away to `low`, or with `slide_back` to `high`.
    void UpdateBtnState(int low, int high);

    int pointerPressed(int px, int py) override;
    int pointerReleased(int px, int py) override;
    int pointerPressDragged(int px, int py) override;
    void onPaint(DBufferGraphics* canvas) override;

private:
    void paintFrame(DBufferGraphics& canvas) const;

    const QmImage *normalImage_, *rightImage_, *disabledImage_ = nullptr;
    bool pressed_ = false, drawsRect_ = true;
    int stepsWaited_ = 0;
};

// The whole battle map in small, with a dot for each unit. It slides in from the right edge.
#pragma once
#include <array>

#include "app/canvas/QmControl.h"
#include "battle/screen/CanvasPicture.h"

class MiniMap : public QmControl {
public:
    explicit MiniMap(int controlId);

    int top_side = -1;  // whose dots are large and lie on top; −1 nobody's

    /// Starts to slide in or out, also in the middle of a slide.
    void changeState() { opens_ = !opens_; }

    bool covers(DPoint cell) const;

    /// Notes whether the press was beside it, and leaves it to the map.
    int pointerPressed(int px, int py) override;
    int pointerDragged(int px, int py) override { return contains(px, py); }
    int RpointerPressed(int px, int py) override;
    void handleTimer() override;
    void onPaint(DBufferGraphics* canvas) override;

private:
    void loadBG();
    void paintMiniMapPoint(DBufferGraphics& canvas, int side) const;

    CanvasPicture map_, dayMap_;
    std::array<CanvasPicture, 5> weathers_;
    int loadedMapId_ = -1;
    bool opens_ = false;
};

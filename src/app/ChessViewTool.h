// The logical size of the screen.
#pragma once
#include "app/nodes/FloatGeometry.h"

class ChessViewTool {
public:
    static constexpr DSizeF kDesignSize{640, 400};

    static ChessViewTool* getInstance();

    /// Widens the design size along one axis to the shape of the device's frame.
    void computeFullSize(float frameWidth, float frameHeight);
    /// What every screen lays itself out with.
    DSizeF getFullSize() const { return fullSize_; }
    DSizeF getScreenSize() const { return screenSize_; }

    /// Put the canvas back in its place and show all of it.
    void setScreenDefaultSize();
    void setScreenFullSize() { setScreenDefaultSize(); }
    /// Only lets the canvas be painted everywhere.
    void setScreenSize(float width, float height);

    /// From screen coordinates (origin top left) to those of the scene (origin lower left).
    static DPointF screen2GL(DPointF point);
    static DRectF screen2GL(const DRectF& rect);

private:
    DSizeF fullSize_ = kDesignSize, screenSize_ = kDesignSize;
};

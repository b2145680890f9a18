// A fire, a mark or a gate on a cell of the battle map. Its terrain takes the place of the cell's.
#pragma once
#include <array>
#include <memory>

class DBufferGraphics;
class QmImage;

class MapElem {
public:
    /// A fire.
    MapElem(int column, int row);
    /// One that doesn't show.
    MapElem(int column, int row, int terrainCode) : x(column), y(row), terrain(terrainCode) {}
    /// Types 0 to 3 are marks, higher ones gates, most in several variants. `ok` is 0 without a picture.
    MapElem(int column, int row, int elemType, int terrainCode, int variant, int& ok);

    int x, y;
    int type = 0;
    int terrain;

    /// One step of its animation.
    void advance() { tick_ = (tick_ + 1) % (kPeriod * kImages); }
    void draw(DBufferGraphics& canvas) const;

private:
    static constexpr int kImages = 4;
    static constexpr int kPeriod = 10;  // steps an image

    void loadImages(int variant);

    std::array<std::shared_ptr<const QmImage>, kImages> images_;
    int tick_ = 0;
};

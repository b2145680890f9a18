/*
 * Chooses the pictures of a fire, mark or gate and draws the one that is due. The constructors fix
 * cell, type and terrain, and two of them call loadImages, which fills the four animation slots by
 * type. draw picks a slot from the tick that advance moves on, and turns the cell into screen
 * pixels by the view position in history.
 */
#include "model/state/MapElem.h"

#include "base/Format.h"
#include "base/canvas/DBufferGraphics.h"
#include "base/canvas/QmImage.h"
#include "model/state/History.h"

namespace {

constexpr int kFireTerrain = 26;
constexpr int kFirstGateType = 4;

// Apart from the two fixed pairs each type has two numbers in a row: type 4 with variants 0 and 1
// gives 1 and 2, type 5 gives 3 and 4.
int gatePicture(int type, int variant) {
    if (type == 27 || type == 28) return 49;
    if (type == 37 || type == 38) return 67;
    return variant + 2 * type - 7;
}

QmImage* getGateImage(int picture) {
    return QmImage::CreateByFileName(formatText("img/Gate/%d.png", picture).c_str(), 0);
}

}  // namespace

// The type stays 0, so a fire shows the first row of marks, 23 to 26.
MapElem::MapElem(int column, int row) : MapElem(column, row, kFireTerrain) {
    loadImages(0);
}

MapElem::MapElem(int column, int row, int elemType, int terrainCode, int variant, int& ok)
    : x(column), y(row), type(elemType), terrain(terrainCode) {
    loadImages(variant);
    // Only the first slot is tested. Type 3 has no row in kMarks, so its slots stay empty and ok
    // becomes 0.
    ok = images_.front() != nullptr;
}

void MapElem::loadImages(int variant) {
    constexpr int kMarks[][kImages] = {{23, 24, 25, 26}, {27, 27, 28, 28}, {66, 66, 67, 67}};
    if (type >= kFirstGateType) {
        // All four slots share one picture, so a gate stands still while its tick runs.
        images_.fill(std::shared_ptr<const QmImage>(getGateImage(gatePicture(type, variant))));
    } else if (type >= 0 && type < std::ssize(kMarks)) {
        for (size_t i = 0; i < images_.size(); ++i)
            images_[i].reset(CreateLocalImage(formatText("Mark/%d", kMarks[type][i]).c_str()));
    }
}

void MapElem::draw(DBufferGraphics& canvas) const {
    constexpr int kCellPixels = BattleField::kCellPixels;
    const int reach = type >= kFirstGateType ? 1 : 0;  // a gate covers the cells around its own
    // tick_ runs from 0 to 39, so dividing by kPeriod gives slots 0 to 3.
    canvas.drawImage(images_[static_cast<size_t>(tick_ / kPeriod)].get(),
                     (x - reach) * kCellPixels - history->viewX, (y - reach) * kCellPixels - history->viewY,
                     DBufferGraphics::kKeyed);
}

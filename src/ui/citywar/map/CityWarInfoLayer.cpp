/*
 * Shows a painted map of twelve tiles in a scroll view, with clouds over the parts that the data
 * doesn't mark as cleared. `paintedWarMap` puts tiles and clouds into one node, which becomes the
 * view's container, so dragging and zooming move them together. The two zoom buttons go through
 * `zoomBy`, which keeps the zoom in whole tenths.
 */
#include "ui/citywar/map/CityWarInfoLayer.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "base/Format.h"
#include "data/ChessData.h"
#include "engine/draw/Sprite.h"
#include "engine/widgets/ScrollView.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/ScreenEffect.h"

using namespace engine;

namespace {

// A row past the end of the table counts as not cleared, so its clouds stay.
bool isCloudCleared(size_t row, size_t column) {
    return row < qmData->net_cloud_xy.size() && qmData->net_cloud_xy[row][column] != 0;
}

/// Three rows of four tiles, each under two rows of two clouds.
Node* paintedWarMap() {
    constexpr size_t kAcross = 4, kTiles = 12;
    constexpr float kSide = 512;
    Node* const map = Node::create();
    map->setContentSize({4 * kSide, 3 * kSide});
    for (size_t tile = 0; tile < kTiles; ++tile) {
        // Tiles are counted from the top left, but y grows upwards. Tile 6 is row 1, column 2: its
        // corner is {1024, 512} and its picture map_bg7.jpg.
        const size_t row = tile / kAcross, column = tile % kAcross;
        const Vec2 corner{kSide * static_cast<float>(column), kSide * static_cast<float>(2 - row)};
        map->addChild(
            dataPicture(formatText("img/dmap/map_bg%d.jpg", tile + 1), corner, Anchors::BottomLeft));
        for (size_t cloud = 0; cloud < 4; ++cloud) {
            // The clouds form a finer grid of six rows by eight columns. Cloud 3 of tile 6 asks
            // for row 3, column 5, and lies in the tile's lower right quarter.
            if (isCloudCleared(2 * row + cloud / 2, 2 * column + cloud % 2)) continue;
            const Vec2 place = corner + Vec2{cloud % 2 == 0 ? 134.f : 378.f, cloud / 2 == 0 ? 378.f : 134.f};
            map->addChild(screenEffect("cloud", formatText("cloud%d", std::rand() % 2 + 1), place), 1);
        }
    }
    return map;
}

}  // namespace

CityWarInfoLayer* CityWarInfoLayer::create() {
    return makeInit<CityWarInfoLayer>();
}

bool CityWarInfoLayer::init() {
    if (!VxLayer::init()) return false;
    addChild(ColorLayer::create(Colors::Black));
    view_ = addTo(this, ScrollView::create(fullSize(), paintedWarMap()));
    Button* const back = addTo(this, backArrow([this] { removeFromParent(); }), 1);
    for (const auto& [picture, step, below] :
         {std::tuple{"img_ui/city/map_shrink.png", -1, 56.f}, {"img_ui/city/map_enlarge.png", 1, 108.f}})
        addChild(pictureButton(picture, back->position() - Vec2{0, below},
                               [this, tenths = step] { zoomBy(tenths); }, {.sound = Button::kSilent}),
                 1);
    return true;
}

void CityWarInfoLayer::zoomBy(int tenths) {
    // The map never gets narrower than the screen.
    const float filling = std::ceil(10 * fullSize().width / view_->container()->contentSize().width);
    // On a screen 960 wide the map of 2048 needs 4.69 tenths, rounded up to 5, so zooming out
    // stops at 0.5. The limit itself stays between 4 and 10.
    const int smallest = std::clamp(static_cast<int>(filling), 4, 10);
    const int before = std::exchange(zoom_, std::clamp(zoom_ + tenths, smallest, 10));
    // At either limit the zoom doesn't change, and the view keeps its place.
    if (zoom_ == before) return;
    const float scale = static_cast<float>(zoom_) / 10;
    view_->container()->setScale(scale);
    const Vec2 wanted = view_->offset() * scale, least = view_->leastOffset();
    view_->setOffset({std::max(wanted.x, least.x), std::max(wanted.y, least.y)});
}

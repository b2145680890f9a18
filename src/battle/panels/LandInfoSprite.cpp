/*
 * Tells about one map cell: its terrain name, a cutout of the map picture, its coordinates and a
 * note on healing or blocked ground. updateSprite looks the terrain up in history and qmData,
 * fills the panel beside the cell and hides it after three seconds.
 */
#include "battle/panels/LandInfoSprite.h"

#include <algorithm>

#include "app/Pictures.h"
#include "base/Format.h"
#include "battle/panels/PanelPlace.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

/// What lies on a cell counts before the ground.
const LandAttr* shownTerrain(int x, int y) {
    // The first element found on the cell replaces the ground's terrain. The table may have no row
    // for the id, so callers must expect null.
    const auto elem =
        std::ranges::find_if(history->mapElems, [=](const MapElem& e) { return e.x == x && e.y == y; });
    return qmData->map_terrain.row(elem != history->mapElems.end() ? elem->terrain
                                                                   : history->terrainAt(x, y));
}

std::string effectTextOf(const LandAttr& terrain) {
    // Both ends belong to the range, and healing is tested first, so such terrain is never
    // described as blocked. Blocked ground is judged by job 0, as no unit is involved here.
    constexpr int kFirstHealing = 18, kLastHealing = 22;
    if (terrain.mapId >= kFirstHealing && terrain.mapId <= kLastHealing) return LL("keyihuifu");
    return qmData->dic_jobWalk.at(0, terrain.mapId) == kImpassable ? LL("bukeyidong") : "";
}

}  // namespace

LandInfoSprite* LandInfoSprite::create() {
    return makeInit<LandInfoSprite>();
}

bool LandInfoSprite::init() {
    constexpr Vec2 kPicturePlace{32, 39};
    if (!Sprite::init()) return false;
    background_ = addTo(this, sharedPicture("new_ui/battle/war_infobg5.png", {}, Anchors::BottomLeft));
    background_->addChild(name_ = textAt({75, 82}, "", {.size = 16}));
    background_->addChild(cellPicture_ = Sprite::create());
    cellPicture_->setPosition(kPicturePlace);
    // It is added after the cell picture at the same place, so it is drawn over it.
    background_->addChild(sharedPicture("new_ui/battle/battle_14.png", kPicturePlace));
    background_->addChild(coordinates_ = textAt({102, 50}, "", {.size = 16}));
    background_->addChild(effect_ = textAt({102, 27}, "", {.size = 16, .color = {0, 211, 247}}));
    return true;
}

void LandInfoSprite::updateSprite(int x, int y) {
    constexpr float kSide = mapview::kCell, kSecondsShown = 3;
    const LandAttr* const terrain = shownTerrain(x, y);
    setPosition(placeBeside({x, y}, background_->contentSize(), true));
    name_->setText(terrain ? terrain->name : "");
    // The cutout is one cell in size: for cell (3,2) it starts three cell sides along x and two
    // along y in the map picture.
    cellPicture_->setFrame({textureAt(formatText("img/HM/%d.jpg", history->mapIndex)),
                            {static_cast<float>(x) * kSide, static_cast<float>(y) * kSide, kSide, kSide}});
    effect_->setText(terrain ? effectTextOf(*terrain) : "");
    coordinates_->setText(formatText("[%d,%d]", x, y));
    // Without an effect line the coordinates move from 50 to 40, closer to the middle. The effect
    // text must therefore be set before this.
    coordinates_->setPositionY(effect_->text().empty() ? 40 : 50);
    scheduleOnce(
        "hideSprite", [this](float) { setVisible(false); }, kSecondsShown, Clock::Real);
    setVisible(true);
}

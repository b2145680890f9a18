/*
 * Shows one hero, or a pair, with a mark for the standing in the line-up; the list makes a tile
 * once and calls show again for each hero it is to display.
 */
#include "ui/battle/deployment/DisPatchWaitInfo.h"

#include "model/state/History.h"
#include "model/unit/HeroTypes.h"
#include "ui/kit/HeroTile.h"
#include "ui/kit/TapSprite.h"

using namespace engine;

namespace {

const char* markOf(LineUp::Standing standing) {
    switch (standing) {
        case LineUp::Standing::Forced:
            return "new_ui/battle/war_cz1.png";
        case LineUp::Standing::Chosen:
            return "new_ui/battle/war_cz2.png";
        case LineUp::Standing::Excluded:
            return "new_ui/battle/war_cz3.png";
        case LineUp::Standing::Free:
            break;
    }
    return "";
}

}  // namespace

DisPatchWaitInfo* DisPatchWaitInfo::create(Vec2 position, std::function<void(int)> tapped) {
    DisPatchWaitInfo* const tile = make<DisPatchWaitInfo>();
    HeroTile* const face = tile->face_ = addTo(tile, HeroTile::create(position));
    // The forced mark only gives the sprite a first picture; show replaces it.
    tile->mark_ =
        addTo(face, sharedPicture(markOf(LineUp::Standing::Forced), middleOf(*face) - Vec2{0, 5}), 3);
    // Reads hero_ at the moment of the tap, so a reused tile reports the hero it shows now.
    onTap(face, [tile, tapped = std::move(tapped)] { tapped(tile->hero_); }, {5, 3});
    return tile;
}

void DisPatchWaitInfo::show(const HistoryActor& hero, LineUp::Standing standing) {
    hero_ = hero.actorId;
    face_->showPair(
        hero, hero.getHeroType() == HeroTypes::Main ? history->heroes.find(hero.partnerIndex) : nullptr);
    showPicture(mark_, markOf(standing));
}

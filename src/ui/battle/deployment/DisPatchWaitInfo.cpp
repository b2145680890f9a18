#include "ui/battle/deployment/DisPatchWaitInfo.h"

#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "ui/kit/Figure.h"
#include "ui/kit/HeroTile.h"
#include "ui/kit/TapSprite.h"

using namespace engine;

namespace {

constexpr float kPairApart = 12;
constexpr int kFrontFrame = 6, kSideFrame = 8;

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
    const Vec2 middle = middleOf(*face);
    tile->partner_ = addTo(face, Figure::create({middle.x + kPairApart, HeroTile::kFigureY},
                                                {.frame = kSideFrame, .mirrored = true}));
    tile->mark_ = addTo(face, sharedPicture(markOf(LineUp::Standing::Forced), middle - Vec2{0, 5}), 3);
    onTap(face, [tile, tapped = std::move(tapped)] { tapped(tile->hero_); }, {5, 3});
    return tile;
}

void DisPatchWaitInfo::show(const HistoryActor& hero, LineUp::Standing standing) {
    hero_ = hero.actorId;
    const HistoryActor* const partner =
        hero.getHeroType() == 1 ? history->heroes.find(hero.partnerIndex) : nullptr;
    partner_->setVisible(partner);
    if (partner) partner_->show(*partner);
    face_->figure()->setPose({.frame = partner ? kSideFrame : kFrontFrame});
    face_->show(hero)->figure()->setPositionX(middleOf(*face_).x - (partner ? kPairApart : 0));
    if (partner)
        face_->nameLabel()->setText(
            formatText(LL("nameandname"), shownNameOf(hero.actorId), shownNameOf(partner->actorId)));
    showPicture(mark_, markOf(standing));
}

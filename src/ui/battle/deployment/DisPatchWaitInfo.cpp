#include "ui/battle/deployment/DisPatchWaitInfo.h"

#include "base/Format.h"
#include "battle/story/Speakers.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/ITools.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Figure.h"
#include "ui/kit/TapSprite.h"

using namespace engine;

namespace {

constexpr float kTileFigureY = 57, kPairApart = 12;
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
    Sprite* const ground = tile->ground_ =
        addTo(tile, sharedPicture("new_ui/hero/herobox_bg1.png", position));
    const auto [width, height] = ground->contentSize();
    tile->quality_ = addTo(ground, sharedPicture("new_ui/hero/herobox_q1.png", middleOf(*ground)));
    tile->partner_ = addTo(ground, Figure::create({width / 2 + kPairApart, kTileFigureY},
                                                  {.frame = kSideFrame, .mirrored = true}));
    tile->figure_ = addTo(ground, Figure::create());
    tile->name_ = addTo(ground, textAt({width / 2, 21}, "", {.size = 16, .outline = Colors::Black}));
    tile->level_ = addTo(
        ground,
        textAt({83, 81}, "",
               {.size = 16, .color = Colors::Yellow, .anchor = Anchors::TopRight, .outline = Colors::Black}));
    tile->job_ = addTo(ground, sharedPicture("new_ui/hero/job1.png", {4, height - 5}, Anchors::TopLeft));
    tile->job_->setScale(0.65f);
    tile->mark_ = addTo(ground, sharedPicture(markOf(LineUp::Standing::Forced), {width / 2, height / 2 - 5}));
    onTap(ground, [tile, tapped = std::move(tapped)] { tapped(tile->hero_); }, {5, 3});
    return tile;
}

void DisPatchWaitInfo::show(const HistoryActor& hero, LineUp::Standing standing) {
    hero_ = hero.actorId;
    const HistoryActor* const partner =
        hero.getHeroType() == 1 ? history->heroes.find(hero.partnerIndex) : nullptr;
    partner_->setVisible(partner);
    if (partner) partner_->show(*partner);
    figure_->setPose({.frame = partner ? kSideFrame : kFrontFrame});
    figure_->show(hero)->setPosition(middleOf(*ground_).x - (partner ? kPairApart : 0), kTileFigureY);

    const std::string name = shownNameOf(hero.actorId);
    name_->setText(partner ? formatText(LL("nameandname"), name, shownNameOf(partner->actorId)) : name);
    name_->setColor(ITools::getActorPzColor(hero.quality));
    level_->setText(std::to_string(hero.getActorIdAttributeValue("ACTOR_LEVEL")));
    showPicture(job_, formatText("new_ui/hero/job%d.png", hero.GetActorJobImgId()));
    showPicture(quality_, formatText("new_ui/hero/herobox_q%d.png", hero.quality));
    showPicture(mark_, markOf(standing));
}

/*
 * Draws a hero as a tile, with the ground and quality behind, the figure over them, and name,
 * level and job on top. create makes these parts once; show, showUnowned and showPair all go
 * through fill, which sets them anew. fill leaves the partner's figure and the poses alone, so
 * only showPair changes those.
 */
#include "ui/kit/HeroTile.h"

#include "app/Pictures.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "data/rows/HeroRows.h"
#include "model/unit/ActorName.h"
#include "model/unit/HistoryActor.h"
#include "model/unit/Vitals.h"
#include "ui/kit/Figure.h"
#include "ui/kit/FitText.h"

using namespace engine;

static constexpr float kNameSize = 16;

std::string jobPicture(int number) {
    return formatText("new_ui/hero/job%d.png", number);
}

HeroTile* HeroTile::create(Vec2 position) {
    constexpr int kOverFigures = 2;
    HeroTile* const tile = make<HeroTile>();
    tile->ground_ = addTo(tile, sharedPicture("new_ui/hero/herobox_bg1.png", {}, Anchors::BottomLeft));
    const auto [width, height] = tile->ground_->contentSize();
    tile->setContentSize({width, height});
    tile->setAnchor(Anchors::Middle);
    tile->setPosition(position);

    tile->quality_ = addTo(tile, sharedPicture("new_ui/hero/herobox_q1.png", middleOf(*tile)));
    tile->figure_ = addTo(tile, Figure::create({width / 2, kFigureY}), 1);
    TextLook look{.size = kNameSize, .outline = Colors::Black};
    tile->name_ = addTo(tile, textAt({width / 2, 21}, "", look), kOverFigures);
    look.color = Colors::Yellow;
    look.anchor = Anchors::TopRight;
    tile->level_ = addTo(tile, textAt({83, 81}, "", look), kOverFigures);
    tile->job_ = addTo(tile, sharedPicture(jobPicture(1), {4, height - 5}, Anchors::TopLeft), kOverFigures);
    tile->job_->setScale(0.65f);
    return tile;
}

HeroTile* HeroTile::show(const HistoryActor& hero) {
    return fill(hero, hero.quality, true);
}

HeroTile* HeroTile::showUnowned(const HistoryActor& hero) {
    return fill(hero, hero.heroRow() ? hero.heroRow()->quality : 1, false);
}

// Fills the tile for the first hero, whose level, job and quality it keeps, then puts that figure
// 12 to the left of the middle and the partner 12 to the right. The partner's figure is made when
// first needed and afterwards only hidden. A tile that has shown a pair needs this call with a
// null partner to become a single one again.
HeroTile* HeroTile::showPair(const HistoryActor& hero, const HistoryActor* partner) {
    constexpr int kSideways = 8;
    const Vec2 middle{middleOf(*this).x, kFigureY}, apart{12, 0};
    show(hero);
    if (partner_) partner_->setVisible(partner);
    figure_->setPose(partner ? FigurePose{.frame = kSideways} : FigurePose{});
    figure_->setPosition(partner ? middle - apart : middle);
    if (!partner) return this;
    if (!partner_)
        partner_ = addTo(this, Figure::create(middle + apart, {.frame = kSideways, .mirrored = true}), 1);
    partner_->show(*partner);
    showName(formatText(LL("nameandname"), shownNameOf(hero.actorId), shownNameOf(partner->actorId)));
    return this;
}

// The size goes back to 16 first, because a longer name may have shrunk it; the fitting leaves 10
// of the tile's width free.
void HeroTile::showName(const std::string& name) {
    name_->setText(name);
    name_->setFontSize(kNameSize);
    fitText(name_, {contentSize().width - 10, 0});
}

HeroTile* HeroTile::fill(const HistoryActor& hero, int quality, bool owned) {
    figure_->show(hero)->setGrey(!owned);
    showName(shownNameOf(hero.actorId));
    name_->setColor(heroGradeColor(quality));
    level_->setText(owned ? std::to_string(levelOf(hero)) : "");
    showPicture(job_, jobPicture(hero.GetActorJobImgId()));
    showPicture(quality_, formatText("new_ui/hero/herobox_q%d.png", quality));
    // The grey must also be taken off, since the tile may have shown an unowned hero before.
    for (Sprite* const part : {ground_, quality_, job_}) owned ? removeSpriteGray(part) : addSpriteGray(part);
    return this;
}

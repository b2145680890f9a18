/*
 * Draws one position of a line-up and reports taps on it. All pictures are created once;
 * updateSprite then switches between the empty and the taken look and remembers whether a tap
 * counts. A tap goes to the owner with the position's index.
 */
#include "ui/arena/ArraySprite.h"

#include "app/Sound.h"
#include "base/Format.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "net/PVPArrayInfo.h"
#include "ui/arena/LineUpReport.h"
#include "ui/kit/Figure.h"

using namespace engine;

ArraySprite* ArraySprite::create(EventDelegate* owner) {
    constexpr FigurePose kFacingTheFoe{.frame = 8, .mirrored = true};
    ArraySprite* const tile = make<ArraySprite>();
    tile->owner_ = owner;
    tile->empty_ = addTo(tile, sharedPicture("new_ui/pvp/px_bg2.png"));
    tile->number_ =
        addTo(tile->empty_, sharedPicture("new_ui/img_number/num5_1.png", middleOf(*tile->empty_)));

    const float height = tile->empty_->contentSize().height;
    Sprite* const taken = addTo(tile, sharedPicture("new_ui/pvp/px_bg1.png"));
    tile->picture_ = taken;
    tile->figure_ = addTo(taken, Figure::create(middleOf(*taken), kFacingTheFoe));
    tile->order_ =
        addTo(taken, sharedPicture("new_ui/img_number/num4_1.png", {1, height - 1}, Anchors::TopLeft));
    tile->order_->setScale(0.65f);
    // The effect's name hangs on the tile itself, so it shows whether or not the position is
    // taken.
    const TextLook look{.size = 12, .color = kYellow, .anchor = Anchors::Bottom, .outline = Colors::Black};
    tile->effect_ = addTo(tile, textAt({0, -height / 2}, "", look));
    return tile;
}

void ArraySprite::updateSprite(const PVPArrayItem& position, const std::string& effectName) {
    const HistoryActor* const hero = heroWithId(position.ActorID);
    position_ = position.PointID;
    awaitsOrder_ = hero && position.OrderID < 0;
    // The number is a child of the empty picture, the figure and the order are children of the
    // taken one, so these two switches show or hide them all.
    empty_->setVisible(!hero);
    picture_->setVisible(hero);
    if (hero) figure_->show(*hero);
    // Positions and orders count from 0, their pictures from 1.
    showPicture(number_, formatText("new_ui/img_number/num5_%d.png", position_ + 1));
    showPicture(order_, position.OrderID < 0
                            ? ""
                            : formatText("new_ui/img_number/num4_%d.png", position.OrderID + 1));
    effect_->setText(effectName);
}

void ArraySprite::tapped() {
    if (!awaitsOrder_) return;
    playSound(Button::kClick);
    owner_->updateShow(position_, LineUpReport::Picked);
}

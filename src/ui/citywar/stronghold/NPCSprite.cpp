/*
 * Draws a stronghold's holder as a figure inside a two-part ring, with a name and a speech bubble.
 * add builds the parts empty, updateSprite fills them from the stronghold's data, and setSelected
 * picks the ring and shows or hides the name. The bubble belongs to the city's node, not to this
 * one.
 */
#include "ui/citywar/stronghold/NPCSprite.h"

#include <cstdlib>

#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "ui/citywar/MapParts.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Figure.h"
#include "ui/kit/TapSprite.h"

using namespace engine;

NPCSprite* NPCSprite::add(Node* city, Vec2 place, const CityWarInfo& row, Pressed tapped) {
    // Type 1 gives scale 1 and type 2 gives 1.3.
    const float scale = 1 + 0.3f * static_cast<float>(row.type - 1);
    NPCSprite* const holder = addTo(city, make<NPCSprite>());
    // Just the address is kept, so the table row must outlive the sprite.
    holder->row_ = &row;
    holder->setContentSize({48, 48});
    holder->setAnchor(Anchors::Middle);
    holder->setPosition(place + Vec2{0, 22 * scale});
    holder->setScale(scale);

    const Vec2 middle = middleOf(*holder), ring = middle + Vec2{0, 10};
    // The order of adding is the order of drawing: back of the ring, figure, front of the ring.
    holder->ringBack_ = addTo(holder, sharedPicture("img_ui/city/hoer_selected1_1.png", ring));
    holder->figure_ = addTo(holder, Figure::create(middle));
    holder->ringFront_ = addTo(holder, sharedPicture("img_ui/city/hoer_selected1_2.png", ring));
    holder->name_ = addTo(holder, textAt(ring - Vec2{0, 44}, "", {.size = 16, .outline = Colors::Black}));
    // Undoes the holder's scale, so names look equally large on all types.
    holder->name_->setScale(1 / scale);
    holder->bubble_ = addTo(city,
                            textAt(place + Vec2{0, 48 * scale + 8}, "",
                                   {.size = 14, .color = Colors::Green, .outline = Colors::Black}),
                            1);
    holder->bubble_->setVisible(false);
    onTap(holder, [tapped = std::move(tapped)] {
        playSound(Button::kClick);
        tapped();
    });
    return holder;
}

void NPCSprite::updateSprite(const CityWarData& stronghold) {
    heroId_ = stronghold.HeroId;
    own_ = stronghold.isOwn();
    name_->setText(stronghold.PlayerName);
    if (stronghold.IsPlayer != 0) {
        dressHolder(stronghold);
        bubble_->setText(formatText(LL("citywarherodialog"), stronghold.speakerName()));
    } else {
        showAsEnemy(figure_, row_->general);
        bubble_->setText(row_->provocation);
    }
    // Comes last because the ring depends on own_, set above.
    setSelected(false);
}

// Fashion3 takes precedence, and Fashion1 counts only when that is 0. Without a known hero the
// outfit is shown alone.
void NPCSprite::dressHolder(const CityWarData& stronghold) {
    const int clothes = stronghold.Fashion3 != 0 ? stronghold.Fashion3 : stronghold.Fashion1;
    const HistoryActor* const hero = heroWithId(stronghold.HeroId);
    const Outfit outfit{stronghold.Gender, clothes, stronghold.Fashion2};
    hero ? figure_->show(*hero, outfit) : figure_->show(outfit);
}

// Own and unselected gives ring 2, selected gives ring 1, and neither gives an empty picture path.
void NPCSprite::setSelected(bool selected) {
    const int look = own_ && !selected ? 2 : 1;
    showPicture(ringBack_, selected || own_ ? formatText("img_ui/city/hoer_selected%d_1.png", look) : "");
    showPicture(ringFront_, selected || own_ ? formatText("img_ui/city/hoer_selected%d_2.png", look) : "");
    name_->setVisible(selected);
}

// Waits 0 to 2.9 seconds and shows for 5 to 6.9. The longest run of 9.8 ends before CityWarLayer's
// next round at ten.
void NPCSprite::showDialog() {
    const float before = static_cast<float>(std::rand() % 30) / 10,
                shown = 5 + static_cast<float>(std::rand() % 20) / 10;
    bubble_->runAction(sequence({delay(before), show(), delay(shown), hide()}));
}

/*
 * Draws a row or column of plates and reports which one is chosen. The list holds no data of its
 * own: it calls back for each cell, which is painted from entries_ and selected_ as they are at
 * that moment, so both must be set before a refresh. Taps and calls from outside meet in
 * updateSelect(), but only taps are checked for locks.
 */
#include "ui/activities/sevendays/SevenDaysStrip.h"

#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "data/TextLookup.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Toast.h"

using namespace engine;

SevenDaysStrip* SevenDaysStrip::create(const Look& look, Chosen chosen) {
    SevenDaysStrip* const strip = make<SevenDaysStrip>();
    strip->chosen_ = std::move(chosen);
    // Captures the strip itself, not its entries, and so keeps working when they are replaced.
    const auto fill = [strip, look](Node& cell, int index) {
        const Entry& entry = strip->entries_[static_cast<size_t>(index)];
        Sprite* const plate = addTo(&cell, sharedPicture(look.plate, middleOf(cell)));
        const Vec2 middle = middleOf(*plate);
        plate->addChild(textAt(
            middle, entry.text,
            {.color = index == strip->selected_ ? Colors::Yellow : Colors::White, .outline = Colors::Black}));
        // Twice the middle is the plate's upper right corner; on a plate of 80 by 44 an inset of 5
        // puts the dot's corner at 75, 39.
        if (entry.hasRedDot)
            plate->addChild(sharedPicture("img_ui/img_global/icon_xh.png",
                                          middle * 2 - Vec2{look.dotInset, look.dotInset},
                                          Anchors::TopRight));
        if (!entry.isLocked) return;
        addSpriteGray(plate);
        plate->addChild(sharedPicture("img_ui/tower/dayhappy010.png", middle));
    };
    strip->list_ = addTo(strip, ListView::create(look.shape, 0, fill));
    strip->list_->onTap = [strip](int index) { strip->tapped(index); };
    return strip;
}

void SevenDaysStrip::updateTableView(std::vector<Entry> entries) {
    entries_ = std::move(entries);
    list_->refresh(static_cast<int>(entries_.size()));
}

void SevenDaysStrip::updateSelect(int index) {
    // Also turns down the first choice of an empty strip, so chosen_ isn't called with a position
    // that has no entry.
    if (index < 0 || index >= list_->count()) return;
    // Set before the refresh, which colours the chosen plate by it, and before the report.
    selected_ = index;
    list_->refresh();
    chosen_(index);
}

void SevenDaysStrip::tapped(int index) {
    playSound(Button::kClick);
    // A locked entry leaves the choice alone; a tap on the chosen one makes only the sound.
    if (entries_[static_cast<size_t>(index)].isLocked)
        refuseWith(LL("happyleyltaix3"));
    else if (index != selected_)
        updateSelect(index);
}

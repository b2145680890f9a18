/*
 * Shows the chosen heroes as a sideways strip and asks the owner for the hero in each place
 * whenever a tile is filled. The owner must therefore change its line-up before it calls
 * UpdateTableView.
 */
#include "ui/battle/deployment/DisPatchOutTableView.h"

#include "engine/scene/Action.h"
#include "model/state/History.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Figure.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

static constexpr Size kChosenTile{64, 80};

DisPatchOutTableView* DisPatchOutTableView::create(EventDelegate* owner, int count) {
    return makeInit<DisPatchOutTableView>(owner, count);
}

bool DisPatchOutTableView::init(EventDelegate* owner, int count) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    strip_ = addTo(this, ListView::create({.view = {59, 277, 512, 80}, .tile = kChosenTile, .sideways = true},
                                          count, [this](Node& tile, int place) { fill(tile, place); }));
    return true;
}

void DisPatchOutTableView::UpdateTableView(int count, int newPlace) {
    // Shifts by 64 for each place gained or lost: scrolled 100, going from 8 to 9 places gives
    // 164. A negative result becomes 0.
    const float scrolled =
        strip_->scrolled() + kChosenTile.width * static_cast<float>(count - strip_->count());
    newPlace_ = newPlace;
    strip_->reset(count);
    strip_->setScrolled(std::max(scrolled, 0.f));
    // Cleared once the list is refilled, so that a tile filled later by scrolling doesn't salute
    // again.
    newPlace_ = -1;
}

void DisPatchOutTableView::fill(Node& tile, int place) {
    tile.addChild(sharedPicture("new_ui/battle/battle_bg2.png", {kChosenTile.width / 2, 0}, Anchors::Bottom));
    const HistoryActor* const hero = history->heroes.find(owner_->GetElemInt(place));
    if (!hero) return tile.addChild(sharedPicture("new_ui/battle/battle_48.png", middleOf(tile)));
    Figure* const figure = addTo(&tile, Figure::create(middleOf(tile))->show(*hero));
    if (place != newPlace_) return;
    figure->setPose({.action = "spc", .frame = 4});
    figure->runAction(sequence({delay(0.1f), call([figure] { figure->setPose({}); })}));
}

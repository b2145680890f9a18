/*
 * Keeps one entry for each hero on offer and shows the entries as a grid three tiles wide. A tap
 * goes through callBackListClick(), which either refuses with a toast or flips the entry, tells
 * the owner and has updateElemList() sort and redraw. The grid reads entries_ by position, so the
 * order of that vector is the order on the screen. Ids count from 1 here, while history and the
 * owner's updateShow() use indices from 0.
 */
#include "ui/arena/PVPActorTableView.h"

#include <algorithm>

#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "ui/arena/LineUpDraft.h"
#include "ui/arena/LineUpReport.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/kit/HeroTile.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

constexpr float kHeroListScale = 0.76f;

}  // namespace

std::vector<int> heroesFitToFight() {
    std::vector<int> ids;
    // The army lists indices into history->heroes, so index 4 goes out as id 5.
    for (const int index : history->army)
        if (history->heroes[index].isDispatchEnable()) ids.push_back(index + 1);
    return ids;
}

PVPActorTableView* PVPActorTableView::create(const std::vector<int>& heroes, const std::vector<int>& lineUp,
                                             const std::set<int>& busy, EventDelegate* owner) {
    return makeInit<PVPActorTableView>(heroes, lineUp, busy, owner);
}

bool PVPActorTableView::init(const std::vector<int>& heroes, const std::vector<int>& lineUp,
                             const std::set<int>& busy, EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    for (const int id : heroes) {
        const bool selected = std::ranges::count(lineUp, id) > 0;
        // A hero in this line-up isn't marked busy even if `busy` names him; otherwise the tap
        // that takes him off would be refused.
        entries_.push_back({id, selected, !selected && busy.contains(id)});
    }
    updateElemList();

    constexpr float kTile = 106 * kHeroListScale, kHeight = 420 * kHeroListScale;
    const Vec2 corner = screenMiddle() + Vec2{51, -210} * kHeroListScale;
    const ListShape shape{
        .view = {corner.x, corner.y, 3 * kTile, kHeight}, .tile = {kTile, kTile}, .across = 3};
    const auto fill = [this](Node& tile, int index) { fillTile(tile, entries_[static_cast<size_t>(index)]); };
    list_ = addTo(this, ListView::create(shape, static_cast<int>(entries_.size()), fill));
    list_->placeBar(1);
    list_->onTap = [this](int index) { callBackListClick(index); };
    return true;
}

void PVPActorTableView::updateElemList() {
    // Sorting comes first, because both partitions are stable and keep the order they find. If the
    // sort gives A B C D, with B busy and D selected, the first partition makes A C D B and the
    // second D A C B.
    sortAfterFirst(entries_, &Entry::heroId);
    std::ranges::stable_partition(entries_, std::logical_not{}, &Entry::busy);
    std::ranges::stable_partition(entries_, &Entry::selected);
    // init() sorts once before the list exists.
    if (list_) list_->refresh();
}

void PVPActorTableView::fillTile(Node& tile, const Entry& entry) const {
    constexpr int kOverAll = 10;
    const HistoryActor& hero = history->heroes[entry.heroId - 1];
    HeroTile* const face = addTo(&tile, HeroTile::create(middleOf(tile)));
    face->showPair(hero, history->heroes.find(hero.partnerIndex));
    face->setScale(kHeroListScale);
    if (entry.selected) face->addChild(sharedPicture("new_ui/battle/war_cz2.png", middleOf(*face)), kOverAll);
    if (entry.busy) face->addChild(sharedPicture("new_ui/battle/war_cz3.png", middleOf(*face)), kOverAll);
}

void PVPActorTableView::callBackListClick(int index) {
    Entry& entry = entries_[static_cast<size_t>(index)];
    // Counted before the flip. A full line-up bars only newcomers, so a member can still be taken
    // off to make room.
    const bool isFull = std::ranges::count(entries_, true, &Entry::selected) >= LineUpDraft::kPositions;
    if (isOrder_ || entry.busy || (isFull && !entry.selected)) {
        playSound(Button::kClick);
        refuseWith(LL(isOrder_ ? "pvpisorder" : entry.busy ? "wjyzqtfs" : "czrsym"));
        return;
    }
    entry.selected = !entry.selected;
    playSound(entry.selected ? kPutOnSound : kTakeOffSound);
    owner_->updateShow(entry.heroId - 1, entry.selected ? LineUpReport::PutOn : LineUpReport::TakeOff);
    // Must stay last: sorting moves the entries, and `entry` would then refer to whichever hero
    // landed in that slot.
    updateElemList();
}

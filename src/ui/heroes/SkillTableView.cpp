/*
 * Fills a scrolling grid with a hero's skills and traits and reports the one that is touched.
 * create gathers the entries once, and the list calls `fill` with the index of a slot to build its
 * content. Gaining a skill later therefore needs a new table to show reliably.
 */
#include "ui/heroes/SkillTableView.h"

#include <algorithm>

#include "app/nodes/GreyNode.h"
#include "engine/scene/Director.h"
#include "model/unit/HistoryActor.h"
#include "ui/heroes/SkillSheet.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

static void onTouchDown(Node* node, std::function<void()> touched) {
    TouchListener* const listener = make<TouchListener>();
    listener->onBegan = [node, touched = std::move(touched)](Touch& touch) {
        if (touch.isOn(*node)) touched();
        // Doesn't claim the touch, so the list beneath can still scroll with it. The callback has
        // already run by then, on touch down.
        return false;
    };
    Director::instance().events().add(listener, node);
}

SkillTableView* SkillTableView::create(const HistoryActor& hero,
                                       std::function<void(const SkillInfo&)> touched) {
    constexpr int kAcross = 4, kLeastRows = 4;
    const std::vector<SkillInfo> entries = skillsThenTraits(hero, hero.getDicHeroSeid(true));
    // Rounds up: 17 entries need 5 rows. With 9 entries the 3 rows become 4, and the remaining
    // slots show bare frames.
    const int rows = std::max((static_cast<int>(entries.size()) + kAcross - 1) / kAcross, kLeastRows);
    // Entries and callback are copied because the list may keep `fill` beyond this call. The hero
    // is held by reference and must live as long.
    const auto fill = [&hero, entries, touched](Node& slot, int index) {
        Sprite* const frame = addTo(&slot, sharedPicture("new_ui/img_global/item_box_bg.png", {25, 25}));
        if (index >= std::ssize(entries)) return;
        const SkillInfo entry = entries[static_cast<size_t>(index)];
        Node* const icon = addTo(frame, skillIcon(entry, middleOf(*frame), 0.81f, {13, -13}));
        if (entry.isLockedFor(hero)) addSpriteGray(icon->children().front());
        onTouchDown(frame, [touched, entry] { touched(entry); });
    };
    SkillTableView* const tab = make<SkillTableView>();
    addTo(tab, ListView::create({.view = {15, 7, 230, 230}, .tile = {59, 56}, .across = kAcross},
                                rows * kAcross, fill))
        ->placeBar(-3);
    return tab;
}

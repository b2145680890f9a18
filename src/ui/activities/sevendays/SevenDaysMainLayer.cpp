/*
 * Shows the event's days, the tabs of the chosen day and the content of the chosen tab, all read
 * from the SevenDaysDaily store. Control runs one way: choosing a day lists its tabs and chooses
 * the first, and choosing a tab rebuilds the right side. What is chosen is kept as a day number
 * and an activity's index, not as pointers, so it can be looked up again after the store changes.
 * Such changes come in through updateState(), which redraws all three parts without choosing anew.
 */
#include "ui/activities/sevendays/SevenDaysMainLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "net/BlankResult.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/activities/sevendays/SevenDaysStrip.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/items/GoodsShowLayer.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

SevenDaysDaily& sevenDays() {
    return *SevenDaysDaily::getInstance();
}

}  // namespace

void SevenDaysMainLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<SevenDaysMainLayer>());
}

bool SevenDaysMainLayer::init() {
    if (!VxLayer::init()) return false;
    // Kept for as long as the screen is open: dayHasCome() compares with this day even if the
    // store is loaded again with a later one.
    curDayAtOpen_ = sevenDays().getCurDay();
    sevenDays().setlayMainLayer(this);
    initBaseShow();
    listDays();
    const std::vector<SevenDaysElem> days = sevenDays().days();
    const auto today = std::ranges::find(days, curDayAtOpen_, &SevenDaysElem::day);
    // The strip wants a position, not a day number: with days 1, 2 and 4, day 4 is at position 2.
    // An unlisted day falls back to the first. The days must be listed before this, as the strip
    // ignores positions it has no entry for, and this call is what fills the tabs and the right
    // side.
    dayList_->updateSelect(today == days.end() ? 0 : static_cast<int>(today - days.begin()));
    return true;
}

void SevenDaysMainLayer::initBaseShow() {
    panel_ = addPanel(this, "img_ui/tower/dayhappy001.png", 200);
    const auto [width, height] = panel_->contentSize();
    Sprite* const column =
        addTo(panel_, sharedPicture("img_ui/tower/dayhappy004.png", {60, height / 2 - 33}, Anchors::Left));
    addTo(panel_, textAt({width / 2, height - 7}, sevenDays().getMainTitle(),
                         {.size = 24, .color = Colors::Yellow, .anchor = Anchors::Top}))
        ->setOutline(Colors::Black, 3);
    const auto close = [this] {
        Net_HomePage::delegate()->updateState();
        removeFromParent();
    };
    // The end of the day closes the screen just as the button does, hub refresh included.
    atDayEnd(this, close);
    Button* const button = addTo(panel_, pictureButton("img_ui/tower/hl_ban2.png", {}, close), 10);
    // Placed only now because the offset needs the finished button's size.
    button->setPosition(Vec2{width - 15, height - 10} - middleOf(button->item()));

    // Half of 568 is 284, which centres the strip; at 80 a tile, seven days fit without scrolling.
    const ListShape days{.view = {width / 2 - 284, height - 88, 568, 44}, .tile = {80, 44}, .sideways = true};
    const ListShape tabs{.view = {middleOf(*column).x - 52, middleOf(*column).y - 121, 105, 234},
                         .tile = {105, 57}};
    dayList_ = addTo(panel_, SevenDaysStrip::create({days, "img_ui/tower/dayhappy006.png", 5},
                                                    [this](int index) { chooseDay(index); }));
    tabList_ = addTo(column, SevenDaysStrip::create({tabs, "img_ui/tower/dayhappy002.png", 1},
                                                    [this](int index) { chooseTab(index); }));
}

void SevenDaysMainLayer::listDays() {
    std::vector<SevenDaysStrip::Entry> entries;
    // A day that isn't open gets the lock but no dot, even if two of its tasks are met.
    for (const SevenDaysElem& day : sevenDays().days())
        entries.push_back({formatText(LL("didtian"), day.day), day.isOpen && day.redNum > 0, !day.isOpen});
    dayList_->updateTableView(std::move(entries));
}

void SevenDaysMainLayer::listTabs() {
    std::vector<SevenDaysStrip::Entry> entries;
    // Tabs are never locked, so those of a coming day can be looked at; only their dots are held
    // back.
    for (const SevenDaysType& tab : sevenDays().getSevenDaysType(selDay_))
        entries.push_back({tab.title, tab.isOpen && tab.redNum > 0});
    tabList_->updateTableView(std::move(entries));
}

void SevenDaysMainLayer::chooseDay(int position) {
    const std::vector<SevenDaysElem> days = sevenDays().days();
    if (position >= std::ssize(days)) return;
    // Must be set before listTabs(), which reads it.
    selDay_ = days[static_cast<size_t>(position)].day;
    listTabs();
    tabList_->scrollTo(0);
    // The strip reports this even if the first tab was chosen before, and so the right side
    // changes to the new day.
    tabList_->updateSelect(0);
}

void SevenDaysMainLayer::chooseTab(int position) {
    const std::vector<SevenDaysType> tabs = sevenDays().getSevenDaysType(selDay_);
    if (position >= std::ssize(tabs)) return;
    selActIndex_ = tabs[static_cast<size_t>(position)].indexId;
    updateRightShow();
}

void SevenDaysMainLayer::updateRightShow() {
    // Nulled before the lookup, so content_ doesn't point to a removed list when the activity is
    // gone.
    if (content_) std::exchange(content_, nullptr)->removeFromParent();
    if (const OneKindDaily* const activity = sevenDays().activity(selDay_, selActIndex_))
        content_ = addTo(panel_, activity->isPack() ? packList() : taskList(*activity));
}

void SevenDaysMainLayer::updateState() {
    // Has to be read before updateRightShow() throws the old list away; the new one gets it back
    // below.
    const float scrolled = content_ ? content_->scrolled() : 0;
    listDays();
    listTabs();
    updateRightShow();
    if (content_) content_->setScrolled(scrolled);
}

// The server knows the task by its activity's id, the store by the activity's index, so the key
// carries both.
void SevenDaysMainLayer::claim(TaskKey task) {
    Ask(this, "receiveSevenDayActivityReward",
        SignedRequest().addToken().add("id", task.actId).add("gid", task.taskId))
        .tag("GET_SevenDayActivityReward")
        .spends()
        .then(unlessBlank([this, task](const Json::Value& result) {
            presentGains(result);
            // Comes before the redraw, which reads the store; otherwise the task would still show
            // as claimable.
            sevenDays().markTaken(task.indexId, task.taskId);
            updateState();
            BeneLimitDaily::getInstance()->loadAloneJson(result);
        }));
}

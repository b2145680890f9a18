/*
 * Keeps the seven-day event as one flat list of activities from a single request, and works out
 * days, tabs, packs and the red dot from it whenever they are asked for. The first request opens
 * the screen if the list has entries, and later ones reload it and update the screen. Each load
 * rebuilds the list, so pointers returned by activity() and packs() hold only until the next one.
 */
#include "ui/activities/data/SevenDaysDaily.h"

#include <algorithm>

#include "net/Ask.h"
#include "ui/activities/sevendays/SevenDaysMainLayer.h"

SevenDaysDaily* SevenDaysDaily::getInstance() {
    static SevenDaysDaily& instance = *new SevenDaysDaily;
    return &instance;
}

void SevenDaysDaily::reset() {
    loadJson({});
    // Must follow loadJson, which empties the data but also marks it as loaded.
    isLoaded_ = awaitsReturn_ = false;
    btnShow_ = 0;
}

void SevenDaysDaily::initOnHttp() {
    Ask(this, "getSevenDayActivity")
        .tag("REQ_ACTIVITY_SevenDays1")
        .thenAny([this](const Json::Value& result) {
            loadJson(result);
            if (!activities_.empty()) SevenDaysMainLayer::open();
        });
}

void SevenDaysDaily::updateState() {
    // Cleared before asking, so one return leads to one reload and refreshAfterTask does nothing
    // until the flag is set again.
    awaitsReturn_ = false;
    Ask(this, "getSevenDayActivity")
        .tag("REQ_ACTIVITY_SevenDays2")
        .thenAny([this](const Json::Value& result) {
            loadJson(result);
            screen_->updateState();
        });
}

void SevenDaysDaily::refreshAfterTask() {
    if (awaitsReturn_) updateState();
}

void SevenDaysDaily::loadJson(const Json::Value& result) {
    int now = 0, ends = 0;
    curDay_ = 0;
    title_.clear();
    takeMember(now, result, "curTime");
    takeMember(ends, result, "endTime");
    takeMember(curDay_, result, "curDay");
    takeMember(title_, result, "title");
    // With now 400 and an end of 1000, 600 seconds remain. An end already past gives 0, and
    // refusing a negative now also keeps the subtraction from overflowing.
    remainTime_ = ends > now && now >= 0 ? ends - now : 0;
    isLoaded_ = true;
    activities_.clear();
    for (int index = 0; const Json::Value& json : listOf(memberOf(result, "activitList"))) {
        OneKindDaily& activity = activities_.emplace_back();
        // The index is the position in the reply, so it identifies an activity only within the
        // current load.
        activity.indexId = index++;
        activity.loadJson(json);
    }
}

void SevenDaysDaily::markTaken(int indexId, int taskId) {
    for (OneKindDaily& activity : activities_)
        if (activity.indexId == indexId && activity.tasks.contains(taskId))
            activity.tasks[taskId].status = RewardState::Claimed;
}

std::vector<SevenDaysElem> SevenDaysDaily::days() const {
    std::map<int, int> met;
    // Adding even a 0 creates the day's entry, so days with nothing to claim are listed too. The
    // map puts them in ascending order, and with a current day of 3, days 1 to 3 are open and day
    // 4 is not.
    for (const OneKindDaily& activity : activities_)
        met[activity.actDay] += activity.countTasks(RewardState::Claimable);
    std::vector<SevenDaysElem> days;
    for (const auto& [day, count] : met) days.push_back({day, count, day <= curDay_});
    return days;
}

std::vector<SevenDaysType> SevenDaysDaily::getSevenDaysType(int day) const {
    std::vector<SevenDaysType> tabs;
    // All packs of a day share one tab, which comes first and carries the index of the first pack.
    // Other activities get a tab each, in list order.
    if (const auto dayPacks = packs(day); !dayPacks.empty())
        tabs.push_back({dayPacks[0]->indexId, dayPacks[0]->redNum(), day <= curDay_, packTabName()});
    for (const OneKindDaily& activity : activities_)
        if (activity.actDay == day && !activity.isPack())
            tabs.push_back({activity.indexId, activity.redNum(), day <= curDay_, activity.name});
    return tabs;
}

/// That of the last pack of the highest type, whatever its day.
std::string SevenDaysDaily::packTabName() const {
    const OneKindDaily* named = nullptr;
    // The comparison includes equality so that a later pack wins a tie: among types 5, 7 and 7,
    // the third gives the name.
    for (const OneKindDaily& activity : activities_)
        if (activity.isPack() && (!named || activity.typeId >= named->typeId)) named = &activity;
    return named ? named->name : "";
}

const OneKindDaily* SevenDaysDaily::activity(int day, int indexId) const {
    const auto found = std::ranges::find(activities_, indexId, &OneKindDaily::indexId);
    // The index alone finds the activity. The day is checked afterwards, so an index that belongs
    // to another day gives null.
    return found != activities_.end() && found->actDay == day ? &*found : nullptr;
}

std::vector<const OneKindDaily*> SevenDaysDaily::packs(int day) const {
    std::vector<const OneKindDaily*> found;
    for (const OneKindDaily& activity : activities_)
        if (activity.actDay == day && activity.isPack()) found.push_back(&activity);
    return found;
}

bool SevenDaysDaily::getbISRedDotShow() const {
    // The dot shows until the first load, when nothing is known yet. After that, claimable tasks
    // of days that aren't open don't light it.
    return !isLoaded_ ||
           std::ranges::any_of(days(), [](const SevenDaysElem& day) { return day.isOpen && day.redNum > 0; });
}

/*
 * Collects the highest attack, spirit and harm of each hero in a battle, counts its seconds, and
 * answers who leads in each figure. clearThinkingAnaly has to run before a battle, since it
 * empties what the last one left. The same instance also holds a JSON text for the login, which
 * clearing the figures leaves alone.
 */
#include "net/ThinkingAnalyTool.h"

#include <algorithm>

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/FunctionConst.h"
#include "model/state/History.h"

ThinkingAnalyTool* ThinkingAnalyTool::getInstance() {
    static ThinkingAnalyTool instance;
    return &instance;
}

void ThinkingAnalyTool::clearThinkingAnaly() {
    battletime = failReason = 0;
    for (Highest* values : {&attackMax_, &spiritMax_, &harmMax_}) values->clear();
    for (HistoryActor* unit : history->ownList) {
        addHeroAttack(unit->actorId + 1, unit->getRealAbility(Ability::Power, false, -1, -1, true));
        addHeroSpirit(unit->actorId + 1, unit->getRealAbility(Ability::Intelligence, false, -1, -1, true));
    }
}

void ThinkingAnalyTool::raise(Highest& values, int heroId, int value) {
    // Inserts only for a hero not yet in the map; otherwise the old value stays to be compared, so
    // 50 and then 30 gives 50.
    int& highest = values.try_emplace(heroId, value).first->second;
    highest = std::max(highest, value);
}

ThinkingAnalyTool::Best ThinkingAnalyTool::best(const Highest& values) {
    if (values.empty()) return {};
    // Starts at 0 with the smallest id, so that hero is answered with 0 when no value is positive.
    Best best{values.begin()->first, 0};
    for (const auto& [heroId, value] : values)
        if (value > best.value) best = {heroId, value};
    return best;
}

std::string ThinkingAnalyTool::getTimeString() const {
    // 3725 seconds give 62 minutes and 5 seconds, shown as 01:02:05.
    const int minutes = battletime / 60, seconds = battletime % 60;
    return minutes < 60 ? formatText("%02d:%02d", minutes, seconds)
                        : formatText("%02d:%02d:%02d", minutes / 60, minutes % 60, seconds);
}

void ThinkingAnalyCallBackDATA(const std::string& json, const std::string& distinctId) {
    std::string text = json;
    // A text that isn't a JSON object is kept as it came.
    if (Json::Value value; readJson(json, value) && value.isObject()) {
        value["channel"] = funConst->getChannelId();
        value["distinct_id"] = distinctId;
        text = Json::FastWriter().write(value);
    }
    ThinkingAnalyTool::getInstance()->setStrThinkingAnaly(text);
}

// The attribute tab of a hero's page.
#pragma once
#include "engine/scene/Node.h"

class HistoryActor;

class ActorTableView : public engine::Node {
public:
    static ActorTableView* create(HistoryActor& hero);
};

/// Keys of the names of the five abilities and of the values derived from them, by Ability.
inline constexpr const char* kTalentNames[] = {"wuli", "zhili", "tongshuai", "minjie", "yunqi"};
inline constexpr const char* kCombatValueNames[] = {"gongji", "jingshen", "fangyu",    "baofa",
                                                    "shiqi",  "yidong",   "shengming", "fali"};

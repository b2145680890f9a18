// Keys of the names of the five abilities and of the values derived from them, by Ability.
#pragma once

inline constexpr const char* kTalentNames[] = {"wuli", "zhili", "tongshuai", "minjie", "yunqi"};
inline constexpr const char* kCombatValueNames[] = {"gongji", "jingshen", "fangyu",    "baofa",
                                                    "shiqi",  "yidong",   "shengming", "fali"};

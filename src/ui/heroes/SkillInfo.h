// A hero's skills and traits as the screens list them.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "data/rows/RowTables.h"

class HistoryActor;
class SkillAttr;
struct Seid;

/// A skill or a trait; the other is null.
struct SkillInfo {
    const SkillAttr* skill = nullptr;
    const Seid* trait = nullptr;

    int id() const;
    /// A picture of the data folder, and the shared one that tells its kind.
    std::string icon() const;
    const char* badge() const;
    /// Whether the hero has yet to gain it.
    bool isLockedFor(const HistoryActor& hero) const;
};

/// The skills of the hero's set by id, then those of the traits that show, by position.
std::vector<SkillInfo> skillsThenTraits(const HistoryActor& hero, const IntMap& traitIds,
                                        size_t most = SIZE_MAX);

/// The level at which the hero learns a skill; 0 when its set lacks it.
int levelThatTeaches(const HistoryActor& hero, const SkillAttr& skill);

/// Hurt, amount and percent.
using SkillValues = std::array<float, 3>;
/// Those that rise with the level and aren't 0 move to the front, for the skill's "explain".
SkillValues GetHurtNum(const SkillAttr& skill, const SkillValues& values);

int highestSkillLevel(const SkillAttr& skill);
SkillValues valuesAtHighestLevel(const SkillAttr& skill);

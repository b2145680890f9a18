/*
 * Implements the kinds of victory and star conditions. Each class reads its numbers from table
 * rows in add, gathers what it needs from the battle's events and answers isReached without
 * changing anything. Ids are kept in sets where a unit that falls twice must count once. The table
 * near the end ties a type number to its class and says whether the condition only holds after a
 * victory; create and needsVictory both look there.
 */
#include "model/wars/WinConditions.h"

#include <numeric>

#include "data/ChessData.h"
#include "model/state/History.h"

namespace {

// A row may be shorter than its type expects; a missing value reads as 0.
int valueOf(const NetWarCondition& row, size_t place) {
    return place < row.values.size() ? row.values[place] : 0;
}

std::span<const int> valuesFrom(const NetWarCondition& row, size_t place) {
    // The start is held to the size because subspan may not begin past the end; a short row gives
    // an empty span. The span points into the row and must not outlive it.
    return std::span(row.values).subspan(std::min(place, row.values.size()));
}

/// 100 and 101: defeat so many enemies. 100 leaves some out, 101 counts those who flee.
class DefeatEnemies : public WinCondition {
    enum { kFleeingCount = 101 };

    void add(const NetWarCondition& row) override {
        target_ = valueOf(row, 0);
        if (row.type == kFleeingCount) return;
        // The values after the first are the enemies that don't count.
        for (const int heroId : valuesFrom(row, 1)) leftOut_.insert(heroId);
    }
    void killed(const Kill& kill) override {
        if (kill.side == Sides::Enemy) killed_.insert(kill.heroId);
    }
    void retreated(int heroId) override { fled_.insert(heroId); }
    bool isReached(const NetWarCondition& row) const override {
        const auto counts = [this](int heroId) { return !leftOut_.contains(heroId); };
        // With a target of 5, four killed and one fled are enough for 101 but not for 100, which
        // also skips those left out.
        return target_ <= (row.type == kFleeingCount ? std::ssize(killed_) + std::ssize(fled_)
                                                     : std::ranges::count_if(killed_, counts));
    }

    int target_ = 0;
    std::set<int> leftOut_, killed_, fled_;
};

/// 102 and 108: lose at most so many units of a side.
template <int side>
class LoseAtMost : public WinCondition {
    void add(const NetWarCondition& row) override { limit_ = valueOf(row, 0); }
    void killed(const Kill& kill) override {
        if (kill.side == side) lost_.insert(kill.heroId);
    }
    // A limit of 0 means that nobody of this side may fall. A unit that falls again after coming
    // back is still one loss.
    bool isReached(const NetWarCondition&) const override { return std::ssize(lost_) <= limit_; }

    int limit_ = 0;
    std::set<int> lost_;
};

// Jobs are stored from 0 but listed in the rows from 1; heroId below shifts in the same way.
int jobId(const HistoryActor* unit) {
    return unit->getActorIdAttributeValue("ACTOR_JOBID") + 1;
}
int heroId(const HistoryActor* unit) {
    return unit->actorId + 1;
}

/// 103, 104 and 113: all of these jobs or heroes are in the line-up, or none.
template <int (*idOf)(const HistoryActor*), bool all>
class LineUp : public WinCondition {
    void add(const NetWarCondition& row) override {
        // Appends, so several rows of one family make one common list.
        listed_.insert(listed_.end(), row.values.begin(), row.values.end());
    }
    void battleStarts() override {
        const auto fights = [](int id) {
            return std::ranges::find(history->ownList, id, idOf) != history->ownList.end();
        };
        // Judged once at the start, so later changes to the line-up don't matter. An empty list
        // passes in both forms.
        reached_ = all ? std::ranges::all_of(listed_, fights) : std::ranges::none_of(listed_, fights);
    }
    bool isReached(const NetWarCondition&) const override { return reached_; }

    std::vector<int> listed_;
    bool reached_ = false;
};

/// 109: go into battle with at most so many units.
class FewUnits : public WinCondition {
    void add(const NetWarCondition& row) override { limit_ = valueOf(row, 0); }
    // Counts the own list at the start; units that join later don't break the condition.
    void battleStarts() override { reached_ = std::ssize(history->ownList) <= limit_; }
    bool isReached(const NetWarCondition&) const override { return reached_; }

    int limit_ = 0;
    bool reached_ = false;
};

/// 105: have stood on every one of these cells after an own turn, up to a round.
class ReachCells : public WinCondition {
    void add(const NetWarCondition& row) override {
        lastRound_ = valueOf(row, 0);
        // Values 5, 3, 4, 7, 8 mean the cells (3, 4) and (7, 8) up to round 5. A last number
        // without a partner is ignored.
        for (size_t i = 1; i + 1 < row.values.size(); i += 2)
            open_.push_back({valueOf(row, i), valueOf(row, i + 1)});
    }
    void ownTurnEnds() override {
        if (history->GetCurRound() > lastRound_) return;
        // A cell is struck off for good once an own unit is found on it, so different units may
        // visit the cells in different rounds.
        std::erase_if(open_, [](const DPoint& cell) {
            const HistoryActor* unit = history->FindActorPosition(cell.x, cell.y);
            return unit && unit->side == Sides::Own;
        });
    }
    bool isReached(const NetWarCondition&) const override { return open_.empty(); }

    int lastRound_ = 0;
    std::vector<DPoint> open_;
};

/// 106: win by a round.
class WinInTime : public WinCondition {
    void add(const NetWarCondition& row) override { lastRound_ = valueOf(row, 0); }
    // The last round itself still counts. Without a victory this is never called and the condition
    // stays unreached, so its table entry needs no victory flag.
    void won() override { reached_ = history->GetCurRound() <= lastRound_; }
    bool isReached(const NetWarCondition&) const override { return reached_; }

    int lastRound_ = 0;
    bool reached_ = false;
};

/// The kills of the rounds in which somebody acted, and the most in so many of them running.
struct KillSeries {
    int lastRound = 0;
    std::vector<int> kills;
    int best = 0;

    // Example with a window of 2: rounds with 1, 0, 3 and 2 kills give the sums 1, 1, 3 and 5, so
    // best ends at 5. It is brought up to date at every call, since a good stretch may lie in the
    // middle of the battle.
    void add(int count, int window) {
        const int round = history->GetCurRound();
        // Several actions in one round share a place. A round without a call gets none, so the
        // window spans rounds with actions and not calendar rounds.
        if (round != lastRound || kills.empty()) kills.push_back(0);
        lastRound = round;
        kills.back() += count;
        // Holds the window between 0 and the length of the series; otherwise the sum would start
        // before its first element.
        const auto rounds = std::min(std::ssize(kills), static_cast<ptrdiff_t>(std::max(window, 0)));
        best = std::max(best, std::accumulate(kills.end() - rounds, kills.end(), 0));
    }
};

/// 107: a hero kills so many within some of the rounds in which it acts.
class HeroKills : public WinCondition {
    struct Rule {
        int window;
        KillSeries series;
    };

    void add(const NetWarCondition& row) override {
        constexpr int kAllRounds = 999;
        // The values are the hero, the number of rounds and the kills needed; fewer than 1 round
        // stands for the whole battle.
        const int window = valueOf(row, 1);
        // The first round has its place in the series even when the hero acts later.
        rules_[valueOf(row, 0)] = {window < 1 ? kAllRounds : window, {.lastRound = 1, .kills = {0}}};
    }
    void acted(int heroId, int kills, bool) override {
        // Actions of heroes without a rule are passed over.
        if (const auto rule = rules_.find(heroId); rule != rules_.end())
            rule->second.series.add(kills, rule->second.window);
    }
    bool isReached(const NetWarCondition& row) const override {
        const auto rule = rules_.find(valueOf(row, 0));
        // A row asks only for its own hero and compares the best stretch, not the latest one.
        return rule != rules_.end() && rule->second.series.best >= valueOf(row, 2);
    }

    std::map<int, Rule> rules_;
};

/// 111: all units together kill so many within some rounds.
class TeamKills : public WinCondition {
    void add(const NetWarCondition& row) override {
        window_ = valueOf(row, 0);
        target_ = valueOf(row, 1);
    }
    // Who acted doesn't matter: actions in the same round add up in one series.
    void acted(int, int kills, bool) override { series_.add(kills, window_); }
    bool isReached(const NetWarCondition&) const override { return series_.best >= target_; }

    int window_ = 0, target_ = 0;
    KillSeries series_;
};

/// 110: certain heroes, or anybody, kill certain enemies.
class KillTargets : public WinCondition {
    void add(const NetWarCondition& row) override {
        for (const int value : row.values) {
            // The sign tells the roles apart: 5, 8, -12 means that hero 5 or hero 8 has to kill
            // enemy 12. With no positive value anybody may do it, and 0 is ignored.
            if (value > 0) killers_.insert(value);
            if (value < 0) open_.insert(-value);
        }
    }
    void killed(const Kill& kill) override {
        if (kill.side != Sides::Enemy || (!killers_.empty() && !killers_.contains(kill.killerId))) return;
        // One that comes back is no other one.
        if (const auto target = open_.find(kill.heroId); target != open_.end()) open_.erase(target);
    }
    bool isReached(const NetWarCondition&) const override { return open_.empty(); }

    std::set<int> killers_;
    std::multiset<int> open_;  // who is listed twice falls twice
};

/// 112: these units, of whatever side, fall by a round.
class KillInTime : public WinCondition {
    void add(const NetWarCondition& row) override {
        lastRound_ = valueOf(row, 0);
        for (const int heroId : valuesFrom(row, 1)) open_.insert(heroId);
    }
    void killed(const Kill& kill) override {
        // Deaths after the last round leave the list as it is, so it can't become empty any more.
        // The killer doesn't matter.
        if (history->GetCurRound() <= lastRound_) open_.erase(kill.heroId);
    }
    bool isReached(const NetWarCondition&) const override { return open_.empty(); }

    int lastRound_ = 0;
    std::set<int> open_;
};

/// 200: use no item.
class NoItems : public WinCondition {
    void add(const NetWarCondition&) override {}
    // Once an item has been used, later actions without one can't undo it.
    void acted(int, int, bool withItem) override { used_ = used_ || withItem; }
    bool isReached(const NetWarCondition&) const override { return !used_; }

    bool used_ = false;
};

/// 300 and 301: a script variable compares with a number.
class ScriptVariable : public WinCondition {
    void add(const NetWarCondition&) override {}
    bool isReached(const NetWarCondition& row) const override {
        // The three values are the variable, the comparison and the number: 4, 2, 10 holds while
        // variable 4 is above 10. Shorter rows are never reached, and the length must be checked
        // before the values are read.
        if (row.values.size() < 3) return false;
        enum { kBelow, kEqual, kAbove };
        // Read when the result is asked for, so the variable's value at that moment decides, not
        // an earlier one.
        const int variable = history->scriptVars[row.values[0]], number = row.values[2];
        switch (row.values[1]) {
            case kBelow:
                return variable < number;
            case kEqual:
                return variable == number;
            case kAbove:
                return variable > number;
            default:
                return false;
        }
    }
};

// Gives every class a maker of the same signature, so that the table can hold plain function
// pointers.
template <class Condition>
std::shared_ptr<WinCondition> make() {
    return std::make_shared<Condition>();
}

struct Kind {
    int type;
    bool needsVictory;
    std::shared_ptr<WinCondition> (*make)();
};

// Types may share a class: 103 and 104 differ only in a template argument, 300 and 301 only in the
// victory flag. A new type needs an entry here, or create answers null and its rows are left out
// of the result.
constexpr Kind kKinds[] = {
    {100, false, make<DefeatEnemies>},
    {101, false, make<DefeatEnemies>},
    {102, true, make<LoseAtMost<Sides::Own>>},
    {103, false, make<LineUp<jobId, true>>},
    {104, false, make<LineUp<jobId, false>>},
    {105, false, make<ReachCells>},
    {106, false, make<WinInTime>},
    {107, false, make<HeroKills>},
    {108, true, make<LoseAtMost<Sides::Friendly>>},
    {109, false, make<FewUnits>},
    {110, false, make<KillTargets>},
    {111, false, make<TeamKills>},
    {112, false, make<KillInTime>},
    {113, false, make<LineUp<heroId, false>>},
    {200, true, make<NoItems>},
    {300, false, make<ScriptVariable>},
    {301, true, make<ScriptVariable>},
};

const Kind* kindOf(int type) {
    // The search goes by type number, so the order of the entries is free.
    const Kind* const found = std::ranges::find(kKinds, type, &Kind::type);
    return found == std::end(kKinds) ? nullptr : found;
}

}  // namespace

// Makes a new object at each call, as conditions gather state during a battle.
std::shared_ptr<WinCondition> WinCondition::create(int type) {
    const Kind* const kind = kindOf(type);
    return kind ? kind->make() : nullptr;
}

// An unknown type answers false.
bool WinCondition::needsVictory(int type) {
    const Kind* const kind = kindOf(type);
    return kind && kind->needsVictory;
}

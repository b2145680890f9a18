// The memory behind Facts.h.
#pragma once
#include <array>
#include <vector>

#include "base/DPoint.h"

class HistoryActor;

/// Keeps its room from one search to the next, so that only the first allocates.
class FactCache {
public:
    /// While it lives, facts are answered from the cache, and no unit may change.
    class Scope {
    public:
        /// Does nothing without a cache, or inside another scope.
        explicit Scope(FactCache* cache);
        ~Scope();
        Scope(const Scope&) = delete;
        Scope& operator=(const Scope&) = delete;

    private:
        bool outermost_;
    };
    /// The cache of the running search; null outside one.
    static FactCache* active() { return active_; }

    /// The first unit of the player's camp and the first enemy on a cell.
    using Occupants = std::array<HistoryActor*, 2>;
    Occupants occupants(DPoint cell) const;
    /// A unit of the battle by its id; null when there is none.
    HistoryActor* unit(int id) const;

    enum class Question { Ability, WeakestAbility, StrongestAbility, TerrainGain, AuraSum, AuraOwner };
    struct Key {
        Question question;
        int subject = 0;
        DPoint cell{};
        bool operator==(const Key&) const = default;
    };
    /// The answer about a unit, which is worked out the first time only.
    template <class WorkOut>
    int recall(const HistoryActor& about, const Key& key, WorkOut workOut) {
        Answers* answers = answersAbout(about);
        if (!answers) return workOut();
        for (const Answer& answer : *answers)
            if (answer.key == key) return answer.value;
        const int value = workOut();
        answers->push_back({key, value});
        return value;
    }

private:
    struct Answer {
        Key key;
        int value;
    };
    using Answers = std::vector<Answer>;
    struct UnitFacts {
        HistoryActor* unit = nullptr;
        Answers answers;
    };

    void survey();
    void add(HistoryActor& unit, bool enemy);
    Answers* answersAbout(const HistoryActor& unit);

    static FactCache* active_;
    std::vector<Occupants> grid_;           // row by row
    std::vector<UnitFacts> units_;          // by id
    std::vector<HistoryActor*> strays_[2];  // that a script left outside the map
};

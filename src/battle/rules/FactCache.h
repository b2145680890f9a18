// The memory behind Facts.h.
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "base/DPoint.h"

class HistoryActor;

/// Keeps its room from one search to the next, so that only the first allocates.
class FactCache {
public:
    /// While it lives, facts are answered from the cache. No unit may change, and only the acting one may be
    /// tried out on other cells.
    class Scope {
    public:
        /// Does nothing without a cache, or inside another scope.
        Scope(FactCache* cache, const HistoryActor& acting);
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

    enum class Question {
        Ability,
        WeakestAbility,
        StrongestAbility,
        TerrainGain,
        ElementPercent,
        AuraSum,
        AuraOwner
    };
    struct Key {
        Question question;
        int subject = 0;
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
        // Answers that change with the place of the acting unit are kept for its start and for one more.
        std::optional<bool> goesByPlace;
        DPoint place;
        Answers answersThere;
    };

    void survey(const HistoryActor& acting);
    void add(HistoryActor& unit, bool enemy);
    Answers* answersAbout(const HistoryActor& unit);
    Answers* answersByPlace(UnitFacts& facts);

    static FactCache* active_;
    const HistoryActor* acting_ = nullptr;
    bool actsOnOthers_ = false;             // the acting unit, by its auras
    DPoint start_;                          // the cell of the acting unit
    std::vector<Occupants> grid_;           // row by row
    std::vector<UnitFacts> units_;          // by id
    std::vector<HistoryActor*> strays_[2];  // that a script left outside the map
};

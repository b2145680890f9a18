// The guard of a stronghold while it is being set: who may stand where.
#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

class GuardPlan {
public:
    /// Nine cells row by row: a hero id in the centre and army ids around it; 0 is empty.
    using Post = std::array<int, 9>;
    /// The value is the number of the warning's text.
    enum class Refusal {
        None,
        NoStock,
        AtLimit,
        NoGeneral,
        HeroOffCentre,
        ArmyInCentre,
        HeroMustStay,
        Empty
    };

    /// The ids of the points of a war's map on which no fixed figure stands.
    static std::vector<int> freePoints(int warId);

    /// Deals the winners onto the points when the stronghold waits for its guard, else restores the stored
    /// one.
    explicit GuardPlan(int warId);

    /// Each takes away what stands in the cell when that is the same. A hero who stands elsewhere swaps
    /// places.
    Refusal placeHero(int point, int cell, int heroId);
    Refusal placeArmy(int point, int cell, int armyId);

    const std::map<int, Post>& posts() const { return posts_; }
    bool isNew() const { return isNew_; }
    std::vector<int> generals() const;
    int used(int armyId) const;
    int limit(int armyId) const;
    /// What can still be placed; soldiers of the stored guard come back when they are taken off.
    int stockLeft(int armyId) const;

    /// As the server takes it.
    std::string getGuardData() const;
    /// Tells CityData that the server has it.
    void book() const;

private:
    void restore();

    int mapId_ = 0;
    bool isNew_ = false;
    std::map<int, Post> posts_;  // by point id
    std::map<int, int> stored_;  // army id → soldiers in the stored guard
    std::vector<int> former_;    // its heroes
};

/*
 * Surveys the field once when the outermost scope opens and serves lookups from that picture until
 * it closes. The survey sorts the units by id and by cell, and empties the remembered answers of
 * the last search. Afterwards each unit collects its own answers as they are asked for. Those that
 * may depend on where the acting unit stands are kept apart by place, so trying out a cell doesn't
 * spoil what was learned at the start.
 */
#include "battle/rules/FactCache.h"

#include "battle/rules/Aims.h"
#include "model/unit/Camps.h"
#include "model/unit/Neighbours.h"
#include "model/unit/Traits.h"

FactCache* FactCache::active_ = nullptr;

namespace {

bool hasAuras(const HistoryActor& unit) {
    // Abilities, states, and what single types give
    constexpr std::pair<int, int> kTypes[] = {{0, 5}, {931, 936}, {957, 967}, {507, 507}};
    // Both ends of a range belong to it, so {507, 507} tests one type.
    for (const auto& [first, last] : kTypes)
        for (int type = first; type <= last; ++type)
            for (const bool allies : {true, false})
                if (const auto* list = unit.rangeEffects.find(type, allies); list && !list->empty())
                    return true;
    return unit.isHadSpecial(Traits::MachineAura);
}

}  // namespace

FactCache::Scope::Scope(FactCache* cache, const HistoryActor& acting) : outermost_(cache && !active_) {
    if (!outermost_) return;
    cache->survey(acting);
    // Set only after the survey, so that no lookup meets a half-filled cache.
    active_ = cache;
}

FactCache::Scope::~Scope() {
    // An inner scope must leave the cache running for the outer one.
    if (outermost_) active_ = nullptr;
}

void FactCache::survey(const HistoryActor& acting) {
    acting_ = &acting;
    start_ = standingCell(acting);
    actsOnOthers_ = hasAuras(acting);
    grid_.assign(history->mapGrid.size(), {});
    for (UnitFacts& facts : units_) {
        facts.unit = nullptr;
        facts.answers.clear();
        facts.answersThere.clear();
        facts.goesByPlace.reset();
        facts.place = start_;
    }
    // The player's camp is 0 and the enemies are 1, in the strays as in each pair of the grid.
    for (const bool enemies : {false, true}) {
        strays_[enemies].clear();
        for (const auto& units : unitsOfCamp(enemies))
            for (HistoryActor* unit : units) add(*unit, enemies);
    }
}

void FactCache::add(HistoryActor& unit, bool enemy) {
    // Ids are used as indexes: id 12 in a list of 10 makes it grow to 13, and the gaps hold null.
    if (unit.actorId >= units_.size()) units_.resize(unit.actorId + 1u);
    if (!units_[unit.actorId].unit) units_[unit.actorId].unit = &unit;
    // A hidden unit can be found by its id but not by its cell.
    if (unit.hidden == 1) return;
    if (!isOnMap(standingCell(unit))) return strays_[enemy].push_back(&unit);
    HistoryActor*& first = grid_[history->cellIndex(standingCell(unit))][enemy];
    // The first unit of a camp on a cell keeps it, so the order of the camp decides.
    if (!first) first = &unit;
}

FactCache::Occupants FactCache::occupants(DPoint cell) const {
    if (isOnMap(cell)) return grid_[history->cellIndex(cell)];
    const auto strayOn = [cell](const std::vector<HistoryActor*>& units) {
        const auto found = std::ranges::find(units, cell, [](auto* unit) { return standingCell(*unit); });
        return found == units.end() ? nullptr : *found;
    };
    return {strayOn(strays_[0]), strayOn(strays_[1])};
}

HistoryActor* FactCache::unit(int id) const {
    return id >= 0 && id < static_cast<int>(units_.size()) ? units_[static_cast<size_t>(id)].unit : nullptr;
}

FactCache::Answers* FactCache::answersAbout(const HistoryActor& about) {
    // A unit that isn't the one surveyed under its id gets no list, and recall works its answer
    // out each time.
    if (unit(about.actorId) != &about) return nullptr;
    UnitFacts& facts = units_[about.actorId];
    // True only if the question is settled with no; while it is still open, answersByPlace decides
    // it.
    return facts.goesByPlace == false ? &facts.answers : answersByPlace(facts);
}

FactCache::Answers* FactCache::answersByPlace(UnitFacts& facts) {
    if (!facts.goesByPlace)
        facts.goesByPlace = actsOnOthers_ || facts.unit == acting_ || mindsNeighbours(*facts.unit);
    const DPoint place = standingCell(*acting_);
    if (!*facts.goesByPlace || place == start_) return &facts.answers;
    // Only one tried cell is remembered. Going from the start to B clears the list, more questions
    // at B reuse it, and C clears it again; back at the start the first list still holds.
    if (std::exchange(facts.place, place) != place) facts.answersThere.clear();
    return &facts.answersThere;
}

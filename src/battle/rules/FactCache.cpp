#include "battle/rules/FactCache.h"

#include "battle/rules/Aims.h"
#include "model/unit/Camps.h"

FactCache* FactCache::active_ = nullptr;

FactCache::Scope::Scope(FactCache* cache) : outermost_(cache && !active_) {
    if (!outermost_) return;
    cache->survey();
    active_ = cache;
}

FactCache::Scope::~Scope() {
    if (outermost_) active_ = nullptr;
}

void FactCache::survey() {
    grid_.assign(history->mapGrid.size(), {});
    for (UnitFacts& facts : units_) {
        facts.unit = nullptr;
        facts.answers.clear();
    }
    for (const bool enemies : {false, true}) {
        strays_[enemies].clear();
        for (const auto& units : unitsOfCamp(enemies))
            for (HistoryActor* unit : units) add(*unit, enemies);
    }
}

void FactCache::add(HistoryActor& unit, bool enemy) {
    if (unit.actorId >= units_.size()) units_.resize(unit.actorId + 1u);
    if (!units_[unit.actorId].unit) units_[unit.actorId].unit = &unit;
    if (unit.hidden == 1) return;
    if (!isOnMap(standingCell(unit))) return strays_[enemy].push_back(&unit);
    HistoryActor*& first = grid_[cellIndex(standingCell(unit))][enemy];
    if (!first) first = &unit;
}

FactCache::Occupants FactCache::occupants(DPoint cell) const {
    if (isOnMap(cell)) return grid_[cellIndex(cell)];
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
    return unit(about.actorId) == &about ? &units_[about.actorId].answers : nullptr;
}

/*
 * Copies one number between a script variable and a property of a unit, in the direction that
 * writes_ gives. Properties go by number, which is looked up among the attribute keys, then among
 * the buffs, and last in a switch over plain fields; a few numbers are caught earlier for special
 * handling. Reads give an optional, so a hero or property that can't be found leaves the variable
 * as it was, and a write to a missing hero does nothing.
 */
#include "script/commands/ScriptValueIntValuation.h"

#include <optional>

#include "model/state/BattleSides.h"
#include "model/state/History.h"
#include "script/ScriptUnits.h"
#include "script/ScriptValues.h"

namespace {

struct Property {
    enum : int {
        Image = 0,
        Face = 1,
        Side = 16,
        Job = 17,
        Mark = 19,
        OwnPlace = 28,
        Row = 29,
        Column = 30,
        Facing = 32,
        FirstStep = 35,  // of the six abilities that buffs raise and lower
    };
};

struct AttributeProperty {
    int number;
    AttributeKey key;
};

constexpr AttributeProperty kAttributeProperties[] = {
    {2, "CUR_POWER"},
    {3, "CUR_DEFENCE"},
    {4, "CUR_INTELLEGENCE"},
    {5, "CUR_EXPLOSION"},
    {6, "CUR_FORTUNE"},
    {7, "BASE_HP"},
    {8, "BASE_MP"},
    {9, "BASE_POWER"},
    {10, "BASE_DEFENCE"},
    {11, "BASE_INTELLEGENCE"},
    {12, "BASE_EXPLOSION"},
    {13, "BASE_FORTUNE"},
    {Property::Job, "ACTOR_JOBID"},
    {18, "ACTOR_LEVEL"},
    {31, "ACTION_FINISHED"},
    {33, "CUR_HP"},
    {34, "CUR_MP"},
};

const AttributeKey* attributeOfProperty(int kind) {
    for (const auto& [number, key] : kAttributeProperties)
        if (number == kind) return &key;
    return nullptr;
}

/// 0 for another property.
int buffOfProperty(int kind) {
    // Indexed by the distance from FirstStep, so 35 gives 100 and 37 gives 102. The entries aren't
    // in rising order, and sorting them would swap two abilities.
    static constexpr int buffs[] = {100, 104, 102, 106, 108, 110};
    const int index = kind - Property::FirstStep;
    return index >= 0 && index < std::ssize(buffs) ? buffs[index] : 0;
}

std::optional<int> readOwnList(int number) {
    // The variable turns the question round: at 1, number is a place in the own list and the
    // answer is the actor id; otherwise number is an actor id and the answer is its place.
    if (history->scriptVars[ScriptValues::ReadsOwnPlace] == 1) {
        if (const HistoryActor* unit = ownUnitAt(number)) return unit->actorId;
    } else if (const int place = history->getActorOwnIndex(number); place >= 0) {
        return place;
    }
    return {};
}

std::optional<int> readProperty(int hero, int kind) {
    // Has to come before the hero lookup, since the number can be a place in the list instead of a
    // hero's id.
    if (kind == Property::OwnPlace) return readOwnList(hero);
    const HistoryActor* const unit = history->heroes.find(hero);
    if (!unit) return {};
    if (const AttributeKey* key = attributeOfProperty(kind)) return unit->getActorIdAttributeValue(*key);
    if (const int buff = buffOfProperty(kind)) return unit->buffFlags[buff];
    switch (kind) {
        case Property::Image:
            // Image and face read one above the stored id, and writeProperty takes the 1 off
            // again: a stored 11 reads as 12, and writing 12 stores 11.
            return unit->unitImageId + 1;
        case Property::Face:
            return unit->faceId + 1;
        case Property::Side:
            return unit->side;
        case Property::Mark:
            return unit->scriptMark;
        case Property::Row:
            return unit->cell_y;
        case Property::Column:
            return unit->cell_x;
        case Property::Facing:
            return unit->direction;
    }
    return {};
}

void writeJob(HistoryActor& unit, int job) {
    if (unit.jobLock == 0) unit.setActorIdAttribute("ACTOR_JOBID", job);
    // Refreshed even when jobLock kept the job from being written.
    unit.initialJobId = static_cast<int16_t>(unit.GetActorInitialJob());
    if (history->scriptVars[ScriptValues::JobRecomputes] == 0) return;
    unit.dropWrittenAbilities(false);
    unit.updateKeepingLosses();
}

/// Two numbers beyond the directions hand a unit from the friends to the player and back.
void writeFacing(HistoryActor& unit, int16_t value) {
    constexpr int kToPlayer = 7, kToFriends = 8;
    if (value == kToPlayer) {
        // joinedSide changes only when the unit was in the expected list and moveToSide succeeded.
        // The numbers 7 and 8 never end up in direction, even when nothing is moved.
        if (history->getActorFriendIndex(unit.actorId) >= 0 && moveToSide(unit, Sides::Own))
            unit.joinedSide = 1;
    } else if (value == kToFriends) {
        if (history->getActorOwnIndex(unit.actorId) >= 0 && moveToSide(unit, Sides::Friendly))
            unit.joinedSide = 2;
    } else {
        unit.direction = value;
    }
}

void writeProperty(HistoryActor& unit, int kind, int16_t value) {
    // Caught before the table lookup, which also holds the job key and would write it without
    // regard to jobLock.
    if (kind == Property::Job) return writeJob(unit, value);
    if (const AttributeKey* key = attributeOfProperty(kind)) return unit.setActorIdAttribute(*key, value);
    if (const int buff = buffOfProperty(kind)) return unit.buffFlags.set(buff, value);
    switch (kind) {
        case Property::Image:
            unit.unitImageId = static_cast<int16_t>(value - 1);
            return history->LoadBattleActorImage(unit.actorId);
        case Property::Face:
            unit.faceId = value - 1;
            return history->LoadBattleActorImage(unit.actorId);
        case Property::Side:
            // A number that is no side is ignored. Only the field changes here, without the call
            // to moveToSide that writeFacing makes.
            if (value >= 0 && value < kAllSides) unit.side = static_cast<int8_t>(value);
            return;
        case Property::Mark:
            unit.scriptMark = value;
            return;
        case Property::Row:
            unit.cell_y = static_cast<uint16_t>(value);
            return;
        case Property::Column:
            unit.cell_x = static_cast<uint16_t>(value);
            return;
        case Property::Facing:
            return writeFacing(unit, value);
    }
}

/// The one thing that can be read of nobody.
std::optional<int> readGoodsCount(int kind) {
    constexpr int kFirstGoods = 10001;
    const int goods = history->scriptVars[ScriptValues::CountedGoods];
    // With nobody selected, the property number of the side asks for a goods count instead. Goods
    // are numbered from 10001 here, so 10005 counts goods 4, and lower numbers read nothing.
    if (kind != Property::Side || goods < kFirstGoods) return {};
    return history->getGoodsNum(goods - kFirstGoods);
}

}  // namespace

void ScriptValueIntValuation::initPara(ParamReader& in) {
    value_ = in.wide();
    writes_ = in.value() != 0;
    selector_ = in.value();
    kind_ = in.value();
}

int ScriptValueIntValuation::HandleScript() {
    // Checked before either direction, as value_ indexes scriptVars in both.
    if (value_ < 0 || value_ >= history->scriptVars.size()) return kDone;
    const int hero = resolveUnit(selector_);
    if (writes_) {
        if (HistoryActor* unit = history->heroes.find(hero))
            writeProperty(*unit, kind_, history->scriptVars[value_]);
    } else if (const auto read = selector_ == -1 ? readGoodsCount(kind_) : readProperty(hero, kind_)) {
        history->scriptVars.set(value_, *read);
    }
    return kDone;
}

/*
 * Describes how equipment, suit and fashion tables fill their rows. The equipment of
 * computer-controlled units comes in four table layouts that share one row type, so their columns
 * are defined once as constants and combined into four lists. A weapon, armour or assist cell goes
 * through readSlot, which spreads it over a slot array and a stone member. Members that a layout
 * doesn't list keep their defaults, so code that uses such a row has to know which list filled it.
 */
#include "data/rows/EquipRows.h"

#include "data/loaders/TableReader.h"

namespace {

/// "5001,3,10,20,30|61": an item with its quality and three effects, then its stone.
template <auto slot, auto stone>
void readSlot(NetExternalEquip& row, const Cell& cell) {
    // For the cell above, the first group fills the slot with 5001, 3, 10, 20 and 30, and entry 0
    // of the second group, 61, becomes the stone.
    const IntGroups groups = cells::groups(cell);
    // Without this return, begin() below would be dereferenced on an empty map; the slot and stone
    // keep their zeros.
    if (groups.empty()) return;
    // A short group leaves the rest of the slot at its old values, and numbers from position 5 on
    // are dropped because the array has five places.
    for (const auto& [position, number] : groups.begin()->second)
        if (position < std::ssize(row.*slot)) (row.*slot)[static_cast<size_t>(position)] = number;
    // The stone is set only when there are exactly two groups; with one group, or three and more,
    // it stays as it was.
    if (groups.size() == 2) row.*stone = valueAt(groups.rbegin()->second, 0);
}

using Equip = NetExternalEquip;
using Key = Column<Equip>;
constexpr Key equipId{"equipid", to<&Equip::equipId>};
constexpr Key jobId{"jobid", to<&Equip::jobId>};
constexpr Key weapon{"weapon_id", readSlot<&Equip::weapon, &Equip::weaponStone>};
constexpr Key armour{"armour_id", readSlot<&Equip::armour, &Equip::armourStone>};
constexpr Key assist{"assist_id", readSlot<&Equip::assist, &Equip::assistStone>};
constexpr Key skillLevel{"skill_lv", to<&Equip::skillLevel>};
constexpr Key quality{"quality", to<&Equip::quality>};
constexpr Key levelArea{"level_area", to<&Equip::levelArea>};
constexpr Key boss{"boss", to<&Equip::boss>};
constexpr Key seid{"seid", to<&Equip::seid>};
constexpr Key abilities{"shuxing", to<&Equip::shuxing>};
// Fills equipId from "hid", so line-up rows carry their key in the same member as rows keyed by
// "equipid".
constexpr Key exactHeroId{"hid", to<&Equip::equipId, cells::ifInteger>};
constexpr Key exactJobId{"jobid", to<&Equip::jobId, cells::ifInteger>};

constexpr Key external[] = {equipId, weapon, armour, assist, skillLevel, quality, boss};
// These rows are told apart by job and level area: no column here sets equipId, quality or boss.
constexpr Key automatic[] = {jobId, weapon, armour, assist, skillLevel, levelArea};
// Differs from `external` in one column: levelArea takes the place of quality.
constexpr Key elite[] = {equipId, weapon, armour, assist, skillLevel, levelArea, boss};
constexpr Key lineup[] = {exactHeroId, exactJobId, weapon, armour, assist,
                          skillLevel,  quality,    boss,   seid,   abilities};

}  // namespace

Columns<NetExternalEquip> NetExternalEquip::columns() {
    return external;
}
Columns<NetExternalEquip> NetExternalEquip::automaticColumns() {
    return automatic;
}
Columns<NetExternalEquip> NetExternalEquip::eliteColumns() {
    return elite;
}

Columns<NetExternalEquip> NetExternalEquip::lineupColumns() {
    return lineup;
}

Columns<NetSuitData> NetSuitData::columns() {
    using Row = NetSuitData;
    // The four numberSet columns turn the listed numbers into keys, so a list of 7 and 9 becomes
    // {7: 1, 9: 2}. Test for membership by key; the value is only the place in the list.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"name", to<&Row::name>},
        {"info", to<&Row::info>},
        {"item_id", to<&Row::itemIds, cells::numberSet>},
        {"seid1", to<&Row::seid1, cells::numberSet>},
        {"hid", to<&Row::heroSet, cells::numberSet>},
        {"seid2", to<&Row::seid2, cells::numberSet>},
    };
    return list;
}

Columns<NetHeroDress> NetHeroDress::columns() {
    using Row = NetHeroDress;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},   {"type", to<&Row::type>}, {"dress", to<&Row::dress>},
        {"atk", to<&Row::atk>}, {"mov", to<&Row::mov>},   {"spc", to<&Row::spc>},
    };
    return list;
}

Columns<NetHeroNoDress> NetHeroNoDress::columns() {
    using Row = NetHeroNoDress;
    static constexpr Column<Row> list[] = {
        {"hid", to<&Row::hid>},
        {"gender", to<&Row::gender>},
        {"fashion1", to<&Row::fashion1>},
        {"fashion2", to<&Row::fashion2>},
    };
    return list;
}

/*
 * Describes how the tables of the game modes fill their rows: daily dungeons, tower floors, the
 * chapter map, arena formations and rewards. Each list pairs column names with the members they
 * fill, and a second argument to `to` replaces the usual conversion of a cell. The two reward
 * tables share one list, of which the automatic arena uses only the tail, so the order of entries
 * matters there.
 */
#include "data/rows/ModeRows.h"

#include "data/loaders/TableReader.h"

Columns<DailyWar> DailyWar::columns() {
    using Row = DailyWar;
    // wars has no column, so a row filled from this list has no war ids until other code adds
    // them.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},          {"mapid", to<&Row::mapId>},
        {"map_img", to<&Row::mapImg>}, {"number_battle", to<&Row::numberBattle>},
        {"name", to<&Row::name>},      {"describe", to<&Row::describe>},
    };
    return list;
}

Columns<TowerWarInfo> TowerWarInfo::columns() {
    using Row = TowerWarInfo;
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId, cells::ifInteger>},
        {"floor_id", to<&Row::floorId, cells::ifInteger>},
        {"levy_drop", to<&Row::levyDrop, cells::goods>},
    };
    return list;
}

Columns<BBWYMap> BBWYMap::columns() {
    using Row = BBWYMap;
    static constexpr Column<Row> list[] = {
        {"mapid", to<&Row::mapId>}, {"mapxy", to<&Row::mapXy>}, {"img", to<&Row::img>},
        {"x", to<&Row::x>},         {"y", to<&Row::y>},         {"name", to<&Row::name, cells::ifText>},
    };
    return list;
}

Columns<PVPPoint> PVPPoint::columns() {
    using Row = PVPPoint;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"x", to<&Row::x>},
        {"y", to<&Row::y>},
    };
    return list;
}

Columns<PVPArray> PVPArray::columns() {
    using Row = PVPArray;
    // "combine" becomes a flat map from position to point, while "seid" becomes numbered groups,
    // so the traits need a lookup in two steps.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},           {"name", to<&Row::name>},       {"info", to<&Row::info>},
        {"combine", to<&Row::combine>}, {"seid", to<&Row::seidGroups>},
    };
    return list;
}

Columns<PVPAbilityAdd> PVPAbilityAdd::columns() {
    using Row = PVPAbilityAdd;
    // Hero ids become the keys of hid, so whether a hero gains something is a lookup by hero id;
    // the value is just the place in the list.
    static constexpr Column<Row> list[] = {
        {"map", to<&Row::mapNumber, cells::ifInteger>},
        {"hid", to<&Row::hid, cells::numberSet>},
        {"attribute", to<&Row::attribute>},
    };
    return list;
}

Columns<PVPReward> PVPReward::columns() {
    using Row = PVPReward;
    // "warid" has to stay first, because arenaColumns() skips the first entry by position. With
    // another order the arena would lose a different column, and the code would still compile.
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},
        {"id", to<&Row::id>},
        {"name", to<&Row::name>},
        {"itemid", to<&Row::rewards>},
    };
    return list;
}

Columns<PVPReward> PVPReward::arenaColumns() {
    // Leaves "id", "name" and "itemid", so warId keeps its 0. The result is a view into the static
    // list of columns(), which is why it stays valid after the return.
    return columns().subspan(1);
}

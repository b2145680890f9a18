/*
 * Maps the keys of the tower tables to row fields. Each `columns()` pairs a key with a pointer to
 * the member it fills, and some pairs name a reader that converts the cell. The lists are static
 * because the returned span only points at them.
 */
#include "data/rows/ProvingRows.h"

#include "data/loaders/TableReader.h"

namespace {

/// A list with nothing but a 0 names no enemy.
IntMap enemyCounts(const Cell& cell) {
    IntMap list = cells::numbers(cell);
    // The size test comes first, so an empty list never reaches `begin()->second`. {0: 0} becomes
    // empty, while {0: 0, 1: 5} keeps both entries.
    if (list.size() == 1 && list.begin()->second == 0) list.clear();
    return list;
}

}  // namespace

Columns<GJSLMap> GJSLMap::columns() {
    using Row = GJSLMap;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"img", to<&Row::img>},
        {"tpye", to<&Row::type>},
        {"floor", to<&Row::floor>},
        {"star_num", to<&Row::starNum>},
        {"name", to<&Row::name, cells::ifText>},
        {"open_hero", to<&Row::openHero>},
    };
    return list;
}

Columns<GJSLFloor> GJSLFloor::columns() {
    using Row = GJSLFloor;
    // `numberSet` stores heroes 12 and 7, in that order, as {7: 2, 12: 1}, so a lookup that falls
    // back to 0 tells a listed hero from an absent one.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"proving_id", to<&Row::provingId>},
        {"img", to<&Row::img>},
        {"first_kill", to<&Row::firstKill>},
        {"number_limit", to<&Row::numberLimit>},
        {"include_war", to<&Row::includeWar>},
        {"reward", to<&Row::reward, cells::goods>},
        {"fix_hid", to<&Row::fixHid, cells::numberSet>},
        {"avoid_hid", to<&Row::avoidHid, cells::numberSet>},
        {"allow_hid", to<&Row::allowHid, cells::numberSet>},
    };
    return list;
}

Columns<GJSLWarInfo> GJSLWarInfo::columns() {
    using Row = GJSLWarInfo;
    // `warid` and `war_id` differ by one underscore and fill different fields.
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},     {"list_id", to<&Row::listId>},           {"floor", to<&Row::floor>},
        {"war_id", to<&Row::refWarId>}, {"enemy", to<&Row::enemy, enemyCounts>}, {"add", to<&Row::add>},
    };
    return list;
}

Columns<GJSLReward> GJSLReward::columns() {
    using Row = GJSLReward;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"proving_id", to<&Row::provingId>},
        {"name", to<&Row::name>},
        {"itemid", to<&Row::rewards>},
    };
    return list;
}

/*
 * Says, for the tables that go with the wars, which column of a table fills which field of a row.
 * Each `columns()` hands over a fixed list of pairs: a column's key and the field it goes to,
 * where a second argument of `to` names the function that turns the cell into the value. The lists
 * hold no state and need no order of calls. A field without a pair keeps its default until other
 * code sets it.
 */
#include "data/rows/WarRows.h"

#include "data/loaders/TableReader.h"

namespace {

/// "10001&500|10000&20": goods id → count.
IntMap chestItems(const Cell& cell) {
    // Pieces are taken one by one, so "10001&500|7|10001&20" gives just 10001 → 20: the 7 has no
    // '&' and is left out, and a goods id written twice keeps its last count.
    IntMap items;
    for (const auto& [index, group] : cells::pieces<'|'>(cell)) {
        const size_t and_ = group.find('&');
        if (and_ == group.npos) continue;
        int goods = 0, count = 0;
        NumberList(group).next(goods);
        NumberList(std::string_view(group).substr(and_ + 1)).next(count);
        items[goods] = count;
    }
    return items;
}

}  // namespace

Columns<NetMapName> NetMapName::columns() {
    using Row = NetMapName;
    // Static, so that the list outlives the call, whatever `Columns` keeps of it. `position` has
    // no column: `setPosition` takes it from the row's index in the file, so index 0 becomes 1.
    static constexpr Column<Row> list[] = {
        {"mapid", to<&Row::mapId>}, {"name", to<&Row::name, cells::shortText<20>>},
        {"map", to<&Row::map>},     {"star", to<&Row::star>},
        {"model", to<&Row::model>},
    };
    return list;
}

Columns<NetWarCondition> NetWarCondition::columns() {
    using Row = NetWarCondition;
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},
        {"c_type", to<&Row::type>},
        {"data", to<&Row::values>},
        {"describe", to<&Row::describe>},
    };
    return list;
}

Columns<NetMapChest> NetMapChest::columns() {
    using Row = NetMapChest;
    static constexpr Column<Row> list[] = {
        {"mapid", to<&Row::mapId>},
        {"star", to<&Row::star>},
        {"gold", to<&Row::gold>},
        {"jade", to<&Row::jade>},
        {"improvedStone", to<&Row::improvedStone>},
        {"img", to<&Row::img>},
        {"itemid", to<&Row::items, chestItems>},
    };
    return list;
}

Columns<NetMapClear> NetMapClear::columns() {
    using Row = NetMapClear;
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},
        {"position", to<&Row::positions>},
        {"clear_img", to<&Row::clearImg>},
    };
    return list;
}

Columns<NetCityPVPWar> NetCityPVPWar::columns() {
    using Row = NetCityPVPWar;
    // The column "map" goes to `mapNumber`, and "plus_hid" becomes a set keyed by hero id.
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},
        {"img_id", to<&Row::imgId>},
        {"map", to<&Row::mapNumber>},
        {"number", to<&Row::number>},
        {"name", to<&Row::name>},
        {"city_name", to<&Row::cityName>},
        {"plus_hid", to<&Row::plusHeroes, cells::numberSet>},
        {"attribute", to<&Row::attribute>},
    };
    return list;
}

Columns<ActSceneInfo> ActSceneInfo::columns() {
    using Row = ActSceneInfo;
    // Only the first five fields come from the table; `type`, `open`, the dates and `heroUnits`
    // have no column here.
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},
        {"heroes_ctrl", to<&Row::heroesCtrl>},
        {"army_level", to<&Row::armyLevel>},
        {"heros", to<&Row::heroes, cells::goods>},
        {"itemid", to<&Row::items, cells::goods>},
    };
    return list;
}

Columns<NetWarHero> NetWarHero::columns() {
    using Row = NetWarHero;
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},
        {"fix_hid", to<&Row::fixHid, cells::numberSet>},
        {"avoid_hid", to<&Row::avoidHid, cells::numberSet>},
        {"allow_hid", to<&Row::allowHid, cells::numberSet>},
        {"number", to<&Row::number>},
        {"allow_lv", to<&Row::allowLevel>},
    };
    return list;
}

Columns<YLTXReward> YLTXReward::columns() {
    using Row = YLTXReward;
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>}, {"hid", to<&Row::hid>},   {"good_id", to<&Row::goodId>},
        {"num", to<&Row::num>},     {"star", to<&Row::star>}, {"variable", to<&Row::variable>},
    };
    return list;
}

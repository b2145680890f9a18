/*
 * Maps the keys of the random war, great battle, expedition and elite army tables to row fields,
 * one static list per row type. The same key may be read differently from table to table, as
 * `itemid` and `scenes` are, so an entry copied from one list to another needs its reader checked.
 */
#include "data/rows/SpecialWarRows.h"

#include "data/loaders/TableReader.h"

Columns<NetRandomWar> NetRandomWar::columns() {
    using Row = NetRandomWar;
    // `hid` is one number, while `hids` fills a map. `scenes` is cut at '&' here, so "a&b" gives
    // two pieces.
    static constexpr Column<Row> list[] = {
        {"world", to<&Row::world>},
        {"warid", to<&Row::warId>},
        {"imgid", to<&Row::imgId>},
        {"hid", to<&Row::hid>},
        {"name", to<&Row::name>},
        {"hids", to<&Row::heroIds>},
        {"suit_id", to<&Row::suits>},
        {"meat", to<&Row::meat>},
        {"number_limit", to<&Row::numberLimit>},
        {"gk_lv", to<&Row::gkLevel>},
        {"enemy_lv", to<&Row::enemyLevel>},
        {"scenes", to<&Row::scenes, cells::pieces<'&'>>},
        {"map", to<&Row::mapNumber>},
        {"itemid", to<&Row::dropGoods, cells::goods>},
        {"provocation", to<&Row::provocation>},
        {"describe", to<&Row::describe>},
    };
    return list;
}

Columns<NetZmzyMap> NetZmzyMap::columns() {
    using Row = NetZmzyMap;
    // `itemid` goes without the `goods` reader here, unlike `dropGoods` in the war tables, so
    // `itemList` must not be taken for a map from goods id to count.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"name", to<&Row::name, cells::ifText>},
        {"bgimg", to<&Row::bgImg>},
        {"number_battle", to<&Row::numberBattle>},
        {"warid", to<&Row::warIds>},
        {"itemid", to<&Row::itemList>},
        {"explain", to<&Row::explain, cells::ifText>},
    };
    return list;
}

Columns<NetStalkerReward> NetStalkerReward::columns() {
    using Row = NetStalkerReward;
    // Goods 1001 with count 2 at index 0 become {0: {0: 1001, 1: 2}}. The outer index leaves room
    // for the same goods twice, which a map by goods id could not hold.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"name", to<&Row::name>},
        {"itemid", to<&Row::rewardPairs, cells::pairs>},
    };
    return list;
}

Columns<NetEliteWar> NetEliteWar::columns() {
    using Row = NetEliteWar;
    // The separator of `scenes` is '|', not the '&' of NetRandomWar: "a|b" gives two pieces, but
    // "a&b" stays whole.
    static constexpr Column<Row> list[] = {
        {"world", to<&Row::world>},
        {"warid", to<&Row::warId>},
        {"gk_lv", to<&Row::gkLevel>},
        {"enemy_lv", to<&Row::enemyLevel>},
        {"number_limit", to<&Row::numberLimit>},
        {"hid", to<&Row::hid>},
        {"meat", to<&Row::meat>},
        {"imgid", to<&Row::imgId>},
        {"name", to<&Row::name>},
        {"provocation", to<&Row::provocation>},
        {"describe", to<&Row::describe>},
        {"itemid", to<&Row::dropGoods, cells::goods>},
        {"hids", to<&Row::heroIds>},
        {"suit_id", to<&Row::suits>},
        {"scenes", to<&Row::scenes, cells::pieces<'|'>>},
    };
    return list;
}

Columns<NetEliteSoldiers> NetEliteSoldiers::columns() {
    using Row = NetEliteSoldiers;
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},
        {"hid", to<&Row::hid>},
        {"range", to<&Row::range>},
        {"hid_type", to<&Row::heroType>},
        {"hids", to<&Row::heroIds>},
        {"number", to<&Row::number>},
        {"renovate_type", to<&Row::renovateType>},
        {"round", to<&Row::round>},
        {"hp", to<&Row::hp>},
        {"choose", to<&Row::choose>},
        {"addabilit", to<&Row::abilityAdd>},
    };
    return list;
}

Columns<NetEliteHero> NetEliteHero::columns() {
    using Row = NetEliteHero;
    // `xy` fills a map of maps, whereas `addabilit` fills a flat one.
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},          {"hid", to<&Row::hid>},      {"round", to<&Row::round>},
        {"addabilit", to<&Row::abilityAdd>}, {"xy", to<&Row::positions>},
    };
    return list;
}

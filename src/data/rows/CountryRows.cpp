/*
 * Ties the column names of the country map tables to the members that hold them. A columns() call
 * reads nothing itself: it returns a fixed list whose entries pair a name with a function that
 * moves one cell into one row. The member pointer given to `to` selects the target, so numbers,
 * texts and maps share one notation. A member without an entry keeps its initial value until other
 * code sets it.
 */
#include "data/rows/CountryRows.h"

#include "data/loaders/TableReader.h"

Columns<CityElem> CityElem::columns() {
    using Row = CityElem;
    // Static, because the caller gets a view of this list and not a copy; a plain local array
    // would be gone after the return.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},     {"img", to<&Row::img>},   {"shd_img", to<&Row::shdImg>},
        {"x", to<&Row::x>},       {"y", to<&Row::y>},       {"open", to<&Row::open>},
        {"name", to<&Row::name>}, {"link", to<&Row::link>}, {"event", to<&Row::event>},
    };
    return list;
}

Columns<CityAnimation> CityAnimation::columns() {
    using Row = CityAnimation;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},           {"x", to<&Row::x>},       {"y", to<&Row::y>},
        {"type", to<&Row::type>},       {"name", to<&Row::name>}, {"ani_name", to<&Row::aniName>},
        {"explain", to<&Row::explain>},
    };
    return list;
}

Columns<CountryMap> CountryMap::columns() {
    using Row = CountryMap;
    // The cities, paths and animations of a map have no column here, so a row filled from this
    // list alone has those three maps empty.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},         {"mapid", to<&Row::mapId>}, {"width", to<&Row::width>},
        {"height", to<&Row::height>}, {"name", to<&Row::name>},
    };
    return list;
}

Columns<CityWarInfo> CityWarInfo::columns() {
    using Row = CityWarInfo;
    // "warid" and "war_id" are different columns: the first fills warId, the second refWarId.
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},
        {"shdid", to<&Row::shdId>},
        {"worldid", to<&Row::worldId>},
        {"cityid", to<&Row::cityId>},
        {"war_id", to<&Row::refWarId>},
        {"type", to<&Row::type>},
        {"general", to<&Row::general>},
        {"garrison", to<&Row::garrison>},
        {"provocation", to<&Row::provocation>},
    };
    return list;
}

Columns<CityMapPoint> CityMapPoint::columns() {
    using Row = CityMapPoint;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>}, {"sid", to<&Row::sid>}, {"mapid", to<&Row::mapId>},
        {"x", to<&Row::x>},   {"y", to<&Row::y>},     {"hid", to<&Row::hid>},
    };
    return list;
}

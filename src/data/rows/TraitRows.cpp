/*
 * Maps the keys of the trait, skill, range, combination and buff tables to row fields. Two local
 * readers serve single columns: one cuts a real number to a whole one, the other parses JSON held
 * inside a cell. `SeidType::paramCount` and `RangeRow::count` have no key here, so these lists
 * leave them at 0.
 */
#include "data/rows/TraitRows.h"

#include "base/JsonRead.h"
#include "data/loaders/TableReader.h"

namespace {

/// Cut toward zero and kept as a whole number, although the field is a real one.
float wholeNumber(const Cell& cell) {
    // 2.9 becomes 2 and -2.9 becomes -2, still stored as a float.
    return static_cast<float>(cell.number());
}

/// The cell holds a JSON text of its own: an array of {"x", "y"}.
std::vector<RangeRow::Offset> readOffsets(const Cell& cell) {
    Json::Value list;
    // Text that does not parse, or parses to something other than an array, gives an empty range.
    // The parse has to come first because it fills `list`.
    if (!readJson(cell.text(), list) || !list.isArray()) return {};
    std::vector<RangeRow::Offset> result;
    // Order and duplicates are kept: [{"x":0,"y":1},{"x":-1,"y":0}] gives (0, 1) and then (-1, 0).
    for (const Json::Value& offset : list)
        result.push_back({Cell(offset, "x").number(), Cell(offset, "y").number()});
    return result;
}

}  // namespace

Columns<Seid> Seid::columns() {
    using Row = Seid;
    // `type`, `img` and the elements of `params` are int16_t, which ends at 32767, so larger table
    // values do not fit. `id` is a full int.
    static constexpr Column<Row> list[] = {
        {"seid", to<&Row::id>},
        {"sename", to<&Row::name, cells::shortText<40>>},
        {"type", to<&Row::type>},
        {"special_effe", to<&Row::params>},
        {"Info", to<&Row::info, cells::shortText<400>>},
        {"img", to<&Row::img>},
        {"quality", to<&Row::quality>},
    };
    return list;
}

Columns<StrengthenProperty> StrengthenProperty::columns() {
    using Row = StrengthenProperty;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"se_type", to<&Row::seType>},
        {"quality", to<&Row::quality>},
        {"odds", to<&Row::odds>},
        {"share", to<&Row::share>},
        {"seid", to<&Row::seid>},
        {"name", to<&Row::name, cells::shortText<50>>},
    };
    return list;
}

Columns<SeidType> SeidType::columns() {
    using Row = SeidType;
    // `class` is a C++ keyword, so that key fills `seidClass`. While `paramCount` is still 0,
    // `groupLength()` answers 1.
    static constexpr Column<Row> list[] = {
        {"type", to<&Row::type>},
        {"add_type", to<&Row::addType>},
        {"add_pos", to<&Row::addPos>},
        {"class", to<&Row::seidClass>},
    };
    return list;
}

Columns<RangeRow> RangeRow::columns() {
    using Row = RangeRow;
    static constexpr Column<Row> list[] = {
        {"json", to<&Row::offsets, readOffsets>},
        {"cname", to<&Row::cname, cells::shortText<44>>},
    };
    return list;
}

Columns<SkillFits> SkillFits::columns() {
    using Row = SkillFits;
    // Only `id` goes through `minusOne`; `heroes` and `atkid` keep counting from 1.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id, cells::minusOne>},
        {"hid", to<&Row::heroes>},
        {"fits", to<&Row::fits>},
        {"atkid", to<&Row::atkid>},
        {"sounds", to<&Row::sounds>},
        {"info", to<&Row::info, cells::shortText<100>>},
    };
    return list;
}

Columns<NetSkillUpgrade> NetSkillUpgrade::columns() {
    using Row = NetSkillUpgrade;
    // Only `up_hurt_num` is cut to a whole number; the other two float fields do not pass through
    // `wholeNumber`.
    static constexpr Column<Row> list[] = {
        {"skid", to<&Row::skid>},
        {"up_limit", to<&Row::upLimit>},
        {"up_hurt_num", to<&Row::upHurtNum, wholeNumber>},
        {"up_mp_consume", to<&Row::upMpConsume>},
        {"up_prop_num", to<&Row::upPropNum>},
        {"up_prop_per", to<&Row::upPropPer>},
    };
    return list;
}

Columns<BuffElem> BuffElem::columns() {
    using Row = BuffElem;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"img", to<&Row::img>},
        {"type", to<&Row::type>},
        {"prop_per", to<&Row::propPer>},
        {"reset", to<&Row::reset>},
        {"effect_type", to<&Row::effectType>},
        {"round", to<&Row::round>},
        {"is_play", to<&Row::isPlay>},
        {"sound", to<&Row::sound>},
        {"name", to<&Row::name>},
        {"animation1", to<&Row::animation1>},
        {"animation2", to<&Row::animation2>},
    };
    return list;
}

Columns<NetRatioBuff> NetRatioBuff::columns() {
    using Row = NetRatioBuff;
    // `seid` fills a map, so one row can grant several traits.
    static constexpr Column<Row> list[] = {
        {"ratio", to<&Row::ratio>},
        {"level", to<&Row::level>},
        {"seid", to<&Row::seid>},
    };
    return list;
}

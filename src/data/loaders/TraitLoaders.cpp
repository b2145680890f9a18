#include <algorithm>
#include <span>

#include "data/loaders/TableReader.h"

namespace {

/// A range whose only offset has this x covers a special area, named by a negative count.
struct Marker {
    int x, count;
};
constexpr Marker attackMarkers[] = {{999, -1}, {995, -5}};
constexpr Marker magicMarkers[] = {{996, -4},  {997, -3},  {998, -2},  {993, -6},  {992, -8}, {800, -10},
                                   {801, -11}, {802, -12}, {803, -13}, {804, -14}, {999, -15}};

void fillRanges(RowList<RangeRow>& table, const Json::Value& rows, std::span<const Marker> markers) {
    constexpr size_t most = 100;
    std::vector<RangeRow> ranges;
    for (const Json::Value& cells : rows) {
        if (ranges.size() == most) break;
        RangeRow& row = ranges.emplace_back(readRow<RangeRow>(cells, 0));
        row.count = static_cast<int>(row.offsets.size());
        if (row.count != 1) continue;
        for (const Marker& marker : markers)
            if (row.offsets.front().x == marker.x) row.count = marker.count;
    }
    table.assign(std::move(ranges));
}

}  // namespace

void ChessData::getdicseid() {
    const Json::Value traits = readTable("dic_seid");
    if (traits.isArray()) dic_seid.put(0, {});
    fill(dic_seid, traits, &Seid::id);

    const Json::Value properties = readTable("dic_strengthen_property");
    fill(dic_strengthen_property, properties);
    eachRow(properties, StrengthenProperty::columns(),
            [&](const StrengthenProperty& property, const Json::Value& cells) {
                strengthenQuality[property.id][property.name] = property.quality;
                Seid trait;
                trait.id = 50000 + property.id;
                trait.type = static_cast<int16_t>(property.seType);
                trait.params = cells::list<int16_t>(Cell(cells, "effect"));
                dic_seid.put(trait.id, trait);
            });

    fill(net_seid_add, readTable("net_seid_add"), &SeidType::type);
    for (const auto& [id, trait] : dic_seid) {
        SeidType* type = net_seid_add.row(static_cast<uint16_t>(trait.type));
        if (type && type->paramCount == 0) type->paramCount = static_cast<int>(trait.params.size());
    }
}

void ChessData::getDicSkill() {
    using Row = SkillAttr;
    static constexpr Column<Row> columns[] = {
        {"skid", to<&Row::skillIndex, cells::minusOne>},
        {"imgid", to<&Row::imageIndex, cells::minusOne>},
        {"atkid", [](Row& row, const Cell& cell) { row.setSkillAtkId(cells::minusOne(cell)); }},
        {"mpid", [](Row& row, const Cell& cell) { row.setSkillEffectId(cells::minusOne(cell)); }},
        {"upgradable", to<&Row::upgradable>},
        {"boss_limit", to<&Row::bossLimit>},
        {"object", to<&Row::object>},
        {"mp_consume", to<&Row::mpConsume>},
        {"hit_per", to<&Row::hitPer>},
        {"buff_hit_per", to<&Row::buffHitPer>},
        {"hurt_num", to<&Row::hurtNum>},
        {"power", to<&Row::power>},
        {"skill_type", to<&Row::skillType>},
        {"full_anim", to<&Row::fullAnim>},
        {"seid", to<&Row::seid>},
        {"prop_num", to<&Row::propNum>},
        {"prop_per", to<&Row::propPer>},
        {"seid_round", to<&Row::seidRound>},
        {"mp3", to<&Row::mp3>},
        {"effect", to<&Row::effect>},
        {"delay1", to<&Row::delay1>},
        {"delay2", to<&Row::delay2>},
        {"type", to<&Row::type>},
        {"no_copy", to<&Row::noCopy>},
        {"explain", to<&Row::explain>},
        {"no_cost", to<&Row::noCost>},
        {"times", to<&Row::times>},
        {"skill_cd", to<&Row::skillCd>},
        {"hero_times", to<&Row::heroTimes>},
        {"control_atkid", to<&Row::controlAtkid>},
        {"name", to<&Row::name, cells::shortText<20>>},
        {"info", to<&Row::info, cells::shortText<400>>},
        {"eff_txt", to<&Row::effTxt, cells::shortText<44>>},
        {"animation", to<&Row::animation>},
    };
    fill<Row>(dic_skill, readTable("dic_skill"), columns);
    // Readers take the first three numbers as they are.
    for (Row& skill : dic_skill) skill.animation.resize(std::max<size_t>(skill.animation.size(), 3));
}

void ChessData::getRanges() {
    fillRanges(dic_mp_se, readTable("dic_mp_se"), magicMarkers);
    fillRanges(dic_atk_se, readTable("dic_atk_se"), attackMarkers);
}

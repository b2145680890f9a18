/*
 * Describes how the hero tables fill their rows, from base abilities to enchanting, recruiting and
 * growth. Most cells go straight to a member through `to`; the helpers at the top handle a default
 * of 1, seven columns that share one map, and lists whose empty parts count. The tables have to be
 * matched with care, because some rows store the hero number less one and others keep it as
 * written.
 */
#include "data/rows/HeroRows.h"

#include "data/loaders/TableReader.h"

namespace {

// Only a missing cell gives 1. A cell that exists keeps its number, even 0.
int presentOrOne(const Cell& cell) {
    return cell.exists() ? cell.number() : 1;
}

// The map key is a template argument, so one function body serves seven columns: a "def_up" of 12
// ends up as abilityUp[4] = 12. The entry is written even when the number is 0, so a key that is
// present doesn't mean a gain.
template <int ability>
void addAbility(NetHeroEnchant& row, const Cell& cell) {
    row.abilityUp[ability] = cell.number();
}

/// Number lists between "|", numbered with the empty ones between them.
IntGroups numberedGroups(const Cell& cell) {
    // "1,2||5" gives groups 0 and 2: the empty middle part uses up index 1 but gets no entry. Look
    // groups up by key, since the size of the map is not the number of parts. Empty text gives an
    // empty map.
    IntGroups result;
    std::string_view text = cell.text();
    for (int index = 0; !text.empty(); ++index) {
        // Without another "|", find returns npos, and the minimum turns that into the rest of the
        // text.
        const size_t end = std::min(text.find('|'), text.size());
        if (end > 0) result[index] = ChessData::getSeidData(text.substr(0, end));
        // Skips the part and its separator. The cap matters for the last part, where end + 1 would
        // pass the end of the view, which remove_prefix doesn't allow.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return result;
}

}  // namespace

Columns<ActorAttr> ActorAttr::columns() {
    using Row = ActorAttr;
    // Hero, face and job numbers are stored less one, but qid is kept as written: a hero with
    // "hid" 12 gets heroId 11, while growth listed under that same hero is found with qid 12.
    // imageId has no column and has to be set separately.
    static constexpr Column<Row> list[] = {
        {"hid", to<&Row::heroId, cells::minusOne>},
        {"face_id", to<&Row::faceId, cells::minusOne>},
        {"jobid", to<&Row::jobId, cells::minusOne>},
        {"atk", to<&Row::power>},
        {"def", to<&Row::defence>},
        {"ints", to<&Row::intelligence>},
        {"burst", to<&Row::explosion>},
        {"fortune", to<&Row::fortune>},
        {"level", to<&Row::level>},
        {"hp", to<&Row::hp>},
        {"mp", to<&Row::mp>},
        {"skill", to<&Row::skill>},
        {"qid", to<&Row::qid>},
        {"mp3", to<&Row::mp3>},
        {"quality", to<&Row::quality>},
        {"border_color", to<&Row::borderColor, presentOrOne>},
        {"job_img", to<&Row::jobImg>},
        {"seid", to<&Row::seid>},
        {"name", to<&Row::name, cells::shortText<20>>},
        {"info", to<&Row::info, cells::shortText<400>>},
        {"kill", to<&Row::kill, cells::shortText<400>>},
        {"retreat", to<&Row::retreat, cells::shortText<400>>},
        {"gender", to<&Row::gender>},
        {"hero_grade", to<&Row::heroGrade>},
        {"recruit", to<&Row::recruit>},
    };
    return list;
}

Columns<BustImage> BustImage::columns() {
    using Row = BustImage;
    static constexpr Column<Row> list[] = {
        {"face_id", to<&Row::faceId>},
        {"x", to<&Row::x>},
        {"y", to<&Row::y>},
    };
    return list;
}

Columns<NetHeroEnchant> NetHeroEnchant::columns() {
    using Row = NetHeroEnchant;
    // heroIndex is less one, like ActorAttr::heroId, so the two compare directly. The numbers
    // given to addAbility must stay in step with the key order noted at abilityUp, where
    // intelligence comes before defence.
    static constexpr Column<Row> list[] = {
        {"hid", to<&Row::heroIndex, cells::minusOne>},
        {"plus_lv", to<&Row::plusLevel>},
        {"order", to<&Row::order>},
        {"lv", to<&Row::level>},
        {"hp_up", addAbility<0>},
        {"mp_up", addAbility<1>},
        {"atk_up", addAbility<2>},
        {"ints_up", addAbility<3>},
        {"def_up", addAbility<4>},
        {"burst_up", addAbility<5>},
        {"fortune_up", addAbility<6>},
        {"seid_up", to<&Row::seidUp>},
        {"plus_use", to<&Row::plusUse, cells::goods>},
    };
    return list;
}

Columns<HeroAnimation> HeroAnimation::columns() {
    using Row = HeroAnimation;
    // "hid" is not shifted here, nor in NetHeroList: heroId 5 in this row belongs to the ActorAttr
    // whose heroId is 4.
    static constexpr Column<Row> list[] = {
        {"hid", to<&Row::heroId>},
        {"gender", to<&Row::gender>},
        {"db_name", to<&Row::dbName, cells::shortText<50>>},
    };
    return list;
}

Columns<NetHeroList> NetHeroList::columns() {
    using Row = NetHeroList;
    static constexpr Column<Row> list[] = {
        {"hid", to<&Row::hid>},
        {"good_id", to<&Row::goodsId>},
        {"obtain_method", to<&Row::obtainMethods, numberedGroups>},
    };
    return list;
}

Columns<NetHeroQuality> NetHeroQuality::columns() {
    using Row = NetHeroQuality;
    static constexpr Column<Row> list[] = {
        {"quality", to<&Row::quality>},
        {"call_soul", to<&Row::callSoul>},
        {"rank_soul", to<&Row::rankSoul>},
        {"gold", to<&Row::gold>},
    };
    return list;
}

Columns<NetHeroSkill> NetHeroSkill::columns() {
    using Row = NetHeroSkill;
    // unlockLevels has no column, so it stays empty until other code fills it.
    static constexpr Column<Row> list[] = {
        {"skillid", to<&Row::skillId>},
        {"info", to<&Row::info, cells::shortText<100>>},
    };
    return list;
}

Columns<NetHeroLvUpExp> NetHeroLvUpExp::columns() {
    using Row = NetHeroLvUpExp;
    // Only the step to the next level is a column. totalExp has to be summed from these rows: with
    // steps of 100 and 150 from the lowest level, the third level has a total of 250.
    static constexpr Column<Row> list[] = {
        {"lv", to<&Row::level>},
        {"exp", to<&Row::exp>},
    };
    return list;
}

Columns<GrownAbilityInfo> GrownAbilityInfo::columns() {
    using Row = GrownAbilityInfo;
    // The gains are float members, so fractions per level can be kept. A row belongs to a pair of
    // hid and quality, and hid is compared with ActorAttr::qid, not with the shifted heroId.
    static constexpr Column<Row> list[] = {
        {"hid", to<&Row::hid>},         {"quality", to<&Row::quality>}, {"atk", to<&Row::atk>},
        {"ints", to<&Row::ints>},       {"def", to<&Row::def>},         {"burst", to<&Row::burst>},
        {"fortune", to<&Row::fortune>}, {"hp_up", to<&Row::hpUp>},      {"mp_up", to<&Row::mpUp>},
    };
    return list;
}

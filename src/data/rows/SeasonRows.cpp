/*
 * Maps the keys of the season war's tables to row fields, one static list per row type. An entry
 * with a second argument sends the cell through that reader; the others leave the conversion to
 * `to`. Two types also carry their place in the file, which has no key and comes through
 * `setPosition()` instead.
 */
#include "data/rows/SeasonRows.h"

#include "data/loaders/TableReader.h"

Columns<SeasonWarInfo> SeasonWarInfo::columns() {
    using Row = SeasonWarInfo;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"n_warid", to<&Row::warId>},
        {"name", to<&Row::name, cells::ifText>},
        {"map", to<&Row::mapNumber>},
        {"number_limit", to<&Row::numberLimit>},
        {"scenes", to<&Row::scenes, cells::pieces<'&'>>},
    };
    return list;
}

Columns<SeasonWarUp> SeasonWarUp::columns() {
    using Row = SeasonWarUp;
    // No key fills `id`: `setPosition()` derives it from the row's place, so place 0 gives id 1,
    // and moving a row changes its id.
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId, cells::ifInteger>},
        {"type", to<&Row::type, cells::ifInteger>},
        {"condition", to<&Row::condition>},
        {"property", to<&Row::property>},
        {"seid_soldier", to<&Row::seidSoldier>},
        {"seid_elite", to<&Row::seidElite>},
        {"seid_boss", to<&Row::seidBoss>},
        {"boss_skill", to<&Row::bossSkill, cells::pairs>},
        {"war_condition", to<&Row::warCondition, cells::numberSet>},
    };
    return list;
}

Columns<SeasonScoreRench> SeasonScoreRench::columns() {
    using Row = SeasonScoreRench;
    // `SeasonScoreRank` is the same type, so a change to these keys reaches both. Goods 1001 with
    // count 5 at index 0 are stored as {0: {0: 1001, 1: 5}}.
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"season", to<&Row::season>},
        {"score", to<&Row::score>},
        {"name", to<&Row::name, cells::ifText>},
        {"itemid", to<&Row::rewardPairs, cells::pairs>},
    };
    return list;
}

Columns<SeasonScoreTxt> SeasonScoreTxt::columns() {
    using Row = SeasonScoreTxt;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"season", to<&Row::season>},
        {"type", to<&Row::type>},
        {"txt", to<&Row::txt, cells::ifText>},
    };
    return list;
}

Columns<SeasonStandCity> SeasonStandCity::columns() {
    using Row = SeasonStandCity;
    // `rowIndex` has no key either; unlike the id of SeasonWarUp it counts from 0.
    static constexpr Column<Row> list[] = {
        {"seasonid", to<&Row::seasonId>},
        {"mapimg", to<&Row::mapImg>},
        {"type", to<&Row::type>},
        {"x", to<&Row::x>},
        {"y", to<&Row::y>},
        {"z", to<&Row::z>},
        {"img", to<&Row::img>},
    };
    return list;
}

/*
 * Describes how the tables of job classes, jobs, class match-ups and terrains fill their rows.
 * Job, class and terrain numbers are stored less one in their own tables, while the match-up table
 * keeps class numbers as written, so a lookup across them needs the shift. One helper turns a
 * terrain's list of gains into a map keyed by ability number.
 */
#include "data/rows/JobRows.h"

#include "data/loaders/TableReader.h"

namespace {

/// Ability 900 + position → gain.
IntMap terrainGains(const Cell& cell) {
    // Gains of 110, 90 and 100 become {900: 110, 901: 90, 902: 100}. The key comes from the place
    // in the list alone, so leaving a number out would move all later gains to the wrong ability.
    IntMap result;
    NumberList gains(cell.text());
    int ability = 900;
    // `gain` is read only after next() has succeeded; a cell without numbers gives an empty map.
    for (int gain; gains.next(gain);) result[ability++] = gain;
    return result;
}

}  // namespace

Columns<JobClass> JobClass::columns() {
    using Row = JobClass;
    // firstJob is shifted and jobCount is not: "jobid" 4 with "cval" 3 means the stored jobs 3, 4
    // and 5.
    static constexpr Column<Row> list[] = {
        {"cid", to<&Row::classId, cells::minusOne>},
        {"cval", to<&Row::jobCount>},
        {"jobid", to<&Row::firstJob, cells::minusOne>},
        {"name", to<&Row::name, cells::shortText<20>>},
        {"atk_music", to<&Row::atkMusic>},
        {"job_type", to<&Row::jobType>},
    };
    return list;
}

Columns<JobAttr> JobAttr::columns() {
    using Row = JobAttr;
    // jobId is shifted the same way as JobClass::firstJob, so the two compare directly. atkId is
    // shifted too, but imageId is not.
    static constexpr Column<Row> list[] = {
        {"jobid", to<&Row::jobId, cells::minusOne>},
        {"atkid", to<&Row::atkId, cells::minusOne>},
        {"imgid", to<&Row::imageId>},
        {"seid", to<&Row::seids>},
        {"move", to<&Row::move>},
        {"music", to<&Row::music>},
        {"spe", to<&Row::spe>},
        {"name", to<&Row::name, cells::shortText<20>>},
        {"info", to<&Row::info, cells::shortText<400>>},
        {"changejob_imgid", to<&Row::changejobImgid>},
        {"effect", to<&Row::effect>},
        {"is_robot", to<&Row::isRobot>},
        {"city_war", to<&Row::cityWar>},
    };
    return list;
}

Columns<JobPk> JobPk::columns() {
    using Row = JobPk;
    // Both classes stay as written: the class with classId 4 is found here as 5. Add one before
    // comparing.
    static constexpr Column<Row> list[] = {
        {"cid", to<&Row::attackerClass>},
        {"cidpk", to<&Row::defenderClass>},
        {"hart", to<&Row::percent>},
    };
    return list;
}

Columns<LandAttr> LandAttr::columns() {
    using Row = LandAttr;
    static constexpr Column<Row> list[] = {
        {"mapid", to<&Row::mapId, cells::minusOne>},
        {"name", to<&Row::name, cells::shortText<18>>},
        {"atk_up", to<&Row::atkUp, terrainGains>},
        {"music", to<&Row::music>},
        {"type", to<&Row::type>},
        {"seid", to<&Row::seids>},
    };
    return list;
}

Columns<NetJobInfo> NetJobInfo::columns() {
    using Row = NetJobInfo;
    // The table's columns don't include the id; it has to come from setPosition and is 0 until
    // then.
    static constexpr Column<Row> list[] = {
        {"skill", to<&Row::skills>},
        {"job_info", to<&Row::jobInfo, cells::shortText<400>>},
    };
    return list;
}

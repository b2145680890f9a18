#include "data/rows/ClanRows.h"

#include "data/loaders/TableReader.h"

namespace {

Json::Value copy(const Cell& cell) {
    return cell.copy();
}

}  // namespace

Columns<NetGensUp> NetGensUp::columns() {
    using Row = NetGensUp;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},         {"level", to<&Row::level>}, {"member", to<&Row::member>},
        {"active", to<&Row::active>}, {"build", to<&Row::build>},
    };
    return list;
}

Columns<NetGensBuild> NetGensBuild::columns() {
    using Row = NetGensBuild;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"img", to<&Row::img>},
        {"cost_tpye", to<&Row::costType>},
        {"cost", to<&Row::cost>},
        {"active", to<&Row::active>},
        {"build", to<&Row::build>},
        {"rate", to<&Row::rate>},
        {"info", to<&Row::info, cells::ifText>},
    };
    return list;
}

Columns<NetActiveTask> NetActiveTask::columns() {
    using Row = NetActiveTask;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},         {"active_type", to<&Row::activeType>},
        {"warid", to<&Row::warId>},   {"condition", to<&Row::condition>},
        {"active", to<&Row::active>}, {"itemid", to<&Row::rewardGoods, cells::goods>},
        {"img", to<&Row::img>},       {"explain", to<&Row::explain>},
        {"name", to<&Row::name>},
    };
    return list;
}

Columns<NetArmyType> NetArmyType::columns() {
    using Row = NetArmyType;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"img", to<&Row::img>},
        {"lien", to<&Row::lien>},
        {"name", to<&Row::name, cells::ifText>},
    };
    return list;
}

Columns<NetArmyList> NetArmyList::columns() {
    using Row = NetArmyList;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"armyid", to<&Row::armyId>},
        {"x", to<&Row::x>},
        {"y", to<&Row::y>},
        {"job", to<&Row::job>},
        {"seid", to<&Row::seid>},
        {"plan", to<&Row::plan>},
        {"lv_max", to<&Row::lvMax>},
        {"info", to<&Row::info, cells::ifText>},
        {"lock", to<&Row::lock>},
        {"cost", to<&Row::cost, cells::goods>},
        {"effe_up", to<&Row::effeUp>},
    };
    return list;
}

Columns<LevyChest> LevyChest::columns() {
    using Row = LevyChest;
    static constexpr Column<Row> list[] = {
        {"id", to<&Row::id>},
        {"warid", to<&Row::warId>},
        {"levy", to<&Row::levy>},
        {"describe", to<&Row::describe>},
        {"itemid", to<&Row::rewardGoods, cells::goods>},
    };
    return list;
}

Columns<HeroCallData> HeroCallData::columns() {
    using Row = HeroCallData;
    static constexpr Column<Row> list[] = {
        {"mapid", to<&Row::mapId, cells::ifInteger>},
        {"heroID", to<&Row::heroList, copy>},
    };
    return list;
}

#include "data/rows/WarTables.h"

Json::Value ChessData::getWars(const char* name) {
    const WarTable& table = WarTable::find(name);
    Json::Value rows = readTable(name);
    int position = -1;
    for (const Json::Value& cells : rows) {
        ++position;
        if (!cells.isObject()) continue;
        NetWarInfo& war = wars_.emplace_back(readRow(cells, position, table.columns));
        war.battleMode = table.battleMode;
        war.stageKind = table.stageKind;
        if (table.mapId) war.mapId = table.mapId;
        warMap.put(war.warId, &war);
        switch (table.listed) {
            case WarTable::Listed::No:
                break;
            case WarTable::Listed::Yes:
                mapWarIndex[war.mapId][war.warId] = 1;
                break;
            case WarTable::Listed::ByPosition:
                mapWarIndex[war.mapId][war.warId] = position;
                break;
            case WarTable::Listed::ByPositionInMode:
                mapWarIndex[war.battleMode][war.warId] = position;
                break;
        }
    }
    return rows;
}

void ChessData::getNetMapCityWar() {
    fill(net_map_city_name, readTable("net_map_city_name"), &NetMapName::mapId);
    const size_t first = wars_.size();
    const Json::Value rows = getWars("net_map_city_war");
    for (size_t i = first; i < wars_.size(); ++i) cityWarMap.put(wars_[i].warId, &wars_[i]);
    eachRow(rows, NetCityPVPWar::columns(), [&](NetCityPVPWar row, const Json::Value& cells) {
        const int id = row.warId;
        if (Cell(cells, "model").number() != 0) cityPVPWarMap.put(id, std::move(row));
    });
}

void ChessData::getNetMapChest() {
    eachRow(readTable("net_chest"), NetMapChest::columns(), [&](NetMapChest row, const Json::Value&) {
        const int map = row.mapId, star = row.star;
        chestByMap.put(map, &net_chest.require(map).put(star, std::move(row)));
    });
}

void ChessData::getMapWeather() {
    for (const Json::Value& cells : readTable("map_weather")) {
        if (!cells.isObject()) continue;
        IntMap& weather = map_weather[Cell(cells, "id").number()];
        for (int i = 0; i < 5; ++i) weather[i] = Cell(cells, std::to_string(i + 1)).number();
    }
}

void ChessData::getDailyWars() {
    eachRow(readTable("net_daily"), DailyWar::columns(), [&](DailyWar row, const Json::Value&) {
        int position = 0;
        for (const auto& [id, war] : warMap)
            if (war->mapId == row.mapId) row.wars[position++] = id;
        const int map = row.mapId;
        net_daily.put(map, std::move(row));
    });
}

void ChessData::getChapterMap() {
    eachRow(readTable("net_bbwy_map"), BBWYMap::columns(), [&](BBWYMap row, const Json::Value&) {
        const int map = row.mapId;
        bbwyCells[row.mapXy][map] = 1;
        net_bbwy_map.put(map, std::move(row));
    });
}

void ChessData::getProvingWars() {
    const Json::Value rows = getWars("net_proving_war");
    fill(net_proving_war, rows, &GJSLWarInfo::warId);
    eachRow(rows, GJSLWarInfo::columns(), [&](const GJSLWarInfo& row, const Json::Value&) {
        const GJSLFloor* floor = net_proving_list.row(row.listId);
        warMap.row(row.warId)->numberLimit = floor ? floor->numberLimit : 0;
        if (!floor) return;
        provingWars[floor->provingId][floor->id][row.floor] = row.warId;
        NetWarHero& heroes = net_war_hero.require(row.warId);
        heroes.fixHid = floor->fixHid;
        heroes.avoidHid = floor->avoidHid;
        heroes.allowHid = floor->allowHid;
    });
}

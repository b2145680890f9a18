/*
 * Loads the game servers into partitions, keyed by game and server id. The channel in funConst
 * chooses both the table and the columns, so the configuration must be loaded first.
 */
#include "data/ServerPartition.h"

#include "data/FunctionConst.h"
#include "data/loaders/TableReader.h"

Columns<ServerPartition> ServerPartition::columns() {
    using Row = ServerPartition;
    // Order matters at the end: ServerJsonData cuts the last two columns by position, which leaves
    // 8 of 10.
    static constexpr Column<Row> list[] = {
        {"gameID", to<&Row::gameId>},
        {"serverID", to<&Row::serverId>},
        {"name", to<&Row::name>},
        {"appAddress", to<&Row::appAddress>},
        {"appId", to<&Row::appId>},
        {"appkey", to<&Row::appKey>},
        {"orvel", to<&Row::orvel>},
        {"brastovin", to<&Row::brastovin>},
        {"huawei", to<&Row::huawei, cells::ifText>},
        {"quick", to<&Row::quick, cells::ifText>},
    };
    return list;
}

void ChessData::ServerJsonData() {
    // A nonzero channel number takes precedence over the google channel and keeps all columns.
    const bool numbered = funConst->getChannelID() != 0;
    const bool google = !numbered && funConst->isGoogleChannel();
    Columns<ServerPartition> columns = ServerPartition::columns();
    if (google) columns = columns.first(columns.size() - 2);  // without the addresses of other channels
    fill(partitions, readTable(numbered || google ? "fenfu" : "fenfuGF"), &ServerPartition::gameId,
         &ServerPartition::serverId, columns);
}

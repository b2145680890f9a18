// What the login keeps in the table store: the game servers and the notice board.
#pragma once
#include <string>

#include "data/rows/RowTables.h"

/// One game server.
struct ServerPartition {
    int gameId = 0;
    int serverId = 0;
    std::string name;
    std::string appAddress;  // a request goes to this address followed by its name
    std::string appId;
    std::string appKey;
    std::string orvel;  // payment notifications of the channels
    std::string brastovin;
    std::string huawei;
    std::string quick;
    static Columns<ServerPartition> columns();
};

/// The header of the notice board, or one of its entries.
struct NetNoticeInfo {
    std::string title;
    std::string content;
    int kind = 0;  // 0: one text, 1: a list of entries
    std::string topic;
    std::string info;
};

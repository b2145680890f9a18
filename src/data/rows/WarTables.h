// The tables that hold wars. They differ in their keys and in what they fix for all their wars.
#pragma once
#include <span>

#include "data/loaders/TableReader.h"

struct WarTable {
    /// What mapWarIndex says of the table's wars: nothing, 1, or their position, by their map or by their
    /// mode.
    enum class Listed { No, Yes, ByPosition, ByPositionInMode };

    std::string_view name;
    int battleMode;
    int mapId;  // 0: the row's own, if the table has one
    int stageKind;
    Listed listed;
    Columns<NetWarInfo> columns;

    static std::span<const WarTable> all();
    static const WarTable& find(std::string_view name);
};

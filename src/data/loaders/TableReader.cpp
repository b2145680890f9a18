#include "data/loaders/TableReader.h"

#include "base/ChessFile.h"
#include "base/JsonRead.h"

Json::Value readTable(const std::string& name) {
    Json::Value rows;
    if (!readJson(ChessFile::read(("json/" + name + ".json").c_str(), 0, 0), rows) || !rows.isArray())
        return {};
    return rows;
}

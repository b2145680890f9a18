/*
 * Reads the constants of the data set into the object behind modConst, leaving fields alone when
 * their file or value cannot be used.
 */
#include "data/ModConst.h"

#include "base/ChessFile.h"
#include "base/JsonRead.h"

ModConst* modConst = nullptr;

void ModConst::loadConfig() {
    Json::Value rows;
    if (readJson(ChessFile::read("json/const.json", 0, 0), rows) && rows.isArray()) {
        for (const Json::Value& row : rows) {
            if (!row.isObject()) continue;
            const Json::Value &id = row["ServerConfig"], &guide = row["GuideSwitch"],
                              &tourist = row["TouristOpen"];
            // Rows are taken in order, so the last one with a valid value wins.
            if (id.type() == Json::intValue && id.isInt()) gameId = id.asInt();
            if (guide.isBool()) guideSwitch = guide.asBool();
            if (tourist.isBool()) touristOpen = tourist.asBool();
        }
    }
    // Only the first row counts. An empty array resets gameConfig to null, while an unreadable
    // file keeps the old value.
    if (readJson(ChessFile::read("json/gameconfig.json", 0, 0), rows) && rows.isArray())
        gameConfig = rows.empty() ? Json::Value() : rows[0];
}

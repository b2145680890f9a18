/*
 * Saves the option flags as an array with one object, whose members are named by index, and reads
 * them back into history, which must exist.
 */
#include "model/state/SettingFlags.h"

#include <json/json.h>

#include "base/SavedJson.h"
#include "model/state/History.h"

static constexpr const char* kFileName = "setting_flag.dat";

// Saved values follow the index, so renumbering the settings would hand them each other's values.
static std::string flagKey(size_t index) {
    return "setting_flag" + std::to_string(index);
}

void saveSettingFlag() {
    Json::Value flags(Json::objectValue);
    for (size_t i = 0; i < history->settingFlags.size(); i++) flags[flagKey(i)] = history->settingFlags[i];
    Json::Value rows(Json::arrayValue);
    rows.append(flags);
    writeSavedJson(kFileName, rows);
}

void loadSettingFlag() {
    // Holds when no array can be read; the other flags then keep their values.
    history->settingFlags[SettingFlag::BattleSpeed] = 0;
    Json::Value rows;
    if (!readSavedJson(kFileName, rows) || !rows.isArray()) return;
    for (const Json::Value& row : rows) {
        if (!row.isObject()) continue;
        for (size_t i = 0; i < history->settingFlags.size(); i++) {
            const Json::Value& flag = row[flagKey(i)];
            history->settingFlags[i] = static_cast<int8_t>(flag.isInt() ? flag.asInt() : 0);
        }
    }
}

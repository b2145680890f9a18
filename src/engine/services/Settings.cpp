/*
 * Keeps texts by key in a map in front of one JSON file. The first access fills the map through
 * `load`, and each set changes the map and rewrites the whole file from it.
 */
#include "engine/services/Settings.h"

#include <json/json.h>

#include <charconv>

#include "engine/services/Files.h"

namespace engine {

static std::string settingsPath() {
    return files().writableDirectory() + "settings.json";
}

Settings& settings() {
    static Settings store;
    return store;
}

void Settings::load() {
    if (loaded_) return;
    // Set before reading, so a missing or damaged file gives an empty store and isn't tried again
    // until `reload`.
    loaded_ = true;
    values_.clear();
    const std::string text = files().read(settingsPath());
    Json::Value root;
    try {
        if (!Json::Reader().parse(text, root, false) || !root.isObject()) return;
    } catch (const std::exception&) {
        return;  // the library throws on texts nested too deeply
    }
    for (const std::string& key : root.getMemberNames())
        if (root[key].isString()) values_[key] = root[key].asString();
}

void Settings::reload() {
    loaded_ = false;
}

std::string Settings::getText(const std::string& key, const std::string& fallback) {
    load();
    const auto found = values_.find(key);
    return found == values_.end() ? fallback : found->second;
}

// The whole text must be a number that fits an int: "12" gives 12, while "12px", an unset key's
// empty text and "99999999999" give the fallback.
int Settings::getInt(const std::string& key, int fallback) {
    const std::string text = getText(key);
    int value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? value : fallback;
}

bool Settings::setInt(const std::string& key, int value) {
    return setText(key, std::to_string(value));
}

bool Settings::setText(const std::string& key, const std::string& value) {
    // The stored values must be in the map first, or the write below would drop them from the
    // file.
    load();
    values_[key] = value;
    Json::Value root(Json::objectValue);
    for (const auto& [name, text] : values_) root[name] = text;
    return files().write(settingsPath(), Json::FastWriter().write(root));
}

}  // namespace engine

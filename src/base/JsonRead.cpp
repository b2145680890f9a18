/*
 * Wraps the JSON library so that a failed parse ends in false and null rather than an exception.
 */
#include "base/JsonRead.h"

#include <memory>

bool readJson(std::string_view text, Json::Value& value) {
    // Built once, at the first call, and shared by later ones.
    static const Json::CharReaderBuilder builder = [] {
        Json::CharReaderBuilder settings;
        settings["collectComments"] = false;
        return settings;
    }();
    value = Json::Value();
    try {
        const std::unique_ptr<Json::CharReader> reader(builder.newCharReader());
        if (reader->parse(text.data(), text.data() + text.size(), &value, nullptr)) return true;
    } catch (const std::exception&) {
        // The library throws on texts nested too deeply.
    }
    // A failed parse may have filled in part of the document.
    value = Json::Value();
    return false;
}

std::string oneLineJson(const Json::Value& value) {
    Json::FastWriter writer;
    writer.omitEndingLineFeed();
    return writer.write(value);
}

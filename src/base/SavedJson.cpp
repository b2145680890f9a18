/*
 * Stores a JSON document as Base64 text and reads it back, logging a failed write.
 */
#include "base/SavedJson.h"

#include "base/ChessFile.h"
#include "base/JsonRead.h"
#include "engine/services/Base64.h"
#include "engine/services/Log.h"

bool readSavedJson(const char* name, Json::Value& document) {
    const std::string stored = ChessFile::read(name, 1, 0);
    readJson(engine::base64Decode(stored), document);
    // The parse result doesn't count here: damaged text still gives true, while an empty text
    // gives false.
    return !stored.empty();
}

bool writeSavedJson(const char* name, const Json::Value& document) {
    const std::string text = engine::base64Encode(Json::FastWriter().write(document));
    const bool written = ChessWriteFile(name, text.data(), static_cast<int>(text.size()));
    if (!written) engine::log("cannot save %s", name);
    return written;
}

#include "net/ServerReply.h"

#include <algorithm>
#include <array>

#include "base/JsonRead.h"
#include "base/TeskMD5.h"
#include "engine/services/Log.h"
#include "net/DoneAbove.h"

namespace {

constexpr std::string_view kResult = R"({"result":)";
// The open id of a guest is all that a login needs.
constexpr std::array<std::string_view, 6> kSecrets{"gameToken", "game_sign", "WXAPI_KEY",
                                                   "AppKey",    "password",  "openid"};

/// The end of the JSON value at a place, or of the text when it is cut off.
size_t endOfValue(std::string_view text, size_t at) {
    int depth = 0;
    for (bool quoted = false; at < text.size(); ++at) {
        const char c = text[at];
        if (quoted) {
            if (c == '\\') ++at;
            if (c == '"') quoted = false;
        } else if (c == '"') {
            quoted = true;
        } else if (c == '{' || c == '[') {
            ++depth;
        } else if (c == '}' || c == ']' || c == ',') {
            if (depth == 0) return at;
            if (c != ',') --depth;
        }
    }
    return text.size();
}

}  // namespace

bool isGenuineReply(std::string_view body) {
    Json::Value reply;
    if (!readJson(body, reply) || memberOf(reply, "result").isNull()) return true;
    const Json::Value &result = reply["result"], &signature = memberOf(result, "validate");
    // Of several results the last one counts, but the first is signed.
    if (!signature.isString() || !body.starts_with(kResult) ||
        static_cast<size_t>(result.getOffsetStart()) != kResult.size())
        return false;
    const std::string_view text =
        body.substr(kResult.size(), static_cast<size_t>(result.getOffsetLimit()) - kResult.size());
    const std::string end = R"("validate":")" + signature.asString() + "\"}";
    // The server signed the result as it stood before it put a comma and its signature at the end.
    return text.ends_with(end) &&
           signature.asString() ==
               TeskMD5().ToMD5(std::string(text.substr(0, text.size() - end.size() - 1)) + '}');
}

bool checkReply(std::string_view body) {
    if (isGenuineReply(body)) return true;
    showForgedReply();
    return false;
}

Json::Value readReply(std::string_view body) {
    Json::Value reply;
    return readJson(body, reply) && reply.isObject() && !reply.empty() ? reply : Json::Value();
}

bool asksForRetry(const Json::Value& reply) {
    constexpr int kConnectionLost = 124;
    const Json::Value& code = memberOf(reply, "code");
    return code.isInt() && code.asInt() == kConnectionLost;
}

std::string withoutSecrets(std::string_view body) {
    std::string text;
    size_t copied = 0;
    for (size_t quote = body.find('"'); quote != body.npos; quote = body.find('"', quote + 1)) {
        const std::string_view rest = body.substr(quote + 1);
        const auto* const name = std::find_if(kSecrets.begin(), kSecrets.end(), [&](std::string_view secret) {
            return rest.starts_with(secret) && rest.substr(secret.size()).starts_with('"');
        });
        if (name == kSecrets.end()) continue;
        const size_t colon = body.find_first_not_of(" \t\r\n", quote + name->size() + 2);
        if (colon == body.npos || body[colon] != ':') continue;
        text.append(body.substr(copied, colon + 1 - copied)) += "\"***\"";
        copied = endOfValue(body, colon + 1);
        quote = copied - 1;
    }
    return text.append(body.substr(copied));
}

void logReply(int status, std::string_view body) {
    engine::log("code = %d, resData = %s", status, withoutSecrets(body).c_str());
}

/*
 * Keeps one set of values for the whole program. It is empty until a load succeeds, so load has to
 * run before the first signature is made.
 */
#include "base/Security.h"

#include "base/JsonRead.h"

namespace {

Security current;

// The type is tested first, because asString would also turn a number into text.
bool isText(const Json::Value& value, size_t size) {
    return value.isString() && value.asString().size() == size;
}

}  // namespace

const Security& Security::values() {
    return current;
}

bool Security::load(std::string_view json) {
    Json::Value root;
    if (!readJson(json, root) || !root.isObject()) return false;

    // A member that is missing becomes null here and fails the tests below.
    const Json::Value &prefix = root["signingPrefix"], &keys = root["codeKeys"], &step = root["keyStep"];
    if (!isText(prefix, 7) || !keys.isArray() || keys.size() != 2 || !isText(keys[0], 16) ||
        !isText(keys[1], 16) || !step.isUInt() || step.asUInt() > 255)
        return false;
    // Assigned after all the checks, so that a failed load keeps the former values.
    current = {
        prefix.asString(), {keys[0].asString(), keys[1].asString()}, static_cast<uint8_t>(step.asUInt())};
    return true;
}

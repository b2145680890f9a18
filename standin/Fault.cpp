#include "standin/Fault.h"

#include <climits>
#include <map>
#include <stdexcept>
#include <string>

#include "standin/world/Chance.h"

namespace {

Json::Value ofAnotherType(const Json::Value& value, Chance& chance) {
    const Json::Value others[] = {Json::nullValue, 7, 0.5, true, "七", Json::arrayValue, Json::objectValue};
    for (;;)
        if (const Json::Value& other = chance.oneOf(others); other.type() != value.type()) return other;
}

Json::Value absurdFor(const Json::Value& value, Chance& chance) {
    const Json::Value numbers[] = {0, -1, 987654, INT_MAX, INT_MIN, Json::Int64(1) << 40};
    const Json::Value texts[] = {"", "%s%n%d", "-1&&|,", std::string(300, 'W')};
    if (value.isString()) return chance.oneOf(texts);
    return value.isNumeric() ? chance.oneOf(numbers) : Json::Value(value.type());
}

/// Each member and element is spoilt with a chance, else looked into.
void garbleInside(Json::Value& value, int percent, Chance& chance) {
    if (!value.isObject() && !value.isArray()) return;
    Json::Value kept(value.type());
    for (auto part = value.begin(); part != value.end(); ++part) {
        // Lists and objects are spared more often, or little of what they hold would ever be met.
        const bool holdsMore = part->isObject() || part->isArray();
        std::string name = part.name();
        if (!chance.percent(holdsMore ? percent / 3 : percent)) {
            garbleInside(*part, percent, chance);
        } else if (const int harm = chance.below(4); harm == 0) {
            continue;
        } else if (harm == 1) {
            *part = ofAnotherType(*part, chance);
        } else if (harm == 2 && !name.empty() && std::isdigit(static_cast<unsigned char>(name[0]))) {
            name = "987654";  // a member named by an id
        } else {
            *part = absurdFor(*part, chance);
        }
        (value.isArray() ? kept[kept.size()] : kept[name]) = std::move(*part);
    }
    value = std::move(kept);
}

}  // namespace

Fault Fault::parse(std::string_view text) {
    static const std::map<std::string_view, Kind> kinds{
        {"close", CloseConnection}, {"refuse", Refuse}, {"late", AnswerLate}, {"forged", SignWrongly},
        {"broken", BreakJson},      {"empty", Empty},   {"garble", Garble},   {"lost", LoseAnswer}};
    const size_t sign = text.find('=');
    const auto found = kinds.find(text.substr(0, sign));
    if (found == kinds.end()) throw std::runtime_error("unknown kind of fault " + std::string(text));
    return {found->second, sign == text.npos ? 0 : std::atoi(std::string(text.substr(sign + 1)).c_str())};
}

Json::Value garbled(Json::Value result, int seed) {
    Chance chance(static_cast<unsigned>(seed));
    garbleInside(result, chance.between(10, 50), chance);
    return result;
}

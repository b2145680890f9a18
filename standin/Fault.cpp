/*
 * Turns the words for a fault into a value and back, draws mishaps for requests, and spoils JSON
 * results. The mishaps and the spoiling each draw from a Chance of their own, seeded from their
 * arguments, so they take nothing from the world's chance. A drawn garbling carries its seed as
 * the fault's number, which later goes to the function that spoils the result.
 */
#include "standin/Fault.h"

#include <algorithm>
#include <climits>
#include <stdexcept>
#include <string>

#include "standin/world/Chance.h"

namespace {

/// In the order of Fault::Kind.
constexpr std::string_view kFaultNames[] = {"close",  "refuse", "lost",   "late",    "forged",
                                            "broken", "empty",  "garble", "unknown", "gateway"};

// Draws until the type differs. Each of the seven samples has another type, so at most one of them
// is unfit.
Json::Value ofAnotherType(const Json::Value& value, Chance& chance) {
    const Json::Value others[] = {Json::nullValue, 7, 0.5, true, "七", Json::arrayValue, Json::objectValue};
    for (;;)
        if (const Json::Value& other = chance.oneOf(others); other.type() != value.type()) return other;
}

Json::Value absurdFor(const Json::Value& value, Chance& chance) {
    const Json::Value numbers[] = {0, -1, 987654, INT_MAX, INT_MIN, Json::Int64(1) << 40};
    const Json::Value texts[] = {"", "%s%n%d", "-1&&|,", std::string(300, 'W')};
    if (value.isString()) return chance.oneOf(texts);
    // What is neither text nor number becomes the default of its type: true turns into false, a
    // filled list into an empty one.
    return value.isNumeric() ? chance.oneOf(numbers) : Json::Value(value.type());
}

/// Each member and element is spoilt with a chance, else looked into.
void garbleInside(Json::Value& value, int percent, Chance& chance) {
    if (!value.isObject() && !value.isArray()) return;
    // The copy is built anew, so dropping or renaming a part doesn't disturb the loop; later
    // elements of a list move up.
    Json::Value kept(value.type());
    for (auto part = value.begin(); part != value.end(); ++part) {
        // Lists and objects are spared more often, or little of what they hold would ever be met.
        const bool holdsMore = part->isObject() || part->isArray();
        // Empty for the elements of a list, which therefore can't be renamed below.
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
    const size_t sign = text.find('=');
    const auto found = std::ranges::find(kFaultNames, text.substr(0, sign));
    if (found == std::end(kFaultNames))
        throw std::runtime_error("unknown kind of fault " + std::string(text));
    // The position among the names is the kind: "garble=42" is found at index 7, which is Garble,
    // with number 42. Without a sign the number is 0.
    return {static_cast<Kind>(found - kFaultNames),
            sign == text.npos ? 0 : std::atoi(std::string(text.substr(sign + 1)).c_str())};
}

std::string Fault::text() const {
    return std::string(kFaultNames[kind]) + (number != 0 ? '=' + std::to_string(number) : "");
}

std::optional<Fault> Mishaps::faultOf(std::string_view request, int time) const {
    // Not the forged ones, after which the game only ends, nor the late ones, which cost real seconds.
    constexpr Fault::Kind kKinds[] = {Fault::Garble,          Fault::Garble,         Fault::Garble,
                                      Fault::Garble,          Fault::Garble,         Fault::Refuse,
                                      Fault::Refuse,          Fault::Empty,          Fault::LoseAnswer,
                                      Fault::CloseConnection, Fault::UnknownRequest, Fault::BadGateway};
    constexpr unsigned kPrime = 1000003;
    unsigned mixed = static_cast<unsigned>(seed) * kPrime + static_cast<unsigned>(time);
    // Unsigned arithmetic wraps round, so a name of any length gives a seed.
    for (const char letter : request) mixed = mixed * kPrime + static_cast<unsigned char>(letter);
    Chance chance(mixed);
    if (!chance.percent(percent)) return {};
    const Fault::Kind kind = chance.percent(2) ? Fault::BreakJson : chance.oneOf(kKinds);
    // A garbled address would send all later requests elsewhere.
    if (kind == Fault::Garble && request == "getServerList") return Fault::Empty;
    // With the seed drawn here, the fault's text is enough to bring about the same garbling again.
    return Fault(kind, kind == Fault::Garble ? chance.below(1000000) : 0);
}

Json::Value garbled(Json::Value result, int seed) {
    Chance chance(static_cast<unsigned>(seed));
    // How much is spoilt also follows from the seed: one percentage between the bounds for the
    // whole result.
    garbleInside(result, chance.between(10, 50), chance);
    return result;
}

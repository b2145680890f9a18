#include "host/play/Lacks.h"

#include <algorithm>

#include "engine/services/Missing.h"
#include "host/play/Words.h"

namespace host {

/// What the game asks for only to learn whether it is there.
static std::vector<std::string> probedOnPurpose() {
    return {
        // A figure need not have every colour or promotion.
        "img/UnitS/*_2_*", "img/UnitS/*_3_*", "img/UnitS/*_4_*",
        "img/UnitS/*_5_*", "img/UnitS/*_6_*", "img/UnitS/*_7_*",
    };
}

Lacks::Lacks() : allowed_(probedOnPurpose()) {
    engine::setMissingListener([this](const char* kind, const std::string& name) {
        const auto covers = [&name](const std::string& pattern) { return fitsPath(name, pattern); };
        if (std::ranges::none_of(allowed_, covers)) firstPlaces_.emplace(kind + (' ' + name), place);
    });
}

Lacks::~Lacks() {
    engine::setMissingListener({});
}

std::string Lacks::report() const {
    std::string lines;
    for (const auto& [what, where] : firstPlaces_) lines += where + ": the game found no " + what + '\n';
    return lines;
}

}  // namespace host

// The values that the game server and the maker of the data files share with the game ("security.json").
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

struct Security {
    std::string signingPrefix;            // in front of every signed text
    std::array<std::string, 2> codeKeys;  // of the data files
    uint8_t keyStep = 0;                  // what each pass over such a key adds to it

    /// Takes the values from JSON text, before the first file or request that needs them. False, and nothing
    /// changed, unless all are there and of their sizes.
    static bool load(std::string_view json);
    static const Security& values();
};

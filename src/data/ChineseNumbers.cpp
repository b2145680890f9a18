/*
 * Turns integers into digits or into texts looked up through LL. Both functions hand small or
 * out-of-range values to IntToString and otherwise return a pointer into storage that is used
 * again.
 */
#include "data/ChineseNumbers.h"

#include <string>

#include "base/NumberText.h"
#include "data/TextLookup.h"

const char* IntToStringEx(int v) {
    if (v < 100000) return IntToString(v);
    // The division drops the remainder: 123456 gives 12 and the unit.
    return keepIntegerText(std::to_string(v / 10000) + LL("cnwan"));
}

const char* IntToCN(int v) {
    struct Place {
        int size;
        const char* unit;
    };
    static constexpr Place places[] = {
        {10000, "cnwan"}, {1000, "cnqian"}, {100, "cnbai"}, {10, "cnshi"}, {1, nullptr}};
    static std::string text;
    if (v < 0) return nullptr;
    if (v == 0) return LL("cn0");
    if (v > 99999) return IntToString(v);

    text.clear();
    std::string higher;
    for (const auto& [size, key] : places) {
        const std::string unit = key ? LL(key) : "";
        if (v >= size) {
            // One zero stands for a run of skipped places. For 1005 the place above the ones is
            // 10, whose unit is not in the text yet, so "cn0" goes in once, before "cn5".
            if (!text.empty() && text.find(higher) == std::string::npos) text += LL("cn0");
            text += LL(ChessSprintf("cn%d", v / size)) + unit;
            v %= size;
        }
        higher = unit;
    }
    return text.c_str();
}

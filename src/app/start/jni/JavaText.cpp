/*
 * Converts between UTF-8 and Java's UTF-16 by way of whole characters, splitting and joining
 * surrogate pairs itself.
 */
#include "app/start/jni/JavaText.h"

#include <vector>

#include "engine/services/Utf8.h"

jstring toJava(JNIEnv* env, std::string_view utf8) {
    std::vector<jchar> units;
    for (const char32_t character : engine::toCharacters(utf8)) {
        if (character < 0x10000) {
            units.push_back(static_cast<jchar>(character));
        } else {
            // 0xd7c0 is 0xd800 less 0x40, which takes off the 0x10000: U+1F600 becomes 0xd83d and
            // 0xde00.
            units.push_back(static_cast<jchar>(0xd7c0 + (character >> 10)));
            units.push_back(static_cast<jchar>(0xdc00 | (character & 0x3ff)));
        }
    }
    return env->NewString(units.data(), static_cast<jsize>(units.size()));
}

std::string fromJava(JNIEnv* env, jstring text) {
    if (!text) return {};
    std::vector<jchar> units(static_cast<size_t>(env->GetStringLength(text)));
    env->GetStringRegion(text, 0, static_cast<jsize>(units.size()), units.data());
    // Lets the loop look one unit ahead at the last character; the loop itself stops before this
    // zero.
    units.push_back(0);

    const auto isHigh = [](jchar unit) { return unit >> 10 == 0x36; };
    const auto isLow = [](jchar unit) { return unit >> 10 == 0x37; };
    std::u32string characters;
    for (size_t i = 0; i + 1 < units.size(); ++i) {
        char32_t character = units[i];
        // Joins a pair, 0xd83d and 0xde00 to U+1F600, and skips its second half. A half on its own
        // becomes U+FFFD.
        if (isHigh(units[i]) && isLow(units[i + 1]))
            character = 0x10000 + ((character & 0x3ff) << 10 | (units[++i] & 0x3ff));
        else if (isHigh(units[i]) || isLow(units[i]))
            character = U'\ufffd';
        characters.push_back(character);
    }
    return engine::fromCharacters(characters);
}

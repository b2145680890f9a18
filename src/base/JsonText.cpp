/*
 * Builds one JSON object as text by appending member after member to a single string. Values of
 * every type become JSON text first and then pass through one function, which sets the commas and
 * quotes the name.
 */
#include "base/JsonText.h"

#include <array>
#include <charconv>

std::string jsonEscaped(std::string_view text) {
    // The first two strings run in parallel: a line feed, fifth in the one, finds its n fifth in
    // the other.
    static constexpr std::string_view special = "\"\\\b\f\n\r\t", letters = "\"\\bfnrt",
                                      hex = "0123456789abcdef";
    std::string escaped;
    escaped.reserve(text.size());
    for (const char c : text) {
        if (const size_t found = special.find(c); found != special.npos) {
            escaped += '\\';
            escaped += letters[found];
        } else if (static_cast<unsigned char>(c) < ' ') {
            // Byte 31 gives the digits 1 and f.
            escaped += "\\u00";
            escaped += hex[static_cast<size_t>(c) / 16];
            escaped += hex[static_cast<size_t>(c) % 16];
        } else {
            escaped += c;
        }
    }
    return escaped;
}

JsonText& JsonText::add(std::string_view name, std::string_view text) {
    return addJson(name, '"' + jsonEscaped(text) + '"');
}

JsonText& JsonText::add(std::string_view name, double number) {
    std::array<char, 32> digits;
    const auto [end, error] = std::to_chars(digits.begin(), digits.end(), number);
    return addJson(name, {digits.begin(), end});
}

JsonText& JsonText::addJson(std::string_view name, std::string_view json) {
    if (!members_.empty()) members_ += ',';
    members_ += '"';
    members_ += jsonEscaped(name);
    members_ += "\":";
    members_ += json;
    return *this;
}

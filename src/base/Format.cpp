/*
 * Walks through a format, copies its plain text and replaces each conversion with the next
 * argument. A conversion is first read into flags, width, precision and letter; then the type held
 * by the argument picks the append function, and the letter only adjusts the result. So a wrong
 * letter can't make the code read an argument as another type. Each append function ends in the
 * same padding step.
 */
#include "base/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "base/DString.h"

namespace {

// A text from outside must not ask for gigabytes of padding.
constexpr int widest = 500;

struct Conversion {
    bool left = false, plus = false, space = false, zero = false;
    int width = 0, precision = -1;
    char letter = 0;

    char sign(bool negative) const { return negative ? '-' : plus ? '+' : space ? ' ' : '\0'; }
};

int readNumber(std::string_view& format) {
    int number = 0;
    // Capping at each digit also keeps the number from overflowing: it never exceeds 5009 before
    // the cut.
    for (; !format.empty() && format[0] >= '0' && format[0] <= '9'; format.remove_prefix(1))
        number = std::min(number * 10 + format[0] - '0', widest);
    return number;
}

bool isLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

/// Reads what follows a percent sign. The letter stays 0 when that is no conversion.
Conversion readConversion(std::string_view& format) {
    Conversion c;
    for (; !format.empty(); format.remove_prefix(1)) {
        if (format[0] == '-')
            c.left = true;
        else if (format[0] == '+')
            c.plus = true;
        else if (format[0] == ' ')
            c.space = true;
        else if (format[0] == '0')
            c.zero = true;
        else if (format[0] != '#')
            break;
    }
    c.width = readNumber(format);
    if (format.starts_with('.')) {
        format.remove_prefix(1);
        c.precision = readNumber(format);
    }
    // Length letters such as the ll of %lld are skipped, since the argument knows its own size.
    format.remove_prefix(std::min(format.find_first_not_of("hljztL"), format.size()));
    if (!format.empty() && isLetter(format[0])) {
        c.letter = format[0];
        format.remove_prefix(1);
    }
    return c;
}

void pad(std::string& out, const Conversion& c, char sign, std::string_view body, bool zeros) {
    const size_t size = body.size() + (sign ? 1 : 0);
    // Taking the larger one first keeps the unsigned difference from wrapping when the body is
    // wider than the width.
    const size_t missing = std::max(static_cast<size_t>(c.width), size) - size;
    if (!c.left && !zeros) out.append(missing, ' ');
    if (sign) out += sign;
    // Zeros go between sign and digits: %06d turns -42 into -00042.
    if (!c.left && zeros) out.append(missing, '0');
    out += body;
    if (c.left) out.append(missing, ' ');
}

void append(std::string& out, const Conversion& c, std::string_view text) {
    const bool cut = c.letter == 's' && c.precision >= 0;
    pad(out, c, '\0', cut ? text.substr(0, static_cast<size_t>(c.precision)) : text, false);
}

void append(std::string& out, const Conversion& c, const FormatArgument::Integer& number) {
    if (c.letter == 'c') {
        const char byte = static_cast<char>(number.bits);
        return pad(out, c, '\0', {&byte, 1}, false);
    }
    // x and u show the bits at the argument's own size, so an int of -1 gives ffffffff with x.
    const bool hex = c.letter == 'x', plain = hex || c.letter == 'u';
    std::array<char, 20> digits;
    char* const end =
        std::to_chars(digits.begin(), digits.end(), plain ? number.bits : number.magnitude, hex ? 16 : 10)
            .ptr;
    std::string body(digits.data(), end);
    // For whole numbers the precision is the least count of digits and switches off zero padding:
    // %05.3d prints 7 as two spaces and 007.
    const bool exact = c.precision >= 0 && c.letter != 's' && c.letter != 'f';
    if (exact) body.insert(0, std::max<size_t>(c.precision, body.size()) - body.size(), '0');
    pad(out, c, plain ? '\0' : c.sign(number.negative), body, c.zero && !exact);
}

void append(std::string& out, const Conversion& c, double number) {
    // The largest double has 309 digits before the point; with the point and up to 500 decimals
    // that still fits.
    std::array<char, 400 + widest> digits;
    const double magnitude = std::abs(number);
    const auto [end, error] =
        c.letter == 'f'
            ? std::to_chars(digits.begin(), digits.end(), magnitude, std::chars_format::fixed,
                            c.precision < 0 ? 6 : c.precision)
            : std::to_chars(digits.begin(), digits.end(), magnitude, std::chars_format::general, 10);
    pad(out, c, c.sign(std::signbit(number)), {digits.data(), end}, c.zero && std::isfinite(number));
}

}  // namespace

FormatArgument::FormatArgument(const DString& text) : value_(text.view()) {}

std::string formatArguments(std::string_view format, std::span<const FormatArgument> arguments) {
    std::string out;
    for (;;) {
        const size_t percent = std::min(format.find('%'), format.size());
        out += format.substr(0, percent);
        format.remove_prefix(percent);
        if (format.empty()) return out;

        format.remove_prefix(1);
        std::string_view rest = format;
        const Conversion conversion = readConversion(rest);
        if (!conversion.letter) {
            // The percent sign stays as text, and reading goes on right after it, or after the
            // second one of a pair.
            out += '%';
            if (format.starts_with('%')) format.remove_prefix(1);
            continue;
        }
        format = rest;
        if (arguments.empty()) continue;
        std::visit([&](const auto& value) { append(out, conversion, value); }, arguments[0].value());
        arguments = arguments.subspan(1);
    }
}

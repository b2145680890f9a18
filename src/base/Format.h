// printf-like formatting for formats that come from outside the program, such as looked-up texts.
#pragma once
#include <array>
#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

class DString;

/// One argument; it refers to the caller's text.
class FormatArgument {
public:
    /// `bits` is the value as an unsigned number of its own size.
    struct Integer {
        bool negative;
        uint64_t magnitude, bits;
    };

    template <std::integral T>
    FormatArgument(T v) : value_(integer(v)) {}
    template <class T>
    requires std::is_enum_v<T> FormatArgument(T v)
        : FormatArgument(static_cast<std::underlying_type_t<T>>(v)) {}
    FormatArgument(double v) : value_(v) {}
    FormatArgument(std::string_view text) : value_(text) {}
    FormatArgument(const std::string& text) : value_(text) {}
    FormatArgument(const char* text) : value_(std::string_view(text ? text : "")) {}
    FormatArgument(const DString& text);

    const std::variant<Integer, double, std::string_view>& value() const { return value_; }

private:
    template <std::integral T>
    static Integer integer(T v) {
        const bool negative = v < T{};
        const auto wide = static_cast<uint64_t>(v);
        return {negative, negative ? 0 - wide : wide, wide & (~uint64_t{} >> (64 - 8 * sizeof(T)))};
    }

    std::variant<Integer, double, std::string_view> value_;
};

std::string formatArguments(std::string_view format, std::span<const FormatArgument> arguments);

/// Takes the formats of printf, with flags, width and precision. A letter that doesn't fit its argument
/// prints the argument by its own type; a missing argument prints nothing.
template <class... Arguments>
std::string formatText(std::string_view format, const Arguments&... arguments) {
    const std::array<FormatArgument, sizeof...(Arguments)> list{FormatArgument(arguments)...};
    return formatArguments(format, list);
}

// JSON text whose members keep their order, as request bodies need it.
#pragma once
#include <concepts>
#include <string>
#include <string_view>

/// The text as it stands between the quotes of a JSON string.
std::string jsonEscaped(std::string_view text);

/// One object on one line without spaces: `JsonText().add("id", 7).add("name", name).text()`.
class JsonText {
public:
    JsonText& add(std::string_view name, std::string_view text);
    JsonText& add(std::string_view name, const char* text) { return add(name, std::string_view(text)); }
    JsonText& add(std::string_view name, double number);
    template <std::integral T>
    JsonText& add(std::string_view name, T number) {
        if constexpr (std::same_as<T, bool>)
            return addJson(name, number ? "true" : "false");
        else
            return addJson(name, std::to_string(number));
    }
    /// A value that is JSON already.
    JsonText& addJson(std::string_view name, std::string_view json);

    std::string text() const { return '{' + members_ + '}'; }

private:
    std::string members_;
};

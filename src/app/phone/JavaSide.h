// The application's Java classes, which own what the distribution channels provide.
#pragma once
#include <optional>
#include <span>
#include <string>
#include <variant>

class JavaSide {
public:
    /// Texts are UTF-8. A truth value is 0 or 1.
    using Value = std::variant<int, std::string>;

    virtual ~JavaSide() = default;
    /// Calls a static method and answers its result, 0 when it has none. Nothing when the method is missing
    /// or fails.
    virtual std::optional<Value> call(const char* classPath, const char* method, const char* signature,
                                      std::span<const Value> arguments) = 0;

    /// Set before the application starts: the real ones on a phone, the host program's answers elsewhere.
    static JavaSide* current;
};

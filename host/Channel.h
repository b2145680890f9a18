// Stands where a phone's Java classes stand. There is no channel behind it, so logins and payments only end
// when a play script says so.
#pragma once
#include "app/JavaSide.h"

namespace host {

class Channel : public JavaSide {
public:
    struct Settings {
        std::string package = "org.fengyuan.game", version = "1.0.0", channel = "official";
    };
    explicit Channel(Settings settings);
    ~Channel() override;

    std::optional<Value> call(const char* classPath, const char* method, const char* signature,
                              std::span<const Value> arguments) override;

private:
    const Settings settings_;
};

}  // namespace host

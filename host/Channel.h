// Stands where a phone's Java classes stand: it logs one user in, and plays the payment services.
#pragma once
#include "app/phone/JavaSide.h"

namespace host {

class Channel : public JavaSide {
public:
    struct Settings {
        std::string package = "org.fengyuan.game", version = "1.0.0", channel = "official";
        std::string user = "laojiang";  // with "-" a login ends only when a play script says so
        std::string permission = "yes";
    };
    explicit Channel(Settings settings);
    ~Channel() override;

    std::optional<Value> call(const char* classPath, const char* method, const char* signature,
                              std::span<const Value> arguments) override;

private:
    std::string deviceParameter(int type) const;
    void logIn() const;

    const Settings settings_;
};

}  // namespace host

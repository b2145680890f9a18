#include "host/Channel.h"

#include <utility>

#include "app/phone/JavaCalls.h"
#include "app/start/JavaReports.h"
#include "base/JsonRead.h"
#include "base/JsonText.h"
#include "engine/services/Tasks.h"
#include "host/PayService.h"

namespace host {

Channel::Channel(Settings settings) : settings_(std::move(settings)) {
    current = this;
}

Channel::~Channel() {
    current = nullptr;
}

std::optional<Channel::Value> Channel::call(const char*, const char* method, const char*,
                                            std::span<const Value> arguments) {
    const std::string* const text = arguments.empty() ? nullptr : std::get_if<std::string>(&arguments[0]);
    Json::Value command;
    if (text) readJson(*text, command);
    std::string name = method;
    if (name == "qmPlatformCall") takeMember(name, command, "name");

    if (name == "getDeviceParams") return deviceParameter(std::get<int>(arguments[0]));
    if (name == "loginQuGame" || name == "hwGameLogin" || name == "x7syLogin" || name == "Login")
        logIn();
    else if (name == "startPayment" || name == "quickpayBegan")
        showPaySheet(command);
    else if (name == "checkPay")
        reportUnconsumedPurchases();
    else if (name == "toConsumHuaWeiPay")
        consumePurchase(*text);
    else
        return std::nullopt;
    return 0;
}

std::string Channel::deviceParameter(int type) const {
    switch (type) {
        case kDevicePackage:
            return settings_.package;
        case kDeviceVersion:
            return settings_.version;
        case kDeviceChannel:
            return settings_.channel;
        case kDevicePermission:
            return settings_.permission == "no" ? "FailNeedPermission" : "";
        default:
            return "";
    }
}

void Channel::logIn() const {
    if (settings_.user == "-") return;
    engine::runOnMainThread([userData = JsonText().add("userName", settings_.user).text()] {
        JavaReports::current->loginSucceeded(userData);
    });
}

}  // namespace host

#include "host/Channel.h"

#include <string_view>
#include <utility>

#include "app/JavaCalls.h"

namespace host {

Channel::Channel(Settings settings) : settings_(std::move(settings)) {
    current = this;
}

Channel::~Channel() {
    current = nullptr;
}

std::optional<Channel::Value> Channel::call(const char*, const char* method, const char*,
                                            std::span<const Value> arguments) {
    if (std::string_view(method) != "getDeviceParams") return std::nullopt;
    switch (std::get<int>(arguments[0])) {
        case kDevicePackage:
            return settings_.package;
        case kDeviceVersion:
            return settings_.version;
        case kDeviceChannel:
            return settings_.channel;
        default:
            return "";
    }
}

}  // namespace host

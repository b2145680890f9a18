/*
 * Fills a query text with the device's parameters, taking the channel from funConst when that says
 * the build is official.
 */
#include "app/StatConfig.h"

#include "app/phone/JavaCalls.h"
#include "base/Format.h"
#include "data/FunctionConst.h"

std::string StatConfig::getGameAccountInfo() const {
    constexpr int platform = 1, package = 2, version = 3, channel = 4;
    // The arguments follow the placeholders, not the parameter numbers, so the package (2) comes
    // before the platform (1).
    return formatText(
        "account_id=%s&package_name=%s&platform=%s&channel_id=%s&version_name=%s", "Oj472124",
        statGetDeviceParams(package), statGetDeviceParams(platform),
        funConst->isOfficial() ? funConst->getChannelId() : std::string(statGetDeviceParams(channel).view()),
        statGetDeviceParams(version));
}

/*
 * Keeps the two certification values last reported and builds from them the JSON body of a
 * certification request.
 */
#include "app/AndroidChannelTool.h"

#include "base/JsonText.h"
#include "base/TeskMD5.h"

AndroidChannelTool* AndroidChannelTool::getInstance() {
    static AndroidChannelTool& instance = *new AndroidChannelTool;
    return &instance;
}

void AndroidChannelTool::ChannelCertInfo(int adult, int certified) {
    setChildren(adult);
    setCert(certified);
}

std::string AndroidChannelTool::certificationBody(const std::string& package,
                                                  const std::string& gameToken) const {
    // The validateCode is computed from exactly this text, with the values unescaped, so another
    // order or spelling of the fields would change it.
    const std::string query = "isAdult=" + std::to_string(adult_) + "&isRefer=" + std::to_string(certified_) +
                              "&gamePackage=" + package + "&gameToken=" + gameToken;
    return JsonText()
        .add("isAdult", adult_)
        .add("isRefer", certified_)
        .add("gamePackage", package)
        .add("gameToken", gameToken)
        .add("validateCode", TeskMD5().ToMD5(query))
        .text();
}

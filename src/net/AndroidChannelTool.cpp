/*
 * Holds two numbers about the player in one shared object and posts them with the device's
 * package; ChannelCertInfo only stores them, so until a value is set sendCertInfoRequest reports 0
 * for it.
 */
#include "net/AndroidChannelTool.h"

#include <utility>

#include "app/phone/JavaCalls.h"
#include "net/RequestLine.h"
#include "net/SignedRequest.h"

AndroidChannelTool* AndroidChannelTool::getInstance() {
    static AndroidChannelTool& instance = *new AndroidChannelTool;
    return &instance;
}

void AndroidChannelTool::ChannelCertInfo(int adult, int certified) {
    setChildren(adult);
    setCert(certified);
}

void AndroidChannelTool::sendCertInfoRequest() {
    std::string body = SignedRequest()
                           .add("isAdult", adult_)
                           .add("isRefer", certified_)
                           .add("gamePackage", statGetDeviceParams(kDevicePackage).view())
                           .addToken()
                           .body();
    // No answered function is given, so the reply changes nothing here.
    RequestLine::instance().send({.name = "channelReferCardWA", .body = std::move(body), .isSilent = true});
}

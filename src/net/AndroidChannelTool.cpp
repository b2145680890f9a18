#include "net/AndroidChannelTool.h"

#include <utility>

#include "app/phone/JavaCalls.h"
#include "net/ITools.h"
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
    ITools::getInstance()->connectingNetwork("channelReferCardWA", this,
                                             &AndroidChannelTool::onHttpRequestCompleted, std::move(body),
                                             "CHANNELVERIFY");
}

void AndroidChannelTool::onHttpRequestCompleted(const engine::HttpResponse&) {
    ITools::getInstance()->removeWaitLayer();
}

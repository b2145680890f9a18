#include "net/screens/HttpReqTools.h"

#include "base/JsonRead.h"
#include "net/ITools.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "ui/citywar/map/CountryMapLayer.h"

using namespace engine;

namespace {

constexpr struct {
    const char *name, *tag;
} kKinds[] = {
    {"getMyPosition", "REQ_GET_CITYID"},        {"moveToNextCity", "REQ_SET_CITYID"},
    {"getAllCityUsers", "REQ_GET_CITYINFO"},    {"getSomeUsers", "REQ_GET_CITYPLAYER"},
    {"isEliteWarOpen", "REQ_GET_ELITEWARINFO"},
};

}  // namespace

HttpReqTools* HttpReqTools::getInstance() {
    static HttpReqTools& instance = *new HttpReqTools;
    return &instance;
}

void HttpReqTools::onHttpRequest(int kind, const std::string& body, EventDelegate* delegate) {
    const auto& [name, tag] = kKinds[kind];
    ITools* const tools = ITools::getInstance();
    tools->connectingNetwork(name, this, &HttpReqTools::onHttpRequestCompleted,
                             body.empty() ? SignedRequest().addToken().body() : body, tag);
    sent_[tag] = {kind, delegate};
    tools->addWaitLayer(true);
}

void HttpReqTools::onHttpRequestCompleted(const HttpResponse& response) {
    ITools::getInstance()->removeWaitLayer();
    const Json::Value reply = readReply(response.body);
    if (reply.isNull()) return ITools::getInstance()->removeLoading();
    const Json::Value& result = memberOf(reply, "result");
    const Sent& sent = sent_[response.tag];
    if (sent.kind == 0)
        CountryMapLayer::open(result);
    else
        sent.delegate->onHttpReqSucceed(sent.kind, result);
}

#include "net/ITools.h"

#include "data/ChessData.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "engine/services/Log.h"
#include "model/state/History.h"
#include "net/DoneAbove.h"
#include "net/ErrorNotices.h"
#include "net/ServerReply.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

ITools* ITools::getInstance() {
    static ITools& instance = *new ITools;
    return &instance;
}

const std::vector<std::string>& ITools::headerLines() {
    if (headers_.empty() && !qmData->currentPartition().appAddress.empty()) updateSerViceP();
    return headers_;
}

void ITools::updateSerViceP() {
    const ServerPartition& server = qmData->currentPartition();
    headers_ = {"X-LC-Id: " + server.appId, "X-LC-Key: " + server.appKey, "Content-Type: application/json"};
    publishPaymentData();
}

void ITools::send(const std::string& name, std::string body, const std::string& tag, bool keepReply,
                  Answered answered) {
    HttpReqData& kept = requests_[tag];
    kept = {qmData->currentPartition().appAddress + name, std::move(body), std::move(answered), keepReply,
            kept.retryBox};
    engine::log("url %s", kept.url.c_str());
    connectingAgain(tag);
}

void ITools::connectingAgain(const std::string& tag) {
    const HttpReqData& kept = requests_[tag];
    httpPost({.url = kept.url, .headers = headerLines(), .body = kept.body, .tag = tag},
             [this, session = session_](const HttpResponse& response) {
                 if (session == session_) onHttpRequestCompleted(response);
             });
}

void ITools::forgetRequests() {
    ++session_;
    for (const auto& [tag, request] : std::exchange(requests_, {}))
        if (request.retryBox) request.retryBox->removeFromParent();
    clearOverlays();
}

void ITools::askToRetry(const std::string& tag) {
    constexpr int kAboveOverlays = 997;
    WeakRef<PopLayer>& box = requests_[tag].retryBox;
    if (box && box->parent()) return;
    const auto sendAgain = [this, tag] {
        connectingAgain(tag);
        addWaitLayer(true);
    };
    PopLayer* const opened = PopLayer::create(PopType::NetworkError, {.confirmed = sendAgain});
    Director::instance().scene()->addChild(opened, kAboveOverlays);
    box = opened;
}

void ITools::onHttpRequestCompleted(const HttpResponse& response) {
    removeWaitLayer();
    // A copy: the receiver may send the next request of the tag.
    const HttpReqData request = requests_[response.tag];
    if (response.status < 0 || response.body.empty()) return askToRetry(response.tag);
    if (!request.answered) return;
    if (response.status != 200 && response.status != 201 && !request.keepReply) {
        removeLoading();
        const Json::Value reply = readReply(response.body);
        parseErrorMsg(reply, response.tag);
        if (!asksForRetry(reply)) request.answered(false, response);
        return;
    }
    logReply(response.status, response.body);
    if (checkReply(response.body)) return request.answered(true, response);
    removeWaitLayer();
    removeLoading();
    request.answered(false, {});
}

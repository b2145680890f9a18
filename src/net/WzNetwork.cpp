#include "net/WzNetwork.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "engine/services/Log.h"
#include "net/ErrorNotices.h"
#include "net/ITools.h"
#include "net/ServerReply.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

constexpr int kExpectedFailure = 1;  // an error code
constexpr int kRetryBoxZ = 997;

}  // namespace

WzNetwork* WzNetwork::getInstance() {
    static WzNetwork& instance = *new WzNetwork;
    return &instance;
}

void WzNetwork::request(const HttpData& data, EventDelegate* delegate, const std::string& tag) {
    const std::string& key = tag.empty() ? data.name : tag;
    requests_[key] = {qmData->currentPartition().appAddress + data.name, data.body, delegate, {}};
    onHttpRequest(key);
}

void WzNetwork::send(const HttpData& data, const std::string& tag, Answered answered) {
    requests_[tag] = {qmData->currentPartition().appAddress + data.name, data.body, {}, std::move(answered)};
    onHttpRequest(tag);
}

void WzNetwork::forgetRequests() {
    ++session_;
    requests_.clear();
    retries_.clear();
    for (const WeakRef<PopLayer>& box : std::exchange(boxes_, {}))
        if (box) box->removeFromParent();
}

void WzNetwork::onHttpRequest(const std::string& tag) {
    const Stored& stored = requests_[tag];
    engine::log("url %s", stored.url.c_str());
    httpPost(
        {.url = stored.url, .headers = ITools::getInstance()->headerLines(), .body = stored.body, .tag = tag},
        [this, session = session_](const HttpResponse& response) {
            if (session == session_) onHttpRequestCompleted(response);
        });
    ITools::getInstance()->addWaitLayer(true);
}

void WzNetwork::onHttpRequestCompleted(const HttpResponse& response) {
    // A copy: the receiver may send the next request of the tag.
    const Stored request = requests_[response.tag];
    const bool succeeded = response.status == 200 || response.status == 201;
    Json::Value reply = readReply(response.body);
    if (response.status < 0 || response.body.empty() || (!succeeded && asksForRetry(reply))) {
        popupReqServer(response.tag);
    } else {
        if (succeeded) {
            logReply(response.status, response.body);
            if (!checkReply(response.body)) reply = Json::Value();
            if (!reply.isNull()) request.delegate->onHttpReqSucceed(response.tag, memberOf(reply, "result"));
        } else if (const Json::Value& code = memberOf(reply, "code"); code.isInt()) {
            if (response.status == 400 && code.asInt() == kExpectedFailure)
                request.delegate->onHttpReqFailed(response.tag, memberOf(reply, "error"));
            if (code.asInt() != 0) showMessage(reply, response.tag);
        }
        if (request.answered) request.answered(succeeded, reply);
    }
    ITools::getInstance()->removeWaitLayer();
    ITools::getInstance()->removeLoading();
}

void WzNetwork::showMessage(Json::Value reply, const std::string& tag) {
    ITools::getInstance()->removeWaitLayer();
    ITools::getInstance()->removeLoading();
    // On this path an error's own code lies one level deeper.
    Json::Value& error = reply["error"];
    if (error.isObject() && !error["error"].isString()) error = Json::Value(error["error"]);
    parseErrorMsg(reply, tag);
}

/// Each box lets one request go again, so there are as many boxes as requests that wait.
void WzNetwork::popupReqServer(const std::string& tag) {
    if (std::ranges::find(retries_, tag) == retries_.end()) retries_.push_back(tag);
    std::erase_if(boxes_, [](const WeakRef<PopLayer>& box) { return !box || !box->parent(); });
    if (boxes_.size() >= retries_.size()) return;
    PopLayer* const box = PopLayer::create(PopType::RetryRequest, this);
    Director::instance().scene()->addChild(box, kRetryBoxZ);
    boxes_.emplace_back(box);
}

void WzNetwork::callBackConfirm() {
    if (retries_.empty()) return;
    const std::string tag = retries_.front();
    retries_.pop_front();
    onHttpRequest(tag);
}

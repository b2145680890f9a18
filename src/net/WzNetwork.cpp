#include "net/WzNetwork.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "engine/services/Log.h"
#include "model/state/History.h"
#include "net/ITools.h"
#include "net/ServerReply.h"
#include "ui/hub/PopLayer.h"

using namespace engine;

namespace {

constexpr int kConnectionLost = 124;  // error codes
constexpr int kExpectedFailure = 1;
constexpr int kRetryBoxZ = 997;

}  // namespace

WzNetwork* WzNetwork::getInstance() {
    static WzNetwork& instance = *new WzNetwork;
    return &instance;
}

void WzNetwork::request(const HttpData& data, EventDelegate* delegate, const std::string& tag) {
    const std::string& key = tag.empty() ? data.name : tag;
    requests_[key] = {qmData->currentPartition().appAddress + data.name, data.body, delegate};
    onHttpRequest(key);
}

void WzNetwork::onHttpRequest(const std::string& tag) {
    const Stored& stored = requests_[tag];
    engine::log("url %s", stored.url.c_str());
    httpPost(
        {.url = stored.url, .headers = ITools::getInstance()->headerLines(), .body = stored.body, .tag = tag},
        [this](const HttpResponse& response) { onHttpRequestCompleted(response); });
    ITools::getInstance()->addWaitLayer(true);
}

void WzNetwork::onHttpRequestCompleted(const HttpResponse& response) {
    // A copy: the receiver may send the next request of the tag.
    const DelegateRef delegate = requests_[response.tag].delegate;
    const Json::Value reply = readReply(response.body);
    const Json::Value& code = memberOf(reply, "code");
    if (response.status < 0 || response.body.empty()) {
        popupReqServer(response.tag);
    } else if (response.status == 200 || response.status == 201) {
        logReply(response.status, response.body);
        if (checkReply(response.body) && !reply.isNull())
            delegate->onHttpReqSucceed(response.tag, reply["result"]);
    } else if (code.isInt()) {
        if (response.status == 400 && code.asInt() == kExpectedFailure)
            delegate->onHttpReqFailed(response.tag, reply["error"]);
        if (code.asInt() == kConnectionLost)
            popupReqServer(response.tag);
        else if (code.asInt() != 0)
            showMessage(reply, response.tag);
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
    history->parseErrorMsg(reply, tag);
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

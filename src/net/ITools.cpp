#include "net/ITools.h"

#include "app/Pictures.h"
#include "data/ChessData.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "engine/services/Log.h"
#include "model/state/History.h"
#include "net/ErrorNotices.h"
#include "net/ServerReply.h"
#include "ui/kit/overlays/GlobalPrompt.h"
#include "ui/kit/overlays/LoadingLayer.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/kit/overlays/TouchSetLayer.h"
#include "ui/kit/overlays/WaitingLayer.h"
#include "ui/payments/order/AndroidTools.h"

using namespace engine;

namespace {

constexpr int kToastZ = 99, kRetryBoxZ = 997;

void addToScene(Node* node, int z) {
    Director::instance().scene()->addChild(node, z);
}

}  // namespace

ITools* ITools::getInstance() {
    static ITools& instance = *new ITools;
    return &instance;
}

// --- Pictures

Texture* ITools::getTextureWithPath(const std::string& path) const {
    return textureAt(path);
}
Sprite* ITools::getSpriteWithPath(const std::string& path) const {
    return spriteAt(path);
}
Sprite* ITools::getNumSprite(int number, bool rightAligned, int style) const {
    return numberSprite(number, rightAligned, style);
}
Sprite* ITools::getNumSprite(int first, int second, bool rightAligned) const {
    return numberPairSprite(first, second, rightAligned);
}
Color ITools::getPZColor(int grade) {
    return itemGradeColor(grade);
}
Color ITools::getActorPzColor(int grade) {
    return heroGradeColor(grade);
}

// --- Over the running scene

void CountedOverlay::add(const std::function<Node*()>& make) {
    if (!layer_) {
        count_ = 0;  // its users went with the scene
        layer_ = make();
        addToScene(layer_.get(), z_);
    }
    ++count_;
}

void CountedOverlay::remove() {
    if (count_ > 0 && --count_ == 0) clear();
}

void CountedOverlay::clear() {
    count_ = 0;
    if (layer_) layer_->removeFromParent();
    layer_ = nullptr;
}

void ITools::createGlobalPrompt(const std::string& text, bool positive) {
    addToScene(GlobalPrompt::create(text, positive), kToastZ);
}

void ITools::addWaitLayer(bool delayed) {
    waitLayer_.add([delayed] { return WaitingLayer::create(delayed); });
}

void ITools::addLoading() {
    loading_.add([] { return LoadingLayer::create(); });
}

void ITools::setTouchEnabled(bool enabled) {
    if (enabled)
        touchLayer_.remove();
    else
        touchLayer_.add([] { return TouchSetLayer::create(); });
}

EventDelegate* ITools::getTitleBar(int slot) const {
    return valueAt(titleBars_, slot);
}

void ITools::updateTitleBar() {
    for (const auto& [slot, bar] : titleBars_) bar->updateShow(0);
}

// --- Requests

const std::vector<std::string>& ITools::headerLines() {
    if (headers_.empty() && !qmData->currentPartition().appAddress.empty()) updateSerViceP();
    return headers_;
}

void ITools::updateSerViceP() {
    const ServerPartition& server = qmData->currentPartition();
    headers_ = {"X-LC-Id: " + server.appId, "X-LC-Key: " + server.appKey, "Content-Type: application/json"};
    AndroidTools::getInstance()->publish();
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
    waitLayer_.clear();
    loading_.clear();
}

void ITools::askToRetry(const std::string& tag) {
    WeakRef<PopLayer>& box = requests_[tag].retryBox;
    if (box && box->parent()) return;
    PopLayer* const opened = PopLayer::create(PopType::NetworkError, nullptr);
    opened->setTag(tag);
    addToScene(opened, kRetryBoxZ);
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

#include "net/RequestLine.h"

#include <algorithm>
#include <utility>

#include "app/SceneDepths.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "engine/services/Log.h"
#include "net/DoneAbove.h"
#include "net/ErrorNotices.h"
#include "net/ITools.h"
#include "net/ServerReply.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/GlobalPrompt.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

using AfterDoubt = GameRequest::AfterDoubt;
using Refusals = GameRequest::Refusals;

/// Touches wait for the slowest of the many that only ask. Given up, a payment may still be booked.
constexpr std::chrono::seconds kPatience(20), kPatienceWithPayments(60);

void showRefusal(Json::Value reply, Refusals refusals) {
    if (refusals == Refusals::Kept) return;
    if (refusals == Refusals::ShownNested) {
        if (memberOf(reply, "code") == 0) return;
        Json::Value& error = reply["error"];
        if (error.isObject() && !error["error"].isString()) error = Json::Value(error["error"]);
    }
    parseErrorMsg(reply);
}

}  // namespace

RequestLine& RequestLine::instance() {
    static RequestLine& instance = *new RequestLine;
    return instance;
}

void RequestLine::send(GameRequest request) {
    const auto kept = std::make_shared<Sent>();
    static_cast<GameRequest&>(*kept) = std::move(request);
    kept->url = qmData->currentPartition().appAddress + kept->name;
    kept->answersBefore = answers_;
    post(kept);
}

void RequestLine::forgetAll() {
    ++session_;
    payments_.clear();
    lost_.clear();
    if (box_) box_->removeFromParent();
    clearOverlays();
}

void RequestLine::post(const Kept& request) {
    if (request->afterDoubt != AfterDoubt::LoadPlayer) return transmit(request);
    payments_.push_back(request);
    if (payments_.size() == 1) transmitNextPayment();
}

void RequestLine::transmit(const Kept& request) {
    const bool onlyAsks = request->afterDoubt == AfterDoubt::SendAgain;
    const bool spends = request->afterDoubt == AfterDoubt::LoadPlayer;
    engine::log("url %s%s", request->url.c_str(), spends ? " spends" : "");
    if (!request->isSilent) addWaitLayer(true);
    httpPost({.url = request->url,
              .headers = ITools::getInstance()->headerLines(),
              .body = request->body,
              .timeLimit = onlyAsks ? kPatience : kPatienceWithPayments,
              .onlyOnce = !onlyAsks},
             [this, request, spends, session = session_](const HttpResponse& response) {
                 if (session != session_) return;
                 if (!request->isSilent) removeWaitLayer();
                 take(request, response);
                 if (!spends || session != session_) return;
                 payments_.pop_front();
                 transmitNextPayment();
             });
}

void RequestLine::transmitNextPayment() {
    // One in doubt loads the player anew, who wouldn't have what is paid meanwhile.
    if (!payments_.empty() && !isPaymentInDoubt()) transmit(payments_.front());
}

void RequestLine::take(const Kept& request, const HttpResponse& response) {
    Json::Value reply = readReply(response.body);
    const bool isErrorPage = reply.isNull() && response.status != -1;
    const bool isQuiet = request->isQuiet || request->isSilent;
    if (isErrorPage && (isQuiet || isHopeless(*request, response.status))) {
        if (!isQuiet && !request->comesAgain) tellGivenUp();
        return request->answered({false, Json::objectValue, response});
    }
    request->hadErrorPage |= isErrorPage;
    if (reply.isNull() || asksForRetry(reply)) return lose(request, response.mayHaveArrived);
    takeReply(request, response, std::move(reply));
    // Counted last, so that it also speaks for what was asked because of it, which may be alone under way.
    ++answers_;
}

/// An outage lets nothing through. What comes after an answer to another request is the fault of this one.
bool RequestLine::isHopeless(const Sent& request, int status) const {
    constexpr int kUnknownRequest = 404;
    if (request.afterDoubt == AfterDoubt::Insist) return false;
    if (status == kUnknownRequest) return true;
    return request.afterDoubt == AfterDoubt::SendAgain && request.hadErrorPage &&
           answers_ != request.answersBefore;
}

void RequestLine::tellGivenUp() {
    if (givenUp_) givenUp_->removeFromParent();
    givenUp_ = showToast(LL("httpreqagain"), false);
}

void RequestLine::takeReply(const Kept& request, const HttpResponse& response, Json::Value reply) {
    const bool accepted = response.status == 200 || response.status == 201;
    if (accepted || request->refusals == Refusals::Kept) {
        logReply(response.status, response.body);
        if (!checkReply(response.body)) return request->answered({false, {}, response});
    }
    // Some refusals come as a success with a code.
    const bool refused = !accepted || intMember(reply, "code") != 0;
    if (refused && request->isInDoubt && request->bookedBefore) return request->bookedBefore();
    const int session = session_;
    if (!accepted) showRefusal(reply, request->refusals);
    // A closed account has ended it.
    if (session == session_) request->answered({accepted, std::move(reply), response});
}

// --- What got lost

void RequestLine::lose(const Kept& request, bool mayBeBooked) {
    request->isInDoubt |= mayBeBooked;
    // The next heartbeat replaces the last.
    if (request->isSilent)
        std::erase_if(lost_, [&](const Kept& other) { return other->name == request->name; });
    lost_.push_back(request);
    if (box_ && box_->parent()) return;
    PopLayer* const box = PopLayer::create(PopType::NetworkError, {.confirmed = [this] { sendLostAgain(); }});
    Director::instance().scene()->addChild(box, SceneDepths::Retry);
    box_ = box;
}

bool RequestLine::isPaymentInDoubt() const {
    return std::ranges::any_of(lost_, [](const Kept& request) {
        return request->isInDoubt && request->afterDoubt == AfterDoubt::LoadPlayer;
    });
}

void RequestLine::sendLostAgain() {
    box_ = nullptr;
    const bool loadsPlayer = isPaymentInDoubt();
    auto lost = std::exchange(lost_, {});
    if (loadsPlayer) {
        // Loading the player forgets all requests, so what must not get lost goes first.
        std::erase_if(lost, [](const Kept& other) { return other->afterDoubt != AfterDoubt::Insist; });
        if (lost.empty()) return reloadPlayer();
        const auto waiting = std::make_shared<size_t>(lost.size());
        for (const Kept& result : lost)
            result->answered = [waiting](const GameRequest::Answer&) {
                if (--*waiting == 0) reloadPlayer();
            };
    }
    for (const Kept& request : lost) post(request);
}

/*
 * Turns a request made for a delegate into one for the RequestLine and sorts its answer into
 * success or failure.
 */
#include "net/WzNetwork.h"

#include "base/JsonRead.h"
#include "net/RequestLine.h"

WzNetwork* WzNetwork::getInstance() {
    static WzNetwork& instance = *new WzNetwork;
    return &instance;
}

void WzNetwork::request(const HttpData& data, EventDelegate* delegate, const std::string& tag) {
    constexpr int kExpectedFailure = 1;  // an error code
    // Captures the tag by value, since a defaulted argument ends with this call.
    const auto answered = [delegate = DelegateRef(delegate),
                           tag = tag.empty() ? data.name : tag](const GameRequest::Answer& answer) {
        // An answer that is neither accepted nor status 400 with code 1 reaches the delegate
        // through neither method.
        if (answer.accepted)
            delegate->onHttpReqSucceed(tag, memberOf(answer.reply, "result"));
        else if (answer.response.status == 400 && memberOf(answer.reply, "code") == kExpectedFailure)
            delegate->onHttpReqFailed(tag, memberOf(answer.reply, "error"));
    };
    RequestLine::instance().send({.name = data.name,
                                  .body = data.body,
                                  .answered = answered,
                                  .refusals = GameRequest::Refusals::ShownNested});
}

/*
 * Turns a refused reply into a message or a forced return to the login screen. The reply's "error"
 * may be a text, an object with a text of its own, or an object with an inner code, and they are
 * tried in that order; a reply without a whole number as "code" shows nothing.
 */
#include "net/ErrorNotices.h"

#include "app/SceneDepths.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "engine/scene/Director.h"
#include "net/DoneAbove.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"

namespace {

/// The table's text for an error code, else the other one.
std::string errorText(int code, const std::string& otherwise) {
    return valueAt(qmData->net_error_msg, code, otherwise);
}

}  // namespace

void closeAccount(PopType notice, const std::string& message) {
    // The login screen is opened while the arguments are worked out, so the scene asked for below
    // is the one after that change.
    PopLayer* const box = PopLayer::create(notice, returnToLogin(true));
    box->setTitle(message);
    engine::Director::instance().scene()->addChild(box, SceneDepths::AccountClosed);
}

void parseErrorMsg(const Json::Value& reply) {
    const Json::Value &code = memberOf(reply, "code"), &error = memberOf(reply, "error");
    if (!code.isInt()) return;
    if (error.isString()) return refuseWith(errorText(code.asInt(), error.asString()));

    if (const Json::Value& message = memberOf(error, "error"); message.isString()) {
        const int accountClosed = intMember(error, "isOpen");
        return accountClosed ? closeAccount(PopType::SystemNotice, message.asString())
                             : refuseWith(message.asString());
    }
    constexpr int kNone = -1;
    int innerCode = kNone;
    std::string note;
    takeMember(innerCode, error, "code");
    takeMember(note, error, "message");
    // An inner code 7 with the note "x" that the table lacks shows "code=7, x"; an inner -1 counts
    // as none.
    if (innerCode != kNone) refuseWith(errorText(innerCode, formatText("code=%d, %s", innerCode, note)));
}

#include "ui/account/consent/ReferCardTimeLayer.h"

#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "engine/services/Base64.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/Ask.h"
#include "net/screens/NetPromptTool.h"
#include "ui/account/InputField.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

ReferCardTimeLayer* ReferCardTimeLayer::create(EventDelegate* owner, Mode mode) {
    return makeInit<ReferCardTimeLayer>(owner, mode);
}

bool ReferCardTimeLayer::init(EventDelegate* owner, Mode mode) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    mode_ = mode;
    initControl();
    return true;
}

void ReferCardTimeLayer::initControl() {
    Sprite* const panel = addPanel(this, "new_ui/rz/ty_rz1.png", 153);
    Node* const middle = addMiddle(panel);
    const auto addField = [middle](const char* hint, float height) {
        constexpr float kLeft = -130, kClear = 190;
        constexpr Color kText{201, 186, 161};
        const char* const picture = "new_ui/rz/ty_rz2.png";
        const float x = kLeft + sharedPicture(picture)->contentSize().width / 2;
        InputField* const field =
            InputField::create({picture, "new_ui/rz/ty_rz3.png", kClear - x, kText}, hint);
        field->setPosition({x, height});
        field->box().setFontSize(16);
        field->box().setTextColor(kText);
        field->box().setMaxLength(100);
        middle->addChild(field);
        return field;
    };
    name_ = addField("zhenshixingmingshur", 30);
    cardNumber_ = addField("shenfenzhenghaoshur", -20);

    panel->addChild(textAt({20, 60}, LL("shimingrenzhengbanhao"),
                           {.size = 12, .color = {201, 185, 160}, .anchor = {0, 1}, .box = {450, 0}}));
    panel->addChild(pictureButton("new_ui/rz/ty_rz4.png", {panel->contentSize().width / 2, 84},
                                  [this] { sendReferCardBind(); }));
}

void ReferCardTimeLayer::sendReferCardBind() {
    Ask(this, "referCardWA",
        SignedRequest()
            .add("name", base64Encode(name_->text()))
            .add("cardno", base64Encode(cardNumber_->text()))
            .add("gamePackage", "com.velmo.mivo")
            .addToken())
        .then([this](const Json::Value& result) { answered(result); });
}

/// Whether an account that is still without a name may go on is up to the owner or the next heartbeat.
void ReferCardTimeLayer::answered(const Json::Value& result) {
    const Json::Value& bound = memberOf(result, "isReferCardID");
    history->loginInfo->isReferCardID = bound.isInt() ? bound.asInt() : 0;
    if (mode_ == Login)
        owner_->updateSerVerValue(result);
    else
        NetPromptTool::getInstance()->StartGetNetPrompt(false);
    removeFromParent();
}

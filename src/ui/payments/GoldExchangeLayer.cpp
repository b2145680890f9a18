#include "ui/payments/GoldExchangeLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"

using namespace engine;

void GoldExchangeLayer::open(EventDelegate* owner) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<GoldExchangeLayer>(owner));
}

bool GoldExchangeLayer::init(EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    initControl();
    atDayEnd(this);
    Ask(this, "getBuyGldNum").tag("EXCHANGE_INIT").then([this](const Json::Value& result) {
        boughtToday_ = intMember(result, "num");
        updateExchange();
    });
    return true;
}

void GoldExchangeLayer::initControl() {
    addShade(this);
    Node* const content = addMiddle(this);
    const auto addText = [content](Vec2 position, const char* text, float size, Color color) {
        TextLook look{.size = size, .color = color, .anchor = Anchors::Left};
        if (color != Colors::DarkRed) look.outline = Colors::Brown;
        return addTo(content, textAt(position, text, look));
    };
    content->addChild(sharedPicture("new_ui/sign/accounts_sm2.png"));
    content->addChild(sharedPicture("new_ui/sign/accounts_gold.png", {-96, 63}));
    addText({-58, 80}, LL("duihuanjinbi"), 20, Colors::Yellow);
    addText({-58, 48}, LL("jinrikeyong"), 16, Colors::DarkRed);
    count_ = addText({15, 48}, "0/0", 16, Colors::Yellow);
    addText({-126, 12}, LL("exchangenotice"), 18, Colors::White);
    content->addChild(sharedPicture("new_ui/img_global/icon_gy.png", {-95, -21}));
    jade_ = addText({-80, -21}, "0", 18, Colors::Green);
    content->addChild(sharedPicture("new_ui/img_global/global_sj.png", {-15, -21}));
    content->addChild(sharedPicture("new_ui/img_global/icon_gb.png", {35, -21}));
    gold_ = addText({50, -21}, "0", 18, Colors::Yellow);

    addConfirm(content);
    content->addChild(dialogButton(kCancelCaption, {-75, -100}, [this] { removeFromParent(); }));
    content->addChild(closeButton({200, 125}, this));
    popIn(content);
}

void GoldExchangeLayer::addConfirm(Node* content) {
    confirm_ = addTo(content, dialogButton(kConfirmCaption, {75, -100}, [this] { callBackConfirm(); }));
}

void GoldExchangeLayer::updateExchange() {
    const int limit = qmData->net_jade_of_gold.size();
    boughtToday_ = std::clamp(*boughtToday_, 0, limit);
    count_->setText(formatText("%d/%d", limit - *boughtToday_, limit));
    const NetGoldExchange* const next = qmData->net_jade_of_gold.row(std::min(*boughtToday_ + 1, limit));
    jade_->setText(next ? std::to_string(next->jade) : "");
    gold_->setText(next ? std::to_string(next->gold) : "");
    owner_->updateMoneyShow();
}

void GoldExchangeLayer::callBackConfirm() {
    if (!boughtToday_) return;
    const NetGoldExchange* const next = qmData->net_jade_of_gold.row(*boughtToday_ + 1);
    if (!next) return refuseWith(LL("goldbuytimesout"));
    if (history->jade < next->jade) return refuseWith(LL("gouyubuzu"));
    Ask(this, "buyGold").tag("EXCHANGE_BUY").spends().then(unlessBlank([this](const Json::Value& result) {
        onBuySucceed(result);
    }));
}

void GoldExchangeLayer::onBuySucceed(const Json::Value& result) {
    const int64_t goldBefore = history->gold;
    takeMember(history->gold, result, "gold");
    takeMember(history->jade, result, "jade");
    takeMember(*boughtToday_, result, "num");
    updateExchange();
    // The next one costs more: a double tap on the old button doesn't press the new one.
    Node* const content = confirm_->parent();
    confirm_->removeFromParent();
    addConfirm(content);
    tellNews(formatText(LL("huodessdd"), LL("jinbi"), growthOf(history->gold, goldBefore)));
    updateTitleBar();
    owner_->updateShow(kMoneyChanged);
}

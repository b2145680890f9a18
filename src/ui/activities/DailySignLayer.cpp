#include "ui/activities/DailySignLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Gains.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

constexpr int kSignRepairPrice = 50;

SignMonth& signMonth() {
    return VxActivity::getInstance()->signMonth;
}

}  // namespace

void DailySignLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<DailySignLayer>());
}

bool DailySignLayer::init() {
    if (!VxLayer::init()) return false;
    addPanel(this, "new_ui/activity/activity_bg5.png");
    month_ = addMiddle(this);
    addChild(closeButton(screenMiddle() + Vec2{290, 175}, this));
    atDayEnd(this);
    if (VxActivity::getInstance()->isSignInit())
        showMonth();
    else
        Ask(this, "getSignData").tag("SIGN_INIT").then([this](const Json::Value& result) {
            VxActivity::getInstance()->loadSignJson(result);
            showMonth();
        });
    return true;
}

void DailySignLayer::showMonth() {
    month_->removeAllChildren();
    addTitleRow();
    for (int index = 0; index < std::ssize(signMonth().days); ++index) addDay(index);
}

void DailySignLayer::addTitleRow() {
    constexpr float kY = 118;
    constexpr Color kBrown{102, 50, 0};
    const SignMonth& month = signMonth();
    Label* const total =
        addTo(month_, textAt({}, formatText(LL("signtotaltimes"), month.month, month.totalTimes),
                             {.anchor = Anchors::Right, .outline = kBrown}));
    const Label* const hint =
        addTo(month_, textAt({-middleOf(*total).x - 30, kY}, LL("btvipdjhdjl"),
                             {.color = Colors::Yellow, .anchor = Anchors::Left, .outline = kBrown}));
    total->setPosition(std::min(-middleOf(*hint).x, hint->position().x - 4), kY);
    if (month.isSign != 0 || month.missTimes == 0) return;
    month_->addChild(textAt({190, kY}, formatText(LL("resigntimes"), month.missTimes),
                            {.size = 16, .color = kBrown, .anchor = Anchors::Right}));
    month_->addChild(plateButton(
        11, {230, kY}, [this] { callBackResign(); },
        {.caption = "new_ui/img_text/imgtxt6_5.png", .heldCaption = "new_ui/img_text/imgtxt6_6.png"}));
}

void DailySignLayer::addDay(int index) {
    constexpr int kDaysInRow = 8;
    const SignMonth& month = signMonth();
    const SignGoods& reward = month.days[static_cast<size_t>(index)];
    const int column = index % kDaysInRow, row = index / kDaysInRow;
    const Vec2 place{static_cast<float>(-230 + 66 * column), static_cast<float>(70 - 60 * row)};
    GoodsSprite* const tile = addTo(month_, GoodsSprite::create(reward.goodsId, reward.count, 0.8f));
    tile->setPosition(place);
    if (reward.vipLv > 0)
        month_->addChild(
            sharedPicture(formatText("new_ui/main/vip1_%d.png", reward.vipLv), place + Vec2{0, 18}));
    if (index < month.totalTimes) {
        month_->addChild(sharedPicture("new_ui/activity/activity_xz1.png", place));
    } else if (index == month.totalTimes && month.isSign != 0 && !hasSigned_) {
        // Its own gold is lost on the paper.
        addTo(month_, sharedPicture("new_ui/img_global/selected_box1.png", place))->setColor(Colors::Red);
        tile->setCallback([this](GoodsSprite*) { callBackSign(); });
    }
}

void DailySignLayer::callBackSign() {
    playSound(Button::kClick);
    Ask(this, "sign").tag("SIGN_DAILY").spends().then(unlessBlank([this](const Json::Value& result) {
        takeMember(signMonth().isSign, result, "isSign");
        tickNextDay(result);
    }));
}

void DailySignLayer::callBackResign() {
    PopLayer::open(PopType::SignMissedDay, this,
                   {.value = kSignRepairPrice, .confirmed = [this] { repair(); }});
}

void DailySignLayer::repair() {
    if (history->jade < kSignRepairPrice) return refuseWith(LL("gouyubuzu"));
    Ask(this, "repairSign").tag("SIGN_SUPPLE").spends().then(unlessBlank([this](const Json::Value& result) {
        history->jade -= kSignRepairPrice;  // so that jade among the day's reward shows as a gain
        takeMember(signMonth().missTimes, result, "repairSignCount");
        tickNextDay(result);
    }));
}

void DailySignLayer::tickNextDay(const Json::Value& result) {
    SignMonth& month = signMonth();
    if (month.totalTimes < std::ssize(month.days)) ++month.totalTimes;
    hasSigned_ = true;
    applyGains(this, result);
    showMonth();
}

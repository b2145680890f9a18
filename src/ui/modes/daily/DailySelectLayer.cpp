/*
 * Lets the player fight the wars of one daily dungeon or sweep the highest one won. The tries live
 * in today_, shared with the list of dungeons. A sweep runs from askToSweep through the dialog to
 * updateRTDate, which checks tickets or jade and sends the request. Then takeSweep books the reply
 * and showTries brings the label and the button up to date.
 */
#include "ui/modes/daily/DailySelectLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/TileStrip.h"
#include "ui/modes/daily/DailyDate.h"
#include "ui/scenarios/SweepTableView.h"
#include "ui/shops/Prices.h"

using namespace engine;

namespace {

constexpr Color kDungeonOutline{102, 50, 0};

// A negative stored count reads as 0, so it cannot raise the number of tickets that are lacking.
int sweepTickets() {
    return std::max(valueAt(history->consumables, GoodsIds::SweepTicket), 0);
}

Node* dailyWarIcon(int warId) {
    const NetWarInfo* const war = qmData->warMap.row(warId);
    if (!war) return nullptr;
    Sprite* const icon = sharedPicture(formatText("new_ui/daily/daily_icon%d.png", war->img));
    const auto [width, height] = icon->contentSize();
    if (history->mapProgress->isPassed(warId))
        icon->addChild(sharedPicture("new_ui/battle/icon_tuguan1.png", {width / 2, height - 15}));
    return icon;
}

}  // namespace

DailySelectLayer* DailySelectLayer::create(std::shared_ptr<DailyDate> today) {
    return makeInit<DailySelectLayer>(std::move(today));
}

bool DailySelectLayer::init(std::shared_ptr<DailyDate> today) {
    if (!VxLayer::init()) return false;
    today_ = std::move(today);
    // Set before the sweep button is built, since addSweepButton and showTries both decide by it.
    sweptWar_ = today_->highestWonWar();

    const Vec2 middle = screenMiddle();
    addPanel(this, "new_ui/daily/daily_bg1.png");
    addChild(sharedPicture(formatText("new_ui/daily/daily_txt%d.png", today_->dungeon->mapImg),
                           middle + Vec2{0, 124}));
    addChild(textAt(middle + Vec2{0, 80}, today_->dungeon->name, {.size = 16, .outline = kDungeonOutline}));
    addChild(
        textAt(middle + Vec2{-225, -96}, LL("dailysweepnotice"),
               {.size = 16, .color = {255, 255, 51}, .anchor = Anchors::Left, .outline = kDungeonOutline}));
    tries_ = addTo(this, textAt(middle + Vec2{60, -96}, "",
                                {.size = 16, .anchor = Anchors::Left, .outline = kDungeonOutline}));
    addWars();
    addSweepButton();
    addChild(closeButton(middle + Vec2{235, 123}, this));
    // Must follow addSweepButton and the making of tries_, as it writes to both widgets.
    showTries();
    atDayEnd(this);
    return true;
}

void DailySelectLayer::addWars() {
    // The reference leads into the dungeon's table row, so the lambdas that the strip keeps may
    // hold on to it. Strip positions serve directly as keys of this map.
    const IntMap& wars = today_->dungeon->wars;
    const auto fight = [this, &wars](int position) {
        // The tries are read at the tap, so those spent by a sweep in this pop-up already count.
        if (today_->curNum < 1) return refuseWith(LL("dailytimeout"));
        openDeployment(BattleModes::Daily, valueAt(wars, position), 0, this);
    };
    addChild(tileStrip(static_cast<int>(wars.size()),
                       [&wars](int position) { return dailyWarIcon(valueAt(wars, position)); }, fight,
                       {.tile = {136, 100}, .lift = -10, .leftArrow = "new_ui/battle/battle_arrow2.png"}));
}

void DailySelectLayer::addSweepButton() {
    const Vec2 place = screenMiddle() + Vec2{215, -100};
    const auto ask = [this] {
        // One ticket is enough for the ticket dialog. Whether the tickets cover the chosen number
        // of passes is settled in updateRTDate.
        askToSweep(sweepTickets() > 0 ? ShortcutType::DailySweepByTickets : ShortcutType::DailySweepByJade);
    };
    sweep_ = addTo(this, pictureButton("new_ui/battle/battle_sd.png", place, ask, {.grey = true}));
    if (sweptWar_ < 0) addChild(sweepHint(place));
}

void DailySelectLayer::showTries() {
    tries_->setText(formatText("%s%d/%d", LL("shengyucishu"), today_->curNum, today_->maxNum));
    // Needs both a won war and a try left; −1 in sweptWar_ keeps the button disabled for good in
    // this pop-up.
    sweep_->setEnabled(sweptWar_ >= 0 && today_->curNum > 0);
}

void DailySelectLayer::askToSweep(ShortcutType dialog) {
    SceneHandler::getInstance()->addFuncLayer(
        ShortcutFunctionLayer::create(this, dialog, today_->curNum, sweepTickets()));
}

// With 2 tickets and 5 tries, button 0 means 1 pass and lacks nothing. Button 1 means 5 passes and
// lacks 3, so the ticket dialog gives way to the jade dialog, where canPay is asked about those 3.
void DailySelectLayer::updateRTDate(int button, int dialogType) {
    const int passes = button == 0 ? 1 : today_->curNum;
    const int lacking = passes - sweepTickets();
    if (static_cast<ShortcutType>(dialogType) == ShortcutType::DailySweepByTickets) {
        if (lacking > 0) return askToSweep(ShortcutType::DailySweepByJade);
    } else if (!canPay(PayType::Jade, lacking)) {
        return;
    }
    // The server gets type 1 for a single pass and 2 for all that are left. The number of passes
    // is captured, so the reply is booked with the count chosen here.
    Ask(this, "warSweep", SignedRequest().add("warID", sweptWar_).add("type", button + 1).addToken())
        .spends()
        .then(unlessBlank([this, passes](const Json::Value& result) { takeSweep(result, passes); }));
}

/// The reply tells the jade that is left, but not the tickets.
void DailySelectLayer::takeSweep(const Json::Value& result, int passes) {
    history->mapProgress->AddHeroicBattleWinDate(sweptWar_, passes);
    today_->curNum = std::max(today_->curNum - passes, 0);
    // The tickets are worked out locally and go first: 2 tickets and 5 passes leave 0, not −3.
    if (const int tickets = sweepTickets(); tickets > 0)
        history->consumables[GoodsIds::SweepTicket] = std::max(tickets - passes, 0);
    applySweep(result, sweptWar_);
    // Comes after curNum has been lowered, so that the last try also disables the button.
    showTries();
}

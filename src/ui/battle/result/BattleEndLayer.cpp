/*
 * Reports the finished battle as soon as the layer is made, then waits for the reply before it
 * draws a panel. A confirmed reply goes through applyResult, which updates the game's state and
 * yields the outcome that the victory or defeat panel draws; a refused one leads to the defeat
 * panel. The buttons of the panels come back here to leave, to go on or to open another screen.
 */
#include "ui/battle/result/BattleEndLayer.h"

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "battle/screen/BattleScreen.h"
#include "data/ChessData.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"
#include "model/wars/WinConditionTool.h"
#include "net/Ask.h"
#include "net/DoneAbove.h"
#include "net/ErrorNotices.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/battle/result/ResultRequests.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

WeakRef<BattleEndLayer> lastEndLayer;

// Only a season's reply is judged by its code, and a missing code counts as 0. The other kinds
// just need a result object.
bool isConfirmed(const BattleReport& report, const Json::Value& reply) {
    int code = 0;
    if (report.result() == ModeRules::Result::Season) takeMember(code, reply, "code");
    return memberOf(reply, "result").isObject() && code == 0;
}

}  // namespace

BattleEndLayer* BattleEndLayer::create(bool lost) {
    return makeInit<BattleEndLayer>(lost);
}

BattleEndLayer* BattleEndLayer::current() {
    return lastEndLayer && lastEndLayer->isRunning() ? lastEndLayer.get() : nullptr;
}

bool BattleEndLayer::init(bool lost) {
    if (!VxLayer::init()) return false;
    lastEndLayer = this;
    // The time scale belongs to the Director, so a battle's speed would otherwise carry over to
    // the panel's animations.
    Director::instance().setTimeScale(1);
    report_.emplace(lost);
    // Done before the reply, because scoreRaceOutcome records no progress itself.
    if (report_->result() == ModeRules::Result::ScoreRace)
        history->mapProgress->AddHeroicBattleWinDate(report_->warId, 1);
    send();
    if (report_->isPoorWin()) WinConditionTool::getInstance()->BattleFailedSetDate();
    return true;
}

// --- The server's word

void BattleEndLayer::send() {
    const ResultRequest request = resultRequestOf(*report_);
    Ask(this, request.name, request.fields)
        .tag(request.tag)
        .insists()
        .orElse([this](const Json::Value& reply) { takeRefusal(reply); })
        .thenReply([this](const Json::Value& reply) { takeReply(reply); });
}

void BattleEndLayer::takeReply(const Json::Value& reply) {
    const Json::Value& result = memberOf(reply, "result");
    // Tested before the confirmation, so a closed account gets neither a panel nor rewards.
    if (flagMember(result, "isClosure"))
        return closeAccount(PopType::AccountClosed, textMember(result, "msg"));
    if (!isConfirmed(*report_, reply)) return takeRefusal(reply);

    // The state must be updated before the panel is drawn, since the hero cards read levels and
    // experience from the heroes themselves.
    outcome_ = applyResult(*report_, result);
    if (!outcome_.victory) return SetFailShow();
    SetWinShow();
    BeneLimitDaily::getInstance()->loadAloneJson(result);
}

// Reached with outcome_ still empty, so the defeat panel lists no rewards. The state and the error
// notice are handled even if the layer no longer runs.
void BattleEndLayer::takeRefusal(const Json::Value& reply) {
    WinConditionTool::getInstance()->BattleFailedSetDate();
    parseErrorMsg(reply);
    if (isRunning()) SetFailShow();
}

// --- Leaving

void BattleEndLayer::clickBackMenu() {
    if (!isRunning()) return;
    history->battleEndFlag = false;
    // Has to precede the removal, as report_ belongs to this layer. A mode may have no settle
    // function.
    if (const auto settle = report_->rules.settle) settle(report_->lost);
    removeFromParent();
}

void BattleEndLayer::callBackContinue() {
    if (!isRunning()) return;
    // Keeps the line-up, numbered from 0 in the order of ownList, before clickBackMenu settles the
    // battle: three units fill places 0, 1 and 2.
    history->dispatchMap.clear();
    for (int place = 0; const HistoryActor* unit : history->ownList)
        history->dispatchMap[place++] = unit->deployedId();
    clickBackMenu();
}

void BattleEndLayer::menuBack(void (*openAdvised)()) {
    if (!isRunning()) return;
    clickBackMenu();
    // Captures the function alone and not the layer, which clickBackMenu has already removed when
    // this runs.
    const auto openNext = [openAdvised] {
        Net_HomePage::open();
        openAdvised();
    };
    if (BattleScreen* const battle = BattleScreen::current())
        battle->controler.leaveFor(openNext);
    else
        openNext();
}

void showForgedReply() {
    auto* const notice = ShortcutFunctionLayer::create(nullptr, ShortcutType::ForgedData);
    if (BattleEndLayer* const result = BattleEndLayer::current())
        result->addChild(notice, 1);  // a defeat lies above all screens
    else
        SceneHandler::getInstance()->addFuncLayer(notice);
}

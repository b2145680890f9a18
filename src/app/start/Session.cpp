/*
 * Opens the first screen and clears a player's session away on logout, on a reload and when the
 * game ends. leaveGame does the shared part: it closes the screens, then stops the requests, then
 * empties the stores. returnToLogin puts a new login on top of that, while reloadPlayer asks for
 * the role again and reopens the home page from the reply.
 */
#include "app/start/Session.h"

#include "app/ChessViewTool.h"
#include "app/SceneDepths.h"
#include "app/SceneHandler.h"
#include "app/canvas/Chess.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/wars/GuideTool.h"
#include "net/AskUntilTold.h"
#include "net/DoneAbove.h"
#include "net/VIPData.h"
#include "net/screens/NetPromptTool.h"
#include "ui/account/AccountServer.h"
#include "ui/account/LogoLayer.h"
#include "ui/account/consent/AntiAddictionLayer.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/battle/result/BattleEndLayer.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/challenges/trial/GJSLFloorLayer.h"
#include "ui/hub/GuideLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/payments/order/PaymentTools.h"

void openFirstScreen() {
    if (!Chess::getInstance()->hasScreens())
        SceneHandler::getInstance()->addFuncLayer(AntiAddictionLayer::create());
}

/// Those that lie beside the screens. The notice that ends a session stays above the login.
static void closeDialogs() {
    const engine::Scene* const scene = engine::Director::instance().scene();
    if (!scene) return;
    for (const auto& child : scene->children())
        if (child->z() < SceneDepths::AccountClosed && dynamic_cast<PopLayer*>(child.get()))
            child->removeFromParent();
}

static void closeScreens() {
    ChessViewTool::getInstance()->setScreenDefaultSize();
    Chess::getInstance()->removeAllScreen();
    SceneHandler::getInstance()->removeFuncLayer();
    // The end of a battle and the dialogs are taken down on their own, after the screens and the
    // function layer.
    if (BattleEndLayer* const defeat = BattleEndLayer::current()) defeat->removeFromParent();
    closeDialogs();
    GuideLayer::dismiss();
}

static void stopRequests() {
    NetPromptTool::getInstance()->StopGetNetPrompt();
    NetPromptTool::getInstance()->forgetNews();
    // A reply still on its way must not fill the stores again after emptyStores.
    Ask::forgetAll();
    forgetUntold();
}

/// Replies to the next account replace most of this, but one that fails must not leave the last one's in
/// sight.
static void emptyStores() {
    GJSLFloorLayer::ms_iFloorList = 0;
    BattleLadder::getInstance()->ClearAllData();
    VIPData::getInstance()->clearData();
    VxActivity::getInstance()->reset();
    BeneLimitDaily::getInstance()->reset();
    SevenDaysDaily::getInstance()->reset();
}

static void leaveGame() {
    closeScreens();
    stopRequests();
    emptyStores();
}

void clearUserData() {
    leaveGame();
    // Only the full clearing drops unanswered payments; enterCityAnew calls leaveGame directly and
    // so keeps them.
    PaymentTools::getInstance()->forgetUnanswered();
}

static void enterCityAnew(const Json::Value& result) {
    // The role is taken before anything is closed, so a refused reply goes to the login and an
    // empty heroMap leaves the open screens as they are.
    if (!takeRole(result)) return static_cast<void>(returnToLogin());
    if (history->playerInfo->heroMap.empty()) return;  // it was the role that wasn't booked
    leaveGame();
    GuideTool::getInstance()->setbIsInitialization(true);
    GuideTool::getInstance()->setIsOpenGuide(false);
    NetPromptTool::getInstance()->StartGetNetPrompt(false);
    Net_HomePage::open(true);
}

void reloadPlayer() {
    Ask::forgetAll();
    // The role is asked for only in the callback, once forgetPaid is through. If the request
    // fails, the player lands at the login with its notice flag set.
    PaymentTools::getInstance()->forgetPaid([] {
        Ask(engine::Director::instance().scene(), "getInfo", roleRequest())
            .orElse([] { returnToLogin(true); })  // he may have been displaced
            .then(enterCityAnew);
    });
}

VxLayer* returnToLogin(bool underNotice) {
    // Must come before the login is added: closeScreens removes the function layer and would take
    // the new login with it.
    clearUserData();
    LogoLayer* const login = LogoLayer::create(true, underNotice);
    SceneHandler::getInstance()->addFuncLayer(login);
    return login;
}

#include "app/start/Session.h"

#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"
#include "app/canvas/Chess.h"
#include "net/Ask.h"
#include "net/DoneAbove.h"
#include "net/VIPData.h"
#include "net/screens/NetPromptTool.h"
#include "ui/account/LogoLayer.h"
#include "ui/account/consent/AntiAddictionLayer.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/battle/result/BattleEndLayer.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/challenges/trial/GJSLFloorLayer.h"
#include "ui/hub/GuideLayer.h"

void openFirstScreen() {
    if (!Chess::getInstance()->hasScreens())
        SceneHandler::getInstance()->addFuncLayer(AntiAddictionLayer::create());
}

static void closeScreens() {
    ChessViewTool::getInstance()->setScreenDefaultSize();
    Chess::getInstance()->removeAllScreen();
    SceneHandler::getInstance()->removeFuncLayer();
    if (BattleEndLayer* const defeat = BattleEndLayer::current()) defeat->removeFromParent();
    GuideLayer::dismiss();
}

static void stopRequests() {
    NetPromptTool::getInstance()->StopGetNetPrompt();
    NetPromptTool::getInstance()->forgetNews();
    Ask::forgetAll();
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

void clearUserData() {
    closeScreens();
    stopRequests();
    emptyStores();
}

VxLayer* returnToLogin() {
    clearUserData();
    LogoLayer* const login = LogoLayer::create(true);
    SceneHandler::getInstance()->addFuncLayer(login);
    return login;
}

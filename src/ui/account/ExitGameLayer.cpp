/*
 * Lets the player quit in one of two ways. On two kinds of channel askToQuit hands the question to
 * quickGameQuit and ignores repeats for half a second; elsewhere it shows the one ExitGameLayer,
 * whose buttons end the game or close the dialog. The instance is held weakly, so being in the
 * scene is what keeps it alive.
 */
#include "ui/account/ExitGameLayer.h"

#include "app/DoneAbove.h"
#include "app/SceneDepths.h"
#include "app/SceneHandler.h"
#include "app/phone/JavaCalls.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

bool ExitGameLayer::ms_bExitShow = false;
WeakRef<ExitGameLayer> ExitGameLayer::m_pInstance;

ExitGameLayer* ExitGameLayer::getInstance() {
    if (!m_pInstance) m_pInstance = makeInit<ExitGameLayer>();
    return m_pInstance.get();
}

bool ExitGameLayer::init() {
    if (!VxLayer::init()) return false;
    Sprite* const panel = addPanel(this, "new_ui/img_global/pop_bg1.png");
    const float middle = panel->contentSize().width / 2;
    panel->addChild(sharedPicture("new_ui/img_global/icon_zhwh.png", {78, 132}));
    panel->addChild(textAt({middle, 132}, LL("keyexitgame")));
    panel->addChild(dialogButton(kCancelCaption, {middle - 70, 47}, [this] { callBackCancel(); }));
    panel->addChild(
        dialogButton(kConfirmCaption, {middle + 70, 47}, [] { SceneHandler::getInstance()->exitGames(); }));
    return true;
}

void ExitGameLayer::callBackCancel() {
    // Cleared before the removal, so that the next getInstance() builds a new dialog instead of
    // returning the one that is closing.
    m_pInstance = nullptr;
    removeFromParent();
}

void askToQuit() {
    Scene* const scene = Director::instance().scene();
    if (funConst->isQuickChannel() || funConst->isX7syChannel()) {
        constexpr const char* kTimer = "ExitGameShow";  // the game may end before it does
        // The flag alone is not enough: if the scene changes before the timer fires, nothing
        // resets it. The new scene has no such timer, so the request gets through.
        if (ExitGameLayer::ms_bExitShow && scene->isScheduled(kTimer)) return;
        quickGameQuit();
        ExitGameLayer::ms_bExitShow = true;
        scene->scheduleOnce(
            kTimer, [](float) { ExitGameLayer::ms_bExitShow = false; }, 0.5f, Clock::Real);
        return;
    }
    ExitGameLayer* const dialog = ExitGameLayer::getInstance();
    // A dialog that is already showing has a parent and must not be added again.
    if (!dialog->isRunning()) scene->addChild(dialog, SceneDepths::Quit);
}

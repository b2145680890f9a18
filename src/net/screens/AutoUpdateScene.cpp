/*
 * Runs the resource update from check to hand-over and shows its progress. Entering the scene
 * starts the check; the worker's callbacks then lead on, either to the download with its bar or
 * straight to closing. A failed result opens a dialog whose confirmation begins again with the
 * check. Closing reads the tables, loads the game and puts the start screen in place of this one.
 */
#include "net/screens/AutoUpdateScene.h"

#include <cmath>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/ModConst.h"
#include "data/TextLookup.h"
#include "data/loaders/TableReader.h"
#include "engine/draw/Label.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Director.h"
#include "engine/services/Tasks.h"
#include "model/state/ChessInitData.h"
#include "model/state/History.h"
#include "ui/account/LogoLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

AutoUpdateScene* AutoUpdateScene::create() {
    return makeInit<AutoUpdateScene>();
}

AutoUpdateScene::~AutoUpdateScene() {
    // Ends the callbacks, which would otherwise reach a destroyed scene should the worker live on.
    // The worker is null if init stopped early.
    if (worker_) worker_->setDelegator(nullptr);
}

bool AutoUpdateScene::init() {
    if (!VxLayer::init()) return false;
    modConst->loadConfig();  // names the package for some channels

    const Vec2 origin = Director::instance().visibleOrigin();
    const auto [width, height] = Director::instance().visibleSize();
    const Vec2 centre{origin.x + width / 2, origin.y + height / 2};
    addChild(sharedPicture("new_ui/main/logo_bg1.jpg", centre));

    progressLabel_ = Label::create("", 16);
    progressLabel_->setOutline({102, 50, 0}, 1);
    progressLabel_->setPosition(centre.x, centre.y - 120);
    progressLabel_->setVisible(false);
    addChild(progressLabel_);

    barBack_ = sharedPicture("new_ui/main/hot_gx1.png", {centre.x, centre.y - 140});
    barBack_->setVisible(false);
    addChild(barBack_);
    barFill_ = sharedPicture("new_ui/main/hot_gx2.png", {0, barBack_->contentSize().height / 2});
    // The left edge stays in place when the bar is scaled, so it fills to the right.
    barFill_->setAnchor({0, 0.5f});
    barBack_->addChild(barFill_);

    worker_ = AutoUpdateWorker::create();
    worker_->setDelegator(this);
    return true;
}

void AutoUpdateScene::onEnter() {
    VxLayer::onEnter();
    scheduleUpdate();
    worker_->checkUpdate();
}

void AutoUpdateScene::update(float seconds) {
    constexpr float kEaseSeconds = 0.3f;
    sinceSet_ += seconds;
    // Moves evenly and stops at the target after 0.3 seconds: from 20 to 50, half that time shows
    // 35.
    shownPercent_ = std::lerp(startPercent_, targetPercent_, std::min(sinceSet_ / kEaseSeconds, 1.f));
    showProgress();
}

void AutoUpdateScene::showProgress() {
    progressLabel_->setText(
        formatText("%s(%.2fM/%.2fM)", LL("updateloading"), totalMB_ * shownPercent_ / 100, totalMB_));
    barFill_->setScaleX(shownPercent_ / 100);
}

void AutoUpdateScene::setLodingPercent(float percent) {
    // Starts from what is shown, so a new target amid a movement causes no jump.
    startPercent_ = shownPercent_;
    targetPercent_ = percent;
    sinceSet_ = 0;
}

void AutoUpdateScene::checkUpdateCB(int size) {
    // Nothing to download, so the game starts without showing the bar.
    if (size <= 0) return close();
    // 5242880 bytes give 5.
    totalMB_ = static_cast<float>(size) / (1 << 20);
    progressLabel_->setVisible(true);
    barBack_->setVisible(true);
    worker_->downloadUpdate();
}

void AutoUpdateScene::updateProgressingCB(float fraction) {
    setLodingPercent(fraction * 100);
}

void AutoUpdateScene::updateResultCB(bool installed) {
    if (installed) return close();
    SceneHandler::getInstance()->addFuncLayer(PopLayer::create(PopType::UpdateFailed, this));
}

void AutoUpdateScene::callBackConfirm() {
    // With start and target both 0 the next update stays at 0, whatever sinceSet_ holds.
    startPercent_ = shownPercent_ = targetPercent_ = 0;
    showProgress();
    worker_->checkUpdate();
}

/// Hands over to the game, which a program that quits amid the update must not do.
void AutoUpdateScene::close() {
    readTablesAhead([self = Ref(this)] {
        // The reference keeps the object alive but not in the scene, so each step asks again
        // whether it still runs.
        if (!self->isRunning()) return;
        self->loadGame();
        // Both take long, so each gets a frame of its own.
        runOnMainThread([self] {
            if (self->isRunning()) self->openStartScreen();
        });
    });
}

void AutoUpdateScene::loadGame() {
    TextureCache::instance().clear();  // a patch may have replaced any picture
    history->patchVersion = worker_->getPatchVersion();
    ChessInitData();
}

void AutoUpdateScene::openStartScreen() {
    removeFromParent();
    SceneHandler::getInstance()->addFuncLayer(LogoLayer::create(false));
}

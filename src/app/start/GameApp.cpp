/*
 * Starts the game, carries it through stays in the background and takes it down. Launching runs in
 * a fixed order: patch, data containers, constants, then view, canvas and scene, and last the
 * first screen. The director, the screens and the history are shared objects that can outlive this
 * one, so the destructor empties them for another start in the same process.
 */
#include "app/start/GameApp.h"

#include <cstdlib>
#include <ctime>

#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"
#include "app/canvas/Chess.h"
#include "app/start/Session.h"
#include "base/ChessFile.h"
#include "base/Dice.h"
#include "base/canvas/DBufferGraphics.h"
#include "data/FunctionConst.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Director.h"
#include "engine/services/Audio.h"
#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "model/state/History.h"
#include "net/update/InstalledPatch.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/citywar/CityData.h"

using namespace engine;

std::unique_ptr<Application> engine::makeApplication() {
    return std::make_unique<GameApp>();
}

GameApp::~GameApp() {
    // The process may start the game again.
    if (history) {
        clearUserData();
        Chess::getInstance()->OnTimer();  // frees the painted screens
        drainAutoreleasePool();
        // JavaReports::loggedOut looks at loginInfo, so without it a late logout report does
        // nothing.
        history->loginInfo.reset();  // until the next start has loaded the game, nobody can be logged in
    }
    audio::shutDown();
}

bool GameApp::didFinishLaunching() {
    InstalledPatch::recover();
    // Comes before the containers open, so that file lookups from here on can reach the patch.
    files().addSearchPath(InstalledPatch::resources());
    if (!ChessFile::openContainers()) {
        log("security.json is missing or broken");
        return false;
    }
    FunctionConst::initInstance();
    const auto now = static_cast<unsigned>(std::time(nullptr));
    std::srand(now);
    Dice::seed(now);

    Director& director = Director::instance();
    director.resume();  // an earlier game may have ended in the background
    // A view left by an earlier game in the process is used again.
    if (!director.hasView()) director.setView(Platform::current->openView("DuZO3", surfaceAttributes()));
    ChessViewTool* const screen = ChessViewTool::getInstance();
    const auto [frameWidth, frameHeight] = director.frameSize();
    // The full size is worked out from the frame and must be known first: it becomes the design
    // size and, cut to whole numbers, the size of the canvas.
    screen->computeFullSize(frameWidth, frameHeight);
    const Size full = screen->getFullSize();
    director.setDesignSize(full);
    auto canvas =
        std::make_unique<DBufferGraphics>(static_cast<int>(full.width), static_cast<int>(full.height));
    Chess::getInstance()->setGraphics(std::move(canvas));
    screen->setScreenDefaultSize();
    director.setShowsStatistics(funConst->ShowFrame);

    // The scene has to run before openFirstScreen, which adds its layer through the same
    // SceneHandler.
    director.runScene(SceneHandler::getInstance()->createScene());
    openFirstScreen();
    return true;
}

void GameApp::didEnterBackground() {
    Director::instance().pause();
    audio::pauseMusic();
    audio::pauseEffects();
    TextureCache::instance().removeUnused();
}

void GameApp::willEnterForeground() {
    retireConnections();
    Director::instance().resume();
    // The director stood still in the background, so what counts time is brought up to date on
    // return.
    CityData::getInstance()->updateRemainTime();
    CityPVPData::getInstance()->updateRemainTime();
    BeneLimitDaily::getInstance()->initTime();
    audio::resumeMusic();
    audio::resumeEffects();
}

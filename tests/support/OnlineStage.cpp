#include "support/OnlineStage.h"

#include <gtest/gtest.h>

#include "app/canvas/Chess.h"
#include "base/JsonText.h"
#include "battle/screen/BattleScreen.h"
#include "engine/services/Base64.h"
#include "engine/widgets/Menu.h"
#include "model/state/PlayerInfo.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "ui/kit/overlays/WaitingLayer.h"

using namespace engine;

static LoadedTables::Texts withServers(LoadedTables::Texts tables, const std::string& address) {
    const auto server = [&](int game, int id) {
        return JsonText()
            .add("gameID", game)
            .add("serverID", id)
            .add("appAddress", address)
            .add("appId", "sample-1")
            .add("appkey", "sample-1")
            .text();
    };
    // Two rows, game 0 with server 0 and game 1000 with server 1, lead to the same address; a
    // table of this name from the test is replaced.
    tables["fenfuGF"] = '[' + server(0, 0) + ',' + server(1000, 1) + ']';
    return tables;
}

OnlineStage::OnlineStage(LoadedTables::Texts tables)
    : server(sampleDirectory()), tables_(withServers(std::move(tables), server.address())) {
    // LoadedTables has set the packaged root to its temporary folder and has parsed it by now, so
    // file reads can move to the sample game.
    files().setPackagedRoot(sampleDirectory());
    modConst = &constants;
    history = &state;
    state.loginInfo = std::make_shared<LoginInfo>();
    state.playerInfo = std::make_shared<PlayerInfo>();
    state.mapProgress = std::make_shared<MapDateInfo>();
    Director::instance().setDesignSize({640, 400});
    Director::instance().runScene(SceneHandler::getInstance()->createScene());

    ITools* const tools = ITools::getInstance();
    tools->updateSerViceP();
    const Ref<Receiver> screen = make<Receiver>();
    const std::string word = base64Encode("fengyuan");
    tools->connectingNetwork("loginWA", screen.get(), &Receiver::onHttpRequestCompleted,
                             SignedRequest().add("username", word).add("password", word).body());
    EXPECT_TRUE(stepUntil([&] { return !screen->replies.empty(); }));
    state.loginInfo->gameToken = readReply(screen->replies.at(0).body)["result"]["gameToken"].asString();
}

OnlineStage::~OnlineStage() {
    // An open battle is left before shutDown, while modConst and history still point at live
    // objects.
    if (BattleScreen::current()) {
        Chess::getInstance()->removeAllScreen();
        Chess::getInstance()->OnTimer();
    }
    Director::shutDown();
    modConst = nullptr;
    history = nullptr;
}

void OnlineStage::confirm(Node& dialog) {
    std::vector<MenuItem*> buttons;
    collect(dialog, buttons);
    ASSERT_EQ(buttons.size(), 1u);
    tap(buttons[0]->nodeToWorld({1, 1}));
}

void OnlineStage::tap(Vec2 point) {
    EventDispatcher& events = Director::instance().events();
    // Callers count y from the bottom, the dispatcher from the top: 170 becomes 230.
    const Vec2 place{point.x, 400 - point.y};
    stepUntil([&] { return shown<WaitingLayer>().empty() && !events.isStray(place); });
    Director::instance().frame();
    events.touchBegan(0, place);
    Director::instance().frame();
    events.touchEnded(0, place);
}

#include "standin/GameServer.h"

#include <gtest/gtest.h>

#include "engine/services/Base64.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "support/OnlineStage.h"

using namespace engine;

namespace {

TEST(GameServerTest, ANewPlayerFightsAndKeepsWhatWasWonAndSpent) {
    OnlineStage stage;
    const Ref<Receiver> screen = make<Receiver>();
    const auto ask = [&](const char* name, const SignedRequest& request) {
        // Replies of earlier requests must go first, or the wait below would end at once and at(0)
        // would give the previous answer.
        screen->replies.clear();
        ITools::getInstance()->connectingNetwork(name, screen.get(), &Receiver::onHttpRequestCompleted,
                                                 request.body(), "", true);
        EXPECT_TRUE(OnlineStage::stepUntil([&] { return !screen->replies.empty(); }));
        return readReply(screen->replies.at(0).body)["result"];
    };
    const std::string word = base64Encode("newcomer");
    Json::Value result = ask("registerWA", SignedRequest()
                                               .add("registerType", 1)
                                               .add("username", word)
                                               .add("password", word)
                                               .addUnsigned("gameID", 1000));
    EXPECT_EQ(result["playerInfo"]["hero"].size(), 0u);
    // Has to precede the first addToken(), which is handed no token and relies on this shared
    // state.
    stage.state.loginInfo->gameToken = result["gameToken"].asString();
    const int server =
        ask("getServerList",
            SignedRequest().add("gameID", 1000).add("platform", 2).addToken())["lastLoginServer"]["id"]
            .asInt();
    result = ask("initInfo",
                 SignedRequest().add("saveId", server).add("name", "\"新\"").add("gender", 1).addToken());
    EXPECT_EQ(result["playerInfo"]["name"], "\"新\"");

    // Builds the report of battle 500 on map 1. Only the consumed items differ between the two
    // battles.
    const auto warEnd = [](const std::string& consumes) {
        SignedRequest request;
        request.addToken().add("mapID", 1).add("warID", 500).add("star", 3).add("score", 900);
        request.addJson("heroes", "[1,2]").addJson("consumes", consumes).addJson("scriptCode", "[7]");
        request.addJson("heroesHp", "[]").add("isTrue", true);
        for (const char* field : {"roundNum", "stage_time", "max_atk", "max_int", "max_hurt", "reason"})
            request.add(field, 5);
        return request.addJson("modifyRecord", "{}");
    };
    result = ask("warEnd", warEnd("[]"));
    EXPECT_EQ(result["hero"].size(), 2u) << "one hero joined on the way";
    ASSERT_EQ(result["goods"][0]["goodID"], 2001);
    // An item is spent by its own id, not by its goodID 2001. The reply then tells what is left,
    // 0, and not the 1 that was used.
    const int medicine = result["goods"][0]["id"].asInt();
    result = ask("warEnd", warEnd("[{\"id\":" + std::to_string(medicine) + ",\"count\":1}]"));
    EXPECT_EQ(result["consumes"][0]["count"], 0);

    const Json::Value info = ask("getInfo", SignedRequest().add("saveId", server).addToken())["playerInfo"];
    EXPECT_EQ(info["gold"], 2400);
    EXPECT_EQ(info["consumes"][0]["count"], 0);
    EXPECT_EQ(info["scriptCodes"]["500"][0], 7);
    EXPECT_EQ(info["warCount"]["500"]["num"], 2);
    EXPECT_EQ(ask("getMapInfo", SignedRequest().addToken())["MapInfo"][0]["star"], 3);
}

}  // namespace

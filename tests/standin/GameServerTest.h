// A server of the sample game, and a player who asks it.
#pragma once
#include <gtest/gtest.h>

#include "engine/services/Base64.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "standin/GameServer.h"
#include "support/Paths.h"

// Runs a game server inside the test process and talks to it over HTTP as a player's client would.
// Game requests go through ask, which posts them with send, checks that the reply is genuine and
// unpacks it. A login has to come first, because it stores the game token that the later requests
// carry. Moving or reading the clock goes to the server object directly. The server is held by
// pointer, so a derived test can end it and put another in its place.
class GameServerTest : public testing::Test {
protected:
    httplib::Result send(const std::string& name, const SignedRequest& request) {
        httplib::Client client("127.0.0.1", server->port());
        client.set_read_timeout(60);  // a busy machine is slow
        return client.Post('/' + name, {{"X-LC-Id", "sample-1"}, {"X-LC-Key", "sample-1"}}, request.body(),
                           "application/json");
    }
    /// The "result", or all of a refusal.
    Json::Value ask(const std::string& name, const SignedRequest& request) {
        // An answer has to come here; a test that expects none calls send itself.
        const auto reply = send(name, request);
        EXPECT_TRUE(isGenuineReply(reply->body));
        const Json::Value body = readReply(reply->body);
        return body.get("result", body);
    }
    void login(const char* name, const char* request = "loginWA") {
        // The encoded name is user name and password alike, so the name alone brings a test back
        // to an account.
        const std::string word = engine::base64Encode(name);
        SignedRequest fields;
        if (request == std::string("registerWA")) fields.add("registerType", 1);
        token = ask(request, fields.add("username", word).add("password", word))["gameToken"].asString();
    }
    Json::Value info() {
        return ask("getInfo", SignedRequest().add("saveId", 1).add("gameToken", token))["playerInfo"];
    }
    Json::Value isOpen(int warId) {
        return ask("isOpenWar", SignedRequest().add("gameToken", token).add("warID", warId));
    }
    std::string orderJade() {
        return ask("createOrder", SignedRequest()
                                      .add("id", 1)
                                      .add("payType", "ALIPAY")
                                      .add("choiceID", 0)
                                      .add("fid", 0)
                                      .add("sid", 0)
                                      .add("gameToken", token))["payID"]
            .asString();
    }
    unsigned wolfGuardsOf(int warId) {
        const Json::Value told =
            ask("isOpenGroup", SignedRequest().add("gameToken", token).addJson("warIDs", "[]"));
        // A war without an entry gives null, whose size is 0, so it reads the same as one without
        // guards.
        return entryOf(told["gaolang"], "warID", warId)["heroID"].size();
    }
    void passDays(int days) { server->control("clock +" + std::to_string(days * Clock::kDay)); }
    int daysToMonday() {
        // Weekday 3 gives 5; Monday itself, weekday 1, gives 7 and not 0, so the result always
        // lies in another week.
        return server->withWorld([](World& world) { return 8 - world.clock.weekday(); });
    }
    Json::Value sweep(int warId, int type) {
        return ask("warSweep", SignedRequest().add("warID", warId).add("type", type).add("gameToken", token));
    }

    // Only war has no default. The lists are JSON text, because fight hands them to addJson.
    struct Fight {
        int war, star = 3;
        bool won = true;
        std::string heroes = "[1]", consumes = "[]", codes = "[]";
        int score = 900;
    };
    Json::Value fight(const Fight& fight) {
        SignedRequest request;
        request.add("gameToken", token).add("mapID", 1).add("warID", fight.war).add("star", fight.star);
        request.add("score", fight.score).addJson("heroes", fight.heroes).addJson("consumes", fight.consumes);
        request.addJson("scriptCode", fight.codes).addJson("heroesHp", "[]").add("isTrue", fight.won);
        for (const char* field : {"roundNum", "stage_time", "max_atk", "max_int", "max_hurt", "reason"})
            request.add(field, 5);
        return ask("warEnd", request.addJson("modifyRecord", "{}"));
    }
    // The first match wins, and null means none. Values of different types are unequal, so the
    // number 1301 doesn't match the text "1301".
    static Json::Value entryOf(const Json::Value& list, const char* key, const Json::Value& value) {
        for (const Json::Value& entry : list)
            if (entry[key] == value) return entry;
        return {};
    }

    static constexpr int kBoss = 1501;
    std::unique_ptr<GameServer> server = std::make_unique<GameServer>(sampleDirectory());
    std::string token;
};

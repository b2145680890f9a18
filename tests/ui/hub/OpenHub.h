// The city of a player who has just logged in, on a screen of 640 × 400.
#pragma once
#include <gtest/gtest.h>

#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "support/SampleSession.h"
#include "ui/hub/Net_HomePage.h"

class OpenHub : public testing::Test, public SampleSession {
protected:
    static constexpr engine::Vec2 kPostHouse{326, 324}, kSky{300, 70};

    static Net_HomePage& enter(bool firstEntry = true) {
        if (Net_HomePage* const old = Net_HomePage::current()) old->removeFromParent();
        Net_HomePage& hub = *Net_HomePage::open(firstEntry);
        settle();
        return hub;
    }
    void answer(const char* request, const char* json, const char* fields = "gameToken") {
        Json::Value result;
        ASSERT_TRUE(readJson(json, result)) << json;
        server.handle(request, {fields, [result](const Call&) { return result; }});
    }

    /// Also lets a press bounce end and its request be answered.
    static void stroke(std::initializer_list<engine::Vec2> way) {
        StartedGame::events().touchBegan(0, *way.begin());
        for (const engine::Vec2 point : way) StartedGame::events().touchMoved(0, point);
        StartedGame::events().touchEnded(0, *std::rbegin(way));
        StartedGame::frames(15);
        settle();
    }
};

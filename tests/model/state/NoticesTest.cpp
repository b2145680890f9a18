/*
 * Checks what the player is told: that a feature has opened, and what a server reply gave back.
 * popOpenNotice leaves an id in pendingOpenNotice for the screen to show, and remembers it so that
 * it isn't set twice. getRestoreNotice compares a reply with the holdings in the state and changes
 * neither.
 */
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/LoginInfo.h"
#include "support/BattleFixture.h"
#include "support/TempDirectory.h"

static Json::Value json(std::string_view text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value)) << text;
    return value;
}

class GateTest : public BattleFixture {};

TEST_F(GateTest, TheNoticeOfAnOpenedFeatureIsDueOnce) {
    // LoginInfo writes a file when a flag is set, so it gets a directory for it.
    const TempDirectory saved;
    state.loginInfo = std::make_shared<LoginInfo>();
    for (const int id : {1, 500}) tables.net_prompt.require(id);
    state.popOpenNotice(1);
    state.popOpenNotice(501);
    EXPECT_EQ(state.pendingOpenNotice, 0) << "two heroes are too few, and 501 opens nothing";
    state.army = {0, 1, 2, 3};
    for (const int id : {1, 500}) {
        state.popOpenNotice(id);
        EXPECT_EQ(state.pendingOpenNotice, id);
        // Cleared as if shown, so a second notice would be seen here.
        state.pendingOpenNotice = 0;
        state.popOpenNotice(id);
        EXPECT_EQ(state.pendingOpenNotice, 0);
    }
}

TEST_F(GateTest, OnlyARowClosesASystem) {
    tables.system_open_control.require(1).open = 0;
    tables.system_open_control.require(2).open = 1;
    EXPECT_FALSE(state.isSystemOpen(1));
    EXPECT_TRUE(state.isSystemOpen(2));
    // System 3 has no row, and without one a system is open.
    EXPECT_TRUE(state.isSystemOpen(3));
}

TEST_F(GateTest, WhatAReplyGaveBackIsNamed) {
    state.jade = 10;
    state.jadeSeal = 4;
    const std::string comma = LL("dunhao");
    EXPECT_EQ(
        state.getRestoreNotice(json(R"({"goods": [{"goodID": 1, "count": 2}, {"goodID": 3, "count": 1}]})")),
        "swordx2" + comma + "ringx1");
    // The reply holds new totals and the text the gain: 15 - 10 = 5 and 5 - 4 = 1.
    EXPECT_EQ(state.getRestoreNotice(json(R"({"jade": 15, "jadeSeal": 5})")),
              formatText("%sx5%s%sx1", LL("gouyu"), comma, LL("yuxi")));
    // Goods that are no list, a total below the present one and a number sent as text are passed
    // over.
    EXPECT_EQ(state.getRestoreNotice(json(R"({"goods": 3, "jade": 9, "jadeSeal": "5"})")), "");
    EXPECT_EQ(state.jade, 10);
}

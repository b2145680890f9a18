/*
 * Compares what a player owns in the running game with what the server holds, and checks that each
 * kind of difference is put into words. Each case loads the game's state afresh, confirms that
 * both sides agree, makes one change and looks for the expected line.
 */
#include "host/play/Possessions.h"

#include <gmock/gmock.h>

#include <functional>

#include "base/JsonRead.h"
#include "model/state/History.h"
#include "support/SampleSession.h"

TEST(Possessions, EveryKindOfDifferenceFromTheServerIsNamed) {
    SampleSession session;
    Json::Value info;
    readJson(session.server.control("player 10001"), info);
    const host::Possessions atServer = host::possessionsIn(info);

    // Levels are added up over the army: hero 1 listed twice gives 11 + 11 = 22, and a hero taken
    // out gives 0. Indices start at 0 but hero numbers at 1, so heroes[3] is hero 4.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[] { history->jade -= 5; }, "jade: 2995 in the game, 3000 at the server"},
        {[] { history->army.pop_back(); }, "hero 6 level: 0 in the game, 10 at the server"},
        {[] { history->army.push_back(0); }, "hero 1 level: 22 in the game, 11 at the server"},
        {[] { history->heroes[3].experience = 1; }, "hero 4 experience: 1 in the game, 130 at the server"},
        {[] { history->heroes[1].SetSelfSkillLevel(7, 3, 0); }, "hero 2 raises of skill 7: 2 in the game, 0"},
        {[] { history->heroes[0].equipSlots.fill({}); }, "item 1 wearer: 0 in the game, 1 at the server"},
        {[] { history->packGoodsAdd(3, 900, 1, true); }, "item 900 goods: 3 in the game, 0 at the server"},
        {[] { history->packGoodsReduce(2001, 0, 20); }, "goods 2001 count: 0 in the game, 20 at the server"},
        {[] { history->packGoodsReduce(3007, 0, 2); }, "goods 3007 count: 10 in the game, 12 at the server"},
    };
    for (const auto& [change, line] : cases) {
        // Undoes the previous case, or the changes would pile up.
        history->initNetDate();
        ASSERT_EQ(host::differences(host::possessionsInGame(), atServer), "");
        change();
        EXPECT_THAT(host::differences(host::possessionsInGame(), atServer), testing::HasSubstr(line));
    }
}

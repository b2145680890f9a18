/*
 * Loads the scene files that the war tables name and checks that they decode, so a broken sample
 * shows up by its file name.
 */
#include <gtest/gtest.h>

#include "model/state/ChessInitData.h"
#include "script/ScriptHandler.h"
#include "script/dispatch/ScriptDispatchOwn.h"
#include "support/StartedGame.h"

namespace {

TEST(SampleScenes, ThatTheWarsNameAreAllDecoded) {
    StartedGame game;
    ASSERT_TRUE(ChessInitData());
    game.state.loadUserData();
    int stories = 0;
    for (const auto& [id, war] : game.tables.warMap)
        for (const auto& [place, name] : war->scenes) {
            ScriptHandler handler;
            // Names with R are stories and go through their own loader; the demand for three
            // sections applies to the others.
            if (name.starts_with('R')) {
                EXPECT_TRUE(handler.LoadRFileName(name)) << name;
                ++stories;
                continue;
            }
            EXPECT_TRUE(handler.LoadSFileName(name)) << name;
            EXPECT_EQ(handler.sections.size(), 3U) << name;
        }
    // Guards against tables without stories, with which the loop would pass unnoticed.
    EXPECT_GT(stories, 0);

    ScriptHandler stronghold;
    ASSERT_TRUE(stronghold.GetDispatchInfo("S2501_X"));
    EXPECT_EQ(stronghold.dispatchList.size(), 6U);
}

}  // namespace

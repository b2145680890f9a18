/*
 * Checks how the battle statistics pick the best hero, start afresh and print their time. The tool
 * works on the global history, which the fixture points at its own state next to small hero and
 * job tables.
 */
#include "net/ThinkingAnalyTool.h"

#include <gtest/gtest.h>

#include "model/state/History.h"
#include "support/LoadedTables.h"

namespace {

using Best = ThinkingAnalyTool::Best;

class ThinkingAnalyToolTest : public testing::Test {
protected:
    ThinkingAnalyToolTest() { history = &state; }
    ~ThinkingAnalyToolTest() override { history = nullptr; }

    LoadedTables tables{{"dic_hero", R"([{"hid": 1, "jobid": 1}, {"hid": 2, "jobid": 1}])"},
                        {"dic_job", R"([{"jobid": 1}])"}};
    History state;
    ThinkingAnalyTool tool;
};

TEST_F(ThinkingAnalyToolTest, TheBestHeroIsTheFirstWithTheHighestValue) {
    EXPECT_EQ(tool.getMVPActorHarm(), (Best{0, 0}));
    tool.addHeroHarm(4, -3);
    EXPECT_EQ(tool.getMVPActorHarm(), (Best{4, 0}));
    // Values of one hero aren't added up: 5 + 9 + 7 would give 21 and put hero 3 ahead of hero 1
    // with 9.
    for (const int harm : {5, 9, 7}) tool.addHeroHarm(3, harm);
    tool.addHeroHarm(1, 9);
    tool.addHeroHarm(2, 8);
    EXPECT_EQ(tool.getMVPActorHarm(), (Best{1, 9}));
}

TEST_F(ThinkingAnalyToolTest, ABattleStartsWithTheAbilitiesOfItsUnits) {
    state.heroes.reset(2);
    for (int i = 0; i < 2; ++i) {
        state.heroes[i].init(i);
        state.heroes[i].setActorIdAttribute("CUR_POWER", 40 + i, false);
        state.ownList.push_back(&state.heroes[i]);
    }
    tool.battletime = tool.failReason = 5;
    tool.addHeroHarm(1, 9);
    tool.addHeroAttack(1, 9999);
    // Clearing drops the 9 and the 9999 and takes CUR_POWER as the first attack value, so the unit
    // at index 1 leads as hero 2 with 41.
    tool.clearThinkingAnaly();
    EXPECT_EQ(tool.battletime + tool.failReason, 0);
    EXPECT_EQ(tool.getMVPActorHarm(), Best{});
    EXPECT_EQ(tool.getMVPActoAttack(), (Best{2, 41}));
}

TEST_F(ThinkingAnalyToolTest, TheTimeShowsHoursOnceThereAreSome) {
    for (const auto& [seconds, text] : {std::pair{59, "00:59"}, {3599, "59:59"}, {3725, "01:02:05"}}) {
        tool.battletime = seconds;
        EXPECT_EQ(tool.getTimeString(), text);
    }
}

}  // namespace

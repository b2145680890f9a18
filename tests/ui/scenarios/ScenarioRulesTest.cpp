/*
 * Checks the rules behind the scenario list, story wars, the score race and guard posts on a
 * sample session. Each test changes history or the tables in qmData and then asks the rule again,
 * so the difference between two answers shows what it depends on. Unknown ids are slipped in and
 * must drop out quietly.
 */
#include <gtest/gtest.h>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "model/wars/GuardYield.h"
#include "support/SampleSession.h"
#include "ui/challenges/guards/SelectGuradActorTableView.h"
#include "ui/scenarios/race/RaceHeroes.h"
#include "ui/scenarios/story/ScenarioRules.h"

TEST(Scenarios, ThoseUnderWayComeFirstAndFinishedOnesLast) {
    const SampleSession session;
    for (const int mapId : {301, 303, 304, 307, 999}) history->scenarioProgress[mapId];
    for (const int warId : {1101, 1121, 1131}) history->mapProgress->AddHeroicBattleWinDate(warId, 1);
    // Under way are 307, 303 and 301, then come 302, 305 and 306 without progress, and 304 is
    // finished. 999 has progress but gets no place.
    EXPECT_EQ(scenarioOrder(), (std::vector{307, 303, 301, 302, 305, 306, 304}));
}

TEST(Scenarios, AWarOpensWhenNoConditionIsUnmet) {
    const SampleSession session;
    EXPECT_FALSE(isStoryWarOpen(1123));
    history->warFlags[99999][300] = 1;
    EXPECT_TRUE(isStoryWarOpen(1123));

    EXPECT_FALSE(isStoryWarOpen(1141)) << "it asks for a VIP level";
    EXPECT_EQ(vipBadgeOfWar(1141), 3);
    // Changes the type of the VIP condition itself, so both the lock and the badge must go.
    qmData->net_story_condition.require(1141).require(3).type = 77;
    EXPECT_TRUE(isStoryWarOpen(1141)) << "an unknown type never locks";
    EXPECT_EQ(vipBadgeOfWar(1141), 0);
}

TEST(ScoreRace, LendsHeroesUnderTheirNamesOrTakesTheListedOwnOnes) {
    const SampleSession session;
    ActSceneInfo &lent = *qmData->actSceneMap.row(1003), &own = *qmData->actSceneMap.row(1004);
    // A hero that does not exist gets no unit.
    lent.heroes[9999] = 1;
    pickRaceHeroes(lent);
    EXPECT_EQ(lent.heroUnits, (IntMap{{12, 460}, {13, 461}, {18, 462}}));
    EXPECT_EQ(shownNameOf(461), "赫连野");
    EXPECT_EQ(history->heroes[461].getActorIdAttributeValue("ACTOR_LEVEL"), 30);
    pickRaceHeroes(own);
    // Own heroes keep the units they have in the army, while lent ones get units from 460 on.
    EXPECT_EQ(own.heroUnits, (IntMap{{2, 1}, {3, 2}, {4, 3}}));
}

TEST(Guards, NeedTheLevelAndNoOtherPost) {
    const SampleSession session;
    const auto offered = SelectGuradActorTableView::GetElemData;
    qmData->warMap.row(1302)->guarding[0] = 11;
    EXPECT_EQ(offered({}, 1302, PickedFor::WolfCity), std::vector{1});
    qmData->warMap.row(1302)->guarding[0] = 10;
    history->mapProgress->GetBattleWolfData()->SetWolfGuardData(1301, {{0, 2}});
    // Hero 2 guards war 1301 and 4 is picked already, so both are missing. For the city war below,
    // 2 is free again, as a wolf post does not count there.
    EXPECT_EQ(offered({{0, 4}}, 1302, PickedFor::WolfCity), (std::vector{1, 3, 5, 6}));
    EXPECT_EQ(offered({{0, 4}}, 0, PickedFor::CityWar), (std::vector{1, 2, 3, 5, 6}));
    EXPECT_TRUE(offered({}, 77, PickedFor::WolfCity).empty());
    EXPECT_EQ(guardYield(3, 3000), 11700);
    // The yield stops at INT_MAX instead of overflowing.
    EXPECT_EQ(guardYield(UINT16_MAX, 3000000), INT_MAX) << "a garbled quality";
}

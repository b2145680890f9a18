/*
 * Plays whole battles of the sample and checks what has to hold for them, from a result in each
 * war to an exact replay by seed. A test raises an army, lets play run the war and looks at the
 * Outcome or at the heroes afterwards. Much of the checking happens inside play, which fails the
 * running test by itself, so the random battles at the end need no expectation of their own.
 */
#include "WholeBattle.h"

namespace {

/// SOAK_SEEDS=200 SOAK_FROM=1000 makes a long run of it.
uint32_t setting(const char* name, uint32_t otherwise) {
    const char* const text = std::getenv(name);
    // Text that is no number reads as 0, so SOAK_SEEDS=abc would run no battle.
    return text ? static_cast<uint32_t>(std::atoi(text)) : otherwise;
}

TEST_F(WholeBattle, EveryWarOfTheSampleComesToItsResultAndLeavesTheHeroesAlone) {
    for (const int warId : differentWars()) {
        raiseArmy(100);
        const std::string heroes = describeHeroes();
        const ControlerState end = play({.warId = warId}).end;
        EXPECT_TRUE(end == ControlerState::Victory || end == ControlerState::Defeat) << "war " << warId;
        // describeHeroes walks the army, so a longer one would never match the text from before.
        state.army.resize(kArmy);  // without those who have joined
        ASSERT_EQ(describeHeroes(), heroes) << "war " << warId;
        // An assertion that fails inside play leaves only its own function, so the loop has to
        // ask.
        if (HasFailure()) return;
    }
}

TEST_F(WholeBattle, AHeroWhomAWarBringsIsPresentedBeforeItsResult) {
    for (const auto& [warId, heroId] : {std::pair{502, 5}, {503, 6}, {504, 7}}) {
        raiseArmy(100);
        // The army is heroes 1 to 6, so this takes out 5 or 6 and finds nothing for 7.
        std::erase(state.army, heroId - 1);
        state.heroes[heroId - 1].init(heroId - 1);
        const Outcome outcome = play({.warId = warId});
        EXPECT_EQ(outcome.end, ControlerState::Victory) << warId;
        EXPECT_EQ(outcome.presented, 1) << warId;
    }
}

TEST_F(WholeBattle, GuestsLiveToSpeakInTheirScene) {
    constexpr int kFerryman = 10, kTwin = 27;
    for (const auto& [warId, guest] : {std::pair{1102, kFerryman}, {1111, kTwin}, {1112, kTwin}}) {
        raiseArmy(60);
        // The player's units just end their turns, so the guests must last without their help.
        const Outcome outcome = play({.warId = warId, .speed = 10, .hand = Hand::Idle});
        EXPECT_TRUE(outcome.speakers.contains(guest)) << warId;
    }
}

TEST_F(WholeBattle, MusiciansAndCounsellorsCastByThemselves) {
    for (const int heroId : {8, 19, 25}) {
        // The hero is the first of six in a row: 8 brings 8 to 13.
        raiseArmy(20, heroId);
        EXPECT_TRUE(play({.warId = 510}).casters.contains(heroId)) << heroId;
    }
}

TEST_F(WholeBattle, ASeedReplaysTheBattleAtAnySpeedAndAfterAnyEnd) {
    raiseArmy(12);
    const std::string heroes = describeHeroes();
    const Outcome first = play({.warId = 506, .seed = 5});
    // A battle over in one round would prove little about a replay.
    EXPECT_GT(first.round, 1);
    // One battle is left after its first round, the other is dropped after 700 steps without a
    // result.
    for (const Plan& between : {Plan{.warId = 507, .lastRound = 1}, Plan{.warId = 505, .logoutStep = 700}}) {
        play(between);
        EXPECT_EQ(describeHeroes(), heroes);
    }
    const Outcome again = play({.warId = 506, .seed = 5, .speed = 10});
    EXPECT_EQ(again.round, first.round);
    EXPECT_EQ(again.hp, first.hp);
}

TEST_F(WholeBattle, RandomTraitsSkillsAndTapsNeverStopABattle) {
    const std::vector<int> wars = differentWars();
    const uint32_t from = setting("SOAK_FROM", 1);
    for (uint32_t seed = from; seed < from + setting("SOAK_SEEDS", 6) && !HasFailure(); ++seed) {
        // Seed 6 takes heroes 7 to 12 and, being even, adds taps. A failing seed can be run alone
        // through SOAK_FROM and SOAK_SEEDS=1.
        const int warId = wars[seed % wars.size()];
        raiseArmy(tables.warMap.row(warId)->enemyLevel, 1 + static_cast<int>(seed % 16));
        play({.warId = warId, .seed = seed, .stirred = true, .meddling = seed % 2 == 0});
    }
}

}  // namespace

/*
 * Checks which weather a round gets: from a script by round, from a schedule, or from a draw that
 * depends on the climate. GetCurWeather answers for script and schedule, while changeAir writes
 * curWeather and leaves the dice out of it when a script applies.
 */
#include "base/Dice.h"
#include "support/BattleFixture.h"

namespace {

class Weather : public BattleFixture {
protected:
    /// The scripted weathers of the rounds from 1.
    std::vector<int> forecast(int rounds) {
        std::vector<int> weathers;
        // The loop runs on the state's own round, which is left at rounds + 1.
        for (state.curRound = 1; state.curRound <= rounds; ++state.curRound)
            weathers.push_back(state.GetCurWeather());
        return weathers;
    }
};

TEST_F(Weather, AScriptedWeatherHoldsUntilTheNextOneOrTheLastRound) {
    state.maxRound = 8;
    state.weatherByRound = {{2, 3}, {6, 1}};
    EXPECT_EQ(forecast(9), (std::vector{0, 3, 3, 3, 3, 1, 1, 1, 0}));
}

TEST_F(Weather, AScheduleRunsFromItsStartAndEnds) {
    // The expected values read the pairs as a start in round 3, then two rounds of weather 4 and
    // five of weather 1, which fills rounds 3 to 9.
    state.weatherSchedule = {{0, 3}, {2, 4}, {5, 1}};
    state.curRound = 3;
    std::vector<int> weathers;
    for (; state.curRound < 10; ++state.curRound) weathers.push_back(state.GetCurWeather());
    EXPECT_EQ(weathers, (std::vector{4, 4, 1, 1, 1, 1, 1}));
    EXPECT_FALSE(state.weatherSchedule.empty());
    // Asking in round 10 also clears the schedule, so this getter changes the state.
    EXPECT_EQ(state.GetCurWeather(), 0);
    EXPECT_TRUE(state.weatherSchedule.empty());
}

TEST_F(Weather, ScriptsRuleOutADraw) {
    state.weatherByRound = {{1, 0}};
    state.curWeather = 2;
    // A draw keeps the weather half of the time, so a single call could pass by chance.
    for (int i = 0; i < 50; ++i) state.changeAir(-1);
    EXPECT_EQ(state.curWeather, 2);
    state.weatherByRound = {{1, 4}};
    state.changeAir(-1);
    EXPECT_EQ(state.curWeather, 4);
}

TEST_F(Weather, EveryClimateHasItsOwnWeathers) {
    const std::pair<int, std::set<int>> climates[] = {{-1, {1}},         {0, {1, 2, 3, 4}}, {1, {1, 2, 3}},
                                                      {2, {1, 2, 3, 4}}, {3, {1, 2, 5}},    {4, {1, 2, 5}},
                                                      {5, {1}}};
    for (const auto& [climate, expected] : climates) {
        state.climate = climate;
        state.curWeather = 0;
        std::set<int> drawn;
        for (int i = 0; i < 600; ++i) {
            state.changeAir(-1);
            drawn.insert(state.curWeather);
        }
        // 0 is the value set before the loop and can stay until the first change.
        drawn.erase(0);
        EXPECT_EQ(drawn, expected) << climate;
    }
}

// The order of the draws decides later outcomes.
TEST_F(Weather, HalfOfTheRoundsKeepTheirWeatherEvenAForcedOne) {
    int changed = 0;
    for (int i = 0; i < 200; ++i) {
        Dice::seed(static_cast<unsigned>(i));
        const bool changes = Dice::below(100) >= 50;
        const int next = Dice::below(1000000);
        // The same seed replays the dice, so changeAir meets the draw that was read ahead. A
        // forced weather counts from 0, which makes 4 into 5.
        Dice::seed(static_cast<unsigned>(i));
        state.curWeather = 1;
        state.changeAir(4);
        EXPECT_EQ(state.curWeather, changes ? 5 : 1);
        EXPECT_EQ(Dice::below(1000000), next) << "one draw";
        changed += changes;
    }
    EXPECT_NEAR(changed, 100, 40);
}

}  // namespace

// The weather, scripted or drawn.
#include "base/Dice.h"
#include "model/state/History.h"

namespace {

/// The numbers below which a draw from 0 to 99 gives the weathers 1 to 5, by climate.
constexpr int kDraws[][5] = {{34, 67, 90, 100, 100},
                             {70, 90, 100, 100, 100},
                             {10, 35, 75, 100, 100},
                             {15, 50, 50, 50, 100},
                             {5, 30, 30, 30, 100}};

// Draws a number from 0 to 99 and takes the first bound above it. In climate 0 a 33 gives weather
// 1, while 34 passes the first bound and gives 2. Equal bounds leave a weather no room: climate 3
// goes from 2 straight to 5 at 50. The last bound of 100 keeps the search inside the row.
int drawnWeather(int climate) {
    const int number = Dice::below(100);
    if (climate >= static_cast<int>(std::size(kDraws))) return 1;
    const auto& draw = kDraws[std::max(climate, 0)];
    return 1 + static_cast<int>(std::ranges::upper_bound(draw, number) - draw);
}

}  // namespace

// The schedule goes first, weatherByRound second; 0 means that neither names a weather.
int History::GetCurWeather() {
    const int round = std::max(curRound, 1);
    if (!weatherSchedule.empty()) {
        // The entry of length 0 holds the first round, not a weather. With a start of 3, a length
        // of 5 covers rounds 3 to 7.
        int64_t start = valueAt(weatherSchedule, 0);
        for (const auto& [length, weather] : weatherSchedule) {
            if (length == 0) continue;
            if (start <= round && round < start + length) return weather;
            start += length;
        }
        // No span holds this round, so this call and later ones go by weatherByRound.
        weatherSchedule.clear();
    }
    // The entry before the first later one counts: with entries at 1 and 5, round 4 takes that of
    // 1.
    const auto next = weatherByRound.upper_bound(round);
    if (next == weatherByRound.begin() || (next == weatherByRound.end() && round > maxRound)) return 0;
    return std::prev(next)->second;
}

void History::changeAir(int forced) {
    if (forced < 0) {
        if (const int scripted = GetCurWeather(); scripted > 0) {
            curWeather = scripted;
            return;
        }
        // A script exists but names no weather now, so the present one stays and nothing is drawn.
        if (!weatherByRound.empty() || !weatherSchedule.empty()) return;
    }
    // A forced weather has to pass this roll too. It counts from 0, so a forced 2 becomes weather
    // 3.
    if (Dice::chance(50)) return;
    curWeather = forced >= 0 ? forced + 1 : drawnWeather(climate);
}

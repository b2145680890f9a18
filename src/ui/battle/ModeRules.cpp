#include "ui/battle/ModeRules.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "ui/battle/overlays/Opponent.h"

namespace {

using Check = ModeRules::OpenCheck;
using Result = ModeRules::Result;
using Map = ModeRules::SentMap;
using Star = ModeRules::SentStar;
using Progress = ModeRules::Progress;
using Title = ModeRules::Title;
using Line = ModeRules::ScoreLine;

// clang-format off
constexpr ModeRules kPlainRules;
constexpr ModeRules kScoreRaceRules{.won = Result::ScoreRace, .lost = Result::ScoreRace, .map = Map::Activities};
constexpr ModeRules kCityArenaRules{.won = Result::CityArena, .lost = Result::CityArena};

constexpr struct RulesOfMode {
    int mode;
    ModeRules rules;
} kRulesOfModes[] = {
    {BattleModes::Campaign,     {.openCheck = Check::None, .star = Star::Earned, .progress = Progress::Campaign,
                                 .title = Title::Stars}},
    {BattleModes::Activity,     {.map = Map::Activities}},
    {BattleModes::Scenario,     {.openCheck = Check::None, .star = Star::One}},
    {BattleModes::Expedition,   {.progress = Progress::Expedition}},
    {BattleModes::WolfCity,     {.star = Star::One, .progress = Progress::WolfCity}},
    {BattleModes::Mirror,       {.map = Map::Mirror, .star = Star::MirrorNumber, .progress = Progress::Mirror}},
    {BattleModes::ClanBoss,     {.openCheck = Check::None, .won = Result::ClanBoss, .title = Title::Ceasefire,
                                 .scoreLine = Line::BossDamage}},
    {BattleModes::GreatBattle,  {.progress = Progress::GreatBattle}},
    {BattleModes::Arena,        {.won = Result::Arena, .lost = Result::Arena}},
    {BattleModes::Chapter,      {.star = Star::Earned, .progress = Progress::None, .title = Title::Stars}},
    {BattleModes::TrialTower,   {.progress = Progress::None, .scoreLine = Line::Floor}},
    {BattleModes::CityWarStronghold,
                                {.openCheck = Check::Stronghold, .won = Result::StrongholdWon,
                                 .lost = Result::StrongholdLost, .progress = Progress::None}},
    {BattleModes::EliteArmy,    {.openCheck = Check::EliteArmy, .map = Map::SecondScene, .title = Title::Ceasefire,
                                 .scoreLine = Line::EliteDamage, .paysDefeat = true}},
    {BattleModes::RandomWar,    {.openCheck = Check::RandomWar, .paysDefeat = true}},
    {BattleModes::ClanSeason,   {.map = Map::Activities}},
    {BattleModes::CityConquest, {.star = Star::One, .progress = Progress::CityConquest}},
    {BattleModes::Season,       {.openCheck = Check::None, .won = Result::Season, .lost = Result::Season}},
};
// clang-format on

}  // namespace

const ModeRules& ModeRules::current() {
    const int mode = history->BattleMode;
    if (mode != BattleModes::Season && mode != BattleModes::Arena && isCityArenaWar()) return kCityArenaRules;
    if (currentScoreRace()) return kScoreRaceRules;
    const auto* const found = std::ranges::find(kRulesOfModes, mode, &RulesOfMode::mode);
    return found == std::end(kRulesOfModes) ? kPlainRules : found->rules;
}

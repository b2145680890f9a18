/*
 * Holds what sets one kind of battle apart from another as constant data, so that the battle code
 * can read a rule instead of testing for the mode. ModeRules::current() picks the set for the
 * battle in history: two special kinds of war are tested first, then the table is searched by
 * mode. Where data isn't enough, a row points to one of the small functions above it, which check
 * a hero's duties, note the start of a war or settle its end.
 */
#include "ui/battle/ModeRules.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/wars/CurrentWar.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/citywar/CityData.h"

namespace {

// --- Who is needed elsewhere

bool guardsWolfCity(int hero) {
    // Heroes come in as indices from 0, while the guards are kept as ids from 1.
    return history->mapProgress->GetBattleWolfData()->getAllGuardActor().contains(hero + 1);
}
bool isTiedToStronghold(int hero) {
    // The city data says who may be sent out; the rule asks who may not, hence the negation.
    return !CityData::getInstance()->isDispatchEnable(hero + 1);
}

// --- Begin

void noteCampaignWar() {
    history->mapProgress->setCurWarId(history->battleWarId);
}
void noteCityWar() {
    history->mapProgress->setCurCityWarId(history->battleWarId);
}
void forgetBossDamage() {
    history->armyBossBattle->ClearBossGainHp();
}

// --- Settle

void settleStronghold(bool isLost) {
    CityData::getInstance()->clearWarData();
    // Set after the clearing, so the result stands whatever clearWarData() resets.
    CityData::getInstance()->IsFail = isLost;
}
void settleCityArena(bool isLost) {
    CityPVPData::getInstance()->clearWarData();
    CityPVPData::getInstance()->mIsFail = isLost;
}

// --- The modes. Each row names what isn't as in ModeRules.h.

using Check = ModeRules::OpenCheck;
using Heading = ModeRules::Heading;
using Result = ModeRules::Result;
using Map = ModeRules::SentMap;
using Star = ModeRules::SentStar;
using Progress = ModeRules::Progress;
using Title = ModeRules::Title;
using Line = ModeRules::ScoreLine;

// clang-format off
constexpr struct RulesOfMode {
    // Each mode may have one row only: the search stops at the first match, so a second row would
    // have no effect.
    int mode;
    // A row gives only its differences; Daily, for one, names just the way back and takes
    // everything else from the defaults. C++ wants the named fields in the order of their
    // declaration, so a new one must be slotted in to match ModeRules.h.
    ModeRules rules;
} kRulesOfModes[] = {
    {BattleModes::Campaign,
     {.openCheck = Check::None, .begin = noteCampaignWar,
      .star = Star::Earned, .progress = Progress::Campaign, .title = Title::Stars,
      .back = backto::campaign, .backOverHome = false}},
    {BattleModes::Activity,
     {.map = Map::Activities,
      .back = backto::home}},
    {BattleModes::Scenario,
     {.openCheck = Check::None,
      .star = Star::One,
      .back = backto::scenario, .backOverHome = false}},
    {BattleModes::Daily,
     {.back = backto::daily}},
    {BattleModes::Expedition,
     {.progress = Progress::Expedition,
      .back = backto::expedition}},
    {BattleModes::WolfCity,
     {.isOnDuty = guardsWolfCity, .lordLeads = false,  // who may be on guard himself
      .star = Star::One, .progress = Progress::WolfCity}},
    {BattleModes::Mirror,
     {.map = Map::Mirror, .star = Star::MirrorNumber, .progress = Progress::Mirror}},
    {BattleModes::ClanBoss,
     {.openCheck = Check::None, .begin = forgetBossDamage,
      .won = Result::ClanBoss, .title = Title::Ceasefire, .scoreLine = Line::BossDamage,
      .back = backto::clan}},
    {BattleModes::GreatBattle,
     {.progress = Progress::GreatBattle}},
    {BattleModes::Arena,
     {.heading = Heading::Duel, .leadsItself = true,
      .won = Result::Arena, .lost = Result::Arena,
      .back = backto::arena}},
    {BattleModes::Chapter,
     {.star = Star::Earned, .progress = Progress::None, .title = Title::Stars, .fewestStars = 3}},
    {BattleModes::TrialTower,
     {.progress = Progress::None, .scoreLine = Line::Floor, .goesOn = true}},
    {BattleModes::CityWarStronghold,
     {.openCheck = Check::Stronghold, .isOnDuty = isTiedToStronghold,
      .showsVersus = true, .heading = Heading::Stronghold, .isTimed = true, .leavingLoses = true,
      .won = Result::StrongholdWon, .lost = Result::StrongholdLost, .progress = Progress::None,
      .settle = settleStronghold,
      .back = backto::countryMap}},
    {BattleModes::EliteArmy,
     {.openCheck = Check::EliteArmy,
      .isTimed = true, .leavingLoses = true,
      .map = Map::SecondScene, .title = Title::Ceasefire, .scoreLine = Line::EliteDamage, .paysDefeat = true,
      .back = backto::regions}},
    {BattleModes::RandomWar,
     {.openCheck = Check::RandomWar,
      .leavingLoses = true,
      .paysDefeat = true,
      .back = backto::regions}},
    {BattleModes::CountryAutoBattle,
     {.leadsItself = true,
      .back = backto::countryMap}},
    {BattleModes::ClanSeason,
     {.map = Map::Activities,
      .back = backto::clan}},
    {BattleModes::CityConquest,
     {.begin = noteCityWar,
      .star = Star::One, .progress = Progress::CityConquest,
      .back = backto::regions}},
    {BattleModes::Season,
     {.openCheck = Check::None,
      .won = Result::Season, .lost = Result::Season,
      .back = backto::seasonMap, .backOverHome = false}},
};

// These share a mode with other wars.
constexpr ModeRules kCityArenaRules{
    .showsVersus = true, .heading = Heading::Duel, .leadsItself = true,
    .won = Result::CityArena, .lost = Result::CityArena, .settle = settleCityArena,
    .back = backto::regions};
// Replaces the mode's row as a whole and isn't merged with it. A score race fought in Campaign
// mode leads back to home, and noteCampaignWar() doesn't run.
constexpr ModeRules kScoreRaceRules{
    .won = Result::ScoreRace, .lost = Result::ScoreRace, .map = Map::Activities,
    .back = backto::home};
// clang-format on

constexpr ModeRules kOtherRules;

}  // namespace

// Looks at history on each call, so a reference kept from an earlier battle doesn't follow a
// change of mode. The reference itself stays valid, because all the sets are constants that live
// as long as the program.
const ModeRules& ModeRules::current() {
    const int mode = history->BattleMode;
    // Season and Arena skip this test and keep clear of the city arena's rules even if
    // isCityArenaWar() would say yes. They aren't exempt from the score race below.
    if (mode != BattleModes::Season && mode != BattleModes::Arena && isCityArenaWar()) return kCityArenaRules;
    if (currentScoreRace()) return kScoreRaceRules;
    const auto* const found = std::ranges::find(kRulesOfModes, mode, &RulesOfMode::mode);
    // A mode without a row isn't an error; it gets the plain defaults.
    return found == std::end(kRulesOfModes) ? kOtherRules : found->rules;
}

// What each battle mode does at the start of a battle, in it and at its end.
#pragma once
#include "ui/battle/ReturnScreens.h"

struct ModeRules {
    /// What the server is asked before the battle.
    enum class OpenCheck { None, War, Stronghold, EliteArmy, RandomWar };
    /// What stands over the battle map.
    enum class Heading { Title, Duel, Stronghold };
    enum class Result { War, StrongholdWon, StrongholdLost, ClanBoss, Arena, CityArena, ScoreRace, Season };
    /// What a result sends as "mapID" and as "star".
    enum class SentMap { OfRow, Mirror, Activities, SecondScene };
    enum class SentStar { Zero, One, Earned, MirrorNumber };
    /// Where a win is recorded.
    enum class Progress { None, Campaign, CityConquest, Other, Expedition, WolfCity, Mirror, GreatBattle };
    enum class Title { Victory, Stars, Ceasefire };
    enum class ScoreLine { Score, Floor, BossDamage, EliteDamage };

    // --- On the deployment screen
    OpenCheck openCheck = OpenCheck::War;
    bool (*isOnDuty)(int hero) = nullptr;  // whether a hero, by its index, is needed elsewhere
    bool lordLeads = true;                 // the list of heroes, while it is sorted by quality
    void (*begin)() = nullptr;             // when the army leaves

    // --- In the battle
    bool showsVersus = false;  // both players' names on the card that covers the loading
    Heading heading = Heading::Title;
    bool leadsItself = false;   // the computer leads all sides, one unit of each in turn
    bool isTimed = false;       // fought against the clock, so that its speed is fixed
    bool leavingLoses = false;  // it is reported as a defeat

    // --- Its result
    Result won = Result::War, lost = Result::War;
    SentMap map = SentMap::OfRow;
    SentStar star = SentStar::Zero;
    Progress progress = Progress::Other;
    Title title = Title::Victory;
    ScoreLine scoreLine = ScoreLine::Score;
    int fewestStars = 1;      // a win that earns fewer treats items and joined heroes like a defeat
    bool paysDefeat = false;  // a lost fight is settled and shown like a won one
    bool goesOn = false;      // the winners may go into the next battle at once
    void (*settle)(bool isLost) = nullptr;  // when the result is closed

    // --- The way back
    void (*back)() = backto::challenges;
    bool backOverHome = true;  // with the home hub below

    /// Of the battle that the game state has chosen.
    static const ModeRules& current();
};

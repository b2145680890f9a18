// How each battle mode enters a battle, reports it and shows its result.
#pragma once
#include "model/wars/CurrentWar.h"

struct ModeRules {
    /// What the server is asked before the battle.
    enum class OpenCheck { None, War, Stronghold, EliteArmy, RandomWar };
    enum class Result { War, StrongholdWon, StrongholdLost, ClanBoss, Arena, CityArena, ScoreRace, Season };
    /// What a result sends as "mapID" and as "star".
    enum class SentMap { OfRow, Mirror, Activities, SecondScene };
    enum class SentStar { Zero, One, Earned, MirrorNumber };
    /// Where a win is recorded.
    enum class Progress { None, Campaign, CityConquest, Other, Expedition, WolfCity, Mirror, GreatBattle };
    enum class Title { Victory, Stars, Ceasefire };
    enum class ScoreLine { Score, Floor, BossDamage, EliteDamage };

    OpenCheck openCheck = OpenCheck::War;
    Result won = Result::War, lost = Result::War;
    SentMap map = SentMap::OfRow;
    SentStar star = SentStar::Zero;
    Progress progress = Progress::Other;
    Title title = Title::Victory;
    ScoreLine scoreLine = ScoreLine::Score;
    bool paysDefeat = false;  // a lost fight is settled and shown like a won one

    /// Of the battle that the game state has chosen.
    static const ModeRules& current();
};

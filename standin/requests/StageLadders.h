// The wolf city and the mirror war, as other requests tell of them.
#pragma once
#include "standin/requests/Requests.h"
#include "standin/world/Wars.h"

/// The stages won in this round, which lasts a week. One that stands only in the WarProgress was won in an
/// earlier round.
struct WolfRound : Record {
    struct Stage {
        std::vector<int> guards;
        Daily<bool> yielded;
    };
    std::map<int, Stage> won;  // by war id
    int week = 0;              // by Clock::week(); 0 for one from before rounds had an end
};

/// What its chests still held comes by mail.
void endPastWolfRound(const Call& call);
bool isWolfStageOpen(const Call& call, const War& war);
void countWolfStage(const Call& call, const War& war, bool won);
/// One of the difficulty that the day's first win has chosen. Those below it may have been won on an earlier
/// day, since a fight can outlast midnight.
bool isMirrorWarOpen(const Call& call, const War& war);

/// Adds the won stages, the guards and the opened chests of both.
void tellStageLadders(const Call& call, Json::Value& result);
/// Adds what the deployment needs for its sweep button to a stage's state, and its guards' daily yield to the
/// result.
void tellWolfStage(const Call& call, const War& war, Json::Value& state, Json::Value& result);

/// A chest's "star" counts stars in the campaign, wins in a scenario, and is a stage's number on the ladders.
bool isChestEarned(const Call& call, int mapId, int star);
/// Of a row of "net_chest".
Goods contentsOf(const Json::Value& chest);

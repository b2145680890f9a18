// What other requests need of the season war.
#pragma once
#include "standin/requests/Requests.h"

/// What a player has reached of the joined season's fund and not claimed.
void mailRestOfFund(const World& world, Player& player);
/// The client holds the player's own army again.
void leaveSeason(const World& world, Player& player);
/// The same call for the army that the client holds: inside a season that is the season's.
Call withArmyInPlay(const Call& call);
/// The request, refused while the client holds a season's army.
Request outsideSeasons(Request request);

/// Settles a won city with the season's army. Its first reward goes to the player's own.
Json::Value settleSeasonWin(const Call& call, int score);

// The great battle: all its wars share the challenges of a day.
#pragma once
#include "standin/world/Wars.h"
#include "standin/world/World.h"

int greatBattleTriesLeft(const World& world, Player& player);
/// In jade, by the war's level on its map.
int greatBattleSweepPrice(const Tables& tables, int warId);
/// Adds the wars that were won and the challenges of today to a reply.
void tellGreatBattle(const World& world, Player& player, Json::Value& result);

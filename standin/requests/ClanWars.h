// What the results of battles mean for a clan's bosses and for its season.
#pragma once
#include "standin/requests/Requests.h"
#include "standin/world/Wars.h"

/// Counts nothing for who has left the clan meanwhile, or when the stage has closed.
void woundClanBoss(const Call& call, const War& war, int damage);

bool isClanSeasonOpen(const Call& call, const War& war);
void scoreClanSeason(const Call& call, const War& war, bool won);

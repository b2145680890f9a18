// What battles do to the strongholds and to the elite army.
#pragma once
#include "standin/requests/Requests.h"
#include "standin/world/Wars.h"

constexpr int kStrongholdSeconds = 600;

/// Unless somebody else fights for it or sets its guard, or it is the player's own.
bool isStrongholdOpen(const Call& call, const War& war);
int strongholdAttacksLeft(const Call& call, const War& war);
void attackStronghold(const Call& call);
void endStrongholdAttack(const Call& call, const War& war, bool won);

int eliteAttemptsLeft(const Call& call, const War& war);
void woundEliteArmy(const Call& call, const War& war, bool won);

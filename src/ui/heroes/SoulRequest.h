#pragma once
#include "net/Ask.h"

/// Spends a hero's souls; the server recruits or promotes it. `taken` runs when gold and souls are booked.
/// Does nothing for a hero of whom no soul was ever held.
void addOrUpHero(engine::Object* asker, int heroId, Ask::Take taken);

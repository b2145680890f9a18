// The requests that report a battle to the server.
#pragma once
#include "net/SignedRequest.h"

struct BattleReport;

struct ResultRequest {
    const char *name, *tag;
    SignedRequest fields;
};

/// Call it while the units still stand as the battle left them.
ResultRequest resultRequestOf(const BattleReport& report);

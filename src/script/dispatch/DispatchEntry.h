// One friend or enemy of a dispatch command.
#pragma once
#include "script/ParamReader.h"

class HistoryActor;

struct DispatchEntry {
    int heroIndex = -1;  // below 0: nobody
    int16_t assist = 0, hidden = 0;
    int16_t cellX = 0, cellY = 0, facing = 2;
    int levelOffset = 0;  // in a file, 51 is −1, 52 is −2 …
    int16_t aiMode = AiModes::Advance, aiTargetId = -1, aiPointX = 0, aiPointY = 0;
    int extraLevel = 0;  // of random enemies

    /// Only an enemy's says whether it merely assists.
    static DispatchEntry read(ParamReader& in, bool isEnemy);
    /// Turns the file's form of the level offset into the number itself.
    void decodeLevelOffset();
    /// Puts a unit on the entry's cell, ready to act as the entry says.
    void place(HistoryActor& unit) const;
};

using ScriptDispatchOneFriend = DispatchEntry;
using ScriptDispatchOneEnemy = DispatchEntry;

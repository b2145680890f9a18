/*
 * Reads one unit's record from a dispatch command and later copies its position and orders to the
 * unit. The level offset stays in the file's form until decodeLevelOffset is called.
 */
#include "script/dispatch/DispatchEntry.h"

#include "battle/flow/LateUnits.h"
#include "model/unit/HistoryActor.h"

DispatchEntry DispatchEntry::read(ParamReader& in, bool isEnemy) {
    const auto valueOr = [&in](int16_t otherwise) {
        // Negative values mean that the file leaves the choice to the default.
        const int16_t value = in.value();
        return value < 0 ? otherwise : value;
    };
    DispatchEntry entry;
    entry.heroIndex = in.value();
    if (isEnemy) entry.assist = valueOr(0);
    entry.hidden = valueOr(0);
    entry.cellX = in.cell();
    entry.cellY = in.cell();
    entry.facing = valueOr(2);
    entry.levelOffset = in.value();
    // Read and dropped, so that the fields after it stay in step.
    in.value();
    entry.aiMode = valueOr(AiModes::Advance);
    entry.aiTargetId = in.value();
    entry.aiPointX = in.cell();
    entry.aiPointY = in.cell();
    return entry;
}

void DispatchEntry::decodeLevelOffset() {
    constexpr int kHighest = 50;
    // Call it once per entry: 52 becomes −2, and a second call would turn that into 0. Negative
    // input also becomes 0.
    levelOffset = levelOffset > kHighest ? kHighest - levelOffset : std::max(levelOffset, 0);
}

void DispatchEntry::place(HistoryActor& unit) const {
    standReady(unit, cellX, cellY, facing, hidden);
    unit.assist = assist;
    unit.aiMode = aiMode;
    unit.followUnitId = aiTargetId;
    unit.aiPointX = aiPointX;
    unit.aiPointY = aiPointY;
}

// The codes that the scripts of past battles have set.
#pragma once
#include "model/state/History.h"

/// Keeps the codes that hold in all wars.
constexpr int kEveryWar = 99999;

/// The war for which a battle of `warId` records a code.
constexpr int warOfCode(int warId, int code) {
    constexpr int kFirstCommonCode = 5000;
    return code < kFirstCommonCode ? warId : kEveryWar;
}

/// Whether a battle has set the code, for this war or for all.
inline bool isCodeRecorded(int warId, int code) {
    return valueAt(history->warFlags, warId).contains(code) ||
           valueAt(history->warFlags, kEveryWar).contains(code);
}

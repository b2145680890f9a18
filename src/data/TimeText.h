// The local time as text.
#pragma once

/// As the players read it; the next call overwrites it.
const char* getTimeString();
/// Fourteen digits from the year to the second; the next call overwrites them.
const char* GetNewTimeString();

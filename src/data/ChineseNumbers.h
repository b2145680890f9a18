// Numbers with the Chinese numerals and units of the text dictionaries.
#pragma once

/// From 100,000 upwards in ten-thousands with their unit, else plain digits. Overwritten by the next call and
/// by IntToString.
const char* IntToStringEx(int v);

/// 0 to 99,999 in words, larger values in digits, null for negative ones. Overwritten by the next call.
const char* IntToCN(int v);

// The texts of the game by key.
#pragma once

/// The text stays readable for the whole run, also after a reload and for an unknown key, which reads as
/// itself, or as null when it may be missing. `reload` reads the dictionaries again and gives null.
const char* LL(const char* key, bool reload = false, bool allowMissing = false);

// Where a battle leads back to.
#pragma once

/// The screen that the battle's mode was started from.
void openReturnScreen();
/// Tells of a feature that the victory has opened, if it has.
void openPendingNotice();

/// The ways among which the modes choose; each takes the loading overlay down when its screen is ready.
namespace backto {

/// The home hub itself.
void home();
void campaign();
void scenario();
void daily();
void expedition();
void clan();
void arena();
void countryMap();
void regions();
void seasonMap();
void challenges();

}  // namespace backto

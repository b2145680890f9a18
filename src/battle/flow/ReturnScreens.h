// Where a battle leads back to.
#pragma once

/// The screen that the battle's mode was started from.
void openReturnScreen();
/// Tells of a feature that the victory has opened, if it has.
void openPendingNotice();

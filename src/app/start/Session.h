// Where a player's session begins and ends.
#pragma once

/// Opens the splash, which leads to the login, unless a painted screen is there.
void openFirstScreen();

/// Closes the account's screens, stops its requests and empties what features keep of it. The game state
/// waits for the next login, which fills it anew.
void clearUserData();

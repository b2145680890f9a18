// What this floor causes and a higher one does.
#pragma once

class VxLayer;

/// Ends the session on every path that throws the player out, and answers the login screen that it opens.
/// `underNotice`: no channel logs in by itself, which would throw out the device that the notice tells of.
VxLayer* returnToLogin(bool underNotice = false);

/// Fetches the player's state, which alone tells what the server has booked, and enters the city with it as
/// after a login. Without an answer it ends at the login screen.
void reloadPlayer();

/// Tells the phone's payment services about the chosen server.
void publishPaymentData();

/// Says above everything that a reply was forged. The notice only leads out of the game.
void showForgedReply();

// The layers over the running scene that several users hold open at once. Each is there until its last user
// has taken it away; calls beyond that do nothing.
#pragma once

/// The spinner of a request, which holds touches back. `delayed` shows it only after a second.
void addWaitLayer(bool delayed);
void removeWaitLayer();

/// The picture that covers the game while it prepares something large.
void addLoading();
void removeLoading();

/// Holds touches back and shows nothing. Each false needs a true.
void setTouchEnabled(bool enabled);

/// Takes the wait layer and the loading picture away, whoever holds them.
void clearOverlays();

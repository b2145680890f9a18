// The way of a new player from his role to the end of the guide.
#pragma once

/// Leads on from where he left the game, once the won wars are known. Does nothing for all others.
void resumeGuidedStart();

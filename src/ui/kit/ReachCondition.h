// The door of features that want a grown army.
#pragma once

/// Whether so many heroes of the army have reached a level. If not, `warn` tells the player.
bool isReachCondition(int count, int level, bool warn);

// What this floor causes and a higher one does.
#pragma once

class VxLayer;

/// Ends the session on every path that throws the player out, and answers the login screen that it opens.
VxLayer* returnToLogin();

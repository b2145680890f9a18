// What lies above the screens in the one scene.
#pragma once

/// From back to front.
struct SceneDepths {
    enum : int {
        Dialogs = 98,  // of the battle; the line of news, and what only holds touches back
        Toasts = 99,
        Guide = 994,
        Wait,
        Loading,
        Retry,          // after a lost request, which the wait layer would cover
        AccountClosed,  // leads back to the login
        Quit
    };
};

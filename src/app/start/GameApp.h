// The game's own object, which the host program starts.
#pragma once
#include "engine/services/Platform.h"

class GameApp : public engine::Application {
public:
    ~GameApp() override;
    bool didFinishLaunching() override;
    void didEnterBackground() override;
    void willEnterForeground() override;
};

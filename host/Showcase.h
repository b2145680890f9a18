// A scene that shows what the engine can do, to look at after changes.
#pragma once
#include "engine/services/Platform.h"

namespace host {

class Showcase : public engine::Application {
public:
    bool didFinishLaunching() override;
    void didEnterBackground() override;
    void willEnterForeground() override;
};

}  // namespace host

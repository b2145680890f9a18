// Starts a skill's or a blow's animation, which then plays on its own. Only generated lists hold it.
#pragma once
#include <string>

#include "script/Script.h"

class HistoryActor;

class ScriptRunAction : public Script {
public:
    struct Animation {
        int animationId = 0;  // counts when there is no name
        int variant = 0;
        HistoryActor* source = nullptr;
        HistoryActor* target = nullptr;
        bool atSource = false;
        std::string animationName{};
        int netSound = 0;
    };

    explicit ScriptRunAction(Animation played)
        : Script(ScriptCode::RunAction), animation(std::move(played)) {}
    int HandleScript() override;

    const Animation animation;
};

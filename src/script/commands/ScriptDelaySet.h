// Waits a number of frames.
#pragma once
#include "script/Script.h"

class ScriptDelaySet : public Script {
public:
    explicit ScriptDelaySet(int frames = 0) : Script(ScriptCode::Delay), frames_(frames) {}
    void initPara(ParamReader& in) override { frames_ = in.value(); }
    int HandleScript() override {
        // The action is empty, so only the wait remains; its length comes from the script or from
        // the constructor.
        return actThenWait(frames_, [] {});
    }

private:
    int frames_;
};

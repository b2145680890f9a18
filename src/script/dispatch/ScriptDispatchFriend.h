// Puts the player's allies on the map.
#pragma once
#include <array>

#include "script/Script.h"
#include "script/dispatch/DispatchEntry.h"

class ScriptDispatchFriend : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    std::array<ScriptDispatchOneFriend, 20> entries_;
};

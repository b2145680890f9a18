// Fills the own list from the army, in place of the heroes that the player chose.
#pragma once
#include <array>

#include "script/Script.h"

class ScriptConfigOwnForce : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    static constexpr size_t kForced = 5;

    int forceLimit = 0;
    std::array<int, 10> heroes_{};  // the first ones must fight, the others must not
};

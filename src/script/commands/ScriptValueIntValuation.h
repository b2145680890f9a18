// Copies a property of a unit into a script value, or back.
#pragma once
#include "script/Script.h"

class ScriptValueIntValuation : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int value_ = 0, selector_ = 0, kind_ = 0;
    bool writes_ = false;
};

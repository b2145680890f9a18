// Commands on a hero's abilities and looks. Nothing is recomputed after them.
#pragma once
#include "script/Script.h"

/// Sets, raises or lowers one attribute.
class ScriptSetActorAbility : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int hero_ = 0, attribute_ = 0, mode_ = 0, value_ = 0;
};

/// Abilities and level, from one hero to another.
class ScriptActorAbilityCopy : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int source_ = 0, target_ = 0;
};

/// One ability or one item, from one hero to another.
class ScriptAbilityChooseCopy : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int source_ = 0, target_ = 0, choice_ = 0;
};

/// A picture of its own, a fixed colour, or the picture of its job again.
class ScriptAssignSImage : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int16_t hero_ = 0, picture_ = 0;
};

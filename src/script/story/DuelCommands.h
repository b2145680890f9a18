// Commands that stage a duel. Without its screen they only take a frame.
#pragma once
#include "script/Script.h"

class PKScreen;

class ScriptPKStart : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int first_ = 0, second_ = 0, background_ = 0;
};

/// Tells the duel one thing; the duel holds the script until that has played.
class ScriptDuelStep : public Script {
public:
    /// A side and up to two numbers.
    void initPara(ParamReader& in) override;
    int HandleScript() final;

protected:
    int side = 0, how = 0;
    bool flag = false;

private:
    virtual void lead(PKScreen& duel) const = 0;
};

class ScriptPKActorAppear : public ScriptDuelStep {
    void initPara(ParamReader& in) override;
    void lead(PKScreen& duel) const override;
};

/// The words aren't shown.
class ScriptPKActorTalk : public ScriptDuelStep {
    void lead(PKScreen&) const override {}
};

class ScriptPKActorAction : public ScriptDuelStep {
    void lead(PKScreen& duel) const override;
};

class ScriptPKActorAttack1 : public ScriptDuelStep {
    void lead(PKScreen& duel) const override;
};

class ScriptPKActorAttack2 : public ScriptDuelStep {
    void lead(PKScreen& duel) const override;
};

class ScriptPKActorDie : public ScriptDuelStep {
    void lead(PKScreen& duel) const override;
};

class ScriptPKShowKO : public ScriptDuelStep {
    void lead(PKScreen& duel) const override;
};

class ScriptPKEnd : public ScriptDuelStep {
    void lead(PKScreen& duel) const override;
};

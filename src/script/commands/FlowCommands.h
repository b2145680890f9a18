// Commands that steer a script: branches, questions, jumps, and the ends of scenes and battles.
#pragma once
#include <array>
#include <string>

#include "script/Script.h"

/// Skips its block when the last test of this level was true.
class ScriptElse : public Script {
public:
    int HandleScript() override { return test_res[static_cast<size_t>(test_index)] != 0 ? kSkip : kDone; }
};

/// Asks yes or no, and skips its block unless the answer is the expected one.
class ScriptTestAsk : public Script {
public:
    void initPara(ParamReader& in) override { expected_ = in.value(); }
    int HandleScript() override;
    int HandleRScript(RedeScreen* screen) override;

private:
    template <class Host>
    int ask(Host* screen);

    int expected_ = 0;
};

/// Opens a choice; one ScriptCase follows for each of its rows.
class ScriptShowChoice : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;
    int HandleRScript(RedeScreen* screen) override;

private:
    template <class Host>
    int offer(Host* screen);

    std::string text_;
    int asker_ = 0;
};

class ScriptCase : public Script {
public:
    void initPara(ParamReader& in) override { answer_ = in.value(); }
    int HandleScript() override;

private:
    int answer_ = 0;
};

class ScriptSkipUncondition : public Script {
public:
    void initPara(ParamReader& in) override { target_ = in.wide(); }
    int HandleScript() override;
    int HandleRScript(RedeScreen* screen) override;

private:
    int target_ = 0;
};

/// A victory, unless ScriptBattleFail came before.
class ScriptBattleEnd : public Script {
public:
    int HandleScript() override;
    int HandleRScript(RedeScreen* screen) override;
};

class ScriptBattleFail : public Script {
public:
    int HandleScript() override;
};

/// Holds the script for good.
class ScriptGameEnding : public Script {
public:
    int HandleScript() override { return kWait; }
    int HandleRScript(RedeScreen* screen) override;
};

/// An odd number names a story, an even one a battle.
class ScriptSceneChange : public Script {
public:
    void initPara(ParamReader& in) override { scene_ = in.value(); }
    int HandleScript() override;
    int HandleRScript(RedeScreen* screen) override;

private:
    bool isStory() const { return scene_ % 2 != 0; }
    int sceneNumber() const;

    int scene_ = 0;
};

class ScriptMenuVisible : public Script {
public:
    void initPara(ParamReader& in) override { shows_ = in.value() != 0; }
    int HandleRScript(RedeScreen* screen) override;

private:
    bool shows_ = false;
};

/// Skips its block until the player has sent the army from the camp.
class ScriptTestStartBattle : public Script {
public:
    int HandleRScript(RedeScreen* screen) override;
};

/// Notes how many heroes go into the battle, and who must or must not.
class ScriptForceLimit : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleRScript(RedeScreen*) override;

private:
    int count_ = 0;
    std::array<int16_t, 5> listA_{}, listB_{};
};

// Commands that put a text before the player. The screen holds the script while it shows.
#pragma once
#include <string>

#include "script/Script.h"

class BattleScreen;

class ScriptActorTalk : public Script {
public:
    std::string text;
    int speaker = -1;  // below 0 the text names its speakers

    void initPara(ParamReader& in) override { text = in.text(); }
    int HandleScript() override;
    int HandleRScript(RedeScreen* screen) override;
};

/// The words of a unit, which a second one says when the first isn't in the battle.
class ScriptActorTalk2 : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;
    int HandleRScript(RedeScreen*) override { return kDone; }

private:
    int speaker_ = 0, secondSpeaker_ = 0;
    std::string text_;
};

/// What it does with its text depends on its code; some codes only take a frame.
class ScriptCommonInfo : public Script {
public:
    enum Code : int16_t { kInformation = 22, kTitle, kTip, kConditions = 26 };

    std::string text;
    bool isCaption = false;  // information that goes by itself
    bool keepOnTap = false;

    void initPara(ParamReader& in) override { text = in.text(); }
    int HandleScript() override;
    int HandleRScript(RedeScreen* screen) override;

private:
    void showIn(BattleScreen& screen) const;
    void showConditions(BattleScreen& screen) const;
};

class ScriptMapTellInfo : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleRScript(RedeScreen* screen) override;

private:
    std::string text_;
    bool keep_ = false, newLine_ = false;
    int frames_ = 0;
};

/// A title on a black screen.
class ScriptChapterName : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleRScript(RedeScreen* screen) override;

private:
    int chapter_ = 0;
    std::string name_;
};

// Commands that set the stage: the entry into battle, view, pictures, sounds and pauses.
#pragma once
#include "script/Script.h"

/// Starts the battle's entry.
class ScriptDraw : public Script {
public:
    int HandleScript() override;
    int HandleRScript(RedeScreen*) override { return kDone; }
};

class ScriptChangeViewPoint : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int column_ = 0, row_ = 0;
};

/// Gives one of a few heroes another face.
class ScriptHeadStateSet : public Script {
public:
    void initPara(ParamReader& in) override { switch_ = in.value(); }
    int HandleScript() override;

private:
    int switch_ = 0;
};

/// Lights a fire on a cell, or takes away what stands there.
class ScriptAddMapElem : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    void change() const;

    int column_ = 0, row_ = 0, delay_ = 0, afterFrames_ = 0;
    bool removes_ = false;
};

/// Only takes a frame.
class ScriptMovieSet : public Script {
public:
    int HandleScript() override {
        return onceThenDone([] {});
    }
};

class ScriptSoundSet : public Script {
public:
    int sound = 0;
    int repeat = 255;      // once
    bool isVoice = false;  // the cry of the hero with that voice number

    void initPara(ParamReader& in) override;
    int HandleScript() override;
};

class ScriptMusicSet : public Script {
public:
    void initPara(ParamReader& in) override { music_ = in.value(); }
    int HandleScript() override;

private:
    int music_ = 0;
};

/// The background of a story.
class ScriptBGSet : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleRScript(RedeScreen* screen) override;

private:
    int mode_ = 0, pictureA_ = 0, pictureB_ = 0;
};

class ScriptFreeMove : public Script {
public:
    void initPara(ParamReader& in) override { switch_ = in.value(); }
    int HandleRScript(RedeScreen* screen) override;

private:
    int switch_ = 0;
};

/// Action −1 is a pause; the others do nothing. A battle pauses once, without the minimap.
class ScriptActorAction : public Script {
public:
    void initPara(ParamReader& in) override { pauses_ = in.skip(4).value() == -1; }
    int HandleScript() override;
    int HandleRScript(RedeScreen*) override { return pause(); }

private:
    int pause();

    bool pauses_ = false;
};

class ScriptActorChangeImage : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int16_t hero_ = 0, image_ = 0;
};

// Commands on the army, its goods and its money. None of them tells the server.
#pragma once
#include "script/Script.h"

// Kinds of money: 0 gold, 1 the number of the scene, 2 the script's gauge, which ends at 100.
class ScriptMoneyTest : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int kind_ = 0, amount_ = 0, comparison_ = 0;
};

class ScriptMoneyChange : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int change() const;

    int kind_ = 0, operation_ = 0, amount_ = 0;
};

/// In a story a hero joins the army or leaves it; in a battle its unit changes sides.
class ScriptArmyChange : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;
    int HandleRScript(RedeScreen*) override;

private:
    int actorId_ = 0, direction_ = 0, switch_ = 0;
};

/// A unit holds an item up. It wears a fashion from then on; nothing goes into the bag.
class ScriptGetGood : public Script {
public:
    ScriptGetGood() = default;
    /// `count` is only for its text.
    ScriptGetGood(int goodsId, int heroIndex, int count)
        : goodsId_(goodsId), hero_(heroIndex), count_(count) {}

    void initPara(ParamReader& in) override;
    int HandleScript() override;
    int HandleRScript(RedeScreen*) override { return kDone; }

private:
    int goodsId_ = 0, hero_ = 0, count_ = 0;
};

/// Takes goods from the bag, and what lacks there from those who wear them.
class ScriptGoodThrow : public Script {
public:
    void initPara(ParamReader& in) override { goodsId_ = in.value() + 1; }
    int HandleScript() override;

private:
    bool takePiece() const;

    int goodsId_ = 0;
};

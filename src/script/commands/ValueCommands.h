// Commands on the script's flags and values.
#pragma once
#include "script/Script.h"

/// True when all flags of one list are set and all of another are clear.
class ScriptTestValue : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    std::vector<int16_t> set_, clear_;
};

class ScriptSetValue : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int flag_ = 0;
    bool set_ = false;
};

/// Clears the flags that belong to one battle.
class ScriptInitValue : public Script {
public:
    int HandleScript() override;
};

class ScriptTestProbality : public Script {
public:
    void initPara(ParamReader& in) override { percent_ = in.wide(); }
    int HandleScript() override;

private:
    int percent_ = 0;
};

/// A constant or a script value.
struct ScriptOperand {
    int kind = 0, number = 0;

    static ScriptOperand read(ParamReader& in) { return {in.value(), in.wide()}; }
    int value() const;
};

class ScriptValueOperation : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

    bool assigns(int value) const { return mode_ == kOnValues && operation_ == Assign && target_ == value; }
    int getNum2() const { return operand_.number; }

private:
    enum : int { Add, Subtract, Assign, Multiply, Divide, Remainder };
    static constexpr int kOnValues = 2;

    int64_t apply(int64_t value, int64_t operand) const;

    int mode_ = 0, target_ = 0, operation_ = 0;
    ScriptOperand operand_;
};

class ScriptTestValuePlus : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    ScriptOperand first_, second_;
    int comparison_ = 0;
};

/*
 * Tests and changes the script's flags and numeric variables, which live in history and outlast
 * the single command. Tests hand their outcome to finishTest, while changes write to history and
 * report that they are done. Numeric commands read their right-hand side as a ScriptOperand, a
 * kind with a number, and turn it into a value only when they run, so they see the variables as
 * they are at that moment.
 */
#include "script/commands/ValueCommands.h"

#include <algorithm>

#include "base/Dice.h"
#include "model/state/History.h"
#include "model/wars/WinConditionTool.h"
#include "script/ScriptValues.h"

void ScriptTestValue::initPara(ParamReader& in) {
    // Each list comes as a count followed by its flags, the set ones first: 2, 5, 7, 1, 9 asks for
    // 5 and 7 set and 9 clear. The overrun check ends the loop when a count exceeds the data.
    for (std::vector<int16_t>* flags : {&set_, &clear_})
        for (int left = in.value(); left > 0 && !in.overrun(); --left) flags->push_back(in.int16());
}

int ScriptTestValue::HandleScript() {
    const auto isSet = [](int flag) { return history->scriptFlags[flag] != 0; };
    // An empty list holds by itself, so a command without flags passes.
    return finishTest(std::ranges::all_of(set_, isSet) && std::ranges::none_of(clear_, isSet));
}

void ScriptSetValue::initPara(ParamReader& in) {
    flag_ = in.low();
    set_ = in.value() != 0;
}

int ScriptSetValue::HandleScript() {
    // A flag number outside the store is dropped without an effect.
    if (flag_ < 0 || flag_ >= history->scriptFlags.size()) return kDone;
    history->scriptFlags.set(flag_, set_);
    // Only setting a flag is reported to the win conditions; clearing one is not.
    if (set_) WinConditionTool::getInstance()->AddScriptCodeElem(flag_);
    return kDone;
}

int ScriptInitValue::HandleScript() {
    history->scriptFlags.clear(ScriptValues::kBattleFlags);
    return kDone;
}

int ScriptTestProbality::HandleScript() {
    return finishTest(Dice::chance(percent_));
}

namespace {
enum OperandKind { kConstant, kReference, kSlot, kSlotAddress, kValue, kValueAddress };
}

// Kinds that stand for a reference or an address have no number to give and yield 0. A constant
// and unknown kinds yield the number itself.
int ScriptOperand::value() const {
    switch (kind) {
        case kValue:
            return history->scriptVars[number];
        case kSlot:
            return static_cast<int>(history->scriptSlots[number]);
        case kReference:
        case kSlotAddress:
        case kValueAddress:
            return 0;
        default:
            return number;
    }
}

void ScriptValueOperation::initPara(ParamReader& in) {
    mode_ = in.value();
    target_ = in.wide();
    operation_ = in.value();
    operand_ = ScriptOperand::read(in);
}

int64_t ScriptValueOperation::apply(int64_t value, int64_t operand) const {
    switch (operation_) {
        case Add:
            return value + operand;
        case Subtract:
            return value - operand;
        case Assign:
            return operand;
        case Multiply:
            return value * operand;
        case Divide:
            // Division by zero gives 0, but a remainder by zero keeps the value: 7 becomes 0 in
            // one case and stays 7 in the other.
            return operand == 0 ? 0 : value / operand;
        case Remainder:
            return operand == 0 ? value : value % operand;
        default:
            return value;
    }
}

int ScriptValueOperation::HandleScript() {
    // Modes other than 2 change nothing.
    if (mode_ == kOnValues)
        history->scriptVars.set(target_, apply(history->scriptVars[target_], operand_.value()));
    return kDone;
}

void ScriptTestValuePlus::initPara(ParamReader& in) {
    first_ = ScriptOperand::read(in);
    // value() would give 0 for a reference, so on the left side it is read as a constant: kind 1
    // with number 40 compares as 40.
    if (first_.kind == kReference) first_.kind = kConstant;
    comparison_ = in.value();
    second_ = ScriptOperand::read(in);
}

int ScriptTestValuePlus::HandleScript() {
    // The order is the file's numbering. Any other comparison number makes the test fail.
    enum { kEqual, kNotLess, kNotGreater };
    const int a = first_.value(), b = second_.value();
    return finishTest((comparison_ == kEqual && a == b) || (comparison_ == kNotLess && a >= b) ||
                      (comparison_ == kNotGreater && a <= b));
}

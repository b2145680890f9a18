// The header of a block, whose text may name a test that has no code of its own.
#pragma once
#include <map>

#include "script/Script.h"

/// True when one of its units has lost so much HP or MP since it was last true for that unit.
class ScriptExtendTest122 : public Script {
public:
    /// A line: hero id, 1 HP or 2 MP, comparison, 1 for percent, threshold.
    explicit ScriptExtendTest122(std::vector<std::map<int, int>> lines) : lines_(std::move(lines)) {}
    int HandleScript() override;

private:
    std::vector<std::map<int, int>> lines_;
};

class ScriptChildInfo : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override { return extension_ ? extension_->HandleScript() : kDone; }

private:
    std::unique_ptr<Script> extension_;
};

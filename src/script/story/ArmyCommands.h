// Commands on the army, its goods and its money.
#pragma once
#include "script/Script.h"

class ScriptGetGood : public Script {
public:
    /// `count` is only for its text.
    ScriptGetGood(int goodsId, int heroIndex, int count);
};

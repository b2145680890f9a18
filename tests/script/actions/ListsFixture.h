// Generates lists on the small battle and reads them back as text. No battle screen is open.
#pragma once
#include "base/Dice.h"
#include "battle/rules/BattleAI.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"
#include "script/ScriptHandler.h"
#include "support/BattleFixture.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

/// Every unit has 200 HP; own ones have 30 MP.
class ListsFixture : public BattleFixture {
protected:
    using Lines = std::vector<std::string>;

    ListsFixture();

    /// One line for each command, such as "pose 20 17 hp 30" or "lose 20 30 0".
    Lines lines() const;
    /// Those that begin with a word.
    Lines lines(std::string_view word) const;
    /// Runs the commands that change HP, MP and states.
    void applyChanges();
    static void setHp(HistoryActor& unit, int hp) { unit.setActorIdAttribute("CUR_HP", hp); }
    static void setMp(HistoryActor& unit, int mp) { unit.setActorIdAttribute("CUR_MP", mp); }

    ScriptHandler scripts;
};

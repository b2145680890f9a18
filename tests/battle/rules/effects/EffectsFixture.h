// The hero acts on the foe from its own cell. Both have abilities of 50, a defence of 40, 100 HP, 20 MP and
// level 10, and stand on plains three cells apart.
#pragma once
#include <functional>

#include "base/Dice.h"
#include "battle/rules/ActionGain.h"
#include "battle/rules/effects/Predictions.h"
#include "model/unit/AutoRun.h"
#include "model/unit/MoveList.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "support/BattleFixture.h"

class EffectsFixture : public BattleFixture {
protected:
    using Marks = std::map<int, int>;
    using Change = std::function<void()>;
    static constexpr int kEverybody = 999, kFighters = 921, kArchers = 922, kFire = 900;

    EffectsFixture() {
        for (HistoryActor* unit : {&hero, &comrade, &foe}) {
            for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability)
                set(*unit, kAbilityKeys[static_cast<size_t>(ability)].current,
                    ability == Ability::Defence ? 40 : 50);
            setHp(*unit, 100, 100);
            set(*unit, "BASE_MP", 20);
            set(*unit, "CUR_MP", 20);
        }
        skill.type = SkillTypes::Magic;
        skill.skillType = kFire;
        skill.power = 100;
        skill.mpConsume = 8;
        skill.seidRound = 2;
        startAnew();
    }

    /// Puts units, skill, ground and action back, for the next case of a table.
    void startAnew() {
        if (!fresh_) fresh_.emplace(hero, foe, skill);
        std::tie(hero, foe, skill) = *fresh_;
        std::ranges::fill(state.mapGrid, kPlain);
        MoveList::clearMoveList();
        action = {.fromX = 2, .fromY = 5, .targetX = 2, .targetY = 2};
    }
    /// Gives a trait whose parameters come in groups.
    void giveGroups(HistoryActor& unit, int type, std::vector<int> params, int length = 2) {
        tables.net_seid_add.put(type, {type, 0, 0, kEverybody, length});
        give(unit, type, std::move(params));
    }
    /// The hero has come to its cell in so many steps.
    void walk(int steps) {
        MoveList::moveList = {{2, 7}, {2, 5, std::vector<DPoint>(static_cast<size_t>(steps))}};
        MoveList::move_index = 1;
    }
    void setTerrain(const HistoryActor& unit, int terrain) {
        state.mapGrid[static_cast<size_t>(unit.cell_y * state.mapWidth + unit.cell_x)] =
            static_cast<int8_t>(terrain);
    }
    static void set(HistoryActor& unit, AttributeKey key, int value) { unit.setActorIdAttribute(key, value); }
    static void setHp(HistoryActor& unit, int hp, int most) {
        set(unit, "BASE_HP", most);
        set(unit, "CUR_HP", hp);
    }

    ActionSingleGain attack(int inLine = 0) { return CalcAttackSingleGain(&hero, &foe, &action, inLine); }
    ActionSingleGain cast() { return castOn(foe); }
    ActionSingleGain castOn(HistoryActor& target) {
        action.skill = &skill;
        return CalcSkillSingleGain(&hero, &target, &skill, &action);
    }
    /// The pairs of abilities are listed under their raised state.
    static Marks marksOf(const ActionSingleGain& entry) {
        Marks marks;
        for (int state = 1; state < 1600; ++state)
            if (entry.marks[state] != 0 && !(state > 100 && state <= 111 && state % 2 == 1))
                marks[state] = entry.marks[state];
        return marks;
    }

    SkillAttr skill;  // a fire spell
    ActionGain action;

private:
    std::optional<std::tuple<HistoryActor, HistoryActor, SkillAttr>> fresh_;
};

// One predicted action to resolve, and tables of cases that each get a battle of their own.
#pragma once
#include "base/Dice.h"
#include "battle/rules/AttackKinds.h"
#include "battle/rules/BattleAI.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "support/BattleFixture.h"

/// The hero on (2, 3) strikes the foe on (2, 2) for 40, in the player's turn; the archer stands on (3, 2).
/// Everybody has 100 HP and 20 MP. Rolls that aren't scripted fail, and give no spread.
class Duel : public BattleFixture {
public:
    using BattleFixture::addBuff, BattleFixture::addMergeRule, BattleFixture::addTrait, BattleFixture::give,
        BattleFixture::putOn, BattleFixture::enlist;
    using BattleFixture::ally, BattleFixture::archer, BattleFixture::comrade, BattleFixture::foe,
        BattleFixture::hero, BattleFixture::state, BattleFixture::tables;

    static constexpr int kSword = BattleFixture::kSword;
    static constexpr int kNoSpread = 2;
    static constexpr int kEvery = 999;  // the selector of trait groups that names everything

    Duel();

    BattleAI ai;
    SkillAttr skill;
    GoodsItem item;

    ActionGain& action() { return *ai.mostGain; }
    ActionSingleGain& entry(size_t index = 0) { return action().targets.at(index); }
    ActionSingleGain& addEntry(HistoryActor& unit, int hpChange);
    /// These turn the action into another one.
    void cast(int kind = 0, int type = SkillTypes::Magic);
    void heal(int amount);
    void useItem(int hpChange);
    /// Makes it a critical hit without a roll.
    void critical() { hero.criticalBonus = 100; }

    static void rolls(const std::vector<int>& answers) { Dice::script(answers, 97); }
    static int hp(const HistoryActor& unit) { return unit.getActorIdAttributeValue("CUR_HP"); }
    static void setHp(HistoryActor& unit, int hp) { unit.setActorIdAttribute("CUR_HP", hp); }
    static void setMp(HistoryActor& unit, int mp) { unit.setActorIdAttribute("CUR_MP", mp); }
    static void setFullHp(HistoryActor& unit, int hp);

    /// Such as "foe -40 mp-5 [6-], archer miss -3 | self +4 mp-8"; a guard shows as "foe>archer".
    std::string outcome() const;

private:
    void TestBody() override {}
    std::string nameOf(const HistoryActor* unit) const;
};

struct OutcomeCase {
    const char* name;
    void (*prepare)(Duel&);
    const char* outcome;
    bool (*holds)(Duel&) = nullptr;  // afterwards
};

/// Prepares each case, resolves it and compares. Every scripted roll must have been drawn.
void expectOutcomes(std::initializer_list<OutcomeCase> cases);

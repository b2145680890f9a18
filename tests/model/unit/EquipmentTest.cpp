/*
 * Checks how worn items and traits turn into attributes, auras and the right to wear something.
 * Each test edits the battle tables and a unit's slots or trait maps first. Values that depend on
 * them are read only after a rebuild, which UpdataGoodEffect does directly and SetNullGood and
 * SetDefaultGood bring about when they change what is worn. Expected sums are written as the
 * item's share plus the trait's share.
 */
#include "model/unit/SkillAttr.h"
#include "model/unit/Traits.h"
#include "support/BattleFixture.h"

class EquipmentTest : public BattleFixture {
protected:
    /// Equips the unit with traits that every rebuild adds again, and rebuilds it.
    void rebuildWith(HistoryActor& unit, int type, std::vector<int16_t> params) {
        addMergeRule(type, 3);
        // The next key is the current size, so the keys must run from 0 without gaps. With a
        // single entry under key 1, the new trait would overwrite it.
        unit.scriptSeids[static_cast<int>(unit.scriptSeids.size())] = addTrait(type, std::move(params));
        unit.UpdataGoodEffect();
    }
    static int value(const HistoryActor& unit, AttributeKey key) {
        return unit.getActorIdAttributeValue(key);
    }
};

TEST_F(EquipmentTest, WeaponsAndArmourGiveTheirPower) {
    // The ring has a power of 99 but a type with itfun 1, and none of the 99 may show up below:
    // the 16 comes from the fan alone.
    tables.dic_itemType.row(kRing)->itfun = 1;
    tables.dic_item.row(kRing)->power = 99;
    hero.equipSlots[0].setGoods(kSpiritFan);
    hero.equipSlots[1].setGoods(kArmour);
    hero.equipSlots[2].setGoods(kRing);
    hero.setActorIdAttribute("CUR_HP", 1);
    // The second pass shows that a rebuild starts from zero. If it added to the old values, power
    // would read 32.
    for (int rebuild = 0; rebuild < 2; ++rebuild) {
        hero.UpdataGoodEffect();
        EXPECT_EQ(value(hero, "GOODS_ADD_POWER"), 16);
        EXPECT_EQ(value(hero, "GOODS_ADD_INTELLEGENCE"), 16);
        EXPECT_EQ(value(hero, "GOODS_ADD_DEFENCE"), 12);
        EXPECT_EQ(value(hero, "CUR_HP"), 200);
    }
    hero.setActorIdAttribute("CUR_HP", 1);
    hero.SetNullGood();
    EXPECT_EQ(value(hero, "GOODS_ADD_POWER"), 0);
    EXPECT_EQ(value(hero, "CUR_HP"), 200);
    // SetNullGood rebuilds, and so refills HP, only if it took something off. HP is lowered again
    // to tell the two cases apart.
    hero.setActorIdAttribute("CUR_HP", 1);
    hero.SetNullGood();
    EXPECT_EQ(value(hero, "CUR_HP"), 1) << "nothing was worn";
}

TEST_F(EquipmentTest, EnergyGoesWithTheItemThatBringsIt) {
    SkillAttr skill;
    skill.mpConsume = 1;
    hero.curSkillLevels[1] = 1;
    // The skill costs 1 MP, which the hero has. With either energy trait the cost is taken from a
    // bar that starts empty, so casting fails until the ring, and the trait with it, is gone.
    for (const int type : {Traits::Energy, Traits::ShieldEnergy}) {
        addMergeRule(type, 3);
        tables.dic_item.row(kRing)->seid = {{0, addTrait(type, {8, 1})}};
        hero.equipSlots[2].setGoods(kRing);
        hero.UpdataGoodEffect();
        EXPECT_FALSE(skill.BeingAbleToCastSpells(&hero)) << "the bar is empty";
        hero.SetNullGood();
        EXPECT_TRUE(skill.BeingAbleToCastSpells(&hero)) << type;
    }
}

TEST_F(EquipmentTest, EverySourceOfTraitsCounts) {
    addMergeRule(7, 1);
    addMergeRule(2001, 3);
    int16_t next = 1;
    int expected = 0;
    // Distinct powers of two make a wrong sum tell which source was missed or counted twice. The
    // ten traits are worth 1 to 512, and the last counts three times, so the total is 511 + 1536 =
    // 2047.
    const auto trait = [&](int times = 1) {  // each worth another power of two
        const int id = addTrait(7, {next});
        expected += next * times;
        next = static_cast<int16_t>(next * 2);
        return id;
    };
    GoodsItem &ring = *tables.dic_item.row(kRing), &herb = *tables.dic_item.row(kHerb);
    ring.seid = {{0, trait()}};
    hero.equipSlots[2].setGoods(kRing);
    hero.battleSeids = {{0, trait()}};
    // Trait number 0 stands for an empty entry and must be skipped.
    hero.externalSeids = {{0, 0}, {1, trait()}};
    // The 2001 trait adds nothing itself: its parameter is the number of another trait, which the
    // rebuild has to follow.
    hero.scriptSeids = {{0, trait()}, {1, addTrait(2001, {static_cast<int16_t>(trait())})}};
    tables.dic_job.row(kFighter)->seids = {static_cast<int16_t>(trait())};
    hero.heroSeids = {{0, trait()}};
    // The last entry repeats the trait of heroSeids, yet expected holds it once, so the same trait
    // from these two sources must not count double.
    hero.extraSeids = {static_cast<int16_t>(trait()), 0, static_cast<int16_t>(hero.heroSeids[0])};
    state.ratioList[1] = 30;
    tables.dic_ratio_buff.put(30, {30, 1, {{0, trait()}}});
    herb.seid = {{0, trait(3)}};
    // The herb's trait counts once for each of the 3 herbs. A count of 0 and the unknown item 999
    // must add nothing.
    hero.addAbilityGoods = {{kHerb, 3}, {kRobe, 0}, {999, 1}};
    hero.UpdataGoodEffect();
    EXPECT_EQ(value(hero, "GOODS_ADD_POWER"), expected);
}

TEST_F(EquipmentTest, MergedTraitsRaiseAttributes) {
    constexpr int kFan = 30;
    tables.dic_itemType.put(kFan, *tables.dic_itemType.row(kSpiritFan));
    GoodsItem fan = *tables.dic_item.row(kSpiritFan);
    // Item and type get the same number, so a trait parameter of kFan fits whichever of the two is
    // compared.
    fan.goodId = fan.itid = kFan;
    tables.dic_item.put(kFan, fan);
    // Percentages work on the values set in the loop. Type 201 takes 10 percent of the power of
    // 200, which is 20 on top of the fan's 16; type 758 takes 10 percent of the intelligence of
    // 300, which is 30. The sword is not worn, so its 841 row adds nothing.
    const struct {
        int type;
        std::vector<int16_t> params;
        AttributeKey key;
        int added;
    } cases[] = {
        {11, {5}, "GOODS_ADD_FORTUNE", 5},
        {13, {5}, "CUR_MP", 30 + 5},
        {201, {10}, "GOODS_ADD_POWER", 16 + 20},
        {206, {10}, "CUR_HP", 200 + 20},
        {359, {10}, "GOODS_ADD_DEFENCE", 12 + 30},
        {603, {kArmour, 956, 3}, "GOODS_ADD_SPEED", 3},
        {603, {kFan, 959, 10}, "GOODS_ADD_INTELLEGENCE", 16 + 30},
        {603, {kRing, 959, 10}, "GOODS_ADD_INTELLEGENCE", 16},
        {604, {10}, "GOODS_ADD_INTELLEGENCE", 16 + 20},
        {758, {10}, "GOODS_ADD_INTELLEGENCE", 16 + 30},
        {819, {50}, "GOODS_ADD_SPEED", 2},
        {841, {kFan, 10}, "GOODS_ADD_POWER", 16 + 20},
        {841, {kSword, 10}, "GOODS_ADD_POWER", 16},
    };
    for (const auto& [type, params, key, added] : cases) {
        // Starting afresh drops the trait of the case before, whose bonus would otherwise be added
        // to this one.
        hero.init(0);
        hero.side = Sides::Own;
        hero.InitAbility();
        hero.setActorIdAttribute("CUR_POWER", 200);
        hero.setActorIdAttribute("CUR_INTELLEGENCE", 300);
        hero.equipSlots[0].setGoods(kFan);
        hero.equipSlots[1].setGoods(kArmour);
        hero.equipSlots[2].setGoods(kRing);
        rebuildWith(hero, type, params);
        EXPECT_EQ(value(hero, key), added) << "type " << type << ", " << key.name();
    }
}

TEST_F(EquipmentTest, AurasComeFromAllGroupsOfMergedTraits) {
    addMergeRule(351, 7, 1, 3);
    addMergeRule(354, 3);
    hero.scriptSeids = {
        {0, addTrait(351, {951, 10, 4})}, {1, addTrait(351, {959, 5, 1})}, {2, addTrait(354, {933, 60, 2})}};
    hero.UpdataGoodEffect();
    // A second rebuild must replace the auras, not append them again, or the sizes below would
    // double.
    hero.UpdataGoodEffect();
    const auto& power = *hero.getRangeEffectListByType(Ability::Power, true);
    // One entry comes from the group with 951 and one from the group with 959. The latter reaches
    // speed as well, which therefore has a single entry.
    ASSERT_EQ(power.size(), 2u);
    EXPECT_EQ(power[0].rangeId, 4);
    EXPECT_EQ(power[0].value, 10);
    EXPECT_EQ(hero.getRangeEffectListByType(Ability::Speed, true)->size(), 1u);
    const auto& states = *hero.getRangeEffectListByType(933, false);
    ASSERT_EQ(states.size(), 1u);
    EXPECT_EQ(states[0].value, -1);
    EXPECT_EQ(states[0].chance, 60);
    EXPECT_TRUE(hero.getRangeEffectListByType(933, true)->empty());
}

TEST_F(EquipmentTest, CompanyCountsInTheBattleAndIncludesTheUnit) {
    addMergeRule(7, 1);
    const auto bonus = static_cast<int16_t>(addTrait(7, {50}));
    const auto hasBonus = [&](int type, std::vector<int16_t> params) {
        // Without this the trait of the call before would still grant the bonus, and the negative
        // cases would prove nothing.
        hero.scriptSeids.clear();
        rebuildWith(hero, type, std::move(params));
        return hero.isHadSpecial(7);
    };
    comrade.equipSlots[2].setGoods(kRing);
    hero.equipSlots[0].setGoods(kSword);
    EXPECT_TRUE(hasBonus(2002, {bonus, 1, 2}));
    EXPECT_FALSE(hasBonus(2002, {bonus, 1, 11})) << "a friendly unit is on another list";
    EXPECT_FALSE(hasBonus(2002, {bonus, 1})) << "one companion is no company";
    // The set may be spread over the company: the hero has the sword and the comrade the ring.
    // Nobody wears the armour asked for next.
    EXPECT_TRUE(hasBonus(2000, {bonus, kSword, kRing}));
    EXPECT_FALSE(hasBonus(2000, {bonus, kSword, kArmour}));
    state.sceneMode = SceneModes::Story;
    EXPECT_FALSE(hasBonus(2002, {bonus, 1, 2}));
}

TEST_F(EquipmentTest, JobAndTraitsDecideWhatAUnitMayWear) {
    const HistoryGoods sword(kSword), armour(kArmour);
    tables.dic_jobItem.set(kFighter, kArmour, 0);
    tables.dic_item.row(kSword)->noHeroIds = {{2, 1}};
    EXPECT_TRUE(hero.isEquipEnable(&sword, -1));
    EXPECT_FALSE(comrade.isEquipEnable(&sword, -1));
    // The ban by noHeroIds holds for a given item object; asking by number alone passes for the
    // same unit and sword.
    EXPECT_TRUE(comrade.isEquipEnable(nullptr, kSword));
    EXPECT_FALSE(hero.isEquipEnable(&armour, -1));
    EXPECT_FALSE(hero.isEquipEnable(nullptr, 5000));
    give(comrade, 841, {kSword, 10});
    EXPECT_TRUE(comrade.isEquipEnable(&sword, -1)) << "its only weapon, whatever else says no";
    EXPECT_FALSE(comrade.isEquipEnable(nullptr, kSpiritFan));
    // Trait 841 narrows the choice of weapons only, so the ring is still allowed.
    EXPECT_TRUE(comrade.isEquipEnable(nullptr, kRing));
}

TEST_F(EquipmentTest, DefaultEquipmentIsTheFirstPlainPieceThatFits) {
    tables.plainType1Items = {kSword, kSpiritFan};
    tables.plainType2Items = {kArmour};
    // The job may use neither sword nor armour. The search must pass over the sword to the fan,
    // and finds no armour at all, in which case the slot keeps what it has.
    tables.dic_jobItem.set(kFighter, kSword, 0);
    tables.dic_jobItem.set(kFighter, kArmour, 0);
    for (HistoryActor* unit : {&hero, &foe}) {
        unit->equipSlots[0].setGoods(kSword);
        unit->equipSlots[1].setGoods(kArmour);
        unit->SetDefaultGood(7, true);
        EXPECT_EQ(unit->equipSlots[1].getGoodsId(), kArmour);
    }
    EXPECT_EQ(hero.equipSlots[0].getGoodsId(), kSword) << "own units keep what they wear";
    EXPECT_EQ(foe.equipSlots[0].getGoodsId(), kSpiritFan);
    EXPECT_EQ(value(foe, "GOODS_ADD_POWER"), 16);
    // Without the flag, own units are re-equipped like the others.
    hero.SetDefaultGood(7, false);
    EXPECT_EQ(hero.equipSlots[0].getGoodsId(), kSpiritFan);
}

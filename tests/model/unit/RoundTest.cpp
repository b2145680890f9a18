/*
 * Checks what changes with rounds, turns and battles: guards, bonuses for matched equipment,
 * weather picks, concealment, and two units that take each other's place. Most tests give a trait,
 * set the battle state and call the update that the battle would call, often twice to show that
 * nothing piles up. For the partners, getPartnerActor does the handover itself and returns the
 * unit that takes over, so calling it changes state.
 */
#include "battle/rules/ActionGain.h"
#include "support/BattleFixture.h"

class RoundTest : public BattleFixture {
protected:
    static int value(const HistoryActor& unit, AttributeKey key) {
        return unit.getActorIdAttributeValue(key);
    }
    static void set(HistoryActor& unit, AttributeKey key, int value) { unit.setActorIdAttribute(key, value); }
};

TEST_F(RoundTest, TheGuardStandsWhileTheUnitIsStrong) {
    // The guard needs at least 50 percent of 200 HP: 100 is enough, 99 is not. It sets coverCount
    // to the last parameter.
    give(hero, 731, {50, 2, 7});
    const auto guard = [&](int hp) {
        set(hero, "CUR_HP", hp);
        hero.updateRoundState();
        return std::pair(hero.coverCount, hero.getRangeEffectListByType(507, true)->size());
    };
    hero.initCopySkill();
    EXPECT_EQ(guard(120), std::pair(7, size_t{1}));
    // Falling below the limit must remove the aura as well as the count. The next line then shows
    // that both come back, with one aura and not two.
    EXPECT_EQ(guard(99), std::pair(0, size_t{0}));
    EXPECT_EQ(guard(100), std::pair(7, size_t{1}));
    EXPECT_FALSE(hero.fullHpMark);
    guard(200);
    EXPECT_TRUE(hero.fullHpMark);
}

TEST_F(RoundTest, MatchedEquipmentRaisesAbilitiesOnceABattle) {
    hero.equipSlots[0].setGoods(kSword);
    give(hero, 853, {TraitTarget::AllAbilities, 20, kSword, kArmour});
    // The sword alone isn't enough. A comrade with the armour completes the set, since the pieces
    // may be spread over units.
    hero.initCopySkill();
    EXPECT_EQ(value(hero, "GOODS_ADD_POWER"), 0);
    comrade.equipSlots[1].setGoods(kArmour);
    for (int battle = 0; battle < 2; ++battle) {
        hero.initCopySkill();
        // 20 percent of 75 is 15. The second battle must not make it 30.
        EXPECT_EQ(value(hero, "GOODS_ADD_POWER"), 15);
        EXPECT_EQ(value(hero, "GOODS_ADD_DEFENCE"), 13);
    }
    hero.recoverState();
    EXPECT_EQ(value(hero, "GOODS_ADD_POWER"), 0);
    give(hero, 853, {TraitTarget::Defence, 20, kSword, kArmour});
    hero.initCopySkill();
    EXPECT_EQ(value(hero, "GOODS_ADD_POWER"), 0);
    EXPECT_EQ(value(hero, "GOODS_ADD_DEFENCE"), 13);
}

TEST_F(RoundTest, WeatherPicksAbilitiesAndTheOldestGivesWay) {
    give(hero, 774, {10, 2});
    // Each pick maps an ability to the round in which it was last chosen, and two are kept. In
    // round 5 the pick from round 1 gives way. In round 6 the same weather only renews its pick,
    // so nothing is dropped.
    const struct {
        int round, weather;
        IntMap picks;
    } cases[] = {{1, 1, {{Ability::Power, 1}}},
                 {2, 0, {{Ability::Power, 1}}},
                 {3, 2, {{Ability::Power, 1}, {Ability::Defence, 3}}},
                 {5, 3, {{Ability::Defence, 3}, {Ability::Explosion, 5}}},
                 {6, 3, {{Ability::Defence, 3}, {Ability::Explosion, 6}}}};
    for (const auto& [round, weather, picks] : cases) {
        state.curRound = round;
        state.curWeather = weather;
        hero.updata774SeidEffect();
        EXPECT_EQ(hero.seid774Abilities, picks) << round;
    }
}

TEST_F(RoundTest, HeldUnitsActOnlyInAutomaticBattles) {
    EXPECT_TRUE(hero.isActive());
    hero.buffFlags.set(517, 1);
    EXPECT_FALSE(hero.isActive());
    // Automatic battle lifts the hold of state 517, but not the end of the unit's action.
    state.autoBattleAll = true;
    EXPECT_TRUE(hero.isActive());
    set(hero, "ACTION_FINISHED", 1);
    EXPECT_FALSE(hero.isActive());
}

TEST_F(RoundTest, AShadowHidesFromTheOtherSideOnly) {
    hero.shadowState = 1;
    for (int side : {0, 2}) {
        state.actionSide = side;
        EXPECT_EQ(hero.getShadowBrakeInvisible(), side == Sides::Enemy);
    }
}

TEST_F(RoundTest, AWeakUnitNearItsComradesIsConcealedWhileTheOthersAct) {
    give(hero, 775, {1, 50});
    state.actionSide = Sides::Enemy;
    set(hero, "CUR_HP", 80);
    EXPECT_TRUE(hero.get775SeidEffect());
    comrade.cell_x = 7;
    EXPECT_FALSE(hero.get775SeidEffect());
    comrade.cell_x = 3;
    set(hero, "CUR_HP", 100);
    EXPECT_FALSE(hero.get775SeidEffect());
    set(hero, "BASE_HP", 30'000'000);
    set(hero, "CUR_HP", 30'000'000);
    // 30,000,000 * 100 is 3,000,000,000, more than a 32-bit int can hold. Wrapped round it would
    // be negative, and full health would look like almost none.
    EXPECT_FALSE(hero.get775SeidEffect()) << "a giant in full health";
    set(hero, "CUR_HP", 80);
    state.actionSide = Sides::Own;
    EXPECT_FALSE(hero.get775SeidEffect());
    // At this stage the unit is concealed even while its own side acts.
    hero.concealStage = 2;
    EXPECT_TRUE(hero.get775SeidEffect());
}

class PartnerTest : public RoundTest {
protected:
    PartnerTest() {
        tables.dic_hero.row(27)->hp = 710;
        unit(27).init(27);
        unit(27).InitAbility();
        state.ownList.push_back(&enlist(26, 0, 4, 4));
    }
    /// As the battle does at the start of a round.
    void takeOver() {
        // The list must already name the partner when getPartnerActor hands over the state.
        std::ranges::replace(state.ownList, &main, &mirror);
        EXPECT_EQ(main.getPartnerActor(), &mirror);
    }

    // These references are bound before the constructor's body runs, which is why it may already
    // use them by name.
    HistoryActor &main = unit(26), &mirror = unit(27);
};

TEST_F(PartnerTest, ThePartnerTakesOverPlaceBuffsAndShareOfHp) {
    addBuff(30, true);
    main.updateActorBuff(30, -1, false);
    set(main, "CUR_HP", 100);
    set(main, "CUR_MP", 0);
    set(main, "ACTION_FINISHED", 1);
    takeOver();
    // HP carries over as a share: 100 of 200 is half, and half of the partner's 800 is 400.
    EXPECT_EQ(value(mirror, "CUR_HP"), 400);
    EXPECT_EQ(value(mirror, "CUR_MP"), 14);
    EXPECT_EQ(value(mirror, "ACTION_FINISHED"), 1);
    EXPECT_EQ(mirror.cell_x, 4);
    EXPECT_EQ(mirror.side, 0);
    // The partner must have buffs of its own, not a view of the main unit's.
    main.buffs.clear();
    EXPECT_TRUE(mirror.isBuff(30) && mirror.buffFlags[30]);
}

TEST_F(PartnerTest, RoundingDoesNotKillAndTrait864FixesTheShare) {
    // 1 of 800 HP would be a quarter of a point for the other unit, so a living unit gets at least
    // 1. Trait 864 with 100 gives full HP instead, but neither way revives a unit with 0.
    const struct { int hp, share, expected; } cases[] = {{1, 0, 1}, {0, 0, 0}, {1, 100, 200}, {0, 100, 0}};
    for (const auto& c : cases) {
        mirror.specials.clear();
        set(mirror, "CUR_HP", c.hp);
        if (c.share) give(mirror, 864, {c.share});
        EXPECT_EQ(value(*mirror.getPartnerActor(), "CUR_HP"), c.expected);
    }
}

TEST_F(PartnerTest, LinksWithOtherUnitsPassOn) {
    addBuff(511, false);
    addBuff(521, true);
    SkillAttr skill;
    skill.seid = 138;
    ActionGain cast;
    cast.skill = &skill;
    // The last argument is the unit the buff comes from. So main controls foe, foe controls main,
    // and main bears the link that protects hero.
    foe.updateActorBuff(511, -1, false, &cast, &main);
    main.updateActorBuff(511, -1, false, &cast, &foe);
    main.updateActorBuff(521, -1, false, &cast, &hero);
    takeOver();
    // Every link held by another unit must now name 27. One that still named 26 would point to a
    // unit that has left the list.
    EXPECT_EQ(foe.controllerId, 27);
    EXPECT_EQ(foe.controlledUnits, std::set{27});
    EXPECT_EQ(hero.protectorId, 27);
    main.recoverState();
    EXPECT_EQ(hero.protectorId, -1) << "its own recovery ends the partner's buffs, too";
}

TEST_F(PartnerTest, OnlyTheMainUnitIsSentAndOnlyWithItsPartner) {
    EXPECT_FALSE(main.isDispatchEnable());
    EXPECT_FALSE(mirror.isDispatchEnable());
    // The mirror unit has to be in the army for the main unit to be sent, but can't be sent
    // itself.
    state.army.push_back(27);
    EXPECT_TRUE(main.isDispatchEnable());
    EXPECT_FALSE(mirror.isDispatchEnable());
    EXPECT_TRUE(hero.isDispatchEnable());
}

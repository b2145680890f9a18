/*
 * Checks that a unit's power and HP follow from its level, equipment, traits and bonuses alone,
 * however often it is rebuilt. Each case initialises a unit, changes it once and rebuilds it three
 * times with UpdataGoodEffect, comparing the same totals after every build. A second test covers
 * current HP, which a rebuild refills only under certain conditions.
 */
#include "model/unit/Recovery.h"
#include "model/unit/Vitals.h"
#include "support/BattleFixture.h"

class BuildTest : public BattleFixture {
protected:
    static constexpr int kGivesFiveBase = 11, kTenPercentPower = 201, kTenPercentHp = 206;

    BuildTest() {
        addProperty(10, 1000, 0);
        addProperty(kGivesFiveBase, 1001, 10);
        tables.dic_item.row(kSword)->typeId = 3;
        // Without power of its own the sword adds nothing until it is strengthened.
        tables.dic_item.row(kSword)->power = 0;
        for (const int type : {kTenPercentPower, kTenPercentHp}) addMergeRule(type, 1);
        NetExternalEquip& set = tables.net_external_equip.put(7, {});
        set.weapon[0] = kSword;
        // Set 8 equals set 7 except for its quality, which decides whether values written by a
        // scene survive.
        tables.net_external_equip.put(8, set).quality = 1;
    }
    void strengthenWeapon(HistoryActor& unit) {
        HistoryGoods& sword = unit.equipSlots[0];
        sword.setGoods(kSword);
        sword.AddStrengEffect(kGivesFiveBase);
        sword.GetOrSetQuality(1, false);
    }
    // Kept in scriptSeids, the trait is found again by each rebuild; its value is 10 percent.
    void giveTrait(HistoryActor& unit, int type) { append(unit.scriptSeids, addTrait(type, {10})); }
    // Shares from traits land in the goods part, so both parts are needed for the total.
    static int power(const HistoryActor& unit) {
        return unit.getActorIdAttributeValue("CUR_POWER") + unit.getActorIdAttributeValue("GOODS_ADD_POWER");
    }
};

TEST_F(BuildTest, ValuesFollowFromWhatAUnitIsHoweverOftenItIsBuilt) {
    // Power is 50 and 2.5 a level, HP 100 and 10 a level; all are of level 10.
    const struct {
        const char* what;
        HistoryActor& unit;
        std::function<void(HistoryActor&)> change;
        int power, hp;
    } cases[] = {
        {"the player's grow by their level", hero, [](HistoryActor&) {}, 75, 200},
        {"an enemy by one less", foe, [](HistoryActor&) {}, 72, 190},
        {"unless tables equip it", foe,
         [this](HistoryActor&) { state.SetNetExternalEquip(foe.actorId, 7, 0); }, 75, 200},
        {"another player's hero by its own, whatever it bears", foe,
         [](HistoryActor& unit) {
             // Borrowed levels are taken off again: 10 + 30 = 40 levels give 50 + 100 power and
             // 100 + 400 HP.
             unit.levelsBorrowed = -30;
             unit.isPlain = false;
         },
         150, 500},
        {"a strengthened weapon keeps a cut", foe,
         [this](HistoryActor& unit) {
             // This setting halves power and HP: 77 loses 38 and 190 becomes 95.
             unit.eliteSettings = {{0, 1}, {1, -50}};
             strengthenWeapon(unit);
         },
         (55 + 22) - (55 + 22) / 2, 95},
        {"so does growth", foe,
         [this](HistoryActor& unit) {
             // This cut concerns power only, so HP stays at 190.
             state.eliteBonus = {{0, {{3, -50}}}};
             // Growth of 2.5 + 1 over nine levels is 31.5, cut to 31; the halving comes after it.
             append(unit.scriptSeids, addTrait(800, {GrowthKind::Power, 10}));
         },
         (50 + 31) - (50 + 31) / 2, 190},
        {"a share counts what strengthening gives", hero,
         [this](HistoryActor& unit) {
             strengthenWeapon(unit);
             // The 10 percent is taken from the strengthened 55 + 25 = 80, hence 8.
             giveTrait(unit, kTenPercentPower);
         },
         80 + 8, 200},
        {"and the level that a war caps", hero,
         [this](HistoryActor& unit) {
             giveTrait(unit, kTenPercentHp);
             // A build at level 10 comes first, so the later ones must drop what the higher level
             // gave: five levels leave 62 power and 150 HP, plus 15.
             unit.UpdataGoodEffect();
             unit.setActorIdAttribute("ACTOR_LEVEL", 5);
         },
         62, 150 + 15},
        {"what a scene writes stays on top", ally,
         [this](HistoryActor& unit) {
             // With true as last argument the value is an addition that the rebuild must keep.
             unit.setActorIdAttribute("CUR_POWER", 100, true);
             strengthenWeapon(unit);
         },
         55 + 22 + 100, 190},
        {"also when tables equip the unit", foe,
         [this](HistoryActor& unit) {
             unit.setActorIdAttribute("CUR_POWER", 100, true);
             state.SetNetExternalEquip(foe.actorId, 7, 0);
         },
         75 + 100, 200},
        {"but not when they give it a quality", foe,
         [this](HistoryActor& unit) {
             unit.setActorIdAttribute("CUR_POWER", 100, true);
             unit.setActorIdAttribute("BASE_HP", 100, true);
             // Set 8 has a quality, so both written additions are dropped and the plain values
             // remain.
             state.SetNetExternalEquip(foe.actorId, 8, 0);
         },
         75, 200},
        {"who comes back keeps the bonuses", foe,
         [](HistoryActor& unit) {
             unit.addBaseAbility({{EliteAbility::Power, -50}}, 1);
             // Brings the unit down first, so that recoverInBattle has someone to bring back; the
             // halving of 75 by 37 must remain.
             unit.setActorIdAttribute("CUR_HP", 0);
             recoverInBattle(unit);
         },
         75 - 37, 200},
    };
    for (const auto& [what, unit, change, power, hp] : cases) {
        // Cases share the fixture's units, so each starts by undoing what the one before it did.
        unit.init(unit.actorId);
        // The side is set again after init, from the ranges of actor ids: below 10 own, below 20
        // allied, otherwise enemy.
        unit.side = unit.actorId < 10 ? 0 : unit.actorId < 20 ? 1 : 2;
        unit.InitAbility();
        change(unit);
        for (int build = 0; build < 3; ++build) {
            unit.UpdataGoodEffect();
            EXPECT_EQ(BuildTest::power(unit), power) << what << ", build " << build;
            EXPECT_EQ(totalHp(unit), hp) << what << ", build " << build;
            EXPECT_EQ(currentHp(unit), hp) << what << ", build " << build;
        }
        // The bonus belongs to the shared state and not to the unit, so init would not remove it
        // for the next case.
        state.eliteBonus.clear();
    }
}

TEST_F(BuildTest, OnlyTheLivingAreRefilledInABattle) {
    // Takes the rebuilding method as a pointer to member, so both variants run from the same
    // starting HP.
    const auto hpAfter = [this](int hp, auto build) {
        foe.setActorIdAttribute("CUR_HP", hp);
        (foe.*build)();
        return currentHp(foe);
    };
    EXPECT_EQ(hpAfter(1, &HistoryActor::UpdataGoodEffect), 190);
    // A unit with no HP left stays down during a battle; a refill would revive it.
    EXPECT_EQ(hpAfter(0, &HistoryActor::UpdataGoodEffect), 0);
    EXPECT_EQ(hpAfter(0, &HistoryActor::updateKeepingLosses), 0);
    EXPECT_EQ(hpAfter(20, &HistoryActor::updateKeepingLosses), 20);
    foe.addBaseAbility({{EliteAbility::Hp, -50}}, 1);
    // Half of the maximum is more than the 20 HP left, so the result stops at 1.
    EXPECT_EQ(currentHp(foe), 1) << "a cut kills nobody";
    state.sceneMode = SceneModes::Story;
    // In a story scene even a unit at 0 is filled up, here to the maximum halved by the bonus
    // above.
    EXPECT_EQ(hpAfter(0, &HistoryActor::UpdataGoodEffect), 100);
}

/*
 * Builds small battlefields by hand and compares the forecast of a blow or an item with exact
 * figures: who is hit, for how much, and whether an answer follows. The hero starts on (0, 3) with
 * a damage of 100, so each share of a blow reads as a percentage. Some tests price one blow
 * directly, others build the move list first and then the list of aims, in that order. Traits and
 * states stay on the hero until a test takes them off, so later expectations in a test build on
 * earlier steps.
 */
#include "RulesFixture.h"
#include "battle/rules/AttackKinds.h"

namespace {

class Attacks : public RulesFixture {
protected:
    Attacks() {
        clearField();
        place(hero, 0, 3);
        arm(hero, 100);
    }
    // The blow starts from the hero's present cell even when moveIndex names a path, so a run-up
    // can be tested without moving him.
    ActionGain strike(int x, int y, int moveIndex = -1) {
        return ai.GetAttackGain(hero.cell_x, hero.cell_y, x, y, nullptr, moveIndex);
    }
    void hitArea(int row) { hero.hitAreaOverride = static_cast<uint8_t>(row); }
    void fillRow() {
        for (int x = 1; x < 8; ++x) addUnit(20 + x, 2, x, 3);
    }
};

TEST_F(Attacks, AnAreaHitsItsFirstUnitInFullAndCountsKillsBeforeTheCut) {
    // Aimed at (1, 3), the offsets cover (1, 2), (1, 3), (1, 4), (2, 3) and (-4, 3): an empty
    // cell, two enemies, a friend to be spared and a cell off the map.
    hitArea(addArea({{0, -1}, {0, 0}, {0, 1}, {1, 0}, {-5, 0}}));
    addUnit(20, 2, 1, 3);
    addUnit(22, 2, 1, 4, 90);
    addUnit(1, 0, 2, 3);
    ActionGain action = strike(1, 3);
    EXPECT_EQ(hits(action), (Hits{{20, -100}, {22, -80}}));
    // Unit 22 has 90 hit points: the full 100 would fell it, its share of 80 would not. It still
    // counts as a kill.
    EXPECT_EQ(std::tuple(action.mainHurt, action.totalHurt, action.killCount), std::tuple(100, 180, 1));

    give(hero, Traits::SplashBonus, {15});
    // The bonus multiplies the reduced share: 100 * 0.8 * 1.15 = 92.
    EXPECT_EQ(hits(strike(1, 3)), (Hits{{20, -100}, {22, -92}}));
    arm(hero, 1);
    // A share that falls below one still deals 1.
    EXPECT_EQ(hits(strike(1, 3)), (Hits{{20, -1}, {22, -1}}));
    ai.actionKind = AttackKinds::Execution;
    EXPECT_EQ(hits(strike(1, 3)), (Hits{{20, -1}}));
}

TEST_F(Attacks, ALineRunsOnAwayFromTheAttackerInFull) {
    fillRow();
    const std::pair<int, int> lines[] = {{AreaCodes::ThrustOfTwo, 2},
                                         {AreaCodes::ShortLine, 3},
                                         {AreaCodes::ThrustOfFour, 4},
                                         {AreaCodes::LongLine, 6},
                                         {AreaCodes::BlockOfSix, 0}};
    for (const auto& [code, length] : lines) {
        hitArea(addShape(code));
        // Units 21 to 27 stand side by side, so the total divided by 100 is the number of cells
        // struck. A length of 0 expects no damage.
        EXPECT_EQ(strike(1, 3).totalHurt, 100 * length) << code;
    }
    hitArea(addShape(AreaCodes::ThrustOfTwo));
    give(hero, Traits::SplashBonus, {50});
    give(hero, Traits::LoneTargetBonus, {20});
    // The second unit in a line takes no cut, so the bonus makes 100 * 1.5 = 150. From (7, 3) the
    // line leaves the map, and 27 alone takes 100 * 1.2 = 120.
    EXPECT_EQ(hits(strike(1, 3)), (Hits{{21, -100}, {22, -150}}));
    EXPECT_EQ(hits(strike(7, 3)), (Hits{{27, -120}}));
}

TEST_F(Attacks, ARunUpLengthensTheBlowAndTheSecondStrikeKeepsIt) {
    fillRow();
    give(hero, Traits::PiercingCharge, {50, 0});
    // Path 1 has six points at no particular place, because the charge depends on the length of
    // the path. It yields a charge of 4 and four targets.
    MoveList::moveList = {{.x = 0, .y = 3}, {.x = 0, .y = 3, .points = Cells(6)}};
    const ActionGain charged = strike(1, 3, 1);
    EXPECT_EQ(std::tuple(charged.chargeCells, charged.targets.size(), charged.moveIndex),
              std::tuple(4, 4u, 1));
    EXPECT_EQ(strike(1, 3, 0).targets.size(), 1u);
    EXPECT_EQ(strike(1, 3, 9).targets.size(), 1u) << "no such path";
    hero.chargeLength = 3;
    EXPECT_EQ(strike(1, 3).targets.size(), 3u);
}

TEST_F(Attacks, TraitsGrazeFurtherUnitsWithoutCountingKills) {
    place(hero, 3, 3);
    addUnit(20, 2, 4, 3);
    addUnit(22, 2, 3, 2, 10);
    addUnit(23, 2, 3, 4, 500);
    addUnit(24, 2, 2, 3);  // behind the hero
    give(hero, Traits::SplashWeakest, {30});
    EXPECT_EQ(hits(strike(4, 3)), (Hits{{20, -100}, {22, -30}}));
    give(hero, Traits::Cleave, {5, 40});
    // Unit 22 is already grazed for 30 and is not struck again by the cleave, which goes on to 23.
    EXPECT_EQ(hits(strike(4, 3)), (Hits{{20, -100}, {22, -30}, {23, -40}}));
    hero.specials.erase(Traits::SplashWeakest);
    give(hero, Traits::Cleave, {1, 40});
    EXPECT_EQ(hits(strike(4, 3)), (Hits{{20, -100}, {22, -40}}));
    // The graze of 40 exceeds the 10 hit points of 22, yet no kill is counted.
    EXPECT_EQ(strike(4, 3).killCount, 0);
}

TEST_F(Attacks, TheListHoldsWhatCanBeSeenAndSaysWhoAnswers) {
    place(hero, 3, 3);
    addUnit(20, 2, 3, 2);
    addUnit(21, 2, 4, 3);  // an archer
    addUnit(22, 2, 3, 4).ethereal = 1;
    addUnit(23, 2, 2, 3).shadowState = 1;
    ai.GenerateMoveList(&hero);
    const auto counters = [this] {
        ai.GenerateAttackGainList(0, true);
        std::vector<bool> flags;
        for (const ActionGain& action : ai.gainList) flags.push_back(action.canCounter);
        return flags;
    };
    EXPECT_EQ(counters(), (std::vector{true, false}));
    EXPECT_EQ(listedAims(), (Cells{{3, 2}, {4, 3}}));
    for (const int buffId :
         {States::Stunned, States::Asleep, States::Petrified, States::Frozen, States::Trance}) {
        putOn(foe, buffId);
        EXPECT_FALSE(counters()[0]) << buffId;
        // Cleared before the next round, or the earlier state would still be what prevents the
        // counter.
        foe.buffFlags.set(buffId, 0);
    }
    hero.counterImmunity = 100;
    EXPECT_FALSE(counters()[0]);
    ai.GenerateAttackGainList(0, false);
    // With false the ethereal and the shadowed unit are listed as well, four in all.
    EXPECT_EQ(ai.gainList.size(), 4u);
}

TEST_F(Attacks, TheNumbersShownOverAGrazedUnitAreItsShare) {
    addUnit(20, 2, 1, 3);
    addUnit(22, 2, 0, 4);
    give(hero, Traits::Cleave, {1, 40});
    const ActionGain action = strike(1, 3);
    ASSERT_EQ(action.targets.size(), 2u);
    EXPECT_EQ(action.targets[0].preview.hp, -100);
    EXPECT_EQ(action.targets[1].preview.hp, -40);
}

TEST_F(Attacks, AFollowUpKeepsWhetherTheChosenActionIsCounteredButACounterDoesNot) {
    addUnit(20, 2, 1, 3);
    ai.GenerateGain_AttackType(&hero, 1, 3, AttackKinds::Plain);
    EXPECT_FALSE(ai.mostGain->canCounter);
    // Set by hand against the forecast, so a true after the second strike can only have been kept.
    ai.mostGain->canCounter = true;
    ai.GenerateGain_AttackType(&hero, 1, 3, AttackKinds::Second);
    EXPECT_TRUE(ai.mostGain->canCounter);
    give(hero, Traits::RollsWithBlow, {10});
    place(hero, 2, 3);
    ai.GenerateGain_AttackType(&foe, 2, 3, AttackKinds::Counter);
    EXPECT_FALSE(ai.mostGain->canCounter);
    const auto [kind, attacker, target] = ai.assaultRequest;
    EXPECT_EQ(std::tuple(kind, attacker, target), std::tuple(AssaultRequest::kPending, 20, 0));
}

TEST_F(Attacks, AnItemIsSpentOnEachUnitThatItReachesWhileTheStockLasts) {
    GoodsItem& herb = *tables.dic_item.row(kHerb);
    herb.ueid = 1;
    addUnit(1, 0, 1, 3, 500);
    addUnit(10, 1, 1, 4, 500);
    addUnit(20, 2, 0, 2, 500);
    give(hero, 826, {kAround + 1, addArea({{0, 0}, {0, 1}, {-1, -1}}) + 1});
    state.consumables[kHerb] = 1;
    // A stock of 1 serves the first unit reached, and 10 goes without.
    EXPECT_EQ(hits(ai.GetGoodsGain(&herb, 0, 3, 1, 3)), (Hits{{1, 30}}));

    state.BattleMode = BattleModes::Activity;
    ActSceneInfo& race = tables.actSceneMap.require(state.battleWarId);
    race.type = 2;
    // In this mode the scene's own stock of 5 counts, although the other stock still holds 1. The
    // enemy on (0, 2) gets nothing even so.
    race.items[kHerb] = 5;
    EXPECT_EQ(hits(ai.GetGoodsGain(&herb, 0, 3, 1, 3)), (Hits{{1, 30}, {10, 30}}));
    ai.GenerateMoveList(&hero);
    ai.GenerateGoodGainList(&herb, 0);
    EXPECT_EQ(listedAims(), (Cells{{0, 3}, {1, 3}, {1, 4}}));
}

}  // namespace

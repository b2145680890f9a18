/*
 * Checks which cell and target a computer-led unit picks under its orders, its state and its
 * skills. Each test arranges the field, and choice() then sets the mode, lists the moves, picks
 * the best action and turns it into a short sentence to compare. Choosing can itself rewrite the
 * hero's mode and the unit he follows, so several tests read those fields afterwards. Units moved,
 * hidden or wounded stay so for the rest of a test, and each expectation depends on the steps
 * before it.
 */
#include "RulesFixture.h"
#include "model/unit/AutoRun.h"

namespace {

/// The hero walks 4 from (0, 7). Enemy 20 stands in its reach on (0, 4), enemy 22 far off on (7, 0).
class Choice : public RulesFixture {
protected:
    // A strike of 100 kills nobody with more hit points than that, so choices turn on position
    // unless a test wounds a unit. The hero's 1000 hit points keep him clear of the rules for the
    // badly hurt.
    Choice() {
        AutoRun::auto_run = 1;
        clearField();
        place(hero, 0, 7);
        setHp(hero, 1000, 1000);
        arm(hero, 100);
        arm(addUnit(20, 2, 0, 4), 10);
        arm(addUnit(22, 2, 7, 0), 10);
    }
    /// Such as "(0, 5) strikes 20".
    std::string choice(int mode) {
        hero.aiMode = static_cast<int16_t>(mode);
        // The moves must be listed afresh on each call, since the choice refers to them by index
        // and the field may have changed.
        ai.GenerateMoveList(&hero);
        ai.GenerateMostGain();
        const ActionGain& action = *ai.mostGain;
        if (action.moveIndex == ActionGain::kNone) return "nothing";
        const DPoint cell = MoveList::movePath(action.moveIndex)->end();
        // The action carries its own starting cell, which must agree with the end of the path it
        // points to.
        EXPECT_EQ(cell, (DPoint{action.fromX, action.fromY}));
        const HistoryActor* target = action.firstUnit();
        return testing::PrintToString(cell) +
               (target ? (action.skill ? " casts on " : " strikes ") + std::to_string(target->actorId) : "");
    }
    void aimAt(int x, int y) {
        hero.aiPointX = static_cast<int16_t>(x);
        hero.aiPointY = static_cast<int16_t>(y);
    }
    void addShelters() {
        // Gives the fighter a cost of 1 on all 23 terrains, so that a shelter is picked for its
        // worth and not for a cheaper walk.
        tables.dic_jobWalk.resize(1, 23);
        for (int terrain = 0; terrain < 23; ++terrain) tables.dic_jobWalk.set(kFighter, terrain, 1);
    }
};

TEST_F(Choice, WaitingAndHoldingUnitsActOnlyOnWhatTheyReach) {
    EXPECT_EQ(choice(AiModes::Wait), "(0, 5) strikes 20");
    EXPECT_EQ(choice(AiModes::Hold), "nothing");
    EXPECT_EQ(choice(8), "nothing");
    place(foe, 1, 7);
    // Unit 20 now stands beside the hero, so he can strike without leaving his cell.
    EXPECT_EQ(choice(AiModes::Hold), "(0, 7) strikes 20");
    foe.hidden = 1;
    EXPECT_EQ(choice(AiModes::Wait), "nothing");
}

TEST_F(Choice, AnAdvancingUnitTakesTheShortestWalkToTheNearestOpponentInSight) {
    EXPECT_EQ(choice(AiModes::Advance), "(0, 5) strikes 20");
    place(foe, 0, 0);
    EXPECT_EQ(choice(AiModes::Advance), "(0, 3)");
    for (int x = 0; x < 6; ++x) setTerrain(x, 5, kWater);
    // The water leaves a gap at columns 6 and 7. Four steps towards it end on (3, 6), which is
    // three to the right and one up.
    EXPECT_EQ(choice(AiModes::Advance), "(3, 6)") << "round the river";
    addUnit(1, 0, 3, 6);
    // A friend now stands on (3, 6), so the walk ends on another cell four steps along an equally
    // short way.
    EXPECT_EQ(choice(AiModes::Advance), "(4, 7)");
    setTerrain(6, 5, kWater), setTerrain(7, 5, kWater);
    EXPECT_EQ(choice(AiModes::Advance), "nothing") << "no way";
    state.mapGrid.assign(64, kPlain);
    // The nearer choice is blotted out by its shadow, so the hero turns to 22, which is seven
    // cells away along the bottom row.
    foe.shadowState = 1;
    place(unit(22), 7, 7);
    EXPECT_EQ(choice(AiModes::Advance), "(4, 7)");
    unit(22).hidden = 1;
    EXPECT_EQ(choice(AiModes::Advance), "nothing");
}

TEST_F(Choice, AHunterPrefersItsPreyButTakesWhatItMeets) {
    hero.followUnitId = 22;
    setHp(foe, 50, 1000);
    // The prey is out of reach, so the hunter settles for 20, whose 50 hit points also make it a
    // kill.
    EXPECT_EQ(choice(AiModes::Hunt), "(0, 5) strikes 20");
    place(unit(22), 5, 7);
    // The prey is preferred even though striking 20 would kill and striking 22 would not.
    EXPECT_EQ(choice(AiModes::Hunt), "(4, 7) strikes 22");
    place(unit(22), 7, 7), place(foe, 0, 0);
    EXPECT_EQ(choice(AiModes::Hunt), "(4, 7)");
    unit(22).hidden = 1;
    EXPECT_EQ(choice(AiModes::Hunt), "(0, 3)");
    // Losing the prey turns the order into an advance for good. The unary plus promotes the narrow
    // fields to int, so that both pairs have one type.
    EXPECT_EQ(std::pair(+hero.aiMode, +hero.followUnitId), std::pair(+AiModes::Advance, 0));
}

TEST_F(Choice, AProvokedUnitIgnoresEverybodyElse) {
    hero.controllerId = 22;
    place(unit(22), 7, 7);
    // Unit 20 is within reach, yet the hero walks four cells towards the one who provoked him.
    EXPECT_EQ(choice(AiModes::Provoked), "(4, 7)");
    place(unit(22), 5, 7);
    EXPECT_EQ(choice(AiModes::Provoked), "(4, 7) strikes 22");
    unit(22).hidden = 1;
    EXPECT_EQ(choice(AiModes::Provoked), "(0, 5) strikes 20");
    // When the provoker can no longer be seen, the hold over the hero is dissolved and he strikes
    // 20 again.
    EXPECT_EQ(std::pair(+hero.aiMode, hero.controllerId), std::pair(+AiModes::Advance, -1));
}

TEST_F(Choice, AMarchingUnitFightsOnItsWay) {
    aimAt(7, 7);
    EXPECT_EQ(choice(AiModes::March), "(0, 5) strikes 20");
    foe.hidden = 1;
    EXPECT_EQ(choice(AiModes::March), "(4, 7)");
    // A point outside the map ends on the corner (0, 7), where the hero already stands. That is a
    // choice of his own cell, not the absence of one.
    aimAt(-3, 99);
    EXPECT_EQ(choice(AiModes::March), "(0, 7)");
}

TEST_F(Choice, AnEscortActsOnlyFromBesideItsLeader) {
    hero.followUnitId = addUnit(1, 0, 3, 7).actorId;
    // From (2, 7) he can strike nobody, but he passes up 20, because (0, 5) is not beside the
    // leader on (3, 7).
    EXPECT_EQ(choice(AiModes::Escort), "(2, 7)");
    place(foe, 2, 6);
    EXPECT_EQ(choice(AiModes::Escort), "(2, 7) strikes 20");
    // No unit bears this number, so the order falls back to holding.
    hero.followUnitId = 33;
    EXPECT_EQ(choice(AiModes::Escort), "nothing");
    EXPECT_EQ(hero.aiMode, AiModes::Hold);
}

TEST_F(Choice, AWithdrawingUnitOnlyHealsItselfAndHoldsWhenItIsThere) {
    teachHeal(100, kTwoAway);
    aimAt(0, 5);
    EXPECT_EQ(choice(AiModes::Withdraw), "(0, 5)");
    setHp(hero, 500, 1000);
    EXPECT_EQ(choice(AiModes::Withdraw), "(0, 5) casts on 0");
    // The heal is aimed at the cell where he will stand, not at (0, 7), which he is about to
    // leave.
    EXPECT_EQ((DPoint{ai.mostGain->targetX, ai.mostGain->targetY}), (DPoint{0, 5}));
    putOn(hero, States::Silenced);
    EXPECT_EQ(choice(AiModes::Withdraw), "(0, 5)");
    // Once he stands on the goal the order becomes a hold, and a hold may strike the neighbour he
    // ignored on the way.
    place(hero, 0, 5);
    EXPECT_EQ(choice(AiModes::Withdraw), "(0, 5) strikes 20");
    EXPECT_EQ(hero.aiMode, AiModes::Hold);
}

TEST_F(Choice, ABadlyHurtUnitFleesToTheBestFreeShelter) {
    addShelters();
    foe.hidden = 1;
    setTerrain(1, 7, 18), setTerrain(2, 7, 20), setTerrain(3, 7, 21);
    EXPECT_EQ(choice(AiModes::Advance), "(0, 3)");
    // Below a tenth of his hit points shelter goes before the advance. Terrain 20 is taken over
    // 18, and 21 is not picked even when 20 is occupied.
    setHp(hero, 99, 1000);
    EXPECT_EQ(choice(AiModes::Advance), "(2, 7)");
    addUnit(1, 0, 2, 7);
    EXPECT_EQ(choice(AiModes::Advance), "(1, 7)");
}

TEST_F(Choice, WhatKeepsItFromAStrongerSkill) {
    SkillAttr& skill = teach({.power = 300});
    const int skillId = skill.skillIndex + 1;
    EXPECT_EQ(choice(AiModes::Wait), "(0, 5) casts on 20");
    const std::function<void()> obstacles[] = {
        [&] { putOn(hero, States::Silenced); },
        [&] { give(hero, Traits::NoSkills); },
        [&] { skill.mpConsume = 999; },
        [&] { skill.seid = SkillKinds::HpIntoMp; },
        [&] { skill.seid = SkillKinds::Provoke, hero.controlledUnits = {22}; },
        [&] {
            hero.copiedSkills[skillId] = {skillId, 1, true};
        },
    };
    // Each obstacle alone must turn the cast into a strike, so hero and skill are put back after
    // every round. The skill is a reference, hence the assignment restores the taught entry
    // itself.
    const HistoryActor freshHero = hero;
    const SkillAttr freshSkill = skill;
    for (const auto& obstacle : obstacles) {
        obstacle();
        // The pointer difference is the index of the obstacle that failed.
        EXPECT_EQ(choice(AiModes::Wait), "(0, 5) strikes 20") << &obstacle - obstacles;
        hero = freshHero;
        skill = freshSkill;
    }
    putOn(hero, States::Trance);
    EXPECT_EQ(choice(AiModes::Wait), "nothing");
}

TEST_F(Choice, CopiedAndGrantedSkillsCountAndSomeAreNotForEnemies) {
    SkillAttr& skill = teach({.power = 300});
    const int skillId = skill.skillIndex + 1;
    hero.curSkillLevels.clear();
    hero.traitSkills = {skillId};
    EXPECT_EQ(choice(AiModes::Wait), "(0, 5) casts on 20");
    EXPECT_FALSE(hero.getIsCopySkill());
    hero.traitSkills.clear();
    // The last field is false here, which leaves the copy usable; the same entry with true is one
    // of the obstacles in the test above.
    hero.copiedSkills[skillId] = {skillId, 1, false};
    EXPECT_EQ(choice(AiModes::Wait), "(0, 5) casts on 20");
    EXPECT_TRUE(hero.getIsCopySkill());

    foe.curSkillLevels[skillId] = 1;
    for (const int limit : {0, 1}) {
        skill.bossLimit = limit;
        ai.GenerateMoveList(&foe);
        ai.GenerateMostGain();
        // With the limit at 1 the enemy must do without the skill, with 0 it uses it.
        EXPECT_EQ(ai.mostGain->skill == nullptr, limit == 1);
    }
}

TEST_F(Choice, AConfusedUnitStrikesOnlyWhereItHasNoSkillToWeigh) {
    putOn(hero, States::Confused);
    EXPECT_EQ(choice(AiModes::Wait), "(0, 5) strikes 20");
    teach({.power = 1});
    // A power of 1 would lose to a strike of 100 if the two were compared, so the cast shows that
    // the strike was not weighed.
    EXPECT_EQ(choice(AiModes::Wait), "(0, 5) casts on 20");
}

TEST_F(Choice, SkillsThatReachTheWholeFieldAreWeighedToo) {
    setHp(unit(22), 200, 1000);
    teach({.range = kWholeMap, .power = 200});
    // The skill takes exactly the 200 hit points of 22, and that kill draws the cast past the
    // nearer 20 without a step.
    EXPECT_EQ(choice(AiModes::Wait), "(0, 7) casts on 22");
    teach({.range = addCampRange(), .power = 200});
    EXPECT_EQ(choice(AiModes::Wait), "(0, 7) casts on 20");
    EXPECT_EQ(hits(*ai.mostGain), (Hits{{20, -200}, {22, -200}}));
}

TEST_F(Choice, ItsReachDependsOnWhetherItHasMoved) {
    give(hero, 840, {kTwoAway + 1});
    place(foe, 0, 5);
    EXPECT_EQ(choice(AiModes::Wait), "(0, 7) strikes 20");
    place(foe, 0, 4);
    // He could strike from two cells away at (0, 6), but the longer reach is gone once he has
    // moved, so he goes right up to 20.
    EXPECT_EQ(choice(AiModes::Wait), "(0, 5) strikes 20");
}

TEST_F(Choice, ItStrikesFromWhereItsPartnerLendsItPower) {
    // The fixed damage gives way to a computed one, so that the partner's power can change what a
    // strike is worth. Cell (1, 4) touches both the enemy and the partner.
    hero.fixedAttackDamage = 0;
    tables.dic_fits.add({.heroes = {1, 2}, .fits = 1, .atkid = kBeside + 1});
    hero.doubleSeidIds = {0};
    addUnit(1, 0, 2, 4).setActorIdAttribute("GOODS_ADD_POWER", 200);
    EXPECT_EQ(choice(AiModes::Wait), "(1, 4) strikes 20");
}

TEST_F(Choice, BreakingAFormationPassesOverThoseStruckAndThoseFallenAndStopsOnNobodysCell) {
    addUnit(23, 2, 3, 7, 0);
    addUnit(24, 2, 2, 5);
    ai.GenerateMoveList(&hero);
    ai.GeneratePoZhenAttackMostGain({20});
    // Unit 20 is on the list of those struck and 23 has no hit points left, so 24 remains.
    EXPECT_EQ(ai.mostGain->firstUnit(), &unit(24));
    addUnit(25, 2, 0, 3);
    // Unit 25 can be struck from (0, 4) alone within four steps, and 20 stands there. Passing
    // through a unit does not allow stopping on it.
    hero.passThroughUnits = 1;  // but it can't strike 25 from the cell of 20
    ai.GenerateMoveList(&hero);
    ai.GeneratePoZhenAttackMostGain({20, 24});
    EXPECT_EQ(ai.mostGain->moveIndex, ActionGain::kNone);
}

}  // namespace

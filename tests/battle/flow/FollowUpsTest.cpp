// What follows an action, in which order, and when the unit may act again.
#include "battle/flow/FlowFixture.h"
#include "model/wars/WinConditionTool.h"

namespace {

// Adds what the cases compare and prepare: the cells of both opponents, and a unit with 1 HP left,
// which a blow of kBlow kills.
class FollowUpsTest : public FlowFixture {
protected:
    using Places = std::pair<DPoint, DPoint>;  // of the hero and the foe
    Places places() const { return {standingCell(hero), standingCell(foe)}; }
    void weaken(HistoryActor& unit) { setHp(unit, 1, 1000); }
};

// Each case equips the two on a fresh field, lets the hero attack once and compares the blows in
// the order in which playOn tells them.
TEST_F(FollowUpsTest, TheAttackersBlowsComeBeforeTheAnswers) {
    forEach<std::string>(
        {
            {"a counter", [] {}, "0>20 20>0"},
            {"none when stunned", [&] { putOn(foe, States::Stunned); }, "0>20"},
            {"none when killed", [&] { weaken(foe); }, "0>20"},
            {"double strike", [&] { hero.twiceAttackSure = 100; }, "0>20 0>20 20>0"},
            {"split strike", [&] { give(hero, Traits::SplitStrike, {100}); }, "0>20 0>20 20>0"},
            {"neither of them at a body",
             [&] { hero.twiceAttackSure = 100, give(hero, Traits::SplitStrike, {100}), weaken(foe); },
             "0>20"},
            {"flurry",
             [&] {
                 // The 2 are blows on top of the first, so three come before the counter.
                 give(hero, Traits::Flurry, {100, 2});
             },
             "0>20 0>20 0>20 20>0"},
            {"second counter", [&] { foe.counterTwiceChance = 100; }, "0>20 20>0 20>0"},
            {"extra counter", [&] { give(foe, Traits::ExtraCounter, {100}); }, "0>20 20>0 20>0"},
            {"no second counter at the fallen", [&] { foe.counterTwiceChance = 100, weaken(hero); },
             "0>20 20>0"},
            {"riposte", [&] { give(hero, Traits::Riposte, {100}); }, "0>20 20>0 0>20"},
            {"first strike", [&] { foe.preemptChance = 100; }, "20>0 0>20"},
            {"first strike, and one counter however many it would be",
             [&] {
                 // After a first strike the hero's own blow is the counter. Neither the second
                 // counter nor the extra one may multiply it.
                 foe.preemptChance = hero.counterTwiceChance = 100;
                 give(hero, Traits::ExtraCounter, {100});
             },
             "20>0 0>20"},
            {"first strike that kills", [&] { foe.preemptChance = 100, weaken(hero); }, "20>0"},
            {"first strike, doubled", [&] { foe.preemptChance = foe.twiceAttackSure = 100; },
             "20>0 20>0 0>20"},
            {"too quick for it", [&] { foe.preemptChance = 100, give(hero, Traits::NeverPreempted); },
             "0>20 20>0"},
            {"revenge", [&] { give(foe, Traits::Revenge), weaken(foe); }, "0>20 20>0"},
            {"a retaliation, told as the third blow, isn't split",
             [&] {
                 // The hero's split blow gives the first two entries and the foe's split counter
                 // the last two. The third is the foe's retaliation: playOn names the actor of the
                 // current rolls, and these are still the hero's. A split retaliation would add a
                 // fourth 0>20.
                 for (HistoryActor* const unit : {&hero, &foe}) give(*unit, Traits::SplitStrike, {100});
                 give(foe, Traits::Retaliation, {2});
             },
             "0>20 0>20 0>20 20>0 20>0"},
            {"no riposte at whom the retaliation has felled",
             [&] {
                 give(hero, Traits::Retaliation, {2}), give(hero, Traits::Riposte, {100});
                 // Of 11 HP the first blow leaves 1. The hero's retaliation, told as the second
                 // 20>0, takes that, so nobody is left for the riposte.
                 setHp(foe, kBlow + 1, 1000);
             },
             "0>20 20>0 20>0"},
            {"retaliation is for the living", [&] { give(foe, Traits::Retaliation, {2}), weaken(foe); },
             "0>20"},
            {"a skill instead of the counter",
             [&] {
                 // Traits name a skill by its index plus one, which numberOf gives.
                 give(foe, Traits::SkillStrikeBack, {100, numberOf(teach({}))});
             },
             "0>20 20*0"},
            {"but not when silenced",
             [&] {
                 give(foe, Traits::SkillStrikeBack, {100, numberOf(teach({}))});
                 // Silence bars the skill but not the answer: an ordinary counter takes its place.
                 putOn(foe, States::Silenced);
             },
             "0>20 20>0"},
            {"the fallen blows up",
             [&] { give(foe, Traits::DeathCast, {numberOf(teach({.area = kAround}))}), weaken(foe); },
             "0>20 20*0"},
        },
        [&] { return attack(); });
}

TEST_F(FollowUpsTest, BlowsRunOnToOtherOpponents) {
    // Unit 22 stands to the right of the hero, and 23 stands behind it, opposite the foe. Their HP
    // differ so that the healthiest is unambiguous.
    const auto rightAndBehind = [&] { fighter(22, 2, {4, 3}, 500), fighter(23, 2, {3, 4}, 900); };
    forEach<std::string>(
        {
            {"sweep, as far as its number", [&] { rightAndBehind(), give(hero, Traits::Sweep, {2}); },
             "0>20 20>0 0>22 22>0"},
            {"everybody but the marked", [&] { rightAndBehind(), hero.markTargetFlag = 1; },
             "0>20 20>0 0>22 22>0 0>23 23>0"},
            {"nobody behind", [&] { rightAndBehind(), give(hero, Traits::FrontSweep, {3}); },
             "0>20 20>0 0>22"},
            {"after a kill, until one survives",
             [&] {
                 // The foe falls and the run goes on to 22, which survives with 490 HP. That ends
                 // it before 23, although the limit isn't reached.
                 rightAndBehind(), weaken(foe), give(hero, Traits::AttackAfterKill, {100, 3});
             },
             "0>20 0>22 22>0"},
            {"after a kill, up to its limit",
             [&] {
                 // Both would fall, so only the limit of 1 further blow keeps the hero from going
                 // on to 23.
                 rightAndBehind(), weaken(foe), weaken(unit(22));
                 give(hero, Traits::AttackAfterKill, {100, 1});
             },
             "0>20 0>22"},
            {"execution of the healthiest",
             [&] {
                 // With 900 HP against 500, unit 23 is chosen over 22. It is stunned so that no
                 // counter follows.
                 rightAndBehind(), weaken(foe), putOn(unit(23), States::Stunned);
                 give(hero, Traits::Execution, {10});
             },
             "0>20 0>23"},
            {"one execution, though its second half sweeps over the first body",
             [&] {
                 rightAndBehind(), weaken(foe), putOn(unit(23), States::Stunned);
                 // The area also covers the cell two above the aimed one. A blow at 23 on (3, 4)
                 // thus hits (3, 2) as well, where the foe's body lies. That body mustn't count as
                 // a new kill and set off another execution.
                 hero.hitAreaOverride = static_cast<uint8_t>(addArea({{0, 0}, {0, -2}}));
                 for (const int trait : {Traits::Execution, Traits::SplitStrike}) give(hero, trait, {100});
             },
             "0>20 0>23 0>23"},
            {"chain, never back",
             [&] {
                 // The foe on (3, 2) and these two form a diagonal, each next to the one before.
                 // After 23 the chain ends rather than return to 22 or 20.
                 fighter(22, 2, {4, 1}), fighter(23, 2, {5, 0});
                 give(hero, Traits::ChainStrikes, {5, kAround + 1});
             },
             "0>20 0>22 0>23"},
        },
        [&] { return attack(); });
    // This check runs outside forEach, so the field has to be reset by hand.
    startAfresh();
    rightAndBehind();
    // The skill is followed by a blow at each of the three opponents, and none of them counters.
    EXPECT_EQ(attack(&teach({.kind = SkillKinds::Shadow})), "0*20 0>20 0>22 0>23") << "from the shadow";
}

TEST_F(FollowUpsTest, ComradesJoinInFromTheLastToTheFirst) {
    const auto guards = [&] {
        // Both guards stand beside the foe. This one is `comrade` in the cases below, and unit 10
        // is `ally`; 10 strikes first.
        give(fighter(1, 0, {4, 2}), Traits::GuardStrike, {100, 1});
        give(fighter(10, 1, {2, 2}), Traits::GuardStrike, {100, 1});
    };
    // The caster's skill is a plain one, so the cell decides whether the foe is in range: (3, 1)
    // is next to it, (3, 0) is two away.
    const auto supporter = [&](DPoint cell) {
        give(fighter(2, 0, cell), Traits::SupportCast, {0, numberOf(teach({})), 1});
    };
    forEach<std::string>(
        {
            {"guards", guards, "0>20 20>0 10>20 1>20"},
            {"one has struck already", [&] { guards(), ally.guardStrikes = 1; }, "0>20 20>0 1>20"},
            {"one sleeps", [&] { guards(), putOn(comrade, States::Asleep); }, "0>20 20>0 10>20"},
            {"the first kills", [&] { guards(), arm(ally, 5000); }, "0>20 20>0 10>20"},
            {"somebody dies for the target",
             [&] {
                 // Unit 22 dies in place of the foe, which therefore still counters with its 1 HP.
                 // Guard 10 then kills it, and guard 1 has no target left.
                 guards(), weaken(foe), weaken(fighter(22, 2, {3, 1}));
                 give(unit(22), Traits::Bodyguard, {100, 1, 1});
             },
             "0>20 20>0 10>20"},
            {"not after a first strike", [&] { guards(), foe.preemptChance = 100; }, "20>0 0>20"},
            {"casts after blows",
             [&] {
                 // The supporter's cast comes after both guards, whatever the order in which the
                 // units were added.
                 guards(), supporter({3, 1});
             },
             "0>20 20>0 10>20 1>20 2*20"},
            {"a caster out of range",
             [&] {
                 supporter({3, 0});
             },
             "0>20 20>0"},
            {"a provoked caster",
             [&] {
                 supporter({3, 1}), putOn(unit(2), States::Provoked);
             },
             "0>20 20>0"},
        },
        [&] { return attack(); });
}

// The heal is aimed at unit 1 on (4, 3), a comrade. A supporter whose skill hits no opponent there
// must neither cast nor use up one of its casts.
TEST_F(FollowUpsTest, SupportersOfAHealCostNothingWhenTheyFindNobody) {
    SkillAttr& heal = teachHeal(50);
    const struct {
        const char* name;
        SkillAttr& skill;
        DPoint cell;
        // The blast around (4, 3) reaches the foe diagonally on (3, 2), so it is the one case with
        // a second entry.
        std::string played;
    } cases[] = {{"a bolt", teach({}), {4, 4}, "0*1"},
                 {"a charge", teach({.range = kTwoAway, .area = addShape(AreaCodes::Charge)}), {4, 5}, "0*1"},
                 {"a blast that reaches the foe", teach({.area = kAround}), {4, 4}, "0*1 2*20"}};
    for (const auto& [name, skill, cell, played] : cases) {
        SCOPED_TRACE(name);
        startAfresh();
        fighter(1, 0, {4, 3}, 500);
        give(fighter(2, 0, cell), Traits::SupportCast, {0, numberOf(skill), 1});
        controler->ai.GenerateMoveList(&hero);
        controler->ai.GenerateSkillGainList(&heal, 0);
        // This call also makes the heal the chosen action, which ActorDoAction then carries out.
        ASSERT_TRUE(controler->getSingleGain(4, 3, true));
        controler->ActorDoAction();
        EXPECT_EQ(playOn(), played);
        // The count rises only where a cast was played.
        EXPECT_EQ(unit(2).supportCasts, played == "0*1" ? 0 : 1);
        EXPECT_TRUE(hasFinished(hero));
    }
}

// The foe falls to the first strike and is hit again by the second. The kill stacks, the win
// condition and the extra action must see one death.
TEST_F(FollowUpsTest, AStrikeAtTheFallenIsNoOtherDeath) {
    WinConditionTool& conditions = *WinConditionTool::getInstance();
    tables.net_war_conditions.assign(
        {{.warId = state.battleWarId, .type = 111, .values = {1, 2}, .describe = ""}});
    // Comes after the table is filled, so that the new condition is taken in.
    conditions.InitBattleCondition();
    hero.twiceAttackSure = 100;
    // The blow at (3, 2) also covers (3, 1). Unit 22 survives there, which is why the second
    // strike still takes place and passes over the body.
    hero.hitAreaOverride = static_cast<uint8_t>(addArea({{0, 0}, {0, -1}}));
    fighter(22, 2, {3, 1});  // for whom the second strike comes
    hero.extraActionsOnKill = 1;
    // Extra damage gives the second strike something to inflict on the body, which mustn't count
    // as another kill.
    give(hero, Traits::TrueDamage, {5, SkillTypes::kAny});
    give(hero, Traits::KillStacks, {10, 9});
    weaken(foe);
    EXPECT_EQ(attack(), "0>20 0>20");
    EXPECT_EQ(hero.seidCounters[Traits::KillStacks], 1);
    EXPECT_FALSE(conditions.ReachConditionResult(true).at(0)) << "two kills in a round";
    EXPECT_FALSE(hasFinished(hero)) << "it acts again after the kill";
}

TEST_F(FollowUpsTest, SkillsRepeatThemselves) {
    SkillAttr& bolt = teach({});
    forEach<std::string>(
        {
            {"once", [] {}, "0*20"},
            {"second cast",
             [&] {
                 give(hero, Traits::SecondCast, {50, 100});
             },
             "0*20 0*20"},
            {"two more",
             [&] {
                 // Two repeats on top of the first cast make three. The case after this shows that
                 // a dead target ends them at once.
                 give(hero, Traits::RepeatedCast, {2, 50, 100});
             },
             "0*20 0*20 0*20"},
            {"not at the fallen",
             [&] {
                 give(hero, Traits::RepeatedCast, {2, 50, 100}), weaken(foe);
             },
             "0*20"},
        },
        [&] { return attack(&bolt); });
}

// The foe's answer falls among the hero's casts and mustn't end the series or replace it.
TEST_F(FollowUpsTest, ACastThatIsAnsweredIsStillRepeated) {
    SkillAttr &bolt = teach({}), &answer = teach({.power = 7});
    give(hero, Traits::RepeatedCast, {2, 50, 100});
    give(foe, Traits::SkillStrikeBack, {100, numberOf(answer), 100});
    attack(&bolt);
    // A single answer of 7 for the whole series, while the foe takes the full 100 from each of
    // three casts.
    EXPECT_EQ(currentHp(hero), 1000 - 7);
    EXPECT_EQ(currentHp(foe), 1000 - 3 * 100);
}

// Measures the hero's loss with the retaliation and then without it on a fresh field. The second
// run gives the cost of the counter alone, so the first must be dearer by exactly one kBlow. If
// the retaliation replaced the counter, the difference would be missing.
TEST_F(FollowUpsTest, ARetaliationLeavesTheCounterToCome) {
    give(foe, Traits::Retaliation, {2});
    attack();
    const int lost = 1000 - currentHp(hero);
    startAfresh();
    attack();
    EXPECT_EQ(lost, 1000 - currentHp(hero) + kBlow);
}

TEST_F(FollowUpsTest, BlowsPushAsFarAsThereIsRoom) {
    const auto pushes = [&] { give(hero, Traits::PushBack); };
    // The pairs name the hero's cell first and the foe's second; the start is (3, 3) against (3,
    // 2).
    const Places unmoved{{3, 3}, {3, 2}};
    forEach<Places>(
        {
            {"two cells", pushes, {{3, 3}, {3, 0}}},
            {"up to a unit",
             [&] {
                 // Unit 22 holds the second cell of the push, so the foe stops after the first, on
                 // (3, 1).
                 pushes(), fighter(22, 2, {3, 0});
             },
             {{3, 3}, {3, 1}}},
            {"not over water", [&] { pushes(), setTerrain(3, 1, kWater); }, unmoved},
            {"it stands firm", [&] { pushes(), give(foe, Traits::StandsFirm, {1}); }, unmoved},
            {"the counter pushes", [&] { give(foe, Traits::PushBack); }, {{3, 5}, {3, 2}}},
            {"assault", [&] { hero.assaultSeid = addTrait(116, {0}); }, {{3, 3}, {3, 1}}},
            {"a job that it spares",
             [&] {
                 // The spared job is given as its number plus one.
                 hero.assaultSeid = addTrait(116, {0, kFighter + 1});
             },
             unmoved},
            {"step back", [&] { hero.firstHitBonusSeid = addTrait(411, {0}); }, {{3, 4}, {3, 3}}},
        },
        [&] { return attack(), places(); });
}

TEST_F(FollowUpsTest, APushThatFindsNoCellMovesNobody) {
    // Goes through the four fields by pointer to member and sets each alone, so that the push is
    // certain and doesn't depend on a trait or on luck.
    for (int RollRecord::*push : {&RollRecord::stepBackState, &RollRecord::assaultCount,
                                  &RollRecord::firstAssault2, &RollRecord::firstAssault3}) {
        startAfresh();
        // This unit blocks the cell behind the foe and the next one the cell behind the hero, so
        // there is no room in either direction.
        fighter(22, 2, {3, 1});
        fighter(1, 0, {3, 4});
        controler->ai.*push = 1;
        EXPECT_EQ(attack(), "0>20 20>0");
        EXPECT_EQ(places(), (Places{{3, 3}, {3, 2}}));
    }
}

// The hero strikes 20 and 22 on its way, leaves 23 alone and must end on its own cell with the
// follow-up flag cleared. Nobody counters.
TEST_F(FollowUpsTest, ABreakthroughPassesItsTargetsAndReturns) {
    give(hero, Traits::Breakthrough, {2});
    fighter(22, 2, {4, 1});
    fighter(23, 2, {6, 1});
    EXPECT_EQ(attack(), "0>20 0>22");
    EXPECT_EQ(standingCell(hero), (DPoint{3, 3}));
    EXPECT_FALSE(hero.inFollowUpAttack);
}

TEST_F(FollowUpsTest, AFormationBreakRidesOnUnhinderedAndHandsBackToThePlayer) {
    give(hero, Traits::FormationBreak, {0, 2});
    // An interceptor with strikes to spare. Its count must still be 0 afterwards, since the ride
    // isn't a walk that can be stopped.
    give(fighter(22, 2, {6, 3}), Traits::Intercept, {9});
    fighter(23, 2, {7, 6});
    fighter(24, 2, {4, 7});
    EXPECT_EQ(attack(), "0>20 20>0 0>22 22>0 0>24 24>0");
    EXPECT_EQ(unit(22).interceptCount, 0);
    // The ride must not leave the automatic play switched on, or the player would lose control of
    // the next unit.
    EXPECT_EQ(AutoRun::auto_run, 0);
    EXPECT_TRUE(hasFinished(hero) && !hero.inFollowUpAttack);
}

TEST_F(FollowUpsTest, WhoFleesTakesNothingOfTheAttackersOwnPartAlong) {
    give(foe, Traits::Flight);
    aimAtFoe();
    controler->ai.mostGain->canCounter = false;
    controler->ActorDoAction();
    // Set once the action has begun, as a loss on the attacker's own side. The foe that flees must
    // bear only its own 10 and end at 990, not 690.
    controler->ai.mostGain->actorHpChange = -300;
    playOn();
    // The larger of the two coordinate differences exceeds 1, so the foe is no longer next to the
    // hero, not even diagonally.
    EXPECT_GT(std::max(std::abs(foe.cell_x - 3), std::abs(foe.cell_y - 3)), 1);
    EXPECT_EQ(currentHp(foe), 1000 - kBlow);
}

TEST_F(FollowUpsTest, AnUnansweredFirstStrikeDoesntReachIntoTheNextAction) {
    foe.preemptChance = 100;
    aimAtFoe();
    controler->ActorDoAction();
    // Keeps the hero from answering, so the first strike is left open when this action ends.
    controler->ai.mostGain->canCounter = false;
    playOn();

    foe.preemptChance = 0;
    // The field isn't reset here on purpose of the check: a first strike left over from before
    // would change the counters or the sweep that follow.
    fighter(22, 2, {4, 3});
    give(hero, Traits::Sweep, {2});
    EXPECT_EQ(attack(), "0>20 20>0 0>22 22>0");
}

TEST_F(FollowUpsTest, OnlyThePlayerChoosesTheTargetsOfASkillThatAttacksAgain) {
    SkillAttr& onslaught = teach({.kind = SkillKinds::AttacksAgain});
    attack(&onslaught);
    // The player is asked for a target twice after the skill, and each blow is an ordinary one
    // that can be countered.
    for (int again = 0; again < 2; ++again) {
        ASSERT_EQ(controler->state, ControlerState::ChooseTarget);
        ASSERT_TRUE(controler->getSingleGain(3, 2, true));
        controler->ActorDoAction();
        EXPECT_EQ(playOn(), "0>20 20>0");
    }
    EXPECT_TRUE(hasFinished(hero));

    startAfresh();
    // Must come after startAfresh, which sets it back to 0. With it on, playOn runs through to the
    // event checks without stopping for a target.
    AutoRun::auto_run = 1;
    attack(&onslaught);
    EXPECT_EQ(controler->state, ControlerState::EventChecks);
    EXPECT_TRUE(hasFinished(hero) && controler->ai.actAgainCount == 0);
}

// --- Interception

TEST_F(FollowUpsTest, AnInterceptorStopsTheWalkAndTheBlowAfterIt) {
    using Stop = std::pair<std::string, DPoint>;
    // The hero walks from (3, 6) to (3, 3) and passes (3, 5) on its first step. The limit is how
    // often this unit may intercept.
    const auto watcher = [&](int limit) -> HistoryActor& {
        HistoryActor& unit = fighter(21, 2, {5, 5});  // an archer, which reaches (3, 5)
        give(unit, Traits::Intercept, {limit});
        return unit;
    };
    // When stopped, the hero stays on (3, 5) and its planned blow at the foe is dropped.
    const Stop arrived{"0>20 20>0", {3, 3}}, stopped{"21>0", {3, 5}};
    forEach<Stop>(
        {
            {"in its reach", [&] { watcher(1); }, stopped},
            {"its limit is spent", [&] { watcher(1).interceptCount = 1; }, arrived},
            {"vigilance raises it", [&] { putOn(watcher(0), States::Vigilant, 0, 1); }, stopped},
            {"not on the field", [&] { watcher(1).hidden = 1; }, arrived},
            {"not on a comrade's cell",
             [&] {
                 // A walk can't be cut short on a cell that somebody holds, so the hero walks on
                 // although it is in reach.
                 watcher(1), fighter(1, 0, {3, 5});
             },
             arrived},
        },
        [&] {
            place(hero, 3, 6);
            const std::string played = walkAndAttack({3, 3});
            // A stopped walk uses up the turn as much as a finished one.
            EXPECT_TRUE(hasFinished(hero));
            return Stop{played, standingCell(hero)};
        });
}

TEST_F(FollowUpsTest, AWalkThatIsCutShortMayLeaveAUnitItsTurn) {
    give(fighter(21, 2, {5, 5}), Traits::Intercept, {1});
    place(hero, 3, 6);
    // Leaves the hero its turn after the first walk is cut. The second walk gets through because
    // the interceptor's limit of 1 is spent by then.
    hero.actsAfterCutWalk = 1;
    EXPECT_EQ(walkAndAttack({3, 3}), "21>0");
    EXPECT_FALSE(hasFinished(hero));
    EXPECT_EQ(walkAndAttack({3, 3}), "0>20 20>0");
    EXPECT_TRUE(hasFinished(hero));
}

// --- The end of the action

TEST_F(FollowUpsTest, AUnitActsAgainAsOftenAsItsReasonsAllow) {
    SkillAttr& free = teach({});
    free.noCost = 1;
    // What the unit does in each of its turns; when empty, the loop below lets it make a plain
    // attack.
    std::function<void()> act;
    // Sets the foe back to 1 HP before each attack, so that every action of the case is a kill.
    const auto kills = [&] { act = [&] { weaken(foe), attack(); }; };
    const auto twoActions = [&] { hero.setActorIdAttribute("ACTOR_TWICE_ACTOIN", 1); };
    const auto stands = [&] {
        aimAtFoe(&free);  // an earlier action mustn't count
        controler->SelectAction(ActionChoice::Stand);
    };
    forEach<int>(
        {
            {"no reason", [] {}, 1},
            {"a gift for walks that are cut short", [&] { hero.actsAfterCutWalk = 1; }, 1},
            {"two actions", twoActions, 2},
            {"a chance of two actions",
             [&] {
                 addMergeRule(Traits::MayActTwice, 1);
                 hero.addSpecialEffect(addTrait(Traits::MayActTwice, {100}));
             },
             2},
            {"marked", [&] { hero.actAgainMark = 1; }, 2},
            {"kills", [&] { hero.extraActionsOnKill = 2, kills(); }, 3},
            {"kills though the foe strikes first",
             [&] {
                 // The foe strikes first, so the killing blow is the hero's counter. It must earn
                 // the extra action like any other kill.
                 foe.preemptChance = hero.counterTwiceChance = 100;
                 hero.extraActionsOnKill = 1, kills();
             },
             2},
            {"a kill in answer to the counter",
             [&] {
                 for (const int trait : {Traits::Riposte, Traits::ExtraCounter}) give(hero, trait, {100});
                 hero.extraActionsOnKill = 1;
                 // Of 11 HP the opening blow leaves 1, so the kill falls to a later blow of the
                 // same action.
                 act = [&] { setHp(foe, kBlow + 1, 1000), attack(); };
             },
             2},
            {"no kill", [&] { hero.extraActionsOnKill = 2; }, 1},
            {"a kill uses the second action up", [&] { hero.extraActionsOnKill = 1, kills(), twoActions(); },
             2},
            {"a free skill, once", [&] { act = [&] { attack(&free); }; }, 2},
            {"standing attacks", [&] { give(hero, Traits::StandingAttacks, {2}); }, 3},
            {"not after a walk",
             [&] {
                 // Standing still, these two further attacks would make 3 actions, as in the case
                 // before; the walk to (4, 2) forfeits them.
                 give(hero, Traits::StandingAttacks, {2});
                 act = [&] { walkAndAttack({4, 2}); };
             },
             1},
            {"standing is no action", [&] { give(hero, Traits::StandingAttacks, {2}), act = stands; }, 1},
            {"a walk afterwards", [&] { hero.setActorIdAttribute("ACTOR_ONLY_MOVE", 1); }, 2},
            {"the rest of its movement", [&] { give(hero, Traits::MoveAfterAction); }, 2},
            {"which the computer forgoes",
             [&] { give(hero, Traits::MoveAfterAction), AutoRun::auto_run = 1; }, 1},
        },
        [&] {
            int actions = 0;
            // Counts actions until the unit is done. The cap of 9 ends the loop if it never
            // finishes, and void() gives both branches the same type.
            for (; !hasFinished(hero) && actions < 9; ++actions) act ? act() : void(attack());
            // The function outlives the case; left in place, it would also run in the next case
            // that sets none.
            act = {};
            return actions;
        });
}

// One step from (3, 4) to (3, 3) leaves 3 to walk. The unit may then only move, not attack again.
TEST_F(FollowUpsTest, TheRestOfTheMovementIsWhatTheWalkLeft) {
    give(hero, Traits::MoveAfterAction);
    place(hero, 3, 4);
    walkAndAttack({3, 3});
    EXPECT_EQ(hero.getActorIdAttributeValue("ACTOR_IRESTSPEED"), 3);
    EXPECT_TRUE(mayOnlyMove(hero) && hero.movedThisRound);
}

TEST_F(FollowUpsTest, AllWhomOneActionFellsMayRiseAgain) {
    fighter(22, 2, {4, 2});
    for (HistoryActor* const each : {&foe, &unit(22)}) give(*each, Traits::Revival, {1}), weaken(*each);
    // The area covers the foe's cell and the one to its right, so one cast fells both. Handling
    // only the first of the fallen would leave the other at 0 HP.
    attack(&teach({.area = addArea({{0, 0}, {1, 0}})}));
    EXPECT_EQ(currentHp(foe), totalHp(foe));
    EXPECT_EQ(currentHp(unit(22)), totalHp(unit(22)));
}

TEST_F(FollowUpsTest, ARevivedBossStaysABossAndFallsTheNextTime) {
    give(foe, Traits::Revival, {1});
    // This entry is what marks the foe as a boss; the revival must neither drop it nor add to it.
    foe.battleSeids[0] = 7;
    weaken(foe);
    attack();
    EXPECT_EQ(currentHp(foe), totalHp(foe));
    EXPECT_EQ(foe.battleSeids.size(), 1u);

    // Given again, so that a missing trait can't be the reason why the foe stays down this time.
    give(foe, Traits::Revival, {1});
    weaken(foe);
    attack();
    EXPECT_EQ(currentHp(foe), 0);
}

}  // namespace

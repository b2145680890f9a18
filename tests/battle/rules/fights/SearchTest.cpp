/*
 * Checks the computer player's search on seeded positions: that weighing actions leaves the units
 * as they were, that the sample's skills and items have some use, and that the faster ways of
 * computing agree with the plain ones. The tests drive the search through ai, which deploy
 * creates, so deploy has to come first in each of them. Most then adjust units or skills by hand
 * and compare results, and several also count what they met, so that a test can't pass by having
 * compared nothing.
 */
#include <sstream>

#include "SampleField.h"
#include "base/Dice.h"
#include "battle/rules/Aims.h"
#include "battle/rules/choice/WalkDistances.h"
#include "battle/rules/effects/Predictions.h"
#include "model/unit/MoveList.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Vitals.h"

namespace {

class Searches : public SampleField {
protected:
    /// Everything that an action can do to the units.
    std::string condition() const {
        // Kept as text so that two states compare with one string comparison, and a failure prints
        // both for the reader to find the value that differs.
        std::ostringstream text;
        for (const HistoryActor* u : units()) {
            text << "\n" << u->actorId << ":";
            for (const int value : std::initializer_list<int>{currentHp(*u),
                                                              totalHp(*u),
                                                              currentMp(*u),
                                                              u->cell_x,
                                                              u->cell_y,
                                                              u->hidden,
                                                              u->shadowState,
                                                              u->shadowRound,
                                                              u->state4DamagePercent,
                                                              u->hpPercent,
                                                              u->kind134Casts,
                                                              u->seid857Charge,
                                                              u->seid870Count,
                                                              u->coverCount,
                                                              u->guardCount,
                                                              u->chargeLength,
                                                              u->protectorId,
                                                              u->nextHit.evadeAttack,
                                                              u->nextHit.evadeSkill,
                                                              u->nextHit.sureCritical,
                                                              u->nextHit.sureCritical2,
                                                              u->nextHit.counterDamage})
                text << " " << value;
            text << " " << u->mpGuardRatio << " " << u->zoneCells.size();
            for (const IntMap* counters :
                 {&u->seidCounters, &u->seidStacks, &u->skillUses, &u->skillHits, &u->skillLastRound})
                for (const auto& [key, count] : *counters) text << " " << key << "=" << count;
            for (const auto& [buffId, buff] : u->buffs) text << " buff " << buffId << "=" << buff.roundsLeft;
            // Flags are read apart from the buffs above, since a flag may be set without a buff,
            // as the test of first skills does with Transformed.
            for (int buffId = 1; buffId <= 1535; ++buffId)
                if (u->buffFlags[buffId]) text << " flag " << buffId;
        }
        return text.str();
    }
};

TEST_F(Searches, ListingAndWeighingEverySkillKindChangesNoUnit) {
    for (uint32_t seed = 0; seed < 4; ++seed) {
        deploy(seed, 3, 1);
        // Seeds 0 and 1 take an own unit, 2 and 3 an enemy, so each side is tried both plain and
        // stirred up.
        if (seed % 2 == 1) stirUp();
        HistoryActor& sage = *(seed < 2 ? state.ownList : state.enemyList)[0];
        // The settings from here on must follow stirUp, which would otherwise overwrite the mode
        // and add buffs again.
        sage.clearActorBuff();
        sage.aiMode = 1;
        sage.setActorIdAttribute("CUR_MP", 500);
        sage.setActorIdAttribute("ACTOR_IRESTSPEED", 1);
        sage.seid857Charge = 1;
        grantTrait(sage, 857, {1, 10, 10});
        // Gives the sage one skill for opponents and one for allies of each of the 171 kinds, 342
        // in all, on top of those it has.
        for (const int kind : skillKinds())
            for (const int object : {SkillTargets::Opponents, SkillTargets::Allies}) {
                SkillAttr& skill = tables.dic_skill.add(*tables.dic_skill.row(0));
                // The new row is the last one, so its index is the size less one. It begins as a
                // copy of row 0 and would otherwise keep that row's index.
                skill.skillIndex = tables.dic_skill.size() - 1;
                skill.seid = kind, skill.object = object, skill.propNum = 3, skill.propPer = 30;
                sage.curSkillLevels[skill.skillIndex + 1] = 50;
            }
        // Taken after the whole setup, so that only the choosing and listing below can make a
        // difference.
        const std::string before = condition();

        choose(sage);
        EXPECT_NE(ai->mostGain->firstUnit(), nullptr);
        size_t listed = 0;
        for (const auto& [skillId, level] : sage.curSkillLevels) {
            // The keys of curSkillLevels are one above the row they stand for.
            ai->GenerateSkillGainList(tables.dic_skill.row(skillId - 1), 0);
            listed += ai->gainList.size();
        }
        ai->GenerateAttackGainList(0, true);
        for (const auto& [goodsId, item] : tables.dic_item) {
            // Puts one of the item in stock before it is weighed.
            state.consumables[goodsId] = 1;
            if (item.ueid != 0) ai->GenerateGoodGainList(&item, 0);
        }
        // Asks for more than 342 gains, which rules out a search that lists next to nothing and so
        // changes nothing.
        EXPECT_GT(listed, 2 * skillKinds().size());
        EXPECT_EQ(condition(), before) << seed;
    }
}

TEST_F(Searches, EveryAttackingSkillOfTheSampleFindsAnAimAndSparesItsCaster) {
    deploy(0, 1, 0);
    // Levels the ground, so that terrain can't keep a skill from its aim.
    std::ranges::fill(state.mapGrid, 0);
    HistoryActor &caster = *state.ownList[0], &foe = *state.enemyList[0];
    // The caster stands on (5, 5), and the foe shares its row while the loop below moves it from
    // one cell away to three.
    caster.cell_x = caster.cell_y = foe.cell_y = 5;
    ai->GenerateMoveList(&caster);
    for (SkillAttr& skill : tables.dic_skill) {
        if (skill.object != SkillTargets::Opponents) continue;
        // Summed over the three distances, as a skill need only reach the foe at one of them.
        size_t aims = 0;
        for (foe.cell_x = 6; foe.cell_x <= 8; ++foe.cell_x) {
            ai->GenerateSkillGainList(&skill, 0);
            aims += ai->gainList.size();
        }
        EXPECT_GT(aims, 0u) << skill.name;
        // The loop has left the foe at column 9, while this cast goes to column 3 on the other
        // side of the caster. Any hurt in the total would therefore have to come from somebody
        // else, such as the caster itself.
        EXPECT_EQ(ai->GetSkillGain(&skill, 5, 5, 3, 5).totalHurt, 0) << skill.name << " away from the foe";
    }
}

TEST_F(Searches, EveryHeroOfTheSampleCanUseItsFirstSkillAndInTimeAllOfThem) {
    deploy(0, 1, 0);
    for (int index = 0; index < kNamedHeroes; ++index) {
        HistoryActor& hero = state.heroes[index];
        // Collects names, so the comparisons with curSkillLevels below also need a hero's skills
        // to have different names.
        const auto castable = [&] {
            std::set<std::string> names;
            for (const auto& [skillId, level] : hero.curSkillLevels)
                if (const SkillAttr& skill = *tables.dic_skill.row(skillId - 1);
                    skill.BeingAbleToCastSpells(&hero))
                    names.insert(skill.name);
            return names;
        };
        // The level goes in first, and the abilities and the skill list are then worked out anew
        // from it.
        const auto rise = [&](int level) {
            hero.setActorIdAttribute("ACTOR_LEVEL", level);
            hero.InitAbility();
            hero.UpdateSkills(0);
        };
        rise(1);
        EXPECT_EQ(castable().size(), hero.curSkillLevels.size()) << hero.heroRow()->name;
        rise(100);
        // Set after rising, so that working out the abilities can't replace it, and high enough
        // that cost shouldn't be what stops a skill.
        hero.setActorIdAttribute("CUR_MP", 9000);
        std::set<std::string> usable = castable();
        // Only a hero with a usable skill that changes stance gets the flag; for the others it is
        // cleared.
        const bool transforms = std::ranges::any_of(tables.dic_skill, [&](const SkillAttr& skill) {
            return skill.seid == SkillKinds::ChangeStance && usable.contains(skill.name);
        });
        hero.buffFlags.set(States::Transformed, transforms);
        // Adds what can be cast in the other stance. If A and B were usable before and B and C are
        // now, the union holds three names, and that has to be the whole list.
        usable.merge(castable());
        EXPECT_EQ(usable.size(), hero.curSkillLevels.size()) << hero.heroRow()->name;
    }
}

TEST_F(Searches, EveryItemOfTheSampleThatABattleOffersDoesSomething) {
    deploy(0, 2, 2);
    // A friend exists only from two units a side on, hence the 2 in deploy.
    HistoryActor &user = *state.ownList[0], &patient = *state.friendList[0];
    // Leaves room for any healing to show, as an item given to a unit at full strength might
    // change nothing.
    patient.setActorIdAttribute("CUR_HP", 1);
    patient.setActorIdAttribute("CUR_MP", 0);
    for (const auto& [goodsId, item] : tables.dic_item) {
        if (!tables.isConsume(goodsId)) continue;
        const ActionSingleGain gain = CalcGoodSingleGain(&user, &patient, &item);
        bool marked = false;
        // Items that restore neither HP nor MP have to set at least one mark instead.
        for (int mark = 1; mark < 1536; ++mark) marked |= gain.marks[mark] != 0;
        EXPECT_TRUE(gain.hpChange != 0 || gain.mpChange != 0 || marked) << item.name;
    }
}

TEST_F(Searches, TheCachesChangeNeitherTheChoiceNorTheNextRoll) {
    int positions = 0, actions = 0;
    // Each seed yields eight positions, so 125 seeds make up the thousand.
    for (uint32_t seed = 0; positions < 1000; ++seed) {
        deploy(seed, 4, 3);
        stirUp();
        for (HistoryActor* unit : units()) {
            const HistoryActor before = *unit;
            // Runs one search from the saved unit and the same dice. The roll after the choice
            // tells whether both runs used up equally many rolls, even where they chose alike.
            const auto outcome = [&](bool cached) {
                *unit = before;
                ai->cachesFacts = cached;
                Dice::seed(static_cast<uint32_t>(positions));
                choose(*unit);
                return describe(*ai->mostGain) + " then " + std::to_string(Dice::below(1000000));
            };
            ASSERT_EQ(outcome(true), outcome(false)) << "seed " << seed << ", unit " << unit->actorId;
            ++positions;
            // Counts the choices that aim at somebody; the others only move or wait.
            actions += !ai->mostGain->targets.empty();
            // The next search must notice what has changed.
            if (const MovePath* path = MoveList::movePath(ai->mostGain->moveIndex)) {
                unit->cell_x = static_cast<uint16_t>(path->x);
                unit->cell_y = static_cast<uint16_t>(path->y);
            }
            // Alters a value besides the cell, so that facts kept from the previous search would
            // give a wrong choice for the units that follow.
            unit->setActorIdAttribute("GOODS_ADD_DEFENCE", 20, true);
        }
    }
    EXPECT_GT(actions, 500);
}

TEST_F(Searches, OneSearchBackFromTheGoalGivesTheLengthOfEveryPath) {
    // One object serves all 250 maps, so distances left over from an earlier goal would show up as
    // differences.
    WalkDistances distances;
    int unreachable = 0;
    for (uint32_t seed = 0; seed < 250; ++seed) {
        deploy(seed, 1, 0);
        const HistoryActor& walker = *state.ownList[0];
        const auto anyCell = [this] {
            // The braces fix the order of the draws, column before row. The outermost cells are
            // left out.
            return DPoint{pick(1, state.mapWidth - 2), pick(1, state.mapHeight - 2)};
        };
        const DPoint goal = anyCell();
        distances.measure(walker, goal);
        // The goal is among the starts to cover a path of no length.
        for (const DPoint from : {goal, anyCell(), anyCell(), anyCell(), anyCell()}) {
            ASSERT_EQ(distances.from(from), walker.GenerateDefaultMove(from.x, from.y, goal.x, goal.y, 0))
                << seed;
            unreachable += distances.from(from) == WalkDistances::kNoWay;
        }
    }
    // Of 1250 starts, between 100 and 700 may have no way, which makes sure that both answers are
    // tested.
    EXPECT_NEAR(unreachable, 400, 300);
}

}  // namespace

// The values of everybody who fights in the sample's battles.
#include "WholeBattle.h"
#include "app/start/Session.h"
#include "base/Dice.h"
#include "battle/screen/BattleScreen.h"
#include "battle/story/RedeScreen.h"
#include "model/state/BattleSides.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/TraitTable.h"
#include "model/unit/Traits.h"

namespace {

/// All but what is left of HP and MP.
std::string valuesOf(const HistoryActor& unit) {
    // Writes names beside the numbers, so a failed comparison shows which attribute or trait
    // moved.
    std::string text;
    for (const AttributeKey key :
         kAttributeNames | std::views::transform([](auto name) { return AttributeKey(name); }))
        if (key != "CUR_HP" && key != "CUR_MP")
            text += std::string(key.name()) + ' ' + std::to_string(unit.getActorIdAttributeValue(key)) + '\n';
    for (const auto& [type, params] : unit.specials) {
        text += "trait " + std::to_string(type);
        for (const int param : params) text += ' ' + std::to_string(param);
        text += '\n';
    }
    return text;
}

void expectBuilt(const History::Units& units) {
    // Two things are checked for each unit: that the traits its page lists are in effect, and that
    // building its values again changes nothing.
    for (HistoryActor* const unit : units) {
        SCOPED_TRACE("unit " + std::to_string(unit->actorId));
        for (const auto& [position, id] : unit->getDicHeroSeid(true)) {
            const Seid* const trait = qmData->dic_seid.row(id);
            // A first quality value other than 0 locks the trait until GetSeidIsOpen says that it
            // is open. Locked traits, and those with a traitAction, are not demanded among the
            // specials.
            const bool isLocked = trait && valueAt(trait->quality, 0) != 0 && !unit->GetSeidIsOpen(id);
            if (trait && !isLocked && !traitAction(trait->type)) {
                EXPECT_TRUE(unit->specials.contains(trait->type)) << "its page lists trait " << id;
            }
        }
        const std::string before = valuesOf(*unit);
        // The first pass shows that the values at hand are those a rebuild gives, the second that
        // bonuses don't pile up from one rebuild to the next.
        for (int build = 0; build < 2; ++build) {
            // Both passes draw the same dice, so chance can't make them differ.
            Dice::seed(1);
            unit->UpdataGoodEffect();
            EXPECT_EQ(valuesOf(*unit), before);
        }
    }
}

class UnitValuesTest : public WholeBattle {
protected:
    void strengthenArmy() {
        // Needs an army that is already raised. The item is set first, as the next two calls
        // change what lies in slot 0.
        for (const int index : state.army) {
            HistoryActor& hero = state.heroes[index];
            hero.SetDefaultGood(7, false);
            hero.equipSlots[0].AddStrengEffect(tables.dic_strengthen_property.row(1)->id);
            hero.equipSlots[0].GetOrSetQuality(3, false);
            // Comes last: expectBuilt compares against the values as they stand, so they must
            // include the strengthened item.
            hero.UpdataGoodEffect();
        }
    }
    /// False for a war that is only a story.
    bool reachFirstRound() {
        // Needs start to have been called. Scenes before the fight run with round 0 and are
        // answered away; when neither a battle nor a story is left, the war had no round to reach.
        do {
            engine::Director::instance().advance(engine::Director::kStep, false);
            answerWhatShows();
            if (BattleScreen::current() && state.curRound > 0) return true;
        } while (BattleScreen::current() || RedeScreen::current());
        return false;
    }
};

TEST_F(UnitValuesTest, ARebuildChangesNobodyInOrAfterABattle) {
    int battles = 0;
    for (const auto& [warId, war] : tables.warMap) {
        if (war->scenes.empty()) continue;
        SCOPED_TRACE("war " + std::to_string(warId));
        raiseArmy(60);
        strengthenArmy();
        start({.warId = warId});
        if (reachFirstRound()) {
            ++battles;
            expectBuilt(unitsOfSide(kAllSides));
        }
        // Ends the battle, and the step lets the screens follow, so that the heroes are compared
        // once more outside it.
        clearUserData();
        engine::Director::instance().advance(engine::Director::kStep, false);
        History::Units army;
        for (const int index : state.army) army.push_back(&state.heroes[index]);
        expectBuilt(army);
    }
    // Keeps the test from passing when hardly any war gets to its first round.
    EXPECT_GT(battles, 100);
}

TEST_F(UnitValuesTest, EachStageOfTheCampaignMarksTheLeaderWhomItsPageNames) {
    int stages = 0;
    // One army serves all the stages here; it isn't raised again between them.
    raiseArmy(60);
    for (const auto& [warId, war] : tables.warMap) {
        // Only maps 1 to 6 count as stages, and only wars that name a boss.
        if (war->mapId < 1 || war->mapId > 6 || war->boss.empty()) continue;
        start({.warId = warId});
        ASSERT_TRUE(reachFirstRound()) << war->name;
        ++stages;
        // Looks at the first boss entry alone; further ones are not checked.
        EXPECT_TRUE(state.bossUnits.contains(valueAt(war->boss, 0))) << war->name;
        clearUserData();
        engine::Director::instance().advance(engine::Director::kStep, false);
    }
    EXPECT_GT(stages, 10);
}

TEST_F(UnitValuesTest, AMachineHasTheLevelOfItsSkillAndGrowsWithItsMaker) {
    constexpr int kMaker = 15;
    for (const SkillAttr& skill : tables.dic_skill)
        if (skill.seid == SkillKinds::Summon) EXPECT_EQ(skill.upgradable, 1) << skill.name;

    // The maker comes first in the army, which is heroes 15 to 20.
    raiseArmy(60, kMaker);
    HistoryActor& maker = state.heroes[kMaker - 1];
    // Growth is given after the army is raised, so the machines have to follow a change in their
    // maker, not just copy him at the start.
    maker.setPracGrown(Ability::Power, 5, false);
    // Without this an empty list would let the loop below pass unseen.
    EXPECT_FALSE(maker.summonedIds.empty());
    for (const int id : maker.summonedIds) {
        // These ids are used as slots directly, unlike hero ids, which need one taken off.
        const HistoryActor& machine = state.heroes[id];
        EXPECT_GT(machine.getGrownValue(Ability::Power, true),
                  machine.getGrownValue(Ability::Power, false) + maker.getGrownValue(Ability::Power, true));
    }
}

TEST_F(UnitValuesTest, AJobsTraitServesItsOwnClass) {
    constexpr int kEveryElement = 999;
    for (int job = 0; job < std::ssize(tables.dic_job); ++job) {
        const JobAttr& row = *tables.dic_job.row(job);
        // True for the value that stands for all elements, or when one of the job's own skills is
        // of that type. Otherwise the bonus would never apply to what the job casts.
        const auto casts = [&](int element) {
            return element == kEveryElement ||
                   std::ranges::any_of(tables.net_job_info.row(job)->skills, [&](int skillId) {
                       // Skill ids count from 1 and the rows from 0.
                       return tables.dic_skill.row(skillId - 1)->skillType == element;
                   });
        };
        // One land of the terrain below the gain is enough: with a gain of 110, values of 120 and
        // 100 pass, while 120 and 110 don't.
        const auto fightsWorse = [&](int terrain, int gain) {
            return std::ranges::any_of(tables.map_terrain, [&](const LandAttr& land) {
                return land.type == terrain && tables.dic_jobTerrain.at(job, land.mapId) < gain;
            });
        };
        for (const int id : row.seids) {
            const Seid& trait = *tables.dic_seid.row(id);
            if (trait.type == Traits::ElementBonus) EXPECT_TRUE(casts(trait.params[0])) << row.name;
            if (trait.type == Traits::TerrainMastery)
                EXPECT_TRUE(fightsWorse(trait.params[0], trait.params[1])) << row.name;
        }
    }
}

TEST_F(UnitValuesTest, TheLeastHeroGetsTheTraitsThatEnchantingNames) {
    raiseArmy(60);
    // Slot 1 holds hero 2.
    HistoryActor& hero = state.heroes[1];
    hero.quality = 1;
    hero.setActorIdAttribute("ACTOR_ENCHANT", 18);
    // Quality and enchanting have to be set before this rebuild, as the checks read what it leaves
    // in the hero.
    hero.UpdataGoodEffect();
    EXPECT_EQ(hero.enchantSeids.size(), 2);
    for (const auto& [level, id] : hero.enchantSeids) {
        const Seid& trait = *tables.dic_seid.row(id);
        EXPECT_TRUE(hero.specials.contains(trait.type)) << trait.name;
    }
}

TEST_F(UnitValuesTest, AllGroundThatIsSaidToHealDoes) {
    constexpr int kVillage = 18, kWatchtower = 22;
    // Both ends are included, so five kinds of ground are checked, and one healing trait is enough
    // for each.
    for (int code = kVillage; code <= kWatchtower; ++code) {
        const LandAttr& land = *tables.map_terrain.row(code);
        EXPECT_TRUE(std::ranges::any_of(land.seids, [&](int id) {
            return tables.dic_seid.row(id)->type == Traits::HpRegen;
        })) << land.name;
    }
}

}  // namespace

/*
 * Checks the rules behind the hero pages: the order of the roster, level previews, skill and
 * combat values, gems, sources of heroes, and the treasure and detail pages. Most tests start a
 * sample session, change a hero or a table row directly, and compare what a page function returns.
 * Some compare a page with the calculation used in battle, and one runs through the whole hero
 * table to find skills or traits that would be useless. The sample session has to exist before
 * heroes or tables are touched.
 */
#include <gtest/gtest.h>

#include "app/SceneHandler.h"
#include "data/BattleMode.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/unit/ActorJoinOwnDate.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/wars/MapDateInfo.h"
#include "support/SampleSession.h"
#include "ui/handbook/HandActorMaxLayer.h"
#include "ui/handbook/HandTreasureLayer.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/heroes/ActorSourceLayer.h"
#include "ui/heroes/CombatValues.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/heroes/SkillInfo.h"

TEST(HeroRules, TheRosterListsTheFirstHeroThenTheBestThenWhoCanBeCalled) {
    const SampleSession session;
    // The first hero is given a low quality and must still head the list.
    heroWithId(1)->quality = 1;
    heroWithId(4)->setActorIdAttribute("ACTOR_LEVEL", 15, false);
    // Hero 14 gets 900 souls towards being called, which brings him into the list behind the
    // heroes ranked above him.
    history->chipSouls->AddActorSoulNumByGoodsId(qmData->net_hero_list.row(14)->goodsId,
                                                 recruitingRow(14)->callSoul, 900);
    std::vector<int> ids;
    for (const ArmorListDate& entry : rosterEntries()) ids.push_back(entry.heroId);
    EXPECT_EQ(ids, (std::vector{1, 5, 4, 2, 3, 6, 14, 7}));
}

TEST(HeroRules, ThePreviewOfFruitStopsAtTheCap) {
    const SampleSession session;
    HistoryActor& hero = *heroWithId(2);
    const struct {
        int level, soulBox;
        int64_t more;
        int reached;
        bool atCap;
    } cases[] = {{10, 0, experienceNeeded(10) + experienceNeeded(11), 12, false},
                 {40, 0, 0, 40, false},
                 {10, 0, int64_t{1} << 40, 40, true},
                 {10, 1, int64_t{1} << 40, 100, true},
                 {55, 0, experienceNeeded(55), 55, true}};
    for (const auto& each : cases) {
        hero.setActorIdAttribute("ACTOR_LEVEL", each.level, false);
        hero.SetSoulBox(each.soulBox);
        const LevelPreview preview = getAddLv(hero, each.more);
        EXPECT_EQ(preview.level, each.reached);
        EXPECT_EQ(preview.atCap, each.atCap);
    }
}

TEST(HeroRules, ASkillShowsOnlyTheValuesThatRise) {
    const SampleSession session;
    SkillAttr skill;
    skill.hurtNum = 30;
    skill.propNum = 9;
    skill.propPer = 2;
    // Raising starts at hero level 80 and ends at 100, which gives 1 + 20 = 21 skill levels.
    // Damage becomes 30 + 20 * 2.5 = 80 and the percentage 2 + 20 * 1 = 22. The flat value of 9
    // has no growth, so it is returned as 0.
    qmData->net_skill_upgrade.put(1, {.upLimit = 80, .upHurtNum = 2.5f, .upPropPer = 1});
    EXPECT_EQ(highestSkillLevel(skill), 21);
    EXPECT_EQ(GetHurtNum(skill, valuesAtHighestLevel(skill)), (SkillValues{80, 22, 0}));
}

TEST(HeroRules, StatesChangeTheValueTheyAreAbout) {
    const SampleSession session;
    HistoryActor& hero = *heroWithId(2);
    // The buff carries the amount and the flag its direction. A value of 20 lowers the defence by
    // a fifth, and the power must stay unaffected.
    hero.buffs[States::DefenceDown] = {.buffId = States::DefenceDown, .roundsLeft = 2, .value1 = 20};
    hero.buffFlags.set(States::Defence, -1);
    const CombatValue defence = combatValueOf(hero, Ability::Defence);
    EXPECT_EQ(defence.change, -defence.value / 5);
    EXPECT_EQ(combatValueOf(hero, Ability::Power).change, 0);
}

TEST(HeroRules, ThePageTellsThePowerThatABattleReckonsWith) {
    const SampleSession session;
    HistoryActor& hero = *heroWithId(2);
    // Compares the page with the battle's own calculation on each call, then returns the change as
    // a whole percentage of the base value.
    const auto gain = [&hero] {
        const CombatValue power = combatValueOf(hero, Ability::Power);
        EXPECT_EQ(power.value + power.change, hero.getRealAbility(Ability::Power, true, -1, -1, true));
        return power.change * 100 / power.value;
    };
    // Two stacks of 50 percent double the power.
    hero.specials[Traits::FeedsOnDeaths] = TraitParams({0, 50});
    hero.seidStacks[Traits::FeedsOnDeaths] = 2;
    EXPECT_EQ(gain(), 100);
    // Rage with a value of 10 and the trait with 100 raise the gain from 100 to 200, not to 210,
    // so the 10 isn't added on top.
    hero.buffs[States::Rage] = {.buffId = States::Rage, .roundsLeft = 2, .value1 = 10};
    hero.buffFlags.set(States::Rage, 1);
    hero.specials[Traits::FreeRage] = TraitParams({100});
    EXPECT_EQ(gain(), 200);
}

TEST(HeroRules, EachFurtherGemAddsAtLeastWhatItsCardSays) {
    const SampleSession session;
    HistoryActor& lord = *heroWithId(1);
    // Puts the same three items on again and gives the gem to the first few only. The others get
    // stone 0, which clears gems left from an earlier round, and the effects are recomputed before
    // the total is read.
    const auto percentWith = [&lord](int gem, int count, int trait) {
        for (const auto& [slot, goodsId] : {std::pair{0, 4}, {1, 58}, {2, 105}}) {
            lord.equipSlots[static_cast<size_t>(slot)].setGoods(goodsId);
            lord.equipSlots[static_cast<size_t>(slot)].setStoneID(slot < count ? gem : 0);
        }
        lord.UpdataGoodEffect();
        return lord.getSpecialInt(trait);
    };
    constexpr int kAttack = 201, kMind = 202, kDefence = 203;
    const int health = lord.getActorIdAttributeValue("CUR_HP");
    // The last number is the percentage promised for one gem. Each count is compared with the one
    // before, so the second and third gem must bring the full amount as well: three gems of 1501
    // add at least 9.
    for (const auto& [gem, trait, promised] :
         {std::tuple{1501, kAttack, 3}, {1502, kDefence, 3}, {1503, kMind, 5}}) {
        int before = percentWith(gem, 0, trait);
        for (int count = 1; count <= 3; ++count) {
            const int now = percentWith(gem, count, trait);
            // A gain above the promise is fine, only a smaller one fails.
            EXPECT_GE(now, before + promised) << gem << " x" << count;
            EXPECT_GE(lord.getActorIdAttributeValue("CUR_HP"), health) << gem << " x" << count;
            before = now;
        }
    }
}

TEST(HeroRules, TheWarAtHandOfEachCampaignIsAnOpenSource) {
    const SampleSession session;
    constexpr int kHero = 7;
    IntGroups& sources = qmData->net_hero_list.row(kHero)->obtainMethods;
    sources.clear();
    // Replaces the hero's sources with two ordinary wars and two elite ones, so the count of
    // closed entries doesn't depend on the table.
    for (const int warId : {503, 504, 1629, 1630})
        sources[static_cast<int>(sources.size())] = {{0, 1}, {2, warId}};
    // Opens the page afresh and counts its "not open" labels. The previous page is removed first,
    // or its labels would be counted as well.
    const auto closed = [] {
        SceneHandler::getInstance()->removeFuncLayer();
        SceneHandler::getInstance()->addFuncLayer(ActorSourceLayer::create(kHero, 0, 1, nullptr));
        StartedGame::frames(10);
        return SampleSession::count(LL("weikaiqi"));
    };
    // Open is only 503, the one that follows the last victory; 504 and both elite wars are closed.
    EXPECT_EQ(closed(), 3) << "of the ordinary wars, 502 is won";
    // Wins each ordinary campaign war with 3 stars. That opens 503, 504 and the first elite war,
    // leaving 1630 closed.
    for (const auto& [warId, war] : qmData->warMap)
        if (war->battleMode == BattleModes::Campaign && war->stageKind == 0)
            history->mapProgress->AddBattleWinDate(war->mapId, warId, 3, 0, 1);
    EXPECT_EQ(closed(), 1) << "all stars open the elite campaign";

    constexpr int kScenario = 303, kFirst = 1121, kSecond = 1122;
    // These sources are of another kind, the two wars of a scenario that hasn't been started.
    sources = {{0, {{0, 2}, {1, kFirst}}}, {1, {{0, 2}, {1, kSecond}}}};
    EXPECT_EQ(closed(), 2);
    // The index operator creates an empty entry, and its presence alone marks the scenario as
    // begun. That opens its first war; the second needs the first to be won.
    history->scenarioProgress[kScenario];
    EXPECT_EQ(closed(), 1);
    history->mapProgress->AddHeroicBattleWinDate(kFirst, 1);
    EXPECT_EQ(closed(), 0);
}

/// A skill that he can't pay for, or a trait that his class has anyway.
void expectNoHollowPromise(HistoryActor& hero, int level) {
    const ActorAttr& row = *hero.heroRow();
    for (const SkillAttr& skill : qmData->dic_skill) {
        // The index in the table starts at 0 and skill ids at 1. A teaching level of 0 means that
        // this hero doesn't learn the skill.
        const int skillId = skill.skillIndex + 1, learnedAt = levelThatTeaches(hero, skill);
        if (learnedAt == 0 || learnedAt > level) continue;
        // Goes as high as the hero's level allows: with a limit of 80, a hero at level 100 has 20
        // raises and skill level 21. Below the limit the difference is negative and is cut to 0.
        const int raises = skill.upgradable ? level - qmData->net_skill_upgrade.row(skillId)->upLimit : 0;
        hero.SetCurSkillLevel(skillId, 1 + std::max(raises, 0), 0);
        EXPECT_LE(skill.GetMpConsume(&hero, 1), hero.getTotalAbility(Ability::Mp))
            << row.name << ", " << skill.name << ", level " << level;
    }
    const int job = hero.getActorIdAttributeValue("ACTOR_JOBID");
    for (const auto& [position, traitId] : row.seid) {
        const Seid& trait = *qmData->dic_seid.row(traitId);
        if (trait.type != Traits::TerrainMastery) continue;
        // The counter follows the position in the terrain table, which is the column in the class
        // table. It is advanced before the type is compared, so terrains that don't match still
        // move it on.
        for (int terrain = 0; const LandAttr& land : qmData->map_terrain) {
            const int ofClass = qmData->dic_jobTerrain.at(job, terrain++);
            // The first parameter is the kind of terrain and the second the hero's mastery. A
            // mastery that only equals that of the class would be worthless, so it has to be
            // greater.
            if (land.type == trait.params.at(0))
                EXPECT_GT(trait.params.at(1), ofClass) << row.name << ", " << trait.name << ", " << land.name;
        }
    }
}

TEST(HeroRules, AtTheTopOfEachQualitySkillsAndTraitsAreOfUse) {
    const SampleSession session;
    for (const auto& [heroId, souls] : qmData->net_hero_list) {
        if (souls.obtainMethods.at(0).at(0) == 0) continue;  // nobody has him
        HistoryActor& hero = *heroWithId(heroId);
        // Starts at the quality from the table, since the hero can't have a lower one, and takes
        // the top level of each step.
        for (int quality = hero.heroRow()->quality; quality <= kGoldenQuality; ++quality) {
            const int level = quality * kLevelsPerQuality;
            // Resets the hero, so that skills and growth from the previous quality don't carry
            // over.
            hero.init(heroId - 1);
            history->NewActorJoinOwn({.ActorId = heroId, .Lv = level, .Quality = quality}, true);
            expectNoHollowPromise(hero, level);
        }
    }
}

TEST(HeroRules, PracticeIsCutToTenths) {
    const SampleSession session;
    HistoryActor& hero = *heroWithId(2);
    // Each tenth from 0 to 10 is tried exactly and with 0.07 more. As a float, 0.7 lies slightly
    // below its decimal value, so simply cutting ten times that value could store 6 instead of 7.
    for (int tenths = 0; tenths <= 100; ++tenths)
        for (const double rest : {0.0, 0.07}) {
            hero.setPracGrown(Ability::Power, static_cast<float>(tenths / 10.0 + rest), false);
            EXPECT_EQ(hero.practiceGrowth[Ability::Power], tenths);
        }
}

TEST(HeroRules, AnUnknownAbilityIsNone) {
    const SampleSession session;
    const HandActorMaxLayer& page = *HandActorMaxLayer::create(2);
    // Makes sure that a valid ability gives different numbers from the two getters before the
    // invalid ones are tried.
    EXPECT_GT(page.getAbilityBase(Ability::Mp), page.getGrownVal(Ability::Mp));
    for (const int ability : {-1, 8}) {
        EXPECT_EQ(page.getGrownVal(ability), 0);
        EXPECT_EQ(page.getAbilityBase(ability), 0);
    }
}

TEST(HeroRules, AllTreasuresRunFromTheHighestTypeDown) {
    const SampleSession session;
    // Empties the table, so that the result depends only on the rows added here.
    qmData->dic_good_info.clear();
    for (const auto& [goodsId, type] : {std::pair{40, 1}, {12, 3}, {30, 1}})
        qmData->dic_good_info.require(goodsId).typeId = type;
    // As long as no goods have type 99, asking for it gives nothing. Once one has, the same
    // request lists the goods of each type, from 99 down to 1, and goods of equal type by rising
    // id: 30 before 40.
    EXPECT_TRUE(HandTreasureLayer::treasuresOf(99).empty());
    qmData->dic_good_info.require(5).typeId = 99;
    EXPECT_EQ(HandTreasureLayer::treasuresOf(99), (std::vector{5, 12, 30, 40}));
}

TEST(HeroPage, AJobTraitExplainsItselfWhileItIsHeld) {
    SampleSession session;
    SceneHandler::getInstance()->addFuncLayer(
        ActorInfoLayer::create(heroWithId(1), HeroPageMode::Own, nullptr));
    session.game.frames(10);
    session.tap("imgtxt3_5.png");
    const engine::Vec2 plate = session.pointsOf("stunt_bg1.png").at(0);
    // The explanation is there only while the finger is down. Both touches use the same pointer
    // and the same point, so lifting it is what closes the box.
    session.game.events().touchBegan(0, plate);
    EXPECT_TRUE(session.shows("info_bg1.png"));
    session.game.events().touchEnded(0, plate);
    EXPECT_FALSE(session.shows("info_bg1.png"));
}

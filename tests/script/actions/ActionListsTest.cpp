/*
 * Fills in the result of a chosen action by hand, lets GenerateScriptListFromAI() turn it into a
 * list of playback commands and compares that list as text. hit() adds the units struck,
 * generate() builds the list, lines() describes it, optionally only the entries with a given
 * beginning, and applyChanges() carries out the HP changes in it. Some effects, such as buffs,
 * stock, kill counts and changes of side, are there as soon as the list is built, so the order of
 * these calls matters. In a "lose" line come unit, HP and MP, and a negative number is a gain.
 */
#include "ListsFixture.h"
#include "model/unit/KnownHeroes.h"
#include "model/wars/WinConditionTool.h"

class ActionListsTest : public ListsFixture {
protected:
    ActionListsTest() {
        ai.actor = &hero;
        action.targetX = action.targetY = 2;
        // hit() returns references into this vector, and the reserved room keeps them valid while
        // further targets are added.
        action.targets.reserve(8);
        tables.dic_job.row(kFighter)->effect = "cut";
        skill.animation = {3, 4, 1};
        skill.effect = "burn";
        GoodsItem& herb = *tables.dic_item.row(kHerb);
        herb.ueid = 1;
    }

    // Adds a target and returns the entry, so that a test can set further fields on it. A negative
    // hpChange is a loss, and a hitRate of 0 makes the blow miss.
    ActionSingleGain& hit(HistoryActor& target, int hpChange, int hitRate = 100) {
        return action.targets.emplace_back(
            ActionSingleGain{.actor = &target, .hpChange = hpChange, .hitRate = hitRate});
    }
    // Builds a new list, or with fresh = false adds to the existing one. The action itself isn't
    // reset, so its playbackKills run on from call to call.
    void generate(bool fresh = true) { scripts.GenerateScriptListFromAI(ai, fresh); }

    BattleAI ai;
    // Refers into ai, so ai has to be declared first. Assigning {} to it resets the action but
    // leaves the reference valid.
    ActionGain& action = ai.mostGain.emplace();
    SkillAttr skill;
};

TEST_F(ActionListsTest, APlainAttack) {
    tables.dic_hero.row(20)->mp3 = 3;
    hit(foe, -30);
    hit(archer, 0, 0);
    generate();
    EXPECT_THAT(lines(),
                ElementsAre("turn 0 20", "pose 0 23", "pose 0 19 wait 4", "sound", "pose 20 17 hp 30 wait 5",
                            "play cut on 20", "sound", "sound", "turn 21 0", "pose 21 24 wait 5", "pose 20 0",
                            "pose 21 0", "pose 0 0", "lose 20 30 0"));
    EXPECT_EQ(currentHp(foe), 200) << "not before the list plays";
    applyChanges();
    EXPECT_EQ(currentHp(foe), 170);
}

TEST_F(ActionListsTest, ACriticalBlowMayComeWithACry) {
    tables.dic_hero.row(0)->kill = "Take that";
    action.deadlyBlow = true;
    // The guard takes the loss: the foe still shows the blow, but the loss below goes to unit 21.
    hit(foe, -30).guardUnit = &archer;
    // The dice are fixed in advance and have to be set again before each list, since generating
    // uses them up.
    Dice::script({49, 49});
    generate();
    EXPECT_THAT(lines(), Contains("speech"));
    EXPECT_THAT(lines(), Contains("pose 0 18"));
    EXPECT_THAT(lines(), Contains("pose 20 17 hp 30 wait 5 over 21 critical"));
    EXPECT_THAT(lines("lose"), ElementsAre("lose 21 30 0"));

    // The text "null" in the table means no cry, though the dice fall as before.
    tables.dic_hero.row(0)->kill = "null";
    Dice::script({49, 49});
    generate();
    EXPECT_THAT(lines(), Not(Contains("speech")));
}

TEST_F(ActionListsTest, AFollowingBlowHasNoOpeningAndIsAppended) {
    // There are no targets yet, so the first list holds just the return to the resting pose; what
    // follows it belongs to the counterattack.
    generate();
    action.isCounterAttack = true;
    hit(foe, -1);
    generate(false);
    EXPECT_THAT(lines(), ElementsAre("pose 0 0", "sound", "pose 20 17 hp 1", "play cut on 20", "pose 20 0",
                                     "pose 0 0", "lose 20 1 0"));
}

TEST_F(ActionListsTest, ASkill) {
    action.skill = &skill;
    action.actorMpChange = -8;
    skill.delay1 = 10;
    skill.seidRound = 2;
    hit(foe, -30).marks.set(States::Poisoned, -1);
    hit(archer, -30, 0);
    generate();
    // The archer's entry carries -30, but since the blow missed, its line shows a loss of 0. The
    // caster's cost of 8 MP comes last.
    EXPECT_THAT(lines(), ElementsAre("turn 0 20", "pose 0 22", "play 3 on 0", "caption", "play 4 on 20",
                                     "delay", "pose 20 17 hp 30", "play burn on 20", "pose 21 24",
                                     "pose 20 0", "pose 21 0", "pose 0 0", "lose 20 30 0",
                                     "lose 21 0 0 missed", "buff 20 21", "states 21 32", "lose 0 0 8"));
    EXPECT_TRUE(foe.isBuff(States::Poisoned));
}

TEST_F(ActionListsTest, ActionsWithoutUnitsPlayToo) {
    for (const bool blockedEntry : {false, true}) {
        // A blocked entry names no unit and must be passed over without touching its actor.
        if (blockedEntry) action.targets.push_back({.blocked = true});
        action.skill = nullptr;
        generate();
        EXPECT_THAT(lines(), ElementsAre("pose 0 0"));
        action.skill = &skill;
        generate();
        // With nobody to play on, the skill's second animation falls back to the caster.
        EXPECT_THAT(lines("play"), ElementsAre("play 3 on 0", "play 4 on 0"));
    }
}

TEST_F(ActionListsTest, AnItemIsTakenForEachTargetFromTheWarsStock) {
    action.goods = tables.dic_item.row(kHerb);
    state.consumables[kHerb] = 5;
    hit(comrade, 30);
    generate();
    EXPECT_THAT(lines(), ElementsAre("pose 0 20", "pose 1 21", "pose 1 0", "pose 0 0", "lose 1 -30 0"));

    // In an activity of this type the items come from the race's own stock, and the normal one is
    // left alone.
    state.BattleMode = BattleModes::Activity;
    ActSceneInfo& race = tables.actSceneMap.require(state.battleWarId);
    race.type = 2;
    race.items[kHerb] = 2;
    hit(ally, 30);
    // An extra entry uses up no item, so only comrade and ally take one each: 2 - 2 = 0.
    hit(hero, 0).isExtraEntry = true;
    generate();
    EXPECT_EQ(race.items[kHerb], 0);
    EXPECT_EQ(state.consumables[kHerb], 4);
    // Both wars count together here: 1 from the first list and 2 from the second.
    EXPECT_EQ(WinConditionTool::getInstance()->GetConsumesList().at(kHerb), 3);
}

TEST_F(ActionListsTest, HurtUnitsTakeTheirPotions) {
    const struct {
        const char* name;
        int loss, stock;
        bool assigned, taken;
    } cases[] = {{"room for it", 31, 1, false, true},
                 {"would be wasted", 30, 1, false, false},
                 {"assigned", 1, 1, true, true},
                 {"none left", 31, 0, false, false},
                 {"too late", 200, 1, true, false}};
    ai.actor = &foe;
    hero.specialAutoItem = kHerb;
    for (const auto& [name, loss, stock, assigned, taken] : cases) {
        action.targets.clear();
        hit(hero, -loss);
        state.consumables[kHerb] = stock;
        // The item is stored plus one, so that 0 can mean none.
        hero.assignedAutoItem = assigned ? kHerb + 1 : 0;
        generate();
        EXPECT_EQ(lines().back() == "lose 0 -30 0", taken) << name;
        EXPECT_EQ(state.consumables[kHerb], stock - taken) << name;
    }
}

TEST_F(ActionListsTest, LinkedUnitsShareALoss) {
    ai.actor = &foe;
    enlist(2, 0, 0, 0);
    // A hidden unit bears no share, which leaves three of the four listed.
    enlist(3, 0, 1, 0).hidden = 1;
    give(hero, Traits::SharedLosses);
    hero.summonedIds = {0, 1, 2, 3};
    hit(hero, -7).mpChange = -1;
    generate();
    // 7 HP among three gives 2 each, the remainder being dropped, but the single MP is not rounded
    // away: each loses 1.
    EXPECT_THAT(lines("lose"), ElementsAre("lose 0 2 1", "lose 1 2 1", "lose 2 2 1"));
    EXPECT_THAT(lines("pose 0 17"), IsEmpty());

    // 599 / 3 is 199, which leaves each 1 of its 200 HP; 600 / 3 is 200. Only the unit that was
    // struck counts as a kill, not the three that fall.
    for (const auto& [loss, deaths] : {std::pair{599, 0}, {600, 1}}) {
        action.targets.clear();
        action.playbackKills = 0;
        hit(hero, -loss);
        generate();
        EXPECT_EQ(action.playbackKills, deaths) << "each bears a third";
    }
}

TEST_F(ActionListsTest, AProtectorLetsGoBelowItsLimit) {
    // The limit is 50 percent of 200 HP. A loss of 100 leaves exactly 100 and the protection
    // holds; 101 leaves 99 and ends it on both sides.
    for (const auto& [loss, holds] : {std::pair{100, true}, {101, false}}) {
        putOn(archer, States::Protecting);
        foe.protectorId = 21, archer.protectedId = 20, archer.protectLimit = 50;
        action.targets.clear();
        hit(foe, 0);
        hit(archer, -loss);
        generate();
        EXPECT_EQ(archer.isBuff(States::Protecting), holds);
        EXPECT_EQ(foe.protectorId, holds ? 21 : -1);
    }
}

TEST_F(ActionListsTest, KillsAreCounted) {
    // Two kills are needed, so the first list must leave the mark at 0 and the second one sets it.
    give(hero, Traits::ActsAgainAfterKills, {2, addTrait(1, {})});
    give(hero, Traits::KillStacks, {10, 1});
    give(comrade, Traits::FeedsOnDeaths, {2, 10, 0, 5});
    comrade.cell_y = 3;
    hit(foe, -200);
    generate();
    EXPECT_EQ(hero.actAgainMark, 0);
    EXPECT_EQ(comrade.bonusHp902, 20);
    // The action keeps its one kill, and the archer's death makes it two.
    action.targets[0].actor = &archer;
    generate();
    EXPECT_EQ(action.playbackKills, 2);
    // The stack's second number is its upper limit, so two kills still give 1.
    EXPECT_EQ(hero.seidCounters[Traits::KillStacks], 1);
    EXPECT_EQ(std::pair(hero.actAgainMark, hero.actAgainValue), std::pair(1, 0));
    EXPECT_EQ(lines().back(), "caption");
}

TEST_F(ActionListsTest, ABlowThatAGuardTakesKillsNobodyElse) {
    give(hero, Traits::KillStacks, {10, 9});
    for (HistoryActor* const unit : {&foe, &archer}) {
        give(*unit, Traits::Comeback, {9, 25});
        unit->specialAutoItem = kHerb;
    }
    // The foe would share losses with the archer. As the archer takes the whole blow, nothing may
    // be shared out or charged to the foe.
    foe.summonedIds = {20, 21};
    give(foe, Traits::SharedLosses);
    setHp(archer, 201);
    hit(foe, -200).guardUnit = &archer;
    // The first pass leaves the archer 201 - 200 = 1 HP, and he takes his potion. For the second
    // he has 200 and falls, so a comeback of 25 percent, 50 HP, replaces the potion.
    for (const int deaths : {0, 1}) {
        action.playbackKills = 0;
        generate();
        EXPECT_THAT(lines("pose 20 17"), ElementsAre("pose 20 17 hp 200 wait 5 over 21"));
        EXPECT_THAT(lines("lose"), ElementsAre("lose 21 200 0", deaths ? "lose 21 -50 0" : "lose 21 -30 0"));
        EXPECT_EQ(action.playbackKills, deaths);
        EXPECT_EQ(hero.seidCounters[Traits::KillStacks], deaths);
        EXPECT_EQ(std::pair(foe.revive844Count, archer.revive844Count), std::pair(0, deaths));
        setHp(archer, 200);
    }
    // Now the foe is badly hurt and the guard is not. Need is judged by the unit that loses the
    // HP, so no potion is taken.
    setHp(foe, 50);
    action.targets[0].hpChange = -10;
    generate();
    EXPECT_THAT(lines("lose"), ElementsAre("lose 21 10 0")) << "the guard needs no potion yet";
}

TEST_F(ActionListsTest, WhoLosesHpRecoversAShare) {
    for (HistoryActor* const unit : {&foe, &archer}) {
        // The share differs between the two units, so the numbers below tell whose trait was used.
        give(*unit, Traits::RecoversLoss, {skill.type, unit == &foe ? 10 : 20});
        give(*unit, Traits::MayRecoverLoss, {100, unit == &foe ? 30 : 40});
    }
    hit(foe, -50);
    generate();
    // 10 and 30 percent of the 50 lost are 5 and 15.
    EXPECT_THAT(lines("lose"), ElementsAre("lose 20 -5 0", "lose 20 -15 0", "lose 20 50 0"));
    action.targets[0].guardUnit = &archer;
    generate();
    // The guard's own shares of 20 and 40 percent apply, giving 10 and 20.
    EXPECT_THAT(lines("lose"), ElementsAre("lose 21 -10 0", "lose 21 -20 0", "lose 21 50 0"));
    action.skill = &skill;
    generate();
    // Against a skill the 40 percent share falls away and the 20 percent one stays.
    EXPECT_THAT(lines("lose"), ElementsAre("lose 21 -10 0", "lose 21 50 0"));
}

TEST_F(ActionListsTest, ShadowsVanishWhenTheirMasterFalls) {
    ai.actor = &foe;
    hero.actorId = kShapeChanger;
    comrade.actorId = kShadows.first;
    // 799 is the id that the comrade has taken on as a shadow, and the loss is his full HP.
    const std::string vanishes = "lose 799 200 0";
    hit(hero, -200).guardUnit = &ally;
    generate();
    EXPECT_THAT(lines("lose"), Not(Contains(vanishes))) << "somebody else has fallen for him";
    action.targets[0].guardUnit = nullptr;
    generate();
    EXPECT_THAT(lines("lose"), Contains(vanishes));
}

TEST_F(ActionListsTest, AUnitThatIsStruckTwiceDiesOnce) {
    const struct {
        const char* name;
        int hp, first, second, deaths;
    } cases[] = {{"survives", 200, 90, 90, 0},
                 {"of the sum", 200, 120, 120, 1},
                 {"of either", 200, 200, 200, 1},
                 {"at once", 0, 200, 200, 1}};
    for (const auto& [name, hp, first, second, deaths] : cases) {
        SCOPED_TRACE(name);
        hero.seidCounters.clear();
        give(hero, Traits::KillStacks, {10, 9});
        give(foe, Traits::Comeback, {9, 25});
        foe.revive844Count = 0;
        foe.specialAutoItem = kHerb;
        setHp(foe, hp);
        action = {};
        hit(foe, -first);
        hit(archer, -1);
        // The blow on the archer stands between the two on the foe, so the entries of one unit
        // have to be found even when they are not neighbours.
        hit(foe, -second);
        generate();
        EXPECT_EQ(action.playbackKills, deaths);
        EXPECT_EQ(hero.seidCounters[Traits::KillStacks], deaths);
        EXPECT_EQ(foe.revive844Count, deaths);
        // A survivor takes a potion after each of the two blows; who falls in the end takes none,
        // not even after the first.
        EXPECT_EQ(std::ranges::count(lines("lose"), "lose 20 -30 0"), deaths ? 0 : 2) << "potions";
    }
}

TEST_F(ActionListsTest, AComebackHealsAfterTheFatalLossAndOnlySoOften) {
    // One comeback with 25 percent of 200 HP. The gain has to follow the loss in the list, or the
    // loss would swallow it.
    give(foe, Traits::Comeback, {1, 25});
    hit(foe, -200);
    generate();
    applyChanges();
    EXPECT_EQ(currentHp(foe), 50);
    EXPECT_TRUE(foe.isBuff(States::Risen));
    // The single comeback is used up, so the same blow now leaves the foe at 0.
    generate();
    applyChanges();
    EXPECT_EQ(currentHp(foe), 0);
}

TEST_F(ActionListsTest, TheDeadGainNoHp) {
    hit(foe, -200);
    hit(hero, -200);
    action.actorHpChange = 50;
    generate();
    applyChanges();
    EXPECT_EQ(currentHp(hero), 0) << "the drain of who falls by his own blow";

    action = {};
    give(hero, Traits::HealsByActing, {10});
    hit(archer, -10);
    generate();
    EXPECT_THAT(lines("lose"), ElementsAre("lose 21 10 0")) << "the last blow of the fallen";

    action = {};
    action.actorHpChange = 50;
    hit(foe, -10);
    state.scriptVars.set(4044, 1);  // what hurts heals
    generate();
    applyChanges();
    EXPECT_EQ(currentHp(hero), 0) << "the drain of who has fallen before";
    // The foe lay at 0 after the first blow, and the reversed loss of 10 brings him to 10.
    EXPECT_EQ(currentHp(foe), 10) << "a blow where nobody can fall";
}

TEST_F(ActionListsTest, MarksGoToTheTargetOrTheCasterAndAurasComeWithTheirBuff) {
    action.skill = &skill;
    skill.seidRound = 2;
    skill.propPer = 15;
    ActionSingleGain& entry = hit(comrade, 0);
    entry.marks.set(States::Defence, -1);
    // Although it stands in the comrade's entry, this mark goes to the caster, as the line for
    // unit 0 shows.
    entry.marks.set(States::Provoking, -1);
    entry.roundsBuff500 = 1;
    generate();
    // The second list renews the same buffs; the aura must then still give 15 and not 30.
    generate();
    EXPECT_THAT(lines("buff"), ElementsAre("buff 1 105", "buff 1 500", "buff 0 512"));
    EXPECT_EQ(comrade.getTotalRangeEffect(Auras::Hex, true, 4, 6), 15);
}

TEST_F(ActionListsTest, ALivingEnemyIsTakenOver) {
    action.skill = &skill;
    skill.seidRound = 3;
    skill.propPer = 20;
    setHp(archer, 0);
    // The field holds the unit's id plus one: 21 is the foe and 22 the archer, who has fallen and
    // therefore stays with the enemy.
    hit(foe, 0).recruitUnitId = 21;
    hit(archer, 0).recruitUnitId = 22;
    generate();
    EXPECT_THAT(state.ownList, ElementsAre(&hero, &comrade, &foe));
    EXPECT_THAT(state.enemyList, ElementsAre(&archer));
    // The rounds come from the skill's seidRound and the percentage from its propPer.
    EXPECT_EQ(std::tuple(foe.side, foe.controlRounds, foe.controlBonusPercent), std::tuple(0, 3, 20));
}

TEST_F(ActionListsTest, UnitsAreRevivedAndSummoned) {
    action.skill = &skill;
    Json::Value& heroes = tables.hero_BQ.require(kPlain + 1).heroList;
    heroes[0]["hero"] = 30;
    heroes[1]["hero"] = 0;
    ActionSingleGain& revival = hit(hero, 0);
    revival.reviveFlag = true, revival.reviveUnitId = 10, revival.placeX = 4, revival.placeY = 6;
    hit(hero, 0).scriptEffect = 2;
    hit(hero, 0).scriptEffect = 5;
    hit(hero, 0).effectSeid = 805;
    hit(hero, 0).effectSeid = 800;
    generate();
    // The revived unit gets the place of its own entry, while the others come to the action's
    // target cell. Five entries give four arrivals.
    EXPECT_THAT(lines("arrive"), ElementsAre("arrive 10 at 4 6 mode 0", "arrive 901 at 2 2 mode 1",
                                             "arrive 903 at 2 2 mode 3", "arrive 2 at 2 2 mode 1"));
}

TEST_F(ActionListsTest, ASkillSlaysWoundedOpponentsThatItHits) {
    const struct {
        const char* name;
        HistoryActor& target;
        int hitRate;
        bool dies;
        HistoryActor* guard = nullptr;
    } cases[] = {{"hit", foe, 100, true},
                 {"missed", foe, 0, false},
                 {"saved", foe, 100, false, &archer},
                 {"a comrade", ally, 100, false},
                 {"itself", hero, 100, false}};
    action.skill = &skill;
    give(hero, Traits::SkillSlaysWounded, {30});
    // 20 of 200 HP is 10 percent and below the limit of 30, so only the kind of hit decides. The
    // HP falls while the list is built, without applyChanges().
    for (const auto& [name, target, hitRate, dies, guard] : cases) {
        setHp(target, 20);
        action.targets.clear();
        hit(target, 0, hitRate).guardUnit = guard;
        generate();
        EXPECT_EQ(currentHp(target), dies ? 0 : 20) << name;
    }
    // Without base HP there is no share to judge by, and the archer must be left alone.
    archer.setActorIdAttribute("BASE_HP", 0);
    action.targets.clear();
    hit(archer, -1);
    generate();
    EXPECT_EQ(currentHp(archer), 200) << "without base HP";
}

TEST_F(ActionListsTest, OnlyBlowsStripBuffs) {
    const struct {
        const char* name;
        HistoryActor& target;
        int hpChange, hitRate;
        bool stripped;
    } cases[] = {{"a blow", foe, -1, 100, true},
                 {"harm without damage", foe, 0, 100, true},
                 {"a miss", foe, 0, 0, false},
                 {"a comrade's blow", ally, -1, 100, true},
                 {"a comrade's blessing", ally, 0, 100, false},
                 {"its own", hero, 0, 100, false}};
    action.skill = &skill;
    give(hero, Traits::StripsAllBuffs);
    for (const auto& [name, target, hpChange, hitRate, stripped] : cases) {
        putOn(target, States::Thorns);
        action.targets.clear();
        hit(target, hpChange, hitRate);
        generate();
        EXPECT_EQ(target.isBuff(States::Thorns), !stripped) << name;
    }
}

TEST_F(ActionListsTest, OnlyTwoChosenUnitsExchangePlaces) {
    action.skill = &skill;
    skill.seid = SkillKinds::ExchangePlaces;
    // The set is shared by all actions. It is emptied even when three units were chosen and nobody
    // moves, or the next skill would find the old choice.
    for (const std::set<int>& chosen : {std::set{0, 1}, std::set{0, 1, 10}}) {
        ActionGain::msSwapActorId = chosen;
        generate();
        EXPECT_EQ(lines("walk").size(), chosen.size() == 2 ? 1u : 0u);
        EXPECT_THAT(ActionGain::msSwapActorId, IsEmpty());
    }
}

/*
 * Feeds small JSON texts to the hero tables and checks the rows that come out, then the use of
 * those rows: kill texts, forbidden names, one hero row taking on another's values, and displayed
 * names. LoadedTables maps a table's name to its text and gives access to the loaded tables. The
 * numbers in the files mostly count from one, while rows and ids in memory count from zero.
 */
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/unit/ActorName.h"
#include "support/LoadedTables.h"

namespace {

TEST(HeroTable, CountsIdsFromZeroAndKeepsDefaultsForMissingKeys) {
    // The 17 is no object but still takes up row 1, which then has only defaults. That keeps the
    // hero with hid 3 at row 2.
    LoadedTables tables{
        {"dic_hero", R"([{"hid": 1, "border_color": 0, "seid": "8,9"}, 17,
                                          {"hid": 3, "jobid": 5, "face_id": 10, "atk": 70000, "killid": 2,
                                           "name": "一二三四五六七"}])"},
        {"dic_kill_txt", R"([{"killid": 2, "1": "a", "3": "c"}, {"killid": 101, "1": "no"}, {}])"},
        {"dic_turn", R"([{"hid": 3, "imgid": 12, "turn": 7}, {"hid": 9, "turn": 1}, {}])"}};
    ASSERT_EQ(tables->dic_hero.size(), 3);
    const ActorAttr &first = *tables->dic_hero.row(0), &second = *tables->dic_hero.row(1),
                    &third = *tables->dic_hero.row(2);
    EXPECT_EQ(first.borderColor, 0);
    EXPECT_EQ(first.seid, (IntMap{{0, 8}, {1, 9}}));
    EXPECT_EQ(second.borderColor, 1);
    EXPECT_EQ(third.heroId, 2);
    EXPECT_EQ(third.jobId, 4);
    EXPECT_EQ(third.faceId, 9);
    // The value is cut to 16 bits, so 70000 becomes 4464. The name is cut as well, after six whole
    // characters.
    EXPECT_EQ(third.power, 70000 - 65536);
    EXPECT_EQ(third.borderColor, 1);
    EXPECT_EQ(third.name, "一二三四五六");

    EXPECT_EQ(third.imageId, 12);
    EXPECT_EQ(tables->dic_turn.row(2)->turn, 7);
    EXPECT_EQ(tables->dic_turn.row(0)->turn, -1);

    // The argument is a hero's row, not a kill id: row 2 has killid 2, and its key "3" fills
    // texts[2]. Rows outside the table get null.
    ASSERT_TRUE(tables->killText(2));
    EXPECT_EQ(tables->killText(2)->texts[2], "c");
    EXPECT_FALSE(tables->killText(0)) << "a hero without a kill id says nothing";
    EXPECT_FALSE(tables->killText(-1));
    EXPECT_FALSE(tables->killText(3));
}

TEST(HeroTables, AddUpLevelsAndSkills) {
    LoadedTables tables{
        {"net_hero_exp", R"([{"lv": 2, "exp": 200}, {"lv": 1, "exp": 100}, {"lv": 3, "exp": 300}])"},
        {"net_hero_skill", R"([{"skillid": 4, "skid": "1,2,3", "lv_up": "10,20"}])"},
        {"net_hero_list", R"([{"hid": 6, "obtain_method": "1,1001,5||2,7"}])"},
        {"net_hero_plus", R"([{"hid": 2, "plus_lv": 3, "hp_up": 50, "plus_use": "10001,9"}])"},
        {"net_skill_upgrade",
         R"([{"skid": 1, "up_hurt_num": 7.9, "up_mp_consume": -2.9, "up_prop_per": 0.5}])"},
        {"net_hero_name",
         R"([{"id": 1, "name": "石,,仇"}, {"id": 2, "name": "勉"}, {"id": 3, "name": "x"}])"},
        {"net_hero_name_forbid", R"(["bad", 5, ""])"}};
    // totalExp is what the levels below add up to, whatever the order of the rows: 0 at level 1,
    // and 100 + 200 = 300 at level 3.
    EXPECT_EQ(tables->net_hero_exp.row(1)->totalExp, 0);
    EXPECT_EQ(tables->net_hero_exp.row(3)->totalExp, 300);
    // Skill 3 has no matching entry in lv_up, so its level is 0.
    EXPECT_EQ(tables->net_hero_skill.row(4)->unlockLevels, (IntMap{{1, 10}, {2, 20}, {3, 0}}));
    // The empty group between the two bars is left out, but it keeps its number, so the next one
    // is group 2.
    EXPECT_EQ(tables->net_hero_list.row(6)->obtainMethods,
              (IntGroups{{0, {{0, 1}, {1, 1001}, {2, 5}}}, {2, {{0, 2}, {1, 7}}}}));

    const NetHeroEnchant* enchant = tables->net_hero_plus.row(1, 3);
    ASSERT_TRUE(enchant);
    EXPECT_EQ(enchant->abilityUp, (IntMap{{0, 50}, {1, 0}, {2, 0}, {3, 0}, {4, 0}, {5, 0}, {6, 0}}));
    EXPECT_EQ(enchant->plusUse, (IntMap{{10001, 9}}));
    EXPECT_FALSE(tables->net_hero_plus.row(1, 4));
    EXPECT_FALSE(tables->net_hero_plus.row(7, 3));
    EXPECT_EQ(tables->net_hero_plus.size(), 1) << "a lookup adds nothing";

    const NetSkillUpgrade& upgrade = *tables->net_skill_upgrade.row(1);
    // Fractions are cut towards zero: 7.9 gives 7 and -2.9 gives -2. Only upPropPer keeps its
    // fraction.
    EXPECT_EQ(upgrade.upHurtNum, 7);
    EXPECT_EQ(upgrade.upMpConsume, -2);
    EXPECT_EQ(upgrade.upPropPer, 0.5f);

    EXPECT_EQ(tables->firstNames, (TextMap{{0, "石"}, {1, "仇"}}));
    EXPECT_EQ(tables->secondNames, (TextMap{{0, "勉"}}));
    // Entries that aren't text become empty words and keep their place. The check for forbidden
    // words has to pass over them, since an empty string is found in every name.
    EXPECT_EQ(tables->net_hero_name_forbid, (TextMap{{0, "bad"}, {1, ""}, {2, ""}}));
    EXPECT_TRUE(tables->isForbidden("not bad"));
    EXPECT_FALSE(tables->isForbidden("fine")) << "empty words forbid nothing";
}

TEST(HeroRow, TakesOnAnotherHeroAndIsPutBack) {
    LoadedTables tables{
        {"dic_hero", R"([{"hid": 1, "atk": 5, "killid": 1, "name": "a", "info": "long text", "seid": "1"},
                                         {"hid": 2, "atk": 90, "killid": 2, "name": "b", "info": "x", "mp3": 4}])"},
        {"dic_turn", R"([{"hid": 2, "turn": 3, "imgid": 8}])"}};
    ActorAttr *scratch = tables->dic_hero.row(0), *hero = tables->dic_hero.row(1);
    // Copying a row onto itself must not mark it as changed, so there is nothing to restore.
    tables->CopyActor2toActor1(scratch, scratch);
    EXPECT_TRUE(tables->restoreHeroRows().empty());

    tables->CopyActor2toActor1(scratch, hero);
    // The second copy must not save the already changed row as the original, or restoring would
    // bring back 90 instead of 5. The null hero changes nothing.
    tables->CopyActor2toActor1(scratch, hero);
    tables->CopyActor2toActor1(scratch, nullptr);
    // Id, name and mp3 stay the scratch row's own. The other values follow the hero, and so do its
    // entries in killIdTable and dic_turn, which restoring must put back too.
    EXPECT_EQ(scratch->heroId, 0);
    EXPECT_EQ(scratch->name, "a");
    EXPECT_EQ(scratch->mp3, 0);
    EXPECT_EQ(scratch->power, 90);
    EXPECT_EQ(scratch->imageId, 8);
    EXPECT_EQ(scratch->info, "x");
    EXPECT_TRUE(scratch->seid.empty());
    EXPECT_EQ(tables->killIdTable, (std::vector{1, 1}));
    EXPECT_EQ(tables->dic_turn.row(0)->turn, 3);

    EXPECT_EQ(tables->restoreHeroRows(), std::vector{0});
    EXPECT_EQ(scratch->power, 5);
    EXPECT_EQ(scratch->info, "long text");
    EXPECT_EQ(tables->killIdTable, (std::vector{0, 1}));
    EXPECT_EQ(tables->dic_turn.row(0)->turn, -1);
}

TEST(HeroName, IsTheTablesUnlessThePlayerOrTheServerGaveOne) {
    ActorAttr crowd, numbered, player;
    crowd.heroId = 99;
    numbered.heroId = 469;
    crowd.name = numbered.name = player.name = "刀兵2";
    // The digit at the end only tells copies of a crowd unit apart and is dropped for id 99, while
    // 469 keeps it as part of the name.
    EXPECT_EQ(getActorName(crowd), "刀兵");
    EXPECT_EQ(getActorName(numbered), "刀兵2");

    History game;
    history = &game;
    game.playerInfo = std::make_shared<PlayerInfo>();
    game.playerInfo->Name = "一二三四五六七八";
    game.BattleMode = BattleModes::Expedition;
    // Opponent names are keyed one above the hero id, so 100 belongs to the crowd hero 99. A name
    // from here keeps its digit, and it isn't used in the story scene below.
    game.opponentNames[100].unit = "rival 7";
    EXPECT_EQ(getActorName(player), "一二三四五六七") << "what fits, in whole characters";
    EXPECT_EQ(getActorName(crowd), "rival 7");
    EXPECT_EQ(getActorName(numbered), "刀兵2");
    game.sceneMode = SceneModes::Story;
    EXPECT_EQ(getActorName(crowd), "刀兵");
    history = nullptr;
}

}  // namespace

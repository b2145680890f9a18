/*
 * Loads the sample game through the real start-up and checks that the tables, the constants and
 * the game state fit together, then checks that a patch can redirect the tables. Loading works on
 * objects behind the global pointers qmData, modConst and history, so each test points them at its
 * own locals first and clears them at the end.
 */
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "data/ModConst.h"
#include "model/History.h"
#include "support/Paths.h"
#include "support/TempDirectory.h"

namespace {

TEST(StartUp, LoadsTheWholeSampleGame) {
    const TempDirectory folder;
    engine::files().setPackagedRoot(sampleDirectory());
    ChessData tables;
    ModConst constants;
    History game;
    qmData = &tables;
    modConst = &constants;
    history = &game;
    EXPECT_TRUE(tables.ChessInitData());

    EXPECT_EQ(tables.dic_hero.size(), 905);
    // Heroes and skills are looked up by position, so a row must stand at the index that equals
    // its id.
    for (int i = 0; i < tables.dic_hero.size(); ++i) ASSERT_EQ(tables.dic_hero.row(i)->heroId, i);
    for (int i = 0; i < tables.dic_skill.size(); ++i) ASSERT_EQ(tables.dic_skill.row(i)->skillIndex, i);
    EXPECT_GT(game.getRecruitTotle(), 0);
    EXPECT_TRUE(game.playerInfo);
    for (const int guidedBattle : {500, 501}) {
        ASSERT_TRUE(tables.warMap.row(guidedBattle));
        EXPECT_FALSE(tables.net_war_hero.row(guidedBattle)->fixHid.empty());
    }
    for (const auto& [id, war] : tables.warMap) EXPECT_GT(war->battleMode, 0) << id;
    EXPECT_TRUE(tables.partitions.row(constants.gameId, 1));

    qmData = nullptr;
    modConst = nullptr;
    history = nullptr;
}

TEST(StartUp, FindsTablesThatAPatchBrought) {
    const TempDirectory folder;
    const std::string patch = folder.path() + "patch/";
    engine::files().setPackagedRoot(sampleDirectory());
    engine::files().addSearchPath(patch);
    // Asking for the path before the patch exists makes the file service remember the packaged
    // file. The reload below must find the patch in spite of that.
    ASSERT_EQ(engine::files().fullPath("function.txt"), sampleDirectory() + "/function.txt")
        << "now remembered";
    // The patched GamePath moves the tables to new/json, so row 77 is found only if the
    // configuration is read again before the tables.
    folder.put("patch/function.txt", R"({"GamePath": "new"})");
    folder.put("patch/new/json/net_vip.json", R"([{"viplv": 77}])");

    ChessData tables;
    qmData = &tables;
    tables.reloadData();
    tables.ParseData();
    EXPECT_TRUE(tables.net_vip.row(77));
    qmData = nullptr;
}

}  // namespace

/*
 * Checks how item, equipment and job tables are turned into the lists and grids that the game
 * looks things up in. Some results combine several files: the item lists need the item types, and
 * the job grids need the job classes to know which jobs a row covers. The tests load such files
 * together and then read only the derived results.
 */
#include "support/LoadedTables.h"

namespace {

TEST(Items, AreSortedIntoListsAfterLoading) {
    LoadedTables tables{
        {"dic_itemType", R"([{"itid": 3, "itpos": 1}, {"itid": 4}, {"itid": 7, "itpos": 2},
                              {"itid": 20, "itpos": 901}])"},
        {"dic_item", R"([{"good_id": 9, "itid": 3, "itid_xz": "0,5"}, {"good_id": 8, "itid": 3, "seid": "6"},
                          {"good_id": 7, "itid": 7, "ueid": 13, "itid_xz": "5"}, {"good_id": 6, "itid": 20},
                          {"good_id": 5, "itid": 999}, {"good_id": 4, "itid": 3}, {"good_id": 4, "itid": 7}])"},
        {"net_make_data", R"([{"good_id": 30, "itemid": "9,1|8"}, {"good_id": 20, "itemid": "9,4"}])"}};
    // Types 3 and 7 have itpos 1 and 2 and get an index in that order; type 4 has no position, and
    // 901 isn't one of the equipment positions.
    EXPECT_EQ(tables->equipTypeIndex, (IntMap{{0, 3}, {1, 7}}));
    // Item 8 is missing here because it has a seid. Item 4 appears twice in the file, and its
    // later row counts, so it is listed under type 7. The list comes out sorted by id, not in file
    // order.
    EXPECT_EQ(tables->plainType1Items, std::vector{9});
    EXPECT_EQ(tables->plainType2Items, (std::vector{4, 7}));
    EXPECT_EQ(tables->fashionItems, (IntMap{{6, 1}}));
    // Item 9 isn't listed because its itid_xz begins with 0.
    EXPECT_EQ(tables->itidXzItems, (IntMap{{7, 1}}));
    EXPECT_EQ(tables->ueid13Items, (IntMap{{7, 13}}));
    EXPECT_EQ(tables->dic_item.row(9)->seid, (IntMap{{0, 0}}));

    EXPECT_TRUE(tables->isConsume(5));
    EXPECT_FALSE(tables->isConsume(55));
    // Both 30 and 20 need material 9; the answer is 20, the lower id.
    EXPECT_EQ(tables->getMakeGoodsId(9), 20);
    EXPECT_EQ(tables->getMakeGoodsId(8), 0) << "a material without a count isn't one";
    EXPECT_TRUE(tables->getWeaponVisible(55));
}

TEST(UnitEquipment, TakesAStoneOnlyFromASecondOfTwoGroups) {
    LoadedTables tables{
        {"net_external_equip",
         R"([{"equipid": 70000, "weapon_id": "5001,3,10,20,30,99|61", "armour_id": "7,8",
                               "assist_id": "1|2|3", "quality": 4}])"},
        {"net_automatic_equip",
         R"([{"jobid": 5, "skill_lv": 1, "quality": 4}, {"jobid": 6}, {"jobid": 5, "skill_lv": 2}])"}};
    // The id is cut to 16 bits: 70000 - 65536 = 4464.
    const NetExternalEquip* row = tables->net_external_equip.row(4464);
    ASSERT_TRUE(row);
    // A slot takes the first five numbers, so 99 is dropped, and what a shorter list lacks stays
    // at its default. A stone needs exactly two groups: the armour has one and the assist three,
    // so both end up with 0.
    EXPECT_EQ(row->weapon, (NetExternalEquip::Slot{5001, 3, 10, 20, 30}));
    EXPECT_EQ(row->weaponStone, 61);
    EXPECT_EQ(row->armour, (NetExternalEquip::Slot{7, 8}));
    EXPECT_EQ(row->armourStone, 0);
    EXPECT_EQ(row->assistStone, 0);
    EXPECT_EQ(row->quality, 4);

    const RowList<NetExternalEquip>& group = tables->net_automatic_equip[5];
    ASSERT_EQ(group.size(), 2);
    EXPECT_EQ(group.row(1)->skillLevel, 2);
    // The file says 4 in this row, but this table doesn't take the quality from it.
    EXPECT_EQ(group.row(0)->quality, 0);
}

TEST(JobGrids, FollowTheJobClassesAndAnswerOutsideThem) {
    LoadedTables tables{
        {"dic_itemType", R"([{"itid": 1, "itpos": 1}, {"itid": 3, "itpos": 2}])"},
        {"dic_job_class", R"([{"jobid": 1, "cval": 3}, {"jobid": 4, "cval": 90}, {"jobid": 5, "cval": 1}])"},
        {"dic_job", R"([{}, {}, {}, {}, {"seid": "4,5"}])"},
        {"map_terrain", R"([{"mapid": 1, "atk_up": "10,20"}, {"mapid": 2}])"},
        {"dic_jobItem", R"([{"1": 1, "3": 0}])"},
        {"dic_jobTerrain", R"([{"1": 110, "2": 90}, {"1": 300}, {"1": 1, "2": 1}])"},
        {"dic_jobWalk", R"([{"1": 1, "2": 255}])"}};
    const auto row = [](const ByteGrid& grid, int index) {
        std::vector<int> cells;
        for (int i = 0; i < grid.columns(); ++i) cells.push_back(grid.at(index, i));
        return cells;
    };
    EXPECT_EQ(row(tables->dic_jobItem, 0), (std::vector{1, 1, 0, 0}));
    EXPECT_EQ(row(tables->dic_jobTerrain, 2), (std::vector{110, 90}));
    // A class covers the jobs from its jobid up to the next class, so the row with 110 and 90
    // holds for jobs 1 to 3. Job 5, at index 4, still has the second class's 300, cut to eight
    // bits as 44, and 0 for the missing terrain.
    EXPECT_EQ(row(tables->dic_jobTerrain, 4), (std::vector{300 - 256, 0}))
        << "the closing class isn't applied";
    EXPECT_EQ(row(tables->dic_jobWalk, 0), (std::vector{1, 255}));
    // Outside the grid the walk cost is 255, whereas the terrain grid answers 0, so callers need
    // no range check of their own.
    EXPECT_EQ(tables->dic_jobWalk.at(0, 2), 255);
    EXPECT_EQ(tables->dic_jobWalk.at(-1, 0), 255);
    EXPECT_EQ(tables->dic_jobTerrain.at(5, 0), 0);
    // Keys count up from 900 by position in the list.
    EXPECT_EQ(tables->map_terrain.row(0)->atkUp, (IntMap{{900, 10}, {901, 20}}));
    EXPECT_EQ(tables->dic_job.row(4)->firstSeid(), 4);
    EXPECT_EQ(tables->dic_job.row(0)->firstSeid(), 0);
}

}  // namespace

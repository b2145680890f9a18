/*
 * Loads small JSON tables through LoadedTables and compares rows and derived lookups with values
 * worked out by hand. Each test passes just the tables it needs, by name, to pin how ids shift and
 * what an unknown id gives.
 */
#include "support/LoadedTables.h"

namespace {

TEST(TraitTables, StrengtheningPropertiesAreTraitsToo) {
    LoadedTables tables{
        {"dic_seid", R"([{"seid": 5, "type": 9}, {"seid": 8, "type": 9, "special_effe": "1,2,3"},
                                          {"seid": 10, "type": 9, "special_effe": "1,2"}])"},
        {"dic_strengthen_property",
         R"([{"id": 12, "se_type": 1004, "name": "锐", "quality": 3, "effect": "3,4"}])"},
        {"net_seid_add", R"([{"type": 9, "class": 2}, {"type": 30}])"}};
    ASSERT_TRUE(tables->dic_seid.row(0));
    EXPECT_EQ(tables->dic_seid.row(0)->type, 0);
    // Strengthening property 12 becomes trait 50000 + 12, with se_type as its type and effect as
    // its params.
    ASSERT_TRUE(tables->dic_seid.row(50012));
    EXPECT_EQ(tables->dic_seid.row(50012)->type, 1004);
    EXPECT_EQ(tables->dic_seid.row(50012)->params, (std::vector<int16_t>{3, 4}));
    EXPECT_EQ(tables->strengthenQuality[12]["锐"], 3);

    // Trait 5 has no special_effe and is passed over, so the three numbers of trait 8 count, not
    // the two of trait 10.
    EXPECT_EQ(tables->groupLength(9), 3) << "of the lowest trait that has parameters";
    EXPECT_EQ(tables->groupLength(30), 1) << "walks by groups must advance";
    EXPECT_EQ(tables->groupLength(31), 1);
}

TEST(Ranges, CoverTheirOffsetsUnlessTheyNameASpecialArea) {
    LoadedTables tables{
        {"dic_atk_se", R"([{"json": "[{\"x\":0,\"y\":1},{\"x\":1,\"y\":0}]"}, {"json": "[{\"x\":999}]"},
                            {"json": "[{\"x\":995,\"y\":0}]"}, {"json": "[{"}, {"json": "[]"}])"},
        {"dic_mp_se", R"([{"json": "[{\"x\":998,\"y\":4}]"}, {"json": "[{\"x\":7,\"y\":0}]"}])"}};
    EXPECT_TRUE(tables->canRangeEffect(0, 5, 5, 5, 6));
    EXPECT_TRUE(tables->canRangeEffect(0, 5, 5, 6, 5));
    EXPECT_FALSE(tables->canRangeEffect(0, 5, 5, 5, 5));
    EXPECT_TRUE(tables->canRangeEffect(1, 5, 5, 90, 90));
    // Row 2 names the area 995, row 3 is broken JSON, row 4 has no offsets, and 5 and -1 lie
    // outside the table.
    for (const int none : {2, 3, 4, 5, -1}) EXPECT_FALSE(tables->canRangeEffect(none, 5, 5, 5, 5)) << none;
    // A special x is stored as x - 1000, so 995 gives -5 and 998 gives -2, while ordinary rows
    // count their offsets.
    EXPECT_EQ(tables->dic_atk_se.row(2)->count, -5);

    const RangeRow& marked = *tables->dic_mp_se.row(0);
    EXPECT_EQ(marked.count, -2);
    EXPECT_EQ(marked.offsets, (std::vector<RangeRow::Offset>{{998, 4}}));
    EXPECT_EQ(tables->dic_mp_se.row(1)->count, 1);
}

TEST(Skills, HaveTheirIdsFromZeroAndThreeAnimationNumbers) {
    LoadedTables tables{
        {"dic_skill", R"([{"skid": 1, "atkid": 3, "mpid": 9, "control_atkid": 3, "animation": "5"}])"}};
    const SkillAttr& skill = *tables->dic_skill.row(0);
    // skid, atkid and mpid count from one in the JSON and from zero here; control_atkid stays as
    // it is.
    EXPECT_EQ(skill.skillIndex, 0);
    EXPECT_EQ(skill.getSkillAtkId(), 2);
    EXPECT_EQ(skill.getSkillEffectId(), 8);
    EXPECT_EQ(skill.controlAtkid, 3);
    EXPECT_EQ(skill.animation, (std::vector{5, 0, 0}));
}

TEST(Buffs, OfAnUnknownIdAreZeros) {
    LoadedTables tables{{"net_buff", R"([{"id": 3, "round": 2, "name": 7}])"}};
    EXPECT_EQ(tables->buff(3).round, 2);
    EXPECT_EQ(tables->buff(3).name, "");
    EXPECT_EQ(tables->buff(4).round, 0);
    // Asking for buff 4 must not have added a row.
    EXPECT_EQ(tables->net_buff.size(), 1);
}

}  // namespace

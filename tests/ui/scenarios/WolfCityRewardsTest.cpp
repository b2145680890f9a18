/*
 * Feeds a city's reward reply through parsing to the reward list, then to the panel that shows it.
 * The first test reads the result at three points: the battle state, the list of differences and
 * the children of the stage's scene. The second test skips the reply and fills a bare panel from a
 * hand-made list, to check the layout alone. Both need the picture root and file settings made by
 * the fixture.
 */
#include "base/ChessFile.h"
#include "base/JsonRead.h"
#include "engine/draw/Sprite.h"
#include "engine/services/Files.h"
#include "support/BattleFixture.h"
#include "support/Paths.h"
#include "support/PlainStage.h"
#include "ui/scenarios/RewardPanel.h"

static Json::Value json(const char* text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value));
    return value;
}

/// With the pictures of the sample game.
class WolfCityRewardsTest : public BattleFixture {
protected:
    WolfCityRewardsTest() {
        engine::files().setPackagedRoot(sampleDirectory());
        ChessFile::configure("game", false);
    }
    PlainStage stage;
};

TEST_F(WolfCityRewardsTest, AReplyBringsItsRewardsAndShowsThem) {
    state.jade = 100;
    state.gold = state.glory = 50;
    BattleWolfCity city;
    // The reply states totals while the list holds changes: jade goes from 100 to 90 and is listed
    // as -10, and gold stays at 50 and gets no row.
    city.LoadJsonValue(json(R"({"jade":90,"gold":50,"glory":20,"long":3,"jadeSeal":4,
                                "goods":[{"goodID":10003,"count":4},{"goodID":1,"id":77,"count":1},
                                         {"goodID":1,"id":78,"count":1}]})"),
                       true);
    showWolfCityRewards(city.rewardList);
    EXPECT_EQ(state.jade, 90);
    EXPECT_EQ(state.glory, 20);
    EXPECT_EQ(state.jadeSeal, 4);
    // Each of the two pieces has its own bag entry, though the list joins them in one row with
    // count 2.
    ASSERT_EQ(state.bag.size(), 2u);
    EXPECT_EQ(state.bag[1]->getNetID(), 78);
    EXPECT_EQ(city.rewardList, (RewardMap{{0, {{0, 10000}, {1, -10}}},
                                          {1, {{0, 10004}, {1, 3}}},
                                          {2, {{0, 10003}, {1, 4}}},
                                          {3, {{0, kSword}, {1, 2}}}}))
        << "lost glory isn't shown, and jade seals count once";
    EXPECT_EQ(stage.scene().children().size(), 1u);

    city.LoadJsonValue(json(R"({"jade":95,"goods":[]})"), true);
    showWolfCityRewards(city.rewardList);
    EXPECT_EQ(state.jade, 90);
    EXPECT_EQ(stage.scene().children().size(), 1u);
}

TEST_F(WolfCityRewardsTest, APanelShowsFourRewardsInItsMiddle) {
    RewardMap rewards;
    for (int i = 0; i < 6; ++i) rewards[i] = {{0, kSword}, {1, i}};
    engine::Sprite* const panel = engine::Sprite::create();
    panel->setContentSize({400, 200});
    fillRewardPanel(panel, "new_ui/glc_war/glc_txt2.png", rewards);
    const auto parts = panel->children();
    ASSERT_EQ(parts.size(), 5u) << "a heading and four boxes";
    // Equal distances from both edges of the 400 wide panel put the row in its middle.
    EXPECT_EQ(parts[1]->position().x + parts[4]->position().x, 400);
    EXPECT_EQ(parts[2]->position().x - parts[1]->position().x, parts[1]->contentSize().width + 10);
    // The second box holds one sword and the third holds two, so only the third carries an extra
    // child for its digits.
    EXPECT_EQ(parts[2]->children().size() + 1, parts[3]->children().size()) << "no digits for a single piece";
}

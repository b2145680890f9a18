/*
 * Opens the dialogs about goods one at a time in the session's scene and touches them at fixed
 * points or by the name of a picture. What follows is read from the scene, as texts, pictures and
 * the number of open layers, or from `heard`, which holds what a dialog told its owner. Some tests
 * change `history` or the tables first, because a dialog has to be made after the change to show
 * it.
 */
#include "ItemSession.h"
#include "host/TouchBlocks.h"
#include "ui/items/BackpackLayer.h"
#include "ui/items/GoodsInfoLayer.h"
#include "ui/items/GoodsLayer.h"
#include "ui/items/GoodsShowLayer.h"
#include "ui/items/GoodsSprite.h"
#include "ui/items/NGoodsSprite.h"
#include "ui/items/SpecialBoxLayer.h"
#include "ui/items/SuitInfoLayer.h"

using namespace engine;
using ItemDialogs = ItemSession;
using testing::ElementsAre;

constexpr int kUnknownGoods = 77777, kSupplyBox = 2031;

TEST_F(ItemDialogs, OnlyTheRewardTileOpensAnItemWithItsStars) {
    // Touches the tile 20 left of and 20 above its position: 280 from the top of a view of 400 is
    // a height of 120. Either kind of tile opens a GoodsLayer; the picture of six stars is there
    // twice only if the opened layer shows it as well as the tile.
    const auto opensStars = [](Node* tile) {
        Layer* const screen = Layer::create();
        tile->setPosition(100, 100);
        screen->addChild(tile);
        show(screen);
        stroke({80, 280});
        StartedGame::frames(10);
        EXPECT_EQ(open<GoodsLayer>(), 1u);
        return count("star_b_6.png") == 2;
    };
    EXPECT_FALSE(opensStars(GoodsSprite::create(starred(3, 6), 1)));
    EXPECT_TRUE(opensStars(NGoodsSprite::create(starred(3, 6))));
}

TEST_F(ItemDialogs, UnknownGoodsAndMissingRowsShowNothing) {
    EXPECT_EQ(GoodsLayer::create(kUnknownGoods), nullptr);
    EXPECT_FALSE(NGoodsSprite::create(kUnknownGoods, 1)->isVisible());
    // Three entries give two tiles, as the unknown goods get none. Of the counts, 123456 is
    // shortened to 12 times ten thousand, and the 7 of goods 3 is not written.
    show(GoodsShowLayer::create({{3, 7}, {10001, 123456}, {kUnknownGoods, 2}}));
    StartedGame::frames(20);
    EXPECT_EQ(count("item_box_bg.png"), 2);
    EXPECT_TRUE(shows("12万"));
    EXPECT_FALSE(shows("7"));

    // Without these rows the suit dialog must still open and close, and the goods dialog leaves
    // out its crafting part but keeps the description.
    qmData->net_suit.clear();
    qmData->net_make_data.clear();
    show(SuitInfoLayer::create(4));
    tap("close.png");
    EXPECT_EQ(open<SuitInfoLayer>(), 0u);
    show(GoodsLayer::create(4004));
    EXPECT_FALSE(shows("合成:"));
    EXPECT_TRUE(shows(HistoryGoods(4004).getInfo()));
}

TEST_F(ItemDialogs, TheRewardShowHoldsTouchesOnlyWhileGoodsComeIn) {
    show(GoodsShowLayer::create({{1, 1}, {2, 1}, {3, 1}}));
    EXPECT_NE(host::touchBlock(), "");
    // `show` takes the first layer away while its goods still come in, so this also tells that the
    // block does not outlive the layer. With no goods there is nothing to wait for, and a touch
    // closes the layer at once.
    show(GoodsShowLayer::create({}));
    EXPECT_EQ(host::touchBlock(), "");
    stroke({320, 200});
    EXPECT_EQ(open<GoodsShowLayer>(), 0u);
}

TEST_F(ItemDialogs, ADragOverTheContentsOfABoxOpensNothing) {
    show(GoodsLayer::create(kSupplyBox));
    // Moves the contents up by 30, which carries part of the first tile past the upper edge of
    // their view. The one GoodsLayer counted is the box's own.
    stroke({230, 240}, {0, -30});
    EXPECT_EQ(open<GoodsLayer>(), 1u);
    stroke({230, 135});  // the first tile is there, but out of view
    EXPECT_EQ(open<GoodsLayer>(), 1u);
    stroke({230, 165});
    EXPECT_EQ(open<GoodsLayer>(), 2u);
}

TEST_F(ItemDialogs, EquipmentTellsTheSuitAsTheHeroWearsIt) {
    const auto showOn = [this](int heroIndex, const HistoryGoods& item) {
        show(GoodsInfoLayer::create(item, history->heroes[heroIndex], GoodsInfoLayer::Equip, this));
    };
    showOn(0, HistoryGoods(2));
    EXPECT_TRUE(shows(LL("qhdliuxjhtssx")));
    EXPECT_FALSE(shows(LL("qhdshixjhtssx")));
    tap("imgtxt3_9.png");
    // The second tap must not report again: the owner hears of one Equip.
    tap("imgtxt3_9.png");
    EXPECT_THAT(heard, ElementsAre(GoodsInfoLayer::Equip));

    history->heroes[0].equipSlots[0].setGoods(4);
    history->heroes[0].equipSlots[2].setGoods(108);
    showOn(0, starred(4, 15));
    EXPECT_TRUE(shows("攻击提高8%。"));
    EXPECT_TRUE(shows("移动力提高1。"));
    EXPECT_FALSE(shows("imgtxt2_1.png"));
    // Two ways to miss the suit: goods 4 on a hero whose slots were not filled here, and goods 9
    // on the hero who wears 4 and 108.
    for (const auto& [heroIndex, goodsId] : {std::pair(1, 4), {0, 9}}) {
        showOn(heroIndex, HistoryGoods(goodsId));
        EXPECT_TRUE(shows(LL("weijihuo"))) << goodsId;
    }
}

TEST_F(ItemDialogs, ABoxGivesWhatIsTickedEvenIfItsDialogIsGone) {
    show(SpecialBoxLayer::create(this, stack(kSupplyBox)));
    stroke({185, 174});
    // Sent by hand, since `stroke` ends its touch and cannot cancel it.
    StartedGame::events().touchBegan(0, {275, 174});
    StartedGame::events().touchCancelled(0);
    stroke({365, 174}, {0, 6});
    stroke({275, 120});
    ASSERT_EQ(open<GoodsLayer>(), 1u);
    stroke({20, 20});
    tap("shop_plus10.png");
    stroke({530, 340});
    // The dialog goes after the request and before the reply, so the goods must be booked and the
    // owner told without it.
    SceneHandler::getInstance()->removeFuncLayer();
    settle();
    EXPECT_EQ(history->consumables[kSupplyBox], 14);
    // The button adds 10 to a count of 1, and 11 boxes give 5 pieces apiece: 10 + 55 = 65.
    EXPECT_EQ(history->consumables[2003], 10 + 11 * 5);
    EXPECT_THAT(heard, ElementsAre(0));
}

TEST_F(ItemDialogs, ABoxSendsNothingWithoutAChoiceThatMayBeHad) {
    // Owning goods 4 already is what rules out the choice in the first box. The second box has no
    // rewards left to choose from.
    history->packGoodsAdd(4, 999, 1, true);
    show(SpecialBoxLayer::create(this, stack(2014)));
    tap("xz_box_ban.png");
    EXPECT_TRUE(comesToShow(LL("wufaduihuan")));
    StartedGame::frames(120);

    qmData->net_select_chest.row(kSupplyBox)->rewards.clear();
    show(SpecialBoxLayer::create(this, stack(kSupplyBox)));
    tap("xz_box_ban.png");
    EXPECT_EQ(server.received("useOptionalBox"), 0);
}

TEST_F(ItemDialogs, TheBagFollowsTheHoldingsAndKeepsBoxesShutInASeason) {
    BackpackLayer* const bag = BackpackLayer::create();
    show(bag);
    tap("switch1.png");
    // The later check needs the bag to stand on its second page, which then ceases to exist.
    ASSERT_TRUE(shows("2/2"));
    history->bag.resize(32);
    // The bag now holds 33 entries, yet one page is enough: the fashion is not counted among the
    // 32 on this tab.
    history->packGoodsAdd(300, 999, 1, true);  // a fashion
    bag->updateShow(0);
    EXPECT_TRUE(shows("1/1"));

    history->seasonBattle = true;
    tap("ban_txt3.png");
    tap("2031.png");
    EXPECT_EQ(open<SpecialBoxLayer>(), 0u);
    EXPECT_TRUE(comesToShow(LL("saijinfo13")));
}

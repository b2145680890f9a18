// Names, descriptions and rows of goods that are longer than the sample's, and what pages tell.
#include "ItemSession.h"
#include "engine/draw/Sprite.h"
#include "ui/activities/NoticeActOpenLayer.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/activities/data/ActivityElem.h"
#include "ui/activities/wars/ActSceneLayer.h"
#include "ui/campaign/NetLevelInfoLayer.h"
#include "ui/equipment/EquipFashionLayer.h"
#include "ui/items/GoodsCard.h"
#include "ui/items/GoodsLayer.h"
#include "ui/items/ItemFacts.h"
#include "ui/items/SuitInfoLayer.h"
#include "ui/kit/FitText.h"
#include "ui/payments/benefits/MonthlyCardLayer.h"
#include "ui/payments/packs/BeneGiftSprite.h"
#include "ui/scenarios/story/UnlockMarker.h"
#include "ui/shops/ShopGoodsSprite.h"

using namespace engine;
using LongTexts = ItemSession;

constexpr int kBoots = 105, kBox = 2014;  // a piece of a suit, and a choice box

// Finds a label by its whole text, so a text that was cut short counts as missing. Returns null
// then, which is why callers assert the result before they use it.
static const Label* labelOf(const std::string& text) {
    const auto labels = OnlineStage::shown<Label>();
    const auto found = std::ranges::find(labels, text, &Label::text);
    return found == labels.end() ? nullptr : *found;
}

TEST_F(LongTexts, ANameEndsWhereItsPlaceDoes) {
    const std::string name = "名字很长放不下的东西";
    // Written into the table, from which the shop tile and the card take the name. The pack gets
    // the same words as its title, so one search serves the three cases.
    qmData->dic_item.row(kBoots)->name = name;
    BeneGift pack;
    pack.title = name;
    // `make` is a function so that the piece is built inside the loop, once the long name is in
    // place. The limits apply to the label's bounding box: -50 to 50 is a room of 100 with its
    // origin in the middle.
    const struct {
        const char* place;
        std::function<Node*()> make;
        float left, right;  // of the room
    } cases[] = {{"beside a discount",
                  [] { return ShopGoodsSprite::create({.goodsId = kBoots, .discount = 8}); }, 41, 156},
                 {"on a pack", [&] { return BeneGiftSprite::create(pack, {}, {}); }, 0, 128},
                 {"beside the button of a suit",
                  [] { return GoodsCard::create(HistoryGoods(kBoots), GoodsCard::Kind::Details); }, -50, 50}};
    for (const auto& [place, make, left, right] : cases) {
        Layer* const screen = Layer::create();
        screen->addChild(make());
        show(screen);
        const Label* const label = labelOf(name);
        // A label with the full name must exist: the name has to be fitted into its room, not cut.
        ASSERT_TRUE(label) << place;
        EXPECT_GE(label->boundingBox().x, left) << place;
        EXPECT_LE(label->boundingBox().right(), right) << place;
    }
}

TEST_F(LongTexts, ASuitsEffectStaysOnItsPanel) {
    // Goes from the item to its first suit and from there to the suit's first effect. `effect`
    // refers to the table's own text, so the assignment below changes what the dialog reads.
    const NetSuitData& suit = *qmData->net_suit.row(qmData->dic_item.row(kBoots)->suitIds.begin()->first);
    std::string& effect = qmData->dic_seid.row(suit.seid1.begin()->first)->info;
    effect = "每回合开始时恢复少许生命与法力并使相邻的友军士气大振攻守兼备";
    show(SuitInfoLayer::create(kBoots));
    ASSERT_TRUE(labelOf(effect));
    EXPECT_LE(labelOf(effect)->contentSize().width, 390);
}

TEST_F(LongTexts, ALongDescriptionStaysOnItsCardAboveWhatABoxHolds) {
    for (const int goodsId : {kBoots, kBox}) {
        // The size is in bytes: a sentence of 7 signs adds 21 in UTF-8, so the text ends at 400 to
        // 420 bytes unless it was longer before.
        std::string& tale = qmData->dic_item.row(goodsId)->info;
        while (tale.size() < 400) tale += "百炼精铁所铸。";
        show(GoodsLayer::create(goodsId));
        const Label* const label = labelOf(tale);
        ASSERT_TRUE(label);
        constexpr float kCardEnd = 16, kContents = 210;
        // Heights grow upwards, and the label's origin is its lower corner. The boots' text may
        // reach down to 16, the box's only to 16 + 210 = 226, above the list of its contents.
        EXPECT_GE(label->nodeToWorld({}).y, kCardEnd + (goodsId == kBox ? kContents : 0));
    }
}

TEST_F(LongTexts, TheButtonBesideManyGoodsIsTheOnlyThingUnderTheFinger) {
    const auto row = std::make_shared<ActGiftElem>();
    row->state = RewardState::Claimable;
    // Takes the first nine ids from 2001 on that have a row and skips the gaps, so the sample must
    // hold at least nine such goods.
    for (int goodsId = 2001; row->goods.size() < 9; ++goodsId)
        if (qmData->dic_item.row(goodsId)) row->goods[goodsId] = 1;
    Layer* const screen = Layer::create();
    screen->addChild(ActRewardSprite::create(row, {}, [this] { heard.push_back(1); }));
    show(screen);
    // Touches the left, middle and right of the button, 35 above the lower edge. Three reports and
    // no open GoodsLayer mean that none of the nine tiles lies over it.
    for (const float x : {304.f, 340.f, 376.f}) stroke({x, 400 - 35});
    EXPECT_EQ(heard.size(), 3u);
    EXPECT_EQ(open<GoodsLayer>(), 0u);
}

TEST_F(LongTexts, ALongEffectTakesTwoLinesOfItsCard) {
    // Here the id of the effect is the value of the entry, whereas a suit has it as the key.
    std::string& effect = qmData->dic_seid.row(qmData->dic_item.row(kBoots)->seid.begin()->second)->info;
    effect = "每回合开始时恢复少许生命与法力并使相邻的友军士气大振攻守兼备";
    const HistoryGoods boots(kBoots);
    show(GoodsLayer::create(boots));
    // The card shows the effect as specialEffectText words it, so the search has to use the same
    // function instead of `effect`.
    const Label* const label = labelOf(specialEffectText(boots));
    ASSERT_TRUE(label);
    EXPECT_EQ(label->lineCount(), 2);
}

/// Whether it runs into another text or over the edge of a picture.
static bool leavesItsPlace(const Label& label) {
    constexpr float kMargin = 10;  // around what a picture shows
    const auto [width, height] = label.contentSize();
    // A label's box can be taller than its letters, so only the strip they fill at the top is
    // taken. In a box 60 high with 20 of text, that is the part from 40 to 60.
    const Rect text = label.toWorld().apply({0, height - textHeight(label), width, textHeight(label)});
    return std::ranges::any_of(OnlineStage::shown<Node>(), [&](const Node* other) {
        if (other == &label || !(dynamic_cast<const Sprite*>(other) || dynamic_cast<const Label*>(other)))
            return false;
        const Size common = text.intersection(other->toWorld().apply(other->content())).size();
        // Both sides of the overlap must pass the margin, and a text wholly inside a picture is
        // fine. For a text of 200 × 20, an overlap of 150 × 20 counts as leaving, while 200 × 8 or
        // the full 200 × 20 does not.
        return std::min(common.width, common.height) > kMargin && common != text.size();
    });
}

TEST_F(LongTexts, WhatAPageTellsKeepsToItsPlace) {
    constexpr int kActivityWar = 1011, kStage = 505, kNotice = 1, kLordsDress = 301;
    qmData->warMap.row(kStage)->boss.clear();  // whose portrait reaches under the text
    ActivityElem benefit;
    benefit.monthlyCards[1].imgId = 1;
    std::string& effect = qmData->dic_seid.row(qmData->dic_item.row(kLordsDress)->seid.begin()->second)->info;
    // `text` is a reference into a table or into `benefit`, so filling it changes what the page
    // will read. `open` runs afterwards, because a page takes its text when it is made.
    const struct {
        const char* page;
        std::string& text;
        size_t letters;
        std::function<void()> open;
    } cases[] = {
        {"monthly cards", benefit.content, 100,
         [&] {
             Layer* const screen = Layer::create();
             screen->addChild(MonthlyCardLayer::create(benefit, this));
             show(screen);
         }},
        {"an activity war", qmData->warMap.row(kActivityWar)->describe, 80,
         [] { ActSceneLayer::open(kActivityWar); }},
        {"a stage", qmData->warMap.row(kStage)->describe, 75,
         [this] { show(NetLevelInfoLayer::create(kStage, this)); }},
        {"the wardrobe", effect, 24, [this] { show(EquipFashionLayer::create(&history->heroes[0], this)); }},
        {"the title of a notice", qmData->net_prompt.row(kNotice)->textA, 30,
         [] { NoticeActOpenLayer::open({kNotice}); }},
        {"a notice", qmData->net_prompt.row(kNotice)->textB, 50, [] { NoticeActOpenLayer::open({kNotice}); }},
    };
    // Within the loop `open` is the function of the case and hides the fixture's template of that
    // name.
    for (const auto& [page, text, letters, open] : cases) {
        // One sign takes 3 bytes in UTF-8, so 24 letters are reached at 72 bytes.
        text.clear();
        while (text.size() < 3 * letters) text += "言";
        // Needed here because some cases open their page without `show`, which would clear the one
        // before.
        SceneHandler::getInstance()->removeFuncLayer();
        open();
        StartedGame::frames(30);
        ASSERT_TRUE(labelOf(text)) << page;
        EXPECT_FALSE(leavesItsPlace(*labelOf(text))) << page;
        // The text may be made smaller to fit, but not below size 10.
        EXPECT_GE(labelOf(text)->fontSize(), 10) << page;
    }
}

TEST_F(LongTexts, TheNameOfWhoOpensAScenarioStaysReadable) {
    constexpr int kScenario = 306;
    const NetStory& scenario = *qmData->net_story.row(kScenario);
    // The number in the condition is one more than the key of the hero's row, hence the
    // subtraction.
    qmData->dic_hero.row(scenario.condition.begin()->second - 1)->name = "公孙不屈";
    for (const Size bar : {Size{152, 28}, Size{124, 42}}) {  // in the list, and on the button
        Layer* const screen = Layer::create();
        screen->setContentSize(bar);
        addUnlockMarker(screen, scenario);
        show(screen);
        // The marker adds words after the name, so its label cannot be found by an exact text. The
        // last one shown is taken, and the name at its start confirms the choice.
        const Label* const text = OnlineStage::shown<Label>().back();
        EXPECT_THAT(text->text(), testing::StartsWith("公孙不屈"));
        EXPECT_GE(text->fontSize(), 14) << bar.width;
        // The layer has the size of the bar, so the bar's width is the limit for the text's right
        // edge.
        EXPECT_LE(text->boundingBox().right(), bar.width);
    }
}

// Title card, title bar, conditions and the chooser, over a battle of the sample.
#include <gmock/gmock.h>

#include "battle/screen/OpenBattle.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "model/unit/SkillAttr.h"
#include "net/screens/PVPData.h"
#include "ui/battle/overlays/BattleTitleLayer.h"
#include "ui/battle/overlays/BattleWinConditionLayer.h"
#include "ui/battle/overlays/GoodsOrSkillDate.h"
#include "ui/battle/overlays/SceneTitleLayer.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/citywar/CityData.h"

using namespace engine;
using testing::Contains, testing::ElementsAre, testing::IsSupersetOf, testing::Not;

namespace {

class OverlaysTest : public OpenBattle {
protected:
    static constexpr int kSalve = 2001;
    // Points to touch on the first two entries of the chooser, which stand 148 apart in x.
    static constexpr Vec2 kFirstSlot{96, 124}, kSecondSlot{244, 124};

    // CityData is a singleton and outlives the fixture. Without the reset the siege of one test
    // would still be set in the next.
    ~OverlaysTest() override { *CityData::getInstance() = {}; }

    static void seconds(float time) {
        for (int frame = 0; frame < static_cast<int>(time / Director::kStep); ++frame) frames();
    }
    // Visits a node before its children and these in their order, so the list follows the tree and
    // ElementsAre can rely on it. Visibility isn't checked: hidden labels are collected too.
    static void collect(const Node& node, std::vector<const Label*>& labels) {
        if (const auto* label = dynamic_cast<const Label*>(&node)) labels.push_back(label);
        for (const auto& child : node.children()) collect(*child, labels);
    }
    static std::vector<std::string> textsOf(const Node& node = *Director::instance().scene()) {
        std::vector<const Label*> labels;
        collect(node, labels);
        std::vector<std::string> texts;
        for (const Label* label : labels) texts.push_back(label->text());
        return texts;
    }
    // The bar is built anew instead of being told of the change, so whatever it should show has to
    // be set before this call. A test that changes a name later calls it again.
    void titleAnew(int mode) {
        state.BattleMode = mode;
        screen->titleBar->removeFromParent();
        screen->titleBar = SceneTitleLayer::create();
        Director::instance().scene()->addChild(screen->titleBar.get());
    }
    // The clock is stopped first, so that the time left shrinks by Deadline::skip() and not by how
    // long the test runs. Deadline and holder must be set before titleAnew() creates the bar that
    // reads them.
    void besiege(int secondsLeft) {
        Deadline::stopTime(1);
        CityData::getInstance()->RemainTime = Deadline::in(secondsLeft);
        CityData::getInstance()->CurWarData.PlayerName = "holder";
        titleAnew(BattleModes::CityWarStronghold);
    }
    // The assertion at the end leaves just this helper, not the test that called it.
    void openChooser(ActionChoice choice) {
        tapUnit(sage);
        screen->controler.SelectAction(choice);
        frames();
        ASSERT_TRUE(screen->modalLayer);
    }
};

TEST_F(OverlaysTest, ALongNameEndsBeforeThePoolsOfTheChooser) {
    constexpr float kPoolIcon = 208;
    // The name goes into the hero table, from which the chooser takes its heading, and the copy
    // serves to find that label again.
    const std::string name = tables.dic_hero.row(sage->actorId)->name = "a long name of a sage";
    openChooser(ActionChoice::Skill);
    std::vector<const Label*> labels;
    collect(*screen->modalLayer.get(), labels);
    const auto heading = std::ranges::find(labels, name, &Label::text);
    ASSERT_NE(heading, labels.end());
    EXPECT_LE((*heading)->boundingBox().right(), kPoolIcon);
}

TEST_F(OverlaysTest, TheCardNamesTheWarOrBothPlayers) {
    EXPECT_THAT(textsOf(*makeInit<BattleTitleLayer>()),
                ElementsAre(tables.warMap.row(kWar)->name, testing::AnyOfArray(tables.tips)));
    state.playerInfo->Name = "me";
    besiege(60);
    // With no tips to draw from, the card must hold the two names and nothing else, as ElementsAre
    // also fails on a surplus label.
    tables.tips.clear();
    EXPECT_THAT(textsOf(*makeInit<BattleTitleLayer>()), ElementsAre("me", "holder"));
}

TEST_F(OverlaysTest, TheTitleSlidesAwayAndComesBackForATouch) {
    const auto left = [this] { return screen->titleBar->children().at(0)->position().x; };
    const float shown = left();
    // The bar still stands after 7.5 seconds and has gone after 10. Its exact moment of leaving is
    // left open between the two.
    seconds(7.5f);
    EXPECT_EQ(left(), shown);
    seconds(2.5f);
    const float hidden = left();
    EXPECT_LT(hidden, shown - 40);
    const Node& title = *screen->titleBar->children().at(0)->children().at(0);
    EXPECT_FALSE(title.isVisible()) << "a splinter of it would stay at the screen's edge";

    // The second touch comes while the bar is on its way back. It must neither turn the bar round
    // nor shift its goal, so three seconds later it stands where it first stood, and after five
    // more it is hidden again.
    tap({10, 15});
    frames(10);
    tap({10, 15});  // while it slides
    seconds(3);
    EXPECT_NEAR(left(), shown, 0.01);
    EXPECT_TRUE(title.isVisible());
    seconds(5);
    EXPECT_NEAR(left(), hidden, 0.01);
}

TEST_F(OverlaysTest, ArenasShowBothPlayers) {
    state.playerInfo->Name = "me";
    PVPData& arena = *PVPData::getInstance();
    // No opponent is known at rank 3 yet, so the bar has to put up with the gap and show an empty
    // name. Once the entry exists, a new bar shows it.
    arena.SelectRank = 3;
    titleAnew(BattleModes::Arena);
    EXPECT_THAT(textsOf(*screen->titleBar.get()), ElementsAre("me", "1/20", ""));
    (arena.opponents[3] = std::make_shared<PVPActorData>())->Name = "third";
    titleAnew(BattleModes::Arena);
    EXPECT_THAT(textsOf(*screen->titleBar.get()), Contains("third"));
    // PVPData is a singleton as well, and its opponents would reach into later tests.
    arena.clearData();

    tables.warMap.row(kWar)->model = 1;
    CityPVPData::getInstance()->player.Name = "citizen";
    titleAnew(BattleModes::CityConquest);
    EXPECT_THAT(textsOf(*screen->titleBar.get()), Contains("citizen"));
}

TEST_F(OverlaysTest, ASiegeIsLostWithFourSecondsLeft) {
    besiege(6);
    EXPECT_EQ(CityData::getInstance()->RemainWarId, kWar);
    openChooser(ActionChoice::Skill);
    // A weak reference lets the chooser die when it is closed, so the check below accepts both a
    // destroyed node and one that was taken out of the scene.
    const WeakRef<Node> chooser = screen->modalLayer.get();
    // Each pass moves the stopped clock by a sixtieth of a second along with a frame. From 6
    // seconds down to 4 takes about 120 passes, so 200 are enough and still end the loop if the
    // siege isn't decided.
    for (int frame = 0; frame < 200 && !isDecided(stateNow()); ++frame) {
        Deadline::skip(1. / 60);
        frames();
    }
    EXPECT_THAT(textsOf(), IsSupersetOf({std::string("00:04"), std::string(LL("citywartimeout"))}));
    EXPECT_FALSE(chooser && chooser->parent());
    // The bar notes the war in RemainWarId while it is up and sets it back to 0 on leaving.
    screen->titleBar->removeFromParent();
    EXPECT_EQ(CityData::getInstance()->RemainWarId, 0);
}

TEST_F(OverlaysTest, ASiegeThatIsWonDoesntTimeOut) {
    besiege(5);
    screen->controler.state = ControlerState::Victory;
    screen->modalLayer = screen->titleBar.get();  // holds the battle in that state
    // 5 - 3 leaves 2 seconds, well below the four at which an undecided siege is lost.
    Deadline::skip(3);
    seconds(3);
    EXPECT_EQ(stateNow(), ControlerState::Victory);
    EXPECT_THAT(textsOf(), Not(Contains(LL("citywartimeout"))));
}

TEST_F(OverlaysTest, TheScriptsConditionsCloseByThemselvesAndTheMenusLeaveTheSlotAlone) {
    screen->conditionTextsA = {{0, "win"}};
    screen->conditionTextsB = {{0, "lose"}};
    state.maxRound = 99;
    Layer* const scripted = BattleWinConditionLayer::create(screen, true);
    SceneHandler::getInstance()->addFuncLayer(scripted);
    screen->modalLayer = scripted;
    EXPECT_THAT(textsOf(*scripted),
                ElementsAre("win", "lose", std::to_string(tables.warMap.row(kWar)->round)));

    state.highlightArea = {1, 8, 8, 9, 9};
    // This second layer is opened as the menus do it and isn't put into modalLayer. The tap meant
    // for it must leave the scripted layer in that slot and must not start the highlighting of the
    // area.
    SceneHandler::getInstance()->addFuncLayer(BattleWinConditionLayer::create(screen, false));
    tap({300, 200});
    EXPECT_EQ(screen->highlightFrame, 0);
    // The scripted layer goes by itself after about four seconds: at 3.8 it still holds the slot,
    // at 4.2 the slot is empty.
    seconds(3.8f);
    EXPECT_TRUE(screen->modalLayer);
    seconds(0.4f);
    EXPECT_FALSE(screen->modalLayer);
}

TEST_F(OverlaysTest, SkillsShowTheirCostOrTheCastsThatAreLeft) {
    tables.dic_hero.row(sage->actorId)->skill = 0;
    sage->copiedSkills = {{4, {4, 1, true}}};
    // Skill ids are one higher than their rows, so skill 1 is row 0 and skill 4 is row 3. The id
    // 99999 has no row and must drop out of the list.
    sage->traitSkills = {1, 99999};
    tables.dic_skill.row(0)->times = 3;
    sage->skillUses[0] = 2;
    const int cost = tables.dic_skill.row(3)->GetMpConsume(sage, 0);
    EXPECT_THAT(GetSkillDateList(*sage),
                ElementsAre(GoodsOrSkillDate{4, cost, false, true}, GoodsOrSkillDate{1, 1}));
    // 3 casts less 2 used left 1 above. Four used would give -1, which has to show as 0, with the
    // entry unavailable.
    sage->skillUses[0] = 4;
    EXPECT_EQ(GetSkillDateList(*sage).back(), (GoodsOrSkillDate{1, 0, false}));
}

TEST_F(OverlaysTest, AScoreRaceOffersItsOwnStock) {
    // An item with a count of 0 isn't offered.
    state.consumables = {{kSalve, 2}, {kSalve + 1, 0}};
    EXPECT_THAT(GetGoodsDateList(), ElementsAre(GoodsOrSkillDate{kSalve, 2}));
    state.BattleMode = BattleModes::Activity;
    ActSceneInfo race;
    // In a race of type 2 the items come from the race's own row; the 2 salves of the player must
    // not appear.
    race.type = 2;
    race.items = {{kSalve + 1, 5}};
    tables.actSceneMap.put(kWar, race);
    EXPECT_THAT(GetGoodsDateList(), ElementsAre(GoodsOrSkillDate{kSalve + 1, 5}));
}

TEST_F(OverlaysTest, OnlyATapOnAnEntryThatIsntGreyChooses) {
    tables.dic_hero.row(sage->actorId)->skill = 0;
    sage->copiedSkills = {{1, {1, 1, true}}, {10, {10, 1, false}}};
    openChooser(ActionChoice::Skill);
    // The first slot is grey, and a press that moves 6 before it is lifted is a drag. Neither may
    // choose, and the 60 frames give a wrong choice time to close the layer.
    tap(kFirstSlot);
    press(kSecondSlot);
    move(kSecondSlot + Vec2{0, 6});
    lift(kSecondSlot + Vec2{0, 6});
    frames(60);
    ASSERT_TRUE(screen->modalLayer);

    tap(kSecondSlot);
    EXPECT_FALSE(screen->modalLayer);
    // The second slot holds skill 10, which is row 9.
    EXPECT_EQ(screen->controler.selectedSkill, tables.dic_skill.row(9));
    EXPECT_TRUE(sage->getIsCopySkill());
}

TEST_F(OverlaysTest, ATouchBesideTheChooserChoosesNothing) {
    state.consumables = {{kSalve, 2}};
    openChooser(ActionChoice::Item);
    tap({3, 200});
    EXPECT_FALSE(screen->modalLayer);
    EXPECT_EQ(screen->controler.selectedGoods, nullptr);
    // The sage is still selected after the chooser was dismissed, so it opens again without
    // another tap on him.
    screen->controler.SelectAction(ActionChoice::Item);
    frames();
    tap(kFirstSlot);
    EXPECT_EQ(screen->controler.selectedGoods, tables.dic_item.row(kSalve));
}

}  // namespace

/*
 * Checks the panels, the action menu and the row of buttons around the battle map by the texts
 * they show, the buttons they enable and where they stand. A test either calls a panel's own
 * update method or taps fixed points of the row, lets frames pass where something is animated or
 * timed, and then gathers the visible labels with textsOn(). Unit values, battle mode and settings
 * come from the shared state, so they have to be set before the panel is updated or created.
 */
#include <gmock/gmock.h>

#include "battle/panels/ActionGainSprite.h"
#include "battle/panels/ActorInfoSprite.h"
#include "battle/panels/LabelSprite.h"
#include "battle/panels/LandInfoSprite.h"
#include "battle/panels/MenuBarLayer.h"
#include "battle/panels/SelectActionLayer.h"
#include "battle/screen/OpenBattle.h"
#include "data/TextLookup.h"
#include "model/state/SettingFlags.h"
#include "model/unit/States.h"
#include "ui/kit/Button.h"

namespace {

using testing::AllOf, testing::Contains;

class BattlePanelsTest : public OpenBattle {
protected:
    // Walks the tree from the given node and returns the texts in the order of the children. A
    // hidden node hides all that is below it, so old texts in closed parts do not count. A label
    // gives its own text and is not searched further.
    static std::vector<std::string> textsOn(const engine::Node* node) {
        if (!node->isVisible()) return {};
        if (const auto* label = dynamic_cast<const engine::Label*>(node)) return {label->text()};
        std::vector<std::string> texts;
        for (const engine::Node* child : node->children())
            std::ranges::move(textsOn(child), std::back_inserter(texts));
        return texts;
    }
    // The buttons are 50 apart and aimed at in their middle: place 5 is at x = 275, place 6 at x =
    // 325.
    static engine::Vec2 rowButton(int place) { return {25 + 50 * static_cast<float>(place), 371}; }
    static constexpr engine::Vec2 kTab{615, 371};
};

TEST_F(BattlePanelsTest, TheGainPanelRunsInTenSteps) {
    foe->setActorIdAttribute("BASE_HP", 100);
    foe->setActorIdAttribute("GOODS_ADD_HP", 0);
    foe->setActorIdAttribute("CUR_HP", 100);
    foe->setActorIdAttribute("BASE_MP", 40);
    foe->setActorIdAttribute("GOODS_ADD_MP", 0);
    foe->setActorIdAttribute("CUR_MP", 40);
    screen->gainPanel->updateSprite(foe, -5, -20);
    int mp = 40;
    // A loss of 5 in ten steps is half a point a step, rounded down: 99.5 shows as 99, 99.0 as 99,
    // 98.5 as 98. The two extra values at the end make sure that it stops at 95. MP falls by 20 /
    // 10 = 2 a step and is held at 20 in the same way.
    for (const int hp : {99, 99, 98, 98, 97, 97, 96, 96, 95, 95, 95, 95}) {
        frames();
        mp = std::max(mp - 2, 20);
        EXPECT_THAT(textsOn(screen->gainPanel),
                    AllOf(Contains(std::to_string(hp) + "/100"), Contains(std::to_string(mp) + "/40")));
    }
}

TEST_F(BattlePanelsTest, TheUnitPanelFollowsTheUnit) {
    ActorInfoSprite& panel = *screen->unitPanel;
    // One visible child is not an icon and is taken off the count.
    const auto icons = [&] { return std::ranges::count_if(panel.children(), &engine::Node::isVisible) - 1; };
    foe->buffs = {
        {1, {.roundsLeft = 1}}, {2, {.roundsLeft = 0}}, {21, {.roundsLeft = 2}}, {77777, {.roundsLeft = 1}}};
    panel.updateSprite(foe, tables.map_terrain.row(2));
    EXPECT_THAT(textsOn(&panel), Contains(LL("dijun")));
    // Four buffs give two icons; buff 2, for one, has no rounds left.
    EXPECT_EQ(icons(), 2);

    spear->setHadEnergy(true);
    spear->setActorIdAttribute("ACTOR_CUR_ENERGY", 3);
    spear->setActorIdAttribute("BASE_MP", 8);
    panel.updateSprite(spear, nullptr);
    // A unit with energy shows it where others show MP, with BASE_MP as the maximum.
    EXPECT_THAT(textsOn(&panel), Contains("3/8"));
    // The panel is used again for another unit, so the icons of the first have to be gone.
    EXPECT_EQ(icons(), 0);
}

TEST_F(BattlePanelsTest, TheTerrainPanelNamesWhatLiesOnTheCellAndStandsTowardTheMiddle) {
    constexpr int kVillage = 18;
    state.viewX = state.viewY = 0;
    state.mapElems.emplace_back(3, 2, kVillage);
    screen->landPanel->updateSprite(3, 2);
    EXPECT_THAT(textsOn(screen->landPanel), Contains(LL("keyihuifu")));
    // Cell (3, 2) begins at x = 144 and y = 96, so the panel starts at its right edge, 144 + 48 =
    // 192. Positions count from the bottom of the 400 pixel screen, and the 98 puts the panel's
    // top level with the cell's.
    EXPECT_EQ(screen->landPanel->position(), (engine::Vec2{192, 400 - 96 - 98}));
    screen->landPanel->updateSprite(10, 6);
    // Cell (10, 6) is to the right of the middle, so the panel goes to its left, 160 before x =
    // 480. Its foot is level with the cell's lower edge, 7 * 48 = 336 from the top.
    EXPECT_EQ(screen->landPanel->position(), (engine::Vec2{480 - 160, 400 - 336}));
}

TEST_F(BattlePanelsTest, ATipWithoutATimeWaitsForAPressUnlessNobodyPlays) {
    LabelSprite& tip = *screen->tipBox;
    tip.updateSprite("soon gone", 1, 0.1f);
    // The first tip's 0.1 seconds are still running here. They must not hide the second one, whose
    // time of 0 means that it waits for a press.
    tip.updateSprite("stays", 77, 0);
    frames(70);
    EXPECT_THAT(textsOn(&tip), testing::ElementsAre("stays"));
    tapCell({6, 6});
    EXPECT_FALSE(tip.isVisible());

    // Nobody would press in an automatic battle, so the same kind of tip goes away after about a
    // second.
    BattleControler::auto_run = 1;
    tip.updateSprite("read by nobody", 2, 0);
    frames(62);
    EXPECT_FALSE(tip.isVisible());
}

TEST_F(BattlePanelsTest, TheActionMenuOffersWhatTheUnitCanUse) {
    // The menu reads the current unit, so curActor is set before the buttons are worked out.
    // Places 1 and 2 are the ones that follow skills and items.
    const auto offers = [&] {
        state.curActor = sage;
        screen->actionMenu->setActionButton();
        const auto buttons = screen->actionMenu->children().front()->children();
        const auto enabled = [&](size_t place) {
            return static_cast<Button*>(buttons[place].get())->isEnabled();
        };
        return std::pair{enabled(1), enabled(2)};
    };
    // A reference into the table: changing ueid below changes the item the player already carries.
    GoodsItem& item = tables.dic_item.begin()->second;
    sage->curSkillLevels = {{1, 1}};
    state.consumables = {{item.goodId, 2}};
    item.ueid = 36;
    EXPECT_EQ(offers(), std::pair(true, false));
    item.ueid = 43;
    EXPECT_EQ(offers(), std::pair(true, true));
    // Silence bars skills but not items, while the move-only mark below bars both.
    sage->buffFlags.set(States::Silenced, 1);
    EXPECT_EQ(offers(), std::pair(false, true));
    sage->setActorIdAttribute("ACTOR_ONLY_MOVE", 2);
    EXPECT_EQ(offers(), std::pair(false, false));
}

TEST_F(BattlePanelsTest, TheRowOfButtonsDependsOnTheBattle) {
    const struct {
        int mode, war;
        size_t buttons;
    } cases[] = {{BattleModes::Campaign, kWar, 7},
                 {BattleModes::Campaign, 500, 6},
                 {BattleModes::Daily, kWar, 6},
                 {BattleModes::EliteArmy, kWar, 5},
                 {BattleModes::Arena, kWar, 4}};
    for (const auto& [mode, war, buttons] : cases) {
        state.BattleMode = mode;
        state.battleWarId = war;
        // The row is put together when the layer is created, so each case creates a new one. War
        // 500 has one button fewer than kWar in the same mode.
        EXPECT_EQ(MenuBarLayer::create(screen)->mainMenu->children().size(), buttons) << mode;
    }
}

TEST_F(BattlePanelsTest, TheSpeedGoesRoundAndIsKept) {
    tap(kTab);
    // The speed starts at 1, so the taps give 5, then 10, then 1 again.
    for (const int scale : {5, 10, 1, 5}) {
        tap(rowButton(5));
        EXPECT_EQ(engine::Director::instance().timeScale(), scale);
    }
    // A stored 0 would stand the battle still, so loading turns it into 1. A value that is too
    // high, like 100, is held at 10 when the bar is updated.
    state.settingFlags[SettingFlag::BattleSpeed] = 0;
    loadSettingFlag();
    EXPECT_EQ(state.settingFlags[SettingFlag::BattleSpeed], 1);

    state.settingFlags[SettingFlag::BattleSpeed] = 100;
    MenuBarLayer::create(screen)->updateState();
    EXPECT_EQ(engine::Director::instance().timeScale(), 10);
}

TEST_F(BattlePanelsTest, TheTabEndsTheAutomaticBattleAndATapBesideTheRowOnlyClosesIt) {
    tap(kTab);
    tap(rowButton(6));
    EXPECT_TRUE(state.autoBattle);
    // The tap lands on a unit while the row is open. It only closes the row and is not passed on
    // to the map, so no unit is selected.
    tapUnit(spear);
    EXPECT_FALSE(screen->menuBar->mainMenu->isVisible());
    EXPECT_EQ(state.curActor, nullptr);
    tap(kTab);
    EXPECT_FALSE(state.autoBattle);
}

}  // namespace

// The battle screen on the sample's forest map, in the player's turn, without a script's entry.
#pragma once
#include <gtest/gtest.h>

#include "app/SceneHandler.h"
#include "base/canvas/DBufferGraphics.h"
#include "battle/rules/Aims.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "support/StartedGame.h"

// Opens a real battle screen on a canvas of 640 by 400 and puts five heroes on the map. Time
// stands still between calls of frames, so whatever a test sets off needs them to unfold.
class OpenBattle : public testing::Test, protected StartedGame {
protected:
    static constexpr int kWar = 502;

    OpenBattle() : StartedGame(640, 400) {}

    void SetUp() override {
        tables.ParseData();
        state.loadInitialData();
        state.loadUserData();
        SceneHandler::getInstance()->removeFuncLayer();
        state.settingFlags[SettingFlag::BattleSpeed] = 0;
        state.BattleMode = BattleModes::Campaign;
        state.battleWarId = kWar;
        // The screen goes up before the units, since enlist adds their figures to its controller.
        // The fixture keeps a plain pointer and doesn't delete the screen, so a test that leaves
        // the battle must not use it afterwards.
        Chess::getInstance()->appendScreen(screen = new BattleScreen);
        state.sceneMode = SceneModes::Battle;
        state.mapIndex = kWar;
        state.GenerateMapArray(kWar - 1);
        state.backgroundImage.reset(QmImage::CreateByFileName("img/HM/502.jpg", 0));
        state.curRound = 1;
        state.maxRound = 20;
        state.settingFlags[SettingFlag::WalkingPace] = 0;
        spear = &enlist(1, 0, {8, 8});
        sage = &enlist(4, 0, {8, 9});
        ally = &enlist(2, 1, {11, 9});
        foe = &enlist(47, 2, {9, 6});
        farFoe = &enlist(46, 2, {10, 3});
        state.battleWindowState = 1;
        screen->initControl();
        // Set after initControl, so that the tests begin with the player choosing a unit, whatever
        // state that call left.
        screen->controler.state = ControlerState::ChooseUnit;
        CenterPos(9, 7);
        frames(2);
    }

    /// The canvas is painted in the last one; nothing goes to the window.
    static void frames(int count = 1) {
        // Painting is asked for when count has come down to 1: frames(5) makes four unpainted
        // steps and a painted one, frames(0) none.
        for (; count > 0; --count) engine::Director::instance().advance(engine::Director::kStep, count == 1);
    }

    // The list and the figure get pointers into state.heroes, so that container must not move its
    // units while the battle runs. A side that is neither Own nor Friendly lands in the enemy
    // list.
    HistoryActor& enlist(int heroIndex, int side, DPoint cell) {
        HistoryActor& unit = state.heroes[heroIndex];
        unit.side = static_cast<int8_t>(side);
        unit.cell_x = static_cast<uint16_t>(cell.x);
        unit.cell_y = static_cast<uint16_t>(cell.y);
        unit.InitAbility();
        (side == Sides::Own        ? state.ownList
         : side == Sides::Friendly ? state.friendList
                                   : state.enemyList)
            .push_back(&unit);
        state.LoadBattleActorImage(heroIndex);
        screen->controler.actors.push_back(std::make_unique<BattleActor>(&unit));
        return unit;
    }
    static BattleActor& figureOf(const HistoryActor* unit) {
        return *BattleControler::getBattleActor(unit->actorId);
    }
    ControlerState stateNow() const { return screen->controler.state; }

    static engine::Vec2 middleOfCell(DPoint cell) {
        const auto [x, y] = mapview::corner(cell);
        return {static_cast<float>(x + 24), static_cast<float>(y + 24)};
    }
    /// No time passes.
    void tap(engine::Vec2 point) {
        press(point);
        lift(point);
    }
    void tapCell(DPoint cell) { tap(middleOfCell(cell)); }
    void tapUnit(const HistoryActor* unit) { tapCell(standingCell(*unit)); }

    /// What the canvas holds on a cell.
    static std::vector<Pixel> pixelsOf(DPoint cell) {
        const DBufferGraphics& canvas = *Chess::getInstance()->getGraphics();
        const auto [left, top] = mapview::corner(cell);
        std::vector<Pixel> pixels;
        // Copies row by row, so a later frame can't change what was returned. The cell must lie
        // wholly on the canvas: beyond the right rim a row would run on into the next one.
        for (int y = top; y < top + mapview::kCell; ++y)
            for (const Pixel pixel :
                 canvas.pixels().subspan(static_cast<size_t>(y * canvas.width + left), mapview::kCell))
                pixels.push_back(pixel);
        return pixels;
    }

    BattleScreen* screen = nullptr;
    HistoryActor *spear = nullptr, *sage = nullptr, *ally = nullptr, *foe = nullptr, *farFoe = nullptr;
};

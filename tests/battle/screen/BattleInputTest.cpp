/*
 * Plays the battle screen through taps, presses, drags and the wheel, then reads the controller's
 * state, the panels and the notice. A tap on a unit leads from ChooseUnit to ChooseDestination, a
 * tap on a cell makes it walk and ends in ChooseTarget, and a tap on an enemy leads to
 * WalkThenAct. A refused tap shows a notice and leaves the state as it was, so several refusals
 * can be checked in a row. Taps only start things: walks and timers need frames() to run before
 * their result can be read.
 */
#include "app/SceneHandler.h"
#include "battle/panels/ActorInfoSprite.h"
#include "battle/panels/LabelSprite.h"
#include "battle/panels/LandInfoSprite.h"
#include "battle/panels/SelectActionLayer.h"
#include "battle/screen/MiniMap.h"
#include "battle/screen/OpenBattle.h"
#include "data/TextLookup.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "support/FrameRates.h"

namespace {

class BattleInputTest : public OpenBattle {
protected:
    // A hidden tip counts as no notice, whatever text it may still hold.
    std::string notice() const { return screen->tipBox->isVisible() ? screen->tipBox->text() : ""; }
    /// The spearman has walked nowhere and aims a skill; each of the units is a candidate.
    void aim(SkillAttr& skill, std::initializer_list<HistoryActor*> units) {
        // The tap makes the spearman the current unit in the regular way. Only then are the state
        // and the candidates overwritten by hand.
        tapUnit(spear);
        BattleControler& controler = screen->controler;
        controler.state = ControlerState::ChooseTarget;
        controler.selectedSkill = &skill;
        // Leaves only the given units as candidates.
        controler.ai.gainList.clear();
        for (HistoryActor* unit : units) {
            ActionGain& action = controler.ai.gainList.emplace_back();
            action.skill = &skill;
            // Acting from the cell where it stands means that no walk comes before the skill.
            action.fromX = spear->cell_x;
            action.fromY = spear->cell_y;
            action.targetX = unit->cell_x;
            action.targetY = unit->cell_y;
            action.targets.emplace_back().actor = unit;
        }
    }
};

TEST_F(BattleInputTest, ATapSelectsAUnitAndAnotherLetsItGo) {
    tapUnit(spear);
    EXPECT_EQ(stateNow(), ControlerState::ChooseDestination);
    // The action menu and the mini map take turns: one is open while the other is inactive.
    EXPECT_TRUE(screen->unitPanel->isVisible() && screen->actionMenu->isOpen() && !screen->miniMap->active);
    tapUnit(spear);
    EXPECT_EQ(stateNow(), ControlerState::ChooseUnit);
    EXPECT_TRUE(!state.curActor && !screen->actionMenu->isOpen() && screen->miniMap->active);
}

TEST_F(BattleInputTest, AnEmptyCellShowsItsTerrainForThreeSeconds) {
    tapCell({6, 6});
    // Three seconds are 180 frames at 60 a second, so the panel is still there after 170 and gone
    // after 190.
    frames(170);
    EXPECT_TRUE(screen->landPanel->isVisible());
    frames(20);
    EXPECT_FALSE(screen->landPanel->isVisible());
}

TEST_F(BattleInputTest, WhatAnswersATapCanBeReadAtAnySpeed) {
    // The battle runs ten times as fast, but the same frame counts hold as in the test above. Were
    // the panel on battle time, its 180 frames would be over after 18.
    engine::Director::instance().setTimeScale(10);
    tapCell({6, 6});
    frames(170);
    EXPECT_TRUE(screen->landPanel->isVisible());
    frames(20);
    EXPECT_FALSE(screen->landPanel->isVisible());
    screen->updateNotice("refused");
    frames(40);
    EXPECT_EQ(notice(), "refused");
    frames(15);
    EXPECT_EQ(notice(), "");
}

TEST_F(BattleInputTest, TheUnitPanelGoesBeforeItsNumbersAreOld) {
    for (const ControlerState next : {ControlerState::PlayAction, ControlerState::EnemyTurnStart}) {
        screen->controler.state = ControlerState::ChooseUnit;
        screen->unitPanel->updateSprite(foe, nullptr);
        frames();
        EXPECT_TRUE(screen->unitPanel->isVisible());
        screen->controler.state = next;
        frames();
        EXPECT_FALSE(screen->unitPanel->isVisible());
    }
}

TEST_F(BattleInputTest, AUnitThatWasJustStruckIsShownByATap) {
    for (HistoryActor* const unit : {spear, foe}) {
        tapUnit(unit);
        // The panel is hidden and the state set back by hand, while anything else the first tap
        // did stays. The second tap has to show the panel and not just let the unit go.
        screen->unitPanel->setVisible(false);  // as any action does
        screen->controler.state = ControlerState::ChooseUnit;
        tapUnit(unit);
        EXPECT_TRUE(screen->unitPanel->isVisible()) << unit->actorId;
    }
}

TEST_F(BattleInputTest, AUnitWalksAndIsTakenBack) {
    tapUnit(spear);
    tapCell({8, 7});
    frames(10);
    EXPECT_EQ(standingCell(*spear), (DPoint{8, 7}));
    ASSERT_EQ(stateNow(), ControlerState::ChooseTarget);
    // One of the player's own units cannot be struck. The refusal neither ends the choice of a
    // target nor undoes the walk.
    tapUnit(sage);
    EXPECT_EQ(notice(), LL("bunenggongjijifangbudui"));
    EXPECT_EQ(stateNow(), ControlerState::ChooseTarget);
    // A cell with nothing to strike takes the walk back: the unit returns from (8, 7) to (8, 8)
    // and may choose a destination again.
    tapCell({5, 6});
    EXPECT_EQ(standingCell(*spear), (DPoint{8, 8}));
    EXPECT_EQ(stateNow(), ControlerState::ChooseDestination);
}

TEST_F(BattleInputTest, AWalkTakesAsLongAtAnyFrameRate) {
    tapUnit(spear);
    int quickest = 0;
    for (const int rate : kFrameRates) {
        tapCell({8, 7});
        const int steps = stepsUntil(rate, [this] { return stateNow() == ControlerState::ChooseTarget; });
        // The first rate sets the measure. The others may miss it by as many steps as one of their
        // frames holds, because the end of the walk is only noticed between frames.
        if (quickest == 0) quickest = steps;
        EXPECT_NEAR(steps, quickest, stepsOfFrame(rate)) << rate;
        // Takes the walk back, so that each rate starts from the same cell.
        tapCell({5, 6});
        ASSERT_EQ(standingCell(*spear), (DPoint{8, 8}));
    }
}

TEST_F(BattleInputTest, UnitsThatMayNotWalkTellWhy) {
    // The loop does not undo what a case prepares, so the order counts: a stunned spearman is
    // still banished, and one that has acted is both. The message of the later case has to win.
    const std::tuple<HistoryActor*, std::function<void()>, const char*> cases[] = {
        {ally, [] {}, "zheshiyoujunbudui"},
        {foe, [] {}, "zheshidijunbudui"},
        {spear, [&] { spear->buffFlags.set(States::Banished, 1); }, "shenjie"},
        {spear, [&] { spear->buffFlags.set(States::Stunned, 1); }, "hunluan"},
        {spear, [&] { spear->setActorIdAttribute("ACTION_FINISHED", 1); }, "xingdongyijingjiesu"}};
    for (const auto& [unit, prepare, key] : cases) {
        prepare();
        tapUnit(unit);
        EXPECT_FALSE(screen->actionMenu->isOpen()) << key;
        // The first tap shows the unit, and only the second one tells why it may not walk.
        tapUnit(unit);
        EXPECT_EQ(notice(), LL(key));
        EXPECT_EQ(stateNow(), ControlerState::ChooseUnit) << key;
        // Stepping back over a unit has opened its page.
        SceneHandler::getInstance()->removeFuncLayer();
        screen->ResetBattleScreenState();
    }
}

TEST_F(BattleInputTest, ATapOnAnEnemyWalksUpToItUnlessTheUnitIsHeld) {
    tapUnit(spear);
    // Selecting the spearman already works out his blow, and the loss shows as a negative preview
    // on the enemy.
    EXPECT_LT(figureOf(foe).preview_hp, 0);
    spear->buffFlags.set(States::Banished, 1);
    tapUnit(foe);
    // A banished unit cannot walk up to the enemy, so the tap selects the enemy instead of
    // attacking it.
    EXPECT_EQ(state.curActor, foe);

    spear->buffFlags.set(States::Banished, 0);
    tapUnit(spear);
    tapUnit(foe);
    EXPECT_EQ(stateNow(), ControlerState::WalkThenAct);
    EXPECT_EQ(screen->controler.ai.mostGain->firstUnit(), foe);
}

TEST_F(BattleInputTest, ARefusalIsToldOverTheListThatOpensAgain) {
    SkillAttr& skill = *tables.dic_skill.row(0);
    aim(skill, {foe});
    // This enemy is not among the candidates, so the tap is refused and the list opens again.
    tapUnit(farFoe);
    ASSERT_TRUE(screen->modalLayer);
    // The last child is drawn above its siblings, so the label has to be last to be read over the
    // list.
    const auto* const over = dynamic_cast<LabelSprite*>(screen->modalLayer.get()->children().back().get());
    ASSERT_TRUE(over);
    engine::Director::instance().setTimeScale(10);
    frames(40);
    EXPECT_TRUE(over->isVisible()) << "at any speed";
    frames(10);
    EXPECT_FALSE(over->isVisible());
}

TEST_F(BattleInputTest, ABarredTargetIsRefused) {
    aim(*tables.dic_skill.row(0), {foe});
    // A reference into the candidate list. It can be changed between the taps because a refusal
    // leaves the list in place.
    ActionSingleGain& entry = screen->controler.ai.gainList[0].targets[0];
    entry.hitProtectedUnit = true;
    tapUnit(foe);
    EXPECT_EQ(notice(), LL("wufaduizhujiangshiyong"));
    // Both marks are set now, and the blocked cell is reported before the protected unit.
    entry.blocked = true;
    tapUnit(foe);
    EXPECT_EQ(notice(), LL("cidiwufashiyong"));
    EXPECT_EQ(stateNow(), ControlerState::ChooseTarget);
}

TEST_F(BattleInputTest, ASkillThatFindsNobodyLeavesTheBlowsAsTheyWere) {
    tapUnit(spear);
    // The loss the normal blow would cause. A skill without targets must not wipe it, and the tap
    // on the enemy afterwards still starts that blow.
    const int loss = figureOf(foe).preview_hp;
    ASSERT_LT(loss, 0);
    screen->controler.SelectSkill(&*std::ranges::find(tables.dic_skill, "旋斩", &SkillAttr::name));
    EXPECT_EQ(notice(), LL("cidiwufashiyong"));
    EXPECT_EQ(figureOf(foe).preview_hp, loss);
    tapUnit(foe);
    EXPECT_EQ(stateNow(), ControlerState::WalkThenAct);
}

TEST_F(BattleInputTest, TheFallenRiseOnlyWhereTheyCanStand) {
    constexpr int8_t kBorder = 30;
    // Code that mixed up x and y would look at the other cell and fail both ways.
    constexpr DPoint open{9, 8}, closed{8, 9};  // the same numbers, exchanged
    sage->setActorIdAttribute("CUR_HP", 0);
    sage->hidden = 1;
    state.mapGrid[history->cellIndex(closed)] = kBorder;
    aim(*tables.dic_skill.row(0), {sage});
    ActionGain& action = screen->controler.ai.gainList[0];
    action.targets[0].reviveFlag = true;
    action.targets[0].reviveUnitId = sage->actorId;
    // The closed cell comes first, because its refusal stays in ChooseTarget and the same aim can
    // be used again. A successful rise leaves that state.
    for (const DPoint cell : {closed, open}) {
        std::tie(action.targetX, action.targetY) = std::tie(cell.x, cell.y);
        tapCell(cell);
        EXPECT_EQ(stateNow() == ControlerState::ChooseTarget, cell == closed);
    }
}

TEST_F(BattleInputTest, WhoForgoesTheBlowsAfterASkillHasStillActed) {
    tapUnit(spear);
    tapCell({8, 7});
    frames(10);
    ASSERT_EQ(stateNow(), ControlerState::ChooseTarget);
    // With blows still to come and no script left, the right click gives them up. It must not walk
    // the unit back from (8, 7), and the turn counts as used.
    screen->controler.ai.actAgainCount = 2;
    screen->controler.scripts.ClearScriptList();  // the skill has played
    screen->RpointerPressed(300, 200);
    while (stateNow() == ControlerState::PlayAction) frames();
    EXPECT_EQ(standingCell(*spear), (DPoint{8, 7}));
    EXPECT_NE(spear->getActorIdAttributeValue("ACTION_FINISHED"), 0);
}

TEST_F(BattleInputTest, AnExchangeTakesTwoUnitsNearEachOther) {
    SkillAttr& exchange = *tables.dic_skill.row(0);
    exchange.seid = SkillKinds::ExchangePlaces;
    RangeRow near;
    // The second unit may be on the same cell or three columns away from the first. The row goes
    // in last, so its index is the size less one.
    near.offsets = {{0, 0}, {3, 0}};
    near.count = 2;
    tables.dic_mp_se.add(near);
    exchange.setSkillEffectId(tables.dic_mp_se.size() - 1);
    // Static, so picks from an earlier exchange would still count.
    ActionGain::msSwapActorId.clear();
    aim(exchange, {sage, foe});

    tapUnit(foe);
    // Picking the same unit twice is refused, and the first pick stays.
    tapUnit(foe);
    EXPECT_EQ(notice(), LL("liangcimubiaobunengxiangtong"));
    tapUnit(sage);
    // The sage is out of range of the enemy, so it does not complete the pair but takes over as
    // the first pick.
    EXPECT_EQ(ActionGain::msSwapActorId, std::set<int>{sage->actorId}) << "too far from the first";
    ASSERT_EQ(stateNow(), ControlerState::ChooseTarget);
    // The ally was not given to aim() as a candidate. It is accepted as the second unit, and the
    // targets keep the order of the picks.
    tapUnit(ally);
    EXPECT_NE(stateNow(), ControlerState::ChooseTarget);
    const auto& targets = screen->controler.ai.mostGain->targets;
    ASSERT_EQ(targets.size(), 2u);
    EXPECT_TRUE(targets[0].actor == sage && targets[1].actor == ally);
}

TEST_F(BattleInputTest, ALongPressOnEmptyGroundAsksToEndTheTurn) {
    press(middleOfCell({6, 6}));
    // Held this long, the press counts as a long one. Lifting the finger must not count as a tap
    // as well, or the terrain panel would open behind the question.
    frames(20);
    lift(middleOfCell({6, 6}));
    frames();
    EXPECT_TRUE(screen->modalLayer);
    EXPECT_FALSE(screen->landPanel->isVisible());
}

TEST_F(BattleInputTest, TheComputersChoiceBearsThePlayersFinger) {
    BattleControler::auto_run = 1;
    const auto [x, y] = mapview::corner(standingCell(*spear));
    // Marks the click as the computer's own. It is cleared again below, so that what follows
    // counts as the player's input.
    screen->skipNextClick = true;
    screen->autopointClicked(x, y);
    ASSERT_EQ(stateNow(), ControlerState::AutoDestination);
    screen->skipNextClick = false;
    screen->RpointerPressed(300, 200);
    tapUnit(sage);
    // Neither the right click nor the tap on another unit disturbs the destination the computer is
    // choosing.
    EXPECT_EQ(stateNow(), ControlerState::AutoDestination);
    EXPECT_EQ(state.curActor, spear);
}

TEST_F(BattleInputTest, ADragStaysOnTheMap) {
    const auto drag = [&](engine::Vec2 to) {
        press({300, 200});
        move(to);
        lift(to);
        return DPoint{state.viewX, state.viewY};
    };
    // A cell is 48 pixels wide, so a map of 20 columns would stop the view at 960 - 641 = 319.
    EXPECT_EQ(drag({-5000, -5000}), (DPoint{state.mapWidth * 48 - 641, state.mapHeight * 48 - 401}));
    EXPECT_EQ(drag({5000, 5000}), DPoint{});
    // Six cells are 288 pixels, less than the screen, so the far limit would be 288 - 641 = -353.
    // The view has to stay at 0 instead.
    state.mapWidth = state.mapHeight = 6;
    EXPECT_EQ(drag({100, 100}), DPoint{});
}

TEST_F(BattleInputTest, TheMouseWheelScrollsTheMapAndPointsAtNothing) {
    const DPoint before{state.viewX, state.viewY};
    events().wheelTurned(middleOfCell(standingCell(*spear)), {20, -50});
    // The view moves against the wheel's offset: 20 to the right lowers viewX by 20, and -50
    // raises viewY by 50.
    EXPECT_EQ((DPoint{state.viewX, state.viewY}), (DPoint{before.x - 20, before.y + 50}));
    EXPECT_FALSE(screen->unitPanel->isVisible());
}

TEST_F(BattleInputTest, AHeldFingerFastForwardsUntilItIsLiftedOrLost) {
    engine::Director& director = engine::Director::instance();
    // A tip without a time limit that ignores presses stays up through all the holds below.
    screen->tipBox->updateSprite("rests", LabelSprite::kRibbon, 0);
    screen->tipBox->setClickHide(false);
    state.actionSide = Sides::Enemy;
    const auto scaleWhileHeld = [&](int held, bool cancelled = false) {
        press({300, 200});
        frames(held);
        // Read while the finger is still down, since letting go brings the speed back to 1.
        const int scale = director.timeScale();
        cancelled ? events().touchCancelled(0) : lift({300, 200});
        frames(14);
        EXPECT_EQ(director.timeScale(), 1);
        return scale;
    };
    EXPECT_EQ(scaleWhileHeld(5), 1);
    EXPECT_EQ(scaleWhileHeld(14), 5);
    // A touch the system cancels never gets a lift, so it has to end the fast speed as well.
    EXPECT_EQ(scaleWhileHeld(14, true), 5);
    // In this mode a hold as long as the one that gave 5 before leaves the speed alone.
    state.BattleMode = BattleModes::CityWarStronghold;
    EXPECT_EQ(scaleWhileHeld(14), 1);
}

}  // namespace

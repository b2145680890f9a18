/*
 * Drives a unit's figure in an opened battle and checks how long its poses last, what they leave
 * behind and how the unit is drawn. A test puts the unit into a pose with setState(), runs it with
 * advance(), then counts the steps or compares the pixels of the unit's cell with an earlier
 * drawing. The walk list, the end facing, the frame counter and auto_run are static, so they are
 * shared between figures and have to be set before the call that reads them. In the drawing tests
 * the order of the drawings matters, because a figure keeps its tint and darkness from one
 * advance() to the next.
 */
#include "battle/panels/GainNumSprite.h"
#include "battle/screen/OpenBattle.h"
#include "model/unit/States.h"

namespace {

class BattleActorTest : public OpenBattle {
protected:
    /// The steps until the unit is out of its pose or off the field.
    int stepsOfPose(HistoryActor* unit) {
        // The pose is noted before the loop, so the count ends as soon as advance() changes it or
        // hides the unit. The cap of 200 stops the count for a pose that does not end by itself: a
        // result of 200 means the unit is still in it. A unit that is already hidden gives 0.
        const int pose = unit->anim_state;
        int steps = 0;
        for (; unit->anim_state == pose && unit->hidden == 0 && steps < 200; ++steps)
            figureOf(unit).advance();
        return steps;
    }
    // Counts direct children of the node layer only, picked by their dynamic type.
    int floatingNumbers() const {
        return static_cast<int>(std::ranges::count_if(screen->nodeLayer->children(), [](const auto& child) {
            return dynamic_cast<GainNumSprite*>(child.get()) != nullptr;
        }));
    }
    /// Draws the spearman alone, on black.
    std::vector<Pixel> drawn(ControlerState during = ControlerState::ChooseUnit) {
        // The canvas is shared and keeps what was drawn before, so it is blackened first. Two
        // results then differ only through the figure itself and can be compared with ==. Whatever
        // the figure draws outside its own cell is not in the result.
        DBufferGraphics& canvas = *Chess::getInstance()->getGraphics();
        canvas.setColor_RGB(0);
        canvas.fillRect(0, 0, canvas.width, canvas.height);
        figureOf(spear).draw(canvas, during, nullptr);
        return pixelsOf(standingCell(*spear));
    }
};

TEST_F(BattleActorTest, CallersWaitOtherLengthsThanPosesLast) {
    // wait is what setState() returns to its caller, lasts is what stepsOfPose() counts. Pose 11
    // asks the caller to wait 10 steps but is over after 4, while pose 6 asks for 4 and stays for
    // 100. WindUp and the unknown pose 99 run into the cap of 200.
    const struct {
        int pose, hold, wait, lasts;
    } cases[] = {{1, 0, 0, 100},
                 {6, 0, 4, 100},
                 {8, 0, 24, 24},
                 {11, 0, 10, 4},
                 {Pose::Strike, 0, 0, 100},
                 {Pose::WindUp, 0, 15, 200},
                 {Pose::Hold, 30, 30, 29},
                 {Pose::Hold, 1, 1, 1},
                 {99, 0, 0, 200},
                 {Pose::Fall, 0, 60, 60}};
    // The cases share one unit that is not reset between them, so each starts from what the one
    // before left. A case added after Fall would start from a unit whose fall has already played.
    for (const auto& [pose, hold, wait, lasts] : cases) {
        EXPECT_EQ(figureOf(spear).setState(pose, hold), wait) << pose;
        EXPECT_EQ(stepsOfPose(spear), lasts) << pose;
    }
}

TEST_F(BattleActorTest, EveryFrameOfEveryPoseCanBeDrawn) {
    spear->pairActive = 1;
    spear->shieldPoints = 5;
    state.actionSide = Sides::Enemy;
    BattleActor::SetGoodImage(1);
    DBufferGraphics& canvas = *Chess::getInstance()->getGraphics();
    for (int pose = 0; pose <= Pose::Hold; ++pose) {
        // Some poses end with the unit withdrawn, and such a unit refuses the next pose. These
        // fields are put back so that each pose really starts.
        spear->anim_state = 0;
        spear->withdrawn = 0;
        spear->pairActive = 1;
        // Gives directions from -1 to 4: pose 0 is drawn with -1, pose 5 with 4, pose 6 with -1
        // again.
        spear->direction = static_cast<int16_t>(pose % 6 - 1);
        figureOf(spear).setState(pose, 5);
        // 110 steps go past the 100 after which several poses end, so the frames after the change
        // of pose are drawn too.
        for (int step = 0; step < 110; ++step) {
            figureOf(spear).advance();
            figureOf(spear).draw(canvas, ControlerState::PlayAction, nullptr);
        }
        // The canvas outlives the figure, so a mask left on it would also cut whatever is drawn
        // next.
        EXPECT_EQ(canvas.mask, nullptr);
    }
}

TEST_F(BattleActorTest, AFallenUnitLeavesAndTakesNoOtherPose) {
    ASSERT_EQ(figureOf(foe).setState(Pose::BlinkOut, 0), 15);
    // The fall is refused with a wait of 0, and the blinking still takes its full 15 steps.
    EXPECT_EQ(figureOf(foe).setState(Pose::Fall, 0), 0);
    EXPECT_EQ(stepsOfPose(foe), 15);
    EXPECT_TRUE(foe->hidden == 1 && foe->withdrawn == 1);
    figureOf(foe).setState(Pose::Standing, 0);
    EXPECT_EQ(foe->hidden, 1);
}

TEST_F(BattleActorTest, AUnitThatWasTakenOverReturnsWholeToTheEnemy) {
    // With rounds of control left, the end of BlinkOut changes the unit's side instead of removing
    // it. It lands at the back of enemyList, visible and with HP above 0 although it had none, and
    // it keeps its battleSeids.
    spear->controlRounds = 2;
    spear->battleSeids = {{0, 100}};
    spear->setActorIdAttribute("CUR_HP", 0);
    figureOf(spear).setState(Pose::BlinkOut, 0);
    stepsOfPose(spear);
    EXPECT_EQ(state.enemyList.back(), spear);
    EXPECT_TRUE(spear->side == Sides::Enemy && spear->hidden == 0 && spear->controlRounds == 0);
    EXPECT_GT(spear->getActorIdAttributeValue("CUR_HP"), 0);
    EXPECT_EQ(spear->battleSeids.size(), 1u);
}

TEST_F(BattleActorTest, AWalkTakesTheStepsThatItAnnounced) {
    // The path has three cells and the walk takes one step more than they need. Setting 0 gives 3
    // * 2 + 1 = 7, setting 1 at pace 1 gives 3 * 8 + 1 = 25, and setting 2 at pace 2 gives 3 * 6 +
    // 1 = 19. Settings out of range act like the nearest valid one: 100 like 2, -1 like 0.
    const struct {
        int8_t setting;
        int16_t jobPace;
        int steps;
    } cases[] = {{0, 1, 7}, {1, 1, 25}, {1, 2, 13}, {2, 2, 19}, {100, 2, 19}, {-1, 1, 7}};
    for (const auto& [setting, jobPace, steps] : cases) {
        state.settingFlags[SettingFlag::WalkingPace] = setting;
        tables.dic_job.row(spear->getActorIdAttributeValue("ACTOR_JOBID"))->move = jobPace;
        spear->cell_x = spear->cell_y = 8;
        // The walk empties this list, so it is filled again for each case and the index goes back
        // to its start.
        BattleActor::moveList = {{.x = 10, .y = 9, .points = {{9, 8}, {9, 9}, {10, 9}}}};
        BattleActor::move_index = 0;
        BattleActor::is_default_move = 1;
        EXPECT_EQ(figureOf(spear).setState(Pose::Walking, 0), steps);
        EXPECT_EQ(stepsOfPose(spear), steps);
        EXPECT_EQ(standingCell(*spear), (DPoint{10, 9}));
        // The last leg, from (9, 9) to (10, 9), decides the facing.
        EXPECT_EQ(spear->direction, 1);
        EXPECT_TRUE(BattleActor::moveList.empty());
    }
}

TEST_F(BattleActorTest, AFacingForTheEndOfAWalkIsUsedOnce) {
    figureOf(spear).GenerateDefaultMove(10, 9);
    // This facing replaces the one the last leg would give. It is static, so it has to fall back
    // to -1, meaning none, or the next unit to walk would be turned as well.
    BattleActor::move_end_direction = 0;
    figureOf(spear).setState(Pose::Walking, 0);
    stepsOfPose(spear);
    EXPECT_EQ(standingCell(*spear), (DPoint{10, 9}));
    EXPECT_EQ(spear->direction, 0);
    EXPECT_EQ(BattleActor::move_end_direction, -1);
}

TEST_F(BattleActorTest, OneNumberFloatsAtATime) {
    foe->barrierAbsorbed = 7;
    // The second blow comes while the first number still floats and has to replace it, not join
    // it.
    for (int blow = 0; blow < 2; ++blow) {
        figureOf(foe).gain_hp = 12;
        frames(5);
        EXPECT_EQ(floatingNumbers(), 1);
    }
    frames(12);
    EXPECT_EQ(floatingNumbers(), 0);
    EXPECT_EQ(foe->barrierAbsorbed, 0);
    figureOf(foe).gain_state_text = true;
    frames();
    EXPECT_EQ(floatingNumbers(), 1);
}

TEST_F(BattleActorTest, APreviewShowsOnlyWhileAimingAndStaysWithinTheBar) {
    const int hp = spear->getActorIdAttributeValue("CUR_HP");
    const auto with = [&](int preview, ControlerState during = ControlerState::ChooseTarget) {
        figureOf(spear).preview_hp = preview;
        return drawn(during);
    };
    const std::vector<Pixel> plain = with(0);
    EXPECT_NE(with(-hp / 2), plain);
    // The same preview is ignored outside target choice.
    EXPECT_EQ(with(-hp / 2, ControlerState::ChooseUnit), plain);
    EXPECT_EQ(with(50), plain);
    // A loss is cut to the HP the unit has, so even the lowest int draws the same as losing all of
    // it.
    EXPECT_EQ(with(INT_MIN), with(-hp));
    // Base and equipment HP now add up to 0, a maximum by which the length of a bar cannot be
    // divided. Drawing still has to work.
    spear->setActorIdAttribute("BASE_HP", -spear->getActorIdAttributeValue("GOODS_ADD_HP"));
    EXPECT_NE(with(-1), plain);
}

TEST_F(BattleActorTest, AUnitNearDeathKneelsUnlessATraitKeepsItUp) {
    // With the bars on, the drop to 1 HP would change the pixels by itself and prove nothing about
    // the pose.
    state.settingFlags[SettingFlag::HpBars] = 0;
    const std::vector<Pixel> upright = drawn();
    spear->setActorIdAttribute("CUR_HP", 1);
    EXPECT_NE(drawn(), upright);
    spear->specials[788] = TraitParams({1});
    EXPECT_EQ(drawn(), upright);
    // Exhaustion overrules the trait that kept the unit upright a moment ago.
    spear->buffFlags.set(States::Exhausted, 1);
    EXPECT_NE(drawn(), upright);
}

TEST_F(BattleActorTest, AUnitThatHasActedDarkensWhenOthersAct) {
    // advance() reads the controller's state and settles whether the figure is dark. The drawing
    // itself is given the same state each time, so a difference can only come from advance().
    const auto drawnDuring = [&](ControlerState now) {
        screen->controler.state = now;
        figureOf(spear).advance();
        return drawn();
    };
    const auto finish = [&](int value) { spear->setActorIdAttribute("ACTION_FINISHED", value); };
    BattleControler::auto_run = 1;
    const std::vector<Pixel> awake = drawnDuring(ControlerState::PlayAction);
    finish(1);
    for (const ControlerState now :
         {ControlerState::Deaths, ControlerState::ChooseUnit, ControlerState::Walking})
        EXPECT_EQ(drawnDuring(now), awake) << "it would only blink where the turn ends with it";
    const std::vector<Pixel> dark = drawnDuring(ControlerState::PlayAction);
    EXPECT_NE(dark, awake);
    // Deaths decides nothing itself: it left the unit bright above and leaves it dark here.
    EXPECT_EQ(drawnDuring(ControlerState::Deaths), dark);
    finish(0);
    EXPECT_EQ(drawnDuring(ControlerState::PlayAction), awake);
    finish(1);
    BattleControler::auto_run = 0;
    // Without auto_run, ChooseUnit darkens the unit, which it did not do in the loop above.
    EXPECT_EQ(drawnDuring(ControlerState::ChooseUnit), dark) << "the player sees whom he can still choose";
}

TEST_F(BattleActorTest, PoisonTintsAUnitWhenItsEffectHasPlayed) {
    const auto drawnWith = [&](int flag, ActorBuff::Change mark) {
        spear->buffFlags.set(States::Poisoned, flag);
        spear->buffs[States::Poisoned] = {.buffId = States::Poisoned, .roundsLeft = flag, .changeMark = mark};
        figureOf(spear).advance();
        // Set after advance(), so that the drawings show the same frame of the animation and
        // differ only by the tint.
        BattleActor::normal_frame = 8;
        return drawn();
    };
    const std::vector<Pixel> well = drawnWith(0, ActorBuff::kUnchanged);
    EXPECT_EQ(drawnWith(1, ActorBuff::kBegun), well);
    const std::vector<Pixel> green = drawnWith(1, ActorBuff::kUnchanged);
    EXPECT_NE(green, well);
    // The same arguments drew an untinted unit before. The tint is remembered, and a poison that
    // begins again does not wash it off.
    EXPECT_EQ(drawnWith(1, ActorBuff::kBegun), green) << "that begins anew";
    EXPECT_EQ(drawnWith(0, ActorBuff::kUnchanged), well);
}

TEST_F(BattleActorTest, AJointBlowIsSeenAndHoldsUpNoLaterOne) {
    BattleAI ai;
    ai.actor = spear;
    ai.mostGain.emplace().targets = {{.actor = foe, .hpChange = -1, .hitRate = 100}};
    spear->doubleSeidIds = {0};
    // The ally stands in the same row, at column 9 to join in or at column 11 to stay out. The
    // result pairs the length of the script list with the picture one step into the wind-up.
    const auto strike = [&](bool beside) {
        ally->cell_x = beside ? 9 : 11;
        ally->cell_y = 8;
        ScriptHandler scripts;
        scripts.GenerateScriptListFromAI(ai, true);
        figureOf(spear).setState(Pose::WindUp, 0);
        figureOf(spear).advance();
        const std::vector<Pixel> pixels = drawn();
        // Plays the blow to its end, so that the next call starts from a standing unit.
        for (const int pose : {Pose::Strike, Pose::Standing}) figureOf(spear).setState(pose, 0);
        return std::pair(scripts.curList->size(), pixels);
    };
    const auto alone = strike(false), joint = strike(true);
    EXPECT_GT(joint.first, alone.first);
    EXPECT_NE(joint.second, alone.second);
    // Runs after the joint blow and has to match the first result, so nothing of the partner may
    // linger.
    EXPECT_EQ(strike(false), alone);
}

TEST_F(BattleActorTest, TheDressTableSaysWhenTheWeaponIsInFront) {
    constexpr int kBody = 9001, kWeapon = 9002, kRestingDown = 6;
    // Eleven frames of 48 by 48 in a single colour, so whichever sheet is drawn last fills the
    // cell.
    const auto sheetOf = [](Pixel colour) {
        const auto sheet = std::make_shared<QmImage>(48, 48 * 11);
        std::fill_n(sheet->pixels.get(), 48 * 48 * 11, colour);
        return sheet;
    };
    spear->fashionSlots = {1, 1, kBody, 100, kWeapon};
    state.fashionImagesA[kBody][0] = sheetOf(makePixel(240, 0, 0));
    state.fashionImagesB[kWeapon][0] = sheetOf(makePixel(0, 0, 240));
    tables.net_hero_dress.require(kWeapon).mov = {{kRestingDown, 1}};
    spear->setActorIdAttribute("ACTION_FINISHED", 1);
    screen->controler.state = ControlerState::PlayAction;
    figureOf(spear).advance();
    const auto showsWeapon = [&](int16_t facing) {
        spear->direction = facing;
        // Looks at the middle pixel of the 48 by 48 cell. The body has no blue at all, so any blue
        // means the weapon lies on top. A resting unit is darkened, which is why the full 240 is
        // not expected.
        return blue(drawn()[24 * 48 + 24]) > 0;
    };
    EXPECT_TRUE(showsWeapon(2));
    EXPECT_FALSE(showsWeapon(0));
}

}  // namespace

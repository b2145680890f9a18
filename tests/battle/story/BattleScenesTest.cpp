// What scripts show in a battle: dialogue, walks, gifts and duels.
#include "SceneLists.h"
#include "battle/duel/PKScreen.h"
#include "battle/flow/Terms.h"
#include "battle/panels/LabelSprite.h"
#include "battle/screen/MapView.h"
#include "battle/screen/OpenBattle.h"
#include "battle/story/TalkLayer.h"
#include "script/ScriptValues.h"
#include "script/story/GeneratedCommands.h"

using testing::ElementsAre;
using testing::Pair;

namespace {

// Lines run in one of two ways: play() starts them as a section and framesToTheEnd() counts until
// their flag is set, while checksEnd() runs them as event checks and waits for the player's turn
// to come back.
class BattleScenesTest : public OpenBattle {
protected:
    static constexpr int kEnded = 200;

    // The flag goes behind the given lines, so it is set once all of them have let the script go
    // on. The rest after it keeps the list from running out, which would end a duel. Flags are
    // cleared so that a second play() in the same test does not look finished at once.
    void play(std::vector<Line> lines) {
        lines.push_back(setsFlag(kEnded));
        lines.push_back(rests());
        state.scriptFlags.clear();
        loadLines(screen->controler.scripts, lines);
        screen->controler.state = ControlerState::StartSection;
    }
    /// Runs them as the checks after an action, which begin anew after every wait. Answers whether they end.
    bool checksEnd(const std::vector<Line>& lines) {
        ScriptHandler& scripts = screen->controler.scripts;
        loadLines(scripts, lines);
        // An empty list goes in front, which moves the lines from index 0, where loadLines() puts
        // them, to index 1.
        scripts.sections.insert(scripts.sections.begin(), std::make_shared<ScriptList>());
        return checksEndAgain();
    }
    // Runs the loaded lines once more without loading them again, so what they have already done
    // still counts. After 500 frames it gives up, and checks that go on without end fail instead
    // of hanging.
    bool checksEndAgain() {
        screen->controler.checkEvents();
        for (int frame = 0; frame < 500 && stateNow() != ControlerState::ChooseUnit; ++frame) step();
        return stateNow() == ControlerState::ChooseUnit;
    }
    static Line walksBeside(const HistoryActor* unit, const HistoryActor* other) {
        constexpr int kOntoItsCell = 38;
        // The cell asked for is taken by the other unit itself, so the walker has to stop next to
        // it; the cases below expect a distance of 1.
        return {109, Bytes()
                         .shorts({0, unit->actorId})
                         .wides({0})
                         .shorts({other->actorId})
                         .wides({kOntoItsCell, kOntoItsCell})
                         .shorts({1, 0})};
    }
    // The tables have to hold a fashion with an id from 1 upwards, because the search stops only
    // at one.
    static int anyFashion() {
        int goods = 1;
        while (!HistoryGoods(goods).isFashion()) ++goods;
        return goods;
    }
    // A result of 1000 means that the flag was not set in time. It is 0 when the flag was set
    // before the call.
    int framesToTheEnd() {
        int count = 0;
        for (; state.scriptFlags[kEnded] == 0 && count < 1000; ++count) step();
        return count;
    }
    static void step(int count = 1) {
        for (; count > 0; --count) engine::Director::instance().advance(engine::Director::kStep, false);
    }
    static std::string said(const HistoryActor* unit, const std::string& words) {
        return "&" + unit->heroRow()->name + "\n" + words + "\n";
    }
    // The foe is named first and becomes fighter 0 on the left, spear fighter 1 on the right.
    Line duel() const { return {104, Bytes().shorts({foe->actorId, spear->actorId, 0})}; }
    TalkLayer& talk() { return *screen->talkLayer; }
};

// --- Dialogue

TEST_F(BattleScenesTest, SpeakersFollowOneAnotherPageByPage) {
    spear->direction = 1;
    foe->direction = 2;
    // Four lines fill two pages. The header without a line break and the speaker without words get
    // none, so the second tap already brings the reply and the third closes the box.
    talk().updateLayer(said(spear, "1\n2\n3\n4") + "&no line break" + said(sage, "") + said(foe, "reply"));
    EXPECT_LT(shownLabel(spear->heroRow()->name)->nodeToWorld({}).y, 200);
    tap({300, 200});
    EXPECT_FALSE(shownLabel("reply"));
    tap({300, 200});
    ASSERT_TRUE(shownLabel("reply"));
    EXPECT_GT(shownLabel(foe->heroRow()->name)->nodeToWorld({}).y, 200);
    tap({300, 200});
    EXPECT_FALSE(screen->isWaiting());
}

TEST_F(BattleScenesTest, OneAbsentSpeakerDropsTheWholeDialogue) {
    // The first is a hero who is not in this battle, the second a name that belongs to nobody.
    // Spear's own page would be fine, but it goes as well.
    for (const std::string& absent : {said(&state.heroes[5], "b"), std::string("&nobody\nb")}) {
        talk().updateLayer(said(spear, "a") + absent);
        EXPECT_FALSE(talk().isVisible());
    }
    // Here the command names a second hero, who takes over the words when the first is not there:
    // hero 5 is absent, so sage says them under his own name.
    play({{21, Bytes().shorts({5, sage->actorId}).text("in his place")}});
    step();
    EXPECT_TRUE(shownLabel("in his place") && shownLabel(sage->heroRow()->name));
}

TEST_F(BattleScenesTest, AHeldFingerTurnsPagesByTheRealClock) {
    talk().updateLayer(said(spear, "a") + said(spear, "b") + said(spear, "c") + said(spear, "d"));
    // The engine runs ten times as fast, but the pages must not. Thirty frames under the finger
    // turn two of them, from a to c; at the faster pace d would be reached.
    engine::Director::instance().setTimeScale(10);
    press({300, 200});
    step(30);
    lift({300, 200});
    EXPECT_TRUE(shownLabel("c"));
    press({300, 200});
    // A cancelled touch has to end the hold like a lifted finger, or the next thirty frames would
    // turn to d.
    events().touchCancelled(0);
    step(30);
    EXPECT_TRUE(shownLabel("c"));
}

TEST_F(BattleScenesTest, PagesTurnByThemselvesOnlyWhileTheComputerLeads) {
    screen->controler.state = ControlerState::Idle;
    state.autoBattle = true;
    talk().updateLayer("a", spear->actorId);
    // The page is still there after 55 frames and gone after 65, so it turns by itself somewhere
    // between. With autoBattle off, twice that time leaves it standing.
    step(55);
    EXPECT_TRUE(talk().isVisible());
    step(10);
    EXPECT_FALSE(talk().isVisible());
    state.autoBattle = false;
    talk().updateLayer("b", spear->actorId);
    step(130);
    EXPECT_TRUE(talk().isVisible());
}

TEST_F(BattleScenesTest, ConditionsAreSortedByTheirHeaders) {
    // Text before the first header is dropped, and so is what follows a header that is not known.
    // A header has to match as a whole: "winner" begins with "win" and still does not count as it.
    play({textLine(26, "dropped\n&winner\ndropped\n&win\na\n&other\nb\n&lost\nc\n")});
    step();
    EXPECT_THAT(screen->conditionTextsA, ElementsAre(Pair(0, "a"), Pair(1, "b")));
    EXPECT_THAT(screen->conditionTextsB, ElementsAre(Pair(0, "c")));
    EXPECT_TRUE(screen->isWaiting());
}

TEST_F(BattleScenesTest, ACaptionGoesByItself) {
    screen->controler.state = ControlerState::Idle;
    generated::caption("skill", true)->HandleScript();
    // The tap must not close the caption; only the frames that follow do.
    tap({300, 200});
    EXPECT_TRUE(screen->tipBox->isVisible());
    step(50);
    EXPECT_FALSE(screen->tipBox->isVisible());
}

// --- Units

TEST_F(BattleScenesTest, AFriendWhomTheSceneKeepsOutOfTheOwnForceIsStillItsFriend) {
    HistoryActor& guest = state.heroes[5];
    state.army = {spear->actorId, sage->actorId, guest.actorId};
    state.AddBattleOwn(guest.actorId);
    Bytes friends;
    // The command has a fixed length of 20 entries. The first one names the guest, and -1 leaves
    // the others unused.
    for (int entry = 0; entry < 20; ++entry)
        friends.shorts({entry == 0 ? guest.actorId : -1, 0})
            .wides({3, 3})
            .shorts({0, 0, 0, 0, 0})
            .wides({0, 0});
    // The guest belongs to the own force before the scene starts. The first command makes him a
    // friend, and the second may take him from the own list but not from the friends.
    play({{70, friends},
          {74, Bytes().wides({2}).shorts({-1, -1, -1, -1, -1, guest.actorId, -1, -1, -1, -1})}});
    step();
    EXPECT_THAT(state.friendList, ElementsAre(ally, &guest));
    EXPECT_THAT(state.ownList, ElementsAre(spear, sage));
}

TEST_F(BattleScenesTest, AWalkTakesItsOwnWayAndEndsOnAFreeCell) {
    // Sage gets a way of his own first, so spear's walk would go wrong if both shared one.
    figureOf(sage).GenerateDefaultMove(9, 9);
    play({walksTo(spear->actorId, 7, 4, 3)});  // where the foe stands
    EXPECT_LT(framesToTheEnd(), 20);
    EXPECT_EQ(std::abs(spear->cell_x - foe->cell_x) + std::abs(spear->cell_y - foe->cell_y), 1);
    EXPECT_TRUE(spear->direction == 3 && spear->anim_state == Pose::Standing);

    // One frame carries the script through all three lines to the flag, so none of these walks
    // holds it: not one to the cell 300, 300, nor one for a hero numbered -9.
    play({walksTo(spear->actorId, 300, 300, 0), walksTo(sage->actorId, 6, 7, 0), walksTo(-9, 1, 1, 0)});
    EXPECT_EQ(framesToTheEnd(), 1);
    EXPECT_EQ(spear->anim_state, Pose::Standing);
}

TEST_F(BattleScenesTest, AWalkBesideAnotherUnitCountsBackFromForty) {
    play({{109, Bytes()
                    .shorts({0, spear->actorId})
                    .wides({0})
                    .shorts({foe->actorId})
                    .wides({39, -1})
                    .shorts({1, 0})}});
    framesToTheEnd();
    EXPECT_THAT((std::array<int, 3>{spear->cell_x, spear->cell_y, spear->direction}),
                ElementsAre(foe->cell_x - 1, foe->cell_y + 1, 1));
}

TEST_F(BattleScenesTest, TheViewMovesAndAPauseHidesTheMiniMap) {
    CenterPos(11, 10);
    const std::pair centred(state.viewX, state.viewY);
    CenterPos(0, 0);
    // Script cells are two less than those of CenterPos() in each direction: 9, 8 is the cell 11,
    // 10 that was centred above. The pause comes second and is still on when the view has arrived.
    play({{31, Bytes().wides({9, 8})}, {52, Bytes().shorts({0, -1})}});
    step(22);
    EXPECT_EQ(std::pair(state.viewX, state.viewY), centred);
    EXPECT_TRUE(state.scriptActorActionState);
    EXPECT_EQ(framesToTheEnd(), 1);
    EXPECT_FALSE(state.scriptActorActionState);
}

TEST_F(BattleScenesTest, UnitsOfARectangleVanishInTurn) {
    play({{49, Bytes().shorts({1, 0}).wides({0, 0, 20, 20}).shorts({4})}});
    // After two frames the first unit sinks while the second still stands, so they go one after
    // another and not all at once.
    step(2);
    EXPECT_TRUE(spear->anim_state == Pose::Sink && sage->anim_state == Pose::Standing);
    framesToTheEnd();
    step(5);
    EXPECT_TRUE(spear->hidden && sage->hidden && ally->hidden && !foe->hidden);
}

TEST_F(BattleScenesTest, WhoLeavesAndIsShownAgainStays) {
    const Line shows{76, Bytes().shorts({0, spear->actorId}).wides({0})};
    const Line leaves[] = {
        {83, Bytes().shorts({0, spear->actorId}).wides({0, 0, 0, 0}).shorts({0, 0})},
        {49, Bytes().shorts({0, spear->actorId}).wides({0, 0, 0, 0}).shorts({0})},
    };
    for (const Line& line : leaves) {
        play({line, shows});
        framesToTheEnd();
        // The frames after the end give a vanishing that is still under way time to hide spear
        // again, which it must not do once he has been shown.
        step(30);
        EXPECT_EQ(spear->hidden, 0) << line.code;
        EXPECT_EQ(standingCell(*spear), (DPoint{8, 8})) << line.code;
    }
}

TEST_F(BattleScenesTest, EventChecksEndThoughTheirCommandsRunAgain) {
    // A negative hero number points to a script value: -2 - 3 = -5 means the hero whose id stands
    // in value 3.
    constexpr int kNext = 3, kNamedByNext = -2 - kNext;  // a script value
    const int fashion = anyFashion();
    const struct {
        const char* name;
        bool enemiesWait;  // off the field
        std::vector<Line> lines;
        std::function<bool()> holds;
    } cases[] = {
        {"a pause",
         false,
         {{52, Bytes().shorts({0, -1})}},
         [&] { return state.scriptActorActionState == 0; }},
        {"a walk to a taken cell",
         false,
         {walksTo(spear->actorId, 7, 4, 3)},
         [&] { return spear->getDistance(foe) == 1; }},
        {"two walks to one unit",
         false,
         {walksBeside(spear, farFoe), walksBeside(sage, farFoe)},
         [&] { return spear->getDistance(farFoe) == 1 && sage->getDistance(farFoe) == 1; }},
        {"two who run to each other",
         false,
         {walksBeside(spear, foe), walksBeside(foe, spear)},
         [&] { return spear->getDistance(foe) == 1; }},
        {"an exchange of places",
         false,
         {walksTo(spear->actorId, 2, 7, 3), walksTo(sage->actorId, 2, 6, 3)},
         [&] {
             // Walks count cells from two less than standingCell(), so 2, 7 is {4, 9} and 2, 6 is
             // {4, 8}. Each unit ends where the other began, although both cells are taken at the
             // start.
             return standingCell(*spear) == DPoint{4, 9} && standingCell(*sage) == DPoint{4, 8};
         }},
        {"a unit vanishes",
         false,
         {{49, Bytes().shorts({0, ally->actorId}).wides({0, 0, 0, 0}).shorts({0})}},
         [&] { return ally->hidden == 1; }},
        {"a gift for an enemy who is yet to come",
         true,
         {{61, Bytes().shorts({fashion, 0, 0, foe->actorId})}},
         [&] {
             // The commands run again after a wait, yet the piece may be worn only once, and the
             // gift must not bring the foe onto the field.
             return foe->hidden == 1 &&
                    std::ranges::count(foe->equipSlots, fashion, &HistoryGoods::getGoodsId) == 1;
         }},
        {"one enemy after the other is shown",
         true,
         {{121, Bytes().shorts({4}).wides({kNext}).shorts({2, 0}).wides({foe->actorId})},
          {76, Bytes().shorts({0, kNamedByNext}).wides({0})},
          {119, Bytes().shorts({2}).wides({kNext}).shorts({0, 0}).wides({1})}},
         [&] { return farFoe->hidden == 0 && foe->hidden == 0; }},
    };
    // For the last case the value starts with farFoe's id. Its one command that shows a unit has
    // to reach both enemies, so the lines must run at least twice with a different id in the
    // value.
    state.scriptVars.set(kNext, farFoe->actorId);
    for (const auto& [name, enemiesWait, lines, holds] : cases) {
        // The cases share one battle, and only spear and sage are put back on their cells. A case
        // that may move the foe therefore has to come after the one that needs him at his first
        // place.
        putOnCell(*spear, {4, 8});
        putOnCell(*sage, {4, 9});
        for (HistoryActor* const enemy : {foe, farFoe}) enemy->hidden = enemiesWait;
        EXPECT_TRUE(checksEnd(lines)) << name;
        EXPECT_TRUE(holds()) << name;
    }
}

TEST_F(BattleScenesTest, ABodyguardFollowsHisLordAndOtherwiseKeepsHisPlace) {
    ASSERT_TRUE(checksEnd({walksBeside(sage, ally)}));
    const DPoint place = standingCell(*sage);
    // The same lines run again while sage already stands next to his lord, and he must not look
    // for another cell. Only when the lord is moved does he walk.
    ASSERT_TRUE(checksEndAgain());
    EXPECT_EQ(standingCell(*sage), place);
    putOnCell(*ally, {6, 8});
    ASSERT_TRUE(checksEndAgain());
    EXPECT_EQ(sage->getDistance(ally), 1);
}

TEST_F(BattleScenesTest, AFashionIsWornAtOnceAndWoundsStay) {
    const int fashion = anyFashion();
    foe->setActorIdAttribute("CUR_HP", -7, true);
    const size_t pieces = state.bag.size();
    play({{61, Bytes().shorts({fashion, 0, 0, foe->actorId})}});
    // 1000 is where framesToTheEnd() gives up, so anything less means that the script went on
    // after the gift.
    EXPECT_LT(framesToTheEnd(), 1000);
    EXPECT_THAT(screen->tipBox->text(), testing::HasSubstr(HistoryGoods(fashion).GetGoodsName(0)));
    EXPECT_EQ(std::ranges::count(foe->equipSlots, fashion, &HistoryGoods::getGoodsId), 1);
    // The wound is kept as a difference and not as a number of points left: if the fashion raised
    // the full value from 100 to 110, 93 points would become 103.
    EXPECT_EQ(foe->getActorIdAttributeValue("CUR_HP"), foe->getTotalAbility(Ability::Hp) - 7);
    EXPECT_FALSE(foe->isPlain) << "it grows by its whole level from now on";
    // The piece goes straight to the foe's slots and does not pass into the player's bag.
    EXPECT_EQ(state.bag.size(), pieces);
}

// --- Grants

TEST_F(BattleScenesTest, EachNewHerosCardIsClosedBeforeTheScriptGoesOn) {
    // Counts on through both rounds, 21 and 22, then 23 and 24, so that each hero is new when his
    // card is due.
    int heroId = 21;
    for (const ControlerState during : {ControlerState::StartSection, ControlerState::Victory}) {
        // The first row tells what is granted, 1 for heroes, and each further row is an id with a
        // number: "1\n21&1\n22&1".
        std::string text = "1";
        for (int i = 0; i < 2; ++i) text += "\n" + std::to_string(heroId++) + "&1";
        play({{114, Bytes().wides({100}).text(text)}});
        // play() sets StartSection itself, so the state under test has to be set after it.
        screen->controler.state = during;
        for (int card = 0; card < 2; ++card) {
            step(70);
            ASSERT_TRUE(screen->modalLayer) << card;
            EXPECT_EQ(state.scriptFlags[kEnded], 0) << card;
            tap({300, 200});
        }
        step(3);
        EXPECT_FALSE(screen->modalLayer);
        EXPECT_EQ(state.scriptFlags[kEnded], 1);
    }
}

TEST_F(BattleScenesTest, GoodsAreToldWhoeverIsLeftToHoldThemUp) {
    constexpr int kGoods = 2001;
    const std::vector<HistoryActor*> own = {spear, sage};
    // Hides one more hero in each round: at first spear holds the goods up, then sage. In the
    // third round `gone` is 2, which matches no index, so nobody does, but the text has to appear
    // all the same.
    for (size_t gone = 0; gone <= own.size(); ++gone) {
        if (gone > 0) own[gone - 1]->hidden = 1;
        state.curActor = nullptr;
        // The box is emptied, or the text of the round before would satisfy the check at the end.
        screen->tipBox->updateSprite("", LabelSprite::kRibbon, 0.01f);
        screen->tipBox->setVisible(false);
        play({{114, Bytes().wides({100}).text("2\n2001&3")}});
        step(2);
        for (size_t i = 0; i < own.size(); ++i) {
            EXPECT_EQ(own[i]->hidden != 0, i < gone);
            EXPECT_EQ(own[i]->anim_state == Pose::RaiseItem, i == gone) << i << " of " << gone;
        }
        framesToTheEnd();
        EXPECT_THAT(screen->tipBox->text(), testing::HasSubstr(HistoryGoods(kGoods).GetGoodsName(3)));
    }
}

// --- Duels

TEST_F(BattleScenesTest, TheScriptWaitsForWhatTheDuelPlays) {
    const std::pair<Line, int> cases[] = {{{96, Bytes().shorts({0}).text("hello").shorts({12})}, 91},
                                          {{100, Bytes().shorts({1, 4})}, 21},
                                          {{100, Bytes().shorts({1, -5})}, 1},
                                          {{101, Bytes().shorts({0, 0, 1})}, 21},
                                          {{101, Bytes().shorts({1, 9, 0})}, 11},
                                          {{102, Bytes().shorts({0, 2, 0})}, 13},
                                          {{102, Bytes().shorts({0, 3, 0})}, 1},
                                          {{98, Bytes().shorts({1})}, 11},
                                          {{97}, 31}};
    for (const auto& [line, length] : cases) {
        play({duel(), line});
        // The duel's opening accounts for 62 frames and the tested line for the rest: with code 97
        // the flag is set after 62 + 31 = 93.
        EXPECT_EQ(framesToTheEnd(), 62 + length) << line.code;
        // Closes the duel by hand, since the lines hold no command for it and the next case opens
        // its own.
        PKScreen::current()->PKEnd();
    }
}

TEST_F(BattleScenesTest, FightersMoveByTheirPoses) {
    play({duel()});
    framesToTheEnd();
    PKScreen& pk = *PKScreen::current();
    PKActor &left = pk.fighter(0), &right = pk.fighter(1);
    EXPECT_TRUE(&left.unit == foe && &right.unit == spear);

    // The sides in these calls run against those of fighter(): PKActorDie(1) below fells the left
    // one, who is fighter(0). Here side 0 moves the right one 16 aside in six frames and back in
    // the next six.
    pk.PKActorAttack1(0, 1, false);
    step(6);
    EXPECT_EQ(right.place.x, 368 + 16);
    step(6);
    EXPECT_EQ(right.place.x, 368);
    pk.PKActorAttack1(1, 4, false);
    step(12);
    EXPECT_TRUE(left.place.x == 468 && left.facesLeft);
    pk.PKActorAction(1, DuelPose::TurnAround);
    pk.PKActorAttack2(0, 2, false);
    step(20);
    // Both have moved by the same 288 in opposite directions, the left one to 180 and the right
    // one to 656.
    EXPECT_THAT((std::array{left.place.x, right.place.x}), ElementsAre(468 - 288, 368 + 288));
    pk.PKActorDie(1);
    EXPECT_TRUE(left.fallen && !right.fallen);
}

TEST_F(BattleScenesTest, TheBattleAndItsMusicComeBackAfterADuel) {
    // Music is chosen before the duel, so that the check at the end tells whether it is back once
    // the last command has closed the duel.
    play({{36, Bytes().shorts({3})}, duel(), {95}});
    step(30);
    EXPECT_EQ(stateNow(), ControlerState::Duel);
    framesToTheEnd();
    EXPECT_TRUE(!PKScreen::current() && stateNow() == ControlerState::StartSection);
    EXPECT_EQ(state.curMusic, 5);

    state.scriptVars.set(ScriptValues::SkipsDuels, 1);
    play({duel(), {97}, {95}});
    // The opening and code 97 alone take 93 frames when duels are shown. Skipped, the whole list
    // is done in 4.
    EXPECT_EQ(framesToTheEnd(), 4);
}

TEST_F(BattleScenesTest, ADuelEndsWithItsListOrWithTheBattle) {
    play({});
    // Replaces the list that play() loaded, with its flag and its long rest, by one that runs out
    // right after the duel opens. The state set by play() stays.
    loadLines(screen->controler.scripts, {duel()});
    step(62);
    EXPECT_TRUE(!PKScreen::current() && stateNow() == ControlerState::StartSection);

    play({duel(), {97}, {95}});
    // After 70 frames the opening is over and code 97 still holds the script, up to frame 93, so
    // the battle ends in the middle of a duel.
    step(70);
    screen->updateRTDate(1);
    step();
    EXPECT_TRUE(!PKScreen::current() && stateNow() == ControlerState::Abandoned);
}

}  // namespace

// The story screen with its boxes and commands.
#include "SceneLists.h"
#include "app/SceneHandler.h"
#include "battle/screen/BattleScreen.h"
#include "battle/story/RedeScreen.h"
#include "support/StartedGame.h"
#include "ui/battle/dialogue/ActorTalkInfo.h"

using testing::ElementsAre;

namespace {

// Lines go straight into the story screen's script handler. How long they hold the script is
// measured in frames or in taps, both up to the flag that play() puts behind them.
class StoryTest : public testing::Test, protected StartedGame {
protected:
    StoryTest() : StartedGame(640, 400) {}

    void SetUp() override {
        tables.ParseData();
        state.loadInitialData();
        state.loadUserData();
        SceneHandler::getInstance()->removeFuncLayer();
        state.BattleMode = BattleModes::Campaign;
        state.battleWarId = 502;
        // Chess outlives the single test, so answers left by an earlier one have to be dropped.
        Chess::getInstance()->choiceAnswers.count = 0;
        Chess::getInstance()->appendScreen(story = new RedeScreen);
    }
    void play(std::vector<Line> lines) {
        lines.push_back(setsFlag(kEnded));
        lines.push_back(rests());
        state.scriptFlags.clear();
        loadLines(story->scripts, lines);
    }
    bool hasEnded() const { return state.scriptFlags[kEnded] != 0; }
    static void frames(int count = 1) {
        for (; count > 0; --count) engine::Director::instance().advance(engine::Director::kStep, false);
    }
    void tap(engine::Vec2 point = {320, 100}) {
        press(point);
        lift(point);
        frames();
    }
    // The frame before the first check lets the lines start, so a script without a box ends with 0
    // taps. At 20 it gives up.
    int tapsToTheEnd() {
        int taps = 0;
        for (frames(); !hasEnded() && taps < 20; ++taps) tap();
        return taps;
    }
    int framesToTheEnd() {
        int count = 0;
        for (; !hasEnded() && count < 1000; ++count) frames();
        return count;
    }
    // Rows count from 0 and lie 32 apart: row 2 is at a height of 172 + 64 = 236.
    static engine::Vec2 choiceRow(float row) { return {400, 172 + 32 * row}; }
    static std::vector<int> answers() {
        const DVector<int>& given = Chess::getInstance()->choiceAnswers;
        return {given.begin(), given.end()};
    }
    std::string nameOf(int hero) { return tables.dic_hero.row(hero)->name; }

    static constexpr int kEnded = 200;
    RedeScreen* story = nullptr;
};

TEST_F(StoryTest, TalksAreReadWithSpeakerAndSide) {
    const std::string a = "&" + nameOf(1), b = "&" + nameOf(2);
    // Words before the first header are dropped, but a text without any header is kept whole with
    // speaker 0. Side 1 is the left one; 2, 7 or no side at all give the right. An "&" inside a
    // line starts no new talk, an unknown name becomes speaker 0, and a backslash with an n ends a
    // header just as a real line break does.
    const std::pair<std::string, std::vector<ActorTalkInfo>> cases[] = {
        {"no speaker", {{0, true, "no speaker"}}},
        {"lost" + a + "|1\none\ntwo\n" + b + "|2\nx & y", {{1, true, "one\ntwo"}, {2, false, "x & y"}}},
        {a + "\nno side\n" + b + "|1\nleft", {{1, false, "no side"}, {2, true, "left"}}},
        {"&nobody|7\nwho", {{0, false, "who"}}},
        {a + "|1\n" + b + "|2\nonly the second", {{1, true, ""}, {2, false, "only the second"}}},
        {a + "|1\\nspelt out", {{1, true, "spelt out"}}},
        {"&", {{0, false, ""}}}};
    for (const auto& [text, talks] : cases) EXPECT_TRUE(GenerateTalkList(text) == talks) << text;
}

TEST_F(StoryTest, BoxesTakeATapForEveryThreeLines) {
    // A box holds three lines, so seven need 3 taps. A line break at the very end opens no further
    // page, and an empty text needs no tap.
    const struct {
        const char* text;
        int taps;
    } cases[] = {{"", 0}, {"1", 1}, {"1\n2\n3\n", 1}, {"1\n2\n3\n4", 2}, {"1\n2\n3\n4\n5\n6\n7", 3}};
    for (const int code : {20, 22})
        for (const auto& [text, taps] : cases) {
            play({textLine(code, text)});
            EXPECT_EQ(tapsToTheEnd(), taps) << code << ' ' << text;
        }
}

TEST_F(StoryTest, ADialogueOpensWithItsFirstTalkAlsoOnTheRight) {
    play({textLine(20, "&" + nameOf(1) + "|2\nfirst\n&" + nameOf(2) + "|1\nsecond")});
    frames();
    EXPECT_TRUE(shownLabel("first") && shownLabel(nameOf(1)) && !shownLabel("second"));
    tap();
    EXPECT_TRUE(shownLabel("second") && shownLabel(nameOf(2)) && !shownLabel("first"));
}

TEST_F(StoryTest, InformationLinesGoByThemselvesOrAtATap) {
    const Line told{44, Bytes().text("told").shorts({0, 1, 2})};
    play({told});
    // Left alone, the line holds the script for 200 frames and the flag follows in the next. In
    // the second run a tap ends each line early, so two lines take two taps.
    EXPECT_EQ(framesToTheEnd(), 201);
    play({told, told});
    EXPECT_EQ(tapsToTheEnd(), 2);
}

TEST_F(StoryTest, AChapterTitleStandsOnBlackForAHundredFrames) {
    // Sets a picture first, so that its absence further down can be put down to the title.
    play({{39, Bytes().shorts({0, 3, 0, 0, 0})}});
    frames();
    EXPECT_EQ(state.mapIndex, 4);
    EXPECT_TRUE(state.backgroundImage);
    play({{103, Bytes().wides({0}).text("title")}});
    frames(100);
    EXPECT_TRUE(story->chapterName == "title" && !state.backgroundImage && !hasEnded());
    frames();
    EXPECT_TRUE(story->chapterName.empty() && hasEnded());
}

TEST_F(StoryTest, OnlyAFingerLiftedOnAPayableRowAnswers) {
    // The keys are row numbers from 1: the first row can be paid for, the second cannot, and the
    // third has no entry.
    state.choiceAffordable = {{1, 1}, {2, 0}};
    play({{18, Bytes().text("a\n\nb\nc").shorts({1})}});
    frames();
    // The empty line in the text is left out and takes no number, so b is the second row.
    EXPECT_TRUE(shownLabel("2. b"));
    tap(choiceRow(1));
    // The finger goes down on one row and comes up on another, and the script must still be
    // waiting afterwards.
    press(choiceRow(0));
    move(choiceRow(2));
    lift(choiceRow(2));
    frames();
    EXPECT_FALSE(hasEnded());
    tap(choiceRow(2));
    EXPECT_TRUE(hasEnded() && state.choiceAffordable.empty());
    EXPECT_THAT(answers(), ElementsAre(3, 3, 3));
}

TEST_F(StoryTest, AChoiceThatCannotBeAnsweredClosesAndMatchesNoCase) {
    // The only row of the first text cannot be paid for, and the second text has no rows at all.
    // Either way no answer can be given, and a tap has to close the box.
    for (const char* rows : {"a", "\n"}) {
        Chess::getInstance()->choiceAnswers.addElement(1);  // left over from an earlier choice
        state.choiceAffordable = {{1, 0}};
        // Flag 1 lies inside the case for answer 1. The leftover answer is a 1 as well, so the
        // flag would be set if the choice did not clear it.
        play({{18, Bytes().text(rows).shorts({1})}, {1}, {19, Bytes().wides({1})}, setsFlag(1), {0}});
        frames(20);  // until the player has seen the box
        EXPECT_EQ(tapsToTheEnd(), 1);
        EXPECT_EQ(state.scriptFlags[1], 0);
    }
}

TEST_F(StoryTest, WalksStartTogetherAndHoldTheScript) {
    const auto appears = [](int hero) {
        return Line{48, Bytes().shorts({hero}).wides({5, 5}).shorts({0, 0})};
    };
    const HistoryActor &first = state.heroes[1], &second = state.heroes[2];
    // The longer way is 9 steps and a turn.
    for (const auto& [pace, length] : {std::pair{0, 1}, {1, 10}, {2, 20}}) {
        state.settingFlags[SettingFlag::WalkingPace] = static_cast<int8_t>(pace);
        story->count = 0;
        // Script cells are two less than the units' own: 6, 9 ends at 8, 11. A column of -3 is
        // allowed and leads out to the side.
        play({appears(1), appears(2), walksTo(1, 6, 9, -1), walksTo(2, -3, 6, 0)});
        // Both walks run at the same time, so only the longer one counts: 9 steps and a turn make
        // 10 frames at pace 1 and 20 at pace 2. The added frame is the one that reaches the flag.
        EXPECT_EQ(framesToTheEnd(), length + 1) << pace;
        EXPECT_THAT((std::array<int, 3>{first.cell_x, first.cell_y, first.anim_state}),
                    ElementsAre(8, 11, 0));
        EXPECT_EQ(first.direction, pace == 0 ? 2 : 1);
        EXPECT_THAT((std::array<int, 2>{second.cell_y, second.direction}), ElementsAre(8, 0));
    }
    // Both heroes appear again in each round, which must not enter them a second time.
    EXPECT_EQ(state.storyActors.size(), 2u);
}

TEST_F(StoryTest, StagingCommandsTakeTheirTimeAndLeaveTheirMark) {
    const HistoryActor& hero = state.heroes[1];
    // Counts instead of searching, so that a hero entered twice is noticed too.
    const auto onStage = [&] { return std::ranges::count(state.storyActors, &hero); };
    const auto face = [](int code, int x, int y) { return Line{code, Bytes().shorts({1}).wides({x, y})}; };
    const auto twoOf = [](int code, int first, int second) {
        return Line{code, Bytes().shorts({first, second})};
    };
    const auto appears = [](int who, int x, int y) {
        return Line{48, Bytes().shorts({who}).wides({x, y}).shorts({0, 0})};
    };
    const Line ifClicked{45, Bytes().shorts({1})};
    // At pace 0 a walk takes a single frame, which keeps the expected waits small.
    state.settingFlags[SettingFlag::WalkingPace] = 0;
    // The cases run in order on one screen and build on each other: the height of 20 set in the
    // third is still expected in the fourth, and image 7 outlasts two changes of grade until 401
    // replaces it.
    const struct {
        std::vector<Line> lines;
        int waits;
        std::function<bool()> holds;
    } cases[] = {
        {{{32, Bytes().shorts({4})}, {32, Bytes().shorts({5})}}, 0, [&] { return hero.faceId == 217; }},
        {{{1}, ifClicked, setsFlag(1), {0}}, 0, [&] { return !state.scriptFlags[1]; }},
        {{face(41, 10, 20), ifClicked}, 18, [&] { return onStage() == 1 && hero.cell_y == 20; }},
        {{face(42, 4, 40)}, 11, [&] { return hero.aiPointY == 40 && hero.cell_y == 20; }},
        {{face(41, -30, 20), face(42, 4, 40)}, 18 + 18, [&] { return hero.aiPointX == 4; }},
        {{{43, Bytes().shorts({1})}}, 18, [&] { return onStage() == 0 && !story->selectedUnit(); }},
        {{appears(1, 0, 0), {47}}, 0, [&] { return state.storyActors.empty(); }},
        {{{51, Bytes().shorts({1, 4, 3})}}, 0, [&] { return hero.anim_state == 6 && hero.direction == 3; }},
        {{twoOf(52, 1, 0), twoOf(52, 1, -1)}, 22, [] { return true; }},
        {{twoOf(53, 1, 7)}, 0, [&] { return hero.unitImageId == 7; }},
        {{twoOf(117, 1, 5), twoOf(117, 1, 200)},
         0,
         [&] { return hero.imageGrade == 5 && hero.unitImageId == 7; }},
        {{twoOf(117, 1, 401)}, 0, [&] { return hero.unitImageId == 401; }},
        {{twoOf(117, 1, 0)},
         0,
         [&] { return hero.imageGrade == 0 && hero.unitImageId == hero.jobRow()->imageId; }},
        {{appears(2, 5, 5),
          {109, Bytes().shorts({0, 1}).wides({0}).shorts({2}).wides({39, -3}).shorts({0, 1})}},
         1,
         [&] { return hero.cell_x == 48 && hero.cell_y == 6; }},
        {{{59, Bytes().shorts({5, 0, 0})}}, 0, [&] { return state.inArmy(5); }},
        {{{59, Bytes().shorts({5, 2, 1})}, {59, Bytes().shorts({-1, 0, 0})}},
         0,
         [&] { return !state.inArmy(5) && !state.inArmy(-1); }},
        {{{59, Bytes().shorts({5, 1, 100})}}, 0, [&] { return state.inArmy(5); }},
        {{{40, Bytes().shorts({1})}},
         0,
         [&] { return state.freeMoveMode == 1 && story->state == StoryState::CampOpening; }},
    };
    for (const auto& [lines, waits, holds] : cases) {
        play(lines);
        // One frame more than the waits, in which the flag is reached: two faces of 18 frames each
        // give 18 + 18 + 1 = 37.
        EXPECT_EQ(framesToTheEnd(), waits + 1) << "code " << lines.back().code;
        EXPECT_TRUE(holds()) << "code " << lines.back().code;
    }
}

TEST_F(StoryTest, TheCampOpensInTenFramesAndRunsItsSectionOnce) {
    // Loaded without play(), so neither a flag nor a long rest follows and the section can run
    // out.
    loadLines(story->scripts, {{119, Bytes().shorts({2}).wides({3}).shorts({0, 0}).wides({1})}});
    story->setMenuVisible(true);
    // Nine frames are one short of the ten that the opening takes.
    frames(9);
    EXPECT_EQ(story->state, StoryState::CampOpening);
    frames(20);
    EXPECT_TRUE(story->state == StoryState::Camp && story->GetMenuVisible());
    EXPECT_EQ(state.scriptVars[3], 1);
}

TEST_F(StoryTest, LeavingInTheMiddleTakesEverythingAlong) {
    play({textLine(23, "place"), textLine(22, "told")});
    frames(2);
    ASSERT_TRUE(shownLabel("place") && shownLabel("told"));
    // shownLabel() searches the whole scene, so the checks below also find a box that stayed
    // behind when its screen was removed.
    Chess::getInstance()->removeAllScreen();
    EXPECT_FALSE(shownLabel("place") || shownLabel("told") || RedeScreen::current());
}

TEST_F(StoryTest, AStoryWithoutAScriptGoesStraightToItsBattle) {
    story->scripts.LoadRFileName("R_missing");
    // One frame is enough to find that there is no script, leave the story and put the battle with
    // its title in its place.
    frames();
    EXPECT_TRUE(BattleScreen::current() && !RedeScreen::current() && state.battleTitleLayer);
    EXPECT_EQ(state.sceneMode, SceneModes::Battle);
}

}  // namespace

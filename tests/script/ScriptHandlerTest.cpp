/*
 * Assembles small scene files in memory, decodes them with ScriptHandler and checks the resulting
 * command lists and what running them does to the battle state. The helpers below write single
 * commands, all() closes an event, block() nests one, and sceneOf() adds the offset table. A list
 * has to be decoded and then chosen with SetScriptList() before RunScript() plays it; the result
 * is 1 while a command waits and 0 at the end. Flags serve as traces of which commands ran.
 */
#include <random>

#include "SceneBytes.h"
#include "engine/services/Log.h"
#include "model/state/BorrowedHeroes.h"
#include "script/ScriptHandler.h"
#include "script/dispatch/ScriptDispatchOwn.h"
#include "support/BattleFixture.h"

using testing::ElementsAre;
using testing::Pair;

namespace {

constexpr int kClose = 0, kOpen = 1, kPadding = 0x5555;

Bytes setFlag(int flag) {
    return Bytes().word(11).wides({flag}).shorts({1});
}
// Passes when the flag is set. The flag follows its count as a bare word, without a kind word in
// front.
Bytes ifFlag(int flag) {
    return Bytes().word(5).shorts({1}).word(flag).shorts({0});
}
Bytes assign(int value, int number) {
    return Bytes().word(119).shorts({2}).wides({value}).shorts({2, 0}).wides({number});
}
Bytes placeOwn(int slot) {
    return Bytes().word(75).wides({slot, 1, 1}).shorts({-1, 0});
}
Bytes all(std::initializer_list<Bytes> commands) {
    Bytes bytes;
    for (const Bytes& command : commands) bytes.append(command);
    return bytes.word(kClose);
}
// A test given as the first command decides whether the rest of the block runs. The padding
// between them is there to be skipped by the decoder.
Bytes block(const Bytes& first, const Bytes& rest = {}) {
    return Bytes().word(kOpen).append(first).word(kPadding).append(rest).word(kClose);
}

class ScriptHandlerTest : public BattleFixture {
protected:
    // Decodes one section of events and makes it the current list, ready for RunScript().
    void start(const std::vector<Bytes>& events) {
        ASSERT_TRUE(scripts.DecodeScenes(sceneOf({events}), true));
        scripts.SetScriptList(0);
    }
    // Looks at the first 20 flags only, so tests must use numbers below 20.
    std::vector<int> setFlags() const {
        std::vector<int> flags;
        for (int flag = 0; flag < 20; ++flag)
            if (state.scriptFlags[flag]) flags.push_back(flag);
        return flags;
    }
    std::vector<std::pair<int, int>> codesAndNumbers(size_t section) const {
        std::vector<std::pair<int, int>> found;
        for (const auto& command : *scripts.sections[section])
            found.emplace_back(command->code, command->subScript);
        return found;
    }

    ScriptHandler scripts;
};

TEST_F(ScriptHandlerTest, PaddingsAreSkippedAndEverythingReadIsCounted) {
    const Bytes nested = Bytes().word(kOpen).append(block(ifFlag(1))).word(kClose).word(kClose);
    const Bytes emptyBlock = Bytes().word(kOpen).word(kClose).word(kPadding).word(kClose);
    const Bytes header =
        Bytes().word(2).text("note").word(12).word(kClose).word(kPadding).word(200).word(kClose);
    const Bytes headerInBlock = all({block(Bytes().word(2).text(""))});
    ASSERT_TRUE(scripts.DecodeScenes(sceneOf({{nested, emptyBlock}, {}, {header, headerInBlock}}), true));

    // Paddings take no number, but events do: 1, 8, 14 and 20 are missing here for that reason. 12
    // and 13 go to the changes of section, the empty one included.
    EXPECT_THAT(codesAndNumbers(0), ElementsAre(Pair(1, 2), Pair(1, 3), Pair(5, 4), Pair(0, 5), Pair(0, 6),
                                                Pair(0, 7), Pair(1, 9), Pair(0, 10), Pair(0, 11)));
    EXPECT_TRUE(scripts.sections[1]->empty());
    // Number 17 belongs to the close after command 12, which is counted but not kept in the list.
    EXPECT_THAT(codesAndNumbers(2), ElementsAre(Pair(2, 15), Pair(12, 16), Pair(200, 18), Pair(0, 19),
                                                Pair(1, 21), Pair(2, 22), Pair(0, 23), Pair(0, 24)));
}

TEST_F(ScriptHandlerTest, AFileCutAnywhereKeepsNoSection) {
    engine::setLogging(false);
    const std::string file =
        sceneOf({{all({setFlag(1), Bytes().word(20).text("&a\nb")})}, {all({block(ifFlag(1))})}});
    for (size_t size = 0; size < file.size(); ++size) {
        // The whole file is decoded first, so that the cut one has sections to clear; leftovers of
        // the earlier file would otherwise be played.
        ASSERT_TRUE(scripts.DecodeScenes(file, true));
        EXPECT_FALSE(scripts.DecodeScenes(file.substr(0, size), true)) << size;
        EXPECT_TRUE(scripts.sections.empty());
        scripts.SetScriptList(0);
        EXPECT_EQ(scripts.RunScript(), 0);
    }
    engine::setLogging(true);
}

TEST_F(ScriptHandlerTest, ASmallFileCantHoldManyCommands) {
    engine::setLogging(false);
    constexpr int kSections = 500, kEvents = 500;
    Bytes file{std::string(10, '?')};
    // All 500 offsets point to the same place, 2010, so 4012 bytes describe 500 * 500 = 250000
    // events. Bounds checks alone pass such a file; the decoder has to limit the total.
    for (int section = 0; section < kSections; ++section) file.raw(10 + 4 * kSections, 4);
    file.word(kEvents);
    for (int event = 0; event < kEvents; ++event) file.word(kPadding).word(kClose);
    EXPECT_FALSE(scripts.DecodeScenes(file.data, true));
    engine::setLogging(true);
}

TEST_F(ScriptHandlerTest, OwnPlacesFollowThePageThatTheFileSetsAndMustDiffer) {
    // With false the decoder collects placements for the dispatch and keeps no sections.
    scripts.DecodeScenes(sceneOf({{all({placeOwn(1), assign(5004, 1), assign(5006, 3), placeOwn(1)})}}),
                         false);
    ASSERT_EQ(scripts.dispatchList.size(), 2u);
    // The page set to 1 moves slot 1 to 1 + 32 = 33, so the two placements with the same number
    // don't collide.
    EXPECT_EQ(scripts.dispatchList[1]->ownSlot, 33);
    EXPECT_EQ(scripts.dispatchList[1]->cellX, 3);
    // Assignments count while the file is read, but the game's own variables stay as they were.
    EXPECT_EQ(state.scriptVars[5006], 0);
    EXPECT_TRUE(scripts.sections.empty());

    // Slot 1 appears twice on the same page, which discards the whole list, slot 2 included.
    scripts.DecodeScenes(sceneOf({{all({placeOwn(1), placeOwn(2), placeOwn(1)})}}), false);
    EXPECT_TRUE(scripts.dispatchList.empty());
}

TEST_F(ScriptHandlerTest, AFailedTestLeavesItsBlockOrItsEvent) {
    const Bytes otherwise = Bytes().word(3);
    // Flag 9 is never set. In the first event the failed test must skip the inner block with its
    // own close and still reach flag 3; in the second it stands outside a block and ends the event
    // before flag 4. The other two events check that the otherwise block runs only after a failed
    // test, giving 5 and 8.
    start({all({setFlag(1), block(ifFlag(9), block(setFlag(2))), setFlag(3)}), all({ifFlag(9), setFlag(4)}),
           all({block(ifFlag(1), setFlag(5)), block(otherwise, setFlag(6))}),
           all({block(ifFlag(9), setFlag(7)), block(otherwise, setFlag(8))})});
    EXPECT_EQ(scripts.RunScript(), 0);
    EXPECT_THAT(setFlags(), ElementsAre(1, 3, 5, 8));
}

TEST_F(ScriptHandlerTest, ADelayHoldsTheListForItsFramesEachTime) {
    start({all({Bytes().word(9).wides({3}), setFlag(1)})});
    // The second pass proves that the delay's counter starts afresh when the list is chosen again.
    for (int pass = 0; pass < 2; ++pass) {
        scripts.SetScriptList(0);
        for (int frame = 0; frame < 3; ++frame) EXPECT_EQ(scripts.RunScript(), 1);
        EXPECT_EQ(scripts.RunScript(), 0);
    }
    EXPECT_THAT(setFlags(), ElementsAre(1));
}

TEST_F(ScriptHandlerTest, TestsThatAnswerDirectlyDontPileLevelsUp) {
    const Bytes inRound99 = Bytes().word(63).wides({99}).shorts({2});
    start({all({block(inRound99), block(inRound99), block(inRound99)})});
    for (int pass = 0; pass < 5000; ++pass) {
        scripts.SetScriptList(0);
        scripts.RunScript();
    }
    // test_index is shared by all scripts and outlives a list. If each test left one level behind,
    // it would stand at 15000 after these passes.
    EXPECT_LE(Script::test_index, 3);
}

// Jumps to the command numbered 2, which is the first one of the first event, and reports itself
// done instead of waiting.
struct JumpBack : Script {
    explicit JumpBack(ScriptHandler& owner) : scripts(owner) {}
    int HandleScript() override {
        scripts.SkipScript(2);
        return kDone;
    }
    // The handler owns the list that owns this command, so the reference stays valid while the
    // command exists.
    ScriptHandler& scripts;
};

TEST_F(ScriptHandlerTest, AJumpBackWithoutAWaitEndsTheList) {
    // Command 12 takes no parameters and only holds the place that JumpBack gets below.
    start({all({setFlag(1), Bytes().word(12), setFlag(2)})});
    (*scripts.sections[0])[1] = std::make_unique<JumpBack>(scripts);
    // Without a wait in between, the jump would repeat within a single call and RunScript() would
    // not return.
    EXPECT_EQ(scripts.RunScript(), 0);
    EXPECT_THAT(setFlags(), ElementsAre(1));
}

// Small numbers name units, cells and kinds that exist; the extremes find what isn't checked.
TEST_F(ScriptHandlerTest, CommandsWithAnyParametersDoNoHarm) {
    engine::setLogging(false);
    // The fixed seed makes a failing round come again at the same place.
    std::mt19937 random(7);
    const auto pick = [&random](std::initializer_list<int> from) {
        return from.begin()[random() % from.size()];
    };
    const auto number = [&] {
        // Two of three numbers lie between -2 and 21, the rest are extremes or special values.
        return random() % 3 ? static_cast<int>(random() % 24) - 2
                            : pick({-32768, 32767, 1024, 1025, 1026, 1027, 255, 40});
    };
    const auto lines = [&] {
        std::string text;
        for (auto count = random() % 14; count > 0; --count) {
            text += std::to_string(random() % 8 ? number() : pick({INT32_MIN, INT32_MAX}));
            text += static_cast<char>(pick({',', ',', '|', '&', '\n', '\n'}));
        }
        return text;
    };
    // Those that open a dialog or count a mission need the application.
    const std::set<int> needApplication = {4, 18, 19, 67};
    for (int round = 0; round < 12000; ++round) {
        // Every third round plays a message, as its many types would otherwise get few tries.
        const int code = round % 3 ? static_cast<int>(random() % 123) : 114;
        if (needApplication.contains(code)) continue;
        Bytes bytes;
        if (code == 114)
            bytes
                .wides({pick({5,   6,   9,   10,  80,  87,  88,  89,  99,  100, 111, 112, 115, 116,
                              120, 121, 160, 200, 201, 202, 210, 300, 301, 333, 334, 400, 401})})
                .text(lines());
        // Zeros and random words fill the parameters up, with far more for the two codes that read
        // long tables, so that a command doesn't run out of bytes. Half of the words are zero.
        while (bytes.data.size() < (code == 70 || code == 71 ? 4480u : 80u))
            bytes.word(random() % 2 ? number() : 0);
        ParamReader in(bytes.data);
        const std::unique_ptr<Script> command = readCommand(static_cast<int16_t>(code), in);
        // Commands that wait longer are dropped halfway, and the next round goes on with the
        // battle as they left it.
        for (int frame = 0; frame < 50 && command->HandleScript() > 0;) ++frame;

        // A unit may stand in one of the three side lists, and there once; a second insert fails
        // for a double within a list as well as across sides.
        std::set<const HistoryActor*> listed;
        for (const auto* list : {&state.ownList, &state.friendList, &state.enemyList})
            for (const HistoryActor* each : *list) ASSERT_TRUE(listed.insert(each).second) << "code " << code;
    }
    returnBorrowedHeroes();
    engine::setLogging(true);
}

}  // namespace

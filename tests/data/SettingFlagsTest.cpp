/*
 * Checks that the nine setting flags survive being saved and loaded, and what a load makes of
 * incomplete or damaged files. The flags live in a History that saving and loading reach through
 * the global history pointer, and the file holds base64 text around a JSON array with one object.
 */
#include "base/ChessFile.h"
#include "data/ChessData.h"
#include "engine/services/Base64.h"
#include "engine/services/Files.h"
#include "model/state/History.h"
#include "model/state/SettingFlags.h"
#include "support/TempDirectory.h"

class SettingFlags : public testing::Test {
protected:
    using Flags = std::array<int8_t, 9>;
    // The load and save functions take no arguments, so history must point at this state before
    // either runs. It is cleared again because the state dies with the fixture.
    SettingFlags() { history = &state; }
    ~SettingFlags() override { history = nullptr; }

    Flags load() {
        loadSettingFlag();
        return state.settingFlags;
    }

    const TempDirectory dir;
    History state;
    ChessData data;
};

TEST_F(SettingFlags, SurviveARestart) {
    EXPECT_EQ(load(), (Flags{1, 1, 1, 1, 1, 1, 1, 1, 0}));
    saveSettingFlag();
    EXPECT_EQ(
        engine::base64Decode(dir.stored("writable/setting_flag.dat")),
        R"([{"setting_flag0":1,"setting_flag1":1,"setting_flag2":1,"setting_flag3":1,"setting_flag4":1,)"
        R"("setting_flag5":1,"setting_flag6":1,"setting_flag7":1,"setting_flag8":0}])"
        "\n");
    const Flags changed{0, 1, 0, 1, 1, 0, 1, 1, 2};
    state.settingFlags = changed;
    saveSettingFlag();
    // Overwriting the flags makes sure that the values compared next come from the file and not
    // from memory.
    state.settingFlags.fill(1);
    EXPECT_EQ(load(), changed);
}

TEST_F(SettingFlags, WhatTheFileLacksIsOffAndADamagedFileChangesOnlyTheSpeed) {
    // An object sets all nine flags, so a missing one is off: the second row wipes setting_flag0
    // of the first, and the 5 is skipped. 257 is cut to eight bits and gives 1, while the text "1"
    // counts as 0. If the file isn't a JSON array, only the last flag changes, to 0.
    const std::pair<std::string, Flags> cases[] = {
        {R"([{"setting_flag0":1,"setting_flag1":257,"setting_flag2":"1"}])", {1, 1, 0, 0, 0, 0, 0, 0, 0}},
        {R"([{"setting_flag0":1},{"setting_flag3":1},5])", {0, 0, 0, 1, 0, 0, 0, 0, 0}},
        {R"([{"setting_flag0":)", {1, 1, 1, 1, 1, 1, 1, 1, 0}},
        {R"({"setting_flag0":0})", {1, 1, 1, 1, 1, 1, 1, 1, 0}},
    };
    for (const auto& [text, flags] : cases) {
        dir.put("writable/setting_flag.dat", engine::base64Encode(text));
        state.settingFlags.fill(1);
        EXPECT_EQ(load(), flags) << text;
    }
}

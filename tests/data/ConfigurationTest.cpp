// The build configuration, the game constants and the text lookup.
#include "base/ChessFile.h"
#include "data/FunctionConst.h"
#include "data/ModConst.h"
#include "data/TextLookup.h"
#include "data/TimeText.h"
#include "engine/services/Files.h"
#include "support/TempDirectory.h"

// Each test has its own directory and writes its files there before anything reads them. funConst
// is shared by the whole program, so a test must call reloadInstance() to see its own file.
class Configuration : public testing::Test {
protected:
    void packageFunctionTxt(const std::string& json) const { dir.put("packaged/function.txt", json); }

    const TempDirectory dir;
};

TEST_F(Configuration, ValuesOfTheRightKindAreTaken) {
    packageFunctionTxt(R"({"GamePath":"game","EncryptResource":true,"ShowFrame":1,"ChannelID":"3",
                           "SDKChannelId":"Google","TalkingDataChannelId":"ch1","GameName":7})");
    // A value of another kind than its field counts as missing: the number 7 leaves GameName
    // empty, 1 doesn't switch ShowFrame on, and the text "3" leaves ChannelID at 0.
    FunctionConst::reloadInstance();
    EXPECT_EQ(funConst->GamePath.view(), "game");
    EXPECT_EQ(funConst->GameName.view(), "");
    EXPECT_FALSE(funConst->ShowFrame);
    EXPECT_EQ(funConst->getChannelID(), 0);
    EXPECT_EQ(funConst->getChannelId(), "ch1");
    EXPECT_FALSE(funConst->isGoogleChannel());
    dir.put("packaged/game/a.json", "x");
    EXPECT_STREQ(getRespath("a.json", 0, 0), "game/a.json");

    packageFunctionTxt(R"({"SDKChannelId":"google","ChannelID":3})");
    // initInstance() keeps an instance that exists, so the new file shows only after
    // reloadInstance(). The reload starts from the defaults: EncryptResource, true before and
    // absent now, is false again.
    FunctionConst::initInstance();
    EXPECT_FALSE(funConst->isGoogleChannel());
    FunctionConst::reloadInstance();
    EXPECT_TRUE(funConst->isGoogleChannel());
    EXPECT_EQ(funConst->getChannelID(), 3);
    EXPECT_FALSE(funConst->EncryptResource);
}

TEST_F(Configuration, ADamagedPatchFallsBackToThePackagedFile) {
    packageFunctionTxt(R"({"SDKChannelId":"packaged"})");
    // The added path is searched before the packaged files. Cut-off JSON, an array, text that is
    // no JSON and an empty file each lead back to the packaged function.txt; only a readable
    // object wins.
    engine::files().addSearchPath(dir.path() + "patch");
    for (const char* patched : {"{\"SDKChannelId\":\"pa", "[]", "KWZ1 no container", ""}) {
        dir.put("patch/function.txt", patched);
        FunctionConst::reloadInstance();
        EXPECT_EQ(funConst->SDKChannelId, "packaged") << patched;
    }
    dir.put("patch/function.txt", R"({"SDKChannelId":"patched"})");
    FunctionConst::reloadInstance();
    EXPECT_EQ(funConst->SDKChannelId, "patched");
}

TEST_F(Configuration, WithoutAReadableConfigurationTheProgramEnds) {
    // EXPECT_EXIT runs the call in a child process, so the exit doesn't end the test run. First
    // there is no file at all, then one that can't be parsed, and each case has its own message.
    EXPECT_EXIT(FunctionConst::reloadInstance(), testing::ExitedWithCode(1),
                "^function.txt 数据读取异常, 即将退出$");
    packageFunctionTxt("{");
    EXPECT_EXIT(FunctionConst::reloadInstance(), testing::ExitedWithCode(1),
                "^function.txt JSON解析异常, 即将退出$");
}

TEST_F(Configuration, ConstantsKeepWhatTheFilesLack) {
    packageFunctionTxt(R"({"GamePath":"game"})");
    FunctionConst::reloadInstance();
    ModConst constants;
    // All loads go into the same ModConst, so what a pair of files lacks must keep its value from
    // the load before.
    const auto load = [&](const char* constText, const char* gameConfig) {
        dir.put("packaged/game/json/const.json", constText);
        dir.put("packaged/game/json/gameconfig.json", gameConfig);
        constants.loadConfig();
    };
    load(R"([{}])", "[]");
    EXPECT_EQ(constants.gameId, 1000);
    EXPECT_TRUE(constants.guideSwitch);
    EXPECT_TRUE(constants.gameConfig.isNull());
    // Rows apply in order: 1002 replaces 1001, the 7 is skipped, and TouristOpen stays from the
    // first row. GuideSwitch 0 is no boolean and changes nothing.
    load(R"([{"ServerConfig":1001,"TouristOpen":true},7,{"ServerConfig":1002,"GuideSwitch":0}])",
         R"([{"updateMark":"a"},{"updateMark":"b"}])");
    EXPECT_EQ(constants.gameId, 1002);
    EXPECT_TRUE(constants.guideSwitch);
    EXPECT_TRUE(constants.touristOpen);
    load("broken", "{}");
    EXPECT_EQ(constants.gameId, 1002);
    // This is the first row of the earlier array; an object in place of the array leaves it alone.
    EXPECT_EQ(constants.gameConfig["updateMark"], "a");
}

static std::string dictionary(const std::string& entries) {
    return "<plist version=\"1.0\"><dict>" + entries + "</dict></plist>";
}

TEST_F(Configuration, TextsComeFromTheAgreementFirstAndOutliveAReload) {
    dir.put("packaged/globalres/agreement.xml", dictionary("<key>both</key><string>协议</string>"));
    dir.put("packaged/globalres/strings.xml",
            dictionary("<key>both</key><string>x</string><key>queding</key><string>确定</string>"));
    // With true as second argument the files are read again and the answer is null, even for a key
    // that exists, as with queding below.
    EXPECT_EQ(LL("", true), nullptr);
    EXPECT_STREQ(LL("both"), "协议");
    const char* const before = LL("queding");
    EXPECT_STREQ(before, "确定");
    const char* const unknown = LL("unknown");
    EXPECT_STREQ(unknown, "unknown");
    EXPECT_EQ(LL("unknown", false, true), nullptr);

    dir.put("packaged/globalres/strings.xml", dictionary("<key>queding</key><string>好</string>"));
    EXPECT_EQ(LL("queding", true), nullptr);
    EXPECT_STREQ(LL("queding", false, true), "好");
    // Callers may keep the pointers they got: a reload leaves both the old text and the echoed key
    // readable and unchanged.
    EXPECT_STREQ(before, "确定");
    EXPECT_STREQ(unknown, "unknown");
}

// A patch can bring a format with more conversions than month, day, hour and minute. In printf the
// two %s would read arguments that weren't passed, and %n would write through one.
TEST_F(Configuration, APatchedTimeFormatNeverReadsBeyondTheTime) {
    dir.put("packaged/globalres/strings.xml",
            dictionary("<key>xitongshijian</key><string>%d月%d日%02d:%02d %s%s%n</string>"));
    LL("", true);
    EXPECT_THAT(getTimeString(), testing::MatchesRegex("[0-9]+月[0-9]+日[0-9]+:[0-9]+ .*"));
    EXPECT_THAT(GetNewTimeString(), testing::MatchesRegex("20[0-9]+"));
    EXPECT_EQ(std::string(GetNewTimeString()).size(), 14u);
}

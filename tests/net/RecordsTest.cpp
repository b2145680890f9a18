// The small records that replies fill.
#include <gtest/gtest.h>

#include "base/JsonRead.h"
#include "engine/services/Files.h"
#include "engine/widgets/ScrollView.h"
#include "model/state/History.h"
#include "net/StrInfoTableView.h"
#include "net/VIPData.h"
#include "net/screens/RechargeData.h"
#include "support/Paths.h"

namespace {

// A text that can't be parsed fails the test but doesn't stop it; the caller then goes on with
// whatever value there is.
Json::Value json(std::string_view text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value)) << text;
    return value;
}

// What a reply leaves out falls back to zero instead of keeping its old value. The last reply has
// no level and gives "next" as text, which isn't taken for a number, so all three figures end at
// 0.
TEST(VIPDataTest, AReplyReplacesTheWholeStanding) {
    const auto state = std::make_unique<History>();
    history = state.get();
    VIPData& vip = *VIPData::getInstance();
    vip.loadJson(
        json(R"({"lv": 3, "next": 12.5, "sumMoney": 30, "rewardStatus": {"3": 1, "x": 2, "4": "2"}})"));
    EXPECT_EQ(vip.mVipLv, 3);
    EXPECT_EQ(vip.mfNextGold, 12.5f);
    EXPECT_EQ(vip.mINextGold, 12);
    EXPECT_EQ(vip.mfTotalMoney, 30);
    EXPECT_EQ(vip.mITotalMoney, 30);
    // The key "x" is no number and becomes 0 but keeps its value 2. The key "4" stays, while its
    // value, being text, becomes 0.
    EXPECT_EQ(vip.rewardStatus, (std::map<int, int>{{0, 2}, {3, 1}, {4, 0}}));

    vip.onHttpReqSucceed("other", json(R"({"lv": 9})"));
    EXPECT_EQ(vip.mVipLv, 3);
    vip.onHttpReqSucceed("getVipLv", json(R"({"lv": 2})"));
    EXPECT_EQ(history->vipLevel, 2) << "the badges show it";
    vip.onHttpReqSucceed("getVipLv", json(R"({"next": "5"})"));
    EXPECT_EQ(vip.mVipLv + vip.mINextGold + vip.mITotalMoney, 0);
    EXPECT_TRUE(vip.rewardStatus.empty());
    // The global pointer must not outlast the state, which is destroyed at the end of the test.
    history = nullptr;
}

// Ids may be numbers or texts. The key "b" stays chosen when the second reply brings only "a", so
// there is no such period any more and the date is empty instead of June.
TEST(RechargeDataTest, TheShownPeriodGivesTheDates) {
    RechargeData& periods = *RechargeData::getInstance();
    periods.loadOpenJson(json(R"({"payRanks": [{"id": 7, "payRankStartTime": "May"},
        {"id": "b", "payRankStartTime": "June", "payRankEndTime": "July"}]})"));
    periods.shownRankKey = "b";
    EXPECT_EQ(periods.getStartTime() + periods.getEndTime(), "JuneJuly");
    periods.loadOpenJson(json(R"({"payRanks": [{"id": "a", "payRankStartTime": "August"}]})"));
    EXPECT_EQ(periods.openRanks.size(), 1u);
    EXPECT_EQ(periods.getStartTime(), "");
}

TEST(StrInfoTableViewTest, OnlyATextTallerThanTheViewScrolls) {
    engine::files().setPackagedRoot(sampleDirectory());
    const std::string text(400, 'm');
    const engine::Ref<StrInfoTableView> frame = StrInfoTableView::create(text, {250, 200});
    const engine::Ref<engine::Node> page = frame->children()[0];
    // Taken once and asked again after both updates, so updating has to keep this view and change
    // only its content.
    const auto& view = dynamic_cast<const engine::ScrollView&>(*page->children()[0]);
    EXPECT_TRUE(view.scrolls());
    EXPECT_EQ(view.offset(), view.leastOffset()) << "begins at the top";
    frame->updateStrInfoTableView("short");
    EXPECT_FALSE(view.scrolls());
    frame->updateStrInfoTableView(text);
    EXPECT_TRUE(view.scrolls());
    EXPECT_EQ(view.offset(), view.leastOffset());
}

}  // namespace

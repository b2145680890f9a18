/*
 * Tests the clan rules: reading clan records, paging the clan list, deciding which jobs a member
 * may hand out, checking a new clan's texts and showing the recall notice. Most cases call the
 * loaders and rule functions directly with small JSON records; one opens the list screen and turns
 * a page against a simulated server. Several tests load or ask twice on purpose, because what is
 * kept between the calls is the rule being checked.
 */
#include <gmock/gmock.h>

#include "base/JsonRead.h"
#include "model/state/History.h"
#include "support/SampleSession.h"
#include "ui/clans/RecallNotice.h"
#include "ui/clans/list/ApplyCreateClanLayer.h"
#include "ui/clans/list/ClanApplyListLayer.h"
#include "ui/clans/list/ClanStore.h"
#include "ui/clans/members/ClansmanAdminiLayer.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

Json::Value parsed(const std::string& text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value)) << text;
    return value;
}

TEST(ClanRecord, HoldsOnlyTheRightsOfTheLatestJob) {
    ClanListElem clan;
    // Rights are listed per job, and the record keeps only those of its own job, as a map from
    // right to job. The text "x" is no right and is skipped.
    clan.LoadJson(parsed(R"({"num":7,"job":1,"authority":{"1":[1,2,"x",6],"3":[1]}})"));
    EXPECT_EQ(clan.rights, (ClanRights{{1, 1}, {2, 1}, {6, 1}}));
    // The new job replaces the old rights instead of adding to them. The number comes as text here
    // and isn't taken, so the id stays 7.
    clan.LoadJson(parsed(R"({"num":"8","job":3,"authority":{"1":[1,2,6],"3":[1]}})"));
    EXPECT_EQ(clan.rights, (ClanRights{{1, 3}}));
    EXPECT_EQ(clan.ClanId, 7);
}

TEST(ClanStore, KeepsEachNumberOnceInItsFirstPlace) {
    ClanStore store;
    // The clan whose number is text is dropped, leaving 5 and 3.
    store.getElemData(parsed(R"({"guildList":[{"num":5},{"num":"6"},{"num":3}],"apply":[3]})"));
    // Clan 3 is updated in place and 9 goes to the end, giving 5, 3, 9. The empty "apply" list
    // doesn't withdraw the earlier application.
    store.getElemData(parsed(R"({"guildList":[{"num":9},{"num":3,"guildLV":4}],"apply":[]})"));
    const std::vector<ClanListElem> page = store.page(0);
    ASSERT_EQ(page.size(), 3u);
    EXPECT_EQ(page[1].ClanId, 3);
    EXPECT_EQ(page[1].ClanLv, 4);
    EXPECT_TRUE(page[1].IsApply);
    EXPECT_FALSE(page[2].IsApply);
    EXPECT_THAT(store.page(1), IsEmpty());
}

TEST(ClanStore, CountsPagesOfTen) {
    // Partial pages are rounded up, and even no clans or a negative count make one page. For the
    // largest int, adding 9 before dividing by 10 would overflow.
    for (const auto& [clans, pages] : {std::pair{-3, 1}, {0, 1}, {10, 1}, {11, 2}, {2147483647, 214748365}}) {
        Json::Value result;
        result["guildCount"] = clans;
        ClanStore store;
        store.getElemData(result);
        EXPECT_EQ(store.pageCount(), pages) << clans;
    }
}

TEST(ClanList, ShowsNoEmptyPageWhenTheLastClanHasMoved) {
    SampleSession session;
    // Eleven clans mean ten on the first page and one on the second, so the button for turning the
    // page is there.
    Json::Value first = parsed(R"({"guildCount":11, "guildList":[{"num":1, "guildName":"燕归来"}]})");
    for (int number = 2; number <= 10; ++number) first["guildList"].append(parsed("{}"))["num"] = number;
    session.server.handle("selectGuildList",
                          {"curPage pageSize gameToken", [](const Call&) {
                               // By the time page 2 is asked for, it brings only clan 1, which is
                               // already listed. The screen must stay on the first page, keep the
                               // name this reply lacks and drop the button.
                               return parsed(R"({"guildCount":11, "guildList":[{"num":1}]})");
                           }});
    ClanApplyListLayer::open(first);
    session.tap("switch1.png");
    EXPECT_EQ(session.server.received("selectGuildList"), 1);
    EXPECT_TRUE(session.shows("燕归来"));
    EXPECT_FALSE(session.shows("switch1.png"));
}

TEST(ClanJobs, TheRightsDecideWhatIsOffered) {
    using Dialog = ClansmanAdminiLayer;
    // The map's key is the right: 3 allows giving jobs and 6 allows expelling. The leader is
    // offered each job except the one the elder already has.
    const ClanRights leader{{3, 1}, {6, 1}}, deputy{{6, 2}}, elder{{1, 3}};
    EXPECT_THAT(Dialog::choicesFor(leader, ClanJob::Elder), ElementsAre(1, 2, 4, Dialog::kExpel));
    EXPECT_THAT(Dialog::choicesFor(deputy, ClanJob::Elder), ElementsAre(Dialog::kExpel));
    EXPECT_THAT(Dialog::choicesFor(elder, ClanJob::Member), IsEmpty());
    // A right works only downwards in rank: the deputy may act on an elder, but not on another
    // deputy or the leader.
    EXPECT_TRUE(Dialog::isOffered(deputy, ClanJob::Elder));
    EXPECT_FALSE(Dialog::isOffered(deputy, ClanJob::Deputy));
    EXPECT_FALSE(Dialog::isOffered(deputy, ClanJob::Leader));
    EXPECT_FALSE(Dialog::isOffered(elder, ClanJob::Member));
}

TEST(ClanTexts, NamesAreMeasuredInBytesAndSearchedForForbiddenWords) {
    const SampleSession session;
    // Five Chinese characters take 15 bytes in UTF-8 and still fit, while one more letter makes 16
    // and is too long. A single byte is too short. Spaces are refused in name and notice alike,
    // and a forbidden word is found inside a longer sentence.
    const struct {
        const char *name, *notice, *fault;
    } cases[] = {{"", "", "mingchengbnk"},   {"a", "", "mingchengcuowu"},
                 {"ab", "", nullptr},        {"一二三四五", "好", nullptr},
                 {"a b", "", "feifazifu"},   {"一二三四五a", "", "mingchengguochang"},
                 {"ab", "a b", "feifazifu"}, {"ab", "我是客服啊", "feifazifu"}};
    for (const auto& [name, notice, fault] : cases) EXPECT_STREQ(faultOfNewClan(name, notice), fault) << name;
}

TEST(RecallNotice, ShowsOnceWithinItsTwoDays) {
    const SampleSession session;
    // Each call creates a new notice, so the memory of having shown it lies outside the object,
    // and the order of the checks below matters.
    const auto shows = [](int start, int now) {
        Json::Value entry;
        entry["recallTime"] = start;
        entry["curTime"] = now;
        RecallNotice notice;
        notice.loadJson(entry);
        return notice.bEjectPromptBox();
    };
    // The window runs from just after the start to just before 100 + 172800 = 172900; both ends
    // are excluded. The refused calls before the first success don't use up the showing.
    constexpr int kEnd = 100 + 48 * 3600;
    EXPECT_FALSE(shows(0, 50));
    EXPECT_FALSE(shows(100, 100));
    EXPECT_FALSE(shows(100, kEnd));
    EXPECT_TRUE(shows(100, 101));
    EXPECT_FALSE(shows(100, 102));
    EXPECT_FALSE(shows(100, kEnd + 1));
    // A later recall has its own window and is shown once more.
    EXPECT_TRUE(shows(kEnd + 5, kEnd + 6));
    EXPECT_FALSE(shows(0, kEnd + 7));
    EXPECT_TRUE(shows(kEnd + 8, kEnd + 9));
}

}  // namespace

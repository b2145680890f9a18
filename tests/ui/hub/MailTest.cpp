/*
 * Checks how the mail list is read, sorted and counted, and then how the post screen behaves in
 * the city. The first test works on plain JSON without a screen; the others open the post house
 * with a stroke and touch the mails in it. Replies for the list must be set before enter(), which
 * fetches the mails.
 */
#include "app/SceneHandler.h"
#include "ui/hub/OpenHub.h"
#include "ui/hub/mail/MailElem.h"

using Post = OpenHub;

TEST(MailList, ShowsUnreadFirstAndDropsWhatWasClaimed) {
    Json::Value list;
    ASSERT_TRUE(readJson(R"([
        {"id": "a", "statu": 2, "sendDate": "2021-03-04T10:11:12.000Z", "goods": []},
        {"id": 7, "statu": 1, "sendDate": "yesterday", "goods": [{"goodID": 5, "count": 1}, {"goodID": 5, "count": 3}]},
        {"id": "c", "statu": 2, "goods": [{"goodID": 5, "count": 1}]},
        {"id": [], "statu": "1", "title": {}, "goods": 4}, null])",
                         list));
    Mails mails = readMails(list);
    arrangeMails(mails);
    ASSERT_EQ(mails.size(), 3u);
    EXPECT_EQ(unreadCount(mails), 1);
    // Five entries leave three: null is skipped, and "c" is dropped as read with goods. The number
    // 7 is read as text, and the ID that is a list becomes empty, adding nothing to the joined
    // string.
    EXPECT_EQ(mails[0]->mailId + mails[1]->mailId + mails[2]->mailId, "7a");
    // Good 5 is listed twice, and the later count replaces the earlier one: 3, not 4.
    EXPECT_EQ(mails[0]->goods, (std::map<int, int>{{5, 3}}));
    EXPECT_EQ(mails[0]->time, "yesterday");
    EXPECT_EQ(mails[1]->time, "2021-03-04");
}

TEST_F(Post, ShowsSixOfEightGoods) {
    enter();
    stroke({kPostHouse});
    tap("开仓犒军");
    StartedGame::frames(15);
    EXPECT_EQ(count("item_box_bg.png"), 6);
}

TEST_F(Post, GoodsArriveThoughTheScreenWasClosedMeanwhile) {
    enter();
    stroke({kPostHouse});
    tap("父老相赠");
    StartedGame::frames(15);
    StartedGame::events().touchBegan(0, {320, 358});
    StartedGame::events().touchEnded(0, {320, 358});
    // No frame runs between lifting the finger and closing, so the claim is still under way when
    // its screen goes.
    SceneHandler::getInstance()->removeFuncLayer();
    settle();
    EXPECT_EQ(history->gold, 52000);
}

TEST_F(Post, TheListStaysWhereAMailWasRead) {
    std::string mails;
    for (int number = 1; number <= 12; ++number)
        mails += formatText(R"(%s{"id":%d, "statu":1, "title":"letter %d"})", number > 1 ? "," : "", number,
                            number);
    answer("getAllEmail", (R"({"emails":[)" + mails + "]}").c_str());
    answer("setEmailStatu", R"({"isTrue":1})", "emailStatuID gameToken");
    enter();
    stroke({kPostHouse});
    ASSERT_TRUE(shows("letter 1"));
    StartedGame::frames(15);  // until a touch where the post house was counts again
    stroke({{320, 300}, {320, 200}, {320, 60}});
    StartedGame::frames(120);
    // Texts are compared whole, so "letter 10" on the screen does not count as "letter 1".
    ASSERT_FALSE(shows("letter 1"));
    tap("letter 10");
    StartedGame::frames(15);
    settle();
    tap("mail_txt3.png");
    EXPECT_EQ(server.received("setEmailStatu"), 1);
    // Had the list jumped back to its top after the reading, the first letter would be in view
    // again.
    EXPECT_FALSE(shows("letter 1"));
}

/*
 * Checks that purchases are kept in a Base64 file until they are deleted. One UserDate writes
 * trades and a receipt, a second one reads them back, and the decoded file is compared along the
 * way.
 */
#include "net/UserDate.h"

#include <gtest/gtest.h>

#include "base/ChessFile.h"
#include "engine/services/Base64.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "support/TempDirectory.h"

namespace {

class UserDateTest : public testing::Test {
protected:
    UserDateTest() {
        ChessFile::configure("game", false);
        history = &state;
        state.loginInfo = std::make_shared<LoginInfo>();
        state.loginInfo->markCode = 7;
    }
    ~UserDateTest() override { history = nullptr; }
    std::string saved() const { return engine::base64Decode(dir.stored("writable/iospay.dat")); }

    const TempDirectory dir;
    History state;
};

TEST_F(UserDateTest, APaidPurchaseSurvivesUntilTheServerConfirmsIt) {
    UserDate purchases;
    EXPECT_FALSE(purchases.loadUserDate());
    purchases.addTradeNo("B", 3);
    purchases.addTradeNo("A", 2);
    purchases.addReceipt("B", std::string(200'000, 'r'), "tx-1");
    // A stands before B although it was added later. Just 78 characters are compared, because B's
    // long receipt follows.
    EXPECT_EQ(saved().substr(0, 78),
              R"({"payList":[{"chargeid":2,"markcode":7,"orderid":"A","receipt":"","recnum":""})");

    UserDate next;
    EXPECT_TRUE(next.loadUserDate());
    EXPECT_EQ(next.getPayInfo()->orderId, "A");
    // A has no receipt yet, so the answer is B.
    const ReceiptInfo* const paid = next.getReceiptInfo();
    ASSERT_TRUE(paid);
    EXPECT_EQ(paid->orderId, "B");
    EXPECT_EQ(paid->chargeId, 3);
    EXPECT_EQ(paid->receipt.size(), 200'000u);
    EXPECT_EQ(paid->recNum, "tx-1");
    // A receipt is found only under the markCode it was saved with, here 7.
    state.loginInfo->markCode = 8;
    EXPECT_EQ(next.getReceiptInfo(), nullptr) << "another account's purchase";

    const std::string before = saved();
    // C was never registered by addTradeNo, so neither call changes the file.
    next.addReceipt("C", "r", "tx-2");
    next.deleteReceipt("C");
    EXPECT_EQ(saved(), before);
    next.deleteReceipt("A");
    next.deleteReceipt("B");
    EXPECT_EQ(next.getPayInfo(), nullptr);
    EXPECT_EQ(saved(), "{\"payList\":[]}\n");
}

}  // namespace

/*
 * Checks the JSON body of signed requests and the text that their signature covers. The fixture
 * lends the global history a login whose token is T; signedBody then builds the expected body,
 * closing it with the MD5 of the plain query text.
 */
#include "net/SignedRequest.h"

#include <gtest/gtest.h>

#include "base/TeskMD5.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/HttpData.h"

namespace {

class SignedRequestTest : public testing::Test {
protected:
    SignedRequestTest() {
        state.loginInfo = std::make_shared<LoginInfo>();
        state.loginInfo->gameToken = "T";
        history = &state;
    }
    ~SignedRequestTest() override { history = nullptr; }

    // The members must end with a comma, because validateCode follows them directly.
    static std::string signedBody(const std::string& members, const std::string& query) {
        return '{' + members + R"("validateCode":")" + TeskMD5().ToMD5(query) + "\"}";
    }

    History state;
};

TEST_F(SignedRequestTest, TheBodyIsEscapedAndTheSignedTextIsPlain) {
    EXPECT_EQ(SignedRequest().add("name", "a\"b").add("won", true).addToken().body(),
              signedBody(R"("name":"a\"b","won":1,"gameToken":"T",)", "name=a\"b&won=1&gameToken=T"));
    // Raw JSON goes in without quotes, and gameID stands in the body but not in the signed text.
    EXPECT_EQ(SignedRequest().addToken().addJson("heroes", "[1,2]").addUnsigned("gameID", 7).body(),
              signedBody(R"("gameToken":"T","heroes":[1,2],"gameID":7,)", "gameToken=T&heroes=[1,2]"));
}

TEST_F(SignedRequestTest, TheCatalogueNamesTheFieldsOfARequest) {
    EXPECT_EQ(HttpData::create("getVipLv").body, signedBody(R"("gameToken":"T",)", "gameToken=T"));
    EXPECT_EQ(HttpData::create("createOrder", 1, "wx", 2, 3, 4).body,
              signedBody(R"("id":1,"payType":"wx","choiceID":2,"fid":3,"sid":4,"gameToken":"T",)",
                         "id=1&payType=wx&choiceID=2&fid=3&sid=4&gameToken=T"));
    const std::string receipt(200'000, 'r');
    // A match at 24 proves that the long receipt arrives whole.
    EXPECT_EQ(HttpData::create("iosPayIsTrue", "p", receipt, "t").body.find(receipt), 24u);
}

}  // namespace

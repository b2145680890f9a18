/*
 * Runs two functions on reply texts over tables of cases, without a server. One decides whether
 * the signature inside a reply fits the bytes as they were received, the other replaces the values
 * of secret members. Both are tested on the raw text, so spaces, escapes and the order of members
 * matter.
 */
#include "net/ServerReply.h"

#include <gtest/gtest.h>

#include "base/TeskMD5.h"

namespace {

// What is signed is the result up to the character before "validate", closed with a brace. For
// {"a":1,"validate":...} the comma is cut off, which leaves {"a":1}; with "validate" alone the
// opening brace is cut and only } remains. Other spacing, capital digits, members after the
// signature or a second result, even one spelled with an escape, make a reply false. One without a
// result, or that isn't an object at all, has nothing to sign and passes.
TEST(ServerReply, OnlyASignatureOverTheReceivedBytesIsGenuine) {
    const std::string one = TeskMD5().ToMD5(R"({"a":1})"), none = TeskMD5().ToMD5("}");
    std::string upper = one;
    for (char& c : upper) c = static_cast<char>(std::toupper(c));
    const struct {
        std::string body;
        bool genuine;
    } cases[] = {
        {R"({"result":{"a":1,"validate":")" + one + "\"}}", true},
        {R"({"result":{"validate":")" + none + "\"}}", true},
        {R"({"result":{"a":2,"validate":")" + one + "\"}}", false},
        {R"({"result":{"a":1,"validate":")" + upper + "\"}}", false},
        {R"({ "result":{"a":1,"validate":")" + one + "\"}}", false},
        {R"({"result":{"a":1,"validate" :")" + one + "\"}}", false},
        {R"({"result":{"a":1}})", false},
        {R"({"result":{"a":1,"validate":")" + one + R"("},"code":4})", true},
        {R"({"result":{"a":1,"validate":")" + one + R"(","a":2}})", false},
        {R"({"result":{"a":1,"validate":")" + one + R"("},"result":{"a":2,"validate":")" + one + "\"}}",
         false},
        {R"({"result":{"a":1,"validate":")" + one + R"("},"res\u0075lt":{"validate":")" + none + "\"}}",
         false},
        {R"({"result":{"validate":5}})", false},
        {R"({"result":[1]})", false},
        {R"({"result":"text"})", false},
        {R"({"validate":1,"result":{"a":1,"validate":")" + one + "\"}}", false},
        {R"({"code":124})", true},
        {R"({"result":null})", true},
        {R"([1])", true},
        {"<html>", true},
        {"", true},
    };
    for (const auto& [body, genuine] : cases) EXPECT_EQ(isGenuineReply(body), genuine) << body;
}

// A value is replaced whole, be it a text with an escaped quote, a number or an object, and a text
// that was cut off gets its closing quote. Only a member's full name counts: "gameToken" as a
// value and "gameTokens" as a name stay.
TEST(ServerReply, SecretsAreMaskedWhereverTheyStand) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"result":{"gameToken":"a\"b,c","lv":1}})", R"({"result":{"gameToken":"***","lv":1}})"},
        {R"([{"AppKey" : 12 ,"x":2},{"password":{"a":["b"]}}])",
         R"([{"AppKey" :"***","x":2},{"password":"***"}])"},
        {R"({"WXAPI_KEY":"cut of)", R"({"WXAPI_KEY":"***")"},
        {R"({"info":"gameToken","gameTokens":"x"})", R"({"info":"gameToken","gameTokens":"x"})"},
        {"password", "password"},
    };
    for (const auto& [body, masked] : cases) EXPECT_EQ(withoutSecrets(body), masked);
}

}  // namespace

/*
 * Checks what a LoginInfo leaves for the next start: one object writes writable/login.dat in a
 * temporary directory, and a second one loads it and is compared. Adding or removing a login and
 * setting a flag save by themselves, so the tests read the file right after such a call. The file
 * is Base64 text around JSON, in which passwords and open ids are sealed. The consent flags go to
 * JSON files beside it.
 */
#include "model/state/LoginInfo.h"

#include <gtest/gtest.h>

#include "base/ChessFile.h"
#include "engine/services/Base64.h"
#include "engine/services/Seal.h"
#include "support/TempDirectory.h"

namespace {

class LoginInfoTest : public testing::Test {
protected:
    // The directory is a member and so exists before this body runs, which lets the file layer be
    // configured on top of it.
    LoginInfoTest() { ChessFile::configure("game", false); }

    /// As the file holds it.
    std::string saved() const { return engine::base64Decode(dir.stored("writable/login.dat")); }
    // Wraps hand-written JSON in Base64, so a test can give the loader forms that a save doesn't
    // produce, such as plain passwords or a number in place of a list.
    void store(const std::string& json) const { dir.put("writable/login.dat", engine::base64Encode(json)); }
    // A failed load is reported but doesn't end the test, so the later checks run on whatever was
    // read.
    static LoginInfo loaded() {
        LoginInfo login;
        EXPECT_TRUE(login.loadLogin());
        return login;
    }

    const TempDirectory dir;
};

TEST_F(LoginInfoTest, LoginsAndFlagsComeBackButTheTokenIsNeverSaved) {
    LoginInfo login;
    EXPECT_FALSE(login.loadLogin());
    login.gameToken = "token-7";
    login.addLoginElem(LoginInfo::kGuest, "guest", "", "", "openid-1");
    // The quote would break the JSON if it got there unescaped.
    login.addLoginElem(LoginInfo::kOwnAccount, "own", "shimian", "fengyuan\"", "");
    login.setIsPrompted(12);
    login.setIsLookUp(1);
    // Searched with the Base64 undone, because in the encoded text the secrets wouldn't be found
    // anyway.
    for (const char* secret : {"fengyuan", "token-7", "openid-1"})
        EXPECT_EQ(saved().find(secret), std::string::npos);

    LoginInfo next = loaded();
    EXPECT_EQ(next.loginId, LoginInfo::kOwnAccount);
    EXPECT_EQ(next.getLoginElem(LoginInfo::kOwnAccount)->userName, "shimian");
    EXPECT_EQ(next.getLoginElem(LoginInfo::kOwnAccount)->password, "fengyuan\"");
    EXPECT_EQ(next.getLoginElem(LoginInfo::kGuest)->openId, "openid-1");
    EXPECT_TRUE(next.getIsPrompted(12));
    EXPECT_FALSE(next.getIsPrompted(13));
    EXPECT_EQ(next.lookUp, 1);

    // The guest isn't the current login here, yet removing it sets the saved loginId to 0.
    next.removeLoginElem(LoginInfo::kGuest);
    EXPECT_EQ(loaded().getLoginElem(LoginInfo::kGuest), nullptr);
    EXPECT_EQ(loaded().loginId, 0);
    const std::string before = dir.stored("writable/login.dat");
    // The file holds loginId 0 and memory now 1, so a save by the second removal would change the
    // bytes. Removing what is gone must neither save nor reset loginId.
    next.loginId = 1;
    next.removeLoginElem(LoginInfo::kGuest);
    EXPECT_EQ(next.loginId, 1);
    EXPECT_EQ(dir.stored("writable/login.dat"), before);
}

TEST_F(LoginInfoTest, ALoginWhosePasswordCantBeSealedIsNotSaved) {
    // A file can't have children, so the key file below it can't be created and sealing fails. The
    // login with the password is then left out whole, while the guest is still saved.
    dir.put("taken", "a file, where the key's folder should be");
    engine::setSealKeyFile(dir.path() + "taken/device.key");
    LoginInfo login;
    login.addLoginElem(LoginInfo::kGuest, "guest", "", "", "openid-1");
    login.addLoginElem(LoginInfo::kOwnAccount, "own", "shimian", "fengyuan", "");

    const LoginInfo next = loaded();
    EXPECT_EQ(next.getLoginElem(LoginInfo::kOwnAccount), nullptr);
    EXPECT_EQ(next.getLoginElem(LoginInfo::kGuest)->openId, "openid-1");
}

TEST_F(LoginInfoTest, PlainSecretsOfAnOldFileAreSealedWithTheNextSave) {
    // typeId 1 comes twice and the later entry wins, so three entries give two logins.
    store(R"({"loginId":1,"lookUp":0,"promptList":[{"warId":5,"isOpen":0}],"loginList":[
        {"typeId":2,"openId":"plain-id"},
        {"typeId":1,"userName":"first","password":"old"},{"typeId":1,"userName":"last","password":"plain"}]})");
    LoginInfo login = loaded();
    EXPECT_EQ(login.logins.size(), 2u);
    EXPECT_EQ(login.getLoginElem(1)->userName, "last");
    EXPECT_EQ(login.getLoginElem(1)->password, "plain");
    EXPECT_FALSE(login.getIsPrompted(5));
    EXPECT_TRUE(login.saveLogin());
    // One search covers both secrets, since "plain-id" begins with "plain".
    EXPECT_EQ(saved().find("plain"), std::string::npos);
    EXPECT_EQ(loaded().getLoginElem(1)->password, "plain");
    EXPECT_EQ(loaded().getLoginElem(2)->openId, "plain-id");
}

TEST_F(LoginInfoTest, EachAccountIsShownANoticeUnlessAnOldFileHasIt) {
    // The entry names no account, so notice 5 counts as shown to everybody.
    store(R"({"loginList":[],"promptList":[{"warId":5,"isOpen":1}]})");
    LoginInfo login = loaded();
    login.markCode = 10001;
    EXPECT_TRUE(login.getIsPrompted(5));
    // Recorded for account 10001, the markCode at this moment, so 10002 still has to see notice
    // 12.
    login.setIsPrompted(12);

    LoginInfo next = loaded();
    for (const auto& [account, sawIt] : {std::pair{10002, false}, {10001, true}}) {
        next.markCode = account;
        EXPECT_TRUE(next.getIsPrompted(5)) << account;
        EXPECT_EQ(next.getIsPrompted(12), sawIt) << account;
    }
}

TEST_F(LoginInfoTest, WhatADamagedFileLacksStaysAsItWas) {
    const struct {
        std::string file;
        int loginId;
        size_t logins;
        bool prompted;
    } cases[] = {
        {"no JSON", 9, 1, true},
        {"[]", 9, 1, true},
        {R"({"loginId":3,"loginList":7})", 3, 1, true},
        {R"({"loginId":"3","loginList":[{"typeId":1},{"typeId":2}]})", 0, 2, true},
        {R"({"loginList":[5],"promptList":[6]})", 0, 1, false},
    };
    for (const auto& [file, loginId, logins, prompted] : cases) {
        store(file);
        LoginInfo login;
        login.loginId = 9;
        login.logins[9].userName = "kept";
        login.prompts[{4, LoginInfo::kAnybody}] = 1;
        // In these cases the load succeeds just where the prompts were replaced, so one column
        // serves both checks. A failed load may still have changed something: the third file sets
        // loginId to 3.
        EXPECT_EQ(login.loadLogin(), !prompted) << file;
        EXPECT_EQ(login.loginId, loginId) << file;
        // The fourth file gives 2 and not 3, because its list replaces login 9 instead of joining
        // it.
        EXPECT_EQ(login.logins.size(), logins) << file;
        EXPECT_EQ(login.getIsPrompted(4), prompted) << file;
    }
}

TEST_F(LoginInfoTest, EachConsentHasAFileOfItsOwn) {
    const LoginInfo login;
    // Reads the three flags together, so that a save into the wrong file shows up.
    const auto flags = [&] {
        return std::array{login.loadMiAgreeLogin(), login.loadMiAgreeLogin2(), login.loadPromptBox()};
    };
    EXPECT_EQ(flags(), (std::array{false, false, false}));
    login.saveAgreeLogin2(true);
    EXPECT_EQ(flags(), (std::array{false, true, false}));
    login.saveAgreeLogin(true);
    login.saveAgreeLogin2(false);
    login.savePromptBox(true);
    EXPECT_EQ(flags(), (std::array{true, false, true}));
    EXPECT_EQ(dir.stored("writable/agree.json"), "{\"Agree\":true}\n");
    // The key is case-sensitive and has to sit in an object, so this file and the next one read as
    // false.
    dir.put("writable/agree.json", R"({"agree":true})");
    dir.put("writable/EjectPromptBox.json", "[true]");
    EXPECT_EQ(flags(), (std::array{false, false, false}));
}

}  // namespace

// Who is signed in, and what the player agreed to or has seen.
#pragma once
#include <json/json.h>

#include <map>
#include <string>
#include <utility>

/// What is needed to log in again in one way.
struct LoginElem {
    int typeId = 0;
    std::string typeName, userName;
    std::string password;  // plain only in memory
    std::string openId;
};

/// The saved part lies in "login.dat". Writing a field doesn't save it, the functions do.
class LoginInfo {
public:
    static constexpr int kOwnAccount = 1, kGuest = 2, kLastByOpenId = 4;  // login types

    /// False when the file is missing or lacks a part; what it has is taken.
    bool loadLogin();
    bool saveLogin() const;
    bool parseJson(const Json::Value& document);
    Json::Value saveJson() const;

    /// Null when nobody logged in that way.
    const LoginElem* getLoginElem(int typeId) const;
    /// Replaces the login of that type and makes it the last one used.
    void addLoginElem(int typeId, const std::string& typeName, const std::string& userName,
                      const std::string& password, const std::string& openId);
    void removeLoginElem(int typeId);

    /// Whether the notice of an opened feature was shown to this account.
    bool getIsPrompted(int id) const;
    void setIsPrompted(int id);
    void setIsLookUp(int value);

    // Each in a file of its own
    bool loadMiAgreeLogin() const;
    void saveAgreeLogin(bool agreed) const;
    bool loadMiAgreeLogin2() const;
    void saveAgreeLogin2(bool agreed) const;
    bool loadPromptBox() const;
    void savePromptBox(bool chosen) const;

    static constexpr int kAnybody = 0;  // whose notices files of older versions hold

    std::map<int, LoginElem> logins;             // by type
    std::map<std::pair<int, int>, int> prompts;  // notice id and account's number → 1 when shown
    int loginId = 0;                             // type of the last login, 0 for none
    int lookUp = 0;                              // 1 once the privacy notice was accepted

    // Of this session, never saved
    int markCode = 0;       // the account's number
    int lastPlayer = 0;     // that of the account whose role was loaded last
    std::string gameToken;  // secret: never logged
    int isReferCardID = 0;  // not 0 when the account is bound to a real name
};

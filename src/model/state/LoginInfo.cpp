/*
 * Keeps the logins by type and the notices already shown in one JSON document, and three yes-or-no
 * answers in small files of their own. loadLogin reads the document and parseJson fills the maps
 * from it; saveJson builds the same shape again for saveLogin. Adding or removing a login, marking
 * a notice and setting lookUp each write the whole document at once, so loadLogin has to run
 * before them or the saved entries are replaced. Passwords and open ids are sealed on the way to
 * the file and unsealed on the way back.
 */
#include "model/state/LoginInfo.h"

#include "base/ChessFile.h"
#include "base/JsonRead.h"
#include "base/SavedJson.h"
#include "data/rows/Cell.h"
#include "data/rows/RowTables.h"
#include "engine/services/Seal.h"

namespace {

constexpr const char* kLoginFile = "login.dat";

struct FlagFile {
    const char *name, *member;
};
constexpr FlagFile kAgreement{"agree.json", "Agree"};
constexpr FlagFile kSecondAgreement{"agreeXiaoMi.json", "AgreeXiaoMi"};
constexpr FlagFile kPromptBox{"EjectPromptBox.json", "EjectPromptBox"};

// A file that can't be parsed counts as a "no", just like a stored 0.
bool readFlag(const FlagFile& file) {
    Json::Value document;
    return readJson(ChessFile::read(file.name, 1, 0), document) && Cell(document, file.member).number() != 0;
}

void saveFlag(const FlagFile& file, bool value) {
    Json::Value document;
    document[file.member] = value;
    const std::string text = Json::FastWriter().write(document);
    ChessWriteFile(file.name, text.data(), static_cast<int>(text.size()));
}

std::string textOf(const Json::Value& row, const char* key) {
    return std::string(Cell(row, key).text());
}

/// Files of older versions hold it as it is.
std::string secretOf(const Json::Value& row, const char* key) {
    const std::string text = textOf(row, key);
    // Text that doesn't unseal is taken as plain. The next saveLogin then writes it sealed,
    // provided that sealing works.
    return engine::unseal(text).value_or(text);
}

LoginElem readLogin(const Json::Value& row) {
    return {.typeId = Cell(row, "typeId").number(),
            .typeName = textOf(row, "typeName"),
            .userName = textOf(row, "userName"),
            .password = secretOf(row, "password"),
            .openId = secretOf(row, "openId")};
}

// An empty "password" in the row can mean two things: there was none, or sealing it failed.
// saveJson tells them apart by looking at the login itself.
Json::Value writeLogin(const LoginElem& login) {
    Json::Value row;
    row["typeId"] = login.typeId;
    row["typeName"] = login.typeName;
    row["userName"] = login.userName;
    row["password"] = engine::seal(login.password);
    // A guest has no other copy, so without a key it is kept as it is.
    const std::string openId = engine::seal(login.openId);
    row["openId"] = openId.empty() ? login.openId : openId;
    return row;
}

}  // namespace

bool LoginInfo::loadLogin() {
    Json::Value document;
    return readSavedJson(kLoginFile, document) && document.isObject() && parseJson(document);
}

bool LoginInfo::saveLogin() const {
    return writeSavedJson(kLoginFile, saveJson());
}

// Takes the parts in order and stops at the first list that is missing. Without "loginList" both
// maps stay as they were; without "promptList" the logins are already replaced although the result
// is false.
bool LoginInfo::parseJson(const Json::Value& document) {
    loginId = Cell(document, "loginId").number();
    // Only a whole number replaces lookUp, so a document without it leaves the present value.
    if (const Cell seen(document, "lookUp"); seen.isInteger()) lookUp = seen.number();

    const Json::Value savedLogins = Cell(document, "loginList").copy();
    if (!savedLogins.isArray()) return false;
    logins.clear();
    for (const Json::Value& row : savedLogins) {
        LoginElem login = readLogin(row);
        // Of two rows with one type the later one stays.
        logins[login.typeId] = std::move(login);
    }

    const Json::Value savedPrompts = Cell(document, "promptList").copy();
    if (!savedPrompts.isArray()) return false;
    prompts.clear();
    for (const Json::Value& row : savedPrompts)
        prompts[{Cell(row, "warId").number(), Cell(row, "markCode").number()}] = Cell(row, "isOpen").number();
    return true;
}

Json::Value LoginInfo::saveJson() const {
    Json::Value document;
    document["loginId"] = loginId;
    document["lookUp"] = lookUp;
    // Set to an array even when no login follows, because parseJson refuses a document whose lists
    // aren't arrays.
    Json::Value& savedLogins = document["loginList"] = Json::arrayValue;
    for (const auto& [type, login] : logins) {
        // Without its password the next start would log in by itself and be refused.
        const Json::Value row = writeLogin(login);
        // Leaves out a login whose password couldn't be sealed. One that never had a password,
        // such as a guest's, is still written.
        if (login.password.empty() || !row["password"].asString().empty()) savedLogins.append(row);
    }
    Json::Value& savedPrompts = document["promptList"] = Json::arrayValue;
    for (const auto& [notice, shown] : prompts) {
        Json::Value row;
        row["warId"] = notice.first;
        row["markCode"] = notice.second;
        row["isOpen"] = shown;
        savedPrompts.append(row);
    }
    return document;
}

// The pointer leads into the map: it holds until that login is removed or parseJson clears the
// map. addLoginElem with the same type changes what it points to.
const LoginElem* LoginInfo::getLoginElem(int typeId) const {
    const auto found = logins.find(typeId);
    return found == logins.end() ? nullptr : &found->second;
}

void LoginInfo::addLoginElem(int typeId, const std::string& typeName, const std::string& userName,
                             const std::string& password, const std::string& openId) {
    logins[typeId] = {typeId, typeName, userName, password, openId};
    loginId = typeId;
    saveLogin();
}

void LoginInfo::removeLoginElem(int typeId) {
    // An unknown type leaves both loginId and the file untouched.
    if (logins.erase(typeId) == 0) return;
    loginId = 0;
    saveLogin();
}

bool LoginInfo::getIsPrompted(int id) const {
    // A notice counts as shown when it is noted for this account or for kAnybody, so the entries
    // of older files hold for every account.
    return valueAt(prompts, {id, markCode}) != 0 || valueAt(prompts, {id, kAnybody}) != 0;
}

// markCode has to be set before. While it is 0 the note falls under kAnybody and hides the notice
// from all accounts.
void LoginInfo::setIsPrompted(int id) {
    prompts[{id, markCode}] = 1;
    saveLogin();
}

void LoginInfo::setIsLookUp(int value) {
    lookUp = value;
    saveLogin();
}

bool LoginInfo::loadMiAgreeLogin() const {
    return readFlag(kAgreement);
}
void LoginInfo::saveAgreeLogin(bool agreed) const {
    saveFlag(kAgreement, agreed);
}
bool LoginInfo::loadMiAgreeLogin2() const {
    return readFlag(kSecondAgreement);
}
void LoginInfo::saveAgreeLogin2(bool agreed) const {
    saveFlag(kSecondAgreement, agreed);
}
bool LoginInfo::loadPromptBox() const {
    return readFlag(kPromptBox);
}
void LoginInfo::savePromptBox(bool chosen) const {
    saveFlag(kPromptBox, chosen);
}

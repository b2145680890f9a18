// Logging in, choosing a server, and creating and naming a role.
#include <algorithm>
#include <random>
#include <regex>

#include "base/JsonRead.h"
#include "engine/services/Base64.h"
#include "standin/requests/SeasonRequests.h"

namespace {

Json::Value login(const Call& call, Account& account) {
    std::random_device random;
    leaveSeason(call.world, account.player);
    account.token.clear();
    for (int i = 0; i < 4; ++i) account.token += std::to_string(random());
    Json::Value result;
    result["gameToken"] = account.token;
    result["markCode"] = account.markCode;
    result["isReferCardID"] = account.hasRealName ? 1 : 0;
    if (account.userName.empty())
        result["openid"] = account.openId;
    else
        result["playerInfo"] = account.player.info(call.world.clock);
    return result;
}

Account* accountOf(const Call& call, std::string Account::*field, const std::string& value) {
    auto& accounts = call.world.accounts;
    const auto found = std::ranges::find_if(
        accounts, [&](const auto& entry) { return !value.empty() && entry.second.*field == value; });
    return found == accounts.end() ? nullptr : &found->second;
}

std::string decoded(const Call& call, const char* field) {
    return engine::base64Decode(call.text(field));
}

Json::Value notice(const Call& call) {
    Json::Value result;
    result["title"] = "烽原告示";
    result["type"] = 1;
    for (const auto& [title, info] :
         {std::pair{"【开服】", "烽火已起，诸君入营。落雪城新开，白狼渡通行如常，雁门关正在修缮，暂不可入。"},
          std::pair{"【须知】", call.world.notice.c_str()},
          std::pair{"【军令】",
                    "一、各营主君每日可领粮草一次。\n二、攻城之前先察地形，林地宜守，平原宜骑。\n"
                    "三、武将阵亡不会离营，战后自行复原。"},
          std::pair{"【工匠】", "营中铁匠铺已备好炉火，可强化、重铸兵甲；打造请到工坊。"}}) {
        Json::Value entry;
        entry["title"] = title;
        entry["info"] = info;
        result["content"].append(entry);
    }
    return result;
}

/// A user name that is free, and the digest of its password.
std::pair<std::string, std::string> newCredentials(const Call& call) {
    const std::string userName = decoded(call, "username"), password = call.text("password");
    if (userName.empty() || password.empty()) throw Refusal{Errors::WrongLogin, "empty"};
    if (accountOf(call, &Account::userName, userName)) throw Refusal{Errors::AccountExists, "taken"};
    return {userName, password};
}

Json::Value registerAccount(const Call& call) {
    const auto credentials = newCredentials(call);
    Account& account = call.world.addAccount();
    std::tie(account.userName, account.passwordDigest) = credentials;
    return login(call, account);
}

/// A guest keeps the role under a name. The same again succeeds, for a reply that was lost.
Json::Value bindAccount(const Call& call) {
    Account& account = *call.account;
    if (account.userName.empty()) {
        std::tie(account.userName, account.passwordDigest) = newCredentials(call);
        account.openId.clear();
    }
    return objectWith("isTrue", int{account.userName == decoded(call, "username") &&
                                    account.passwordDigest == call.text("password")});
}

Json::Value registerGuest(const Call& call) {
    Account& account = call.world.addAccount();
    account.openId = "guest" + std::to_string(account.markCode);
    return login(call, account);
}

Json::Value loginAccount(const Call& call) {
    Account* const account = accountOf(call, &Account::userName, decoded(call, "username"));
    if (!account || account->passwordDigest != call.text("password"))
        throw Refusal{Errors::WrongLogin, "wrong"};
    return login(call, *account);
}

Json::Value loginGuest(const Call& call) {
    Account* const account = accountOf(call, &Account::openId, call.text("openid"));
    if (!account) throw Refusal{Errors::WrongLogin, "unknown"};
    return login(call, *account);
}

/// Whoever a channel names has an account; a "userName" reaches the account of that name.
Json::Value loginChannel(const Call& call) {
    Json::Value user = call.fields["userData"];
    if (user.isString()) readJson(decoded(call, "userData"), user);
    std::string userName;
    takeMember(userName, user, "userName");
    const std::string openId = call.text("channelID") + ' ' + call.text("userData") + userName;
    Account* account = accountOf(call, &Account::userName, userName);
    if (!account) account = accountOf(call, &Account::openId, openId);
    if (!account) {
        account = &call.world.addAccount();
        account->openId = openId;
    }
    return login(call, *account);
}

/// Believes every name whose number looks like one of an identity card.
Json::Value bindRealName(const Call& call) {
    static const std::regex cardNumber("\\d{17}[\\dXx]");
    if (decoded(call, "name").empty() || !std::regex_match(decoded(call, "cardno"), cardNumber))
        throw Refusal{Errors::WrongIdentity, "no identity"};
    call.account->hasRealName = true;
    return objectWith("isReferCardID", 1);
}

Json::Value serverList(const Call& call) {
    Json::Value result;
    std::map<int, Json::Value> byId;
    for (const Json::Value& row : call.world.tables.rows("fenfu")) {
        if (row["gameID"] != call.fields["gameID"]) continue;
        Json::Value server;
        server["id"] = row["serverID"];
        server["appAddress"] = call.address;
        server["appID"] = row["appId"];
        server["AppKey"] = row["appkey"];
        for (const char* key : {"name", "status", "orvel", "brastovin", "quick"}) server[key] = row[key];
        result["serverList"].append(server);
        byId[row["serverID"].asInt()] = server;
    }
    for (const int id : call.account->recentServers)
        if (byId.contains(id)) result["recentServer"].append(byId[id]);
    result["lastLoginServer"] = result[result.isMember("recentServer") ? "recentServer" : "serverList"][0];
    return result;
}

Json::Value info(const Call& call) {
    std::vector<int>& recent = call.account->recentServers;
    const int server = call.number("saveId");
    std::erase(recent, server);
    recent.insert(recent.begin(), server);
    leaveSeason(call.world, call.player());
    return objectWith("playerInfo", call.player().info(call.world.clock));
}

std::string freeNickname(const Call& call) {
    const std::string name = call.text("name");
    for (const auto& [markCode, account] : call.world.accounts)
        if (account.player.name == name) throw Refusal{Errors::NameTaken, "taken"};
    return name;
}

Json::Value renameRole(const Call& call) {
    constexpr int kPrice = 150;
    const std::string name = freeNickname(call);
    call.player().pay({{kJade, kPrice}});
    call.player().name = name;
    Json::Value result;
    result["isTrue"] = 1;
    result["jade"] = call.player().count(kJade);
    return result;
}

/// Six digits; nothing here asks for them again.
Json::Value temporaryCode(const Call& call) {
    return objectWith("password", std::to_string(100000 + call.world.chance.below(900000)));
}

Json::Value createRole(const Call& call) {
    if (!call.player().heroes.empty()) throw Refusal{Errors::Failed, "has a role"};
    call.player().create(freeNickname(call), call.number("gender"));
    constexpr int kSalve = 2001;  // the first battle teaches its use
    call.player().grant({{kSalve, 2}});
    return info(call);
}

Request fromStart(Request request) {
    request.isFromStart = true;
    return request;
}

}  // namespace

Requests accountRequests() {
    return {
        {"hello", {"version", [](const Call&) { return Json::Value(); }}},
        {"getNotice", {nullptr, notice}},
        {"register", {"registerType", registerGuest}},
        {"registerWA", {"registerType username password", registerAccount}},
        {"loginWA", {"username password", loginAccount}},
        {"otherLogin", {"openid registerType", loginGuest}},
        {"channelLogin", {"gameID channelID userData clientInfo?", loginChannel}},
        {"referCardWA", fromStart({"name cardno gamePackage gameToken", bindRealName})},
        {"getServerList", fromStart({"gameID platform gameToken", serverList})},
        {"getInfo", fromStart({"saveId gameToken", info})},
        {"initInfo", {"saveId name gender gameToken", createRole}},
        {"bindingUserWA", {"gameToken username password", bindAccount}},
        {"rename", {"gameToken name", renameRole}},
        {"getUserTempPassword", {"gameToken", temporaryCode}},
    };
}

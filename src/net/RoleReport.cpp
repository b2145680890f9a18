#include "net/RoleReport.h"

#include <ctime>

#include "app/phone/JavaCalls.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "net/VIPData.h"

Json::Value roleForChannel(int level) {
    Json::Value role;
    role["serverID"] = std::to_string(qmData->currentServerId);
    role["serverName"] = history->serverName;
    role["gameRoleName"] = history->playerInfo->Name;
    role["gameRoleID"] = history->loginInfo->markCode;
    role["gameRoleLevel"] = std::to_string(level);
    role["gameRoleBalance"] = std::to_string(history->jade);
    role["vipLevel"] = std::to_string(VIPData::getInstance()->mVipLv);
    role["roleCreateTime"] = formatText("%010d", std::time(nullptr) / 1000);
    // The channel asks for these, and the game has nothing to say to them.
    constexpr const char* kFixed[][2] = {
        {"partyName", "Tarnel"}, {"partyId", "1100"},     {"gameRoleGender", "nan"},
        {"gameRolePower", "38"}, {"partyRoleId", "11"},   {"partyRoleName", "bangzhu"},
        {"professionId", "38"},  {"profession", "fashi"}, {"friendlist", "wu"}};
    for (const auto& [key, value] : kFixed) role[key] = value;
    return role;
}

void updateChannelData(const std::string& kind) {
    if (!funConst->isQuickChannel()) return;
    const auto lord = history->playerInfo->getMainHero();
    const bool created = kind == "createrole";
    Json::Value report = roleForChannel(lord ? lord->LV : 0);
    report["name"] = "setUserData";
    report["createorenter"] = created ? "create" : "enter";
    report["entertype"] = created ? 1 : 0;
    quickSavePlayerInfo(report.toStyledString());
}

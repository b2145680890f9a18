#include "net/RoleReport.h"

#include <json/json.h>

#include <ctime>

#include "app/phone/JavaCalls.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "net/VIPData.h"

void updateChannelData(const std::string& kind) {
    if (!funConst->isQuickChannel()) return;
    const auto lord = history->playerInfo->getMainHero();
    const bool created = kind == "createrole";
    Json::Value report;
    report["name"] = "setUserData";
    report["serverID"] = std::to_string(qmData->currentServerId);
    report["serverName"] = history->serverName;
    report["gameRoleName"] = history->playerInfo->Name;
    report["gameRoleID"] = history->loginInfo->markCode;
    report["gameRoleLevel"] = std::to_string(lord ? lord->LV : 0);
    report["gameRoleBalance"] = std::to_string(history->jade);
    report["vipLevel"] = std::to_string(VIPData::getInstance()->mVipLv);
    report["roleCreateTime"] = formatText("%010d", std::time(nullptr) / 1000);
    report["createorenter"] = created ? "create" : "enter";
    report["entertype"] = created ? 1 : 0;
    // The channel asks for these, and the game has nothing to say to them.
    constexpr const char* kFixed[][2] = {
        {"partyName", "Tarnel"}, {"partyId", "1100"},     {"gameRoleGender", "nan"},
        {"gameRolePower", "38"}, {"partyRoleId", "11"},   {"partyRoleName", "bangzhu"},
        {"professionId", "38"},  {"profession", "fashi"}, {"friendlist", "wu"}};
    for (const auto& [key, value] : kFixed) report[key] = value;
    quickSavePlayerInfo(report.toStyledString());
}

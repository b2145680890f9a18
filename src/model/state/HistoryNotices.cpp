// What the server's errors and notices show, which features are open, and the role report of the channel.
#include <ctime>

#include "app/phone/JavaCalls.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/ITools.h"
#include "net/LoginInfo.h"
#include "net/ServerReply.h"
#include "net/VIPData.h"
#include "ui/hub/GuideLayer.h"
#include "ui/kit/overlays/PopLayer.h"

namespace {

constexpr int kNoticeZ = 998;

void warn(const std::string& text) {
    ITools::getInstance()->createGlobalPrompt(text, false);
}

/// The table's text for an error code, else the other one.
std::string errorText(int code, const std::string& otherwise) {
    return valueAt(qmData->net_error_msg, code, otherwise);
}

}  // namespace

void History::parseErrorMsg(const Json::Value& reply, const std::string& tag) {
    const Json::Value &code = memberOf(reply, "code"), &error = memberOf(reply, "error");
    if (!code.isInt()) return;
    if (asksForRetry(reply)) return ITools::getInstance()->askToRetry(tag);
    if (error.isString()) return warn(errorText(code.asInt(), error.asString()));

    if (const Json::Value& message = memberOf(error, "error"); message.isString()) {
        int accountClosed = 0;
        takeMember(accountClosed, error, "isOpen");
        return accountClosed ? popSysNotice(message.asString(), true) : warn(message.asString());
    }
    constexpr int kNone = -1;
    int innerCode = kNone;
    std::string note;
    takeMember(innerCode, error, "code");
    takeMember(note, error, "message");
    if (innerCode != kNone) warn(errorText(innerCode, formatText("code=%d, %s", innerCode, note)));
}

void History::popSysNotice(const std::string& message, bool toLogin) {
    PopLayer* const notice = PopLayer::create(PopType::SystemNotice, toLogin ? returnToLogin() : nullptr);
    notice->setTitle(message);
    engine::Director::instance().scene()->addChild(notice, kNoticeZ);
}

void History::popOpenNotice(int id) {
    constexpr int kArmyGrown = 1, kArmySize = 4;
    if (!qmData->net_prompt.row(id) || loginInfo->getIsPrompted(id)) return;
    if (id == kArmyGrown && army.size() != kArmySize) return;
    pendingOpenNotice = id;
    loginInfo->setIsPrompted(id);
}

std::string History::getRestoreNotice(const Json::Value& reply) const {
    std::string text;
    if (const Json::Value& goods = memberOf(reply, "goods"); goods.isArray()) {
        for (const Json::Value& json : goods) {
            ConsumeElem record;
            record.loadJson(json);
            if (&json != &goods[0]) text += LL("dunhao");
            text += HistoryGoods(record.GoodID).GetGoodsName(record.Count);
        }
        return text;
    }
    const auto gain = [&reply](int held, const char* key) {
        int now = held;
        takeMember(now, reply, key);
        return int64_t{now} - held;
    };
    if (const int64_t more = gain(jade, "jade"); more > 0)
        text += formatText("%sx%d%s", LL("gouyu"), more, LL("dunhao"));
    if (const int64_t more = gain(jadeSeal, "jadeSeal"); more > 0)
        text += formatText("%sx%d", LL("yuxi"), more);
    return text;
}

bool History::isReachCondition(int count, int level, bool warnPlayer) const {
    const auto reached = std::ranges::count_if(army, [&](int heroIndex) {
        const HistoryActor* hero = heroes.find(heroIndex);
        return hero && hero->getActorIdAttributeValue("ACTOR_LEVEL") >= level;
    });
    if (reached >= count) return true;
    if (warnPlayer) warn(formatText(LL("warnotopennotice"), count, level));
    return false;
}

bool History::isSystemOpen(int id) const {
    const SystemOpenItem* row = qmData->system_open_control.row(id);
    return !row || row->open != 0;
}

void History::updateGuide() {
    if (guideRunning) GuideLayer::getInstance()->updateGuide();
}

void History::updateChannelData(const std::string& kind) {
    if (!funConst->isQuickChannel()) return;
    const auto lord = playerInfo->getMainHero();
    const bool created = kind == "createrole";
    Json::Value report;
    report["name"] = "setUserData";
    report["serverID"] = std::to_string(qmData->currentServerId);
    report["serverName"] = serverName;
    report["gameRoleName"] = playerInfo->Name;
    report["gameRoleID"] = loginInfo->markCode;
    report["gameRoleLevel"] = std::to_string(lord ? lord->LV : 0);
    report["gameRoleBalance"] = std::to_string(jade);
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

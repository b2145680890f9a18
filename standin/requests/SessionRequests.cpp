// What keeps a running session current.
#include "standin/requests/Requests.h"
#include "standin/world/Purchases.h"
#include "standin/world/Wars.h"

namespace {

struct Deed {
    int type;
    const char *text, *first, *second;  // what stands for each "Q"
};
constexpr Deed kDeeds[] = {
    {4, "恭喜Q铸成Q，满城争睹！", "卫长歌", "断岳"},
    {3, "Q闻名来投，愿为Q效力！", "闻人瑾", "江晚舟"},
    {5, "Q开启了列传「Q」，往事重见天日。", "顾平川", "渡口旧事"},
    {1, "恭喜Q在渡口换得Q，船家连声道谢，逢人便说此人日后必成大器，切莫小看了去！", "叶知秋", "紫玉"},
};

/// What others do: something new every ten minutes.
Json::Value news(const Clock& clock) {
    // The number grows by one per interval, and its remainder picks the deed: number 10 leaves 2
    // with four deeds and so tells the third.
    const auto index = static_cast<int>(clock.now() / (10 * Clock::kMinute));
    const Deed& deed = kDeeds[static_cast<size_t>(index) % std::size(kDeeds)];
    Json::Value line;
    // The running number goes out rather than the remainder, so a deed that comes round again has
    // a new "index".
    line["index"] = index;
    line["type"] = deed.type;
    line["num"] = 2;
    // In the text of type 3 the first name is the one who joins and the second the one who is
    // served, so the player is the second.
    line["playerName"] = deed.type == 3 ? deed.second : deed.first;
    line["content"] = deed.text;
    line["info"]["Q1"] = deed.first;
    line["info"]["Q2"] = deed.second;
    return line;
}

Json::Value heartbeat(const Call& call) {
    Json::Value result;
    // Without a real name the reply ends here, before the player's record is looked at.
    if (!call.account->hasRealName) {
        result["status"] = 0;
        result["msg"] = "此账号尚未实名认证，认证后方可继续游戏。";
        return result;
    }
    result["status"] = 1;
    // A message would cover the opening story, the first battles and the guide.
    if (!call.player().record<WarProgress>().won.contains(WarProgress::kWarOfGuide)) return result;
    // The greeting needs "isFirst"; the news line goes with every heartbeat once the war of the
    // guide is won.
    if (call.number("isFirst") != 0) result["sysMes"] = "欢迎来到《烽原策》。此处一切皆为试演，放手去战。";
    result["barrageArr"].append(news(call.world.clock));
    return result;
}

/// Each day a reward waits for each level reached.
Json::Value vipLevel(const Call& call) {
    const int paid = call.player().paid;
    // The claims are those of the current day only, so a level claimed yesterday waits again.
    const std::set<int>& claimed = call.player().record<Purchases>().vipGifts.today(call.world.clock);
    Json::Value result;
    int next = 0;
    for (const Json::Value& row : call.world.tables.rows("net_vip")) {
        const bool reached = row["rmb"].asInt() <= paid;
        // The first row above what was paid gives the gap, which relies on rows that rise by
        // "rmb": with 6, 30 and 98 in the table and 10 paid, "next" is 20. Past the last row it
        // stays 0.
        if (!reached && next == 0) next = row["rmb"].asInt() - paid;
        // 2 is claimed today, 1 waits, 0 isn't reached.
        result["rewardStatus"][row["viplv"].asString()] =
            claimed.contains(row["viplv"].asInt()) ? 2 : int{reached};
    }
    result["lv"] = call.player().vipLevel();
    result["giftsStatus"] = 0;
    result["next"] = next;
    result["sumMoney"] = paid;
    return result;
}

}  // namespace

Requests sessionRequests() {
    return {
        {"heartbeatWA", {"username isFirst gamePackage channelVerification? gameToken", heartbeat}},
        {"getVipLv", {"gameToken", vipLevel}},
    };
}

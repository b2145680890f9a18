// The notices of features that open, what a purchase gave back, and switches of the tables.
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/ServerRecords.h"

// Sets the notice to show next and marks it as prompted, so each id comes up once. The army notice
// needs an army of exactly four; otherwise it returns before the mark, and a later call can still
// succeed.
void History::popOpenNotice(int id) {
    constexpr int kArmySize = 4;
    if (!qmData->net_prompt.row(id) || loginInfo->getIsPrompted(id)) return;
    if (id == kArmyGrownNotice && army.size() != kArmySize) return;
    pendingOpenNotice = id;
    loginInfo->setIsPrompted(id);
}

std::string History::getRestoreNotice(const Json::Value& reply) const {
    std::string text;
    if (const Json::Value& goods = memberOf(reply, "goods"); goods.isArray()) {
        for (const Json::Value& json : goods) {
            ConsumeElem record;
            record.loadJson(json);
            // Comparing addresses finds the first entry, which gets no separator before it.
            if (&json != &goods[0]) text += LL("dunhao");
            text += HistoryGoods(record.GoodID).GetGoodsName(record.Count);
        }
        return text;
    }
    // The reply holds new totals, not gains: with 100 held and 160 in the reply the gain is 60. So
    // this must run before the held numbers are updated. The difference is taken in 64 bits
    // because two ints can overflow it.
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

bool History::isSystemOpen(int id) const {
    const SystemOpenItem* row = qmData->system_open_control.row(id);
    // A system without a row counts as open.
    return !row || row->open != 0;
}

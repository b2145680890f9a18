/*
 * Holds the season's activities and stock in one shared object. startHttpReq asks for them, loads
 * the reply and opens the screen if there is anything to show. Afterwards bookExchange carries
 * uses and stock forward without another request. Loading and booking both end in
 * updateAllActivity, so the rows' states match the stock.
 */
#include "ui/season/exchange/StandVxActivity.h"

#include <algorithm>

#include "data/TextLookup.h"
#include "model/state/ReplyLists.h"
#include "net/Ask.h"
#include "ui/activities/data/ActExchElem.h"
#include "ui/kit/Toast.h"
#include "ui/season/exchange/StandActivityLayer.h"

void StandActivityElem::loadJson(const Json::Value& json) {
    takeMember(actId, json, "aid");
    takeMember(imgId, json, "imgID");
    takeMember(typeId, json, "type");
    takeMember(title, json, "remarks");
    takeMember(content, json, "content");
    takeMember(timeTxt, json, "timeInfo");
    // The type has to be read before this line, which decides by it whether there are rows.
    if (typeId == kExchange) rows = readGiftRows(memberOf(json, "goods"));
}

StandVxActivity* StandVxActivity::getInstance() {
    static StandVxActivity instance;
    return &instance;
}

void StandVxActivity::startHttpReq(engine::Object* asker) {
    // Capturing `this` is enough, as the one instance lives until the program ends.
    Ask(asker, HttpData::create("getActivitiesByType", StandActivityElem::kExchange))
        .then([this](const Json::Value& result) {
            StandloadActivityJson(result);
            if (!activities.empty()) return StandActivityLayer::open();
            refuseWith(LL("stantseasonInfo210"));
        });
}

void StandVxActivity::StandloadActivityJson(const Json::Value& result) {
    *this = {};
    for (const Json::Value& json : listOf(memberOf(result, "activities"))) {
        StandActivityElem activity;
        activity.loadJson(json);
        const Json::Value& used =
            memberOf(memberOf(result, "activitiesStatus"), std::to_string(activity.actId));
        // The uses made come from the row's own condition; where that says 0, the activity's
        // status is asked under the row's id, and a missing entry leaves 0.
        for (const auto& [rowId, row] : activity.rows) {
            row->completion = row->condition.whole;
            if (row->completion == 0) takeMember(row->completion, used, std::to_string(rowId));
        }
        // An activity sent twice takes the place of the earlier one, so ids stay unique for
        // makePane's search and the order is kept.
        const auto earlier = std::ranges::find(activities, activity.actId, &StandActivityElem::actId);
        (earlier != activities.end() ? *earlier : activities.emplace_back()) = std::move(activity);
    }
    // Goods in several lists are overwritten, not added up: 5 in "consumes" and 3 in "goodChip"
    // make 3.
    for (const char* list : {"consumes", "heroChip", "goodChip", "special", "script"})
        for (const auto& [goodsId, count] : readGoodsMap(memberOf(result, list))) stock_[goodsId] = count;
    updateAllActivity();
}

int StandVxActivity::getConsumeGoods(int goodsId) const {
    const auto held = stock_.find(goodsId);
    return held == stock_.end() ? 0 : held->second;
}

int StandVxActivity::mostExchanges(const ActGiftElem& row) const {
    int most = row.timesLeft();
    // With 7 uses left, a stock of 10 and a cost of 3, the answer is 3. A stock of 2 gives 0,
    // which is raised to 1. Costs of 0 set no limit and would divide by zero.
    for (const auto& [goodsId, cost] : row.original)
        if (cost > 0) most = std::min(most, getConsumeGoods(goodsId) / cost);
    return std::max(most, 1);
}

void StandVxActivity::bookExchange(ActGiftElem& row, int amount) {
    // The product is formed in 64 bits, since cost times amount may exceed an int, and the stock
    // stops at 0. Goods that were never in stock get no entry.
    for (const auto& [goodsId, cost] : row.original)
        if (const auto held = stock_.find(goodsId); held != stock_.end() && cost > 0)
            held->second = static_cast<int>(std::max<int64_t>(held->second - int64_t{cost} * amount, 0));
    row.completion += amount;
    updateAllActivity();
}

void StandVxActivity::updateAllActivity() {
    for (const StandActivityElem& activity : activities)
        for (const auto& [rowId, row] : activity.rows)
            row->updateExchange([this](int goodsId) { return getConsumeGoods(goodsId); });
}

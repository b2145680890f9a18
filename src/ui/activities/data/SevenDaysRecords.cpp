/*
 * Turns the server's JSON for the seven-day event into activities and their tasks, and counts what
 * can be claimed. An activity reads its own fields first, because its progress is handed down to
 * each task and its type decides how tasks are titled. The red dot numbers are counted from the
 * task states at each call, so a changed state needs no further bookkeeping.
 */
#include "ui/activities/data/SevenDaysRecords.h"

#include <algorithm>

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"

void OneKindElem::loadJson(int id, const Json::Value& json, int activityProgress) {
    elemId = id;
    takeMember(condition, json, "condition");
    takeMember(condition1, json, "condition1");
    takeMember(title, json, "name");
    takeMember(status, json, "status");
    takeMember(done, json, "cur");
    // Without a second condition the entry's own "cur" is overruled: if the activity stands at 3,
    // done becomes 3.
    if (condition1 <= 0) done = activityProgress;
    goods = readGoodsMap(memberOf(json, "goods"));
}

void OneKindDaily::loadJson(const Json::Value& json) {
    int progress = 0;
    takeMember(actId, json, "id");
    takeMember(typeId, json, "activityType");
    takeMember(actDay, json, "activityDay");
    takeMember(chargeId, json, "chargeID");
    takeMember(price.whole, json, "price");
    takeMember(progress, json, "cur");
    takeMember(name, json, "activityTypeName");
    takeMember(title, json, "activityDescribe");
    price.exact = static_cast<float>(price.whole);
    // The table's price stands in only when the server sent 0 and the charge id has a row; a price
    // from the server wins.
    if (const NetJadeCharge* const charge = qmData->net_jade_charge.row(chargeId);
        charge && chargeId != 0 && price.whole == 0)
        price = funConst->isGoogleChannel() ? Amount{0, charge->googlePrice} : Amount{charge->rmb, 0};

    eachNumbered(memberOf(json, "activityJSON"), [&](int id, const Json::Value& entry) {
        // Starting from an empty task keeps anything of an earlier entry with this id from
        // lingering.
        OneKindElem& task = tasks[id] = {};
        task.loadJson(id, entry, progress);
        // For war tasks the condition is a row of warMap; without such a row the server's title
        // stays.
        if (const NetWarInfo* const war = typeId == kWars ? qmData->warMap.row(task.condition) : nullptr)
            task.title = formatText(LL("happyleyltaix1"), war->name);
    });
}

int OneKindDaily::countTasks(RewardState status) const {
    return static_cast<int>(
        std::ranges::count_if(tasks, [status](const auto& task) { return task.second.status == status; }));
}

// An untaken free pack counts though it is Unmet: one such task gives 1 for type 998 but 0 for
// 999.
int OneKindDaily::redNum() const {
    return countTasks(RewardState::Claimable) + (typeId == kFreePack ? countTasks(RewardState::Unmet) : 0);
}

#include "net/PVPArrayInfo.h"

#include "base/JsonRead.h"
#include "model/state/History.h"
#include "model/unit/HeroTypes.h"

namespace {

const HistoryActor* heroOf(const PVPArrayItem& item, int kind) {
    const HistoryActor* const hero = item.ActorID > 0 ? history->heroes.find(item.ActorID - 1) : nullptr;
    return hero && hero->heroType == kind ? hero : nullptr;
}

}  // namespace

void PVPArrayItem::loadJson(const Json::Value& value) {
    takeMember(PointID, value, "pointid");
    takeMember(OrderID, value, "orderid");
    takeMember(ActorID, value, "hid");
}

Json::Value PVPArrayItem::saveJson() const {
    Json::Value value;
    value["pointid"] = PointID;
    value["orderid"] = OrderID;
    value["hid"] = ActorID;
    return value;
}

void PVPArrayInfo::loadJson(const Json::Value& value) {
    clearArray();
    takeMember(ArrayID, value, "arrayid");
    for (const Json::Value& record : listOf(memberOf(value, "item"))) {
        IsInit = true;
        PVPArrayItem item;
        item.loadJson(record);
        if (!heroOf(item, HeroTypes::Mirror)) items[item.PointID] = item;
    }
}

Json::Value PVPArrayInfo::saveJson() const {
    Json::Value value;
    value["arrayid"] = ArrayID;
    Json::Value& list = value["item"] = Json::arrayValue;
    for (const auto& [place, item] : items) {
        list.append(item.saveJson());
        if (const HistoryActor* const first = heroOf(item, HeroTypes::Main)) {
            PVPArrayItem second = item;
            second.ActorID = first->partnerIndex + 1;
            list.append(second.saveJson());
        }
    }
    return value;
}

std::string PVPArrayInfo::text() const {
    return oneLineJson(saveJson());
}

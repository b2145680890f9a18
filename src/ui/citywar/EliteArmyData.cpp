/*
 * Fetches the elite army, keeps the latest reply in one shared record and opens the panel from it.
 * The request belongs to the scene that runs when startPVP is called. The reply is stored before
 * the panel opens, because the panel is built from the stored army.
 */
#include "ui/citywar/EliteArmyData.h"

#include "base/JsonRead.h"
#include "engine/scene/Director.h"
#include "net/Ask.h"
#include "ui/citywar/EliteArmyInfoLayer.h"

void EliteArmyInfo::loadJson(const Json::Value& record) {
    *this = {};
    takeMember(ArmyStatus, record, "status");
    takeMember(WarId, record, "warID");
    takeMember(CurHp, record, "hp");
    takeMember(TotalHp, record, "allHp");
    takeMember(HurtHp, record, "myHurt");
    takeMember(ArmyName, record, "name");
    takeMember(UsedmNum, record, "num");
    takeMember(MaxmNum, record, "maxNum");
    for (const Json::Value& entry : listOf(memberOf(record, "heroes")))
        heroHp[intMember(entry, "hid")] = intMember(entry, "hp");
}

EliteArmyData* EliteArmyData::getInstance() {
    static EliteArmyData instance;
    return &instance;
}

void EliteArmyData::startPVP() {
    Ask(engine::Director::instance().scene(), "getEliteWar").then([this](const Json::Value& result) {
        loadJson(result);
        EliteArmyInfoLayer::open(mEliteArmyData);
    });
}

// A new reply also withdraws the general who could have joined the fight.
void EliteArmyData::loadJson(const Json::Value& result) {
    HasRefresh = false;
    Hid = 0;
    mEliteArmyData.loadJson(result);
}

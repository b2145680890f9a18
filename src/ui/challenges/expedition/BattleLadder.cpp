/*
 * Holds the expedition's line-ups and its open and passed wars as one shared state. SendNetData
 * loads the reply before it opens LadderLayer, which reads from here.
 */
#include "ui/challenges/expedition/BattleLadder.h"

#include "data/rows/RowTables.h"
#include "model/state/ReplyLists.h"
#include "net/Ask.h"
#include "ui/challenges/expedition/LadderLayer.h"

// Goods are appended, so this expects a fresh element. Of two heroes at one position the later
// stays.
void LadderElemData::loadJson(const Json::Value& lineUp) {
    takeMember(name, lineUp, "name");
    for (const Json::Value& record : listOf(memberOf(lineUp, "hero"))) {
        HeroElem hero;
        hero.loadJson(record);
        heroes[hero.eIndex] = hero;
    }
    for (const Json::Value& record : listOf(memberOf(lineUp, "goods"))) goods.emplace_back().loadJson(record);
}

BattleLadder* BattleLadder::getInstance() {
    static BattleLadder& instance = *new BattleLadder;
    return &instance;
}

void BattleLadder::SendNetData() {
    Ask(this, "getExpeditionData").then([this](const Json::Value& result) {
        LoadBattleLadderData(result);
        LadderLayer::open();
    });
}

void BattleLadder::LoadBattleLadderData(const Json::Value& result) {
    const Json::Value& levels = memberOf(result, "data");
    // Tested before the clearing, so that a reply without levels leaves the old ones in place.
    if (!levels.isObject()) return;
    ClearAllData();
    eachNumbered(levels, [this](int warId, const Json::Value& lineUps) {
        // Line-ups are numbered from 0 in the order of the reply.
        for (int number = 0; const Json::Value& lineUp : listOf(lineUps))
            (lineUps_[warId][number++] = {}).loadJson(lineUp);
    });
    openWars_ = numbersIn(memberOf(result, "openWar"));
    passedWars_ = numbersIn(memberOf(result, "expedition"));
}

void BattleLadder::ClearAllData() {
    lineUps_.clear();
    openWars_.clear();
    passedWars_.clear();
}

// Goes through the line-ups by rising number. The output is written only on a find, so on null the
// caller's value is unchanged.
const HeroElem* BattleLadder::getIndexHeroElem(int warId, int position, int& lineUp) const {
    for (const auto& [number, opponent] : valueAt(lineUps_, warId))
        if (const auto hero = opponent.heroes.find(position); hero != opponent.heroes.end()) {
            lineUp = number;
            return &hero->second;
        }
    return nullptr;
}

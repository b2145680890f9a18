/*
 * Fetches the VIP standing and replaces the held one with each reply to getVipLv, then passes the
 * level on to history, where a change refreshes the title bar.
 */
#include "net/VIPData.h"

#include "base/JsonRead.h"
#include "data/rows/Cell.h"
#include "model/state/History.h"
#include "net/WzNetwork.h"
#include "ui/kit/TitleBars.h"

VIPData* VIPData::getInstance() {
    static VIPData instance;
    return &instance;
}

void VIPData::init() {
    WzNetwork::getInstance()->request(HttpData::create("getVipLv"), this);
}

void VIPData::onHttpReqSucceed(std::string tag, Json::Value result) {
    if (tag != "getVipLv") return;
    loadJson(result);
    showLevel();
}

bool VIPData::showLevel() const {
    // Stores the new level and compares the former one in a single step, so a second call with the
    // same level answers false.
    if (std::exchange(history->vipLevel, mVipLv) == mVipLv) return false;
    updateTitleBar();
    return true;
}

void VIPData::clearData() {
    *this = VIPData();
}

void VIPData::loadJson(const Json::Value& result) {
    // Must precede the rest, because it resets every field, dayEnds included.
    clearData();
    dayEnds = Deadline::renewal();
    takeMember(mVipLv, result, "lv");
    takeMember(mGiftsStatus, result, "giftsStatus");
    const Cell next(result, "next"), paid(result, "sumMoney");
    if (next.isNumber()) mfNextGold = next.real(), mINextGold = next.number();
    if (paid.isNumber()) mfTotalMoney = paid.real(), mITotalMoney = paid.number();
    eachNumbered(memberOf(result, "rewardStatus"), [this](int level, const Json::Value& status) {
        rewardStatus[level] = cells::ifInteger(Cell(status));
    });
}

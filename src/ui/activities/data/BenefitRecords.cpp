/*
 * Turns the server's JSON for packs, funds, cards and first-purchase offers into plain records,
 * and derives from them what is left to buy, what can be claimed and how remaining time is shown.
 * Reading a member may leave its field untouched, so values that must not survive a reload are
 * reset first. The growth fund also needs its benefit type, which its own JSON reader does not
 * set, before its progress means anything.
 */
#include "ui/activities/data/BenefitRecords.h"

#include <algorithm>

#include "base/Deadline.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/activities/data/ActivityTypes.h"

void BeneGift::loadJson(const Json::Value& pack, bool withRemainTime) {
    int bought = isFree = 0;
    takeMember(giftId, pack, "id");
    takeMember(chargeId, pack, "chargeID");
    takeMember(isFree, pack, "isFree");
    takeMember(payType, pack, "payType");
    takeMember(price, pack, "price");
    takeMember(imgId, pack, "imgID");
    takeMember(bought, pack, "num");
    takeMember(maxNum, pack, "maxNum");
    takeMember(hasPeriod, pack, "hasPeriod");
    takeMember(title, pack, "title");
    takeMember(endTime, pack, "time");
    takeMember(isDiscount, pack, "isSale");
    takeMember(discount, pack, "sale");
    takeMember(fullPrice, pack, "fullPrice");
    // With maxNum 5 and 2 bought, 3 are left. Negative inputs count as 0, but buying beyond the
    // limit gives a negative rest: 5 and 7 give -2, so test for more than 0 and not for unequal to
    // 0.
    buyNum = std::max(maxNum, 0) - std::max(bought, 0);
    goods = readGoodsMap(memberOf(pack, "goods"));
    if (withRemainTime) takeMember(remainTime, pack, "remainTime");
}

std::string BeneGift::getTimeString() const {
    return clockText(remainTime);
}

void BeneDaily::loadJson(const Json::Value& json) {
    takeMember(period, json, "period");
    takeMember(title, json, "title");
    for (const Json::Value& entry : listOf(memberOf(json, "packs"))) {
        const auto pack = std::make_shared<BeneGift>();
        pack->loadJson(entry, false);
        // A repeated id replaces the earlier pack. The map isn't cleared, so packs from an earlier
        // load stay unless their id comes again.
        packs[pack->giftId] = pack;
    }
}

std::string BeneDaily::getTimeString() const {
    constexpr int kDay = 86400;
    // 86399 seconds still show as a clock, and 200000 show as 2 days because the division drops
    // the rest.
    return remainTime < kDay ? clockText(remainTime) : formatText("%d%s", remainTime / kDay, LL("tian"));
}

void FirstPayment::loadJson(const Json::Value& json) {
    takeMember(giftId, json, "id");
    takeMember(imgId, json, "imgID");
    takeMember(heroId, json, "hid");
    takeMember(state, json, "status");
    goods = readGoodsMap(memberOf(json, "goods"));
}

void GrowthFund::loadJson(const Json::Value& json) {
    takeMember(fundId, json, "id");
    takeMember(chargeId, json, "chargeID");
    takeMember(price, json, "price");
    takeMember(buyState, json, "buyStatus");
    rewards = readGiftRows(memberOf(json, "goods"));
    for (const auto& [id, row] : rewards) {
        int received = 0;
        // The claimed flags sit in an object keyed by the tier's id as text, so tier 3 is claimed
        // when "3" holds anything but 0. A tier without a flag keeps the state its row was read
        // with.
        takeMember(received, memberOf(json, "receiveStatus"), std::to_string(id));
        if (received != 0) row->state = RewardState::Claimed;
    }
}

int GrowthFund::progress() const {
    // A fund whose typeId is still 0 takes the server's counter, so the owner must set the type
    // before rows are judged.
    return typeId == BenefitTypes::GrowthFund ? mainHeroLevel() : completion;
}

void GrowthFund::updateFundState() {
    if (!isBought()) return;
    // Reaching the condition exactly is enough: at level 12, the tiers for 10 and 12 are reached
    // and the one for 15 is not.
    for (const auto& [id, row] : rewards)
        if (row->condition.whole <= progress()) row->reach();
}

void MonthlyCard::loadJson(const Json::Value& json) {
    takeMember(giftId, json, "id");
    takeMember(imgId, json, "imgID");
    takeMember(payType, json, "payType");
    takeMember(chargeId, json, "chargeID");
    takeMember(month, json, "month");
    takeMember(price, json, "price");
    takeMember(diamonds, json, "jade");
    takeMember(title, json, "title");
    goods = readGoodsMap(memberOf(json, "goods"));
    loadStanding(json);
}

void MonthlyCard::loadStanding(const Json::Value& json) {
    // Cleared first so that a reply lacking these members reads as a card that isn't bought and
    // has no dates.
    buyStatus = receStatus = 0;
    startTime = endTime = "";
    takeMember(buyStatus, json, "buyStatus");
    takeMember(receStatus, json, "receiveStatus");
    takeMember(startTime, json, "startDate");
    takeMember(endTime, json, "endDate");
}

void ActivityEjectFirst::loadJson(const Json::Value& json) {
    takeMember(actId, json, "id");
    takeMember(imgId, json, "imgID");
    takeMember(title, json, "title");
    takeMember(chargeId, json, "chargeID");
    takeMember(price, json, "price");
    eachNumbered(memberOf(json, "goods"),
                 [this](int choice, const Json::Value& entry) { takeMember(heroes[choice], entry, "hid"); });
}

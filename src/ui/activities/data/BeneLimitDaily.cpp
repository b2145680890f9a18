/*
 * Keeps the limited-time packs and the countdown that the hub shows for them. A full list arrives
 * through init and replaces what was there, while a single pushed pack is added only if its id is
 * new. Both ways end in announcePacks, which refreshes the hub's reminder and asks for the
 * countdown. The reply to that can in turn make the hub move on to its next item.
 */
#include "ui/activities/data/BeneLimitDaily.h"

#include "base/Deadline.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/AskUntilTold.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/Toast.h"
#include "ui/payments/packs/BeneLimitLayer.h"
#include "ui/payments/packs/PackDialog.h"

namespace {

std::shared_ptr<BeneGift> limitedPackOf(const Json::Value& json) {
    const auto pack = std::make_shared<BeneGift>();
    pack->loadJson(json, true);
    return pack;
}

}  // namespace

BeneLimitDaily* BeneLimitDaily::getInstance() {
    // Allocated once and never deleted, so no destructor runs at program exit.
    static BeneLimitDaily& instance = *new BeneLimitDaily;
    return &instance;
}

void BeneLimitDaily::reset() {
    clearActivity();
    remainTime_ = 0;
    hadTime_ = false;
}

// Returns before the reply arrives, so the result says nothing about whether there are packs.
bool BeneLimitDaily::init(bool openList) {
    const HttpData request = HttpData::create("getUserTimeLimitBenefitsList");
    if (openList)
        Ask(this, request).then([this](const Json::Value& result) {
            loadJson(result);
            isLimitOpen() ? BeneLimitLayer::open() : refuseWith(LL("activitylistisnull"));
        });
    else
        askUntilTold(Ask(this, request), [this](const Json::Value& result) { loadJson(result); });
    return true;
}

bool BeneLimitDaily::initTime() {
    // A hub that is being built asks too, before it is in the scene.
    if (!isLimitOpen() || !history->homePage) return true;
    Ask(this, HttpData::create("getUserFirstTimeLimitBenefitsList")).then([this](const Json::Value& result) {
        // Zeroed first because a reply without a time would otherwise leave the old countdown
        // running.
        remainTime_ = 0;
        takeMember(remainTime_, memberOf(result, "benefitsIAP"), "remainTime");
        // Stays set once a time was seen. Replies of 30 and then 0 both call nextItem, but a first
        // reply of 0 does not.
        hadTime_ |= remainTime_ > 0;
        // Once it is over, the hub asks for the packs that are left.
        if (hadTime_) Net_HomePage::delegate()->nextItem();
    });
    return true;
}

void BeneLimitDaily::loadJson(const Json::Value& result) {
    clearActivity();
    // Must be cleared before announcePacks asks for the time, or a reply of 0 for the new list
    // would call nextItem again on the strength of the old one.
    hadTime_ = false;
    for (const Json::Value& json : listOf(memberOf(result, "benefitsIAPList"))) append(limitedPackOf(json));
    announcePacks();
}

void BeneLimitDaily::loadAloneJson(const Json::Value& result) {
    const Json::Value& pushed = memberOf(result, "benefitsIAP");
    const auto pack = limitedPackOf(pushed);
    // The id stays 0 when the result carries no pack, which ends the call before anything is
    // listed or opened.
    if (pack->giftId == 0) return;
    setBeneGift(pushed);
    BeneLimitGiftLayer::open(pack);
}

void BeneLimitDaily::setBeneGift(const Json::Value& json) {
    const auto pack = limitedPackOf(json);
    // A pack that is already listed keeps its existing record and position, and nothing is
    // announced.
    if (getBeneGift(pack->giftId)) return;
    append(pack);
    announcePacks();
}

std::shared_ptr<BeneGift> BeneLimitDaily::getBeneGift(int giftId) const {
    for (const auto& [position, pack] : m_mBeneGift)
        if (pack->giftId == giftId) return pack;
    return nullptr;
}

bool BeneLimitDaily::isLimitOpen() const {
    // Sold-out packs stay in the list but don't count here.
    return std::ranges::any_of(m_mBeneGift, [](const auto& entry) { return entry.second->buyNum > 0; });
}

std::string BeneLimitDaily::getTimeString() const {
    return remainTime_ > 0 ? clockText(remainTime_) : "";
}

void BeneLimitDaily::append(std::shared_ptr<BeneGift> pack) {
    // The current size is the next free position only as long as packs are removed by clearing the
    // whole map. With gaps, emplace could meet a taken position and drop the new pack.
    m_mBeneGift.emplace(static_cast<int>(m_mBeneGift.size()), std::move(pack));
}

void BeneLimitDaily::announcePacks() {
    Net_HomePage::delegate()->updateRemind();
    initTime();
}

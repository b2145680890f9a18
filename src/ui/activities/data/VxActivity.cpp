/*
 * Keeps the activities, benefits, offers and sign-in month that the server sent, and refreshes
 * their progress on request. init() starts the day's deadline and asks for both lists; each answer
 * replaces its list as a whole and then has the hub redrawn. A list is a map by id beside a vector
 * with the server's order, and the two must change together. The sets of new entries are separate,
 * so an entry can lose its mark without a reload.
 */
#include "ui/activities/data/VxActivity.h"

#include <algorithm>

#include "net/AskUntilTold.h"
#include "ui/hub/Net_HomePage.h"

namespace {

void readActivityList(const Json::Value& list, VxActivity::Elems& elems, std::vector<int>& order,
                      std::set<int>& fresh) {
    elems.clear();
    order.clear();
    fresh.clear();
    for (const Json::Value& json : listOf(list)) {
        ActivityElem* const elem = engine::make<ActivityElem>();
        elem->loadJson(json);
        // A repeated id replaces the element but keeps its first place: ids 5, 8, 5 give the order
        // 5, 8. So each id in the order has an element, which listed() relies on.
        if (elems.insert_or_assign(elem->actId, elem).second) order.push_back(elem->actId);
        if (elem->isNewAct) fresh.insert(elem->actId);
    }
}

void updateElemsOfType(const VxActivity::Elems& elems, int typeId, EventDelegate* owner) {
    for (const auto& [id, elem] : elems)
        if (elem->typeId == typeId) elem->updateActivity(owner);
}

}  // namespace

VxActivity* VxActivity::getInstance() {
    // Allocated and never deleted, so the references it holds are not released while the program's
    // statics are torn down.
    static VxActivity& instance = *new VxActivity;
    return &instance;
}

// Only forgets and asks for nothing; the deadline goes back to never, so the lists don't count as
// outdated until init() sets a new one.
void VxActivity::reset() {
    clearActivity();
    clearSignInfo();
    clearExchInfo();
    m_mNewActivity.clear();
    m_mNewBenefit.clear();
    m_mEjectFirst.clear();
    m_jActStatus = Json::nullValue;
    isClosed_ = false;
    listsEnd_ = Deadline::never();
}

bool VxActivity::init() {
    // Counts from the asking, not from the answers. reloadLists() alone doesn't move it.
    listsEnd_ = Deadline::renewal();
    clearSignInfo();
    clearExchInfo();
    reloadLists();
    return true;
}

void VxActivity::reloadLists() {
    // The two requests are independent, so either list may arrive first and each answer redraws
    // the hub by itself.
    askUntilTold(Ask(this, HttpData::create("getAllActivities")), [this](const Json::Value& result) {
        loadActivityJson(result);
        // The elements were just made anew, so their progress has to be brought up to date; no
        // screen owns this refresh, hence the null owner inside.
        updateAllActivity();
        Net_HomePage::delegate()->updateState();
    });
    askUntilTold(Ask(this, HttpData::create("getBenefitsList")), [this](const Json::Value& result) {
        loadBenefitJson(result);
        Net_HomePage::delegate()->updateState();
    });
}

bool VxActivity::loadActivityJson(const Json::Value& result) {
    readActivityList(memberOf(result, "activities"), m_mActivity, m_vActivityIds, m_mNewActivity);
    m_jActStatus = memberOf(result, "activitiesStatus");
    return true;
}

bool VxActivity::loadBenefitJson(const Json::Value& result) {
    readActivityList(memberOf(result, "benefits"), m_mBenefit, m_vBenefitIds, m_mNewBenefit);
    return true;
}

bool VxActivity::loadEjectJson(const Json::Value& result) {
    m_mEjectFirst.clear();
    for (const Json::Value& json : listOf(memberOf(result, "benefits"))) {
        ActivityEjectFirst offer;
        offer.loadJson(json);
        m_mEjectFirst[offer.actId] = offer;
    }
    return true;
}

bool VxActivity::loadSignJson(const Json::Value& result) {
    signMonth.loadJson(result);
    // The month's JSON doesn't set dayEnds. Without this line isSignInit() would judge the new
    // month by the old deadline.
    signMonth.dayEnds = Deadline::renewal();
    return true;
}

void VxActivity::clearActivity() {
    m_mActivity.clear();
    m_mBenefit.clear();
    m_vActivityIds.clear();
    m_vBenefitIds.clear();
}

std::vector<engine::Ref<ActivityElem>> VxActivity::listed(ActivityList list) const {
    const bool activities = list == ActivityList::Activities;
    std::vector<engine::Ref<ActivityElem>> elems;
    // at() throws for an id without an element, so whoever removes one from a map must take its id
    // out of the vector too.
    for (const int id : activities ? m_vActivityIds : m_vBenefitIds)
        elems.push_back((activities ? m_mActivity : m_mBenefit).at(id));
    return elems;
}

void VxActivity::updateAllActivity() {
    for (const auto& [id, elem] : m_mActivity) elem->updateActivity(nullptr);
}

void VxActivity::updateActByType(int typeId, EventDelegate* owner) {
    updateElemsOfType(m_mActivity, typeId, owner);
}

void VxActivity::updateBenefits(int typeId, EventDelegate* owner) {
    updateElemsOfType(m_mBenefit, typeId, owner);
}

void VxActivity::updateRecharge() {
    for (const ActivityType& type : ActivityType::all())
        if (type.followsPurchases) updateActByType(type.id, nullptr);
}

void VxActivity::updateFirstPayment() {
    // Changes the local state without asking the server. Only Unmet moves on, so a reward already
    // claimed isn't offered again.
    for (const auto& [id, elem] : m_mBenefit)
        if (elem->typeId == BenefitTypes::FirstPayment && elem->firstPayment.state == RewardState::Unmet)
            elem->firstPayment.state = RewardState::Claimable;
}

// Only the set changes; the next load marks the entry again if the server still calls it new.
void VxActivity::updateActTips(ActivityList list, int id) {
    (list == ActivityList::Activities ? m_mNewActivity : m_mNewBenefit).erase(id);
    Net_HomePage::delegate()->updateState();
}

bool VxActivity::hasBenefit(int typeId) const {
    return std::ranges::any_of(m_mBenefit,
                               [typeId](const auto& entry) { return entry.second->typeId == typeId; });
}

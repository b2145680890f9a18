/*
 * Holds one activity or benefit: loadJson reads its data, updateActivity brings the player's
 * progress up to date, and isShowRemind says whether something waits to be claimed. A day fund, or
 * an activity whose type makes a request, goes through askProgress and loadProgress to
 * updateState, which judges the rows against the store's status and reports to the owner. Without
 * a request updateState runs at once, except that a growth fund works out its own state.
 */
#include "ui/activities/data/ActivityElem.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "net/Ask.h"
#include "ui/activities/data/VxActivity.h"

using Measure = ActivityType::Measure;

void ActivityElem::loadJson(const Json::Value& json) {
    takeMember(actId, json, "aid");
    takeMember(isNewAct, json, "remind");
    takeMember(imgId, json, "imgID");
    takeMember(typeId, json, "type");
    takeMember(title, json, "title");
    takeMember(mark, json, "remarks");
    takeMember(content, json, "content");
    takeMember(timeTxt, json, "time");
    takeMember(grade, json, "num");
    if (type().hasRows()) rows = readGiftRows(memberOf(json, "goods"));
    if (type().measure == Measure::Ranking) rechargeRank.loadJson(json, false);
    // Switches on typeId, so it must come after that has been read.
    loadBenefit(listOf(memberOf(json, "detail")));
}

void ActivityElem::loadBenefit(const Json::Value& detail) {
    switch (typeId) {
        case BenefitTypes::Packs:
            for (const Json::Value& entry : detail) {
                BeneDaily period;
                // The period's position in the list, counted from 0, taken before the period is
                // added.
                period.index = static_cast<int>(periods.size());
                period.loadJson(entry);
                periods.push_back(std::move(period));
            }
            break;
        case BenefitTypes::GrowthFund:
        case BenefitTypes::DayFund:
            growthFund.loadJson(detail[0]);
            growthFund.typeId = typeId;
            break;
        case BenefitTypes::MonthlyCards:
            for (const Json::Value& entry : detail) {
                MonthlyCard card;
                card.loadJson(entry);
                // Keyed by gift id, so that loadRefMonthJson can find the card again; a later
                // entry with the same id replaces the earlier one.
                monthlyCards[card.giftId] = card;
            }
            break;
        case BenefitTypes::FirstPayment:
            firstPayment.loadJson(detail[0]);
            break;
        default:
            break;
    }
}

void ActivityElem::updateActivity(EventDelegate* owner) {
    // Kept for the answer, which comes later: updateState then tells this owner.
    owner_ = owner;
    // A request of the type goes first; the fund cases are tried when it has none.
    if (const ActivityType::Request& request = type().request; request.make)
        askProgress(request.make(actId), formatText(request.tag, actId));
    else if (const int fundId = growthFund.fundId; typeId == BenefitTypes::DayFund)
        askProgress(HttpData::create("getBenefitsNum", fundId), formatText("getBenefitsNum%d", fundId));
    else if (typeId == BenefitTypes::GrowthFund)
        growthFund.updateFundState();
    else
        updateState();
}

void ActivityElem::askProgress(const HttpData& request, std::string tag) {
    Ask(this, request).tag(std::move(tag)).then([this](const Json::Value& result) { loadProgress(result); });
}

void ActivityElem::loadProgress(const Json::Value& result) {
    const int answeredFor = intMember(result, "aid");
    // An answer for another activity is dropped before it can touch any progress.
    if (answeredFor != actId) return;

    const char* const key = type().request.replyKey;
    if (typeId == BenefitTypes::DayFund) {
        const int fundId = intMember(result, "id"), counter = intMember(result, "num");
        // The activity's id alone isn't enough here: the counter must also belong to the fund held
        // now.
        if (fundId == growthFund.fundId) {
            growthFund.completion = counter;
            growthFund.updateFundState();
        }
    } else if (type().measure == Measure::Ranking) {
        rechargeRank.loadJson(result, true);
    } else if (type().measure == Measure::Listed) {
        // The list in the answer replaces the former one; values that aren't integers are skipped.
        reached_.clear();
        for (const Json::Value& value : listOf(memberOf(result, key)))
            if (value.isInt()) reached_.insert(value.asInt());
    } else {
        // Starts from 0, so that an answer without the key doesn't leave the old progress
        // standing.
        completion_ = 0;
        takeMember(completion_, result, key);
        // Fractions count for Exact alone. For the other measures that get here 12.7 becomes 12,
        // which doesn't meet a condition of 12.5.
        if (type().measure != Measure::Exact) completion_ = std::trunc(completion_);
    }
    updateState();
}

void ActivityElem::updateState() {
    const VxActivity& store = *VxActivity::getInstance();
    // The status is nested, first by activity id and then by row id, both as text. A row without
    // an entry counts as 0.
    const Json::Value& status = memberOf(store.m_jActStatus, std::to_string(actId));
    for (const auto& [id, row] : rows) {
        int recorded = 0;
        takeMember(recorded, status, std::to_string(id));
        judge(*row, recorded);
    }
    // The flag is the activity centre's; the screen of benefits isn't closed by it.
    if (store.getmbIsClose() && type().measure != Measure::None) return;
    owner_->updateShow(
        actId, type().measure == Measure::Ranking ? ActivityNews::RankingCame : ActivityNews::ProgressCame);
}

/// `recorded` is what the server told at the login: whether the row is claimed, or how often exchanged.
void ActivityElem::judge(ActGiftElem& row, int recorded) const {
    if (type().measure == Measure::Materials) {
        // The record dates from the login, while exchanges made since then are counted in the row.
        // If 2 was recorded and one more was made, completion is 3 and must not fall back to 2.
        if (row.completion == 0) row.completion = recorded;
        row.updateExchange(heldInBag);
    } else if (recorded != 0) {
        // The record goes before the progress, so a claimed row stays claimed even if its
        // condition no longer holds.
        row.state = RewardState::Claimed;
    } else if (type().measure == Measure::Listed ? reached_.contains(row.condition.whole)
                                                 : progressOf(row) >= row.condition.exact) {
        // A row that misses its condition keeps its state; this branch doesn't set it back to
        // unmet.
        row.reach();
    }
}

void ActivityElem::loadRefMonthJson(const Json::Value& result) {
    for (const Json::Value& entry : listOf(memberOf(result, "time"))) {
        const int giftId = intMember(entry, "id");
        // Entries for cards that this activity doesn't have are passed over.
        if (const auto card = monthlyCards.find(giftId); card != monthlyCards.end())
            card->second.loadStanding(entry);
    }
}

bool ActivityElem::isShowRemind() const {
    // One claimable thing of any kind is enough, and the search stops at the first.
    return anyClaimable(rows) || anyClaimable(growthFund.rewards) ||
           rechargeRank.state == RewardState::Claimable || firstPayment.state == RewardState::Claimable ||
           std::ranges::any_of(monthlyCards, [](const auto& card) { return card.second.isClaimable(); });
}

float ActivityElem::getFCompletion() const {
    // Where the type has a count function, progress is read from it at each call and completion_
    // plays no part.
    return type().count ? static_cast<float>(type().count()) : completion_;
}

float ActivityElem::progressOf(const ActGiftElem& row) const {
    // RowCount measures a row by its own count; otherwise the rows share one number for the whole
    // activity.
    return type().measure == Measure::RowCount ? static_cast<float>(row.completion) : getFCompletion();
}

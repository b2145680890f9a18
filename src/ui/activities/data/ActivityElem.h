// One activity or benefit: its texts, its records and the player's progress in it.
#pragma once
#include <set>
#include <vector>

#include "app/nodes/EventDelegate.h"
#include "engine/scene/Object.h"
#include "ui/activities/data/ActivityTypes.h"
#include "ui/activities/data/BenefitRecords.h"
#include "ui/activities/data/RechargeRank.h"

/// What `updateShow(id, what)` tells a screen of activities or benefits.
struct ActivityNews {
    enum : int { TabChosen = 1, ProgressCame, Claimed, RankingCame };
};

/// Screens keep it by an engine::Ref, and their own pointers into it by that.
class ActivityElem : public engine::Object {
public:
    void loadJson(const Json::Value& json);
    /// Asks for the progress or counts it. The owner, which may be null, hears when the rows are up to date.
    void updateActivity(EventDelegate* owner);
    /// Takes the result of the progress request, unless it is another activity's.
    void loadProgress(const Json::Value& result);
    /// Judges the rows again and tells the owner.
    void updateState();
    /// Takes the result of "getBenefitsPacksRefTime" into the monthly cards.
    void loadRefMonthJson(const Json::Value& result);

    /// Whether something waits to be claimed.
    bool isShowRemind() const;
    float getFCompletion() const;
    /// What is held against a row's condition.
    float progressOf(const ActGiftElem& row) const;
    const ActivityType& type() const { return ActivityType::of(typeId); }

    int actId = 0, imgId = 0, typeId = 0;
    bool isNewAct = false;
    std::string title, mark, content, timeTxt;
    int grade = 0;  // that heroes or items must have to count

    // Those of other types stay empty.
    GiftRows rows;
    RechargeRank rechargeRank;
    std::vector<BeneDaily> periods;
    GrowthFund growthFund;
    std::map<int, MonthlyCard> monthlyCards;  // by gift id
    FirstPayment firstPayment;

private:
    void loadBenefit(const Json::Value& detail);
    void askProgress(const HttpData& request, std::string tag);
    void judge(ActGiftElem& row, int recorded) const;

    float completion_ = 0;
    std::set<int> reached_;
    DelegateRef owner_;
};

// What the server has told of its activities, for the whole run.
#pragma once
#include <json/json.h>

#include <map>
#include <set>
#include <string>
#include <vector>

#include "ui/activities/data/ActExchElem.h"
#include "ui/activities/data/ActivityElem.h"
#include "ui/activities/data/SignMonth.h"

/// The exchange shops, by what they take.
struct ExchangeKinds {
    enum : int { General, Hero, Merit, Elite, Clan, Glory, Flag, ArmyUnits, Tower };
};

enum class ActivityList { Activities = 1, Benefits };

class VxActivity : public engine::Object {
public:
    using Elems = std::map<int, engine::Ref<ActivityElem>>;  // by id

    static VxActivity* getInstance();
    /// Forgets all that the last player saw.
    void reset();
    /// Empties the sign-in month and the exchange shops, and asks for both lists.
    bool init();
    /// Asks for both lists and leaves alone what an open screen may show.
    void reloadLists();
    /// Whether the lists are of an earlier day.
    bool isOutdated() const { return listsEnd_.hasPassed(); }

    // --- Activities and benefits. Each list replaces the last one.
    bool loadActivityJson(const Json::Value& result);
    bool loadBenefitJson(const Json::Value& result);
    /// Takes the offers of "getChoiceBenefits".
    bool loadEjectJson(const Json::Value& result);
    void clearActivity();
    /// In the server's order.
    std::vector<engine::Ref<ActivityElem>> listed(ActivityList list) const;

    // These bring progress up to date; the owner may be null.
    void updateAllActivity();
    void updateActByType(int typeId, EventDelegate* owner);
    void updateBenefits(int typeId, EventDelegate* owner);
    // After a purchase.
    void updateRecharge();
    void updateFirstPayment();
    /// The player has seen a new entry.
    void updateActTips(ActivityList list, int id);

    bool isFirstPayment() const { return hasBenefit(BenefitTypes::FirstPayment); }
    bool isGrownFund() const { return hasBenefit(BenefitTypes::GrowthFund); }
    bool isDayFund() const { return hasBenefit(BenefitTypes::DayFund); }
    /// While it is set, no activity tells its owner of changes.
    bool getmbIsClose() const { return isClosed_; }
    void setmbIsClose(bool closed) { isClosed_ = closed; }

    // --- Signing in
    bool loadSignJson(const Json::Value& result);
    /// Whether it holds the month as it is today.
    bool isSignInit() const { return !signMonth.days.empty() && !signMonth.dayEnds.hasPassed(); }
    void clearSignInfo() { signMonth = {}; }

    // --- Exchange shops (VxActivityExchange.cpp)
    /// Takes the result of "getExChangeGoods". Kinds that it doesn't name keep their rows.
    bool loadExchJson(const Json::Value& result);
    bool isExchInit() const { return !m_mExchGoods.empty(); }
    /// The goods id of a kind's token; 0 for glory and for unknown kinds.
    static int getMaterialId(int kind);
    /// The server's name of a kind; empty until it was loaded.
    std::string getExchType(int kind) const;
    void clearExchInfo() { m_mExchGoods.clear(); }

    Elems m_mActivity, m_mBenefit;
    std::vector<int> m_vActivityIds, m_vBenefitIds;
    std::set<int> m_mNewActivity, m_mNewBenefit;  // not opened yet
    Json::Value m_jActStatus;                     // activity id → row id → claims or exchanges
    SignMonth signMonth;
    std::map<int, std::map<int, ActExchElem>> m_mExchGoods;  // by kind, then row id
    std::map<int, ActivityEjectFirst> m_mEjectFirst;         // by id

private:
    VxActivity() = default;
    bool hasBenefit(int typeId) const;

    bool isClosed_ = false;
    Deadline listsEnd_ = Deadline::never();
};

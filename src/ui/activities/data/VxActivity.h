// What the server has told of its activities, for the whole run.
#pragma once
#include <json/json.h>

#include <map>
#include <string>

#include "ui/activities/data/ActExchElem.h"

/// The exchange shops, by what they take.
struct ExchangeKinds {
    enum : int { General, Hero, Merit, Elite, Clan, Glory, Flag, ArmyUnits, Tower };
};

class VxActivity {
public:
    static VxActivity* getInstance();
    /// Forgets what the last player saw.
    void init();

    void loadEjectJson(const Json::Value&) {}

    /// Takes the result of "getExChangeGoods". Kinds that it doesn't name keep their rows.
    bool loadExchJson(const Json::Value& result);
    bool isExchInit() const { return !m_mExchGoods.empty(); }
    /// The goods id of a kind's token; 0 for glory and for unknown kinds.
    static int getMaterialId(int kind);
    /// The server's name of a kind; empty until it was loaded.
    std::string getExchType(int kind) const;
    void clearExchInfo() { m_mExchGoods.clear(); }

    std::map<int, int> m_mActivity, m_mBenefit, m_mNewActivity, m_mNewBenefit, m_mEjectFirst;  // by id
    std::map<int, std::map<int, ActExchElem>> m_mExchGoods;  // by kind, then row id
};

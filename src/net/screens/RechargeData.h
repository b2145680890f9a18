// The periods in which players are ranked by what they recharge.
#pragma once
#include <json/json.h>

#include <string>
#include <vector>

#include "engine/scene/Object.h"

/// An open period.
struct RechargeOpen {
    int payRankId = 0;               // position in the list
    std::string payRankKey;          // the server's id
    std::string startDate, endDate;  // as the server writes them

    void loadJson(const Json::Value& period);
};

class RechargeData : public engine::Object {
public:
    static RechargeData* getInstance();

    /// Takes the open periods from the home hub's reply in place of the old ones.
    void loadOpenJson(const Json::Value& result);
    /// Opens the ranking of a period.
    void onHttpRequest(const std::string& key);
    /// Dates of the period whose ranking is shown; empty for one that isn't open.
    std::string getStartTime() const { return shownPeriod().startDate; }
    std::string getEndTime() const { return shownPeriod().endDate; }

    std::vector<RechargeOpen> openRanks;
    // Of the ranking that is shown; its board writes them too.
    std::string shownRankKey;   // of the period
    std::string strReciveDate;  // from when on its rewards can be claimed

private:
    RechargeData() = default;
    RechargeOpen shownPeriod() const;
};

// The defences of all seats that the player holds.
#pragma once
#include <functional>
#include <set>

#include "engine/scene/Object.h"
#include "ui/cityarena/CityPVPRecords.h"

class CityPVPArrayData : public engine::Object {
public:
    static CityPVPArrayData* getInstance();
    void clearData();

    /// Reads them anew, and with `showList` opens their list. `changed` hears of this reply and of all later
    /// ones, until another is given.
    void onHttpRequest(bool showList, std::function<void()> changed = {});
    void loadJson(const Json::Value& result);

    /// The one of mOrder; an empty one when there is none.
    CityPlayerDefense chosen() const;
    /// The heroes of all defences but one.
    std::set<int> getHeroData(int order) const;

    bool mBIsopen = false;
    bool mBIsOccupy = false;  // there is a defence
    int mOrder = 0;
    std::vector<CityPlayerDefense> defences;

private:
    std::function<void()> changed_;
};

/*
 * Holds the player's defences as one shared copy that each server reply replaces as a whole. The
 * list and the editor pick a defence by its index in mOrder, which loadJson puts back to 0, so an
 * index holds only until the next reply.
 */
#include "ui/cityarena/CityPVPArrayData.h"

#include "base/JsonRead.h"
#include "net/Ask.h"
#include "ui/cityarena/CityPVPArrayLayer.h"

CityPVPArrayData* CityPVPArrayData::getInstance() {
    static CityPVPArrayData& instance = *new CityPVPArrayData;
    return &instance;
}

void CityPVPArrayData::clearData() {
    mBIsopen = mBIsOccupy = false;
    mOrder = 0;
    defences.clear();
}

void CityPVPArrayData::onHttpRequest(bool showList, std::function<void()> changed) {
    if (changed) changed_ = std::move(changed);
    Ask(this, "userCityWarArena").then([this, showList](const Json::Value& result) {
        loadJson(result);
        if (changed_) changed_();
        // The list is built from `defences` when it opens, so it has to come after loadJson; a
        // player without a defence gets no list.
        if (showList && mBIsOccupy) CityPVPArrayLayer::open();
    });
}

void CityPVPArrayData::loadJson(const Json::Value& result) {
    clearData();
    mBIsopen = memberOf(result, "isOpen") == true;
    for (const Json::Value& row : listOf(memberOf(result, "list"))) defences.emplace_back().loadJson(row);
    mBIsOccupy = !defences.empty();
}

CityPlayerDefense CityPVPArrayData::chosen() const {
    return mOrder >= 0 && mOrder < std::ssize(defences) ? defences[static_cast<size_t>(mOrder)]
                                                        : CityPlayerDefense{};
}

// With three defences, order 1 gives the heroes of 0 and 2. An order outside of the list leaves
// none out.
std::set<int> CityPVPArrayData::getHeroData(int order) const {
    std::set<int> busy;
    for (int each = 0; const CityPlayerDefense& defence : defences)
        if (each++ != order)
            for (const int heroId : heroesOf(defence.mDefLineup)) busy.insert(heroId);
    return busy;
}

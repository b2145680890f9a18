/*
 * Fetches the random wars, keeps them in one shared object and opens their screen if there are
 * any. The screen is created without being given the list, so loadJson has to fill the object
 * first.
 */
#include "ui/citywar/RandomData.h"

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "net/Ask.h"
#include "ui/modes/random/RandomWarIdLayer.h"

void RandomWarId::loadJson(const Json::Value& record) {
    *this = {};
    takeMember(mWarId, record, "warID");
    takeMember(mStatus, record, "status");
    takeMember(mSweep, record, "canSweep");
    takeMember(mLevel, record, "level");
    takeMember(strGroup, record, "group");
    takeMember(strName, record, "name");
}

RandomData* RandomData::getInstance() {
    // Never deleted, so it outlives the requests that init makes in its own name.
    static RandomData* const instance = new RandomData;
    return instance;
}

void RandomData::init() {
    Ask(this, "getRandomWar").then([this](const Json::Value& result) {
        loadJson(result);
        if (!randomWars.empty()) SceneHandler::getInstance()->addFuncLayer(RandomWarIdLayer::create());
    });
}

void RandomData::loadJson(const Json::Value& result) {
    // Cleared first, so that no counter of an earlier reply survives.
    UsedmNum = MaxmNum = RefJade = 0;
    takeMember(UsedmNum, result, "battleNum");
    takeMember(MaxmNum, result, "maxNum");
    takeMember(RefJade, result, "refreshJade");
    randomWars.clear();
    for (const Json::Value& record : listOf(memberOf(result, "randomWar")))
        randomWars.emplace_back().loadJson(record);
}

// Changes only the list held here and sends nothing. An unknown id changes nothing.
void RandomData::updateRandomData(int warId) {
    const auto war = std::ranges::find(randomWars, warId, &RandomWarId::mWarId);
    if (war != randomWars.end()) war->mStatus = RandomWarId::Done;
}

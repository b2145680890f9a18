/*
 * Turns the reply about the seasons into the cards of the list and the player's standing in them.
 */
#include "ui/season/SeasonData.h"

#include "base/JsonRead.h"

// All fields are reset first, so nothing of an earlier load survives.
void SeasonData::loadJson(const Json::Value& json) {
    *this = {};
    takeMember(seasonId, json, "id");
    takeMember(sSeasonId, json, "sid");
    takeMember(imageId, json, "imgID");
    takeMember(joinNum, json, "joinNum");
    takeMember(status, json, "status");
    takeMember(strName, json, "name");
    takeMember(startTime, json, "startTime");
    takeMember(endTime, json, "endTime");
    takeMember(receiveStartTime, json, "receiveStartTime");
    takeMember(receiveTime, json, "receiveTime");
}

SeasonList::SeasonList(const Json::Value& result) {
    takeMember(curSeasonId, result, "curSeasonWarID");
    takeMember(maxRegetNum, result, "maxRegetNum");
    takeMember(curRegetNum, result, "curRegetNum");
    for (const Json::Value& entry : listOf(memberOf(result, "seasonWarList")))
        cards.emplace_back().loadJson(entry);
    if (cards.empty()) return;
    SeasonData& tip = cards.emplace_back();
    // The tip keeps seasonId 0, and hasJoined demands a current season other than 0, so this card
    // never counts as joined.
    tip.imageId = 999;
    tip.bIsTiShi = true;
}

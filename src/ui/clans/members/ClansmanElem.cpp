/*
 * Fills a person from one JSON entry: name, score, VIP level and outfit come through the shared
 * rank entry, the rest straight from the JSON.
 */
#include "ui/clans/members/ClansmanElem.h"

#include "base/JsonRead.h"
#include "ui/kit/lists/RankRow.h"

void ClansmanElem::LoadJson(const Json::Value& entry) {
    const RankEntry card = RankEntry::of(entry, "allCP");
    EsName = card.name;
    EiAllCp = card.score;
    eVipLv = card.vipLevel;
    outfit = card.outfit;
    takeMember(EsUid, entry, "uid");
    takeMember(EiJob, entry, "job");
    takeMember(EsLastLogin, entry, "lastLogin");
    takeMember(EiTodayActive, entry, "todayActive");
    takeMember(EiAllActive, entry, "allActive");
}

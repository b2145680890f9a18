/*
 * Fills a clan from a reply, member by member, and works out what the player's job allows. It can
 * run again on the same clan with a partial reply.
 */
#include "ui/clans/ClanListElem.h"

#include "base/JsonRead.h"

void ClanListElem::LoadJson(const Json::Value& clan) {
    takeMember(ClanName, clan, "guildName");
    takeMember(ClanId, clan, "num");
    takeMember(ClanLv, clan, "guildLV");
    takeMember(ElderName, clan, "patriarch");
    takeMember(HeroNum, clan, "peopleNum");
    takeMember(ZongZhi, clan, "introduce");
    takeMember(HeroMaxNum, clan, "maxPeopleNum");
    takeMember(EActive, clan, "active");
    takeMember(EMaxActive, clan, "maxActive");
    takeMember(EMilitary, clan, "military");
    takeMember(EExp, clan, "guildExp");
    takeMember(EMaxExp, clan, "maxGuildExp");
    // Must be read before "authority", whose entries are picked by this job.
    takeMember(MselfID, clan, "job");

    // Without "authority" the old rights stay; with it they are rebuilt, and end up empty if the
    // job has no entry. For job 2 and the entries 1 → [1, 2, 3] and 2 → [1, 3], rights becomes {1:
    // 2, 3: 2}.
    const Json::Value& authority = memberOf(clan, "authority");
    if (authority.isNull()) return;
    rights.clear();
    eachNumbered(authority, [this](int job, const Json::Value& granted) {
        if (job != MselfID) return;
        for (const Json::Value& right : listOf(granted))
            if (right.isInt()) rights[right.asInt()] = job;
    });
}

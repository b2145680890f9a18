/*
 * Reads the clan's donation record from JSON and tells the state of a chest. Later records are
 * laid over the first one, but chestStatus is emptied each time, so a record has to name every
 * chest that is not closed.
 */
#include "ui/clans/works/ClanBuildElemData.h"

#include "base/JsonRead.h"
#include "ui/clans/ClanParts.h"

void BuildRewardBox::loadJson(const Json::Value& box) {
    takeMember(BuildRate, box, "rate");
    // The rewards are replaced as a whole: a box that names none ends up empty, and goods listed
    // twice keep the later count.
    reward.clear();
    for (const auto& [goodsId, count] : clanRewardsOf(memberOf(box, "reward"))) reward[goodsId] = count;
}

void ClanBuildElemData::LoadJson(const Json::Value& record) {
    takeMember(EDrate, record, "guildRate");
    takeMember(ECType, record, "contributionType");
    takeMember(DonationNum, record, "guildRateTimes");
    takeMember(MaxNum, record, "maxGuildRateTimes");
    if (const Json::Value& gave = memberOf(record, "hasContributed"); gave.isBool())
        IsHasBuild = gave.asBool();

    chestStatus.clear();
    eachNumbered(memberOf(record, "boxStatus"), [this](int id, const Json::Value& status) {
        if (status.isInt()) chestStatus[id] = status.asInt();
    });
    for (const Json::Value& box : listOf(memberOf(record, "box")))
        if (const Json::Value& id = memberOf(box, "id"); id.isInt()) chests[id.asInt()].loadJson(box);
}

// Checks the number before the cast: 1 gives Ready, 2 gives Opened, and 0, 7 or no entry gives
// Closed.
BuildRewardBox::Status ClanBuildElemData::statusOf(int chestId) const {
    const int status = chestStatus.contains(chestId) ? chestStatus.at(chestId) : 0;
    return status == BuildRewardBox::Ready || status == BuildRewardBox::Opened
               ? static_cast<BuildRewardBox::Status>(status)
               : BuildRewardBox::Closed;
}

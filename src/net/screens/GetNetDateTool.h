// Requests that several screens share, and what their replies open.
#pragma once
#include <json/json.h>

#include "app/nodes/EventDelegate.h"
#include "engine/scene/Object.h"

class GetNetDateTool : public engine::Object {
public:
    static GetNetDateTool* getInstance();

    /// What the player has won, war by war.
    void GetMapStarInfo();
    /// What the player has opened of the story scenarios.
    void SendRomanceOpenData();

    // These answer the delegate: SendNetDateResult(true, result, kind).
    enum Kind { Sweep, MoreEntries, EntriesBought };
    void SendSweepDate(int warId, int type, EventDelegate* delegate);
    void SendRefWarCount(int warId, EventDelegate* delegate);
    void SendUpdataWarRefNum(int warId, EventDelegate* delegate);

    // These open a ranking board.
    void SendEliteArmy(int warId);
    void SendLadderRankData();
    void SendWorldRankData();
    void SendChongZhiRankData();

    /// Opens the player's clan, or the list of clans.
    void SendClanInfoData();
    void SendClanHomePageData();

private:
    GetNetDateTool() = default;
};

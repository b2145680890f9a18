// The boards that no button leads to.
#include "host/doors/Doors.h"
#include "net/screens/GetNetDateTool.h"
#include "ui/hub/HubRequests.h"

namespace host {

Doors challengeDoors() {
    // The periods are asked for before the board: `behind` makes wayThrough put that request
    // first, and the board's own follows once no work is pending.
    return {
        {.name = "elite-board",
         .open = [](int warId) { GetNetDateTool::getInstance()->SendEliteArmy(warId); },
         .numbers = {1801}},
        {.name = "recharge-periods",
         .open = [](int) { HubRequests::getInstance()->onHttpRequest(HubRequest::RechargeRanks); }},
        {.name = "recharge-board",
         .open = [](int) { GetNetDateTool::getInstance()->SendChongZhiRankData(); },
         .behind = "recharge-periods"},
    };
}

}  // namespace host

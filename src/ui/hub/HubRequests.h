// What the city asks the server. The replies are stored also when the player has left the city meanwhile.
#pragma once
#include <string>

#include "engine/scene/Object.h"

enum class HubRequest {
    VipGift = 1,
    ActivityWars,
    Letters,
    Handbook,
    PrizeDraw,
    VipLevel,
    RechargeRanks,
    LostOrders,
    FirstPacks,
    Seasons,
    SevenDays,
};

class HubRequests : public engine::Object {
public:
    static HubRequests* getInstance();
    /// On such a channel the activities are loaded only after the lost orders were asked for.
    static bool channelStashesOrders();
    /// Whether an entry of the city asks for the orders of earlier runs. A claim in doubt loads the player
    /// anew, who then enters again: what never gets an answer waits for the next login.
    bool claimsOldOrders();
    /// Whether there are packs for a first purchase, and no guide runs.
    static bool offersFirstPacks();

    /// All that the icons and red dots depend on.
    void sendStartUpRequests();
    void onHttpRequest(HubRequest request);

private:
    HubRequests() = default;

    std::string claimsToken_;  // of the login that they were asked for with
    int claims_ = 0;
};

// What the city asks the server. The replies are stored also when the player has left the city meanwhile.
#pragma once
#include <string>
#include <utility>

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
    /// Whether an entry of the city asks for the orders that didn't arrive. A claim in doubt loads the player
    /// anew, who then enters again: what never gets an answer waits for the next login or order.
    bool claimsOldOrders();
    /// Whether there are packs for a first purchase, and no guide runs.
    static bool offersFirstPacks();

    /// All that the icons and red dots depend on.
    void sendStartUpRequests();
    /// One of those, until the server tells it.
    void keepAsking(HubRequest request);
    /// What the player asks for.
    void onHttpRequest(HubRequest request);

private:
    HubRequests() = default;

    std::pair<std::string, std::string> claimsCause_;  // the login's token and its last order
    int claims_ = 0;
};

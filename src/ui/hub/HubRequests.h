// What the city asks the server. The replies are stored also when the player has left the city meanwhile.
#pragma once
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
    /// Whether there are packs for a first purchase, and no guide runs.
    static bool offersFirstPacks();

    /// All that the icons and red dots depend on.
    void sendStartUpRequests();
    void onHttpRequest(HubRequest request);

private:
    HubRequests() = default;
};

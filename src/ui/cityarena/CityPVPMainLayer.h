// The arena of a city: its leading clans, its rewards, and the way into an attack.
#pragma once
#include "app/nodes/VxLayer.h"

/// Shows what CityPVPData holds when it opens.
class CityPVPMainLayer : public VxLayer {
public:
    static CityPVPMainLayer* create();
    bool init() override;

private:
    void addRewardStrip();
    void addChampions();
    void addButtons();

    void showNews();
    void attack();
    /// The war id of another city in which the player has seats; 0 without any.
    int otherCityHeld() const;
    void addNoticeLayer();
    /// Gives up the seats in other cities, if there are any.
    void clearSeats();
    void addBatlleLayer();

    int warId_ = 0;
    engine::WeakRef<engine::Node> notice_;
};

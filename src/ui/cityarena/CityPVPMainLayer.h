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
    bool holdsAnotherCity() const;
    void addNoticeLayer();
    /// Gives up the seats in other cities, if there are any.
    void clearSeats();
    void addBatlleLayer();

    int warId_ = 0;
    engine::WeakRef<engine::Node> notice_;
};

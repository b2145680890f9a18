// A stage before its battle: boss, enemies and rewards.
#pragma once
#include "app/nodes/VxLayer.h"

struct NetWarInfo;

/// For the campaign and for the city conquest, whose stages have neither level, rounds nor stars to show.
class NetLevelInfoLayer : public VxLayer {
public:
    /// Null for an unknown war. The deployment reports to the owner.
    static NetLevelInfoLayer* create(int warId, EventDelegate* owner);
    bool init(int warId, EventDelegate* owner);

private:
    using VxLayer::init;
    void clickBattleM(const NetWarInfo& war);

    DelegateRef owner_;
};

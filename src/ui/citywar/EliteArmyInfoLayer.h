// The panel from which the elite army is attacked.
#pragma once
#include "ui/modes/ModeScreen.h"

struct EliteArmyInfo;
struct NetEliteWar;

class EliteArmyInfoLayer : public ModeScreen {
public:
    /// Nothing opens for a war without a row.
    static void open(const EliteArmyInfo& army);
    bool init(const EliteArmyInfo& army, const NetEliteWar& war);

private:
    using VxLayer::init;
};

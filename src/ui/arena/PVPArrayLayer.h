// The editor of the arena's two line-ups: heroes, formation and order.
#pragma once
#include "ui/arena/LineUpEditor.h"

/// The defence is saved on the server; the attack is kept on the device and starts the fight.
class PVPArrayLayer : public LineUpEditor {
public:
    /// `kind` is PVPData::kAttack or kDefence. Unless `closeOnly`, a saved defence leads into the arena.
    static PVPArrayLayer* create(int kind, bool closeOnly);
    PVPArrayLayer(int kind, bool closeOnly);
    bool init() override;

private:
    void finish() override;
    void saveDefence();
    void fight();

    int kind_;
    bool closeOnly_;
};

// One war of a scenario: what opens it, or else what it brings and the way into it.
#pragma once
#include "app/nodes/VxLayer.h"

class RomanceDetailsWarLayer : public VxLayer {
public:
    /// Null for an unknown war. The owner starts the battle.
    static RomanceDetailsWarLayer* create(int warId, bool open, EventDelegate* owner);
    bool init(int warId, bool open, EventDelegate* owner);

private:
    using VxLayer::init;

    void addWinCondition(engine::Node* panel) const;
    void addSpoilsElem(engine::Node* panel) const;
    void clickDispatchMenu();

    int warId_ = 0;
    DelegateRef owner_;
};

// What a hero is like who is shown as a reward or an offer. Any touch closes it.
#pragma once
#include "app/nodes/VxLayer.h"

class HistoryActor;

class HeroInfoLayer : public VxLayer {
public:
    /// Null for a hero without a record or a row.
    static HeroInfoLayer* create(int heroId, int level);
    bool init(int heroId, int level);

    void onTouchEnded(engine::Touch&) override { removeFromParent(); }

private:
    using VxLayer::init;
    /// Answers the number of full rows.
    static int addSkillElem(engine::Node* panel, const HistoryActor& hero);
};

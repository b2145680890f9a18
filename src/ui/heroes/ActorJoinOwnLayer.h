// Presents a hero who has just joined or been promoted.
#pragma once
#include "app/nodes/VxLayer.h"

class HistoryActor;

/// After a second a touch closes it; the opener hears ChildCloseLayer(0).
class ActorJoinOwnLayer : public VxLayer {
public:
    enum Mode { Joined, Promoted };

    /// Null for a hero without a record or a row.
    static ActorJoinOwnLayer* create(int heroId, Mode mode, EventDelegate* opener = nullptr);
    bool init(int heroId, Mode mode, EventDelegate* opener);

    void onEnter() override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    using VxLayer::init;
    static void addGrownElem(engine::Node* board, const HistoryActor& hero);
    static void addSkillElem(engine::Node* board, const HistoryActor& hero);

    DelegateRef opener_;
    bool closeEnabled_ = false;
};

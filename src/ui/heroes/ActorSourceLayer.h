// Where the souls of a hero come from, and the way there.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"

struct SoulSource;

/// The owner hears ChildCloseLayer(0) when a touch beside the box closes it, and RemoveAllParentLayer()
/// before it leads elsewhere.
class ActorSourceLayer : public VxLayer {
public:
    /// Null for a hero without a record.
    static ActorSourceLayer* create(int heroId, int soulsHeld, int soulsNeeded, EventDelegate* owner);
    bool init(int heroId, int soulsHeld, int soulsNeeded, EventDelegate* owner);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    struct ActorSourceElem {
        engine::Node* row;
        const SoulSource* source;
        int warId;
    };

    using VxLayer::init;
    void addElement(int heroId);
    void addRow(const SoulSource& source, int warId);
    void leadTo(const ActorSourceElem& row);

    DelegateRef owner_;
    engine::Node* box_ = nullptr;
    std::vector<ActorSourceElem> rows_;
    const ActorSourceElem* selected_ = nullptr;
    bool closesOnRelease_ = false;
};

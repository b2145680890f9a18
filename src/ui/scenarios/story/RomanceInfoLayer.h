// A scenario's story, heroes and goods, and the button that unlocks it.
#pragma once
#include <json/json.h>

#include "app/nodes/VxLayer.h"

struct NetStory;

class RomanceInfoLayer : public VxLayer {
public:
    /// Null for an unknown scenario. After an unlock the owner hears ChildCloseLayer(0).
    static RomanceInfoLayer* create(int mapId, EventDelegate* owner, bool unlocks);
    bool init(int mapId, EventDelegate* owner, bool unlocks);

private:
    using VxLayer::init;

    void addStory(engine::Node* panel) const;
    void AddGoodsElem(engine::Node* panel) const;
    void addUnlockButton(engine::Node* panel);
    void clickSureMenu();
    void takeUnlock(const Json::Value& result);

    const NetStory* scenario_ = nullptr;
    DelegateRef owner_;
};

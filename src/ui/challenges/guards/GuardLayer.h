// The guards of a won stage of the wolf city, and what they yield. They are set once.
#pragma once
#include <map>

#include "app/nodes/VxLayer.h"

struct NetWarInfo;

class GuardLayer : public VxLayer {
public:
    /// Null for a stage without places for guards. When they are set the opener hears updateRTDate(war id).
    static GuardLayer* create(int warId, EventDelegate* opener);
    bool init(int warId, EventDelegate* opener);

    /// The picker's choice for the place that was tapped.
    void RunFunction(int heroId) override;

private:
    using VxLayer::init;

    int slots() const;
    void UpdataElemShow();
    engine::Node* slotTile(int slot);
    void addYield();
    void pickFor(int slot);
    void clickSureMenu();
    void saved();

    const NetWarInfo* war_ = nullptr;
    DelegateRef opener_;
    std::map<int, int> picks_;  // slot → hero id
    int chosenSlot_ = -1;
    bool editable_ = true;
    engine::Node* lineUp_ = nullptr;  // hangs from the middle of the panel's lower edge
};

// The heroes to choose a line-up from.
#pragma once
#include <set>
#include <vector>

#include "app/nodes/VxLayer.h"

class ListView;

/// Ids of the army's heroes that can stand in a line-up; of a pair only the first.
std::vector<int> heroesFitToFight();

/// Those of the line-up come first, then the best, the busy last. A tap puts a hero on or takes it off, and
/// tells the owner.
class PVPActorTableView : public VxLayer {
public:
    PVPActorTableView() : VxLayer(false) {}
    /// All are hero ids; the busy ones stand in other line-ups.
    static PVPActorTableView* create(const std::vector<int>& heroes, const std::vector<int>& lineUp,
                                     const std::set<int>& busy, EventDelegate* owner);
    using VxLayer::init;
    bool init(const std::vector<int>& heroes, const std::vector<int>& lineUp, const std::set<int>& busy,
              EventDelegate* owner);

    /// While the order is set, nobody can be put on or taken off.
    void setIsOrder(bool isOrder) { isOrder_ = isOrder; }
    void callBackListClick(int index) override;

private:
    struct Entry {
        int heroId;
        bool selected, busy;
    };

    void updateElemList();
    void fillTile(engine::Node& tile, const Entry& entry) const;

    DelegateRef owner_;
    std::vector<Entry> entries_;
    ListView* list_ = nullptr;
    bool isOrder_ = false;
};

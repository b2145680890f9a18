// The choice of one hero for a place in a line-up.
#pragma once
#include <map>
#include <vector>

#include "app/nodes/VxLayer.h"

enum class PickedFor { WolfCity, CityWar };

/// The level that a guard of a wolf-city stage needs; out of reach for a stage without places.
int guardLevelOf(int warId);

class SelectGuradActorTableView : public VxLayer {
public:
    /// `picks`: slot → hero id, of those who have a place already. The opener hears RunFunction(hero id).
    /// When nobody is left to offer, a toast says so instead.
    static void open(const std::map<int, int>& picks, int warId, EventDelegate* opener, PickedFor kind);
    /// The ids of the heroes that are offered, in the army's order.
    static std::vector<int> GetElemData(const std::map<int, int>& picks, int warId, PickedFor kind);

    bool init(std::vector<int> offered, const std::string& title, EventDelegate* opener);

private:
    using VxLayer::init;

    void choose(int heroId);

    std::vector<int> offered_;
    DelegateRef opener_;
};

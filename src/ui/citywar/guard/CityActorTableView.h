// The strips from which a guard's heroes and soldiers are picked.
#pragma once
#include <vector>

#include "engine/scene/Node.h"

class GuardPlan;
class ListView;
namespace engine {
class Label;
}

/// Fills a list's tile of 106 x 106 with a known hero; a pair stands side by side.
void addGuardHeroTile(engine::Node& tile, int heroId, bool placed);

class CityActorTableView : public engine::Node {
public:
    enum Kind { Heroes, Armies };

    /// The plan must live as long as the strip shows.
    static CityActorTableView* create(Kind kind, const GuardPlan& plan);

    /// 0 when the strip is empty.
    int getSelectId() const { return selected_; }
    /// After heroes were placed: those of the guard come first.
    void updateElemList();
    /// Redraws the tiles and the counts.
    void updateDisplay();

private:
    void initMapData();
    void initControl();
    void fillTile(engine::Node& tile, int id) const;
    void select(int id);

    Kind kind_ = Heroes;
    const GuardPlan* plan_ = nullptr;
    std::vector<int> ids_;
    int selected_ = 0;
    ListView* list_ = nullptr;
    engine::Node* infoBar_ = nullptr;
};

// The two lists of the battle tower.
#pragma once
#include "ui/kit/lists/ListView.h"
#include "ui/modes/tower/TowerProgress.h"

class TextPage;

/// All floors with their states, and a frame around the selected one.
class TowerTableView : public engine::Node {
public:
    /// `chosen` hears when the player selects another floor.
    static TowerTableView* create(std::vector<TowerFloors::Floor> floors,
                                  std::function<void(int floor)> chosen);

    /// Scrolling leaves three rows above it.
    void updateSelect(int floor, bool scroll);

private:
    void fillFloor(engine::Node& row, int index) const;

    std::vector<TowerFloors::Floor> floors_;
    int selected_ = -1;
    ListView* list_ = nullptr;
};

/// The drops of a war as a grid, which scrolls when it is taller than its view.
class DropRewardTableView : public engine::Node {
public:
    static DropRewardTableView* create(int columns, engine::Size view);
    void updateGoods(const NetWarInfo& war);

private:
    int columns_ = 1;
    TextPage* page_ = nullptr;
};

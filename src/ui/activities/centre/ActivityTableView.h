// The column of tabs of a screen of activities or benefits.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "app/nodes/EventDelegate.h"
#include "engine/scene/Node.h"

class ListView;
enum class ActivityList;

struct ActivityTab {
    int id = 0, imgId = 0;
    std::string title;
    std::function<bool()> hasRedDot;
};
/// Of the activity store, in the server's order.
std::vector<ActivityTab> activityTabs(ActivityList list);

struct ActivityTabLook {
    float iconX = 28;
    engine::Vec2 iconAnchor = {0.5f, 0.5f};
    engine::Color outline = {0, 0, 0, 0}, chosenOutline = {0, 0, 0, 0};
};

class ActivityTableView : public engine::Node {
public:
    /// The owner hears of each choice by updateShow(id, ActivityNews::TabChosen). None is chosen at first.
    static ActivityTableView* create(std::vector<ActivityTab> tabs, EventDelegate* owner,
                                     const ActivityTabLook& look = {});

    /// Nothing happens for the chosen tab and for one that doesn't exist.
    void updateSelect(int index);
    /// The same after scrolling it into view.
    void updateActSelect(int index);
    /// Shows the red dots as they are now.
    void updateRemind();
    /// −1 for an id without a tab.
    int indexOf(int id) const;

private:
    std::vector<ActivityTab> tabs_;
    DelegateRef owner_;
    ListView* list_ = nullptr;
    int selected_ = -1;
};

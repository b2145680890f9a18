// What the activity centre, the benefits and the season's activities share: tabs on the left, and on the
// right their panes, each built when it first shows and then kept.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/activities/centre/ActivityTableView.h"

class Panes;

/// A pane that shows its records anew when they may have changed.
class ActivityPane : public VxLayer {
public:
    ActivityPane() : VxLayer(false) {}
    using VxLayer::updateDisplay;
    virtual void updateDisplay() = 0;
};

class ActivityFrame : public VxLayer {
public:
    /// Takes ActivityNews. A chosen tab shows its pane, progress redraws the id's pane if that is an
    /// ActivityPane, and everything redraws the red dots.
    void updateShow(int id, int what) override;

protected:
    struct Look {
        const char* title = "img_ui/img_global/title_txt301.png";
        engine::Vec2 tabsAt = {-426, -167};  // from the middle of the panel
        ActivityTabLook tabs = {};
    };

    /// Builds all of it and chooses the first tab.
    void addFrame(std::vector<ActivityTab> tabs, const Look& look);
    /// Chooses the tab of the list's smallest new id and takes that mark away; false when there is none.
    bool chooseNewTab(ActivityList list);
    /// Nothing happens for a pane that isn't built.
    void redrawPane(int id);

    /// Placed in the panel; null leaves that empty.
    virtual engine::Node* makePane(int id) = 0;
    virtual void close() { removeFromParent(); }

    ActivityTableView* tabList_ = nullptr;
    Panes* panes_ = nullptr;
};

/// Fills the screen with the background, the title and the button that leads back. Answers the middle.
engine::Node* addActivityBackdrop(engine::Node* screen, const char* title, std::function<void()> back);

/*
 * Builds the shared screen of tabs and panes and routes news between them. A tap or a call selects
 * a tab, the tab list answers through updateShow with TabChosen, and the panes then show that id,
 * with makePane supplying what the derived screen puts there. News of progress or ranking redraws
 * the pane of its id, and news other than a choice of tab ends with fresh red dots.
 */
#include "ui/activities/centre/ActivityFrame.h"

#include "ui/activities/data/VxActivity.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/pages/Tabs.h"

using namespace engine;

Node* addActivityBackdrop(Node* screen, const char* title, std::function<void()> back) {
    const Vec2 corner = screenMiddle();
    Node* const middle = addTo(screen, Node::create());
    middle->setPosition(corner);
    middle->addChild(sharedPicture("img_ui/activity/activity_bg1.jpg"));
    middle->addChild(sharedPicture(title, {-corner.x, corner.y}, Anchors::TopLeft), 2);
    Button* const button =
        addTo(middle, pictureButton("img_ui/img_global/ui_return.png", {}, std::move(back)), 2);
    // The corner less half the button's size, so that the button touches the top right edges from
    // inside.
    button->setPosition(corner - middleOf(button->item()));
    return middle;
}

void ActivityFrame::addFrame(std::vector<ActivityTab> tabs, const Look& look) {
    constexpr Vec2 kPanelAt{100, -21};
    Node* const middle = addActivityBackdrop(this, look.title, [this] { close(); });
    Sprite* const panel = addTo(middle, sharedPicture("img_ui/activity/activity_bg1.png", kPanelAt));
    panes_ = addTo(panel, Panes::create([this](int id) { return makePane(id); }));
    tabList_ = addTo(middle, ActivityTableView::create(std::move(tabs), this, look.tabs));
    tabList_->setPosition(kPanelAt + look.tabsAt);
    // Both members must be set by now, because the choice comes straight back into updateShow.
    tabList_->updateSelect(0);
}

bool ActivityFrame::chooseNewTab(ActivityList list) {
    VxActivity& store = *VxActivity::getInstance();
    const std::set<int>& fresh =
        list == ActivityList::Activities ? store.m_mNewActivity : store.m_mNewBenefit;
    // An id can be new without having a tab; its mark then stays.
    const int index = fresh.empty() ? -1 : tabList_->indexOf(*fresh.begin());
    if (index < 0) return false;
    tabList_->updateActSelect(index);
    store.updateActTips(list, *fresh.begin());
    return true;
}

void ActivityFrame::redrawPane(int id) {
    if (auto* const pane = dynamic_cast<ActivityPane*>(panes_->pane(id))) pane->updateDisplay();
}

void ActivityFrame::updateShow(int id, int what) {
    if (!tabList_) return;
    if (what == ActivityNews::TabChosen) return panes_->show(id);
    if (what == ActivityNews::ProgressCame || what == ActivityNews::RankingCame) redrawPane(id);
    tabList_->updateRemind();
}

/*
 * Draws the column of tabs and keeps which one is chosen. Taps and calls from the frame meet in
 * updateSelect, which stores the index, repaints the cells and then tells the owner the tab's id.
 * The cells read selected_ and ask hasRedDot when they are filled, so a refresh of the list is
 * enough to show a new choice or new dots.
 */
#include "ui/activities/centre/ActivityTableView.h"

#include <algorithm>

#include "app/Sound.h"
#include "base/Format.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/kit/RedDot.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

void fillActivityCell(Node& cell, const ActivityTab& tab, bool chosen, const ActivityTabLook& look) {
    Sprite* const banner = addTo(&cell, sharedPicture(chosen ? "img_ui/activity/activity_ban1.png"
                                                             : "img_ui/activity/activity_ban2.png",
                                                      middleOf(cell)));
    const auto [width, height] = banner->contentSize();
    banner->addChild(sharedPicture(formatText("img_ui/activity/act_icon%d.png", tab.imgId),
                                   {look.iconX, height / 2}, look.iconAnchor));
    banner->addChild(textAt({48, height / 2}, tab.title,
                            {.color = chosen ? Color{255, 250, 0} : Color{177, 156, 148},
                             .anchor = Anchors::Left,
                             .outline = chosen ? look.chosenOutline : look.outline}));
    // A tab may come without a function for its dot, and calling an empty one would throw.
    if (tab.hasRedDot && tab.hasRedDot())
        banner->addChild(
            sharedPicture("img_ui/img_global/icon_xh.png", {width - 8, height - 6}, Anchors::Right));
}

}  // namespace

std::vector<ActivityTab> activityTabs(ActivityList list) {
    std::vector<ActivityTab> tabs;
    // The function holds a reference to the activity, so that it can be asked at each repaint for
    // as long as the tab exists.
    for (const Ref<ActivityElem>& elem : VxActivity::getInstance()->listed(list))
        tabs.push_back({elem->actId, elem->imgId, elem->title, [elem] { return elem->isShowRemind(); }});
    return tabs;
}

ActivityTableView* ActivityTableView::create(std::vector<ActivityTab> tabs, EventDelegate* owner,
                                             const ActivityTabLook& look) {
    ActivityTableView* const view = make<ActivityTableView>();
    view->tabs_ = std::move(tabs);
    view->owner_ = owner;
    const auto fill = [view, look](Node& cell, int index) {
        fillActivityCell(cell, view->tabs_[static_cast<size_t>(index)], index == view->selected_, look);
    };
    view->list_ = addTo(view, ListView::create({.view = {0, 0, 210, 335}, .tile = {210, 70}},
                                               static_cast<int>(view->tabs_.size()), fill));
    view->list_->placeBar(-4);  // between the tabs and the pane; a narrow screen has no other room
    view->list_->onTap = [view](int index) {
        playSound(Button::kClick);
        view->updateSelect(index);
    };
    return view;
}

void ActivityTableView::updateSelect(int index) {
    // Drops a tap on the chosen tab, and also the first choice of 0 when there are no tabs.
    if (index == selected_ || index < 0 || index >= list_->count()) return;
    // Must be set before the refresh, as the cells compare their index with it.
    selected_ = index;
    list_->refresh();
    owner_->updateShow(tabs_[static_cast<size_t>(index)].id, ActivityNews::TabChosen);
}

void ActivityTableView::updateActSelect(int index) {
    constexpr int kRowsAbove = 2;
    // Leaves two tabs above the chosen one where there are so many: index 5 scrolls to 3, index 1
    // to 0.
    list_->scrollTo(std::max(index - kRowsAbove, 0));
    updateSelect(index);
}

void ActivityTableView::updateRemind() {
    list_->refresh();
}

int ActivityTableView::indexOf(int id) const {
    const auto found = std::ranges::find(tabs_, id, &ActivityTab::id);
    return found == tabs_.end() ? -1 : static_cast<int>(found - tabs_.begin());
}

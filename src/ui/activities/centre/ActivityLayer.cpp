/*
 * Opens the activity centre and picks the pane for each kind of activity. Some types are updated
 * before the tabs are built, others afterwards with this screen as their owner, so that their
 * answers can redraw panes. Rankings get a pane of their own, a type without a measure gets none,
 * and the rest share the pane of rows and codes.
 */
#include "ui/activities/centre/ActivityLayer.h"

#include "app/SceneHandler.h"
#include "ui/activities/centre/ActivityInfoTableView.h"
#include "ui/activities/centre/ActivityRechargeLayer.h"
#include "ui/activities/data/VxActivity.h"

using namespace engine;

namespace {

void updateOnOpening(ActivityType::Opening moment, EventDelegate* owner) {
    for (const ActivityType& type : ActivityType::all())
        if (type.opening == moment) VxActivity::getInstance()->updateActByType(type.id, owner);
}

}  // namespace

void ActivityLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<ActivityLayer>());
}

bool ActivityLayer::init() {
    if (!VxLayer::init()) return false;
    // Comes first, because activities with a measure don't report to their owner while the flag is
    // set.
    VxActivity::getInstance()->setmbIsClose(false);
    updateOnOpening(ActivityType::Opening::BeforeBuilding, nullptr);
    addFrame(activityTabs(ActivityList::Activities), {});
    chooseNewTab(ActivityList::Activities);
    updateOnOpening(ActivityType::Opening::AfterBuilding, this);
    return true;
}

void ActivityLayer::updateShow(int id, int what) {
    ActivityFrame::updateShow(id, what);
    if (what != ActivityNews::Claimed) return;
    for (const auto& [activityId, activity] : VxActivity::getInstance()->m_mActivity)
        if (activity->typeId == ActivityType::kExchange) redrawPane(activityId);
}

Node* ActivityLayer::makePane(int id) {
    const VxActivity::Elems& activities = VxActivity::getInstance()->m_mActivity;
    const auto found = activities.find(id);
    // An id that isn't in the store leaves its pane empty.
    if (found == activities.end()) return nullptr;
    ActivityElem* const activity = found->second;
    const ActivityType::Measure measure = activity->type().measure;
    if (measure == ActivityType::Measure::None) return nullptr;
    if (measure == ActivityType::Measure::Ranking) return ActivityRechargeLayer::create(activity, this);
    return ActivityInfoTableView::create(activity, this);
}

void ActivityLayer::close() {
    // From here on, late answers still update the records, but activities with a measure no longer
    // call their owner.
    VxActivity::getInstance()->setmbIsClose(true);
    removeFromParent();
}

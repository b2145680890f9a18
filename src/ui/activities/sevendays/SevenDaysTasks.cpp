// The rows of an activity's tasks: those to claim first, then the open ones, then the claimed.
#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/activities/data/SevenDaysRecords.h"
#include "ui/activities/sevendays/SevenDaysMainLayer.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

// One pass per status over the same container keeps the tasks of a status in the container's own
// order. taskList relies on the claimable ones coming first, so a change to the sequence of
// statuses here breaks the index it computes there.
std::vector<OneKindElem> tasksInOrder(const OneKindDaily& activity) {
    std::vector<OneKindElem> tasks;
    for (const RewardState status : {RewardState::Claimable, RewardState::Unmet, RewardState::Claimed})
        for (const auto& [id, task] : activity.tasks)
            if (task.status == status) tasks.push_back(task);
    return tasks;
}

Sprite* addTaskRow(Node& cell, const OneKindElem& task, bool showsProgress) {
    Sprite* const row =
        addTo(&cell, sharedPicture("img_ui/tower/dayhappy003.png",
                                   {middleOf(cell).x, cell.contentSize().height}, Anchors::Top));
    const Vec2 middle = middleOf(*row);
    // Twice the middle's height is the row's full height, so the title hangs 8 below the top edge.
    row->addChild(
        textAt({14, 2 * middle.y - 8}, task.title, {.color = Colors::Brown, .anchor = Anchors::TopLeft}));
    if (showsProgress)
        row->addChild(textAt({18, middle.y - 2}, formatText("%d/%d", task.done, task.condition),
                             {.color = task.done >= task.condition ? Color{0, 153, 0} : Color{255, 51, 0},
                              .anchor = Anchors::TopLeft}));
    // Each further reward moves the first tile 38 to the left: one reward starts at 316, three
    // start at 240.
    const Vec2 first{354 - 38 * static_cast<float>(task.goods.size()), middle.y};
    constexpr float kButton = 378;  // where it begins
    addGoodsTiles(row, task.goods, first, kButton, 56);
    if (task.status == RewardState::Claimed)
        row->addChild(sharedPicture("img_ui/tower/dayhappy003_1.png", middle), 2);
    return row;
}

}  // namespace

ListView* SevenDaysMainLayer::taskList(const OneKindDaily& activity) {
    const std::vector<OneKindElem> tasks = tasksInOrder(activity);
    // The claimable tasks fill the rows from 0, so their number is also the index of the first
    // open row: with two to claim, row 2 leads.
    const int firstOpen = activity.countTasks(RewardState::Claimable);
    // Captures copies of the activity and the tasks, because the list can call this after the
    // local vector and the caller's reference have gone.
    const auto fill = [this, activity, tasks, firstOpen](Node& cell, int index) {
        const OneKindElem& task = tasks[static_cast<size_t>(index)];
        Sprite* const row = addTaskRow(cell, task, activity.typeId != OneKindDaily::kWars);
        row->addChild(
            taskControl(activity, task, index == firstOpen, {row->contentSize().width, middleOf(*row).y}));
    };
    return ListView::create({.view = {170, panel_->contentSize().height - 345, 470, 239}, .tile = {470, 60}},
                            static_cast<int>(tasks.size()), fill);
}

/// `leads`: an open task gets the button to its screen. `right` is the middle of the row's right edge.
Node* SevenDaysMainLayer::taskControl(const OneKindDaily& activity, const OneKindElem& task, bool leads,
                                      Vec2 right) {
    if (task.status == RewardState::Claimed) {
        Sprite* const stamp = sharedPicture("img_ui/tower/sign_1.png", right - Vec2{10, 0}, Anchors::Right);
        stamp->setScale(0.9f);
        return stamp;
    }
    // Half of the item's width is taken off as well, so the right edge of a button of any width
    // ends 12 before the row's. Before its day has come the button shows but is disabled.
    const auto button = [&](const char* key, Color color, Pressed pressed) {
        Button* const made = captionedButton("img_ui/tower/dayhappy005.png", {}, LL(key),
                                             {.size = 16, .color = color}, std::move(pressed));
        made->setPosition(right - Vec2{12 + middleOf(made->item()).x, 0});
        made->setEnabled(dayHasCome());
        return made;
    };
    // The key is built now and captured by value, since both references may be gone by the time of
    // the tap.
    if (task.status == RewardState::Claimable)
        return button("lingqu", Colors::Yellow,
                      [this, key = TaskKey{activity.indexId, activity.actId, task.elemId}] { claim(key); });
    // If nothing is unmet, the leading index falls on a claimed row or past the end, and claimed
    // rows have already returned above.
    if (leads)
        return button("qianwang", Colors::White, [this, typeId = activity.typeId] { callback(typeId); });
    return textAt(right - Vec2{20, 0}, LL("weiwangcheng"),
                  {.color = Colors::Brown, .anchor = Anchors::Right});
}

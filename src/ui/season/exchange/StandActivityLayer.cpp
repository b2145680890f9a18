/*
 * Shows the season's activities as tabs and makes their exchanges. The data stays in
 * StandVxActivity: init takes the tabs from it, makePane the rows, and a tap on a row leads
 * through the amount dialog to exchange. Its reply is booked in the store first, and panes and
 * reminders are then brought up to date from there.
 */
#include "ui/season/exchange/StandActivityLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "net/BlankResult.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/activities/centre/ActRowsPane.h"
#include "ui/items/GoodsShowLayer.h"
#include "ui/season/exchange/StandActExchNumLayer.h"
#include "ui/season/exchange/StandVxActivity.h"

using namespace engine;

namespace {

// Opens the two row-building methods of the base to makePane, which fills the pane from outside.
class StandActInfoCell : public ActRowsPane {
public:
    using ActRowsPane::addHeadings;
    using ActRowsPane::addRow;
};

int seasonStockOf(int goodsId) {
    return StandVxActivity::getInstance()->getConsumeGoods(goodsId);
}

}  // namespace

void StandActivityLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<StandActivityLayer>());
}

bool StandActivityLayer::init() {
    if (!ActivityFrame::init()) return false;
    std::vector<ActivityTab> tabs;
    // The check holds a copy of the rows' map, but the rows in it are shared pointers. It
    // therefore sees what bookExchange changes later.
    for (const StandActivityElem& activity : StandVxActivity::getInstance()->activities)
        tabs.push_back({activity.actId, activity.imgId, activity.title,
                        [rows = activity.rows] { return anyClaimable(rows); }});
    addFrame(std::move(tabs), {.tabsAt = {-426, -160},
                               .tabs = {.iconX = 8,
                                        .iconAnchor = Anchors::Left,
                                        .outline = {54, 32, 23},
                                        .chosenOutline = {112, 64, 30}}});
    return true;
}

Node* StandActivityLayer::makePane(int actId) {
    const std::vector<StandActivityElem>& activities = StandVxActivity::getInstance()->activities;
    const auto activity = std::ranges::find(activities, actId, &StandActivityElem::actId);
    // An id the store doesn't hold, or an activity of another type, gets no pane.
    if (activity == activities.end() || activity->typeId != StandActivityElem::kExchange) return nullptr;
    StandActInfoCell* const pane = make<StandActInfoCell>();
    pane->addHeadings(activity->timeTxt, activity->content);
    for (const auto& entry : activity->rows) {
        // A shared pointer of its own keeps the row alive through the dialog and the request, even
        // if the store is loaded anew in between.
        const std::shared_ptr<ActGiftElem> row = entry.second;
        pane->addRow(ActExchSprite::create(row, seasonStockOf, [this, actId, row] {
            StandActExchNumLayer::open(*row,
                                       [this, actId, row](int amount) { exchange(actId, row, amount); });
        }));
    }
    return pane;
}

void StandActivityLayer::exchange(int actId, const std::shared_ptr<ActGiftElem>& row, int amount) {
    // The stock is left alone until the reply comes, so a failed request needs nothing taken back.
    Ask(this, HttpData::create("activitiesItem3", actId, row->elemId, amount))
        .spends()
        .then(unlessBlank([this, row, amount](const Json::Value& result) {
            StandVxActivity& store = *StandVxActivity::getInstance();
            // Has to come before the redrawing, which reads the stock and the row's uses from the
            // store.
            store.bookExchange(*row, amount);
            presentGains(result);
            // The activities draw on one stock, so an exchange in one can make a row of another
            // unaffordable; all panes are redrawn, not just this one.
            for (const StandActivityElem& activity : store.activities) redrawPane(activity.actId);
            tabList_->updateRemind();
        }));
}

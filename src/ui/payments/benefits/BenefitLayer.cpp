/*
 * Shows the benefits as tabs and builds the pane that fits the typeId of a chosen one. init()
 * takes the benefits from VxActivity, has both funds updated, adds the tabs and then selects the
 * wanted one. Panes claim their rewards through receiveBenefits(), which presents the gains and
 * then lets the pane change its own state.
 */
#include "ui/payments/benefits/BenefitLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "net/BlankResult.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/items/GoodsShowLayer.h"
#include "ui/kit/DayEnd.h"
#include "ui/payments/benefits/GrowthFundTableView.h"
#include "ui/payments/benefits/MonthlyCardLayer.h"
#include "ui/payments/benefits/PayfirstLayer.h"
#include "ui/payments/packs/BeneDailyTableView.h"

void BenefitLayer::open(int type) {
    SceneHandler::getInstance()->addFuncLayer(engine::makeInit<BenefitLayer>(type));
}

bool BenefitLayer::init(int type) {
    if (!ActivityFrame::init()) return false;
    VxActivity& store = *VxActivity::getInstance();
    benefits_ = store.m_mBenefit;
    store.updateBenefits(BenefitTypes::GrowthFund, this);
    store.updateBenefits(BenefitTypes::DayFund, this);
    // No request opens it: who returns at once would find yesterday's lists.
    atDayEnd(this, [this] {
        removeFromParent();
        if (Net_HomePage* const hub = Net_HomePage::current()) hub->renewDailies();
    });
    addFrame(activityTabs(ActivityList::Benefits), {.title = "img_ui/img_global/title_txt302.png"});
    // When the packs are wanted, a new benefit goes first. If chooseNewTab() finds none, the
    // search below goes on for the packs.
    if (type == BenefitTypes::Packs && chooseNewTab(ActivityList::Benefits)) return true;

    const auto listed = store.listed(ActivityList::Benefits);
    const auto wanted = std::ranges::find_if(listed, [type](const auto& one) { return one->typeId == type; });
    // A tab's index is its place in the list, so a match in third place selects 2. Without a match
    // the selection stays as it is.
    if (wanted != listed.end()) tabList_->updateActSelect(static_cast<int>(wanted - listed.begin()));
    return true;
}

engine::Node* BenefitLayer::makePane(int id) {
    // The panes get the element itself and not a copy, so what a claim changes in a pane is also
    // what benefits_ holds.
    ActivityElem& benefit = *benefits_.at(id).get();
    switch (benefit.typeId) {
        case BenefitTypes::Packs:
            return BeneDailyTableView::create(benefit);
        case BenefitTypes::GrowthFund:
        case BenefitTypes::DayFund:
            return GrowthFundTableView::create(benefit, this);
        case BenefitTypes::MonthlyCards:
            return MonthlyCardLayer::create(benefit, this);
        case BenefitTypes::FirstPayment:
            return PayfirstLayer::create(benefit, this);
        default:
            return nullptr;
    }
}

void receiveBenefits(engine::Node* pane, int id, int rewardId,
                     std::function<void(const Json::Value&)> claimed) {
    Ask(pane, HttpData::create("receiveBenefits", id, rewardId))
        .spends()
        .then(unlessBlank([claimed = std::move(claimed)](const Json::Value& result) {
            // The gains are presented first, since `claimed` may redraw the pane or put further
            // screens on top, as it does for rewarded heroes.
            presentGains(result);
            claimed(result);
        }));
}

/*
 * Shows a ranking with prizes in two parts: the brackets with their present leaders, and the
 * player's own place with the button for its reward. create builds the fixed parts once;
 * updateDisplay then fills in what changes, the leaders' labels and the own panel, from the
 * activity's rechargeRank. A claim marks the reward as claimed and goes through updateDisplay
 * again. A second button asks for the whole ranking and opens it as a screen of its own.
 */
#include "ui/activities/centre/ActivityRechargeLayer.h"

#include "data/TextLookup.h"
#include "net/BlankResult.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/activities/centre/ActivityRankLayer.h"
#include "ui/items/GoodsShowLayer.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

ActivityRechargeLayer* ActivityRechargeLayer::create(ActivityElem* activity, EventDelegate* owner) {
    ActivityRechargeLayer* const pane = makeInit<ActivityRechargeLayer>();
    pane->activity_ = activity;
    pane->owner_ = owner;
    pane->setPosition(28, 6);
    // The order matters: the first two read activity_, and updateDisplay needs ownPanel_, states_
    // and the labels made by addBrackets.
    pane->addBrackets();
    pane->addOwnPanel();
    pane->updateDisplay();
    return pane;
}

void ActivityRechargeLayer::addBrackets() {
    const RechargeRank& rank = activity_->rechargeRank;
    const float panelMiddle = middleOf(*sharedPicture("img_ui/activity/activity_bg1.png")).y;
    TextPage* const page = addTo(this, TextPage::create({0, panelMiddle - 84, 400, 225}));
    page->placeBar(0);
    const auto hang = [page](Node* line) {
        line->setPosition(5, -page->depth());
        page->addGap(addTo(page->column(), line)->contentSize().height + 5);
    };
    hang(sharedPicture("img_ui/activity/activity_txt1.png", {}, Anchors::TopLeft));
    hang(textRun({}, {{rank.actTime, Colors::Green}, {rank.drawTime, Colors::Yellow}},
                 {.size = 16, .anchor = Anchors::TopLeft}));
    hang(sharedPicture("img_ui/activity/activity_txt3.png", {}, Anchors::TopLeft));
    for (const auto& [top, tier] : rank.tiers) {
        Sprite* const row = addTo(
            page->addRow(90), sharedPicture("img_ui/activity/activity_bg10.png", {}, Anchors::BottomLeft));
        const auto [width, height] = row->contentSize();
        row->addChild(
            textAt({2, 75}, tier.rankText, {.size = 16, .anchor = Anchors::Left, .outline = {161, 103, 65}}));
        addGoodsTiles(row, tier.goods, {40, 33}, width - 5, 56);
        // Empty until updateDisplay finds the leader by this same top rank.
        leaders_[top] =
            addTo(row, textAt({width - 5, height - 24}, "",
                              {.size = 16, .color = Colors::Yellow, .anchor = Anchors::BottomRight}));
    }
}

void ActivityRechargeLayer::addOwnPanel() {
    ownPanel_ = addTo(this, sharedPicture("img_ui/activity/activity_bg11.png", {}, Anchors::BottomLeft));
    const auto [width, height] = ownPanel_->contentSize();
    const auto askRanking = [this] {
        Ask(this, HttpData::create("getPayRank", activity_->actId)).then(ActivityRankLayer::open);
    };
    addTo(this, pictureButton("img_ui/img_global/global_th.png", {width - 15, height / 2 + 30}, askRanking))
        ->setScale(0.8f);
    states_ = addTo(this, RewardStateViews::create(
                              {width - 50, height / 2 - 14}, "lingqu", [this] { claim(); },
                              "img_ui/img_global/ts_txt3.png"));
}

void ActivityRechargeLayer::updateDisplay() {
    showOwnRank();
    const auto& ranking = activity_->rechargeRank.ranking;
    // A bracket whose top place isn't in the ranking gets an empty label, which also wipes a
    // former leader.
    for (const auto& [top, label] : leaders_) {
        const auto leader = ranking.find(top);
        label->setText(
            leader == ranking.end() ? "" : leader->second.rankName + " " + leader->second.tempNum.text());
    }
    // Refreshes the red dots. Claimed doesn't make the frame redraw this pane, as RankingCame
    // would, so the call doesn't come back here.
    owner_->updateShow(0, ActivityNews::Claimed);
}

void ActivityRechargeLayer::showOwnRank() {
    constexpr TextLook kHeading{.size = 16, .anchor = Anchors::Top, .outline = {92, 46, 16}};
    const RechargeRank& rank = activity_->rechargeRank;
    const Vec2 top{middleOf(*ownPanel_).x, ownPanel_->contentSize().height - 5};
    // The panel is filled anew each time. states_ is a child of this pane and not of the panel, so
    // it outlives the clearing.
    ownPanel_->removeAllChildren();
    states_->show(rank.state);
    states_->setVisible(rank.ownRank >= 1);
    if (rank.ownRank < 1) {
        ownPanel_->addChild(textAt(top, LL("zanwurank"), kHeading));
        ownPanel_->addChild(textAt(middleOf(*ownPanel_), LL("zanwurankreward"),
                                   {.size = 16, .color = {91, 65, 55}, .anchor = Anchors::Top}));
        return;
    }
    ownPanel_->addChild(
        textRun(top, {{LL("wodepaiming")}, {std::to_string(rank.ownRank), Colors::Yellow}, {LL("kyhdxmdjl")}},
                kHeading));
    // The goods stop 92 short of the panel's width, which leaves the right end to states_.
    addGoodsTiles(ownPanel_, rank.ownReward, {30, 33}, ownPanel_->contentSize().width - 92);
}

void ActivityRechargeLayer::claim() {
    Ask(this, HttpData::create("newReceivePayRank", activity_->actId))
        .spends()
        .then(unlessBlank([this](const Json::Value& result) {
            presentGains(result);
            // Set before the redraw, which hands this state to states_.
            activity_->rechargeRank.state = RewardState::Claimed;
            updateDisplay();
        }));
}

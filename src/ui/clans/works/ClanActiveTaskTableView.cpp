/*
 * Lists the day's clan tasks with their progress and rewards, and gives each the button or mark
 * that fits its status. The tasks are read once, when the screen is made; a claim then changes the
 * copy in tasks_ and refreshes the list instead of asking the server for it again. The buttons
 * remember a task by its index, so tasks_ must keep its order and size once the list exists. A
 * jump and a close both remove the screen, but they tell the owner different things.
 */
#include "ui/clans/works/ClanActiveTaskTableView.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/BattleMode.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "net/VIPData.h"
#include "ui/campaign/DestroySixCountriesLayer.h"
#include "ui/clans/ClanParts.h"
#include "ui/heroes/ArmorListLayer.h"
#include "ui/hub/CityBuildings.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/items/BackpackLayer.h"
#include "ui/items/crafting/MergeLayer.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/FitText.h"
#include "ui/kit/Gains.h"
#include "ui/kit/lists/ListView.h"
#include "ui/payments/GoldExchangeLayer.h"
#include "ui/shops/GoodsShopLayer.h"

using namespace engine;

namespace {

// Opens the war only if it has a row and belongs to the campaign. The hub is removed after that,
// and only if there is one.
void openWarOfTask(int warId) {
    const NetWarInfo* const war = qmData->warMap.row(warId);
    if (!war || war->battleMode != BattleModes::Campaign) return;
    DestroySixCountriesLayer::open(warId);
    if (Net_HomePage* const hub = Net_HomePage::current()) hub->removeFromParent();
}

/// False for an unknown type, and when a gate turns the player away.
bool goToTask(const ClanActiveTaskElem& task) {
    using enum ClanActiveTaskElem::Type;
    // The smithy and the tavern can turn the player away, so their own answer is passed on.
    // ClanTaskJump closes the list only on true.
    switch (task.EiType) {
        case Strengthen:
        case Recast:
            return enterSmithy();
        case Drink:
        case RefreshTavern:
            return enterBuilding(Building::Tavern);
        case TrainHero:
            ArmorListLayer::open();
            return true;
        case Buy:
            GoodsShopLayer::open();
            return true;
        case ExchangeGold:
            GoldExchangeLayer::open(nullptr);
            return true;
        case Craft:
            MergeLayer::open(CraftKind::Ordinary);
            return true;
        case UseGoods:
            BackpackLayer::open();
            return true;
        case WinWar:
            openWarOfTask(task.EiWarid);
            return true;
        default:
            return false;
    }
}

// A VIP level without a row in the table gets a text without numbers.
std::string taskAllowance() {
    const int level = VIPData::getInstance()->mVipLv;
    const VipSysTem* const vip = qmData->net_vip.row(level);
    return vip ? formatText(LL("mtkwcsghyrw1"), level, vip->taskUp) : LL("mtkwcsghyrw2");
}

}  // namespace

ClanActiveTaskTableView* ClanActiveTaskTableView::create(const Json::Value& result, EventDelegate* owner) {
    ClanActiveTaskTableView* const screen = make<ClanActiveTaskTableView>();
    if (!screen->init()) return nullptr;
    screen->owner_ = owner;
    // Has to come before the list is created, which takes its number of rows from tasks_.
    screen->getActiveData(result);

    Sprite* const panel = addPanel(screen, "new_ui/gh/gh_bg6.png");
    panel->setPosition(panel->position() - Vec2{0, 10});
    const auto [width, height] = panel->contentSize();
    panel->addChild(sharedPicture("new_ui/gh/gh_tibox1.png", {width / 2, height - 5}));
    panel->addChild(textAt({width / 2, 25}, taskAllowance(), {.size = 16, .outline = kClanTextEdge}));
    // The view is 288 high and a tile 96, so three tasks show at a time.
    screen->list_ =
        addTo(panel, ListView::create({.view = {30, 36, 540, 288}, .tile = {540, 96}},
                                      static_cast<int>(screen->tasks_.size()),
                                      [screen](Node& tile, int index) { screen->fillRow(tile, index); }));
    panel->addChild(closeButton({580, 358}, [screen] { screen->clickCloseMenu(); }));
    // Takes the same way out as the close button, so a claim made earlier still reaches the owner.
    atDayEnd(screen, [screen] { screen->clickCloseMenu(); });
    return screen;
}

void ClanActiveTaskTableView::getActiveData(const Json::Value& result) {
    for (const Json::Value& task : listOf(memberOf(result, "tasks")))
        tasks_.emplace_back().LoadJsonValue(task);
    // fillRow dereferences the table row without a check, so tasks that have none must be dropped
    // here. Nothing is removed later, which keeps the indices held by the buttons good.
    std::erase_if(tasks_,
                  [](const ClanActiveTaskElem& task) { return !qmData->net_active_task.row(task.EiId); });
}

void ClanActiveTaskTableView::fillRow(Node& tile, int index) {
    const ClanActiveTaskElem& task = tasks_[index];
    const NetActiveTask& row = *qmData->net_active_task.row(task.EiId);
    Sprite* const plate = addTo(&tile, sharedPicture("new_ui/gh/gh_bg7.png", {270, 48}));
    const float y = middleOf(*plate).y;
    Sprite* const frame = addTo(plate, sharedPicture("new_ui/img_global/item_box_bg2.png", {48, y}));
    frame->addChild(sharedPicture(formatText("new_ui/gh/gh_hyrw%d.png", row.img), middleOf(*frame)));

    const Vec2 action{plate->contentSize().width - 70, y};
    // `above` is the distance from the plate's middle; the three lines use 22, 0 and -22. The
    // width given to fitText ends 46 short of the button's centre: on a plate 540 wide with a
    // frame 80 wide, the text starts at 94 and gets 470 - 46 - 94 = 330.
    const auto write = [&](float above, const std::string& text, float size, Color color) {
        const float x = middleOf(*frame).x + 54;
        plate->addChild(
            fitText(textAt({x, y + above}, text, {.size = size, .color = color, .anchor = Anchors::Left}),
                    {action.x - 46 - x, 0}));
    };
    write(22, formatText("%s  (%d/%d)", row.name, task.EiFinishNum, row.condition), 18, Colors::DarkRed);
    write(0, task.GetGoodsString(), 16, kYellow);
    write(-22, row.explain, 16, Colors::Brown);

    // Unfinished leads to the task, Finished claims it and Claimed shows only a mark. A status
    // outside these three leaves the place empty.
    if (task.EiStatus == ClanActiveTaskElem::Unfinished)
        plate->addChild(seriesButton(23, "gh_bant", 9, action, [this, index] { ClanTaskJump(index); }));
    else if (task.EiStatus == ClanActiveTaskElem::Finished)
        plate->addChild(seriesButton(3, "mail_txt", 1, action, [this, index] { SendLingQuNetData(index); }));
    else if (task.EiStatus == ClanActiveTaskElem::Claimed)
        plate->addChild(sharedPicture("new_ui/battle/battle_txt1.png", action));
}

void ClanActiveTaskTableView::SendLingQuNetData(int index) {
    Ask(this, "getActiveTaskGood", SignedRequest().add("taskID", tasks_[index].EiId).addToken())
        .spends()
        .then([this, index](const Json::Value& result) {
            // All three totals must be integers before anything changes. If one is missing, the
            // task stays claimable and no gains are applied.
            for (const char* total : {"jade", "gold", "improvedStone"})
                if (!memberOf(result, total).isInt()) return;
            showClaimed(index);
            applyGains(this, result);
        });
}

// Marks the task here without a new request. hasClaimed_ makes clickCloseMenu report to the owner
// later, and the refresh comes after the new status so that fillRow draws the mark in place of the
// button.
void ClanActiveTaskTableView::showClaimed(int index) {
    ClanActiveTaskElem& task = tasks_[index];
    task.EiStatus = ClanActiveTaskElem::Claimed;
    hasClaimed_ = true;
    if (task.EiActive > 0) playGainToasts(this, {formatText(LL("huodessdd"), activityWord(), task.EiActive)});
    list_->refresh();
}

void ClanActiveTaskTableView::ClanTaskJump(int index) {
    // When no screen was opened, the list stays and the owner hears nothing.
    if (!goToTask(tasks_[index])) return;
    owner_->ChildCloseLayer(0);
    removeFromParent();
}

// The owner is told first, because the removal may destroy this screen and owner_ with it.
void ClanActiveTaskTableView::clickCloseMenu() {
    if (hasClaimed_) owner_->updateShow(0);
    removeFromParent();
}

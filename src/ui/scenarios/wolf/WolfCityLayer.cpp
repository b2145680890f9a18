/*
 * Opens the wolf city once its data has arrived, and shows its maps as pages to slide through. The
 * reply is loaded into the BattleWolfCity held by history, which the pages read while they are
 * built, so loading has to come before create. The page turned to is written to that same object,
 * and the first page shown is read from it. Pages draw themselves; this layer adds the frame
 * around them, the ways out, and the hiding of chests during a slide.
 */
#include "ui/scenarios/wolf/WolfCityLayer.h"

#include "app/SceneHandler.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/kit/pages/SlidingPages.h"
#include "ui/modes/OpenGroup.h"
#include "ui/scenarios/RewardPanel.h"
#include "ui/scenarios/wolf/WolfCityScrollviewLayer.h"

using namespace engine;

void WolfCityLayer::ask(Node* hub) {
    // The request names the wars of the list already held in history, before the reply replaces
    // anything.
    std::vector<int> warIds;
    for (const auto& [warId, one] : history->mapProgress->GetBattleWolfData()->GetWolfMapWarList())
        warIds.push_back(warId);
    const Ask::Take enter = unlessBlank([](const Json::Value& result) {
        BattleWolfCity& city = *history->mapProgress->GetBattleWolfData();
        // Must precede create below, since addPages takes its maps and its first page from this
        // object.
        city.LoadJsonValue(result, true);
        updateTitleBar();
        showWolfCityRewards(city.rewardList);
        SceneHandler::getInstance()->addFuncLayer(create());
    });
    askOpenGroup(hub, warIds)
        .tag("REQ_XZSC_GLC")
        .orElse([] { removeLoading(); })
        .then([enter](const Json::Value& result) {
            // Comes before enter, so that the overlay also goes when unlessBlank holds the result
            // back.
            removeLoading();
            enter(result);
        });
}

WolfCityLayer* WolfCityLayer::create() {
    return makeInit<WolfCityLayer>();
}

bool WolfCityLayer::init() {
    if (!VxLayer::init()) return false;
    addBackdrop("new_ui/glc_war/glc_bg1.jpg");
    addChild(sharedPicture("new_ui/img_global/global_ph_txt3.png", {screenMiddle().x, fullSize().height - 2},
                           Anchors::Top));
    addChild(sharedPicture("new_ui/glc_war/glc_bg3.png", {screenMiddle().x, 0}, Anchors::Bottom));
    // The pages go in before the title bar, which has a higher z-order and so stays above them.
    addPages();
    Sprite* const bar = addTo(
        this, sharedPicture("new_ui/glc_war/glc_bg2.png", {0, fullSize().height - 2}, Anchors::TopLeft), 1);
    bar->addChild(sharedPicture("new_ui/glc_war/glc_txt1.png", {12, middleOf(*bar).y + 4}, Anchors::Left));
    // Shared by the back button and the end of the day, so both ways out refresh the title bar
    // before closing.
    const auto leave = [this] {
        updateTitleBar();
        removeFromParent();
    };
    addBackButton(leave);
    atDayEnd(this, leave);
    return true;
}

void WolfCityLayer::addPages() {
    // One page is made for each entry of firstWarOfMap, in that order. A page number is thus an
    // index into pages_, and is what the city stores as its current page.
    BattleWolfCity* const city = history->mapProgress->GetBattleWolfData();
    for (const auto& [mapId, firstWar] : city->firstWarOfMap)
        pages_.push_back(WolfCityScrollviewLayer::create(mapId));

    // The strip stands still, so its chests hide while the pages slide.
    const auto turned = [this, city](int page) {
        city->setCurPage(page);
        setChestVisible(false);
        scheduleOnce(
            "ChestShow", [this](float) { setChestVisible(true); }, kPageSlideSeconds);
    };
    const auto [width, height] = fullSize();
    // The pages exist already, and make merely hands them out by index. That lets setChestVisible
    // reach them through pages_, including those not in view.
    addSlidingPages(this, {.view = {0, 0, width, height},
                           .count = static_cast<int>(pages_.size()),
                           .first = city->getCurPage(),
                           .arrows = width / 2 - 36,
                           .make = [this](int page) { return pages_[static_cast<size_t>(page)]; },
                           .turned = turned});
}

// Switches all pages together, because during a slide the page that leaves and the one that
// arrives are both in sight.
void WolfCityLayer::setChestVisible(bool visible) {
    for (WolfCityScrollviewLayer* const page : pages_) page->setChestVisible(visible);
}

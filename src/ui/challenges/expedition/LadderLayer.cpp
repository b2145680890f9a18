/*
 * Shows the expedition as pages of two levels, each with a button to fight and a box of rewards.
 * GetElemData first copies the shared ladder into levels_ and picks the level to start with; the
 * pager then has updataElemShow rebuild the page, which adds both sides through addLevel. The box
 * buttons keep references into levels_, so it must stay as it is once the pages are drawn.
 */
#include "ui/challenges/expedition/LadderLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "net/screens/GetNetDateTool.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/kit/pages/Pager.h"

using namespace engine;

static constexpr int kLevelsADay = 2;

void LadderLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<LadderLayer>());
}

bool LadderLayer::init() {
    if (!VxLayer::init()) return false;
    removeLoading();
    const int first = GetElemData();

    panel_ = addPanel(this, "new_ui/daily/stalker_bg1.png");
    const auto [width, height] = panel_->contentSize();
    panel_->addChild(sharedPicture("new_ui/img_global/global_ph_txt3.png", {width / 2, height - 83}));
    // Carries whatever changes with the page, so it can be emptied without touching the fixed
    // buttons of the panel. It must exist before the pager draws into it.
    page_ = addTo(panel_, Node::create());
    panel_->addChild(pictureButton("new_ui/img_global/global_ph_icon4.png", {476, 344},
                                   [] { GetNetDateTool::getInstance()->SendLadderRankData(); }));
    panel_->addChild(closeButton({width - 18, height - 45}, this));
    atDayEnd(this);

    Pager* const pager =
        addTo(panel_, Pager::create(middleOf(*panel_), [this](int page) { updataElemShow(page); },
                                    {.arrows = width / 2 - 20, .mark = PagerLook::None, .wraps = false}));
    // Only full pairs make a page, which lets addLevel read both sides: 14 levels give 7 pages.
    pager->setPages(static_cast<int>(levels_.size()) / kLevelsADay);
    // Level index 5 leads to page 2, which holds the indices 4 and 5.
    pager->showPage(first / kLevelsADay);
    return true;
}

int LadderLayer::GetElemData() {
    BattleLadder& ladder = *BattleLadder::getInstance();
    // The last war id counts only if that battle belonged to the expedition.
    const int fought = history->BattleMode == BattleModes::Expedition ? history->battleWarId : 0;
    int first = 0;
    for (const auto& [warId, lineUps] : ladder.GetLadderHeroData()) {
        const bool isOpen = ladder.GetLadderOpenWarData().contains(warId);
        // After an expedition battle its level is the start. Otherwise each open level replaces
        // the one before, so the last open one remains: with indices 0 to 3 open it is 3. If
        // nothing matches, it is 0.
        if (fought != 0 ? warId == fought : isOpen) first = static_cast<int>(levels_.size());
        const bool isPassed = isOpen && ladder.GetLadderLevelData().contains(warId);
        if (const NetWarInfo* const war = qmData->warMap.row(warId))
            levels_.push_back({warId, isOpen, isPassed, war->name, war->gold, war->jade});
        else
            levels_.push_back({.warId = warId, .isPassed = isPassed});
    }
    return first;
}

void LadderLayer::updataElemShow(int page) {
    constexpr int kDots = 7;
    page_->removeAllChildren();
    page_->addChild(
        textAt({76, 334}, formatText(LL("didtian"), page + 1), {.color = kYellow, .outline = Colors::Brown}));
    for (int dot = 0; dot < kDots; ++dot)
        page_->addChild(
            sharedPicture(dot == page ? "new_ui/img_global/suit_bnt2.png" : "new_ui/img_global/suit_bnt3.png",
                          {middleOf(*panel_).x - 70 + 20 * static_cast<float>(dot), 35}));
    // Without a full pair, addLevel would read past the end. The heading and the dots are drawn
    // even so.
    if (std::ssize(levels_) < kLevelsADay) return;
    for (int side = 0; side < kLevelsADay; ++side) addLevel(page, side);
}

void LadderLayer::addLevel(int page, int side) {
    constexpr int kOpenedBox = 3;
    // Page 2 starts at index 4, so its side 1 is index 5.
    const auto firstOfDay = levels_.begin() + page * kLevelsADay;
    const LadderShowElemData& level = firstOfDay[side];
    const bool isOpen = firstOfDay->isOpen && qmData->warMap.row(level.warId);  // the first opens both
    const Vec2 place = middleOf(*panel_) + Vec2{side == 0 ? -115.f : 115.f, 0};

    const auto fight = [warId = level.warId] { openDeployment(BattleModes::Expedition, warId); };
    // Grey tells only that a level is closed. A passed one keeps its colours but cannot be fought
    // again.
    addTo(page_, pictureButton(formatText("new_ui/daily/stalker_gk%d.png", side + 1), place, fight,
                               {.grey = !isOpen}))
        ->setEnabled(isOpen && !level.isPassed);
    if (level.isPassed) page_->addChild(sharedPicture("new_ui/daily/stalker_txt3.png", place));

    Sprite* const plate = addTo(page_, sharedPicture("new_ui/daily/stalker_bg2.png", place + Vec2{0, 86}));
    plate->addChild(textAt({middleOf(*plate).x, 24}, level.name, {.size = 16}));

    // A passed level shows the opened box on either side; otherwise each side has its own picture.
    const std::string picture =
        formatText("new_ui/daily/stalker_xz%d.png", level.isPassed ? kOpenedBox : side + 1);
    Button* const box =
        addTo(page_, pictureButton(picture, place - Vec2{0, 96}, [this, &level] { previewBox(level); }));
    // Depends on passing alone, so the rewards of a closed level can be looked at too.
    box->setEnabled(!level.isPassed);
    // Half the box's height below its centre, which puts the caption on the lower edge.
    page_->addChild(sharedPicture(formatText("new_ui/daily/stalker_txt%d.png", side + 1),
                                  box->position() - Vec2{0, middleOf(box->item()).y}));
}

// Only shows the rewards, jade on the left and gold on the right, each 66 from the middle. No
// request is sent.
void LadderLayer::previewBox(const LadderShowElemData& level) {
    const auto fill = [&level](Sprite* panel) {
        const Vec2 middle = middleOf(*panel) + Vec2{0, 23}, apart{66, 0};
        panel->addChild(sharedPicture("new_ui/daily/stalker_txt4.png",
                                      {middle.x, panel->contentSize().height}, Anchors::Top));
        panel->addChild(GoodsFace::create(middle - apart, kLargeGoods)->show(GoodsIds::Jade, level.jade));
        panel->addChild(GoodsFace::create(middle + apart, kLargeGoods)->show(GoodsIds::Gold, level.gold));
    };
    PopLayer::open(PopType::ExpeditionNotice, this, {.fill = fill});
}

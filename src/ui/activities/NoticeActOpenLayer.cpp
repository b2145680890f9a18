#include "ui/activities/NoticeActOpenLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/canvas/Chess.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FitText.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/modes/BloodyBattleSelectLayer.h"

using namespace engine;

namespace {

using NoticeJump = void (*)();

void jumpToTavern() {
    Net_HomePage::open();
    cityBuilding(Building::Tavern).open();
}

void jumpToTrialTower() {
    Net_HomePage::open();
    addLoading();
    BloodyBattleSelectLayer::open(BattleModes::TrialTower);
}

/// Null when the notice leads nowhere.
NoticeJump jumpOf(const NoticeActOpen& notice) {
    if (history->seasonBattle) return nullptr;  // the season's heroes must not get into the city
    if (notice.warId == kArmyGrownNotice) return jumpToTavern;
    const NetWarInfo* const war = qmData->warMap.row(notice.openId != 0 ? notice.openId : notice.warId);
    switch (war ? war->battleMode : BattleModes::None) {
        case BattleModes::TrialTower:
            return jumpToTrialTower;
        case BattleModes::Scenario:
            return cityBuilding(Building::Scenarios).open;
        case BattleModes::Campaign:
            return cityBuilding(Building::Campaign).open;
        default:
            return nullptr;
    }
}

}  // namespace

void NoticeActOpenLayer::open(const std::vector<int>& ids) {
    std::vector<const NoticeActOpen*> notices;
    for (const int id : ids)
        if (const NoticeActOpen* const notice = qmData->net_prompt.row(id)) notices.push_back(notice);
    if (!notices.empty())
        SceneHandler::getInstance()->addFuncLayer(makeInit<NoticeActOpenLayer>(std::move(notices)));
}

bool NoticeActOpenLayer::init(std::vector<const NoticeActOpen*> notices) {
    if (!VxLayer::init()) return false;
    notices_ = std::move(notices);
    panel_ = addPanel(this, "new_ui/img_global/global_hot_bg1.png");
    showNextNotice();
    return true;
}

void NoticeActOpenLayer::showNextNotice() {
    constexpr Vec2 kIconAt{55, 46};
    constexpr float kTextsAt = 110;
    const NoticeActOpen& notice = *notices_[next_++];
    panel_->removeAllChildren();
    addTo(panel_, screenEffect("icon_eff", "", kIconAt))->play("war_tx1", Skeleton::Loop::Forever);
    panel_->addChild(sharedPicture(formatText("new_ui/battle/icon_hot%d.png", notice.iconHot), kIconAt));
    const float room = panel_->contentSize().width - kTextsAt - 10;
    panel_->addChild(
        fitText(textAt({kTextsAt, 54}, notice.textA, {.color = Colors::DarkRed, .anchor = Anchors::Left}),
                {room, 0}));
    panel_->addChild(
        fitText(textAt({kTextsAt, 27}, notice.textB,
                       {.size = 16, .color = Colors::Orange, .anchor = Anchors::Left, .box = {room, 0}}),
                {room, 36}));
    panel_->stopAllActions();  // the last notice may still be growing
    panel_->setScale(1);
    popIn(panel_, 0.2f);
}

void NoticeActOpenLayer::onTouchEnded(Touch&) {
    playSound(Button::kClick);
    if (next_ < notices_.size()) return showNextNotice();
    const NoticeJump jump = jumpOf(*notices_.front());
    if (!jump) return removeFromParent();
    Chess::getInstance()->removeAllScreen();
    SceneHandler::getInstance()->removeFuncLayer();
    jump();
}

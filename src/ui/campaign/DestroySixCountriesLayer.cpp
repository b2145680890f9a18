/*
 * Runs the campaign map in its two difficulties, with earned stars on the stages and red dots on
 * the buttons that lead to unopened rewards. init creates the title, the tabs and the dots before
 * it shows the stages, because pageShown updates all of them for the page on view. Which war is at
 * hand and how far the map is open are read from the saved progress for the current difficulty.
 */
#include "ui/campaign/DestroySixCountriesLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/campaign/GetStarLayer.h"
#include "ui/campaign/LevyLayer.h"
#include "ui/campaign/NetLevelInfoLayer.h"
#include "ui/campaign/StageLists.h"
#include "ui/hub/GuideLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/PannedMap.h"
#include "ui/kit/RedDot.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/Toast.h"
#include "ui/scenarios/TreasureBoxLayer.h"

using namespace engine;

DestroySixCountriesLayer::DestroySixCountriesLayer()
    : StageMapLayer(BattleModes::Campaign, qmData->net_map_name) {}

DestroySixCountriesLayer* DestroySixCountriesLayer::create(int warId, int difficulty) {
    return makeInit<DestroySixCountriesLayer>(warId, difficulty);
}

void DestroySixCountriesLayer::open(int warId, int difficulty) {
    SceneHandler::getInstance()->addFuncLayer(create(warId, difficulty));
}

bool DestroySixCountriesLayer::init(int warId, int difficulty) {
    if (!VxLayer::init()) return false;
    // Has to be set before the stages are shown, since markStage compares each war with it.
    pointedWar_ = warId;
    ChessPlayMp3(kMapMusic, false);
    addMap();
    title_ =
        addTo(this, sharedPicture("new_ui/battle/battle_til1.png", {0, fullSize().height}, Anchors::TopLeft));
    addBackButton([this] {
        Net_HomePage::open();
        removeFromParent();
    });
    addDifficultyTabs();
    addRewardButtons();
    showStages(warId, difficulty);
    updateGuide();
    return true;
}

void DestroySixCountriesLayer::addDifficultyTabs() {
    // Both tabs share one place; pageShown keeps only one of them visible at a time.
    const Vec2 place{fullSize().width - 112, fullSize().height - 32};
    toOrdinary_ = addTo(
        this, pictureButton("new_ui/battle/battle_icon1.png", place, [this] { showStages(-1, Ordinary); }));
    // The difficult map opens only once isTotalStar agrees; until then the tap is answered with a
    // refusal. The −1 names no particular war, so the page of the war at hand is shown.
    toDifficult_ = addTo(this, pictureButton("new_ui/battle/battle_icon2.png", place, [this] {
                             history->mapProgress->isTotalStar() ? showStages(-1, Difficult)
                                                                 : refuseWith(LL("tonggyltxsx"));
                         }));
}

void DestroySixCountriesLayer::addRewardButtons() {
    // The map id is read at the tap, so the chests belong to the page then on view and not to the
    // one shown first.
    Button* const chests = addTo(this, pictureButton("new_ui/zmzy/bbwy_icon1.png", {40, 36}, [this] {
                                     SceneHandler::getInstance()->addFuncLayer(
                                         TreasureBoxLayer::create(mapId(), this, BattleModes::Campaign));
                                 }));
    addChild(pictureButton("new_ui/battle/goodbox1.png", {120, 36}, [this] {
        Ask(this, "getLevyList").then([](const Json::Value& result) {
            SceneHandler::getInstance()->addFuncLayer(LevyLayer::create(result));
        });
    }));
    // The order of this list matters: step runs through −1, 0 and 1 for the previous page, the
    // current one and the next. Each dot is stored under the page offset that updateMoneyShow
    // later hands to mapId.
    for (int step = -1; Button* const button : {&pageBar().previous(), chests, &pageBar().next()}) {
        const auto [width, height] = button->item().contentSize();
        // Sits just inside the upper right corner: on a button of 60 × 50 the dot is at 58, 42.
        chestMarks_[step++] = addTo(&button->item(), redDot({width - 2, height - 8}), 1);
    }
}

void DestroySixCountriesLayer::updateMoneyShow() {
    // The offsets are resolved anew on each call, so the same three dots serve whichever page is
    // on view.
    for (const auto& [step, mark] : chestMarks_) mark->setVisible(hasReadyChest(mapId(step)));
}

void DestroySixCountriesLayer::pageShown() {
    const bool difficult = difficulty() == Difficult;
    showPicture(title_, difficult ? "new_ui/battle/battle_til2.png" : "new_ui/battle/battle_til1.png");
    // The visible tab is the one that leads to the other difficulty.
    toOrdinary_->setVisible(difficult);
    toDifficult_->setVisible(!difficult);
    updateMoneyShow();
}

int DestroySixCountriesLayer::warAtHand() const {
    // Without a war fought in this difficulty, the page of the furthest open one is shown.
    const int lastFought = history->mapProgress->getCurWarId(difficulty());
    return lastFought > 0 ? lastFought : lastOpenWar();
}

int DestroySixCountriesLayer::lastOpenWar() const {
    return history->mapProgress->getNextWarId(difficulty());
}

void DestroySixCountriesLayer::markStage(const NetWarInfo& war, const Sprite& picture) {
    const Rect area = picture.boundingBox();
    // Every stage gets its star row, centred just above the lower edge of its picture; the effect
    // below is only for the war the map was opened for.
    picture.parent()->addChild(starRow({area.center().x, area.y + 2}, starsEarned(war.warId)));
    if (war.warId != pointedWar_) return;
    picture.parent()->addChild(screenEffect("icon_eff", "war_tx99", {area.center().x, area.top() + 33}));
}

void DestroySixCountriesLayer::showGKinfo(const NetWarInfo& war) {
    // There is no check for an earlier win as in the city conquest, so a stage can be opened
    // again.
    SceneHandler::getInstance()->addFuncLayer(NetLevelInfoLayer::create(war.warId, this));
}

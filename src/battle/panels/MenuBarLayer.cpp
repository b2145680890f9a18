/*
 * Builds the battle's button bar and answers its presses. init fills the row in mainMenu from left
 * to right, then gives sideMenu either the speed button, in an arena fight, or the tab that opens
 * and closes the row. The Auto button and the tab share history->autoBattle: the button sets it,
 * and a press on the tab clears it whether the row opens or closes. A press on the speed button
 * steps speedIndex_, saves it as a setting and applies it through updateState.
 */
#include "battle/panels/MenuBarLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/ChessFile.h"
#include "base/Format.h"
#include "battle/flow/Terms.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/BattleSpeed.h"
#include "battle/screen/MapView.h"
#include "data/ChessData.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "model/state/SettingFlags.h"
#include "model/wars/GuideTool.h"
#include "ui/battle/ModeRules.h"
#include "ui/battle/overlays/BattleWinConditionLayer.h"
#include "ui/campaign/GetStarLayer.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/hub/SysSetLayer.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

constexpr float kTabSlideSeconds = 0.5f;

/// The icon after each of the row's own is its disabled look.
struct BarIcons {
    enum : int {
        Settings = 1,
        Leave = 3,
        Conditions = 5,
        Stars = 7,
        EndTurn = 9,
        Auto = 11,
        Tab = 99,
        Speed = 100
    };
};

std::string barIcon(int icon) {
    return formatText("new_ui/icon_ui/icon2_%d.png", icon);
}

Button* barButton(int icon, Pressed pressed) {
    return pictureButton(barIcon(icon), {}, std::move(pressed), {.disabled = barIcon(icon + 1)});
}

float buttonWidth(const Button& button) {
    return button.item().contentSize().width;
}

void callBackBack() {
    SceneHandler::getInstance()->addFuncLayer(
        ShortcutFunctionLayer::create(BattleScreen::current(), ShortcutType::LeaveBattle));
}

void callBackCondition() {
    if (BattleScreen* battle = BattleScreen::current())
        SceneHandler::getInstance()->addFuncLayer(BattleWinConditionLayer::create(battle, false));
}

void callBackStars() {
    // The callback looks the battle up when it runs instead of holding a pointer, so it does
    // nothing if no battle is current by then.
    GetStarLayer::open(history->battleWarId, GetStarLayer::InBattle, [] {
        if (BattleScreen* battle = BattleScreen::current()) battle->SetHighLightArea();
    });
}

void callBackFinish() {
    if (BattleScreen* battle = BattleScreen::current()) battle->nextRound();
}

}  // namespace

MenuBarLayer* MenuBarLayer::create(Screen* screen) {
    return makeInit<MenuBarLayer>(screen);
}

bool MenuBarLayer::init(Screen* screen) {
    if (!VxLayer::init()) return false;
    screen_ = screen;
    speedIndex_ = battlespeed::chosen();
    mainMenu = addTo(this, Node::create());
    sideMenu = addTo(this, Node::create());

    addToRow(barButton(BarIcons::Settings, SysSetLayer::open));
    if (history->battleWarId != GuideTool::kFirstWar) addToRow(barButton(BarIcons::Leave, callBackBack));
    addToRow(barButton(BarIcons::Conditions, callBackCondition));
    if (ModeRules::current().star == ModeRules::SentStar::Earned)
        addToRow(barButton(BarIcons::Stars, callBackStars));
    addToRow(barButton(BarIcons::EndTurn, callBackFinish));
    // An arena fight has no tab, so tab_ stays null. Its speed button stands outside the row, and
    // SetMenuEnabled doesn't reach it.
    if (isArenaFight()) {
        sideMenu->addChild(speedButton());
    } else {
        if (!battlespeed::isFixed()) addToRow(speedButton());
        addToRow(barButton(BarIcons::Auto, [] { history->autoBattle = true; }));
        addTab();
    }

    // The first button is the measure for both menus, so the row must be filled before this. A
    // width of 60 puts both at (30, 34).
    const float half = buttonWidth(*row_.front()) / 2;
    for (Node* menu : {mainMenu, sideMenu}) menu->setPosition(half, half + 4);
    return true;
}

void MenuBarLayer::addToRow(Button* button) {
    if (!row_.empty()) button->setPositionX(row_.back()->position().x + buttonWidth(*row_.front()));
    row_.push_back(addTo(mainMenu, button));
}

// Judges the whole row by its first button and stops if that agrees, so the buttons must be
// switched together through here.
void MenuBarLayer::SetMenuEnabled(bool enabled) {
    if (enabled == getMenuEnabled()) return;
    for (Button* button : row_) button->setEnabled(enabled);
}

bool MenuBarLayer::getMenuEnabled() const {
    return row_.front()->isEnabled();
}

// The row stands half a button plus 4 above the edge; twice that is a whole button with 4 on
// either side. A width of 60 gives 2 * 34 = 68.
float MenuBarLayer::openHeight() const {
    return mainMenu->isVisible() ? 2 * mainMenu->position().y : 0;
}

bool MenuBarLayer::onTouchBegan(Touch&) {
    if (!isVisible()) return false;
    if (history->sceneMode == SceneModes::Story) {
        setVisible(false);
        screen_->setLayerVisible(true);
    } else if (history->sceneMode == SceneModes::Battle && mainMenu->isVisible()) {
        mainMenu->setVisible(false);
    } else {
        return false;
    }
    playSound(Button::kClick);
    return true;
}

// --- The tab

void MenuBarLayer::addTab() {
    tab_ = addTo(sideMenu, pictureButton(barIcon(BarIcons::Tab), {}, [this] { callBackMenu(); }));
    // Counts from sideMenu, which init shifts right by half a button: with a screen of 960 and
    // buttons of 60 this is 900, or 930 on the screen.
    tabHome_ = {static_cast<float>(mapview::screenSize().x) - buttonWidth(*tab_), 0};
    tab_->setPosition(tabHome_);
    tuckTabAwayLater();
}

void MenuBarLayer::tuckTabAwayLater() {
    constexpr float kSecondsOut = 5;
    const auto tuckAway = [this](float) {
        tab_->runAction(moveBy(kTabSlideSeconds, {buttonWidth(*tab_) / 2, 0}));
    };
    scheduleOnce("menuAction", tuckAway, kSecondsOut);
}

void MenuBarLayer::callBackMenu() {
    // A slide may still be running. The move to a fixed place brings the tab home from wherever it
    // stopped, which a relative move couldn't.
    tab_->stopAllActions();
    tab_->runAction(moveTo(kTabSlideSeconds, tabHome_));
    tuckTabAwayLater();
    mainMenu->setVisible(!mainMenu->isVisible());
    history->autoBattle = false;
}

// --- Speed

Button* MenuBarLayer::speedButton() {
    return speedButton_ = pictureButton(barIcon(BarIcons::Speed + speedIndex_), {},
                                        [this] { callBackSpeed(); }, {.grey = true});
}

void MenuBarLayer::callBackSpeed() {
    // Wraps around, so the index stays valid for kScales: with three scales, 2 is followed by 0.
    speedIndex_ = (speedIndex_ + 1) % static_cast<int>(battlespeed::kScales.size());
    const MenuItem& item = speedButton_->item();
    // The button is kept, so each of its three looks needs the new picture. The cast relies on all
    // three being sprites.
    for (Node* picture : {item.normal(), item.pressed(), item.disabled()})
        static_cast<Sprite*>(picture)->setTexture(
            getRespath(barIcon(BarIcons::Speed + speedIndex_).c_str(), 0, 1));
    history->settingFlags[SettingFlag::BattleSpeed] = static_cast<int8_t>(speedIndex_);
    saveSettingFlag();
    updateState();
}

void MenuBarLayer::updateState() {
    if (!battlespeed::isFixed())
        Director::instance().setTimeScale(battlespeed::kScales[static_cast<size_t>(speedIndex_)]);
}

/*
 * Runs the battle's screen: it holds the controller, steps it by the timer and keeps it back while
 * something on show still needs time or an answer. addNodes builds the panels, onAppend registers
 * the screen for current() and starts the controller, and onRemove takes both back in a set order.
 * Controls report through onMessage, dialogs through the callbacks near the end, and free
 * functions let other code reach the open battle without holding the screen.
 */
#include "battle/screen/BattleScreen.h"

#include "app/ChessViewTool.h"
#include "app/SceneDepths.h"
#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/canvas/Chess.h"
#include "app/canvas/Message.h"
#include "base/ChessFile.h"
#include "base/Format.h"
#include "battle/panels/ActionGainSprite.h"
#include "battle/panels/ActorInfoSprite.h"
#include "battle/panels/LabelSprite.h"
#include "battle/panels/LandInfoSprite.h"
#include "battle/panels/MenuBarLayer.h"
#include "battle/panels/SelectActionLayer.h"
#include "battle/rules/Aims.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleLayer.h"
#include "battle/screen/BattleRoundStart.h"
#include "battle/screen/CanvasButton.h"
#include "battle/screen/MapView.h"
#include "battle/screen/MiniMap.h"
#include "battle/story/TalkLayer.h"
#include "data/ChessData.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/Director.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "net/ThinkingAnalyTool.h"
#include "ui/DoneAbove.h"
#include "ui/battle/ModeRules.h"
#include "ui/battle/overlays/ActionLayer.h"
#include "ui/battle/overlays/SceneTitleLayer.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/kit/DialogParts.h"

namespace {

// onMessage expects a control's id + 1, so 91 and 131 are taken as well.
constexpr int kMiniMapButtonId = 90, kMiniMapId = 100, kBannerId = 130;

// Not looked up in the stack of screens: units ask for it where there is none.
BattleScreen* openBattleScreen = nullptr;

template <class Panel>
Panel* addHidden(engine::Node& layer, Panel* panel, int z) {
    // isWaiting goes by the visibility of several of these panels, so one that started visible
    // would stop the game.
    panel->setVisible(false);
    layer.addChild(panel, z);
    return panel;
}

engine::Skeleton* playedFrom(const std::string& file, const std::string& name, const std::string& movement) {
    engine::Skeleton::load(getRespath(file.c_str(), 0, 1));
    engine::Skeleton* const skeleton = engine::Skeleton::create(name);
    skeleton->play(movement);
    return skeleton;
}

}  // namespace

// --- Life

BattleScreen::BattleScreen() : Screen(ScreenIds::Battle), controler(this) {
    if (const auto marks = qmData->net_map_clear.find(history->battleWarId);
        marks != qmData->net_map_clear.end())
        for (const NetMapClear& mark : marks->second) {
            const std::string path = formatText("img/clear/%s.png", mark.clearImg);
            pictures_.clearImages[mark.clearImg].reset(QmImage::CreateByFileName(path.c_str(), 0));
        }
    history->miniMapShown = 1;
    // These flags live in history, which is there before the screen, so what they held until now
    // must not reach this battle.
    history->playerInputReady = history->autoBattle = history->autoBattleAll = false;
    addNodes();
}

BattleScreen::~BattleScreen() = default;

BattleScreen* BattleScreen::current() {
    return openBattleScreen;
}

void BattleScreen::addNodes() {
    BattleLayer* const layer = engine::makeInit<BattleLayer>();
    nodeLayer = layer;
    SceneHandler::getInstance()->addFuncLayer(layer);
    layer->addChild(actionMenu = SelectActionLayer::create(&controler), 1);
    layer->addChild(menuBar = MenuBarLayer::create(this), 2);
    menuBar->mainMenu->setVisible(false);
    menuBar->sideMenu->setVisible(false);
    unitPanel = addHidden(*layer, ActorInfoSprite::create(), 1);
    gainPanel = addHidden(*layer, ActionGainSprite::create(), 1);
    landPanel = addHidden(*layer, LandInfoSprite::create(), 1);
    tipBox = addHidden(*layer, LabelSprite::create(), 2);
    talkLayer = addHidden(*layer, TalkLayer::create(), 3);

    weatherEffect_ =
        addHidden(*layer, playedFrom("special_effect/weather.ExportJson", "weather", "weather1"), 0);
    weatherEffect_->setPosition(screenMiddle());

    // Counted in real time, because BattleLayer speeds up the director's time and the seconds
    // would otherwise pass too fast.
    const auto countSecond = [](float) { ThinkingAnalyTool::getInstance()->updateTime(); };
    layer->schedule("ThinkingAnalyToolTime", countSecond, 1, engine::Clock::Real);
}

void BattleScreen::onAppend() {
    // Registered before onInit, so that whoever asks for current() during the start finds the
    // screen.
    openBattleScreen = this;
    controler.onInit();
}

void BattleScreen::onRemove() {
    // First, so that the buffs which the clean-up ends play no effects.
    if (openBattleScreen == this) openBattleScreen = nullptr;
    resetWindow();
    controler.cleanUp();
    history->clearSceneData();
    // The flag is static and outlasts the screen; without this the next battle would begin with it
    // still set.
    BattleControler::auto_run = 0;
    controler.onDestroy();
    // The title bar hangs in the action layer, so removing nodeLayer would leave it behind.
    if (titleBar) titleBar->removeFromParent();
    nodeLayer->removeFromParent();
    ChessStopMp3();
}

void BattleScreen::initControl() {
    appendControl(miniMap = new MiniMap(kMiniMapId));
    const QmImage* const tab = pictures_.miniMapTab.get();
    // The tab stands left of the mini map and overlaps it by one pixel: with the map at x 300, a
    // tab 20 wide covers 281 to 300.
    const DRect place = tab ? DRect{miniMap->x + 1 - tab->width, 0, tab->width, tab->height} : DRect{};
    appendControl(miniMapButton_ = new CanvasButton(&place, nullptr, kMiniMapButtonId, tab));
    miniMapButton_->setDrawButtonRect(false);

    titleBar = SceneTitleLayer::create();
    if (ActionLayer* layer = SceneHandler::getInstance()->getActionLayer(); layer && titleBar)
        layer->addChild(titleBar.get());
    menuBar->sideMenu->setVisible(true);
    menuBar->updateState();
    // Stored as actorId + 1, so look-ups in enemyIds_ must add the 1 too.
    for (const HistoryActor* enemy : history->enemyList) enemyIds_.insert(enemy->actorId + 1);
}

void BattleScreen::resetWindow() {
    ChessViewTool::getInstance()->setScreenDefaultSize();
    history->battleWindowState = 0;
}

// --- The timer

bool BattleScreen::isWaiting() const {
    // One of these is enough to keep handleTimer from stepping the controller, unless the battle
    // is over. For the highlight, frame 0 already counts; only a negative frame means none.
    return highlightFrame >= 0 || roundBanner_ || modalLayer || choiceBox || buffEffect ||
           gainPanel->isVisible() || tipBox->isVisible() || talkLayer->isVisible();
}

void BattleScreen::handleTimer() {
    // The base class gets its step before the waiting is tested, so it runs on while the
    // controller stands still.
    Screen::handleTimer();
    // A battle that is lost or left waits for nothing: nobody may be there to close it.
    const bool isOver = isDecided(controler.state) && controler.state != ControlerState::Victory;
    if (!isOver && isWaiting()) return;
    const bool playerLeads = history->actionSide == Sides::Own && !BattleControler::auto_run;
    // Set only in steps that do not wait, so this leaves the menu as it was while something is on
    // show.
    menuBar->SetMenuEnabled(playerLeads && history->playerInputReady);
    controler.Ontimer();
}

// --- Controls

void BattleScreen::onMessage(Message* message) {
    if (message->id == kMiniMapButtonId + 1) toggleMiniMap();
    // The banner repeats its message at each step until it is removed; the test of roundBanner_
    // drops any that come late.
    if (message->id == kBannerId + 1 && roundBanner_) {
        // The pointer is cleared before the removal begins, so code that runs during it no longer
        // finds the banner. A banner that showRoundBanner replaces does not set bannerHasGone_.
        removeControl(std::exchange(roundBanner_, nullptr));
        bannerHasGone_ = true;
    }
    if (message->id == Message::kAnsweredYes) getChess()->askAnswer = 1;
}

void BattleScreen::showRoundBanner(int kind) {
    if (roundBanner_) removeControl(std::exchange(roundBanner_, nullptr));
    // When time runs out the count passes the last round, and only the result follows.
    if (history->GetCurRound() > history->GetMaxRound()) return;
    appendControl(roundBanner_ = new BattleRoundStart(kind, kBannerId));
}

void BattleScreen::toggleMiniMap() {
    if (miniMap) miniMap->changeState();
}

void BattleScreen::setMiniMapVisible(bool visible) {
    // initControl makes the button together with the map, so the test of the map covers both.
    if (miniMap) miniMap->active = miniMapButton_->active = visible;
}

bool BattleScreen::covers(DPoint cell) const {
    return (roundBanner_ && roundBanner_->covers(cell)) || (miniMap && miniMap->covers(cell));
}

// --- What shows over the map

void BattleScreen::SetHighLightArea() {
    const auto [isOn, x1, y1, x2, y2] = history->highlightArea;
    if (isOn && highlightFrame < 0 && history->sceneMode == SceneModes::Battle) highlight({x1, y1, x2, y2});
}

void BattleScreen::highlight(const CellRect& cells, HistoryActor* unit) {
    highlighted_ = cells;
    // From here isWaiting holds the controller until highlightFrame is negative again, which is
    // also when SetHighLightArea may start another.
    highlightFrame = 0;
    CheckPos(cells.x1, cells.y1);
    CheckPos(cells.x2, cells.y2);
    if (unit) showUnitPanel(unit, {cells.x1, cells.y1});
}

void BattleScreen::showUnitPanel(HistoryActor* unit, DPoint cell) {
    unitPanel->updateSprite(unit, qmData->map_terrain.row(history->terrainAt(cell.x, cell.y)));
}

void showBuffChange(HistoryActor& unit, int buffId) {
    if (BattleScreen* screen = BattleScreen::current()) screen->addArmBuff(&unit, buffId);
}

// Plays the effect of a buff that has just begun or ended. The record's changeMark tells which,
// and goes back to kUnchanged when the effect is over. Without a unit, a row or a fresh mark
// nothing happens.
void BattleScreen::addArmBuff(HistoryActor* unit, int buffId) {
    constexpr int kFirstBuffSound = 100, kBuffEndSound = 132;
    const BuffElem* const row = qmData->net_buff.row(buffId);
    if (!unit || !row) return;
    const int change = valueAt(unit->buffs, buffId).changeMark;
    if (change != ActorBuff::kBegun && change != ActorBuff::kEnded) return;
    playSound(change == ActorBuff::kBegun ? kFirstBuffSound + row->sound : kBuffEndSound);
    CheckPosActor(unit);

    const std::string& name = change == ActorBuff::kBegun ? row->animation1 : row->animation2;
    engine::Skeleton* const effect = playedFrom(formatText("buff_effect/%s.ExportJson", name), name, name);
    effect->setPosition(mapview::middleInScene(standingCell(*unit)));
    // A hidden unit's effect still plays, unseen, because its end handler has to clear the mark.
    effect->setVisible(unit->hidden != 1);
    // The handler keeps a bare pointer to the unit, so the unit has to live until the effect ends.
    effect->onMovement = [this, unit, buffId](engine::Skeleton* played, engine::MovementEvent event,
                                              const auto&) {
        if (event == engine::MovementEvent::Start) return;
        played->removeFromParent();
        // The record may have gone meanwhile.
        if (const auto buff = unit->buffs.find(buffId); buff != unit->buffs.end())
            buff->second.changeMark = ActorBuff::kUnchanged;
        unit->updateBuffDisplay(nodeLayer);
        if (unitPanel->isVisible() && unitPanel->unit() == unit) unitPanel->updateBuff(unit);
    };
    nodeLayer->addChild(effect);
    buffEffect = effect;
}

void BattleScreen::updateNotice(const std::string& text) {
    LabelSprite* box = tipBox;
    int style = LabelSprite::kRibbon;
    if (modalLayer) {  // a list that has opened again covers the battle's own box
        box = addTo(modalLayer.get(), LabelSprite::create(), 1);
        style = LabelSprite::kDarkBar;
    }
    // It answers the player, who reads no faster in a quick battle.
    box->updateSprite(text, style, 0.8f, engine::Clock::Real);
    playSound(kRefuseSound);
}

void tellInBattle(const std::string& text) {
    // With no battle open the text is dropped. Otherwise the visible box makes isWaiting hold a
    // running battle until it is gone.
    if (BattleScreen* const screen = BattleScreen::current())
        screen->tipBox->updateSprite(text, LabelSprite::kParagraph, 0);
}

bool battleTells() {
    const BattleScreen* const screen = BattleScreen::current();
    return screen && (screen->tipBox->isVisible() || screen->talkLayer->isVisible());
}

// Gives nothing when no battle is open, 0 when the player has no choice to make now, and otherwise
// the number of the state, with 100 added under a dialog. A state numbered 5 gives 5 or 105, so
// state numbers have to stay below 100 to be told apart.
std::optional<int> choiceInBattle() {
    const BattleScreen* const screen = BattleScreen::current();
    if (!screen) return {};
    const ControlerState state = screen->controler.state;
    const bool isReady = state == ControlerState::ChooseUnit ? history->playerInputReady : isChoosing(state);
    if (!isReady || history->actionSide != Sides::Own || BattleControler::auto_run) return 0;
    constexpr int kFromDialog = 100;
    return static_cast<int>(state) + (screen->modalLayer ? kFromDialog : 0);
}

std::optional<engine::Rect> showBattleCell(DPoint cell) {
    BattleScreen* const screen = BattleScreen::current();
    if (!screen) return {};
    screen->menuBar->mainMenu->setVisible(false);
    CheckPos(cell.x, cell.y);
    // Taken after CheckPos, so that the rectangle fits the map as that call leaves it.
    const engine::Vec2 middle = mapview::middleInScene(cell);
    constexpr float kSize = mapview::kCell;
    return engine::Rect{middle.x - kSize / 2, middle.y - kSize / 2, kSize, kSize};
}

void BattleScreen::updateWeather() {
    // Weather 0 plays nothing new; the last animation is hidden, not stopped.
    if (history->curWeather != 0) weatherEffect_->play(formatText("weather%d", history->curWeather));
    weatherEffect_->setVisible(history->curWeather != 0);
}

void BattleScreen::updateWeatherScale(float factor) {
    weatherEffect_->setSpeed(factor);
}

// --- Dialogs

void BattleScreen::nextRound() {
    engine::Scene* const scene = engine::Director::instance().scene();
    // An open dialog keeps a second question away. The turn does not end here, but in RunFunction,
    // which acts on the answer.
    if (!scene || modalLayer) return;
    engine::Node* const question = ShortcutFunctionLayer::create(this, ShortcutType::EndTurn);
    scene->addChild(question, SceneDepths::Dialogs);
    modalLayer = question;
}

void BattleScreen::RunFunction(int answer) {
    // The dialog is let go whatever the answer, or isWaiting would go on holding the game. Only an
    // answer other than 0 moves on to RoundStartFriend, and only if the battle has not been
    // decided meanwhile.
    modalLayer = nullptr;
    landInfoRequest_ = false;
    landPanel->setVisible(false);
    if (answer != 0 && !isDecided(controler.state)) controler.RoundStartFriend();
}

void BattleScreen::updateRTDate(int answer) {
    // A battle already decided keeps its result, so leaving after a victory cannot turn it into a
    // defeat.
    if (answer != 1 || isDecided(controler.state)) return;
    controler.state = ModeRules::current().leavingLoses ? ControlerState::Defeat : ControlerState::Abandoned;
    resetWindow();
    ChessStopMp3();
}

void BattleScreen::ChildCloseLayer(int) {
    modalLayer = nullptr;
}

void BattleScreen::showActorInfo() {
    if (!history->curActor) return;
    // The shield goes on before the page opens and has to stay until ResetBattleScreenState
    // removes it; without that call the battle would get no more steps.
    AddBattleScreenShield();
    SceneHandler::getInstance()->addFuncLayer(
        ActorInfoLayer::create(history->curActor, HeroPageMode::Battle, this));
}

void BattleScreen::ResetBattleScreenState() {
    menuBar->updateState();
    removeShield();
}

/// An empty screen on top takes the timer and the touches away from this one.
void BattleScreen::AddBattleScreenShield() {
    // Removing first keeps shields from piling up, so a single removeShield is enough to give the
    // battle back its steps.
    removeShield();
    getChess()->appendScreen(new Screen(ScreenIds::Shield));
}

void BattleScreen::removeShield() {
    if (Screen* shield = getChess()->getScreenByID(ScreenIds::Shield)) getChess()->removeScreen(shield, 1);
}

/*
 * Runs the story's script tick by tick and draws its background and texts. Unless an overlay is
 * open, handleTimer counts down the waiting states and then advances the script through runStory,
 * runCamp or handleActorMove; tell, startWalk and setMenuVisible set the state that decides which
 * of them comes next. The waiting states share counter_, so a new wait overwrites the old one.
 * When the script ends, runStory goes to the camp if one was asked for outside a battle mode, or
 * else opens the battle and removes the screen.
 */
#include "battle/story/RedeScreen.h"

#include <algorithm>

#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"
#include "app/canvas/Chess.h"
#include "app/canvas/Message.h"
#include "base/Format.h"
#include "base/canvas/DBufferGraphics.h"
#include "battle/screen/MapView.h"
#include "battle/story/RedeLayer.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"
#include "model/wars/CurrentWar.h"
#include "ui/DoneAbove.h"
#include "ui/battle/overlays/ActionLayer.h"
#include "ui/battle/overlays/BattleTitleLayer.h"
#include "ui/kit/DialogParts.h"

namespace {

// Not looked up in the stack of screens: commands ask for it where there is none.
RedeScreen* openStoryScreen = nullptr;

enum StoryPace { kAtOnce, kEveryFrame, kEverySecondFrame };

int storyPace() {
    return history->settingFlags[SettingFlag::WalkingPace];
}

/// Columns and rows to its goal. Signed, so that a goal beyond the map's corner is reached too.
DPoint wayLeft(const HistoryActor& unit) {
    return {static_cast<int16_t>(unit.aiPointX - unit.cell_x),
            static_cast<int16_t>(unit.aiPointY - unit.cell_y)};
}

int16_t facingAlong(DPoint way) {
    // A tie counts as sideways, and so does an empty way, which gives 3.
    if (std::abs(way.x) >= std::abs(way.y)) return way.x > 0 ? 1 : 3;
    return way.y > 0 ? 2 : 0;
}

/// Straight on as far as that helps; the turn takes a step of its own.
void takeStoryStep(HistoryActor& unit) {
    unit.anim_state = unit.anim_state == 1 ? 2 : 1;
    const DPoint way = wayLeft(unit);
    const bool sideways = unit.direction % 2 != 0;
    // From (5, 5) to (7, 4), facing 1: two calls bring x to 7, the third only turns the unit to 0,
    // and the fourth steps to row 4.
    if (const int ahead = sideways ? way.x : way.y; ahead != 0) {
        uint16_t& place = sideways ? unit.cell_x : unit.cell_y;
        // The cell is unsigned and may wrap: a step from 0 towards −1 stores 65535, and wayLeft
        // cuts −1 − 65535 to 16 bits, which is 0, so the unit has arrived.
        place = static_cast<uint16_t>(place + (ahead > 0 ? 1 : -1));
    } else if (way != DPoint{}) {
        unit.direction = facingAlong(way);
    }
}

void drawCentred(DBufferGraphics& canvas, const std::string& text, int y) {
    canvas.drawString(text.c_str(), (mapview::screenSize().x - canvas.getStringWidth(text.c_str())) / 2, y,
                      0);
}

}  // namespace

// --- Life

RedeScreen::RedeScreen() : Screen(ScreenIds::Story), campMenu_(RedeMenuLayer::create()) {
    if (!currentScenes().empty()) scripts.LoadRFileName(valueAt(currentScenes(), 0));
    history->sceneMode = SceneModes::Story;
    history->choiceResult = 0;
    history->backgroundImage.reset();

    RedeLayer* const layer = engine::makeInit<RedeLayer>();
    nodeLayer = layer;
    SceneHandler::getInstance()->addFuncLayer(layer);
    layer->addChild(campMenu_);
    campMenu_->setLayerVisible(RedeMenuLayer::kNone);
}

RedeScreen* RedeScreen::current() {
    return openStoryScreen;
}

void leaveStoryCamp() {
    // ArmySent has no case of its own in handleTimer, so it falls to runStory and the script goes
    // on.
    if (openStoryScreen) openStoryScreen->state = StoryState::ArmySent;
}

void RedeScreen::onAppend() {
    openStoryScreen = this;
}

void RedeScreen::onRemove() {
    // Another story screen may have taken the place already, and must keep it.
    if (openStoryScreen == this) openStoryScreen = nullptr;
    history->clearSceneData();
    history->storyActors.clear();
    history->freeMoveMode = 0;
    history->battleWindowState = 0;
    for (engine::Node* node : {nodeLayer.get(), modalLayer.get(), title_ ? title_->parent() : nullptr})
        if (node) node->removeFromParent();
}

// --- The timer

void RedeScreen::handleTimer() {
    Screen::handleTimer();
    if (modalLayer || choiceBox) return;
    // A tap sets the counter to 0, so this step takes it to −1; a test for exactly 0 would miss
    // that. The script goes on within the same tick.
    if (state == StoryState::Telling && --counter_ <= 0) state = StoryState::Running;

    switch (state) {
        case StoryState::Telling:
        case StoryState::Walking:
            break;
        case StoryState::CampOpening:
            if (--counter_ == 0) state = StoryState::Camp;
            break;
        case StoryState::Camp:
            runCamp();
            break;
        default:
            runStory();
    }
    // Stands after the switch because runStory may just have started a walk, whose first step is
    // then taken in this tick.
    if (state == StoryState::Walking) handleActorMove();
}

void RedeScreen::runStory() {
    if (scripts.RunRScript(this) != 0) return;
    if (campRequested_ && history->BattleMode == BattleModes::None) {
        releaseSelected();
        state = StoryState::Camp;
        return campMenu_->setLayerVisible(RedeMenuLayer::kBoth);
    }
    history->sceneMode = SceneModes::Battle;
    openScene();
    getChess()->removeScreen(this, 0);
}

// --- The camp

void RedeScreen::setMenuVisible(bool visible) {
    // Outlasts the state, so that runStory can tell at the script's end whether the camp or the
    // battle follows.
    campRequested_ = visible;
    state = visible ? StoryState::CampOpening : StoryState::Running;
    if (!visible) return campMenu_->setLayerVisible(RedeMenuLayer::kNone);
    // Ten ticks of CampOpening leave the counter at 0, which is what lets runCamp run its section.
    counter_ = 10;
    campMenu_->setLayerVisible(history->freeMoveMode != 0 ? RedeMenuLayer::kSecond : RedeMenuLayer::kBoth);
}

bool RedeScreen::GetMenuVisible() const {
    return campMenu_->secondMenu->isVisible();
}

void RedeScreen::runCamp() {
    campMenu_->secondMenu->setVisible(true);
    if (counter_ != 0 || scripts.RunRScript(this) != 0) return;
    releaseSelected();
    // Keeps later ticks from running the section again. If its last command opened the camp anew,
    // the counter already holds that opening's ten ticks and must stay.
    if (state != StoryState::CampOpening) counter_ = 1;
}

// --- Units

void RedeScreen::select(HistoryActor* unit) {
    selected_ = unit;
    // The facing from before the script turns the unit; releaseSelected puts it back.
    if (unit) selectedFacing_ = unit->direction;
}

void RedeScreen::releaseSelected() {
    if (selected_) std::exchange(selected_, nullptr)->direction = selectedFacing_;
}

void RedeScreen::startWalk(HistoryActor& unit, DPoint cell, int arrivalFacing) {
    unit.aiPointX = static_cast<int16_t>(cell.x);
    unit.aiPointY = static_cast<int16_t>(cell.y);
    unit.aiMode = static_cast<int16_t>(arrivalFacing);  // which has no other use in a story
    unit.direction = facingAlong(wayLeft(unit));
    if (unit.anim_state == 0) unit.anim_state = 1;
    // Listed once even when sent elsewhere on its way, or it would take two steps a frame. The
    // list holds plain pointers, so an actor must stay where it is in memory until it arrives.
    if (std::ranges::find(walkers_, &unit) == walkers_.end()) walkers_.push_back(&unit);
    state = StoryState::Walking;
}

void RedeScreen::handleActorMove() {
    // Starts the walks that follow in the script.
    while (scripts.RunRScript(this) != 0) continue;
    if (storyPace() == kEverySecondFrame && count % 2 != 0) return;

    // The list is emptied first and the loop runs over the old one, so units still on their way
    // can be put back without disturbing it.
    for (HistoryActor* const unit : std::exchange(walkers_, {})) {
        // With the place already at the goal, the step below finds no way left and the unit
        // arrives in this frame.
        if (storyPace() == kAtOnce) {
            unit->cell_x = static_cast<uint16_t>(unit->aiPointX);
            unit->cell_y = static_cast<uint16_t>(unit->aiPointY);
        }
        takeStoryStep(*unit);
        if (wayLeft(*unit) != DPoint{}) {
            walkers_.push_back(unit);
            continue;
        }
        if (unit->aiMode >= 0) unit->direction = unit->aiMode;
        unit->anim_state = 0;
    }
    if (walkers_.empty()) state = StoryState::Running;
}

// --- Texts

void RedeScreen::SetScreenName(const std::string& name) {
    if (title_) return title_->setText(name);
    ActionLayer* const layer = SceneHandler::getInstance()->getActionLayer();
    if (!layer) return;
    const auto [width, height] = ChessViewTool::getInstance()->getFullSize();
    const engine::Vec2 top{std::floor(width / 2), std::floor(height)};
    engine::Sprite* const plate =
        addTo(layer, sharedPicture("new_ui/img_global/r_bg1.png", top, Anchors::Top));
    title_ = addTo(plate, textAt(middleOf(*plate), name, {.size = 20}));
}

void RedeScreen::tell(const std::string& text, bool keep, bool newLine, int frames) {
    // Once a second line is begun, the next text clears both, even if it asks to be joined to
    // them.
    if (!keep || infoLines_.size() >= 2) infoLines_.clear();
    if (newLine || infoLines_.empty()) infoLines_.emplace_back();
    infoLines_.back() += text;
    state = StoryState::Telling;
    counter_ = frames;
}

void RedeScreen::onPaint(DBufferGraphics* canvas) {
    if (!engine::Director::instance().isPaintedStep()) return;
    canvas->setColor_RGB(0);
    // Black goes first, so that nothing of the last frame shows around or without a background;
    // the texts come last, on top of all.
    canvas->fillRect(0, 0, canvas->width, canvas->height);
    canvas->drawImage(history->backgroundImage.get(), 0, 0, DBufferGraphics::kPlain);
    Screen::onPaint(canvas);

    canvas->setColor_RGB(0xFFFFFF);
    if (!chapterName.empty()) paintChapter(*canvas);
    if (state == StoryState::Telling) paintInfoLines(*canvas);
    canvas->resetFont();
}

void RedeScreen::paintChapter(DBufferGraphics& canvas) const {
    const int middle = mapview::screenSize().y / 2;
    canvas.setFont(14);
    drawCentred(canvas, formatText(LL("didzhang"), int64_t{chapterNumber} + 1),
                middle - canvas.getCurrFontHeight());
    drawCentred(canvas, chapterName, middle);
}

void RedeScreen::paintInfoLines(DBufferGraphics& canvas) const {
    constexpr int kBand = 76, kLine = 26, kMargin = 8;
    const auto [width, height] = mapview::screenSize();
    canvas.fillTransRect_Black(0, height - kBand, canvas.width, kBand);
    canvas.setFont(18);
    // Centres the lines in the band: one starts 51 above the bottom edge, (76 + 26) / 2, and two
    // start 64 above it.
    int y = height - (kBand + kLine * static_cast<int>(infoLines_.size())) / 2;
    for (const std::string& line : infoLines_) drawCentred(canvas, line, std::exchange(y, y + kLine));
    if (const QmImage* const mark = tapMark_.get())
        canvas.drawImage(mark, width - mark->width - kMargin, height - mark->height - kMargin,
                         DBufferGraphics::kKeyed);
}

// --- Input

int RedeScreen::pointerClicked(int x, int y) {
    // Only a tap that the base class leaves unused ends the text, and the change of state waits
    // for the next tick.
    if (!Screen::pointerClicked(x, y) && state == StoryState::Telling) counter_ = 0;
    return 1;
}

void RedeScreen::onMessage(Message* message) {
    if (message->id == Message::kAnsweredYes) getChess()->askAnswer = 1;
}

void RedeScreen::setLayerVisible(bool visible) {
    if (nodeLayer) nodeLayer->setVisible(visible);
}

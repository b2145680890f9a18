/*
 * Puts a bar at the top of the battle in one of three forms, which init picks once by the mode's
 * heading. Each form creates round_, the label that UpdateRound rewrites later. The stronghold
 * form also runs a one-second timer that acts when the server's time is up. The title form slides
 * out of view and back, with its progress, direction and resting state kept in ticks_, hidesNext_
 * and touchable_.
 */
#include "ui/battle/overlays/SceneTitleLayer.h"

#include <algorithm>
#include <cmath>

#include "app/ChessViewTool.h"
#include "app/SceneDepths.h"
#include "base/Format.h"
#include "battle/screen/BattleScreen.h"
#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "ui/battle/ModeRules.h"
#include "ui/battle/Opponent.h"
#include "ui/citywar/CityData.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

constexpr float kBarTextSize = 16;
constexpr int kSlideSteps = 41;
constexpr const char *kSlideTimer = "updateTitleX", *kCountdownTimer = "ScheduleReduceTime";

std::string roundText() {
    const int last = history->GetMaxRound();  // the count passes it when time runs out
    return formatText("%d/%d", std::min(history->GetCurRound(), last), last);
}

Vec2 topOfScreen(float down) {
    return {screenMiddle().x, fullSize().height - down};
}

}  // namespace

SceneTitleLayer* SceneTitleLayer::create() {
    return makeInit<SceneTitleLayer>();
}

bool SceneTitleLayer::init() {
    if (!VxLayer::init()) return false;
    switch (ModeRules::current().heading) {
        case ModeRules::Heading::Title:
            addSlidingTitle();
            break;
        case ModeRules::Heading::Duel:
            addDuelBar();
            break;
        case ModeRules::Heading::Stronghold:
            addCityWarBar();
    }
    return true;
}

// Runs for each kind of bar, and undoes the RemainWarId that addCityWarBar sets.
void SceneTitleLayer::onExit() {
    CityData::getInstance()->RemainWarId = 0;
    VxLayer::onExit();
}

void SceneTitleLayer::UpdateRound() {
    // A battle that hasn't counted a round yet is moved to round 1 here, so this call can change
    // the history and not just the label.
    if (history->GetCurRound() <= 0) history->SetCurRound(1, 0);
    round_->setText(roundText());
}

void SceneTitleLayer::addDuelBar() {
    bar_ = addTo(this, sharedPicture("new_ui/daily/stalker_namebg1.png", topOfScreen(0), Anchors::Top));
    const float width = bar_->contentSize().width, y = middleOf(*bar_).y + 4;
    bar_->addChild(textAt({100, y}, history->playerInfo->Name,
                          {kBarTextSize, Colors::Green, Anchors::Right, {}, {0, 102, 0}}));
    round_ = addTo(bar_, textAt({width / 2, y}, roundText(),
                                {kBarTextSize, Colors::Yellow, Anchors::Middle, {}, {173, 122, 29}}));
    bar_->addChild(textAt({width - 100, y}, opponentName(),
                          {kBarTextSize, Colors::Cyan, Anchors::Left, {}, {0, 102, 102}}));
}

// --- At a stronghold

void SceneTitleLayer::addCityWarBar() {
    bar_ = addTo(this, sharedPicture("img_ui/city/war_jz_bg1.png", topOfScreen(5), Anchors::Top));
    Node* const line = addTo(bar_, Node::create());
    float width = 0;
    // Places a text at the end of the line and moves the end on by its width and the gap: a name
    // 60 wide at 0 puts the next text at 68.
    const auto append = [&](const std::string& text, Color color, float gap) {
        Label* const label =
            addTo(line, textAt({width, 0}, text, {kBarTextSize, color, Anchors::Left, {}, Colors::Black}));
        width += label->contentSize().width + gap;
        return label;
    };
    append(opponentName(), Colors::Yellow, 8);
    append(LL("huihe"), Colors::Green, 0);
    // Placeholders reserve the width. The real round and time are written after the line is
    // centred, and nothing is laid out again when they change.
    round_ = append("00/00", Colors::White, 8);
    append(LL("remaintime"), Colors::Green, 0);
    time_ = append("00:00", Colors::White, 0);
    line->setPosition(middleOf(*bar_) - Vec2{width / 2, 0});

    UpdateRound();
    updateTime();
    CityData::getInstance()->RemainWarId = history->battleWarId;
    // The server's time doesn't care how fast the battle is played.
    schedule(
        kCountdownTimer, [this](float) { countSecond(); }, 1, Clock::Real);
}

void SceneTitleLayer::updateTime() {
    time_->setText(CityData::getInstance()->getTimeText());
}

void SceneTitleLayer::countSecond() {
    CityData& city = *CityData::getInstance();
    updateTime();

    BattleScreen* const battle = BattleScreen::current();
    // Once the battle is gone, decided or showing its result, the countdown must not end it a
    // second time. The label was already refreshed above.
    if (!battle || isDecided(battle->controler.state) || history->sceneMode == SceneModes::Result)
        return unschedule(kCountdownTimer);
    if (city.RemainTime.secondsLeft() > kLastSeconds) return;

    // Stopped first, so that the steps below run once and not again each second.
    unschedule(kCountdownTimer);
    if (Node* const overlay = battle->modalLayer.get()) overlay->removeFromParent();
    battle->updateRTDate(1);
    PopLayer* const notice = PopLayer::create(PopType::CityNotice, nullptr);
    notice->setTitle(LL("citywartimeout"));
    // The notice hangs on the scene, so it stays when this layer is removed.
    Director::instance().scene()->addChild(notice, SceneDepths::Toasts);
}

// --- The sliding title

void SceneTitleLayer::addSlidingTitle() {
    constexpr float kSecondsAtFirst = 8;
    bar_ = addTo(this, sharedPicture("new_ui/battle/ls_box.png", {}, Anchors::TopLeft));
    title_ = addTo(bar_, Node::create());
    const auto add = [](Node* parent, const std::string& text) {
        return addTo(parent, textAt({}, text, {.size = kBarTextSize, .anchor = Anchors::Left}));
    };
    const auto widthOf = [](const Node* node) { return std::floor(node->contentSize().width); };
    Label *const name = add(title_, history->sceneTitle), *const word = add(title_, LL("huihe"));
    round_ = add(bar_, roundText());

    const float y = std::floor(middleOf(*bar_).y);
    // The bar's width beyond its three texts. Shifting the bar left by it, less 50, hides the
    // unused part past the screen's edge and puts the name at x = 10, whatever the picture's
    // width.
    const float spare = widthOf(bar_) - widthOf(name) - widthOf(word) - widthOf(round_);
    bar_->setPosition({50 - spare, ChessViewTool::getInstance()->getScreenSize().height - 4});
    name->setPosition({spare - 40, y});
    word->setPosition({spare + widthOf(name) - 28, y});
    round_->setPosition({widthOf(bar_) - widthOf(round_) - 30, y});

    // With a name 80 wide and a word 23 wide the step is 120 / 40 = 3, so 41 steps move the bar by
    // 123. The round starts at x = 20 + 80 + 23 = 123 and thus comes to rest at the left edge.
    step_ = (widthOf(name) + widthOf(word) + 17) / 40;
    touchable_ = true;
    slide(kSecondsAtFirst);
}

/// Replaces a slide that was yet to start.
void SceneTitleLayer::slide(float delay) {
    // The timer's count and the test in updateTitleX share kSlideSteps; if they differed, the
    // slide would not end in the resting state.
    scheduleTimes(
        kSlideTimer, [this](float) { updateTitleX(); }, kSlideSteps, 0, delay);
}

// One step of a slide. The last one makes the bar touchable, resets the counter and turns the
// direction round. A title that has just come out is sent back after five seconds, while a hidden
// one waits for a touch.
void SceneTitleLayer::updateTitleX() {
    constexpr float kSecondsAfterTouch = 5;
    bar_->setPosition(bar_->position() + Vec2{hidesNext_ ? -step_ : step_, 0});
    touchable_ = ++ticks_ == kSlideSteps;
    // Must come before hidesNext_ flips, as it asks which way the finished slide went. The first
    // step back makes the title visible again.
    title_->setVisible(!touchable_ || !hidesNext_);  // its last letter would stay in sight
    if (!touchable_) return;
    ticks_ = 0;
    hidesNext_ = !hidesNext_;
    if (hidesNext_) slide(kSecondsAfterTouch);
}

bool SceneTitleLayer::onTouchBegan(Touch& touch) {
    if (!touchable_ || !bar_->content().contains(touch.locationIn(*bar_))) return false;
    // Cleared at once, not at the first step, so a second touch can't restart the slide. The two
    // other bars leave touchable_ false and let touches through.
    touchable_ = false;
    slide(0);
    return true;
}

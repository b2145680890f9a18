/*
 * Leads the player through a fixed table of taps: the scene lies under a shade with one hole, and
 * touches pass only there. updateGuide moves on to the next step and showStep places hole and
 * hand. A tap on the mark closes the hole and reaches the screen below. After that the screen
 * calls updateGuide, or watch does for GoOn steps; watch also repeats a step that led nowhere.
 * nextStep_ counts the steps begun, so the current one is kGuideSteps[nextStep_ - 1].
 */
#include "ui/hub/GuideLayer.h"

#include <algorithm>

#include "app/SceneDepths.h"
#include "data/TextLookup.h"
#include "engine/draw/Shapes.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"
#include "model/unit/Sides.h"
#include "model/wars/GuideTool.h"
#include "net/screens/NetPromptTool.h"
#include "ui/DoneAbove.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/overlays/GlobalPrompt.h"
#include "ui/kit/overlays/LoadingLayer.h"
#include "ui/kit/overlays/TouchSetLayer.h"
#include "ui/kit/overlays/WaitingLayer.h"

using namespace engine;

namespace {

constexpr GuideRect kGuideSteps[] = {
    // A mail and its goods
    {{315, 38, 92, 76}},
    {{217.5f, 262, 275, 82}},
    {{300, 24, 110, 36}},
    {{469, 349, 52, 52}},
    // Two items for the first hero
    {{638, 5, 64, 64}, GuideRect::Right},
    {{569, 5, 62, 64}, GuideRect::Right},
    {{90, 207, 106, 106}},
    {{365, 132, 66, 66}},
    {{390, 32, 110, 36}},
    {{456, 132, 66, 66}},
    {{390, 32, 110, 36}},
    {{624, 338, 52, 52}},
    {{624, 338, 52, 52}},
    // Into the campaign
    {{270, 165, 158, 150}},
    {{56, 121, 118, 78}, GuideRect::MiddleUp},
    {{552, 26, 66, 66}},
    {{539, 25, 80, 80}},
    {{105, 50, 500, 300}, GuideRect::Middle, GuideRect::Stay},
    // Two rounds of a battle
    {{240, 176, 48, 48}, GuideRect::Top, GuideRect::GoOn, DPoint{5, 12}},
    {{528, 176, 48, 48}, GuideRect::Top, GuideRect::GoOn, DPoint{11, 12}},
    {{576, 128, 48, 48}, GuideRect::Top, GuideRect::Wait, DPoint{12, 13}},
    {{380, 121, 80, 36}},
    {{528, 176, 48, 48}, GuideRect::Top, GuideRect::GoOn, DPoint{11, 12}},
    {{576, 224, 48, 48}, GuideRect::Top, GuideRect::GoOn, DPoint{12, 11}},
    {{637, 216, 58, 58}, GuideRect::TopRight, GuideRect::GoOn},
    {{76, 221, 114, 112}, GuideRect::Middle, GuideRect::GoOn},
    {{576, 176, 48, 48}, GuideRect::Top, GuideRect::Wait, DPoint{12, 12}},
    {{380, 121, 80, 36}},
};
// Indices into the table: 4 mail steps and 9 item steps make 13, and the stage comes one step
// later. A row added or removed above must change both.
constexpr size_t kStepsBeforeCampaign = 13, kStepsBeforeStage = 14;

/// A request that isn't answered yet, or toasts that tell one after another what it brought.
bool hasOverlay(const Node& scene) {
    return std::ranges::any_of(scene.children(), [](const Ref<Node>& layer) {
        return dynamic_cast<const GlobalPrompt*>(layer.get()) ||
               dynamic_cast<const WaitingLayer*>(layer.get()) ||
               dynamic_cast<const LoadingLayer*>(layer.get()) ||
               dynamic_cast<const TouchSetLayer*>(layer.get());
    });
}

}  // namespace

Rect GuideRect::getRect(Size screen) const {
    // What the screen has beyond 710 × 400. On 800 × 450 that is 90 and 50: a Right area at x 638
    // moves to 728, a Middle one by 45 and 25, and MiddleUp changes y alone, 121 to 146. Corner
    // matches no test and stays where it is.
    const Vec2 spare{screen.width - 710, screen.height - 400};
    Rect placed = area;
    if (placement == Middle || placement == MiddleAcross) placed.x += spare.x / 2;
    if (placement == Middle || placement == MiddleUp) placed.y += spare.y / 2;
    if (placement == Right || placement == TopRight) placed.x += spare.x;
    if (placement == Top || placement == TopRight) placed.y += spare.y;
    return placed;
}

GuideLayer* GuideLayer::getInstance() {
    // The pointer is weak: once the layer has gone, the next call makes a new one, which stands
    // before the first step.
    if (!m_pInstance)
        m_pInstance = addTo(Director::instance().scene(), makeInit<GuideLayer>(), SceneDepths::Guide);
    return m_pInstance.get();
}

void GuideLayer::start(From from) {
    // Clears an older guide with its counters. It also resets guideRunning, so the flag must be
    // set afterwards.
    dismiss();
    history->guideRunning = true;
    // updateGuide raises the count before it shows anything: 13 becomes 14, which shows index 13,
    // the first campaign step.
    getInstance()->nextStep_ = from == From::Campaign ? kStepsBeforeCampaign : 0;
    getInstance()->updateGuide();
}

void GuideLayer::dismiss() {
    history->guideRunning = false;
    // The pointer is emptied before the layer is removed, so a second call does nothing. The layer
    // may be destroyed here; its methods must not touch members after calling this.
    if (GuideLayer* const guide = std::exchange(m_pInstance, nullptr).get()) guide->removeFromParent();
}

bool GuideLayer::init() {
    if (!VxLayer::init()) return false;
    stencil_ = sharedPicture("new_ui/hyaline/2x2.png");
    StencilNode* const darkness = addTo(this, StencilNode::create(stencil_));
    // Inverted, the shade is drawn everywhere but on the stencil, which makes the stencil the
    // hole.
    darkness->setInverted(true);
    addShade(darkness);

    hand_ = addTo(this, screenEffect("icon_eff", "guide_1"));
    steadyFinger();
    waitNextGuide();
    schedule("watch", [this](float seconds) { watch(seconds); });
    return true;
}

/// The screens feel a finger that rests on the middle of the mark: at its edges lies no button, and a slip is
/// a tap, too, and scrolls nothing away. Who goes further has changed his mind.
void GuideLayer::steadyFinger() {
    const auto steady = [this](Touch& touch) {
        touch.startInView = touch.previousInView = touch.inView = *pressed_;
    };
    TouchListener* const finger = make<TouchListener>();
    finger->onBegan = [this, steady](Touch& touch) {
        if (!isOnMark(touch)) return false;
        // The view counts y from the top, the area from the bottom. On a height of 400 the first
        // mark, {315, 38, 92, 76}, has its middle at (361, 76) and gives (361, 324).
        pressed_ = {area_.center().x, contentSize().height - area_.center().y};
        steady(touch);
        return true;
    };
    finger->onMoved = [steady](Touch& touch) {
        constexpr float kLongestSlip = 40;
        // Measured before steady(), which sets both points to the same place and would make the
        // distance zero.
        const bool isGone = (touch.inView - touch.startInView).length() > kLongestSlip;
        steady(touch);
        if (isGone) Director::instance().events().cancelTouch();
    };
    finger->onEnded = [this, steady](Touch& touch) {
        steady(touch);
        pressed_.reset();
    };
    finger->onCancelled = [this](Touch&) {
        pressed_.reset();
        // The cancelled tap has pressed no button, so the mark that it closed is opened again.
        if (isTapped_) showStep();
    };
    Director::instance().events().add(finger, this);
}

void GuideLayer::updateGuide() {
    // The last step stays up until its mark is tapped, which ends the guide in onTouchBegan.
    if (nextStep_ == std::size(kGuideSteps)) return;
    // Who has yet to win the war before it sees on the map where to go.
    const bool isStageOpen = history->mapProgress->isPassed(GuideTool::kSecondWar);
    if (nextStep_ == kStepsBeforeStage && !isStageOpen) return dismiss();
    ++nextStep_;
    // Every new step gets its own repeats.
    timesRepeated_ = 0;
    showStep();
}

/// While the server speaks, or a story that is read and tapped away anywhere.
bool GuideLayer::stepsAside() const {
    // The test for 0 comes first, because nextStep_ is unsigned and 0 - 1 would wrap far past the
    // table.
    const bool tellsStory = nextStep_ > 0 && kGuideSteps[nextStep_ - 1].action == GuideRect::Stay;
    return tellsStory || NetPromptTool::getInstance()->isTelling();
}

bool GuideLayer::isOnMark(const Touch& touch) const {
    // Between two steps the area is empty and no touch counts as being on the mark.
    return !battleTells() && !stepsAside() && area_ != Rect{} && area_.contains(touch.locationIn(*this));
}

// Needs a step that has begun, so nextStep_ must be at least 1. It also forgets the last tap and
// starts the waiting time anew.
void GuideLayer::showStep() {
    isTapped_ = false;
    secondsWaited_ = 0;
    setVisible(!stepsAside());
    // With a choice of 0 nothing is marked; watch calls this again as soon as the choice is
    // another.
    if (choiceInBattle() == 0) return highlight({});
    const GuideRect& step = kGuideSteps[nextStep_ - 1];
    const std::optional<Rect> cell = step.cell ? showBattleCell(*step.cell) : std::nullopt;
    highlight(cell ? *cell : step.getRect(contentSize()));
}

/// A tap that led nowhere may be tried again, as after a refused request; then the player is let go.
void GuideLayer::repeatStep() {
    constexpr int kRepeats = 2;
    // Compared before it is raised: 0 and 1 show the step again, 2 dismisses the guide. So the
    // third failure is the last.
    if (timesRepeated_++ == kRepeats) return dismiss();
    showStep();
}

void GuideLayer::watch(float seconds) {
    setVisible(!stepsAside());
    // While a finger is down, the mark must not move or time out beneath it.
    if (nextStep_ == 0 || !isVisible() || pressed_) return;
    const std::optional<int> choice = choiceInBattle();
    if (!isTapped_ && choice != 0) return showStep();  // the map may have been scrolled
    // The same choice as at the tap means that the tap changed nothing. Where there is no choice
    // to compare, the time below decides.
    if (isTapped_ && choice && choice == tappedChoice_) return repeatStep();  // the battle hasn't heard it
    constexpr float kUntilNextStep = 0.3f, kPatience = 2;
    constexpr float kPatienceInBattle = 8;  // for a blow with all that follows
    const bool inBattle = history->sceneMode == SceneModes::Battle;
    const bool goesOn =
        hasOverlay(*parent()) || (inBattle && (history->actionSide != Sides::Own || battleTells()));
    // Counts quiet time only: an overlay or a running turn sets it back to 0. A tapped GoOn step
    // follows after 0.3 quiet seconds; other steps are repeated after 2, or 8 in battle, unless
    // the screen has moved the guide on.
    secondsWaited_ = goesOn ? 0 : secondsWaited_ + seconds;
    if (isTapped_ && kGuideSteps[nextStep_ - 1].action == GuideRect::GoOn && secondsWaited_ >= kUntilNextStep)
        return updateGuide();
    if (secondsWaited_ >= (inBattle ? kPatienceInBattle : kPatience)) repeatStep();
}

void GuideLayer::waitNextGuide() {
    secondsWaited_ = 0;
    highlight({});
}

void GuideLayer::highlight(const Rect& area) {
    area_ = area;
    // The stencil picture is 2 × 2, so half the size is the scale: an area of 92 × 76 needs 46 and
    // 38.
    stencil_->setScale(area.width / 2, area.height / 2);
    stencil_->setPosition(area.center());
    // The hand comes from the lower right, unless the screen ends there.
    constexpr float kHandRoom = 50;
    // On a width of 710 the area {638, 5, 64, 64} ends at 702, and 702 + 50 is too far; its y of 5
    // is below 50. So the hand goes to (638, 69), mirrored both ways.
    const bool fromLeft = area.right() + kHandRoom > contentSize().width, fromAbove = area.y < kHandRoom;
    hand_->setPosition(fromLeft ? area.x : area.right(), fromAbove ? area.y + area.height : area.y);
    hand_->setScale(fromLeft ? -1.f : 1.f, fromAbove ? -1.f : 1.f);
    hand_->setVisible(area != Rect{});
}

// True keeps the touch from the screens below, false lets it through. While the guide steps aside
// everything passes, otherwise only the mark does.
bool GuideLayer::onTouchBegan(Touch& touch) {
    if (battleTells() || stepsAside()) return false;
    if (!isOnMark(touch)) return true;
    if (nextStep_ == std::size(kGuideSteps)) {
        finish();
        return true;
    }
    // Empties the area, so steadyFinger's listener must have had the touch before: its isOnMark
    // would fail from here on.
    waitNextGuide();
    isTapped_ = true;
    tappedChoice_ = choiceInBattle();
    return false;
}

void GuideLayer::finish() {
    tellInBattle(LL("guidenotice"));
    dismiss();
}

void updateGuide() {
    // The flag is tested first, because getInstance would put a guide over the scene of a player
    // who needs none.
    if (history->guideRunning) GuideLayer::getInstance()->updateGuide();
}

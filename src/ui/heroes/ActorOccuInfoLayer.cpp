/*
 * Shows a hero's job with a moving figure, its attack area, a description and up to two traits.
 * The hero is kept by pointer and must outlive the layer. Pressing a trait claims the touch and
 * opens its bubble until the finger lifts or the touch is cancelled, while a touch on the figure
 * starts one strike and is left unclaimed. The strike ends by putting the figure back into its
 * idle loop.
 */
#include "ui/heroes/ActorOccuInfoLayer.h"

#include <algorithm>

#include "app/Sound.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/unit/HistoryActor.h"
#include "ui/heroes/HeroParts.h"
#include "ui/kit/Figure.h"

using namespace engine;

ActorOccuInfoLayer* ActorOccuInfoLayer::create(const HistoryActor& hero) {
    return makeInit<ActorOccuInfoLayer>(hero);
}

bool ActorOccuInfoLayer::init(const HistoryActor& hero) {
    if (!VxLayer::init()) return false;
    hero_ = &hero;
    figure_ = addStand(this, {24, 172}, hero, Anchors::Left);
    idle();
    // The figure is set up before this, so a hero without a job row still gets a working layer.
    const JobAttr* const job = hero.jobRow();
    if (!job) return true;
    addChild(textAt({74, 232}, job->name, {.size = 16}));
    addChild(textAt({188, 232}, LL("gongjifanwei"), {.size = 16}));
    addChild(attackAreaPicture(job->atkId, {188, 180}));
    addChild(textAt({17, 100}, job->info, {.size = 16, .anchor = Anchors::TopLeft, .box = {232, 90}}));
    addSeidElem(*job);
    return true;
}

void ActorOccuInfoLayer::addSeidElem(const JobAttr& job) {
    // At most two traits are shown. The index decides the place, 72 or 189 for the plates, so a
    // trait that is skipped leaves its gap.
    for (size_t place = 0; place < std::min<size_t>(job.seids.size(), 2); ++place) {
        const Seid* const trait = qmData->dic_seid.row(job.seids[place]);
        if (!trait || trait->id == 0) continue;
        const float x = 117 * static_cast<float>(place);
        Sprite* const plate = addTo(this, sharedPicture("new_ui/stunt_bg1.png", {72 + x, 123}));
        // The higher order keeps the first bubble, which begins at x 125, above the second plate
        // at 189, although that plate is added later.
        Sprite* const bubble =
            addTo(this, sharedPicture("new_ui/info_bg1.png", {125 + x, 129}, Anchors::Left), 1);
        bubble->addChild(
            textAt({10, 62}, trait->info,
                   {.size = 16, .color = Colors::Cyan, .anchor = Anchors::TopLeft, .box = {168, 54}}));
        specials_.push_back({plate, addTo(plate, textAt({53, 17}, trait->name, {.size = 16})), bubble});
    }
    showPressed(nullptr);
}

// The pressed trait is recognised by its address, so the pointer must lead into specials_ itself
// and not to a copy. Null matches none and hides all the bubbles.
void ActorOccuInfoLayer::showPressed(const OccuSeidElem* pressed) {
    for (const OccuSeidElem& special : specials_) {
        const bool held = &special == pressed;
        showPicture(special.plate, held ? "new_ui/stunt_bg2.png" : "new_ui/stunt_bg1.png");
        special.name->setColor(held ? Colors::Yellow : Colors::White);
        special.bubble->setVisible(held);
    }
}

bool ActorOccuInfoLayer::onTouchBegan(Touch& touch) {
    constexpr Rect kFigureArea{-24, -24, 48, 48};
    for (const OccuSeidElem& special : specials_)
        if (touch.isOn(*special.plate)) {
            showPressed(&special);
            return true;
        }
    // A strike in progress is not restarted by another touch. The area is a square of 48 around
    // the figure's origin, in the figure's own coordinates.
    if (!isScheduled("attack") && kFigureArea.contains(touch.locationIn(*figure_))) ArmsAttackAnimation();
    return false;
}

void ActorOccuInfoLayer::idle() {
    figure_->setPose({"mov", 0});
    figure_->play({0, 1}, 0.2f);
}

void ActorOccuInfoLayer::ArmsAttackAnimation() {
    constexpr int kFrames = 4;
    constexpr float kSecondsEach = 0.05f;
    if (const JobClass* const jobClass = hero_->jobClassRow()) playSound(jobClass->atkMusic);
    figure_->setPose({"atk", 0});
    // Frame 0 is already showing, so the first three calls set frames 1 to 3 and the fourth goes
    // back to idling, about 0.2 seconds after the start. The counter lives in the closure, so each
    // strike begins afresh.
    const auto step = [this, frame = 0](float) mutable {
        ++frame < kFrames ? figure_->setPose({"atk", frame}) : idle();
    };
    scheduleTimes("attack", step, kFrames, kSecondsEach, kSecondsEach);
}

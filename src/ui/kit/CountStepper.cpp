/*
 * Lets the player pick a count with four step keys and a button that jumps to the most. A touch on
 * a key puts its step into heldStep_; the repeat timer, or the release of a short tap, applies it
 * through step(). Every change of the count ends in setCount(), which clamps, redraws and then
 * reports.
 */
#include "ui/kit/CountStepper.h"

#include <algorithm>

#include "app/Sound.h"
#include "base/Format.h"
#include "engine/scene/Director.h"
#include "ui/kit/FitText.h"
#include "ui/kit/HeldRepeat.h"

using namespace engine;

namespace {

struct StepKey {
    int step;
    const char* picture;  // with a place for its state
    float x;
};
// keys_ holds the sprites in this order, so an index into one is used for the other.
constexpr std::array<StepKey, 4> kStepKeys{{{1, "new_ui/shop/shop_plus%s.png", 60},
                                            {-1, "new_ui/shop/shop_minus%s.png", -60},
                                            {-10, "new_ui/shop/shop_minus%s10.png", -100},
                                            {10, "new_ui/shop/shop_plus%s10.png", 100}}};

}  // namespace

CountStepper* CountStepper::create(Vec2 position, int most, Changed changed, bool showsMost) {
    CountStepper* const stepper = make<CountStepper>();
    stepper->setPosition(position);
    stepper->showsMost_ = showsMost;
    stepper->changed_ = std::move(changed);
    stepper->field_ = addTo(stepper, sharedPicture("new_ui/shop/shop_numBg.png"));
    stepper->label_ = addTo(stepper, textAt({}, "", {.color = kYellow}));
    for (size_t i = 0; i < kStepKeys.size(); ++i) {
        stepper->keys_[i] = addTo(stepper, Sprite::create());
        stepper->keys_[i]->setPosition(kStepKeys[i].x, 0);
    }
    stepper->toMost_ = addTo(stepper, pictureButton("new_ui/shop/shop_max.png", {150, 0},
                                                    [stepper] { stepper->setCount(stepper->most_); },
                                                    {.held = "new_ui/shop/shop_max_press.png",
                                                     .disabled = "new_ui/shop/shop_max_disable.png"}));
    Director::instance().events().add(touchListenerOf(stepper, true), stepper);
    // Comes last because it writes to the label, keys and button made above. The count is already
    // 1, so this reports nothing.
    stepper->setMost(most);
    return stepper;
}

void CountStepper::setCount(int count) {
    // The inner max keeps the bounds in order, as clamp needs: with a most of 0 the count is 1.
    const int before = std::exchange(count_, std::clamp(count, 1, std::max(most_, 1)));
    updateMenuState();
    // Runs after the redraw and for a real change only: setting 30 at 25 of 25 stays silent.
    if (count_ != before && changed_) changed_(count_);
}

void CountStepper::setMost(int most) {
    most_ = std::max(most, 0);
    // Clamps the present count again: 20 falls to 12, and is reported, when the most becomes 12.
    setCount(count_);
}

void CountStepper::updateMenuState() {
    label_->setText(showsMost_ ? formatText("%d/%d", count_, most_) : std::to_string(count_));
    label_->setFontSize(16);
    fitText(label_, {field_->contentSize().width - 8, 0});
    for (size_t i = 0; i < kStepKeys.size(); ++i) {
        const StepKey& key = kStepKeys[i];
        // Disabled wins over pressed. The state lands inside the name: the held +10 key shows
        // "shop_plus_press10.png".
        const char* const state = !allows(key.step) ? "_disable" : key.step == heldStep_ ? "_press" : "";
        showPicture(keys_[i], formatText(key.picture, state));
    }
    toMost_->setEnabled(count_ < most_);
}

bool CountStepper::onTouchBegan(Touch& touch) {
    const auto key = std::ranges::find_if(keys_, [&](const Sprite* one) { return touch.isOn(*one); });
    if (!isShown() || key == keys_.end()) return false;
    playSound(0);
    heldStep_ = kStepKeys[static_cast<size_t>(key - keys_.begin())].step;
    // step() sets this, so the release after a hold that has repeated doesn't step once more.
    repeated_ = false;
    repeatWhileHeld(*this, "repeat", [this](float) { step(); });
    updateMenuState();
    return true;
}

void CountStepper::onTouchEnded(Touch&) {
    if (!repeated_) step();
    letGo();
}

void CountStepper::step() {
    repeated_ = true;
    // A step that doesn't fit whole is dropped, not shortened: at 25 of 30, +10 leaves 25.
    if (allows(heldStep_)) setCount(count_ + heldStep_);
}

void CountStepper::letGo() {
    // No key has a step of 0, so the redraw below shows none as pressed.
    heldStep_ = 0;
    unschedule("repeat");
    updateMenuState();
}

// Choosing how many: −10, −1, the count, +1, +10 and the most.
#pragma once
#include <array>
#include <functional>

#include "ui/kit/DialogParts.h"

/// The position is the middle of the count's box. The count stays between 1 and the most; a tap steps once
/// and a held button repeats.
class CountStepper : public engine::Node {
public:
    using Changed = std::function<void(int count)>;
    /// `showsMost`: "3/25" instead of "3".
    static CountStepper* create(engine::Vec2 position, int most, Changed changed = {}, bool showsMost = true);

    int count() const { return count_; }
    /// These report when the count changes.
    void setCount(int count);
    void setMost(int most);

    bool onTouchBegan(engine::Touch& touch);
    void onTouchMoved(engine::Touch&) {}
    void onTouchEnded(engine::Touch& touch);
    void onTouchCancelled(engine::Touch&) { letGo(); }

private:
    bool allows(int step) const { return step > 0 ? step <= most_ - count_ : count_ + step >= 1; }
    void step();
    void letGo();
    void updateMenuState();

    int count_ = 1, most_ = 1;
    bool showsMost_ = true;
    Changed changed_;
    std::array<engine::Sprite*, 4> keys_{};
    engine::Sprite* field_ = nullptr;
    engine::Label* label_ = nullptr;
    Button* toMost_ = nullptr;
    int heldStep_ = 0;
    bool repeated_ = false;
};

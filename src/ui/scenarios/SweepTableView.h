// What a sweep brought, pass after pass.
#pragma once
#include <map>
#include <vector>

#include "app/nodes/VxLayer.h"

class ListView;
namespace engine {
class Label;
}

/// Takes the gains of a "warSweep" into the game, redraws the top bars and shows the passes. The opener hears
/// callBackConfirm() when they are closed.
void applySweep(const Json::Value& result, int warId, EventDelegate* opener = nullptr);

/// Tells across the button of a sweep that the war must be won first.
engine::Label* sweepHint(engine::Vec2 button);

/// Only shows. A tap while the passes appear skips to the end.
class SweepTableView : public VxLayer {
public:
    static SweepTableView* create(const Json::Value& passes, int goldPerPass, EventDelegate* opener);
    bool init(const Json::Value& passes, int goldPerPass, EventDelegate* opener);

    bool onTouchBegan(engine::Touch& touch) override;

private:
    using VxLayer::init;
    int passCount() const { return static_cast<int>(passes_.size()); }
    void fillPass(engine::Node& tile, int pass, bool popsIn) const;
    void tick();
    void revealNext();
    void finish();
    void clickSureMenu();

    std::vector<std::map<int, int>> passes_;  // goods id → count
    int gold_ = 0, revealed_ = 0;
    bool skips_ = false;
    DelegateRef opener_;
    ListView* list_ = nullptr;
    engine::Node *sure_ = nullptr, *mask_ = nullptr;
};

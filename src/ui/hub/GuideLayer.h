// Leads a new player through the first taps: all is dark and deaf but one rectangle.
#pragma once
#include "app/nodes/VxLayer.h"

/// Where a step lets the player tap, on a screen of 710 × 400.
struct GuideRect {
    /// What it keeps its distance to on other screens; else to the lower left corner.
    enum Placement { Middle = 1, Corner, Right, Top, TopRight, MiddleAcross, MiddleUp };
    /// What follows a tap.
    enum Action { Wait, Stay, GoOn };

    engine::Rect area;
    Placement placement = Middle;
    Action action = Wait;

    engine::Rect getRect(engine::Size screen) const;
};

/// The screens drive it through ::updateGuide().
class GuideLayer : public VxLayer {
public:
    /// Puts it over the scene when it isn't there.
    static GuideLayer* getInstance();
    /// Ends the guide wherever it stands.
    static void dismiss();

    bool init() override;
    /// Shows the next step, if there is one.
    void updateGuide();
    /// Darkens everything until the next step.
    void waitNextGuide();

    bool onTouchBegan(engine::Touch& touch) override;

private:
    void highlight(const engine::Rect& area);
    void finish();

    inline static engine::WeakRef<GuideLayer> m_pInstance;

    engine::Node *stencil_ = nullptr, *hand_ = nullptr;
    engine::Rect area_;
    size_t nextStep_ = 0;
};

/// Shows the guide's next step while it runs; every screen calls this when the player may go on.
void updateGuide();

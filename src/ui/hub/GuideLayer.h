// Leads a new player through the first taps: all is dark and deaf but one rectangle.
#pragma once
#include <optional>

#include "app/nodes/VxLayer.h"
#include "base/DPoint.h"

/// Where a step lets the player tap, on a screen of 710 × 400.
struct GuideRect {
    /// What it keeps its distance to on other screens; else to the lower left corner.
    enum Placement { Middle = 1, Corner, Right, Top, TopRight, MiddleAcross, MiddleUp };
    /// What follows a tap. A step that stays hides the guide until the next one.
    enum Action { Wait, Stay, GoOn };

    engine::Rect area;
    Placement placement = Middle;
    Action action = Wait;
    /// What lies there in the battle of the guide. The mark follows it where the map is scrolled otherwise.
    std::optional<DPoint> cell = {};

    engine::Rect getRect(engine::Size screen) const;
};

/// The screens drive it through ::updateGuide().
class GuideLayer : public VxLayer {
public:
    enum class From { Mail, Campaign };
    /// Leads from the city on, whatever the player has done before.
    static void start(From from = From::Mail);
    /// Puts it over the scene when it isn't there.
    static GuideLayer* getInstance();
    /// Ends the guide wherever it stands.
    static void dismiss();

    GuideLayer() { setCover(engine::TouchListener::Cover::Veil); }
    bool init() override;
    /// Shows the next step, if there is one.
    void updateGuide();
    /// Darkens everything until the next step.
    void waitNextGuide();

    bool onTouchBegan(engine::Touch& touch) override;
    /// Where taps pass now; empty between two steps.
    const engine::Rect& area() const { return area_; }

private:
    void steadyFinger();
    bool stepsAside() const;
    bool isOnMark(const engine::Touch& touch) const;
    void showStep();
    void highlight(const engine::Rect& area);
    void repeatStep();
    void watch(float seconds);
    void finish();

    inline static engine::WeakRef<GuideLayer> m_pInstance;

    engine::Node *stencil_ = nullptr, *hand_ = nullptr;
    engine::Rect area_;
    size_t nextStep_ = 0;
    std::optional<engine::Vec2> pressed_;  // the mark's middle, in the view, while a finger is on it
    bool isTapped_ = false;                // the mark; the finger may have gone
    std::optional<int> tappedChoice_;      // that the battle left to the player then
    float secondsWaited_ = 0;              // for a screen to go on
    int timesRepeated_ = 0;                // that the step was shown again
};

/// Shows the guide's next step while it runs; every screen calls this when the player may go on.
void updateGuide();

// Where the painted screens meet the scene.
#pragma once
#include "app/nodes/VxLayer.h"
#include "base/DPoint.h"

/// Turns frames and touches into the events of the active painted screen. The screens paint in every step;
/// only the shown one goes to the graphics card.
class ChessLayer : public VxLayer {
public:
    bool init() override;

    void update(float seconds) override;
    void paint() override;
    void draw(engine::Renderer& renderer) override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;
    void drag(engine::Vec2 way) override;

private:
    DPoint canvasPoint(const engine::Touch& touch) const;

    bool repainted_ = true;      // since the canvas was shown
    int framesToLongPress_ = 0;  // 0: none is due
    DPoint start_;               // of the touch
};

// Shows what the lucky draw gave.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/draws/PrizeDraw.h"

class Button;
class GoodsFace;

/// A prize in its frame; a tap opens its details.
GoodsFace* prizeTile(engine::Vec2 position, const Prize& prize);

/// One prize pops up at once. Several turn over one by one, or all at a touch.
class PrizeBuyLayer : public VxLayer {
public:
    static PrizeBuyLayer* create(const std::vector<Prize>& results);

    bool onTouchBegan(engine::Touch& touch) override;

private:
    void initControl(const std::vector<Prize>& results);
    void revealNext();
    void revealAll();

    std::vector<engine::Node*> tiles_;
    size_t revealed_ = 0;
    Button* confirm_ = nullptr;
};

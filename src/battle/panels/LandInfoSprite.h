// The panel about an empty cell.
#pragma once
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

class LandInfoSprite : public engine::Sprite {
public:
    static LandInfoSprite* create();
    bool init() override;

    /// Shows a cell's terrain beside it, for three seconds.
    void updateSprite(int x, int y);

private:
    engine::Sprite *background_ = nullptr, *cellPicture_ = nullptr;
    engine::Label *name_ = nullptr, *coordinates_ = nullptr, *effect_ = nullptr;
};

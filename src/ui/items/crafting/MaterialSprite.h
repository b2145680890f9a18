// One slot of a recipe.
#pragma once
#include <functional>

#include "ui/kit/TapSprite.h"

class GoodsFace;
struct CraftMaterial;

/// The material or the chosen piece, and below it what is held of what is needed.
class MaterialSprite : public TapSprite {
public:
    static MaterialSprite* create(std::function<void()> tapped);
    void updateSprite(const CraftMaterial& material);

private:
    void tapped() override { callback_(); }

    std::function<void()> callback_;
    GoodsFace* face_ = nullptr;
    engine::Node *plus_ = nullptr, *counts_ = nullptr;
};

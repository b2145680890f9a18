// Shows beside a list or a long text which part of it is in view.
#pragma once
#include "engine/draw/Sprite.h"

namespace engine {
class ScrollView;
}

/// The position is the middle of the track, which is as high as the view. Hidden while everything fits.
class ScrollBarSprite : public engine::Sprite {
public:
    /// The gap after a last thing may be as high. Where only that lies below the view, no bar follows it.
    static constexpr float kEmptyEnd = 10;

    static ScrollBarSprite* create(float viewHeight, float contentHeight);
    bool init(float viewHeight, float contentHeight);

    /// The content has another height now.
    void updateTotalH(float contentHeight);
    /// How far the content has moved from where its top shows.
    void updateScroll(float distance);
    /// Both, from the view itself.
    void follow(const engine::ScrollView& view);

private:
    float viewHeight_ = 0, contentHeight_ = 0;
    engine::Sprite *top_ = nullptr, *body_ = nullptr, *bottom_ = nullptr;  // of the thumb
};

/// A bar as high as the list or page, right of it; hidden until it follows more content.
ScrollBarSprite* addScrollBarBeside(engine::Node* list);

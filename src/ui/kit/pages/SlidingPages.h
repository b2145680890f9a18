// Pages side by side behind a window, which slide when a swipe or an arrow turns them.
#pragma once
#include "ui/kit/pages/Pager.h"

constexpr float kPageSlideSeconds = 0.3f;

struct SlidingPages {
    engine::Rect view;  // in the parent
    int count = 1, first = 0;
    float arrows = 0;  // from the middle of the view to each
    /// A page has the size of the view, with its origin at the lower left.
    std::function<engine::Node*(int page)> make;
    Pager::Show turned = {};
};

void addSlidingPages(engine::Node* parent, const SlidingPages& pages);

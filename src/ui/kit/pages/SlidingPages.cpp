/*
 * Lines all pages up in one wide container and lets a Pager move it. The container doesn't scroll
 * by itself, so a swipe turns whole pages through the pager, just as an arrow does.
 */
#include "ui/kit/pages/SlidingPages.h"

#include "engine/widgets/ScrollView.h"

using namespace engine;

void addSlidingPages(Node* parent, const SlidingPages& pages) {
    const float width = pages.view.width;
    ScrollView* const window = addTo(parent, ScrollView::create({width, pages.view.height}));
    window->setPosition(pages.view.x, pages.view.y);
    window->setScrolls(false);
    window->setContainerSize({width * static_cast<float>(pages.count), pages.view.height});
    for (int page = 0; page < pages.count; ++page)
        addTo(window, pages.make(page))->setPosition(width * static_cast<float>(page), 0);

    const auto slide = [window, width, turned = pages.turned](int page) {
        const Vec2 offset{-width * static_cast<float>(page), 0};
        // Before the window runs, as when the first page is set during building, it jumps there
        // without sliding or reporting to `turned`.
        if (!window->isRunning()) return window->setOffset(offset);
        window->setOffset(offset, kPageSlideSeconds);
        if (turned) turned(page);
    };
    const PagerLook look{.arrows = pages.arrows,
                         .mark = PagerLook::None,
                         .wraps = false,
                         .leftArrow = "new_ui/img_global/turn_page.png"};
    Pager* const pager = addTo(parent, Pager::create(pages.view.center(), slide, look), 1);
    // The count must come first, since showPage() clamps to it.
    pager->setPages(pages.count);
    pager->showPage(pages.first);
    pager->swipeOn(window);
}

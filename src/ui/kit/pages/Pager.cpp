/*
 * Keeps a page number within its range and reports it to the owner, who fills in the content.
 * Arrows and swipes go through turn(), which ends in showPage() like setPages() and setEntries();
 * there the mark is redrawn before the owner is called.
 */
#include "ui/kit/pages/Pager.h"

#include <algorithm>

#include "app/Sound.h"
#include "base/Format.h"
#include "engine/scene/Director.h"

using namespace engine;

Pager* Pager::create(Vec2 position, Show show, const PagerLook& look) {
    Pager* const pager = make<Pager>();
    pager->look_ = look;
    pager->show_ = std::move(show);
    pager->setPosition(position);
    // The arrows are silent because turn() plays the click itself, for swipes too and only when
    // the page changes.
    const auto addArrow = [&](int step) {
        return addTo(pager, pictureButton(look.leftArrow, {look.arrows * static_cast<float>(step), 0},
                                          [pager, step] { pager->turn(step); },
                                          {.mirrored = step > 0, .sound = Button::kSilent}));
    };
    if (look.arrows > 0) {
        pager->previous_ = addArrow(-1);
        pager->next_ = addArrow(1);
    }
    pager->mark_ = addTo(pager, Node::create());
    pager->mark_->setPosition(look.markAt);
    pager->showMark();
    return pager;
}

void Pager::setPages(int pages) {
    pages_ = std::max(pages, 1);
    showPage(page_);
}

void Pager::setEntries(size_t count, int perPage) {
    // Set before setPages(), whose callback may ask for first(). The division rounds up: 33
    // entries at 32 a page give 64 / 32 = 2. No entries give 0, which setPages() raises to 1.
    perPage_ = perPage;
    setPages((static_cast<int>(count) + perPage - 1) / perPage);
}

void Pager::showPage(int page) {
    page_ = std::clamp(page, 0, pages_ - 1);
    showMark();
    if (show_) show_(page_);
}

void Pager::turn(int step) {
    // Adding pages_ keeps the sum from going negative: from page 0 of 5, step -1 gives (0 - 1 + 5)
    // % 5 = 4. With a single page the result is the same page, so nothing happens.
    const int next =
        look_.wraps ? (page_ + step % pages_ + pages_) % pages_ : std::clamp(page_ + step, 0, pages_ - 1);
    if (next == page_) return;
    playSound(Button::kClick);
    showPage(next);
}

// The listener belongs to the area, which may outlive the pager, hence the weak reference.
void Pager::swipeOn(Node* area, float distance) {
    onSwipe(
        area,
        [pager = WeakRef(this)](int step) {
            if (pager) pager->turn(step);
        },
        distance);
}

void Pager::showMark() {
    if (previous_ && !look_.wraps) {
        previous_->setVisible(page_ > 0);
        next_->setVisible(page_ < pages_ - 1);
    }
    mark_->removeAllChildren();
    if (look_.mark == PagerLook::Numbers)
        mark_->addChild(textAt({}, formatText("%d/%d", page_ + 1, pages_), look_.numbers));
    if (look_.mark != PagerLook::Dots) return;
    // Dots are centred on the mark: three stand at -18, 0 and 18, two at -9 and 9.
    constexpr float kDotStep = 18;
    for (int page = 0; page < pages_; ++page)
        mark_->addChild(sharedPicture(
            page == page_ ? "new_ui/img_global/suit_bnt2.png" : "new_ui/img_global/suit_bnt3.png",
            {kDotStep * static_cast<float>(2 * page - pages_ + 1) / 2, 0}));
}

void onSwipe(Node* area, std::function<void(int)> swiped, float distance) {
    // Shared by both handlers. Passing the distance clears it, so further moves of the same touch
    // report nothing.
    const auto armed = std::make_shared<bool>();
    TouchListener* const listener = make<TouchListener>();
    listener->onBegan = [area, armed](Touch& touch) { return *armed = area->isShown() && touch.isOn(*area); };
    listener->onMoved = [armed, distance, swiped = std::move(swiped)](Touch& touch) {
        const float way = touch.location().x - touch.start().x;
        if (std::abs(way) > distance && std::exchange(*armed, false)) swiped(way < 0 ? 1 : -1);
    };
    Director::instance().events().add(listener, area);
}

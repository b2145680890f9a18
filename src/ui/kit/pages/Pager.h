// Turning pages: two arrows with a label or dots between them, and swipes.
#pragma once
#include <functional>

#include "ui/kit/DialogParts.h"

struct PagerLook {
    enum Mark { None, Numbers, Dots };

    float arrows = 55;  // from the middle to each; 0 for none
    Mark mark = Numbers;
    bool wraps = true;  // from the last page to the first and back; else an arrow hides at its end
    engine::Vec2 markAt = {};
    TextLook numbers = {.size = 16, .color = kYellow};
    const char* leftArrow = "new_ui/img_global/switch1.png";
};

/// Pages count from 0, and there is always one. `show(page)` runs whenever the page may have changed, but not
/// on creation:
///
///     pager_ = addTo(panel, Pager::create({0, -162}, [this](int) { fillSlots(pager_->first()); }));
///     pager_->setEntries(goods.size(), 32);
class Pager : public engine::Node {
public:
    using Show = std::function<void(int page)>;
    static Pager* create(engine::Vec2 position, Show show, const PagerLook& look = {});

    /// Stays on its page, or on the last when that is gone.
    void setPages(int pages);
    void setEntries(size_t count, int perPage);
    void showPage(int page);
    /// As the player does it, with a click. Nothing happens where there is no other page.
    void turn(int step);
    /// A sideways drag of more than `distance` that begins on the area turns one page.
    void swipeOn(engine::Node* area, float distance = 70);

    int page() const { return page_; }
    int pages() const { return pages_; }
    /// The index of the page's first entry.
    int first() const { return page_ * perPage_; }

private:
    void showMark();

    PagerLook look_;
    Show show_;
    int page_ = 0, pages_ = 1, perPage_ = 1;
    engine::Node *previous_ = nullptr, *next_ = nullptr, *mark_ = nullptr;
};

/// Calls with 1 for a drag to the left and −1 for one to the right, once a touch. The touch passes on.
void onSwipe(engine::Node* area, std::function<void(int step)> swiped, float distance = 70);

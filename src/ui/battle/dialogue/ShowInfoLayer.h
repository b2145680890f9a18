// What the narrator of a story tells, three lines a tap.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"

class PagedText;

class ShowInfoLayer : public VxLayer {
public:
    ShowInfoLayer() { setCover(engine::TouchListener::Cover::Page); }
    /// The opener, if there is one, removes it before it goes itself, and hears ChildCloseLayer.
    static ShowInfoLayer* create(const std::string& text, EventDelegate* opener);
    using VxLayer::init;
    bool init(const std::string& text, EventDelegate* opener);

    bool onTouchBegan(engine::Touch&) override;
    void onTouchEnded(engine::Touch&) override;

private:
    EventDelegate* opener_ = nullptr;
    PagedText* text_ = nullptr;
    bool closes_ = false;  // when the finger lifts
};

/*
 * Tabs turns a press into a number, and Panes turns a number into the one visible holder; the
 * owner's callback joins the two. Buttons are numbered in the order they are added, and panes are
 * built on demand.
 */
#include "ui/kit/pages/Tabs.h"

#include <utility>

#include "ui/kit/DialogParts.h"

using namespace engine;

Panes* Panes::create(Make make) {
    Panes* const panes = engine::make<Panes>();
    panes->make_ = std::move(make);
    return panes;
}

// A null from `make_` still leaves an empty holder, so it isn't asked again. After forget() on the
// visible pane call this directly, as Tabs::choose() ignores the current tab.
void Panes::show(int number) {
    // A hidden layer still gets touches, so each pane lies in a holder that is hidden instead.
    if (!childByTag(number)) {
        Node* const holder = Node::create();
        if (Node* const made = make_(number)) holder->addChild(made);
        addChild(holder, 0, number);
    }
    for (const Ref<Node>& holder : children()) holder->setVisible(holder->tag() == number);
}

Node* Panes::pane(int number) const {
    const Node* const holder = childByTag(number);
    return holder && !holder->children().empty() ? holder->children().front().get() : nullptr;
}

Tabs* Tabs::create(Chosen chosen) {
    Tabs* const tabs = make<Tabs>();
    tabs->chosen_ = std::move(chosen);
    return tabs;
}

Button* Tabs::add(Button* button) {
    // The size before the button is stored is its number, so the first gets 0.
    button->setPressed([this, tab = static_cast<int>(buttons_.size())] { choose(tab); });
    return buttons_.emplace_back(addTo(this, button));
}

Button* Tabs::add(const std::string& idle, const std::string& chosen, Vec2 position,
                  const std::string& caption, const std::string& chosenCaption) {
    return add(pictureButton(
        idle, position, {},
        {.held = chosen, .disabled = chosen, .caption = caption, .heldCaption = chosenCaption}));
}

void Tabs::choose(int tab) {
    if (tab == current_ || tab < 0 || std::cmp_greater_equal(tab, buttons_.size())) return;
    // Set before the callback, which can thus rely on current().
    current_ = tab;
    for (int number = 0; Button* const button : buttons_) button->setEnabled(number++ != tab);
    if (chosen_) chosen_(tab);
}

// Tabs, and the panes that they show.
#pragma once
#include <functional>
#include <vector>

#include "ui/kit/Button.h"

/// Panes by number, of which one shows. Each is made when it first shows and then kept; hidden ones take no
/// touches.
class Panes : public engine::Node {
public:
    /// `make` may give null for an empty pane.
    using Make = std::function<engine::Node*(int number)>;
    static Panes* create(Make make);

    void show(int number);
    /// Null before it has shown.
    engine::Node* pane(int number) const;
    /// Has the pane made anew when it next shows.
    void forget(int number) { removeChildByTag(number); }

private:
    Make make_;
};

/// Buttons numbered from 0, of which the chosen one is disabled and shows its disabled picture:
///
///     Tabs* tabs = addTo(this, Tabs::create([panes](int tab) { panes->show(tab); }));
///     tabs->add("ban7.png", "ban8.png", {298, 70}, "txt1.png", "txt2.png");
///     tabs->choose(0);
class Tabs : public engine::Node {
public:
    using Chosen = std::function<void(int tab)>;
    static Tabs* create(Chosen chosen);

    /// Any button; what it was to call is replaced.
    Button* add(Button* button);
    /// From the names of pictures.
    Button* add(const std::string& idle, const std::string& chosen, engine::Vec2 position,
                const std::string& caption = {}, const std::string& chosenCaption = {});

    /// Reports it, unless it is chosen already or there is no such tab.
    void choose(int tab);
    /// −1 at first.
    int current() const { return current_; }

private:
    Chosen chosen_;
    std::vector<Button*> buttons_;
    int current_ = -1;
};

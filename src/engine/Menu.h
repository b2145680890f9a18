// Buttons.
#pragma once
#include <functional>
#include <string>

#include "engine/Layer.h"

namespace engine {

/// A button with one picture a state; its size is that of the normal picture, or set by hand without one.
/// The pictures lie with their lower-left corner on the item's; what the caller sets on the pressed one is
/// kept.
class MenuItem : public Node {
public:
    using Callback = std::function<void(MenuItem*)>;

    static MenuItem* create(Node* normal, Node* pressed, Node* disabled, Callback callback);
    static MenuItem* create(Node* normal, Node* pressed, Callback callback);
    bool init(Node* normal, Node* pressed, Node* disabled, Callback callback);

    void setCallback(Callback callback) { callback_ = std::move(callback); }
    bool isEnabled() const { return enabled_; }
    virtual void setEnabled(bool enabled);
    Node* normal() const { return normal_; }
    Node* pressed() const { return pressed_; }
    Node* disabled() const { return disabled_; }
    void setNormal(Node* node);
    void setPressed(Node* node);
    void setDisabled(Node* node);

    /// Shows the pressed picture; the menu calls these.
    virtual void select();
    virtual void unselect();
    /// Runs a copy of the callback; the item lives until it returns.
    virtual void activate();
    bool isSelected() const { return selected_; }

private:
    void place(Ref<Node>& slot, Node* node);
    void showState();

    Ref<Node> normal_, pressed_, disabled_;
    Callback callback_;
    bool enabled_ = true, selected_ = false;
};

/// Claims and swallows only touches on an enabled item that is visible with all its ancestors.
class Menu : public Layer {
public:
    static Menu* create(std::initializer_list<MenuItem*> items = {});
    bool init() override;
    bool isEnabled() const { return enabled_; }
    void setEnabled(bool enabled) { enabled_ = enabled; }
    void onExit() override;

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;

private:
    MenuItem* itemAt(Vec2 worldPoint) const;

    bool enabled_ = true;
    Ref<MenuItem> selected_;
};

}  // namespace engine

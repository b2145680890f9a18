// Buttons.
#pragma once
#include <functional>
#include <initializer_list>

#include "engine/scene/Layer.h"

namespace engine {

/// A button with one picture a state; its size is that of the normal picture, or set by hand without one.
/// Pictures lie with their lower-left corner on the item's, unless the caller gave them a position or an
/// anchor of their own. Anchor in the centre.
class MenuItem : public Node {
public:
    using Callback = std::function<void(MenuItem*)>;

    static MenuItem* create(Node* normal, Node* pressed, Node* disabled, Callback callback);
    static MenuItem* create(Node* normal, Node* pressed, Callback callback);
    bool init(Node* normal, Node* pressed, Node* disabled, Callback callback);

    void setCallback(Callback callback) { callback_ = std::move(callback); }
    bool isEnabled() const { return enabled_; }
    void setEnabled(bool enabled);
    Node* normal() const { return normal_; }
    Node* pressed() const { return pressed_; }
    Node* disabled() const { return disabled_; }
    void setNormal(Node* node);
    void setPressed(Node* node) { place(pressed_, node); }
    void setDisabled(Node* node) { place(disabled_, node); }

    /// Shows the pressed picture or the normal one; a press changes it for its time.
    void setSelected(bool selected);
    bool isSelected() const { return selected_; }
    /// Runs a copy of the callback; the item lives until it returns.
    void activate();

private:
    void place(Ref<Node>& slot, Node* node);
    void showState();

    Ref<Node> normal_, pressed_, disabled_;
    Callback callback_;
    bool enabled_ = true, selected_ = false;
};

/// Claims and swallows only touches on an enabled item that is visible with all its ancestors; the front-most
/// wins. A press counts when the finger is lifted on the item.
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
    void letGo();

    bool enabled_ = true;
    Ref<MenuItem> held_;
    bool heldWasSelected_ = false;
};

}  // namespace engine

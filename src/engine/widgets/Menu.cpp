/*
 * Turns touches into presses of menu items. `Menu` selects the item under a new touch, follows
 * whether the touch is still on it and activates it when the touch ends there. Between these calls
 * `held_` names the item, and `letGo` clears it and restores the earlier selection. A `MenuItem`
 * shows one of up to three pictures, chosen from its enabled and selected flags.
 */
#include "engine/widgets/Menu.h"

#include <ranges>

#include "engine/scene/Director.h"

namespace engine {
namespace {

bool takesTouches(const MenuItem& item) {
    return item.isEnabled() && item.isRunning() && item.isShown();
}

}  // namespace

MenuItem* MenuItem::create(Node* normal, Node* pressed, Node* disabled, Callback callback) {
    return makeInit<MenuItem>(normal, pressed, disabled, std::move(callback));
}
MenuItem* MenuItem::create(Node* normal, Node* pressed, Callback callback) {
    return create(normal, pressed, nullptr, std::move(callback));
}

bool MenuItem::init(Node* normal, Node* pressed, Node* disabled, Callback callback) {
    setAnchor({0.5f, 0.5f});
    callback_ = std::move(callback);
    setNormal(normal);
    setPressed(pressed);
    setDisabled(disabled);
    return true;
}

void MenuItem::setNormal(Node* node) {
    place(normal_, node);
    // The normal picture alone decides the size of the item; removing it leaves the last size.
    if (node) setContentSize(node->contentSize());
}

void MenuItem::place(Ref<Node>& slot, Node* node) {
    if (node == slot) return;
    if (slot) removeChild(slot);
    slot = node;
    if (!node) return showState();
    // A picture still at position zero with a centred anchor would sit centred on the item's
    // corner, so its own corner is put there. One that was placed on purpose stays as it is.
    if (node->position() == Vec2{} && node->anchor() == Vec2{0.5f, 0.5f} && !node->positionIsCorner())
        node->setAnchor({0, 0});
    addChild(node);
    showState();
}

// Disabled goes before pressed, and pressed before normal. A missing picture falls back, so a
// disabled item without its own picture looks pressed or normal.
void MenuItem::showState() {
    Node* shown = normal_;
    if (selected_ && pressed_) shown = pressed_;
    if (!enabled_ && disabled_) shown = disabled_;
    for (Node* picture : {normal_.get(), pressed_.get(), disabled_.get()})
        if (picture) picture->setVisible(picture == shown);
}

void MenuItem::setEnabled(bool enabled) {
    enabled_ = enabled;
    showState();
}

void MenuItem::setSelected(bool selected) {
    selected_ = selected;
    showState();
}

void MenuItem::activate() {
    // The callback may remove the item or replace its callback, so a reference and a copy keep
    // both alive during the call.
    const Ref<MenuItem> self = this;
    if (const Callback call = callback_) call(this);
}

Menu* Menu::create(std::initializer_list<MenuItem*> items) {
    Menu* menu = makeInit<Menu>();
    if (menu)
        for (MenuItem* item : items) menu->addChild(item);
    return menu;
}

bool Menu::init() {
    if (!Layer::init()) return false;
    setContentSize({});  // it is where its items are
    Director::instance().events().add(touchListenerOf(this, true), this);
    return true;
}

void Menu::onExit() {
    // A menu that leaves the scene in the middle of a touch must not keep its item selected.
    letGo();
    Layer::onExit();
}

bool Menu::onTouchBegan(Touch& touch) {
    letGo();
    if (!enabled_ || !isShown()) return false;
    const auto items = children();
    // Goes from the last child to the first, so where items overlap the later one gets the touch.
    // Without a hit the result is false and the menu doesn't claim the touch.
    for (const auto& child : items | std::views::reverse) {
        auto* item = dynamic_cast<MenuItem*>(child.get());
        if (!item || !takesTouches(*item) || !touch.isOn(*item)) continue;
        held_ = item;
        heldWasSelected_ = item->isSelected();
        item->setSelected(true);
        return true;
    }
    return false;
}

void Menu::onTouchMoved(Touch& touch) {
    // An item that was already selected before the touch stays so when the finger slides off it.
    if (held_) held_->setSelected(heldWasSelected_ || touch.isOn(*held_));
}

void Menu::onTouchEnded(Touch& touch) {
    const Ref<MenuItem> item = held_;
    if (!item) return;
    // Checked again at the end, because the item may have been disabled, hidden or removed during
    // the touch. `letGo` follows on both outcomes, so the menu holds nothing when the callback
    // runs.
    const bool pressed = enabled_ && takesTouches(*item) && touch.isOn(*item);
    letGo();
    if (!pressed) return;
    // The item looks normal before the callback runs, so a look that the callback sets stays.
    item->setSelected(false);
    item->activate();
}

void Menu::onTouchCancelled(Touch&) {
    letGo();
}

void Menu::letGo() {
    // `held_` is cleared before the item changes, so calling this again does nothing.
    if (const Ref<MenuItem> item = std::exchange(held_, nullptr)) item->setSelected(heldWasSelected_);
}

}  // namespace engine

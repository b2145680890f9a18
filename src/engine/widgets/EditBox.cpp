/*
 * Edits one line of text at its end, with one box at a time receiving what the host types.
 * `edited` refers to that box, and the static typing methods pass their input to it.
 * `beginEditing` adds the listeners, the caret and the text input that `stopEditing` takes away
 * again. Changes to text, look or editing state end in `showText`, which brings label and caret up
 * to date. Callbacks may remove a box, so the methods that call them hold a reference to it.
 */
#include "engine/widgets/EditBox.h"

#include <algorithm>
#include <limits>
#include <vector>

#include "engine/draw/Label.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

namespace engine {
namespace {

constexpr float kMargin = 5, kCaretWidth = 1.5f, kBlinkSeconds = 0.5f, kFontSize = 18;

WeakRef<EditBox>& edited() {
    static WeakRef<EditBox> box;
    return box;
}

bool startsCharacter(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) != 0x80;
}

// Counts the bytes that aren't UTF-8 continuation bytes (10xxxxxx), so "né" is 2 characters in 3
// bytes.
int characters(const std::string& utf8) {
    return static_cast<int>(std::ranges::count_if(utf8, startsCharacter));
}

/// Those below a node that could be edited.
void gatherBoxes(Node& node, std::vector<EditBox*>& boxes) {
    // Boxes are gathered parent first and then in child order, which is the order that `editNext`
    // follows, wherever they stand on the screen.
    if (auto* const box = dynamic_cast<EditBox*>(&node); box && box->isEnabled() && box->isShown())
        boxes.push_back(box);
    for (const Ref<Node>& child : node.children()) gatherBoxes(*child, boxes);
}

void openTextInput(bool on) {
    if (View* view = Director::instance().view()) view->setTextInput(on);
}

}  // namespace

EditBox* EditBox::create(Size size, const std::string& background) {
    return makeInit<EditBox>(size, background);
}

bool EditBox::init(Size size, const std::string& background) {
    setAnchor({0.5f, 0.5f});
    setContentSize(size);
    if (!background.empty()) {
        NinePatch* picture = NinePatch::create(background);
        picture->setAnchor({0, 0});
        picture->setContentSize(size);
        addChild(picture);
    }
    // A box 200 wide leaves 190 for the text. One narrower than both margins gets 0 and not a
    // negative width.
    room_ = ClipRectNode::create({std::max(size.width - 2 * kMargin, 0.f), size.height});
    room_->setPosition(kMargin, 0);
    addChild(room_);
    label_ = Label::create("", kFontSize);
    label_->setAnchor({0, 0.5f});
    room_->addChild(label_);

    auto* listener = make<TouchListener>();
    // A tap counts when it begins and ends on the box; a finger that slides off doesn't open it.
    listener->onBegan = [this](Touch& touch) { return enabled_ && isShown() && touch.isOn(*this); };
    listener->onEnded = [this](Touch& touch) {
        if (touch.isOn(*this)) beginEditing();
    };
    listener->setSwallow(true);
    Director::instance().events().add(listener, this);

    // The watcher and the key listener are made once here but registered only during editing. The
    // watcher returns false, so the touch that ends the editing still reaches what it hit.
    watcher_ = make<TouchListener>();
    watcher_->onBegan = [this](Touch& touch) {
        if (!touch.isOn(*this)) endEditing();
        return false;
    };
    keys_ = make<KeyListener>();
    keys_->onReleased = [this](Key key) {
        if (key == Key::Enter || key == Key::Back) endEditing();
    };
    keys_->setSwallow(true);
    showText();
    return true;
}

// Settings

void EditBox::setText(const std::string& text) {
    text_ = text;
    showText();
}
void EditBox::setPlaceholder(const std::string& text) {
    placeholder_ = text;
    showText();
}
void EditBox::setPlaceholderColor(Color color) {
    placeholderColor_ = color;
    showText();
}
void EditBox::setFontSize(float size) {
    label_->setFontSize(size);
    showText();
}
void EditBox::setTextColor(Color color) {
    textColor_ = color;
    showText();
}
void EditBox::setMasked(bool masked) {
    masked_ = masked;
    showText();
}
void EditBox::setEnabled(bool enabled) {
    enabled_ = enabled;
    if (!enabled) endEditing();
}

void EditBox::showText() {
    std::string shown = text_;
    if (masked_) {
        shown.clear();
        for (int i = characters(text_); i > 0; --i) shown += "•";
    }
    const Color color = text_.empty() ? placeholderColor_ : textColor_;
    label_->setText(text_.empty() ? placeholder_ : shown);
    label_->setColor(color);
    label_->setOpacity(color.a);

    // While it is edited the end of a long text shows, else its beginning.
    const Size room = room_->contentSize();
    // A placeholder counts as width 0, so the caret stands at its start.
    const float width = text_.empty() ? 0 : label_->contentSize().width;
    // With a room of 190 and a text of 250 the shift is 190 - 1.5 - 250 = -61.5. The caret then
    // begins at 188.5 and ends exactly at the right edge. A text that fits gets no shift.
    const float shift = editing_ ? std::min(room.width - kCaretWidth - width, 0.f) : 0;
    label_->setPosition(shift, room.height / 2);
    if (caret_) caret_->setPosition(shift + width, (room.height - caret_->contentSize().height) / 2);
}

// Editing

void EditBox::beginEditing() {
    const Ref<EditBox> self = this;
    const auto canBegin = [this] { return !editing_ && enabled_ && isRunning(); };
    if (!canBegin()) return;
    if (EditBox* other = edited().get()) other->endEditing();
    // Its `onEnded` may have removed this box or opened a third one.
    if (!canBegin() || edited().get()) return;
    editing_ = true;
    edited() = this;
    Director::instance().events().addFirst(watcher_);
    Director::instance().events().add(keys_, std::numeric_limits<int>::min());
    caret_ =
        ColorLayer::create(textColor_.a ? textColor_ : Color::white(), {kCaretWidth, label_->fontSize()});
    room_->addChild(caret_);
    schedule(
        "caret", [this](float) { caret_->setVisible(!caret_->isVisible()); }, kBlinkSeconds);
    openTextInput(true);
    // Comes last because it needs `editing_` and the new caret to place both text and caret.
    showText();
}

// Undoes `beginEditing` without calling `onEnded`, which lets `onExit` use it too. `editing_` is
// cleared before `showText`, so a long text goes back to its beginning.
void EditBox::stopEditing() {
    editing_ = false;
    edited() = nullptr;
    Director::instance().events().remove(watcher_);
    Director::instance().events().remove(keys_);
    unschedule("caret");
    room_->removeChild(caret_);
    caret_ = nullptr;
    openTextInput(false);
    showText();
}

void EditBox::endEditing() {
    if (!editing_) return;
    const Ref<EditBox> self = this;
    stopEditing();
    // Called after the editing has fully stopped, so the callback may open this or another box. A
    // copy is called, so that `onEnded` can be replaced while it runs.
    if (const auto call = onEnded) call(this);
}

void EditBox::onExit() {
    if (editing_) stopEditing();
    Node::onExit();
}

void EditBox::typeText(const std::string& utf8) {
    if (EditBox* box = edited().get()) box->type(utf8);
}

// Takes whole characters until the limit is reached: with a limit of 5 and "abcd" in the box, "éz"
// adds just "é". Control characters, and in a numeric box whatever isn't 0 to 9, are skipped
// without using up room. `setText` ignores the limit, so `left` can be negative, and then nothing
// is accepted. `onChanged` comes once for the whole input, not for each character.
void EditBox::type(const std::string& utf8) {
    int left = maxLength_ > 0 ? maxLength_ - characters(text_) : std::numeric_limits<int>::max();
    std::string accepted;
    for (size_t start = 0, end; start < utf8.size() && left > 0; start = end) {
        end = start + 1;
        while (end < utf8.size() && !startsCharacter(utf8[end])) ++end;
        const auto first = static_cast<unsigned char>(utf8[start]);
        const bool fits = numeric_ ? first >= '0' && first <= '9' : first >= ' ' && first != 0x7F;
        if (!fits) continue;
        accepted.append(utf8, start, end - start);
        --left;
    }
    if (accepted.empty()) return;
    text_ += accepted;
    changed();
}

// Removes one character, not one byte: for "é" the continuation byte goes in the loop and the lead
// byte after it. The loop stops at one byte, so the last `pop_back` always has something to
// remove.
void EditBox::typeBackspace() {
    EditBox* box = edited().get();
    if (!box || box->text_.empty()) return;
    while (box->text_.size() > 1 && !startsCharacter(box->text_.back())) box->text_.pop_back();
    box->text_.pop_back();
    box->changed();
}

void EditBox::editNext() {
    EditBox* const box = edited().get();
    std::vector<EditBox*> boxes;
    // Climbs from the box until a subtree holds at least two editable boxes, so the nearest group
    // is used. Without an edited box the list stays empty and nothing happens.
    for (Node* screen = box; screen && boxes.size() < 2; screen = screen->parent()) {
        boxes.clear();
        gatherBoxes(*screen, boxes);
    }
    const auto next = std::ranges::find(boxes, box);
    // A box that is alone finds itself, and `beginEditing` returns at once because it is already
    // being edited.
    if (next != boxes.end()) (next + 1 == boxes.end() ? boxes.front() : next[1])->beginEditing();
}

void EditBox::changed() {
    const Ref<EditBox> self = this;
    showText();
    if (const auto call = onChanged) call(this);
}

}  // namespace engine

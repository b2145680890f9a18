/*
 * Builds buttons, from a general one made of a node for each state to ready kinds with plates,
 * captions or plain text. The builders lead to `Button::create`, which puts the nodes into one
 * menu item and sends its taps through `press`. On entering the scene a button finds out whether
 * it lies in a scroll view. If so, it shares its touches with the view and gives up a tap that
 * turns into a drag.
 */
#include "ui/kit/Button.h"

#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "engine/scene/Director.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

Button* Button::create(Node* idle, Node* held, Node* disabled, Vec2 position, Pressed pressed, int sound) {
    // Without a menu's own set-up: a button has no size, so it scales about its middle.
    Button* const button = make<Button>();
    button->pressed_ = std::move(pressed);
    button->item_ = addTo(
        button, MenuItem::create(idle, held, disabled, [button, sound](MenuItem*) { button->press(sound); }));
    button->setPosition(position);
    // The listener is kept because `onEnter` changes it later, when the parents are known.
    button->touches_ = touchListenerOf(button, true);
    Director::instance().events().add(button->touches_, button);
    return button;
}

void Button::onEnter() {
    Menu::onEnter();
    // Can't be done in `create`, where the button has no parent yet. The walk goes all the way up,
    // so a scroll view counts however deep the button lies in it.
    const Node* outer = parent();
    while (outer && !dynamic_cast<const ScrollView*>(outer)) outer = outer->parent();
    // Within a scroll view the touch is passed on, so that a drag that begins on the button can
    // still scroll. Elsewhere the button keeps it from what lies beneath.
    touches_->setSwallow(!outer);
}

void Button::onTouchMoved(Touch& touch) {
    constexpr float kScrollsFrom = 10;
    // Measured from where the touch began, not from its last place. A move of (6, 8) is exactly 10
    // long and still a tap; (9, 8) is about 12 and cancels it.
    if (!touches_->swallows() && (touch.location() - touch.start()).length() > kScrollsFrom)
        onTouchCancelled(touch);
    else
        Menu::onTouchMoved(touch);
}

void Button::press(int sound) {
    ListView::takeTap(*this);
    if (sound != kSilent) playSound(sound);
    // Calls a copy, because the callback may remove the button and destroy `pressed_` while it
    // runs. For the same reason nothing of the button may be used after this line.
    if (const Pressed pressed = pressed_) pressed();
}

namespace {

const char* platePicture(bool wide, bool held) {
    static constexpr const char* kPlates[2][2] = {
        {"new_ui/img_global/global_ban3.png", "new_ui/img_global/global_ban4.png"},
        {"new_ui/img_global/global_ban1.png", "new_ui/img_global/global_ban2.png"}};
    // The flags serve as indices, false as 0 and true as 1: a narrow plate that is held is [0][1],
    // global_ban4.
    return kPlates[wide][held];
}

Sprite* plateWithText(bool wide, bool held, const std::string& text, const TextLook& look) {
    Sprite* const plate = sharedPicture(platePicture(wide, held));
    plate->addChild(textAt(middleOf(*plate), text, look));
    return plate;
}

}  // namespace

Sprite* shrunkInPlace(Sprite* picture) {
    // Half of the picture's own size, so the smaller picture keeps the middle of the full one
    // instead of shifting when pressed.
    picture->setPosition(middleOf(*picture));
    picture->setScale(0.9f);
    return picture;
}

Button* pictureButton(const std::string& picture, Vec2 position, Pressed pressed, const ButtonLook& look) {
    const auto face = [&look](const std::string& name, const std::string& caption) {
        Sprite* const sprite = sharedPicture(name);
        sprite->setFlippedX(look.mirrored);
        // A state without a caption of its own takes the idle one, so setting only `caption`
        // labels every state.
        if (const std::string& words = caption.empty() ? look.caption : caption; !words.empty())
            sprite->addChild(sharedPicture(words, middleOf(*sprite)));
        return sprite;
    };
    // Without a picture for the held state, the idle one shrinks to show the press.
    Sprite* const held = look.held.empty() ? shrunkInPlace(face(picture, look.heldCaption))
                                           : face(look.held, look.heldCaption);
    Sprite* disabled = nullptr;
    // With neither grey nor a disabled picture asked for, `disabled` stays null.
    if (look.grey || !look.disabled.empty()) {
        // If the disabled state borrows the held picture and names no caption, it takes the held
        // caption too, so that plate and words match.
        const bool likeHeld =
            !look.held.empty() && look.disabled == look.held && look.disabledCaption.empty();
        disabled = face(look.disabled.empty() ? picture : look.disabled,
                        likeHeld ? look.heldCaption : look.disabledCaption);
        // Comes after `face`, so that the caption is already a child of the sprite when it is
        // greyed.
        if (look.grey) addSpriteGrayAndChild(disabled, -1);
    }
    return Button::create(face(picture, look.caption), held, disabled, position, std::move(pressed),
                          look.sound);
}

Button* plateButton(int plate, Vec2 position, Pressed pressed, ButtonLook look) {
    constexpr const char* kPlates = "new_ui/img_global/global_ban%d.png";
    // Plates are numbered in pairs, idle and then held: plate 11 uses global_ban11 and
    // global_ban12. A `held` set by the caller is overwritten.
    look.held = formatText(kPlates, plate + 1);
    return pictureButton(formatText(kPlates, plate), position, std::move(pressed), look);
}

Button* seriesButton(int plate, const std::string& series, int caption, Vec2 position, Pressed pressed) {
    // Captions come in pairs as well: series "imgtxt7_" with caption 1 gives imgtxt7_1 and, while
    // held, imgtxt7_2.
    constexpr const char* kCaptions = "new_ui/img_text/%s%d.png";
    return plateButton(plate, position, std::move(pressed),
                       {.caption = formatText(kCaptions, series, caption),
                        .heldCaption = formatText(kCaptions, series, caption + 1)});
}

Button* captionedButton(const char* plate, Vec2 position, const std::string& text, const TextLook& look,
                        Pressed pressed) {
    // Each state needs a picture of its own, because a node can have only one parent.
    const auto face = [&] {
        Sprite* const picture = sharedPicture(plate);
        picture->addChild(textAt(middleOf(*picture) - Vec2{0, 2}, text, look));
        return picture;
    };
    Sprite *const held = face(), *const disabled = face();
    held->setPosition(middleOf(*held));
    held->setScale(0.9f);
    addSpriteGrayAndChild(disabled, -1);
    return Button::create(face(), held, disabled, position, std::move(pressed));
}

Button* closeButton(Vec2 position, Pressed pressed) {
    return pictureButton("new_ui/img_global/close.png", position, std::move(pressed),
                         {.held = "new_ui/img_global/close_press.png"});
}

Button* closeButton(Vec2 position, Node* dialog) {
    // The dialog is held by a plain pointer, so it must live as long as the button can be pressed,
    // as it does when the button lies inside it.
    return closeButton(position, [dialog] { dialog->removeFromParent(); });
}

Button* addCornerClose(Node* frame, Node* dialog) {
    Button* const button = addTo(frame, closeButton({}, dialog));
    // Twice the middle is the upper right corner, and half the item is taken off to keep it
    // inside. A frame of 400 by 300 with an item of 40 by 40 gives (380, 280). The item is
    // measured because the button itself has no size.
    button->setPosition(middleOf(*frame) * 2 - middleOf(button->item()));
    return button;
}

Button* backArrow(Pressed pressed, TouchListener::Cover cover) {
    const auto [width, height] = fullSize();
    Button* const arrow =
        pictureButton("new_ui/battle/flippage3.png", {width - 32, height - 32}, std::move(pressed));
    arrow->setCover(cover);
    return arrow;
}

Button* textButton(Vec2 position, const std::string& text, const TextLook& look, Pressed pressed) {
    return Button::create(textAt({}, text, look), nullptr, nullptr, position, std::move(pressed));
}

Button* dialogButton(const Caption& caption, Vec2 position, Pressed pressed) {
    return pictureButton(
        platePicture(caption.wide, false), position, std::move(pressed),
        {.held = platePicture(caption.wide, true), .caption = caption.idle, .heldCaption = caption.pressed});
}

Button* dialogButton(const std::string& text, Vec2 position, Pressed pressed) {
    const TextLook look{.size = 16, .outline = Colors::Black};
    // Both states get the same text look, so only the plate shows the press.
    return dialogButton(text, look, look, position, std::move(pressed));
}

Button* dialogButton(const std::string& text, const TextLook& idle, const TextLook& held, Vec2 position,
                     Pressed pressed) {
    return Button::create(plateWithText(false, false, text, idle), plateWithText(false, true, text, held),
                          nullptr, position, std::move(pressed));
}

Button* wideButton(const std::string& text, Vec2 position, Pressed pressed) {
    const TextLook look{.size = 16};
    // The held plate is shrunk as well as exchanged, unlike in `dialogButton`, where it keeps its
    // size.
    return Button::create(plateWithText(true, false, text, look),
                          shrunkInPlace(plateWithText(true, true, text, look)), nullptr, position,
                          std::move(pressed));
}

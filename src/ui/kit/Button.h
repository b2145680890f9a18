// Buttons, one line a use.
#pragma once
#include <functional>
#include <string>

#include "engine/widgets/Menu.h"

struct TextLook;
using Pressed = std::function<void()>;

/// A menu of one item, whose middle is the position. It clicks and then calls. In a list or on a page it lets
/// the finger scroll, and a touch that scrolled doesn't press it.
class Button : public engine::Menu {
public:
    static constexpr int kClick = 0, kSilent = -1;

    /// From any nodes; `held` and `disabled` may be null.
    static Button* create(engine::Node* idle, engine::Node* held, engine::Node* disabled,
                          engine::Vec2 position, Pressed pressed, int sound = kClick);

    engine::MenuItem& item() const { return *item_; }
    /// Also shows the disabled picture, where there is one.
    void setEnabled(bool enabled) { item_->setEnabled(enabled); }
    bool isEnabled() const { return item_->isEnabled(); }
    void setPressed(Pressed pressed) { pressed_ = std::move(pressed); }

    /// How soon after another tap in the same place it can be pressed.
    void setCover(engine::TouchListener::Cover cover) { touches_->setCover(cover); }

    void onEnter() override;
    void onTouchMoved(engine::Touch& touch) override;

private:
    void press(int sound);

    engine::MenuItem* item_ = nullptr;
    engine::Ref<engine::TouchListener> touches_;
    Pressed pressed_;
};

/// How a picture button differs from one that shrinks under the finger and clicks. Names of pictures.
struct ButtonLook {
    std::string held = {};      // shown under the finger instead of shrinking
    std::string disabled = {};  // with its own caption, or the held one when it is the held picture
    std::string caption = {}, heldCaption = {}, disabledCaption = {};  // lie in the middle
    bool grey = false;                                                 // while it is disabled
    bool mirrored = false;
    int sound = Button::kClick;
};
Button* pictureButton(const std::string& picture, engine::Vec2 position, Pressed pressed,
                      const ButtonLook& look = {});
/// On the plate "global_ban" of a number; the next one shows under the finger.
Button* plateButton(int plate, engine::Vec2 position, Pressed pressed, ButtonLook look = {});
/// The same with a caption from a numbered series of "img_text", which goes on likewise.
Button* seriesButton(int plate, const std::string& series, int caption, engine::Vec2 position,
                     Pressed pressed);
/// A plate with a text; it is grey while disabled.
Button* captionedButton(const char* plate, engine::Vec2 position, const std::string& text,
                        const TextLook& look, Pressed pressed);
Button* closeButton(engine::Vec2 position, Pressed pressed);
/// Removes the dialog.
Button* closeButton(engine::Vec2 position, engine::Node* dialog);
/// The same inside the upper right corner of a node.
Button* addCornerClose(engine::Node* frame, engine::Node* dialog);
/// Leaves a screen, from its upper right corner. Several taps leave as many screens, unless a tap too many
/// would drop what the player has begun: then it takes the cover of a screen.
Button* backArrow(Pressed pressed, engine::TouchListener::Cover cover = engine::TouchListener::Cover::Exit);
Button* textButton(engine::Vec2 position, const std::string& text, const TextLook& look, Pressed pressed);

/// The texts of an idle and of a pressed button, as pictures.
struct Caption {
    const char *idle, *pressed;
    bool wide = false;
};
inline constexpr Caption kConfirmCaption{"new_ui/img_text/imgtxt4_1.png", "new_ui/img_text/imgtxt4_2.png"};
inline constexpr Caption kCancelCaption{"new_ui/img_text/imgtxt4_3.png", "new_ui/img_text/imgtxt4_4.png"};
inline constexpr Caption kClaimCaption{"new_ui/img_text/imgtxt4_5.png", "new_ui/img_text/imgtxt4_6.png"};
inline constexpr Caption kReadCaption{"new_ui/img_text/mail_txt3.png", "new_ui/img_text/mail_txt4.png", true};

// On the plates that all dialogs use.
Button* dialogButton(const Caption& caption, engine::Vec2 position, Pressed pressed);
Button* dialogButton(const std::string& text, engine::Vec2 position, Pressed pressed);
/// With a text that looks different under the finger.
Button* dialogButton(const std::string& text, const TextLook& idle, const TextLook& held,
                     engine::Vec2 position, Pressed pressed);
Button* wideButton(const std::string& text, engine::Vec2 position, Pressed pressed);

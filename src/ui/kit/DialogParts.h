// Pieces that the dialogs share.
#pragma once
#include <functional>
#include <string>

#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/widgets/Menu.h"

/// The texts of an idle and of a pressed button, as pictures.
struct Caption {
    const char *idle, *pressed;
    bool wide = false;
};
inline constexpr Caption kConfirmCaption{"new_ui/img_text/imgtxt4_1.png", "new_ui/img_text/imgtxt4_2.png"};
inline constexpr Caption kCancelCaption{"new_ui/img_text/imgtxt4_3.png", "new_ui/img_text/imgtxt4_4.png"};
inline constexpr Caption kReadCaption{"new_ui/img_text/mail_txt3.png", "new_ui/img_text/mail_txt4.png", true};

constexpr engine::Color kYellow{255, 255, 0}, kDarkRed{102, 0, 0};

/// A picture of the shared resources.
engine::Sprite* sharedPicture(const char* name, engine::Vec2 position = {});

/// Shades the screen and shows a dialog's panel in its middle.
engine::Sprite* addPanel(engine::Node* dialog, const char* picture, uint8_t shade = 100);
/// A point in the middle of a node, for children that are placed from there.
engine::Node* addMiddle(engine::Node* node);

struct TextLook {
    float size = 18;
    engine::Color color = {};
    engine::Vec2 anchor = {0.5f, 0.5f};
    engine::Size box = {};                 // see Label
    engine::Color outline = {0, 0, 0, 0};  // a thin one, unless clear
};
engine::Label* textAt(engine::Vec2 position, const std::string& text, const TextLook& look = {});
/// Hangs a text below others: its top lies `depth` under the column's origin. Returns where the next begins.
float addBelow(engine::Node* column, float depth, const std::string& text, const TextLook& look, float gap);

// Buttons. Each is a menu of its own, which stands at the position, and clicks when pressed.
using Pressed = std::function<void()>;
engine::Menu* dialogButton(const Caption& caption, engine::Vec2 position, Pressed pressed);
engine::Menu* dialogButton(const std::string& text, engine::Vec2 position, Pressed pressed);
engine::Menu* wideButton(const std::string& text, engine::Vec2 position, Pressed pressed);
/// Shrinks under the finger.
engine::Menu* pictureButton(const char* picture, engine::Vec2 position, Pressed pressed);
engine::Menu* closeButton(engine::Vec2 position, Pressed pressed);
engine::Menu* textButton(engine::Vec2 position, const std::string& text, const TextLook& look,
                         Pressed pressed);

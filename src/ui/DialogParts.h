// Pieces that the dialogs share.
#pragma once
#include <array>
#include <functional>

#include "engine/Menu.h"
#include "engine/Sprite.h"

/// The texts of an idle and of a pressed button, as pictures.
using Caption = std::array<const char*, 2>;
inline constexpr Caption kConfirmCaption{"new_ui/img_text/imgtxt4_1.png", "new_ui/img_text/imgtxt4_2.png"};
inline constexpr Caption kCancelCaption{"new_ui/img_text/imgtxt4_3.png", "new_ui/img_text/imgtxt4_4.png"};

/// A picture of the shared resources.
engine::Sprite* sharedPicture(const char* name, engine::Vec2 position = {});

/// A button in a menu of its own, which stands at the position. It clicks when pressed.
engine::Menu* dialogButton(const Caption& caption, engine::Vec2 position, std::function<void()> pressed);

#pragma once
#include "ui/kit/DialogParts.h"

/// The mark of something that waits for the player.
inline engine::Sprite* redDot(engine::Vec2 position) {
    return sharedPicture("new_ui/img_global/icon_xh.png", position);
}

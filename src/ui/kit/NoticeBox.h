// Dialogs that belong to a screen and go with it.
#pragma once
#include "ui/kit/Button.h"

/// Lies above all that the screen shows and holds its touches back.
engine::Node* addCover(engine::Node* screen);

/// A question of two lines. It stays open when it is confirmed, so that a request which fails can be sent
/// again: whoever asked removes it, or the end of the day, when another may be free.
engine::Node* addNoticeBox(engine::Node* screen, const std::string& question, const std::string& cost,
                           Pressed confirmed);

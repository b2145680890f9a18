// A question of two lines over a screen.
#pragma once
#include "ui/kit/Button.h"

/// It stays open when it is confirmed, so that a request which fails can be sent again: whoever asked removes
/// it.
engine::Node* addNoticeBox(engine::Node* screen, const std::string& question, const std::string& cost,
                           Pressed confirmed);

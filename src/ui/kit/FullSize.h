#pragma once
#include "ui/kit/DialogParts.h"

/// Of the screen, in design units.
inline engine::Size fullSize() {
    return engine::Size{screenMiddle().x, screenMiddle().y} * 2;
}

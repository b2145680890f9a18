// Keeps texts of unknown length in their places.
#pragma once
#include "engine/draw/Label.h"

/// Of all lines, also those that the label's box cuts off.
inline float textHeight(const engine::Label& label) {
    return label.lineHeight() * static_cast<float>(label.lineCount());
}

/// Makes the letters smaller until the text fits into its room; a height of 0 is no limit. A label that gets
/// another text needs its font size back first.
inline engine::Label* fitText(engine::Label* label, engine::Size room) {
    constexpr float kSmallest = 8;
    const auto fits = [&] {
        return label->contentSize().width <= room.width &&
               (room.height == 0 || textHeight(*label) <= room.height);
    };
    while (!fits() && label->fontSize() > kSmallest) label->setFontSize(label->fontSize() - 1);
    return label;
}

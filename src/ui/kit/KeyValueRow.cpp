/*
 * Lays out a heading and a value as two labels that hang from the same top line. Each set measures
 * both and gives the row their joint size.
 */
#include "ui/kit/KeyValueRow.h"

#include <algorithm>

using namespace engine;

KeyValueRow* KeyValueRow::create(Vec2 position, const std::string& key, const std::string& value,
                                 const KeyValueLook& look) {
    KeyValueRow* const row = make<KeyValueRow>();
    const auto addText = [&](Color color, Color outline) {
        return addTo(
            row, textAt({}, "",
                        {.size = look.size, .color = color, .anchor = Anchors::TopLeft, .outline = outline}));
    };
    row->look_ = look;
    row->key_ = addText(look.key, look.outline);
    row->value_ = addText(look.value, look.valueOutline);
    row->setAnchor(look.anchor);
    row->setPosition(position);
    row->set(key, value);
    return row;
}

void KeyValueRow::set(const std::string& key, const std::string& value) {
    key_->setText(key);
    value_->setText(value);
    // A key 50 wide with a gap of 6 and a valueX of 80 puts the value at 80; a key 90 wide pushes
    // it to 96.
    const float x = std::max(key_->contentSize().width + look_.gap, look_.valueX);
    // Must come before the heights are measured, since wrapping changes that of the value.
    if (look_.width > x) value_->setBox({look_.width - x, 0});
    const float height = std::max(key_->contentSize().height, value_->contentSize().height);
    key_->setPosition(0, height);
    value_->setPosition(x, height);
    setContentSize({x + value_->contentSize().width, height});
}

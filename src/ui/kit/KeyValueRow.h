// A heading with a value to its right.
#pragma once
#include "ui/kit/DialogParts.h"

struct KeyValueLook {
    float size = 16;
    engine::Color key = kYellow, value = {};
    float gap = 0;     // between the two
    float valueX = 0;  // where the value begins at the least, for rows in a column
    float width = 0;   // of the whole row, when the value is to wrap
    engine::Color outline = {0, 0, 0, 0};
    engine::Color valueOutline = outline;
    engine::Vec2 anchor = Anchors::Left;
};

/// Its size is that of both texts.
class KeyValueRow : public engine::Node {
public:
    static KeyValueRow* create(engine::Vec2 position, const std::string& key, const std::string& value,
                               const KeyValueLook& look = {});

    void set(const std::string& key, const std::string& value);
    void setValue(const std::string& value) { set(key_->text(), value); }

private:
    KeyValueLook look_;
    engine::Label *key_ = nullptr, *value_ = nullptr;
};

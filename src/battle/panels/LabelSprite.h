// The battle's tip box. The battle waits while it shows.
#pragma once
#include <string>

#include "engine/draw/Sprite.h"

class LabelSprite : public engine::Sprite {
public:
    static LabelSprite* create();
    /// Shows a text in style 0, 1 or 2 and hides after the seconds; without any it waits for a press.
    void updateSprite(const std::string& text, int style, float seconds);
    void setClickHide(bool hides);
    bool isClickHide() const;
};

// The battle's tip box. The battle waits while it shows.
#pragma once
#include <array>
#include <string>

#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

class LabelSprite : public engine::Sprite {
public:
    enum Style { kDarkBar, kRibbon, kParagraph };

    static LabelSprite* create();
    bool init() override;

    /// Shows a text in a Style and hides after the seconds; without any it waits for a press.
    void updateSprite(const std::string& text, int style, float seconds,
                      engine::Clock clock = engine::Clock::Game);
    /// Whether a press hides it; every new text switches that on.
    void setClickHide(bool hides) { clickHides_ = hides; }
    bool isClickHide() const { return clickHides_; }
    /// The last one that it was given.
    const std::string& text() const { return labels_[style_]->text(); }

private:
    void fitRibbon();

    std::array<engine::Sprite*, 3> backgrounds_{};
    std::array<engine::Label*, 3> labels_{};
    engine::Sprite *leftCap_ = nullptr, *rightCap_ = nullptr;
    size_t style_ = kRibbon;
    bool clickHides_ = true;
};

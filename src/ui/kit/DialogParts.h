// Pictures, texts and panels, one line a use. Includes the buttons.
#pragma once
#include <concepts>
#include <string>
#include <vector>

#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "ui/kit/Button.h"

constexpr engine::Color kYellow{255, 255, 0}, kDarkRed{102, 0, 0};
struct Colors {
    static constexpr engine::Color White{}, Black{0, 0, 0}, Grey{166, 166, 166},
        Yellow = kYellow, Green{0, 255, 0}, Cyan{0, 255, 255}, Red{255, 0, 0}, Magenta{255, 0, 255},
        Orange{255, 102, 0}, Brown{102, 51, 0}, DarkRed = kDarkRed;
    /// For dark grounds, where pure red is lost.
    static constexpr engine::Color LightRed{255, 130, 110};
};
struct Anchors {
    static constexpr engine::Vec2 TopLeft{0, 1}, Top{0.5f, 1}, TopRight{1, 1};
    static constexpr engine::Vec2 Left{0, 0.5f}, Middle{0.5f, 0.5f}, Right{1, 0.5f};
    static constexpr engine::Vec2 BottomLeft{0, 0}, Bottom{0.5f, 0}, BottomRight{1, 0};
};

// --- Places
engine::Vec2 screenMiddle();
/// In the node's own space.
inline engine::Vec2 middleOf(const engine::Node& node) {
    return node.content().center();
}
/// A point in the middle of a node, for children that are placed from there.
engine::Node* addMiddle(engine::Node* node);
/// Adds the child and answers it: `name_ = addTo(panel, textAt(...))`.
template <std::derived_from<engine::Node> Child>
Child* addTo(engine::Node* parent, Child* child, int z = 0) {
    parent->addChild(child, z);
    return child;
}

// --- Pictures; a missing one is an empty sprite
/// A picture of the shared resources.
engine::Sprite* sharedPicture(const std::string& name, engine::Vec2 position = {},
                              engine::Vec2 anchor = Anchors::Middle);
/// A picture of the data folder: an item, a skill, a face.
engine::Sprite* dataPicture(const std::string& name, engine::Vec2 position = {},
                            engine::Vec2 anchor = Anchors::Middle);
/// Shows another shared picture; an empty name hides the sprite.
void showPicture(engine::Sprite* sprite, const std::string& name);

/// Makes it the held face of a button that shrinks under the finger.
engine::Sprite* shrunkInPlace(engine::Sprite* picture);
/// Turns and stretches a line that is anchored at its left end, so that it leads all the way.
void stretchAlong(engine::Sprite* line, engine::Vec2 way);

// --- Panels
/// Darkens everything behind the dialog.
engine::Node* addShade(engine::Node* dialog, uint8_t shade = 100);
/// Shades the screen and shows a dialog's panel in its middle.
engine::Sprite* addPanel(engine::Node* dialog, const std::string& picture, uint8_t shade = 100);
/// Lets the node grow from nothing to its size.
void popIn(engine::Node* node, float seconds = 0.1f);

// --- Texts
struct TextLook {
    float size = 18;
    engine::Color color = {};
    engine::Vec2 anchor = Anchors::Middle;
    engine::Size box = {};                 // see Label
    engine::Color outline = {0, 0, 0, 0};  // a thin one, unless clear
    engine::Align align = engine::Align::Left;
    float lineHeight = 0;  // see Label
};
/// What a box's height would cut gets smaller letters.
engine::Label* textAt(engine::Vec2 position, const std::string& text, const TextLook& look = {});
/// Hangs a text below others: its top lies `depth` under the column's origin. Returns where the next begins.
float addBelow(engine::Node* column, float depth, const std::string& text, const TextLook& look, float gap);

struct TextPiece {
    std::string text;
    engine::Color color = {};
};
/// One line of texts in several colours, anchored as a whole.
engine::Node* textRun(engine::Vec2 position, const std::vector<TextPiece>& pieces, const TextLook& look = {});

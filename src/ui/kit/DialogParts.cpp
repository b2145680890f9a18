/*
 * Makes the pictures, shaded panels and texts that dialogs are put together from. Both kinds of
 * picture go through placedPicture() and differ in how their path is looked up; all texts go
 * through textAt(), which applies the look.
 */
#include "ui/kit/DialogParts.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "app/ChessViewTool.h"
#include "base/ChessFile.h"
#include "engine/scene/Action.h"
#include "engine/scene/Layer.h"
#include "ui/kit/FitText.h"

using namespace engine;

Vec2 screenMiddle() {
    const auto [width, height] = ChessViewTool::getInstance()->getFullSize();
    return {width / 2, height / 2};
}

// The place is worked out once, so a parent that changes its size later doesn't move it.
Node* addMiddle(Node* node) {
    Node* const middle = addTo(node, Node::create());
    middle->setPosition(middleOf(*node));
    return middle;
}

static Sprite* placedPicture(const std::string& path, Vec2 position, Vec2 anchor) {
    Sprite* const sprite = Sprite::create(path);
    sprite->setAnchor(anchor);
    sprite->setPosition(position);
    return sprite;
}

Sprite* sharedPicture(const std::string& name, Vec2 position, Vec2 anchor) {
    return placedPicture(getRespath(name.c_str(), 0, 1), position, anchor);
}

Sprite* dataPicture(const std::string& name, Vec2 position, Vec2 anchor) {
    return placedPicture(getRespath(name.c_str(), 0, 0), position, anchor);
}

void showPicture(Sprite* sprite, const std::string& name) {
    // An empty name leaves the old texture in the hidden sprite; the next name shows it again.
    sprite->setVisible(!name.empty());
    if (!name.empty()) sprite->setTexture(getRespath(name.c_str(), 0, 1));
}

// A 20 wide line with the way (0, 50) gets a rotation of -90 and a scale of 2.5. The lower limit
// of 1 keeps an empty sprite from dividing by 0.
void stretchAlong(Sprite* line, Vec2 way) {
    line->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    line->setScaleX(way.length() / std::max(line->contentSize().width, 1.f));
}

Node* addShade(Node* dialog, uint8_t shade) {
    return addTo(dialog, ColorLayer::create({0, 0, 0, shade}));
}

Sprite* addPanel(Node* dialog, const std::string& picture, uint8_t shade) {
    addShade(dialog, shade);
    return addTo(dialog, sharedPicture(picture, screenMiddle()));
}

void popIn(Node* node, float seconds) {
    // Reads the scale to grow to before the next line sets it to 0; in the other order the node
    // would stay at nothing.
    node->runAction(scaleTo(seconds, node->scaleX(), node->scaleY()));
    node->setScale(0, 0);
}

Label* textAt(Vec2 position, const std::string& text, const TextLook& look) {
    Label* const label = Label::create(text, look.size, look.box, look.align);
    // Set before the fitting, since it changes the height the text takes.
    if (look.lineHeight > 0) label->setLineHeight(look.lineHeight);
    if (look.box.height > 0) fitText(label, look.box);
    label->setColor(look.color);
    if (look.outline.a > 0) label->setOutline(look.outline, 1);
    label->setAnchor(look.anchor);
    label->setPosition(position);
    return label;
}

// The anchor of the look is overridden, as the depth counts from the top. At depth 40, a text 22
// high with a gap of 6 returns 68.
float addBelow(Node* column, float depth, const std::string& text, const TextLook& look, float gap) {
    Label* const label = addTo(column, textAt({0, -depth}, text, look));
    label->setAnchor(Anchors::TopLeft);
    return depth + label->contentSize().height + gap;
}

// Of the look, size and outline go to each piece and the anchor to the whole line; colours come
// from the pieces.
Node* textRun(Vec2 position, const std::vector<TextPiece>& pieces, const TextLook& look) {
    Node* const line = Node::create();
    Size size;
    for (const auto& [text, color] : pieces) {
        const Label* const label = addTo(
            line,
            textAt(
                {size.width, 0}, text,
                {.size = look.size, .color = color, .anchor = Anchors::BottomLeft, .outline = look.outline}));
        size = {size.width + label->contentSize().width, std::max(size.height, label->contentSize().height)};
    }
    line->setContentSize(size);
    line->setAnchor(look.anchor);
    line->setPosition(position);
    return line;
}

#include "ui/kit/DialogParts.h"

#include "app/ChessViewTool.h"
#include "app/Sound.h"
#include "base/ChessFile.h"
#include "engine/scene/Layer.h"

using namespace engine;

static Vec2 middleOf(const Node& node) {
    return {node.contentSize().width / 2, node.contentSize().height / 2};
}

static Sprite* plate(bool wide, bool held, Node* caption) {
    static constexpr const char* kPlates[2][2] = {
        {"new_ui/img_global/global_ban3.png", "new_ui/img_global/global_ban4.png"},
        {"new_ui/img_global/global_ban1.png", "new_ui/img_global/global_ban2.png"}};
    Sprite* const sprite = sharedPicture(kPlates[wide][held]);
    addMiddle(sprite)->addChild(caption);
    return sprite;
}

static Menu* button(Vec2 position, Node* idle, Node* held, Pressed pressed) {
    Menu* const menu = Menu::create({MenuItem::create(idle, held, [pressed = std::move(pressed)](MenuItem*) {
        playSound(0);
        pressed();
    })});
    menu->setPosition(position);
    return menu;
}

Sprite* sharedPicture(const char* name, Vec2 position) {
    Sprite* const sprite = Sprite::create(getRespath(name, 0, 1));
    sprite->setPosition(position);
    return sprite;
}

Sprite* addPanel(Node* dialog, const char* picture, uint8_t shade) {
    dialog->addChild(ColorLayer::create({0, 0, 0, shade}));
    const auto [width, height] = ChessViewTool::getInstance()->getFullSize();
    Sprite* const panel = sharedPicture(picture, {width / 2, height / 2});
    dialog->addChild(panel);
    return panel;
}

Node* addMiddle(Node* node) {
    Node* const middle = Node::create();
    middle->setPosition(middleOf(*node));
    node->addChild(middle);
    return middle;
}

Label* textAt(Vec2 position, const std::string& text, const TextLook& look) {
    Label* const label = Label::create(text, look.size, look.box);
    label->setColor(look.color);
    if (look.outline.a > 0) label->setOutline(look.outline, 1);
    label->setAnchor(look.anchor);
    label->setPosition(position);
    return label;
}

float addBelow(Node* column, float depth, const std::string& text, const TextLook& look, float gap) {
    Label* const label = textAt({0, -depth}, text, look);
    label->setAnchor({0, 1});
    column->addChild(label);
    return depth + label->contentSize().height + gap;
}

Menu* dialogButton(const Caption& caption, Vec2 position, Pressed pressed) {
    return button(position, plate(caption.wide, false, sharedPicture(caption.idle)),
                  plate(caption.wide, true, sharedPicture(caption.pressed)), std::move(pressed));
}

Menu* wideButton(const std::string& text, Vec2 position, Pressed pressed) {
    const auto words = [&] { return textAt({}, text, {.size = 16}); };
    Sprite *const idle = plate(true, false, words()), *const held = plate(true, true, words());
    held->setScale(0.9f);
    held->setPosition(middleOf(*idle));
    return button(position, idle, held, std::move(pressed));
}

Menu* dialogButton(const std::string& text, Vec2 position, Pressed pressed) {
    Sprite* const plate = sharedPicture("new_ui/img_global/global_ban3.png");
    Label* const label = textAt(middleOf(*plate), text, {.size = 16});
    label->setOutline(Color::black(), 1);
    plate->addChild(label);
    return button(position, plate, nullptr, std::move(pressed));
}

Menu* pictureButton(const char* picture, Vec2 position, Pressed pressed) {
    Sprite* const idle = sharedPicture(picture);
    Sprite* const held = sharedPicture(picture, middleOf(*idle));
    held->setScale(0.9f);
    return button(position, idle, held, std::move(pressed));
}

Menu* closeButton(Vec2 position, Pressed pressed) {
    return button(position, sharedPicture("new_ui/img_global/close.png"),
                  sharedPicture("new_ui/img_global/close_press.png"), std::move(pressed));
}

Menu* textButton(Vec2 position, const std::string& text, const TextLook& look, Pressed pressed) {
    return button(position, textAt({}, text, look), nullptr, std::move(pressed));
}

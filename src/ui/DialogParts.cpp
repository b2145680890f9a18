/*
 * Builds dialog pictures and buttons from shared image files. A button is a menu with a single
 * item, which has one captioned plate for the idle look and one for the pressed look.
 */
#include "ui/DialogParts.h"

#include "app/Sound.h"
#include "base/ChessFile.h"

using namespace engine;

static Sprite* captioned(const char* plate, const char* caption) {
    Sprite* const sprite = sharedPicture(plate);
    const auto [width, height] = sprite->contentSize();
    // The caption is a child of the plate, placed at half its width and height, so it moves along
    // with it.
    sprite->addChild(sharedPicture(caption, {width / 2, height / 2}));
    return sprite;
}

Sprite* sharedPicture(const char* name, Vec2 position) {
    Sprite* const sprite = Sprite::create(getRespath(name, 0, 1));
    sprite->setPosition(position);
    return sprite;
}

Menu* dialogButton(const Caption& caption, Vec2 position, std::function<void()> pressed) {
    Menu* const menu =
        Menu::create({MenuItem::create(captioned("new_ui/img_global/global_ban3.png", caption[0]),
                                       captioned("new_ui/img_global/global_ban4.png", caption[1]),
                                       [pressed = std::move(pressed)](MenuItem*) {
                                           playSound(0);
                                           // pressed must hold a function, as calling an empty
                                           // std::function throws.
                                           pressed();
                                       })});
    menu->setPosition(position);
    return menu;
}

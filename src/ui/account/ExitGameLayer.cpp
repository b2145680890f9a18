#include "ui/account/ExitGameLayer.h"

#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/ChessFile.h"
#include "data/TextLookup.h"
#include "engine/Label.h"
#include "engine/Menu.h"
#include "engine/Sprite.h"

using namespace engine;

namespace {

Sprite* picture(const char* name, Vec2 position = {}) {
    Sprite* sprite = Sprite::create(getRespath(name, 0, 1));
    sprite->setPosition(position);
    return sprite;
}

Sprite* captioned(const char* plate, const char* caption) {
    Sprite* sprite = picture(plate);
    sprite->addChild(picture(caption, {40, 18}));
    return sprite;
}

/// `caption`: of the idle and the pressed button.
Menu* button(std::array<const char*, 2> caption, Vec2 position, std::function<void()> pressed) {
    MenuItem* item = MenuItem::create(captioned("new_ui/img_global/global_ban3.png", caption[0]),
                                      captioned("new_ui/img_global/global_ban4.png", caption[1]),
                                      [pressed = std::move(pressed)](MenuItem*) {
                                          playSound(0);
                                          pressed();
                                      });
    item->setPosition(position);
    Menu* menu = Menu::create({item});
    return menu;
}

}  // namespace

bool ExitGameLayer::ms_bExitShow = false;
WeakRef<ExitGameLayer> ExitGameLayer::m_pInstance;

ExitGameLayer* ExitGameLayer::getInstance() {
    if (!m_pInstance) m_pInstance = makeInit<ExitGameLayer>();
    return m_pInstance.get();
}

bool ExitGameLayer::init() {
    if (!VxLayer::init()) return false;
    const auto [width, height] = ChessViewTool::getInstance()->getFullSize();
    addChild(ColorLayer::create({0, 0, 0, 100}));
    Sprite* panel = picture("new_ui/img_global/pop_bg1.png", {width / 2, height / 2});
    addChild(panel);

    const float middle = panel->contentSize().width / 2;
    panel->addChild(picture("new_ui/img_global/icon_zhwh.png", {78, 132}));
    Label* question = Label::create(LL("keyexitgame"), 18);
    question->setPosition(middle, 132);
    panel->addChild(question);
    panel->addChild(button({"new_ui/img_text/imgtxt4_3.png", "new_ui/img_text/imgtxt4_4.png"},
                           {middle - 70, 47}, [this] { callBackCancel(); }));
    panel->addChild(button({"new_ui/img_text/imgtxt4_1.png", "new_ui/img_text/imgtxt4_2.png"},
                           {middle + 70, 47}, [] { SceneHandler::getInstance()->exitGames(); }));
    return true;
}

void ExitGameLayer::callBackCancel() {
    m_pInstance = nullptr;
    removeFromParent();
}

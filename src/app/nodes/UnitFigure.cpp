#include "app/nodes/UnitFigure.h"

#include "app/Pictures.h"
#include "data/ChessData.h"
#include "engine/draw/Sprite.h"
#include "model/state/UnitSheets.h"

using namespace engine;

namespace {

int figureOf(int heroId, int figure) {
    if (figure > 0) return figure;
    const ActorAttr* hero = qmData->dic_hero.row(heroId - 1);
    return hero ? hero->gender : 1;
}

/// The pictures are columns of square frames.
void show(Sprite* layer, int frame, Vec2 position, Node* parent, int z) {
    const float side = layer->contentSize().width;
    layer->setCut({0, side * static_cast<float>(frame), side, side});
    layer->setPosition(position);
    parent->addChild(layer, z);
}

}  // namespace

int weaponDepth(int weapon, const std::string& action, int frame) {
    const NetHeroDress* dress = qmData->net_hero_dress.row(weapon);
    if (!dress) return 0;
    return valueAt(action == "mov" ? dress->mov : action == "atk" ? dress->atk : dress->spc, frame);
}

void BgAddFashionSImg(int heroId, const std::map<int, int>& fashions, Vec2& position, int frame, Node* parent,
                      Sprite** outBody, Sprite** outWeapon, const std::string& action, int divX, int divY) {
    const int clothes = valueAt(fashions, 2), weaponSkin = valueAt(fashions, 4);
    Sprite* body = spriteAt(fashionSheet(figureOf(heroId, valueAt(fashions, 1)), clothes, action));
    Sprite* weapon = spriteAt(fashionSheet(100, weaponSkin, action));

    if (const Sprite* measure = weapon ? weapon : body) {
        const float width = measure->contentSize().width;
        if (divX != 0) position.x += width / static_cast<float>(divX);
        if (divY != 0) position.y += width / static_cast<float>(divY);
    }
    if (weapon) {
        show(weapon, frame, position, parent, weaponDepth(weaponSkin, action, frame));
        weapon->setVisible(qmData->getWeaponVisible(clothes));
    }
    if (body) show(body, frame, position, parent, 0);
    if (outBody) *outBody = body;
    if (outWeapon) *outWeapon = weapon;
}

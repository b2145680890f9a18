/*
 * Shows a hero as a body and a weapon picture, each one square frame cut from a sheet.
 * `BgAddFashionSImg` adds the two sprites to a parent, while `updateFashion` changes two that the
 * caller already has. In both, the weapon skin's row in `net_hero_dress` decides per frame which
 * picture lies in front, and the clothes decide whether the weapon is visible.
 */
#include "app/nodes/UnitFigure.h"

#include "app/Pictures.h"
#include "data/ChessData.h"
#include "engine/draw/Sprite.h"
#include "model/state/UnitSheets.h"
#include "model/unit/HistoryActor.h"

using namespace engine;

namespace {

int figureOf(int heroId, int figure) {
    // A figure that is worn wins, then the hero's gender, then 1 if the hero has no row. Hero ids
    // are one ahead of the rows: hero 5 is in row 4.
    if (figure > 0) return figure;
    const ActorAttr* hero = qmData->dic_hero.row(heroId - 1);
    return hero ? hero->gender : 1;
}

/// The pictures are columns of square frames.
void show(Sprite* layer, int frame, Vec2 position, Node* parent, int z) {
    const float side = layer->contentSize().width;
    // The sheet's width is also the height of a frame: at a width of 64, frame 3 starts at 192.
    layer->setCut({0, side * static_cast<float>(frame), side, side});
    layer->setPosition(position);
    parent->addChild(layer, z);
}

}  // namespace

int weaponDepth(int weapon, const std::string& action, int frame) {
    const NetHeroDress* dress = qmData->net_hero_dress.row(weapon);
    if (!dress) return 0;
    // Any action other than "mov" and "atk" reads the `spc` values.
    return valueAt(action == "mov" ? dress->mov : action == "atk" ? dress->atk : dress->spc, frame);
}

void BgAddFashionSImg(int heroId, const std::map<int, int>& fashions, Vec2& position, int frame, Node* parent,
                      Sprite** outBody, Sprite** outWeapon, const std::string& action, int divX, int divY) {
    const int clothes = valueAt(fashions, 2), weaponSkin = valueAt(fashions, 4);
    Sprite* body = spriteAt(fashionSheet(figureOf(heroId, valueAt(fashions, 1)), clothes, action));
    Sprite* weapon = spriteAt(fashionSheet(kWeaponFigure, weaponSkin, action));

    // The weapon's picture sets the width, the body's only if there is no weapon. With width 64,
    // divX 2 and divY −4, x grows by 32 and y falls by 16. The caller's `position` keeps the
    // shift.
    if (const Sprite* measure = weapon ? weapon : body) {
        const float width = measure->contentSize().width;
        if (divX != 0) position.x += width / static_cast<float>(divX);
        if (divY != 0) position.y += width / static_cast<float>(divY);
    }
    if (weapon) {
        // Must come before the body is added: at depth 0 both share the same z, and the order of
        // adding puts the weapon behind.
        show(weapon, frame, position, parent, weaponDepth(weaponSkin, action, frame));
        weapon->setVisible(qmData->getWeaponVisible(clothes));
    }
    if (body) show(body, frame, position, parent, 0);
    if (outBody) *outBody = body;
    if (outWeapon) *outWeapon = weapon;
}

void updateFashion(const HistoryActor& unit, Sprite* body, Sprite* weapon, int z, int facing) {
    // Facings 1 and 3 share frame 8, which `setFlippedX` mirrors for 1. A facing outside 0 to 3
    // shows frame 0, unmirrored.
    constexpr int kRestingFrames[] = {7, 8, 6, 8};
    const int frame = facing >= 0 && facing < 4 ? kRestingFrames[facing] : 0;
    const auto show = [&](Sprite* sprite, const std::string& path) {
        Texture* const sheet = textureAt(path);
        // Without a texture the width is 0 and the cut is empty.
        const float width = sheet ? sheet->size().width : 0;
        sprite->setTexture(sheet);
        sprite->setCut({0, width * static_cast<float>(frame), width, width});
        sprite->setFlippedX(facing == 1);
    };
    const auto& [worn, gender, clothes, weaponFigure, weaponSkin] = unit.fashionSlots;
    // Here one sheet shows the whole unit, so the weapon sprite is hidden and both keep their z.
    if (worn < 1) {
        show(body, unit.getActorSImgPath("mov", -1));
        weapon->setVisible(false);
        return;
    }
    show(body, fashionSheet(gender, clothes, "mov"));
    show(weapon, fashionSheet(weaponFigure, weaponSkin, "mov"));
    const NetHeroDress* row = qmData->net_hero_dress.row(weaponSkin);
    const bool weaponInFront = row && valueAt(row->mov, frame) != 0;
    // A missing row puts the weapon behind: with z 10 it gets 10 and the body 11.
    body->setZ(weaponInFront ? z : z + 1);
    weapon->setZ(weaponInFront ? z + 1 : z);
    weapon->setVisible(qmData->getWeaponVisible(clothes));
}

/*
 * Makes a sprite of a hero's large face at the given place and scale; when spriteAt answers null,
 * an empty sprite stands in, as for an unknown id.
 */
#include "ui/kit/Portrait.h"

#include "app/Pictures.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"

using namespace engine;

Sprite* bigPortrait(int heroId, Vec2 position, float scale) {
    const HistoryActor* const hero = heroWithId(heroId);
    Sprite* portrait = hero ? spriteAt(hero->getBigFacePath()) : nullptr;
    if (!portrait) portrait = Sprite::create();
    portrait->setPosition(position);
    portrait->setScale(scale);
    return portrait;
}

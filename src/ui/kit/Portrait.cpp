#include "ui/kit/Portrait.h"

#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "net/ITools.h"

using namespace engine;

Sprite* bigPortrait(int heroId, Vec2 position, float scale) {
    const HistoryActor* const hero = heroWithId(heroId);
    Sprite* portrait = hero ? ITools::getInstance()->getSpriteWithPath(hero->getBigFacePath()) : nullptr;
    if (!portrait) portrait = Sprite::create();
    portrait->setPosition(position);
    portrait->setScale(scale);
    return portrait;
}

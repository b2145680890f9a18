/*
 * Hooks each new sprite's touch listener into the director's events.
 */
#include "app/nodes/VxSprite.h"

#include "engine/scene/Director.h"

using namespace engine;

VxSprite::VxSprite() : touches_(touchListenerOf(this, false)) {
    Director::instance().events().add(touches_, this);
}

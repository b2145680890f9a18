/*
 * Lays an unseen node over the tapped node's place in the current scene, which swallows each touch
 * beginning there and removes itself after a quarter of a second.
 */
#include "ui/kit/overlays/SecondTapBlock.h"

#include "app/SceneDepths.h"
#include "engine/input/Event.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

using namespace engine;

void SecondTapBlock::cover(const Node& tapped) {
    // Measured once in world coordinates, so the blocked place stays put even when the tapped node
    // moves.
    const Rect place = tapped.toWorld().apply(tapped.content());
    Director::instance().scene()->addChild(make<SecondTapBlock>(place), SceneDepths::Dialogs);
}

SecondTapBlock::SecondTapBlock(const Rect& place) {
    constexpr float kSeconds = 0.25f;
    TouchListener* const touches = make<TouchListener>();
    touches->setSwallow(true);
    touches->onBegan = [place](Touch& touch) { return place.contains(touch.location()); };
    Director::instance().events().add(touches, this);
    scheduleOnce(
        "over", [this](float) { removeFromParent(); }, kSeconds);
}

// The panel in which a unit's HP and MP run to their new values. The battle waits while it shows.
#pragma once
#include "engine/draw/Sprite.h"

class HistoryActor;

class ActionGainSprite : public engine::Sprite {
public:
    static ActionGainSprite* create();
    void updateSprite(HistoryActor* unit, int hpChange, int mpChange);
};

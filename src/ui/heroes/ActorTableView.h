// The attribute tab of a hero's page.
#pragma once
#include "engine/scene/Node.h"

class HistoryActor;

class ActorTableView : public engine::Node {
public:
    static ActorTableView* create(HistoryActor& hero);
};

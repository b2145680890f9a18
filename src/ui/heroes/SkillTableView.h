// The skill tab of a hero's page.
#pragma once
#include <functional>

#include "engine/scene/Node.h"
#include "ui/heroes/SkillInfo.h"

class SkillTableView : public engine::Node {
public:
    /// `touched` runs as soon as a finger comes down on an icon.
    static SkillTableView* create(const HistoryActor& hero, std::function<void(const SkillInfo&)> touched);
};

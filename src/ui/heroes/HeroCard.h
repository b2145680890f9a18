// The right half of a hero's page: portrait, bars, equipment, and in a battle the states.
#pragma once
#include <functional>

#include "engine/scene/Node.h"
#include "ui/heroes/HeroPageMode.h"

class HistoryActor;

/// Its places are those of the page. It is made anew for every change.
class HeroCard : public engine::Node {
public:
    using SlotTapped = std::function<void(size_t slot)>;
    static HeroCard* create(const HistoryActor& hero, HeroPageMode mode, const SlotTapped& tapped);

private:
    void addBars(const HistoryActor& hero, HeroPageMode mode);
    void addBar(float y, const char* caption, const char* fill, int value, int most);
    void addSlot(const HistoryActor& hero, size_t slot, bool changeable, const SlotTapped& tapped);
    void addBattleState(const HistoryActor& unit);
};

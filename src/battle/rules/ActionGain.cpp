/*
 * Works out who bears an action's changes and which entry is fatal.
 */
#include "battle/rules/ActionGain.h"

#include "battle/rules/SharedRules.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

void ActionSingleGain::setActionAttribute(const std::string& key, int value) {
    // A name missing from attrNames is dropped silently.
    if (attrNames.contains(key)) attrValues[key] = value;
}

int ActionSingleGain::getActionAttributeValue(const std::string& key) const {
    const auto found = attrValues.find(key);
    return found == attrValues.end() ? 0 : found->second;
}

void ActionSingleGain::clearActionData() {
    attrNames.clear();
    attrValues.clear();
}

bool ActionSingleGain::sharesLosses() const {
    return !guardUnit && actor->isHadSpecial(Traits::SharedLosses);
}

// The unit counts too: with two linked units a loss of 100 is 33 each.
int ActionSingleGain::bearers() const {
    return sharesLosses() ? static_cast<int>(linkedUnitsOf(*actor).size()) + 1 : 1;
}

std::set<int> ActionGain::msSwapActorId;

// Entries count in order: from 30 HP, losses of 20 and 15 make the second one fatal.
const ActionSingleGain* ActionGain::fatalEntryOf(const HistoryActor& unit) const {
    int64_t hp = currentHp(unit);
    for (const ActionSingleGain& entry : targets)
        if (entry.taker() == &unit && (hp += entry.takersHpChange()) < 1) return &entry;
    return nullptr;
}

// The emptied vector is moved into the fresh action, which keeps its capacity.
void ActionGain::reset() {
    targets.clear();
    *this = ActionGain{.targets = std::move(targets)};
}

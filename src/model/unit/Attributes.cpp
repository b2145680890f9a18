/*
 * Handles the keys without a fixed slot: add creates their entry at 0 before summing, while
 * reading a missing one gives 0 and creates nothing.
 */
#include "model/unit/Attributes.h"

#include "model/Arithmetic.h"

void AttributeStore::add(AttributeKey key, int value) {
    int32_t& slot = key.slot() >= 0 ? slots_[static_cast<size_t>(key.slot())]
                                    : others_.try_emplace(std::string(key.name())).first->second;
    slot = wrappingAdd(slot, value);
}

int AttributeStore::getOther(std::string_view name) const {
    auto found = others_.find(name);
    return found == others_.end() ? 0 : found->second;
}

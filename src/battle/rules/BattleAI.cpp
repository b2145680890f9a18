/*
 * Creates and destroys the search here, where its type is complete.
 */
#include "battle/rules/BattleAI.h"

#include "battle/rules/choice/Search.h"

BattleAI::BattleAI() : search_(std::make_unique<Search>(*this)) {}
BattleAI::~BattleAI() = default;

FactCache* BattleAI::factCache() {
    return cachesFacts ? &search_->cache : nullptr;
}

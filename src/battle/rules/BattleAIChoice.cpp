// The questions that the controller asks the computer. Each runs one search.
#include "battle/rules/BattleAI.h"
#include "battle/rules/choice/Search.h"
#include "model/unit/HistoryActor.h"
#include "model/unit/MoveList.h"
#include "model/unit/SkillAttr.h"

namespace {

// Gives an empty action to compare candidates with, reusing the one that is there. The reference
// points into the optional and ends with its value.
ActionGain& emptyChoice(std::optional<ActionGain>& choice) {
    choice ? choice->reset() : void(choice.emplace());
    choice->moveIndex = ActionGain::kNone;
    return *choice;
}

}  // namespace

void BattleAI::GenerateMostGain() {
    const FactCache::Scope remembered(factCache(), *actor);
    search_->begin();
    search_->chooseByMode(emptyChoice(mostGain));
    if (!mostGain->skill) return;
    // The copies are keyed by index + 1: the skill with index 7 is found under 8. Only a copy that
    // is not used yet marks the actor.
    const auto copy = actor->copiedSkills.find(mostGain->skill->skillIndex + 1);
    if (copy != actor->copiedSkills.end() && !copy->second.used) actor->setIsCopySkill(true);
}

// Opens no scope and begins no search, unlike GeneratePointMostGain; it only compares within the
// present one.
void BattleAI::UpdateMostGain(ActionGain* best, ActionGain* candidate, int moveIndex) {
    search_->weigh(*best, *candidate, moveIndex);
}

ActionGain BattleAI::GeneratePointMostGain(int moveIndex) {
    const FactCache::Scope remembered(factCache(), *actor);
    search_->begin();
    return search_->bestFrom(moveIndex);
}

ActionGain BattleAI::GeneratePointMostGainOnlyAddHp(int moveIndex) {
    return search_->bestSelfHealFrom(moveIndex);
}

int BattleAI::GenerateMostNearPos(int x, int y) {
    return search_->entryNearestTo({x, y});
}

void BattleAI::GenerateMostNearPos() {
    // A choice already made is passed on as it is; an empty one is created only when there is
    // none.
    search_->approachNearestOpponent(mostGain ? *mostGain : emptyChoice(mostGain));
}

void BattleAI::GeneratePoZhenAttackMostGain(const std::set<int>& excluded) {
    const FactCache::Scope remembered(factCache(), *actor);
    search_->begin();
    ActionGain& choice = emptyChoice(mostGain);
    // The first index without a path ends the loop, so the move list must have been generated for
    // this actor before.
    for (int i = 0; MoveList::movePath(i); ++i)
        if (search_->canStopAt(i)) search_->weighAttacks(choice, i, &excluded);
}

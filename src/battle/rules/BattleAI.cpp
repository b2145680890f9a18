#include "battle/rules/BattleAI.h"

#include "battle/rules/PreviewListener.h"

class BattleAI::Search {};

BattleAI::BattleAI() = default;
BattleAI::~BattleAI() = default;

void BattleAI::ClearGainList() {
    gainList.clear();
    if (PreviewListener::current) PreviewListener::current->clearPreviews();
}

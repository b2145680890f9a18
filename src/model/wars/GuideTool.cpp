/*
 * Prepares a campaign battle in the shared history with the heroes that the net_war_hero table
 * fixes for it, and enters it.
 */
#include "model/wars/GuideTool.h"

#include "data/ChessData.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"

GuideTool* GuideTool::getInstance() {
    static GuideTool instance;
    return &instance;
}

void GuideTool::prepareBattle(int warId) {
    history->BattleMode = BattleModes::Campaign;
    history->battleWarId = warId;
    history->battleSubStage = 0;
    history->unitPositions.clear();
    history->ownList.clear();
    // The table's hero ids are one above the keys of history->heroes; a hero that isn't found is
    // left out.
    if (const NetWarHero* lineUp = qmData->net_war_hero.row(warId))
        for (const auto& [heroId, position] : lineUp->fixHid)
            if (HistoryActor* hero = history->heroes.find(heroId - 1)) history->ownList.push_back(hero);
    history->prepareBattle(true);
}

void GuideTool::initBattle(int warId) {
    prepareBattle(warId);
    enterBattle();
}

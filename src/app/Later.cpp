#include "app/Later.h"

#include "data/RowTables.h"

std::vector<MovePath> BattleActor::moveList;
int BattleActor::is_default_move = 0;
int BattleControler::auto_run = 0;

BattleLadder* BattleLadder::getInstance() {
    static BattleLadder instance;
    return &instance;
}

std::string BattleLadder::GetBattleActorName(int heroId, int kind) const {
    return valueAt(valueAt(names, heroId), kind);
}

#include "app/Later.h"

std::vector<MovePath> BattleActor::moveList;
int BattleActor::is_default_move = 0;
int BattleControler::auto_run = 0;

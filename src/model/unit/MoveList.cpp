/*
 * Gives the shared move list its storage, empty at first.
 */
#include "model/unit/MoveList.h"

std::vector<MovePath> MoveList::moveList;
int MoveList::move_index = 0;
int MoveList::is_default_move = 0;

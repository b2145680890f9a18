#include "data/ChessData.h"

ChessData* qmData = nullptr;

/*
 * Hands out one shared StandDetailsTool, built on the first call.
 */
#include "model/StandDetailsTool.h"

StandDetailsTool* StandDetailsTool::getInstance() {
    static StandDetailsTool instance;
    return &instance;
}

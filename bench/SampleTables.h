// The sample game's tables and an empty game state, which are the program's while it lives.
#pragma once
#include "base/ChessFile.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "engine/services/Files.h"
#include "model/state/History.h"

class SampleTables {
public:
    SampleTables() {
        engine::files().setPackagedRoot(SAMPLE_DIR);
        ChessFile::configure("game", false);
        funConst = &configuration_;
        qmData = &tables_;
        history = &game_;
        tables_.ParseData();
        game_.heroes.reset(tables_.dic_hero.size());
    }
    ~SampleTables() {
        funConst = nullptr;
        qmData = nullptr;
        history = nullptr;
    }

private:
    FunctionConst configuration_;
    ChessData tables_;
    History game_;
};

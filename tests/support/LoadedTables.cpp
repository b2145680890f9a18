/*
 * Writes each table as a packaged JSON file, parses the folder into the store and lends store and
 * configuration to the program's globals until destruction.
 */
#include "support/LoadedTables.h"

#include "base/ChessFile.h"

LoadedTables::LoadedTables(const Texts& tables, const FunctionConst& configuration)
    : configuration_(configuration) {
    for (const auto& [name, text] : tables) folder_.put("packaged/game/json/" + name + ".json", text);
    ChessFile::configure("game", false);
    funConst = &configuration_;
    qmData = &store_;
    store_.ParseData();
}

LoadedTables::~LoadedTables() {
    funConst = nullptr;
    qmData = nullptr;
}

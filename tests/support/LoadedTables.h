// A table store for tests, filled from a few tables written as JSON text.
#pragma once
#include <initializer_list>
#include <map>
#include <string>

#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "support/TempDirectory.h"

/// Loads the given tables, by name, as if the others were missing. Until it goes it is the program's store.
class LoadedTables {
public:
    using Texts = std::map<std::string, std::string>;
    explicit LoadedTables(const Texts& tables, const FunctionConst& configuration = {});
    LoadedTables(std::initializer_list<Texts::value_type> tables) : LoadedTables(Texts(tables)) {}
    ~LoadedTables();
    LoadedTables(const LoadedTables&) = delete;
    LoadedTables& operator=(const LoadedTables&) = delete;

    ChessData* operator->() { return &store_; }

private:
    TempDirectory folder_;
    FunctionConst configuration_;
    ChessData store_;
};

#include "data/loaders/TableReader.h"

#include <filesystem>

#include "base/ChessFile.h"
#include "base/JsonRead.h"
#include "engine/services/Files.h"
#include "engine/services/Tasks.h"

namespace {

using Tables = std::map<std::string, Json::Value>;

Tables& tablesAhead() {
    static Tables tables;
    return tables;
}

Json::Value parseTable(const std::string& name) {
    Json::Value rows;
    if (!readJson(ChessFile::read(("json/" + name + ".json").c_str(), 0, 0), rows) || !rows.isArray())
        return {};
    return rows;
}

/// Those of the game and of its patches.
Tables parseAllTables() {
    Tables tables;
    const std::string folder(ChessFile::getResourcePath("json", 0, 0).view());
    std::vector<std::string> roots = engine::files().searchPaths();
    roots.push_back(engine::files().packagedRoot());
    for (const std::string& root : roots) {
        std::error_code error;
        for (const auto& file : std::filesystem::directory_iterator(root + folder, error)) {
            const std::string name = file.path().stem();
            if (!tables.contains(name)) tables[name] = parseTable(name);
        }
    }
    return tables;
}

}  // namespace

Json::Value readTable(const std::string& name) {
    const auto ahead = tablesAhead().extract(name);
    return ahead ? std::move(ahead.mapped()) : parseTable(name);
}

void readTablesAhead(std::function<void()> done) {
    const auto tables = std::make_shared<Tables>();
    engine::runInBackground([tables] { *tables = parseAllTables(); },
                            [tables, done = std::move(done)] {
                                tablesAhead() = std::move(*tables);
                                done();
                                tablesAhead().clear();
                            });
}

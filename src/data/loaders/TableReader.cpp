#include "data/loaders/TableReader.h"

#include <filesystem>

#include "base/ChessFile.h"
#include "base/JsonRead.h"
#include "engine/services/Files.h"
#include "engine/services/Tasks.h"

namespace {

/// By path, as a patch may name another data folder.
using Tables = std::map<std::string, Json::Value>;

Tables& tablesAhead() {
    static Tables tables;
    return tables;
}

std::string pathOf(const std::string& name) {
    return std::string(ChessFile::getResourcePath(("json/" + name + ".json").c_str(), 0, 0).view());
}

Json::Value parseTable(const std::string& path) {
    Json::Value rows;
    if (!readJson(engine::files().read(path), rows) || !rows.isArray()) return {};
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
            const std::string path = pathOf(file.path().stem());
            if (!tables.contains(path)) tables[path] = parseTable(path);
        }
    }
    return tables;
}

}  // namespace

Json::Value readTable(const std::string& name) {
    const std::string path = pathOf(name);
    const auto ahead = tablesAhead().extract(path);
    return ahead ? std::move(ahead.mapped()) : parseTable(path);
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

// A directory of its own for each test; the game's writable directory lies in it and the search paths are
// empty.
#pragma once
#include <stdlib.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

#include "engine/services/Files.h"
#include "engine/services/Seal.h"
#include "engine/services/Settings.h"

class TempDirectory {
public:
    TempDirectory() {
        std::string name = (std::filesystem::temp_directory_path() / "qmgame-XXXXXX").string();
        path_ = std::string(mkdtemp(name.data())) + "/";
        engine::files().setSearchPaths({});
        engine::files().setPackagedRoot(path_ + "packaged");
        engine::files().setWritableDirectory(path_ + "writable");
        engine::setSealKeyFile(path_ + "device.key");
        engine::settings().reload();
    }
    ~TempDirectory() {
        std::error_code error;
        std::filesystem::remove_all(path_, error);
    }
    TempDirectory(const TempDirectory&) = delete;
    TempDirectory& operator=(const TempDirectory&) = delete;

    /// Ends in "/".
    const std::string& path() const { return path_; }

    /// Writes a file below this directory with its parents; returns its full path.
    std::string put(const std::string& name, const std::string& bytes) const {
        const std::filesystem::path file = path_ + name;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file, std::ios::binary) << bytes;
        return file.string();
    }
    /// The stored bytes of a file below this directory.
    std::string stored(const std::string& name) const {
        std::ifstream file(path_ + name, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }

private:
    std::string path_;
};

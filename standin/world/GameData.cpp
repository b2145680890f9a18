#include "standin/world/GameData.h"

#include <fcntl.h>
#include <stdlib.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace fs = std::filesystem;

GameData::GameData() {
    std::string name = (fs::temp_directory_path() / "qmgame-data-XXXXXX").string();
    if (!mkdtemp(name.data())) throw std::runtime_error("can't make " + name);
    path_ = name;
    // What cleans up old temporary files passes over a locked folder.
    folder_ = open(path_.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    flock(folder_, LOCK_EX);
}

GameData::GameData(const std::string& original) : GameData() {
    original_ = fs::absolute(original).string();
    for (const auto& file : fs::recursive_directory_iterator(original_)) {
        const fs::path target = path_ / file.path().lexically_relative(original_);
        if (file.is_directory())
            fs::create_directory(target);
        else
            fs::create_symlink(file.path(), target);
    }
}

GameData::~GameData() {
    std::error_code ignored;
    fs::remove_all(path_, ignored);
    close(folder_);
}

void GameData::replace(const std::string& name, const std::map<std::string, std::string>& texts) {
    std::ifstream file(original_ + '/' + name);
    std::string content{std::istreambuf_iterator<char>(file), {}};
    for (const auto& [old, changed] : texts)
        for (size_t at = 0; (at = content.find(old, at)) != content.npos; at += changed.size())
            content.replace(at, old.size(), changed);
    fs::remove(path_ + '/' + name);
    std::ofstream(path_ + '/' + name) << content;
}

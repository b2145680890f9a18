/*
 * Builds a temporary folder that mirrors the original one by links. Only folders on the way to a
 * file of its own become real ones, which makeRoom does step by step. replace writes through
 * makeRoom, as anything else that writes here must.
 */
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

// The private constructor has finished by then, so if linking throws, the destructor still runs
// and removes the folder.
GameData::GameData(const std::string& original) : GameData() {
    // A relative link target would be resolved from the link's own folder and miss.
    original_ = fs::absolute(original);
    linkContent("");
}

GameData::~GameData() {
    std::error_code ignored;
    // Removes the links without following them, so the original stays.
    fs::remove_all(path_, ignored);
    close(folder_);
}

void GameData::linkContent(const fs::path& folder) {
    for (const auto& entry : fs::directory_iterator(original_ / folder))
        fs::create_symlink(entry.path(), path_ / folder / entry.path().filename());
}

std::string GameData::makeRoom(const std::string& name) {
    // On the way to the file each folder must be ours: through a link the original would change.
    fs::path folder;
    for (const fs::path& part : fs::path(name).parent_path()) {
        folder /= part;
        // For a/b/c, first a becomes a real folder of links, then b inside it. One that is real
        // already keeps its files.
        if (!fs::is_symlink(path_ / folder)) continue;
        fs::remove(path_ / folder);
        fs::create_directory(path_ / folder);
        linkContent(folder);
    }
    fs::remove(path_ / name);
    return path_ / name;
}

void GameData::replace(const std::string& name, const std::map<std::string, std::string>& texts) {
    std::ifstream file(original_ / name);
    std::string content{std::istreambuf_iterator<char>(file), {}};
    // The search goes on behind the inserted text, so replacing x by xx doesn't loop.
    for (const auto& [old, changed] : texts)
        for (size_t at = 0; (at = content.find(old, at)) != content.npos; at += changed.size())
            content.replace(at, old.size(), changed);
    std::ofstream(makeRoom(name)) << content;
}

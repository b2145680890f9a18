// The game's data folder as the program started by the stand-in sees it.
#pragma once
#include <filesystem>
#include <map>
#include <string>

/// A folder with all that another one holds, by links, and with files of its own. Gone with this object.
class GameData {
public:
    explicit GameData(const std::string& original);
    ~GameData();
    GameData(const GameData&) = delete;
    GameData& operator=(const GameData&) = delete;

    const std::string& path() const { return path_.native(); }
    /// The place for a file of its own, which hides the original one.
    std::string makeRoom(const std::string& name);
    /// Gives a settings file with texts replaced in the place of the original one.
    void replace(const std::string& name, const std::map<std::string, std::string>& texts);

private:
    GameData();
    void linkContent(const std::filesystem::path& folder);

    std::filesystem::path original_, path_;
    int folder_;  ///< open and locked while this object lives
};

// The game's data folder as the program started by the stand-in sees it.
#pragma once
#include <map>
#include <string>

/// A folder of links to all files of another one, gone with this object.
class GameData {
public:
    explicit GameData(const std::string& original);
    ~GameData();
    GameData(const GameData&) = delete;
    GameData& operator=(const GameData&) = delete;

    const std::string& path() const { return path_; }
    /// Gives a settings file with texts replaced in the place of the original one.
    void replace(const std::string& name, const std::map<std::string, std::string>& texts);

private:
    GameData();

    std::string original_, path_;
    int folder_;  ///< open and locked while this object lives
};

// Small values that outlive the program, by key, in one file of the writable directory.
#pragma once
#include <map>
#include <string>

namespace engine {

class Settings {
public:
    /// The stored value, or `fallback` when the key was never set. Numbers can be read as texts and back.
    int getInt(const std::string& key, int fallback = 0);
    std::string getText(const std::string& key, const std::string& fallback = "");

    /// Stores the value and writes the file at once; false when it could not be written.
    bool setInt(const std::string& key, int value);
    bool setText(const std::string& key, const std::string& value);

    /// Forgets what was read, so that the next call reads the file again.
    void reload();

private:
    void load();

    std::map<std::string, std::string> values_;
    bool loaded_ = false;
};

/// The one store of the program. Main thread only.
Settings& settings();

}  // namespace engine

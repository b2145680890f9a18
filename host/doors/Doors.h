// Ways into wars, the types of dialogs and the screens that the game has no button for: for `open` in play
// scripts and for the buttons of --doors.
#pragma once
#include <functional>
#include <string_view>
#include <vector>

namespace host {

struct Door {
    const char* name;
    void (*open)(int number);
    /// A war's ids or a dialog's types: a button for each. The first counts when a script names none.
    std::vector<int> numbers = {};
    /// The door of the page that must be open first.
    const char* behind = nullptr;
    /// The others need a player with a role.
    bool worksBeforeLogin = false;

    int usualNumber() const { return numbers.empty() ? 0 : numbers.front(); }
};
using Doors = std::vector<Door>;

/// Those of all features. Each has a file of its own, and a line in Doors.cpp.
const Doors& allDoors();
/// Throws std::runtime_error for an unknown name.
const Door& doorNamed(std::string_view name);

/// Throws std::runtime_error when the game isn't ready for it.
using Opening = std::function<void()>;
/// What to do in turn, each when the requests of the one before are answered.
std::vector<Opening> wayThrough(const Door& door, int number);

}  // namespace host

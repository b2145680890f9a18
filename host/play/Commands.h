// The commands of play scripts, a family a file. tests/play/README.md tells what each does.
#pragma once
#include <functional>
#include <map>
#include <string>

#include "host/play/Session.h"
#include "host/play/Words.h"

namespace host {

using Step = std::function<void(Session&)>;
/// A command reads its words when the script is read, and gives what it does when the script is played.
using Commands = std::map<std::string, Step (*)(Words&)>;

Commands battleCommands();
Commands handCommands();
Commands eyeCommands();
Commands gameCommands();
Commands serverCommands();
Commands monkeyCommands();

inline constexpr Commands (*kCommandFamilies[])() = {
    battleCommands, eyeCommands, gameCommands, handCommands, monkeyCommands, serverCommands,
};

}  // namespace host

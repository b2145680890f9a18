// A text file that plays the game instead of a person.
#pragma once
#include <iosfwd>
#include <string>
#include <vector>

namespace host {

class Window;

/// One command a line; empty lines and lines that begin with # don't count. Points are in design units,
/// origin top left.
///
///     wait N                 lets N frames pass
///     tap X Y
///     hold X Y N             presses for N frames
///     drag X1 Y1 X2 Y2 N     moves in N frames
///     key back
///     type TEXT
///     shot FILE.png          saves what shows
///     login TEXT             the channel's login succeeded, with its user data
///     loginfail TEXT         it failed, with the reason
///     payment TEXT           the channel's payment ended, with the result
///     quit
class PlayScript {
public:
    /// Throws std::runtime_error that names the file and the line of the first mistake.
    PlayScript(std::istream& text, const std::string& name);

    /// Plays until the script, a `quit` or the game ends. Frames take as long as the machine needs, but real
    /// time while the game waits for the network. Throws std::runtime_error when a picture can't be saved.
    void play(Window& window) const;

private:
    struct Kind;
    struct Command {
        const Kind* kind;
        std::vector<int> numbers;
        std::string text;
    };
    static const std::vector<Kind>& kinds();
    static Command parse(const std::string& line);
    std::vector<Command> commands_;
};

}  // namespace host

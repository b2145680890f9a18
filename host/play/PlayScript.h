// A text file that plays the game instead of a person, and checks what it shows. tests/play/README.md tells
// how to write one.
#pragma once
#include <iosfwd>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

#include "host/play/Commands.h"

namespace host {

/// A mistake in a script or a check of it that failed, with file and line.
struct ScriptFailure : std::runtime_error {
    using runtime_error::runtime_error;
};

class PlayScript {
public:
    /// Includes are looked for beside the file. Throws ScriptFailure at the first mistake.
    PlayScript(std::istream& text, const std::string& file);

    /// What its `options` lines add to the command line of the program.
    const std::vector<std::string>& options() const { return options_; }

    /// Plays from a step on. At a `restart` it gives the step that a new program goes on with. Saves
    /// "failed.png" and throws ScriptFailure when a check fails.
    std::optional<size_t> play(Session& session, size_t first = 0) const;

private:
    struct Line {
        std::string text, file;
        int number;
        std::string context = {};  // the loops and includes around it
        std::string place() const { return file + ':' + std::to_string(number) + context; }
    };
    struct PlacedStep {
        Step run;
        std::string place;
        bool bearsEndedGame;
        size_t afterTry = 0;  // the step that follows the innermost `try` around it
    };

    static std::vector<Line> linesOf(std::istream& text, const std::string& file);
    void read(std::span<const Line> lines, int depth);
    void readTried(std::span<const Line> body, int depth);
    void readCommand(const Line& line, Words& words);
    static std::span<const Line> bodyOf(std::span<const Line> lines, size_t opening);
    static std::vector<Line> included(const Line& line, Words& words);
    static std::vector<Line> repeated(std::span<const Line> body, Words& words);

    std::vector<PlacedStep> steps_;
    std::vector<std::string> options_;
};

}  // namespace host

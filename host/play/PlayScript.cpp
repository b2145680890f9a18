/*
 * Turns a text script into a flat list of steps and plays them one after another. Reading expands
 * `include`, `each` and `try` by recursion, so the steps are appended in the order they are played
 * in, and mistakes in the script's form show before the first step runs. Playing goes by index
 * into that list: a missed sight inside a `try` jumps to the step behind it, and other failures
 * leave as a ScriptFailure with a report. The same index lets a new program go on after a
 * `restart`.
 */
#include "host/play/PlayScript.h"

#include <filesystem>
#include <fstream>
#include <iostream>
#include <stdexcept>

#include "engine/scene/Director.h"

namespace host {
namespace {

// Merged once, at the first call. If two families share a name, the command of the earlier family
// stays, since merge() doesn't overwrite.
const Commands& allCommands() {
    static const Commands all = [] {
        Commands merged;
        for (const auto family : kCommandFamilies) merged.merge(family());
        return merged;
    }();
    return all;
}

void substitute(std::string& text, const std::string& variable, const std::string& value) {
    const std::string sign = '$' + variable;
    // The search goes on behind the value just put in, so a value that contains the sign itself
    // can't make this loop forever.
    for (size_t at = 0; (at = text.find(sign, at)) != text.npos; at += value.size())
        text.replace(at, sign.size(), value);
}

/// A value is put in as it was written.
std::string valueWithQuotes(Words& words) {
    // The quote has to be asked for before word() takes the value. Keeping the quotes lets a value
    // with spaces stay one word when the changed line is read again.
    return words.atQuote() ? '"' + words.word("a value") + '"' : words.word("a value");
}

/// What no script has to ask for.
void checkTheEnd(Session& session) {
    // An ended game plays no more frames, so there is nothing left to settle.
    if (!engine::Director::instance().hasEnded()) session.settle();
    session.checkStandIn();
}

std::string failureReport(Session& session, const std::string& reason) {
    const std::string picture = std::filesystem::absolute("failed.png");
    // The text is gathered before the picture is saved, because savePicture() may play one more
    // frame and so change what is shown.
    const std::string report = session.lacks.report() + session.lists.report() + session.lacks.place + ": " +
                               reason + "\nshown:\n" + session.sight().describe(true);
    session.savePicture(picture);
    return report + "picture: " + picture;
}

}  // namespace

// --- Reading

PlayScript::PlayScript(std::istream& text, const std::string& file) {
    read(linesOf(text, file), 0);
}

// Empty lines are dropped but still counted, so the numbers match the file.
std::vector<PlayScript::Line> PlayScript::linesOf(std::istream& text, const std::string& file) {
    std::vector<Line> lines;
    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        // For a line of blanks find_last_not_of() gives npos, and npos + 1 is 0, so the whole line
        // goes. The '\r' is there for files with Windows line ends.
        line.erase(line.find_last_not_of(" \t\r") + 1);
        if (!Words(line).atEnd()) lines.push_back({line, file, number});
    }
    return lines;
}

void PlayScript::read(std::span<const Line> lines, int depth) {
    constexpr int kDeepest = 20;
    for (size_t next = 0; next < lines.size(); ++next) {
        const Line& line = lines[next];
        std::vector<Line> inner;
        bool isTried = false;
        try {
            Words words(line.text);
            // The depth grows with `each` and `try` as well as with `include`. Lines at depth 20
            // are still read; the first line at depth 21 throws.
            if (depth > kDeepest) throw std::runtime_error("a file includes itself");
            if (words.take("include")) {
                inner = included(line, words);
            } else if (words.take("each")) {
                const auto body = bodyOf(lines, next);
                // Moves to the `end`, and the loop's own step goes past it. An `each` at 3 with
                // two lines in its body gives 3 + 2 + 1 = 6, so reading goes on at 7.
                next += body.size() + 1;
                inner = repeated(body, words);
            } else if (words.take("try")) {
                const auto body = bodyOf(lines, next);
                next += body.size() + 1;
                inner.assign(body.begin(), body.end());
                isTried = true;
            } else if (words.take("options")) {
                while (!words.atEnd()) options_.push_back(words.word("an option"));
            } else {
                readCommand(line, words);
            }
        } catch (const std::runtime_error& error) {
            throw ScriptFailure(line.place() + ": " + error.what());
        }
        // Stands outside the try block, so a failure from an inner line isn't caught here and
        // given a second place. After a plain command or `options`, inner is empty and the call
        // does nothing.
        isTried ? readTried(inner, depth + 1) : read(inner, depth + 1);
    }
}

// An inner `try` is read first and has already marked its steps, so these keep the innermost
// target. If the body adds steps 4 to 6, those still at 0 get 7. 0 can stand for "no try", as a
// `try` that holds a step ends at 1 or later.
void PlayScript::readTried(std::span<const Line> body, int depth) {
    const size_t first = steps_.size();
    read(body, depth);
    for (PlacedStep& step : std::span(steps_).subspan(first))
        if (step.afterTry == 0) step.afterTry = steps_.size();
}

/// The lines between an `each` or a `try` and its `end`.
std::span<const PlayScript::Line> PlayScript::bodyOf(std::span<const Line> lines, size_t opening) {
    // The opening line counts as 1, a nested `each` or `try` adds 1 and an `end` takes 1 away; the
    // body stops where the sum is back at 0. Includes aren't expanded yet, so an `end` must stand
    // in the same file as its opening.
    const auto commandOf = [lines](size_t at) { return Words(lines[at].text).word("a command"); };
    int open = 0;
    for (size_t at = opening; at < lines.size(); ++at) {
        const std::string command = commandOf(at);
        open += (command == "each" || command == "try") - (command == "end");
        if (open == 0) return lines.subspan(opening + 1, at - opening - 1);
    }
    throw std::runtime_error('"' + commandOf(opening) + "\" lacks its \"end\"");
}

void PlayScript::readCommand(const Line& line, Words& words) {
    const std::string name = words.word("a command");
    const auto command = allCommands().find(name);
    if (command == allCommands().end()) throw std::runtime_error("unknown command \"" + name + '"');
    // The command takes its words here, while the script is read, and gives back what to do later.
    // What it leaves over is a mistake, so that check has to come after it.
    steps_.push_back({command->second(words), line.place(), name == "quit" || name == "restart"});
    if (!words.atEnd()) throw std::runtime_error("too much after \"" + name + '"');
}

std::vector<PlayScript::Line> PlayScript::included(const Line& line, Words& words) {
    // The path starts from the file that holds the `include`, so a nested include is looked for
    // beside its own parent.
    const std::string path = std::filesystem::path(line.file).parent_path() / words.word("a file");
    std::ifstream file(path);
    if (!file) throw std::runtime_error("can't read " + path);
    std::vector<Line> lines = linesOf(file, path);
    // Further words replace $1, $2 and so on in the included text, before any of its lines is read
    // as a command.
    for (int number = 1; !words.atEnd(); ++number) {
        const std::string value = valueWithQuotes(words);
        for (Line& one : lines) substitute(one.text, std::to_string(number), value);
    }
    const std::string from = std::filesystem::path(line.file).filename();
    // The nearest include comes first and the outer ones follow, as in "b.txt:4 (from a.txt:7)".
    for (Line& one : lines)
        one.context = " (from " + from + ':' + std::to_string(line.number) + ')' + line.context;
    return lines;
}

// Writes out the whole body for the first value, then for the second: two lines and three values
// give six lines. A nested `each` is still plain text here, so the outer variable can also fill in
// its values.
std::vector<PlayScript::Line> PlayScript::repeated(std::span<const Line> body, Words& words) {
    const std::string variable = words.word("a name");
    std::vector<Line> lines;
    do {
        const std::string value = valueWithQuotes(words);
        for (Line line : body) {
            substitute(line.text, variable, value);
            line.context += " (" + variable + ' ' + value + ')';
            lines.push_back(std::move(line));
        }
    } while (!words.atEnd());
    return lines;
}

// --- Playing

std::optional<size_t> PlayScript::play(Session& session, size_t first) const {
    size_t next = first;
    try {
        while (next < steps_.size() && session.wish == Session::Wish::None) {
            // next already points behind the step while it runs, so after a `restart` the new
            // program doesn't repeat it.
            const PlacedStep& step = steps_[next++];
            session.lacks.place = step.place;
            try {
                if (engine::Director::instance().hasEnded() && !step.bearsEndedGame)
                    throw NotSeen("the game has ended");
                step.run(session);
            } catch (const NotSeen& missed) {
                // A `try` forgives a NotSeen and nothing else; other errors end the script even
                // inside one.
                if (step.afterTry == 0) throw;
                std::cout << step.place << ": given up: " << missed.what() << std::endl;
                // The game may have ended within the `try`. Without this the steps behind it would
                // fail with "the game has ended".
                engine::Director::instance().cancelEnd();
                next = step.afterTry;
            }
        }
        checkTheEnd(session);
    } catch (const std::runtime_error& error) {
        throw ScriptFailure(failureReport(session, error.what()));
    }
    // Lacks and list faults are collected on the way without stopping a step, so they can fail a
    // script whose steps have all passed.
    if (const std::string faults = session.lacks.report() + session.lists.report(); !faults.empty())
        throw ScriptFailure(faults);
    return session.wish == Session::Wish::Restart ? std::optional(next) : std::nullopt;
}

}  // namespace host

/*
 * Reads a script into commands and plays them on the director, frame by frame. The table in
 * kinds() drives both halves: parse() takes from it how many numbers and what text a command
 * needs, and play() calls its function. The constructor parses the whole script first, so a
 * mistake in the last line shows before the first command runs. Touches and keys enter through the
 * director's event dispatcher, channel results through JavaReports.
 */
#include "host/PlayScript.h"

#include <SDL.h>

#include <chrono>
#include <functional>
#include <istream>
#include <sstream>
#include <stdexcept>
#include <thread>

#include "app/JavaReports.h"
#include "engine/input/Event.h"
#include "engine/scene/Director.h"
#include "engine/services/Tasks.h"
#include "engine/widgets/EditBox.h"
#include "host/Window.h"

namespace host {
namespace {

using engine::Director;
using engine::Vec2;

/// Lets frames pass; false once the game or the person ended the program.
bool frames(int count) {
    using Clock = std::chrono::steady_clock;
    constexpr std::chrono::duration<double> kFrame(Director::kStep);
    Director& director = Director::instance();
    for (int i = 0; i < count && !director.hasEnded(); ++i) {
        const auto start = Clock::now();
        // Empties the queue each frame and heeds only the wish to quit, so a person's mouse or
        // keys don't disturb the script.
        for (SDL_Event event; SDL_PollEvent(&event);)
            if (event.type == SDL_QUIT) director.end();
        director.frame();
        // Pending work, such as a request, needs real time, so the frame is stretched to its full
        // length. Otherwise the next one starts at once and the script runs as fast as it can.
        if (engine::isWorkPending()) std::this_thread::sleep_until(start + kFrame);
    }
    return !director.hasEnded();
}

// Reads two neighbours from `first` on: a drag's target starts at 2.
Vec2 point(const std::vector<int>& numbers, size_t first = 0) {
    return {static_cast<float>(numbers[first]), static_cast<float>(numbers[first + 1])};
}

/// Down for `count` frames.
void press(Vec2 from, Vec2 to, int count) {
    engine::EventDispatcher& events = Director::instance().events();
    events.touchBegan(0, from);
    // Each round lets a frame pass and then moves: a drag from x 0 to 100 in 4 frames moves to 25,
    // 50, 75 and 100. With a count of 0 the touch ends at `to` without a move.
    for (int i = 1; i <= count; ++i) {
        frames(1);
        const float part = static_cast<float>(i) / static_cast<float>(count);
        if (from != to) events.touchMoved(0, from + (to - from) * part);
    }
    events.touchEnded(0, to);
    frames(1);
}

}  // namespace

// `text` names what is missing in the error message; for "key" it is also the one word allowed.
struct PlayScript::Kind {
    std::string name;
    size_t numbers;
    const char* text;  ///< what the rest of the line is; null for nothing
    std::function<void(const Command&, Window&)> run;
};

const std::vector<PlayScript::Kind>& PlayScript::kinds() {
    // Commands keep pointers into this list, so it is built once and never changed. The login,
    // payment and shot commands let no frame pass themselves; a script adds a "wait" for that.
    static const std::vector<Kind> all{
        {"wait", 1, nullptr, [](const Command& c, Window&) { frames(c.numbers[0]); }},
        {"tap", 2, nullptr, [](const Command& c, Window&) { press(point(c.numbers), point(c.numbers), 1); }},
        {"hold", 3, nullptr,
         [](const Command& c, Window&) { press(point(c.numbers), point(c.numbers), c.numbers[2]); }},
        {"drag", 5, nullptr,
         [](const Command& c, Window&) { press(point(c.numbers), point(c.numbers, 2), c.numbers[4]); }},
        {"key", 0, "back",
         [](const Command&, Window&) {
             Director::instance().events().keyPressed(engine::Key::Back);
             frames(1);
             Director::instance().events().keyReleased(engine::Key::Back);
             frames(1);
         }},
        {"type", 0, "text",
         [](const Command& c, Window&) {
             engine::EditBox::typeText(c.text);
             frames(1);
         }},
        {"shot", 0, "file",
         [](const Command& c, Window& window) {
             if (!window.picture().savePng(c.text)) throw std::runtime_error("can't save " + c.text);
         }},
        {"login", 0, "text", [](const Command& c, Window&) { JavaReports::current->loginSucceeded(c.text); }},
        {"loginfail", 0, "text",
         [](const Command& c, Window&) { JavaReports::current->loginFailed(c.text); }},
        {"payment", 0, "text", [](const Command& c, Window&) { JavaReports::current->paymentEnded(c.text); }},
        {"quit", 0, nullptr, [](const Command&, Window&) { Director::instance().end(); }},
    };
    return all;
}

PlayScript::Command PlayScript::parse(const std::string& line) {
    std::istringstream words(line);
    std::string name;
    words >> name;
    const auto kind =
        std::find_if(kinds().begin(), kinds().end(), [&](const Kind& one) { return one.name == name; });
    if (kind == kinds().end()) throw std::runtime_error("unknown command \"" + name + "\"");

    Command command{&*kind, std::vector<int>(kind->numbers), {}};
    // Stops at the first character that isn't part of a whole number: "wait 1.5" reads 1 and
    // leaves ".5", which is then too much.
    for (int& number : command.numbers)
        if (!(words >> number) || number < 0)
            throw std::runtime_error("\"" + name + "\" needs " + std::to_string(kind->numbers) +
                                     " whole numbers from 0");
    std::getline(words >> std::ws, command.text);
    // True in both wrong cases: text is needed but missing, or present but not wanted, as in "quit
    // now".
    if (command.text.empty() == (kind->text != nullptr))
        throw std::runtime_error(kind->text ? "\"" + name + "\" needs a " + kind->text
                                            : "too much after \"" + name + "\"");
    if (name == "key" && command.text != kind->text)
        throw std::runtime_error("unknown key \"" + command.text + "\"");
    return command;
}

PlayScript::PlayScript(std::istream& text, const std::string& name) {
    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        // In a blank line nothing is found, and npos + 1 is 0, so the whole line goes. The "\r"
        // covers files with Windows line ends.
        line.erase(line.find_last_not_of(" \t\r") + 1);
        const size_t first = line.find_first_not_of(" \t");
        if (first == std::string::npos || line[first] == '#') continue;
        try {
            commands_.push_back(parse(line));
        } catch (const std::runtime_error& error) {
            // Skipped lines count too, so the number matches what an editor shows.
            throw std::runtime_error(name + ":" + std::to_string(number) + ": " + error.what());
        }
    }
}

void PlayScript::play(Window& window) const {
    for (const Command& command : commands_) {
        // Checked before each command, since a running one only cuts its frames short when the
        // program ends.
        if (Director::instance().hasEnded()) return;
        command.kind->run(command, window);
    }
}

}  // namespace host

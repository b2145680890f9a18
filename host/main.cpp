// The desktop program: reads the options, starts the game and keeps its pace.
#include <SDL.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <optional>
#include <stdexcept>
#include <thread>

#include "base/Deadline.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Seal.h"
#include "host/Channel.h"
#include "host/Desktop.h"
#include "host/Showcase.h"
#include "host/doors/DoorPanel.h"
#include "host/play/PlayScript.h"

namespace {

constexpr const char* kUsage = R"(options:
  --play FILE   play a script instead of a person
  --from STEP   and begin at this step of it, as a restart does
  --relist      and write anew what its pictures show, instead of comparing it
  --times FILE  and append what its screens cost the processor
  --doors       show a handle that opens screens by name
  --size WxH    window size, 1280x720 at first
  --data DIR    game data
  --save DIR    where the game keeps its own files
  --package NAME, --version NAME, --channel NAME
                what the game hears about itself from the phone
  --user NAME   whom a channel logs in, laojiang at first; with - nobody
  --permission no
                the phone withholds what WeChat Pay needs
  --showcase    show what the engine can do
  --help        print these options
)";

constexpr int kScriptFailed = 3;   // exit status
constexpr int kLongestFrame = 30;  // seconds; after more the machine slept, or the program was stopped

/// The game's folder among those that the desktop keeps for its user.
std::string userDirectory(const char* variable, const char* usual) {
    // A variable that is unset or empty falls back to the home directory, and without HOME to the
    // current one. With HOME=/home/player and no XDG_DATA_HOME the saves go to
    // /home/player/.local/share/qmgame.
    const char* chosen = std::getenv(variable);
    const char* home = std::getenv("HOME");
    return (chosen && *chosen ? chosen : std::string(home ? home : ".") + usual) + "/qmgame";
}

struct Options {
    // The first step stays text, like the other values that parse() stores; start() turns it into
    // a number.
    std::string play, times, firstStep = "0", data = SAMPLE_DIR,
                             save = userDirectory("XDG_DATA_HOME", "/.local/share");
    int width = 1280, height = 720;
    bool showcase = false, doors = false, relists = false, help = false;
    host::Channel::Settings channel;
};

// Writes over what `options` already holds, so of two values for one option the later counts. That
// lets a script's options and the `--from` of a restart replace earlier ones. A switch can only be
// turned on.
void parse(std::span<const std::string> words, Options& options) {
    const std::map<std::string, bool*> switches{{"--showcase", &options.showcase},
                                                {"--doors", &options.doors},
                                                {"--relist", &options.relists},
                                                {"--help", &options.help}};
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string& name = words[i];
        if (const auto found = switches.find(name); found != switches.end()) {
            *found->second = true;
            continue;
        }
        // Whatever isn't a switch needs a value after it, so a last word that gets here is either
        // unknown or lacks its value.
        if (i + 1 == words.size())
            throw std::runtime_error("unknown or unfinished option " + name + "\n" + kUsage);
        const std::string value = words[++i];
        const std::map<std::string, std::string*> texts{
            {"--play", &options.play},
            {"--from", &options.firstStep},
            {"--times", &options.times},
            {"--data", &options.data},
            {"--save", &options.save},
            {"--package", &options.channel.package},
            {"--version", &options.channel.version},
            {"--channel", &options.channel.channel},
            {"--user", &options.channel.user},
            {"--permission", &options.channel.permission},
        };
        // Catches anything after the height: "1280x720" fills two fields and passes, "1280x720p"
        // fills three and is refused.
        char rest = 0;
        if (const auto text = texts.find(name); text != texts.end())
            *text->second = value;
        else if (name != "--size")
            throw std::runtime_error("unknown option " + name + "\n" + kUsage);
        else if (std::sscanf(value.c_str(), "%dx%d%c", &options.width, &options.height, &rest) != 2 ||
                 options.width <= 0 || options.height <= 0)
            throw std::runtime_error("--size needs a value such as 1280x720");
    }
}

std::optional<host::PlayScript> readScript(const std::string& path) {
    // No path means that a person plays, which start() recognises by the empty result.
    if (path.empty()) return {};
    std::ifstream file(path);
    if (!file) throw std::runtime_error("can't read " + path);
    return host::PlayScript(file, path);
}

/// Shows 60 frames a second until the game ends.
void run(host::Desktop& desktop, engine::Application& application) {
    using Clock = std::chrono::steady_clock;
    constexpr auto kFrame =
        std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(engine::Director::kStep));
    engine::Director& director = engine::Director::instance();
    auto last = Clock::now(), next = last;
    // Renewed once the events are handled, so it measures the frame and the sleep after it, but
    // not the wait of a paused game.
    Deadline frameDue = Deadline::in(kLongestFrame);
    while (!director.hasEnded()) {
        if (frameDue.hasPassed() && !director.isPaused()) desktop.wakeUp(application);
        SDL_Event event;
        // A paused game sleeps here until something happens instead of spinning; the loop below
        // then takes whatever else has gathered.
        if (director.isPaused() && SDL_WaitEvent(&event)) desktop.handle(event, application);
        while (SDL_PollEvent(&event)) desktop.handle(event, application);
        frameDue = Deadline::in(kLongestFrame);
        const auto now = Clock::now();
        // The director hears the real time since the last frame, a pause included, not a fixed
        // step.
        director.frame(std::chrono::duration<float>(now - last).count());
        last = now;
        // After a slow frame the next one comes at once and makes up for it.
        next = std::max(next + kFrame, Clock::now());
        // Sleeps until a point in time rather than for a span, so the work of a frame shortens its
        // sleep: after 5 ms of work about 12 ms remain of the 16.7.
        std::this_thread::sleep_until(next);
    }
}

/// Frees the scene while the game's own object still lives.
struct Running {
    ~Running() { engine::Director::shutDown(); }
};

/// Gives the step of the script that follows a `restart`.
std::optional<size_t> start(const Options& options, const std::optional<host::PlayScript>& script) {
    // The folders and the key file are set before the game is made, so that it finds them from its
    // first moment.
    engine::files().setPackagedRoot(options.data);
    engine::files().setWritableDirectory(options.save);
    engine::setSealKeyFile(userDirectory("XDG_CONFIG_HOME", "/.config") + "/device.key");
    host::Desktop desktop(options.width, options.height);
    // With a script at the controls the desktop doesn't open pages.
    desktop.opensPages = !script;
    host::Channel channel(options.channel);
    const std::unique_ptr<engine::Application> application = engine::makeApplication && !options.showcase
                                                                 ? engine::makeApplication()
                                                                 : std::make_unique<host::Showcase>();
    // Locals go in reverse order, so the place of this line matters: the session ends first, then
    // the scene is freed, and only then the application, channel and desktop go.
    const Running running;
    std::optional<host::Session> session;
    // The session exists before the game launches, but it begins only below, once there is a
    // window to give it.
    if (script) session.emplace();
    if (!application->didFinishLaunching()) throw std::runtime_error("the game didn't start");
    if (!desktop.window()) throw std::runtime_error("the game opened no window");
    // A script can do with a window that nobody sees, a person can't. Whoever names a video driver
    // in the environment is taken to have chosen it.
    if (!script && !desktop.window()->isSeen() && !std::getenv("SDL_VIDEODRIVER"))
        throw std::runtime_error("There is no display that could show the game.");
    if (options.doors) host::addDoorHandle();
    if (!script) {
        run(desktop, *application);
        // An empty result tells main() that no restart is wanted.
        return {};
    }
    if (!options.times.empty()) session->stopwatch.emplace(options.times);
    session->begin(*desktop.window(), application.get());
    // Text that doesn't begin with a number throws here, and main() reports it like other errors.
    const size_t firstStep = std::stoul(options.firstStep);
    // A first step above 0 marks the continuation of a run that has already begun.
    session->lists = host::ShownLists(options.play, options.relists, firstStep > 0);
    return script->play(*session, firstStep);
}

/// Much of the game lives as long as the program, so only a new program is a new start.
[[noreturn]] void restart(std::vector<std::string> arguments, size_t step) {
    // Added at the end, where it overrides an earlier one: after "--from 3 --from 7" the step is
    // 7.
    arguments.insert(arguments.end(), {"--from", std::to_string(step)});
    // These point into the strings of `arguments`, which must not change any more. The null at the
    // end is how execv finds where the list stops.
    std::vector<char*> words;
    for (std::string& argument : arguments) words.push_back(argument.data());
    words.push_back(nullptr);
    // The link leads to the running program itself, whatever the current directory or the name it
    // was called by. On success execv doesn't return, so reaching the next line is always a
    // failure.
    execv(std::filesystem::read_symlink("/proc/self/exe").c_str(), words.data());
    throw std::runtime_error("can't start again");
}

}  // namespace

int main(int count, char** words) try {
    // Keeps the program's name in front, because restart() hands on the whole list; parse() gets
    // it without the name.
    const std::vector<std::string> arguments(words, words + count);
    Options options;
    parse(std::span(arguments).subspan(1), options);
    const std::optional<host::PlayScript> script = readScript(options.play);
    // Read after the command line, so where both set an option the script's value wins.
    if (script) parse(script->options(), options);
    if (options.help) {
        std::cout << kUsage;
        return EXIT_SUCCESS;
    }
    // start() has returned by now and its window, session and game are gone. That has to come
    // first, as execv runs no destructors.
    if (const auto step = start(options, script)) restart(arguments, *step);
    return EXIT_SUCCESS;
} catch (const host::ScriptFailure& failure) {
    // A failed script reports on the standard output and has an exit status of its own, so a
    // caller can tell it from a program that couldn't run.
    std::cout << failure.what() << std::endl;
    return kScriptFailed;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return EXIT_FAILURE;
}

// Serves the game, and runs it when it is given as a command.
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>

#include <iostream>
#include <optional>
#include <stdexcept>

#include "base/JsonRead.h"
#include "base/Security.h"
#include "engine/services/Files.h"
#include "standin/GameServer.h"
#include "standin/UpdateService.h"
#include "standin/world/GameData.h"

namespace {

constexpr const char* kUsage =
    R"(qmgame-standin [--data DIR] [--fault REQUEST=KIND]... [--patch-time MS] [--build NAME] [--ports any]
               [--journal FILE | --seed N] [COMMAND...]
Serves while the command runs, which gets "--data DIR --version NAME" as its first options, or else until it is stopped.
It takes the ports that the data name if they are free, or with "--ports any" always others.
NAME: huawei, quick, x7sy or google; the game runs as that channel's build.
With a journal it remembers its players there from one run to the next.
With a seed each run is the same: chance begins with it, and the time on one date, from where only the game moves it.
Then it gives no version, since that changes with the newest resource patch.
KIND: close, lost, late, forged, broken, refuse, empty, unknown, gateway or garble=SEED; it spoils the first answer to the request.
)";

constexpr int64_t kDateWithSeed = 1781661600;  // 2026-06-17 10:00, a Wednesday

struct Options {
    std::string data = SAMPLE_DIR, build = "official", seed, journal;
    std::map<std::string, Fault> faults;
    std::chrono::milliseconds patchTime{1500};  // slow enough for a person to see the progress
    bool anyPorts = false;
    std::vector<char*> command;
};

Options parse(int count, char** words) {
    Options options;
    int next = 1;
    for (; next < count && std::string_view(words[next]).starts_with("--"); next += 2) {
        const std::string name = words[next];
        if (next + 1 == count) throw std::runtime_error(name + " needs a value\n" + kUsage);
        const std::string value = words[next + 1];
        if (name == "--data")
            options.data = value;
        else if (name == "--build")
            options.build = value;
        else if (name == "--ports" && value == "any")
            options.anyPorts = true;
        else if (name == "--seed")
            options.seed = value;
        else if (name == "--journal")
            options.journal = value;
        else if (name == "--patch-time")
            options.patchTime = std::chrono::milliseconds(std::stoi(value));
        else if (const size_t sign = value.find('='); name == "--fault" && sign != value.npos)
            options.faults.emplace(value.substr(0, sign), Fault::parse(value.substr(sign + 1)));
        else
            throw std::runtime_error("unknown option " + name + "\n" + kUsage);
    }
    options.command.assign(words + next, words + count);
    return options;
}

/// The address that a settings file gives under a key, and its port.
struct Address {
    Address(const std::string& file, const char* key) {
        Json::Value root;
        readJson(engine::files().read(file), root);
        const Json::Value& entry = root.isArray() ? root[0] : root;
        text = entry.isObject() ? entry[key].asString() : "";
        const size_t colon = text.rfind(':');
        port = colon == text.npos ? 0 : std::atoi(text.c_str() + colon + 1);
    }
    std::string text;
    int port;
};

int childId = 0;

/// Runs the command with signals passed on to it, and gives its exit status.
int run(const std::vector<char*>& command, std::vector<std::string> firstOptions) {
    std::vector<char*> words{command[0]};
    for (std::string& option : firstOptions) words.push_back(option.data());
    words.insert(words.end(), command.begin() + 1, command.end());
    words.push_back(nullptr);
    if (const int error = posix_spawnp(&childId, words[0], nullptr, nullptr, words.data(), environ))
        throw std::runtime_error(std::string("can't start ") + words[0] + ": " + std::strerror(error));
    for (const int signal : {SIGINT, SIGTERM, SIGHUP})
        ::signal(signal, [](int number) { kill(childId, number); });
    int status = 0;
    while (waitpid(childId, &status, 0) < 0 && errno == EINTR) {
    }
    return WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
}

std::unique_ptr<GameServer> startGameServer(const Options& options, int port) {
    if (!options.seed.empty()) return std::make_unique<GameServer>(options.data, port, Clock(kDateWithSeed));
    if (options.journal.empty()) return std::make_unique<GameServer>(options.data, port);
    const auto remembering = [&] {
        return std::make_unique<GameServer>(options.data, port, Clock(),
                                            std::make_unique<Journal>(options.journal));
    };
    try {
        return remembering();
    } catch (const Journal::Outdated& reason) {
        const std::string aside = Journal::putAside(options.journal);
        std::cerr << "This version can't go on with what was played before (" << reason.what()
                  << "). It is now in " << aside << ", and everything begins anew.\n";
        auto server = remembering();
        server->withWorld([&aside](World& world) {
            world.notice = "此前的存档与新版本不合，已另存为" + aside + "，一切从头开始。";
        });
        return server;
    }
}

int serve(const Options& options) {
    engine::files().setPackagedRoot(options.data);
    if (!Security::load(engine::files().read("security.json")))
        throw std::runtime_error("no security.json in " + options.data);
    const Address game("game/json/fenfu.json", "appAddress"), check("network.json", "updateCheck"),
        patches("network.json", "patchFiles");
    const auto portOf = [&options](const Address& address) { return options.anyPorts ? 0 : address.port; };

    // Cleared away after the server has let go of its journal, so that the game can start again at once, and
    // filled after the server's start, which may take long: who stops that leaves nothing behind.
    std::optional<GameData> folder;
    const std::unique_ptr<GameServer> gameServer = startGameServer(options, portOf(game));
    GameData& data = folder.emplace(options.data);
    const std::string patchHome = options.data + (options.build == "google" ? "/google" : "");
    UpdateService updates(patchHome, portOf(check), portOf(patches), options.patchTime);
    if (!options.seed.empty()) gameServer->control("seed " + options.seed);
    if (options.build == "google")
        gameServer->withWorld([](World& world) { world.tables.currency = "googlePrice"; });
    for (const auto& [request, fault] : options.faults) gameServer->misbehave(request, fault);
    for (const char* list : {"game/json/fenfu.json", "game/json/fenfuGF.json"})
        data.replace(list, {{game.text, gameServer->address()}});
    data.replace("network.json",
                 {{check.text, updates.checkAddress()}, {patches.text, updates.patchAddress()}});
    data.replace("function.txt",
                 {{R"("SDKChannelId": "official")", R"("SDKChannelId": ")" + options.build + '"'}});
    updates.saveCertificate(data.makeRoom("standin.pem"));

    setenv("QMGAME_STANDIN", gameServer->address().c_str(), 1);  // for play scripts
    std::vector<std::string> gameOptions{"--data", data.path()};
    if (options.seed.empty()) gameOptions.insert(gameOptions.end(), {"--version", updates.gameVersion()});
    if (!options.command.empty()) return run(options.command, gameOptions);
    std::cout << "options for the game:";
    for (const std::string& word : gameOptions) std::cout << ' ' << word;
    std::cout << std::endl;
    sigset_t signals;
    sigemptyset(&signals);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&signals, signal);
    int received = 0;
    return sigwait(&signals, &received);
}

}  // namespace

int main(int count, char** words) try {
    return serve(parse(count, words));
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return EXIT_FAILURE;
}

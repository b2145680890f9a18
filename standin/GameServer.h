// A small game server of our own, which takes the place of the real one for playing and testing.
#pragma once
#include <chrono>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "standin/Fault.h"
#include "standin/Journal.h"
#include "standin/LocalServer.h"
#include "standin/requests/Requests.h"

class GameServer {
public:
    /// Listens at once; see LocalServer about the port. With a journal the world is as that left it; throws
    /// Journal::Outdated when it can't be made so.
    explicit GameServer(const std::string& dataFolder, int wantedPort = 0, Clock clock = {},
                        std::unique_ptr<Journal> journal = {});

    /// What stands in front of a request's name.
    std::string address() const { return server_.url("/"); }
    int port() const { return server_.port(); }

    /// Adds a request or replaces one.
    void handle(const std::string& name, Request request);
    void misbehave(const std::string& name, Fault fault, int times = 1);
    /// Lets a test look at the world or change it, between two requests.
    template <class Use>
    auto withWorld(Use use) {
        const std::lock_guard lock(mutex_);
        return use(world_);
    }
    /// How often a request came in.
    int received(const std::string& name) const;

    // --- GameServerControl.cpp
    /// Carries out a line of the control channel, which is also served as a POST to address() + "control":
    ///
    ///     clock +SECONDS            moves the clock
    ///     expel USER                throws that account out of its clan
    ///     displace USER             logs that account in elsewhere
    ///     seed N                    starts the server's chance afresh
    ///     keep                      remembers what all players and clans have
    ///     rewind                    gives them that again; the clock goes on
    ///     fault NAME=KIND [TIMES]   spoils the next answer, or several; the kind "none" takes that back
    ///     mishaps SEED PERCENT      spoils so many of all answers, each in some way
    ///     received NAME             gives how often the request came in
    ///     player MARKCODE           gives the heroes, goods and currencies that the player has in play
    ///     veteran NAME              adds an account that is like laojiang before he has played
    ///     invite NAME WAR TYPE      opens an activity war (type 1) or a score race (2) for an account
    ///     complaints                gives the unknown and wrongly signed requests, one a line
    ///
    /// Throws std::runtime_error for any other line; the POST then has status 400 and the reason.
    std::string control(const std::string& line);

private:
    struct Reply {
        int status = 200;
        std::string body;
        bool isHeld = false;
    };

    struct Command;
    static const Command kCommands[];

    void listen();
    bool hearOfPayment(const std::string& body);
    /// What a client was told must be there at the next start.
    bool remembersAll() { return !journal_ || journal_->catchUp(); }
    void respond(const httplib::Request& request, httplib::Response& response);
    Reply answer(const std::string& name, const httplib::Request& sent, std::optional<Fault> fault);
    Account* checkedAccount(const Request& request, const Json::Value& fields, const std::string& body);
    void doAgain(const Journal& journal);
    bool doAgain(const Journal::Entry& entry);

    mutable std::mutex mutex_;  // requests come on threads of their own
    World world_;
    std::optional<PlayedWorld> kept_;
    std::unique_ptr<Journal> journal_;
    Requests requests_;
    std::map<std::string, std::pair<Fault, int>> faults_;  // with how many more times
    Mishaps mishaps_;
    std::map<std::string, int> received_;
    std::vector<std::string> complaints_;
    bool garbledServerKeys_ = false;  // then wrong ones aren't the game's fault
    LocalServer server_;
};

// A small game server of our own, which takes the place of the real one for playing and testing.
#pragma once
#include <chrono>
#include <mutex>
#include <string>

#include "standin/LocalServer.h"
#include "standin/requests/Requests.h"

/// How the next answers go wrong.
enum class Fault { CloseConnection, AnswerLate, SignWrongly, BreakJson };

class GameServer {
public:
    /// Listens at once; see LocalServer about the port.
    explicit GameServer(const std::string& dataFolder, int wantedPort = 0);

    /// What stands in front of a request's name.
    std::string address() const { return server_.url("/"); }
    int port() const { return server_.port(); }

    /// Adds a request or replaces one.
    void handle(const std::string& name, Request request);
    void misbehave(const std::string& name, Fault fault, int times = 1);
    /// How often a request came in.
    int received(const std::string& name) const;

private:
    struct Reply {
        int status = 200;
        std::string body;
    };

    void respond(const httplib::Request& request, httplib::Response& response);
    Reply answer(const std::string& name, const httplib::Request& sent, bool signsRightly);
    Account* checkedAccount(const Request& request, const Json::Value& fields, const std::string& body);

    mutable std::mutex mutex_;  // requests come on threads of their own
    World world_;
    Requests requests_;
    std::map<std::string, std::pair<Fault, int>> faults_;  // with how many more times
    std::map<std::string, int> received_;
    LocalServer server_;
};

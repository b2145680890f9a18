// The whole game on the sample data with a player logged in, and the stand-in behind it. No screen is open.
#pragma once
#include <string>
#include <vector>

#include "standin/GameServer.h"
#include "support/StartedGame.h"

class SampleSession {
public:
    explicit SampleSession(const std::string& account = "fengyuan");

    /// Forgets the player and loads all again from the server.
    void logIn(const std::string& account);
    /// Waits until no request is under way, for which no time passes.
    static void settle();

    /// How often a text, or a picture by the end of its name, shows.
    static int count(const std::string& target);
    static bool shows(const std::string& target) { return count(target) > 0; }
    /// Where they can be touched, from back to front.
    static std::vector<engine::Vec2> pointsOf(const std::string& target);
    /// Touches the front-most one, once its screen was seen, and settles.
    static void tap(const std::string& target);
    /// The same without waiting: no reply has come yet.
    static void press(const std::string& target);

    GameServer server;
    StartedGame game;
};

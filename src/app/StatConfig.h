// What happens in the game, for statistics of its makers. This build reports nothing of it.
#pragma once
#include <map>
#include <string>

class StatConfig {
public:
    const char* getLocalAccountId() const { return "LC"; }
    /// Who plays, and on what, as a query text.
    std::string getGameAccountInfo() const;

    void SetAccountConfig(const std::string&, const std::string&, int) {}
    void SetAccountConfigLv(const std::string&, const std::string&, int) {}
    void onUserLevelChanged(int) {}
    void onBeginMission(const char*) {}
    void onCompletedMission(const char*) {}
    void onFailedMission(const char*, const char*) {}
    void onEvent(const char*, const std::map<std::string, std::string>* = nullptr) {}
    void onPurchaseBuy(int, int) {}
    void onUseBuy(int, int) {}
};

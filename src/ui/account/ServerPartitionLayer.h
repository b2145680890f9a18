// The dialog in which the player chooses a game server.
#pragma once
#include <json/json.h>

#include <array>

#include "app/VxLayer.h"
#include "engine/services/Http.h"

class ServerPTableView;
namespace engine {
class MenuItem;
}

class ServerPartitionLayer : public VxLayer {
public:
    /// `list` is the server's answer with all servers and the recent ones. The owner hears of a choice by
    /// updateShow(id, status, name), which makes the server the current one, and by updateState() once the
    /// player's data on it has come.
    static ServerPartitionLayer* create(EventDelegate* owner, Json::Value list);
    bool init(EventDelegate* owner, Json::Value list);

private:
    engine::MenuItem* makeTab(int number);
    void showTab(int number);
    void updateInfo();
    void onHttpRequestCompleted(const engine::HttpResponse& response);

    DelegateRef owner_;
    Json::Value list_;
    std::array<engine::MenuItem*, 2> tabs_{};
    engine::Node* middle_ = nullptr;
    ServerPTableView* servers_ = nullptr;
    int current_ = -1;
};

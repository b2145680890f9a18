// The dialog in which the player chooses a game server.
#pragma once
#include <json/json.h>

#include "app/nodes/VxLayer.h"

class ServerPTableView;
struct ServerPData;

class ServerPartitionLayer : public VxLayer {
public:
    /// `list` is the server's answer with all servers and the recent ones. The owner hears of a choice by
    /// updateShow(id, status, name), which makes the server the current one, and by updateState() once the
    /// player's data on it has come.
    static ServerPartitionLayer* create(EventDelegate* owner, Json::Value list);
    bool init(EventDelegate* owner, Json::Value list);

private:
    void showTab(int number);
    void choose(const ServerPData& server);

    DelegateRef owner_;
    Json::Value list_;
    engine::Node* middle_ = nullptr;
    ServerPTableView* servers_ = nullptr;
};

// The game servers to choose from, two in a row.
#pragma once
#include <json/json.h>

#include <functional>
#include <string>
#include <vector>

#include "ui/kit/TapSprite.h"

namespace engine {
class Label;
}

struct ServerPData {
    int server = 0;  // id
    int status = 0;  // 1 new, 2 smooth, 3 full, 4 under maintenance
    std::string name;
};

class ServerPSprite : public TapSprite {
public:
    using Choice = std::function<void(const ServerPData&)>;

    static ServerPSprite* create(const Choice& chosen);
    bool init(const Choice& chosen);
    void updateSprite(const ServerPData* server);

private:
    ServerPSprite() : TapSprite(10) {}
    template <std::derived_from<engine::Object> T, class... Args>
    friend T* engine::make(Args&&... args);
    void tapped() override;

    Choice chosen_;
    const ServerPData* server_ = nullptr;
    engine::Label *status_ = nullptr, *name_ = nullptr;
};

class ServerPTableView : public engine::Node {
public:
    /// `list` as the server sent it; `chosen` never gets a server under maintenance.
    static ServerPTableView* create(const Json::Value& list, ServerPSprite::Choice chosen);
    bool init(const Json::Value& list, ServerPSprite::Choice chosen);

private:
    void choose(const ServerPData& server) const;

    std::vector<ServerPData> servers_;
    ServerPSprite::Choice chosen_;
};

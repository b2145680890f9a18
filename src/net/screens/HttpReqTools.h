// The requests of the country map.
#pragma once
#include <string>

#include "app/nodes/EventDelegate.h"
#include "engine/scene/Object.h"

class HttpReqTools : public engine::Object {
public:
    static HttpReqTools* getInstance();

    enum Kind { MyPosition, Move, AllCityUsers, SomeUsers, EliteWar };

    /// Kinds: 0 the player's place, whose reply opens the map; 1 a move; 2 everybody's cities; 3 the players
    /// around; 4 the elite war. Without a body only the player's token is sent. The delegate gets
    /// onHttpReqSucceed(kind, result).
    void onHttpRequest(int kind, const std::string& body, EventDelegate* delegate);

private:
    HttpReqTools() = default;
};

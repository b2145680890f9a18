// The requests of the country map.
#pragma once
#include <string>

#include "app/nodes/EventDelegate.h"
#include "engine/scene/Object.h"

class HttpReqTools : public engine::Object {
public:
    static HttpReqTools* getInstance();

    enum Kind {
        MyPosition,  // whose reply opens the map
        Move,
        AllCityUsers,
        SomeUsers,  // those around the player
        EliteWar
    };

    /// Without a body only the player's token is sent. The delegate gets onHttpReqSucceed(kind, result).
    void onHttpRequest(int kind, const std::string& body, EventDelegate* delegate);

private:
    HttpReqTools() = default;
};

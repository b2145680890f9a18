// The face that the requests of activities, payments and the season have for an EventDelegate.
#pragma once
#include <string>

#include "app/nodes/EventDelegate.h"
#include "net/HttpData.h"

class WzNetwork {
public:
    static WzNetwork* getInstance();

    /// Sends the request and holds touches back until the reply, which goes to the delegate's
    /// onHttpReqSucceed or onHttpReqFailed with the tag, or the name without one.
    void request(const HttpData& data, EventDelegate* delegate, const std::string& tag = "");

private:
    WzNetwork() = default;
};

// What the city asks of features that don't exist yet: nothing is running, every list is empty.
#include "standin/requests/Requests.h"

namespace {

Request alwaysAnswering(const char* member, Json::Value value, const char* signedFields = "gameToken") {
    Json::Value result;
    result[member] = std::move(value);
    return {signedFields, [result](const Call&) { return result; }};
}

}  // namespace

Requests laterRequests() {
    const Json::Value none = Json::arrayValue;
    return {
        {"receiveVip", alwaysAnswering("goods", none)},
    };
}

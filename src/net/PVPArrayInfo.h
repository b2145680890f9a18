// A line-up of the arena: who stands on which of its six places.
#pragma once
#include <json/json.h>

#include <map>
#include <string>

struct PVPArrayItem {
    int PointID = 0;  // place, 0 to 5
    int OrderID = 0;
    int ActorID = 0;  // hero id, 0 for nobody

    void loadJson(const Json::Value& value);
    Json::Value saveJson() const;
};

/// The server counts the second unit of a pair of heroes as one more item on the same place; here the first
/// one stands for both.
struct PVPArrayInfo {
    bool IsInit = false;  // received or set up
    int ArrayID = 0;
    std::map<int, PVPArrayItem> items;  // by place

    void loadJson(const Json::Value& value);
    Json::Value saveJson() const;
    /// As a request carries it.
    std::string text() const;
    void clearArray() { *this = {}; }
};

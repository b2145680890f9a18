// The wars of a city beside the players who are in it.
#pragma once
#include <map>

#include "ui/modes/ModeScreen.h"

class CityInfoLayer : public ModeScreen {
public:
    /// The keys of `wars` are their ids.
    static void open(const std::map<int, int>& wars, const Json::Value& result);
    bool init(const std::map<int, int>& wars, const Json::Value& result);

private:
    using VxLayer::init;
};

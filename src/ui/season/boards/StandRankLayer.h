// A season's two rankings, each above the player's own place.
#pragma once
#include <json/json.h>

#include "ui/season/boards/SeasonBoard.h"

class StandRankLayer : public SeasonBoard {
public:
    /// Opens when the reply comes.
    static void ask(engine::Object* asker, int seasonId);
    bool init(const Json::Value& result);

private:
    using VxLayer::init;
};

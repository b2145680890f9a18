// Who holds the best score of each city.
#pragma once
#include <json/json.h>

#include "ui/season/boards/SeasonBoard.h"

class StandWarIdRankLayer : public SeasonBoard {
public:
    /// Opens when the reply comes.
    static void ask(engine::Object* asker, int seasonId);
    bool init(const Json::Value& result);

private:
    using VxLayer::init;
};

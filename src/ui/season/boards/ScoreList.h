// The list of the season's rankings and records: a place or a city, a player and a score.
#pragma once
#include <json/json.h>

#include <string>
#include <vector>

#include "ui/kit/DialogParts.h"

struct StandRank {
    int rank = 0, score = 0;
    std::string strName;
    std::string strWarName;  // of a record

    /// A score with a fraction is cut.
    static StandRank of(const Json::Value& entry);
};

inline constexpr TextLook kRankedName{.color = {255, 204, 0}, .outline = {106, 87, 73}};

enum class FirstColumn { Place, City };
engine::Node* scoreList(const engine::Rect& view, std::vector<StandRank> rows, FirstColumn first);

/*
 * Reads ranking entries out of a reply and draws such rows as a list, three texts on a picture bar
 * for each. The rows travel by value into the fill callback, which owns them from then on, so a
 * tile can still be drawn after the caller has returned.
 */
#include "ui/season/boards/ScoreList.h"

#include <algorithm>
#include <climits>

#include "base/JsonRead.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/lists/RankRow.h"
#include "ui/season/SeasonParts.h"

using namespace engine;

StandRank StandRank::of(const Json::Value& entry) {
    StandRank row;
    takeMember(row.rank, entry, "rank");
    takeMember(row.strName, entry, "nickname");
    // Clamped before the cast, which is undefined for a double outside the int range: 3e9 becomes
    // 2147483647. Without a number the score stays 0.
    if (const Json::Value& score = memberOf(entry, "score"); score.isDouble())
        row.score = static_cast<int>(std::clamp<double>(score.asDouble(), INT_MIN, INT_MAX));
    return row;
}

Node* scoreList(const Rect& view, std::vector<StandRank> rows, FirstColumn first) {
    // Counted before the capture below moves the rows out and leaves this vector empty.
    const int count = static_cast<int>(rows.size());
    const auto fill = [rows = std::move(rows), first](Node& tile, int index) {
        const StandRank& row = rows[static_cast<size_t>(index)];
        Sprite* const back = addTo(&tile, sharedPicture(seasonPicture("season_bg4_3"), {261, 29}));
        const float y = middleOf(*back).y;
        if (first == FirstColumn::Place)
            back->addChild(rankBadge(row.rank, {60, y}, "img_ui/season/global_ph_icon%d.png"));
        else
            back->addChild(textAt({60, y}, row.strWarName, kRankedName));
        back->addChild(textAt({225, y}, row.strName, kRankedName));
        back->addChild(textAt({440, y}, std::to_string(row.score), {.size = 16}));
    };
    return ListView::create({.view = view, .tile = {522, 58}}, count, fill);
}

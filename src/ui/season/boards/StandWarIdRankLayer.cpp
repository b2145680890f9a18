/*
 * Asks for the best records of a season and lists them with the city's name in the first column.
 * The reply knows the cities by number, so init joins each entry with the name from the war table
 * before the rows go to the list.
 */
#include "ui/season/boards/StandWarIdRankLayer.h"

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "ui/season/boards/ScoreList.h"

using namespace engine;

void StandWarIdRankLayer::ask(Object* asker, int seasonId) {
    Ask(asker, "getSeasonWarBestRecord", fieldsOfSeason(seasonId)).then([](const Json::Value& result) {
        SceneHandler::getInstance()->addFuncLayer(makeInit<StandWarIdRankLayer>(result));
    });
}

bool StandWarIdRankLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    std::vector<StandRank> rows;
    eachNumbered(memberOf(result, "seasonWarList"), [&rows](int warId, const Json::Value& entry) {
        rows.push_back(StandRank::of(entry));
        // The city's number is the entry's key, not one of its members, so StandRank::of can't
        // fill the name. A number unknown to the table keeps its row, with an empty name.
        if (const NetWarInfo* const war = qmData->warMap.row(warId)) rows.back().strWarName = war->name;
    });
    addBoard(kListBoard, LL("stantseasonInfoduihuan"));
    const Vec2 middle = middleOf(*board_);
    board_->addChild(sharedPicture(seasonPicture("season_bg4_6"), {middle.x, middle.y * 2 - 56}));
    board_->addChild(
        scoreList({middle.x - 261, middle.y - 180, 522, 305}, std::move(rows), FirstColumn::City));
    return true;
}

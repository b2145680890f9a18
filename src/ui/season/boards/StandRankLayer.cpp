/*
 * Asks for a season's rankings and shows them behind two side tabs. Both panes are made from the
 * same reply: the tab's number picks a set of member names, and rankingPane reads the list and the
 * player's own line through them. Changing the tab therefore sends no further request.
 */
#include "ui/season/boards/StandRankLayer.h"

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "ui/kit/pages/Tabs.h"
#include "ui/season/boards/ScoreList.h"

using namespace engine;

namespace {

// These numbers also form the keys of the tabs' captions, stantseasonInfo11 and stantseasonInfo12,
// so they can't be renumbered without the texts.
constexpr int kWarTab = 11, kBossTab = 12;

// What differs between the two rankings: three member names of the reply and the text key of the
// note at the bottom.
struct RankingKeys {
    const char *list, *ownRank, *ownScore, *note;
};
constexpr RankingKeys kWarRanking{"warRanks", "warMyRank", "warRankScore", "stantseasonInfo201"};
constexpr RankingKeys kBossRanking{"warBossRanks", "warBossMyRank", "warBossScore", "stantseasonInfo202"};

Node* rankingPane(const Json::Value& result, const RankingKeys& keys, Vec2 middle) {
    Node* const pane = Node::create();
    std::vector<StandRank> rows;
    for (const Json::Value& entry : listOf(memberOf(result, keys.list))) rows.push_back(StandRank::of(entry));
    pane->addChild(
        scoreList({middle.x - 261, middle.y - 105, 522, 230}, std::move(rows), FirstColumn::Place));

    const int rank = intMember(result, keys.ownRank), score = intMember(result, keys.ownScore);
    Sprite* const own = addTo(pane, sharedPicture(seasonPicture("season_bg4_4"), {middle.x + 1, 60}));
    const float y = middleOf(*own).y;
    // A rank below 1, which a missing member also gives, means no place, and a text stands in for
    // the number.
    own->addChild(textAt({80, y}, rank < 1 ? LL("stantseasonInfo203") : std::to_string(rank)));
    own->addChild(textAt({245, y}, history->playerInfo->Name, kRankedName));
    own->addChild(textAt({460, y}, std::to_string(score), {.size = 16}));
    pane->addChild(textAt({middle.x, 23}, LL(keys.note), {.size = 16, .color = Colors::Brown}));
    return pane;
}

}  // namespace

void StandRankLayer::ask(Object* asker, int seasonId) {
    Ask(asker, "seasonWarRank", fieldsOfSeason(seasonId)).then([](const Json::Value& result) {
        SceneHandler::getInstance()->addFuncLayer(makeInit<StandRankLayer>(result));
    });
}

bool StandRankLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    addBoard(kListBoard, LL("stantseasonInfotxt2"));
    const Vec2 middle = middleOf(*board_);
    board_->addChild(sharedPicture(seasonPicture("season_bg4_1"), {middle.x, middle.y * 2 - 56}));
    // The builder holds its own copy of the result, because the reference ends with the reply's
    // handler while a pane may be built at a later tap on a tab.
    Panes* const panes =
        addTo(board_, Panes::create([result, middle](int tab) {
                  return rankingPane(result, tab == kWarTab ? kWarRanking : kBossRanking, middle);
              }));
    addSideTabs({kWarTab, kBossTab}, kWarTab, [panes](int tab) { panes->show(tab); });
    return true;
}

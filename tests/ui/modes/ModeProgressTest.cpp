/*
 * Checks how the game modes turn server replies, saved progress and table rows into what their
 * screens list. The tests feed JSON through parsed or write straight into history and qmData, then
 * compare the rows that come out. Malformed entries are mixed in on purpose, as they must neither
 * break a list nor open anything. Two tests go on to put a layer on the stage, to see which
 * requests leave and which pictures appear.
 */
#include <gmock/gmock.h>

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "support/SampleSession.h"
#include "ui/campaign/LevyLayer.h"
#include "ui/campaign/StageLists.h"
#include "ui/citywar/RandomData.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/modes/chapters/ChapterProgress.h"
#include "ui/modes/daily/DailyDate.h"
#include "ui/modes/daily/DailySelectLayer.h"
#include "ui/modes/random/RandomWarIdCell.h"
#include "ui/modes/tower/TowerProgress.h"

using testing::ElementsAre;
using testing::Pair;

namespace {

struct ModeProgress : testing::Test, SampleSession {
    static Json::Value parsed(const char* text) {
        Json::Value value;
        readJson(text, value);
        return value;
    }
};

}  // namespace

TEST_F(ModeProgress, OpenDungeonsComeFirstAndTriesNeverFallBelowNone) {
    std::vector<std::pair<int, int>> triesOfWars;
    // 2021 has used 9 of 3 tries and shows 0, not -6. 2011 comes before it although it is listed
    // later, 2002 and the bare 7 add no row, and the dungeons that are not open follow with 0.
    for (const DailyDate& dungeon :
         DailyDate::today(parsed(R"([{"warID":2021,"num":9,"maxNum":3,"isOpen":true},
            {"warID":2011,"num":1,"isOpen":1},{"warID":2002,"isOpen":true},7])")))
        triesOfWars.emplace_back(dungeon.warId(), dungeon.curNum);
    EXPECT_THAT(triesOfWars, ElementsAre(Pair(2011, 4), Pair(2021, 0), Pair(2001, 0), Pair(2031, 0)));
}

TEST_F(ModeProgress, ATicketIsAsGoodAsJadeForOneSweep) {
    history->jade = 0;
    DailyDate dungeon = DailyDate::all().front();
    // With two tries left, sweeping all costs more than the single ticket, so the two values of
    // all differ.
    dungeon.curNum = 2;
    DailySelectLayer* const wars = DailySelectLayer::create(std::make_shared<DailyDate>(dungeon));
    SceneHandler::getInstance()->addFuncLayer(wars);
    for (const int tickets : {0, 1}) {
        history->consumables[GoodsIds::SweepTicket] = tickets;
        for (const int all : {1, 0})
            wars->updateRTDate(all, static_cast<int>(ShortcutType::DailySweepByJade));
        settle();
        // The count runs on over both rounds: no request without a ticket, then exactly one out of
        // the two attempts.
        EXPECT_EQ(server.received("warSweep"), tickets);
    }
}

TEST_F(ModeProgress, AChapterOpensByTheStarsOfTheOneBeforeAlone) {
    const ChapterProgress begun(parsed(R"([2201, 2204, 2205, 500, "2202"])"));
    // Three stars in stage 601 do not open the next chapter, while the two entries 2201 and 2203
    // below do, so the number of stars alone does not decide.
    EXPECT_THAT(begun.stagesOf(0), ElementsAre(Pair(601, 3), Pair(602, 0)));
    EXPECT_EQ(begun.lastOpen(), 0);
    EXPECT_EQ(ChapterProgress(parsed("[2201, 2203]")).lastOpen(), 1);
}

TEST_F(ModeProgress, TheTowerStopsAtTheFirstFloorThatIsNotWon) {
    // Naming a key creates its entry, and the entry alone makes the floor count as won.
    for (const int warId : {90001, 90003}) history->playerInfo->warCountMap[warId];
    TowerFloors floors = TowerFloors::reached();
    EXPECT_EQ(std::pair(floors.highestCleared, floors.current), std::pair(0, 1));
    // 90003 is won, yet its floor stays locked because 90002 is missing.
    EXPECT_EQ(floors.all[2].state, TowerFloors::Locked);

    for (const auto& floor : floors.all) history->playerInfo->warCountMap[floor.war->warId];
    floors = TowerFloors::reached();
    EXPECT_EQ(floors.current + 1, std::ssize(floors.all));
    EXPECT_EQ(floors.highestCleared, floors.current);

    TowerTokens tokens;
    // 3 - 5 would be negative and is shown as 0 left; with no count of purchases made, both
    // remain.
    tokens.parseJson(parsed(R"({"maxTowerNum":3,"towerNum":5,"maxTowerRefNum":2})"));
    EXPECT_EQ(std::pair(tokens.left, tokens.purchasesLeft), std::pair(0, 2));
}

TEST_F(ModeProgress, RewardsShowHeroesFirstAndKnowTheirScriptFlags) {
    std::vector<int> shown;
    for (const YLTXReward* const reward : rewardsInOrder(503)) shown.push_back(reward->hid + reward->goodId);
    EXPECT_THAT(shown, ElementsAre(6, 2022, 2101, 56));

    const YLTXReward& flagged = *rewardsInOrder(503)[1];
    EXPECT_FALSE(isObtained(flagged));
    // Flags of rewards lie under the key 99999, by the variable that the reward's row names.
    history->warFlags[99999][flagged.variable] = 1;
    EXPECT_TRUE(isObtained(flagged));
}

TEST_F(ModeProgress, ALevyBoxShowsItsLowestWarThatTheServerNames) {
    // Gives wars 502 and 504 the same box, so that one row must choose between them: 502, with its
    // state 2 for opened. The "x" counts as locked, and the 7 yields no row.
    qmData->net_levy.row(504)->id = qmData->net_levy.row(502)->id;
    const auto rows = LevyData::listed(parsed(R"({"1":{"504":1,"502":2,"9":1},"3":{"509":"x"},"4":7})"));
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(std::pair(rows[0].chest->warId, rows[0].state), std::pair(502, ChestState::Opened));
    EXPECT_EQ(rows[1].state, ChestState::Locked);
}

TEST_F(ModeProgress, AHeroOfARandomWarHasABodyUnderItsWeaponSkin) {
    constexpr int kWar = 1704, kRider = 113, kSkin = 310;
    NetRandomWar& war = *qmData->net_random_war.row(kWar);
    war.heroIds = {{0, kRider}};
    // The suit names just a weapon skin, so the picture of the body must come from the hero.
    war.suits = {{0, {{1, kSkin}}}};
    RandomWarId dealt;
    dealt.mWarId = kWar;
    VxLayer* const screen = VxLayer::create();
    fillRandomWarRow(*screen, dealt, {}, {});
    SceneHandler::getInstance()->addFuncLayer(screen);
    for (const char* const part : {"7_1_mov.png", "100_310_mov.png"}) EXPECT_TRUE(shows(part)) << part;
}

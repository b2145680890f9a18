/*
 * Follows an arena line-up from storage through LineUpDraft, which mends and edits it, to the
 * saved file and the battle. The draft tests work on plain data: a stored PVPArrayInfo goes in,
 * heroes and orders are changed, and lineUp() gives the result. The screen tests log in a player
 * and do the same by taps, with PVPData as the shared store. Positions and orders run from 0 to 5,
 * and a hero of 0 marks an empty position.
 */
#include <gmock/gmock.h>

#include "base/JsonRead.h"
#include "base/SavedJson.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/unit/ActorName.h"
#include "net/screens/PVPData.h"
#include "support/SampleSession.h"
#include "ui/arena/LineUpDraft.h"

using testing::ElementsAre;

namespace {

using Six = std::array<int, 6>;

Json::Value parsed(const std::string& text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value)) << text;
    return value;
}

// Reads one field of all six positions, picked by a pointer to member. A position outside 0 to 5
// makes at() throw, and a line-up of another size fails the test.
Six column(const PVPArrayInfo& lineUp, int PVPArrayItem::*field) {
    Six values{};
    EXPECT_EQ(lineUp.items.size(), values.size());
    for (const auto& [position, item] : lineUp.items) values.at(static_cast<size_t>(position)) = item.*field;
    return values;
}

// Items are written as position, order, hero. The {6, 5, 7} further down is thus hero 7 at
// position 6 with order 5.
PVPArrayInfo stored(int formation, Six heroes, Six orders) {
    PVPArrayInfo lineUp{.IsInit = true, .ArrayID = formation, .items = {}};
    for (int position = 0; const int hero : heroes) {
        lineUp.items[position] = {position, orders[static_cast<size_t>(position)], hero};
        ++position;
    }
    return lineUp;
}

const std::vector<int> kArmy{1, 2, 3, 4, 5, 6, 7};
constexpr Six kFirstSix{1, 2, 3, 4, 5, 6}, kPlain{0, 1, 2, 3, 4, 5}, kBackwards{5, 4, 3, 2, 1, 0};

TEST(LineUpDraft, TakesWhatIsSoundOfAStoredLineUp) {
    // There are still six items, but position 0 is gone and 6 isn't a valid one. The size alone
    // wouldn't show the damage.
    PVPArrayInfo shifted = stored(2, kFirstSix, kBackwards);
    shifted.items.erase(0);
    shifted.items[6] = {6, 5, 7};
    // Formation, heroes and orders are mended separately. With three formations, 0 becomes 3 and 4
    // becomes 1. Of the heroes {1, 99, 1, -4, 5, 5} the first 1 and the first 5 stay; strangers
    // and repeats leave empty positions, and the orders survive. Orders that aren't exactly 0 to
    // 5, such as a repeated 1 or a run from 1 to 6, are replaced as a whole by the plain ones.
    const struct {
        PVPArrayInfo stored;
        int formation;
        Six heroes, orders;
    } kCases[] = {
        {{}, 1, {}, kPlain},
        {stored(2, kFirstSix, kBackwards), 2, kFirstSix, kBackwards},
        {stored(0, {1, 99, 1, -4, 5, 5}, kBackwards), 3, {1, 0, 0, 0, 5, 0}, kBackwards},
        {stored(4, kFirstSix, {5, 4, 3, 2, 1, 1}), 1, kFirstSix, kPlain},
        {stored(1, kFirstSix, {1, 2, 3, 4, 5, 6}), 1, kFirstSix, kPlain},
        {shifted, 2, {0, 2, 3, 4, 5, 6}, kPlain},
    };
    for (const auto& each : kCases) {
        SCOPED_TRACE(&each - kCases);
        const PVPArrayInfo mended = LineUpDraft(each.stored, kArmy, 3).lineUp();
        EXPECT_EQ(mended.ArrayID, each.formation);
        EXPECT_EQ(column(mended, &PVPArrayItem::ActorID), each.heroes);
        EXPECT_EQ(column(mended, &PVPArrayItem::OrderID), each.orders);
    }
}

TEST(LineUpDraft, OrdersChangeOnlyWhenAllAreConfirmedAndStayWithThePosition) {
    LineUpDraft draft(stored(1, kFirstSix, kPlain), kArmy, 3);
    draft.beginOrdering();
    // The second touch of position 5 counts for nothing: 5 has order 0, so 4 gets order 1. With
    // two of six picked, confirming doesn't end the ordering, and cancelling brings back the old
    // orders.
    for (const int position : {5, 5, 4}) draft.pick(position);
    EXPECT_EQ(draft.orderAt(4), 1);
    draft.confirmOrder();
    EXPECT_FALSE(draft.isReady());
    draft.cancelOrder();
    EXPECT_EQ(draft.orderAt(4), 4);

    draft.beginOrdering();
    for (const int position : kBackwards) draft.pick(position);
    EXPECT_FALSE(draft.isReady());
    draft.confirmOrder();
    // The six positions are taken, so hero 7 finds no place yet. After hero 2 has left he gets
    // position 1 and, with it, the order 4 confirmed there.
    draft.putOn(7);
    draft.takeOff(2);
    EXPECT_FALSE(draft.isReady());
    draft.putOn(7);
    EXPECT_TRUE(draft.isReady());
    EXPECT_THAT(draft.heroes(), ElementsAre(1, 7, 3, 4, 5, 6));
    EXPECT_EQ(column(draft.lineUp(), &PVPArrayItem::OrderID), kBackwards);
}

TEST(LineUpDraft, ACityArenaFillsGapsAndClosesRanks) {
    const LineUpRules rules{.needed = std::nullopt, .closesRanks = true};
    // Heroes 2 and 3 stand at positions 1 and 4 with orders 0 and 1, which they keep. The empty
    // positions 0, 2, 3 and 5 receive the orders left over, 2 to 5, from left to right.
    PVPArrayInfo gapped{.IsInit = true, .ArrayID = 1, .items = {{1, {1, 0, 2}}, {4, {4, 1, 3}}}};
    EXPECT_EQ(column(LineUpDraft(gapped, kArmy, 3, rules).lineUp(), &PVPArrayItem::OrderID),
              (Six{2, 0, 3, 4, 1, 5}));

    LineUpDraft draft({}, kArmy, 3, rules);
    EXPECT_FALSE(draft.isReady());
    for (const int hero : {1, 2, 3}) draft.putOn(hero);
    // Taking hero 1 from position 0 moves the two behind him up to orders 0 and 1, and the empty
    // position falls back to 2.
    draft.takeOff(1);
    EXPECT_TRUE(draft.isReady());
    EXPECT_EQ(column(draft.lineUp(), &PVPArrayItem::OrderID), (Six{2, 0, 1, 3, 4, 5}));

    draft.beginOrdering();
    // Position 0 is empty, so picking it has no effect: position 2 gets order 0 and position 1
    // gets order 1. These two are enough to confirm.
    for (const int position : {0, 2, 1}) draft.pick(position);
    draft.confirmOrder();
    EXPECT_FALSE(draft.isOrdering()) << "an empty position needs no order";
    const Six confirmed{2, 1, 0, 3, 4, 5};
    EXPECT_EQ(column(draft.lineUp(), &PVPArrayItem::OrderID), confirmed);
    // A mended line-up must pass through a second draft unchanged, or the confirmed orders would
    // shift with each visit.
    EXPECT_EQ(column(LineUpDraft(draft.lineUp(), kArmy, 3, rules).lineUp(), &PVPArrayItem::OrderID),
              confirmed);
}

class ArenaScreensTest : public testing::Test, public SampleSession {
protected:
    ArenaScreensTest() : SampleSession("laojiang") { arena.init(); }

    /// Saves the first defence, and opens the attack on the weakest opponent.
    void openAttack() {
        // The defence has to be there before startPVP(), which would otherwise lead to the editor
        // for it.
        arena.lineups[PVPData::kDefence] = stored(1, kFirstSix, kPlain);
        arena.startPVP();
        settle();
        tap("pvp_txt1_3.png");
        const PVPActorData& weakest = *arena.opponents.rbegin()->second;
        tap("pvp/1_" + std::to_string(weakest.Gender) + "_" + std::to_string(weakest.FaceId) + ".png");
        tap("zmzy_ban1.png");
    }
    // Lists every ability of the six heroes, so that one comparison shows whether a bonus was
    // added or left behind. Hero ids start at 1, the heroes array at 0.
    static std::vector<int> valuesOfTheSix() {
        std::vector<int> values;
        for (const int heroId : kFirstSix)
            for (int ability = 0; ability < Ability::Count; ++ability)
                values.push_back(history->heroes[heroId - 1].getTotalAbility(ability));
        return values;
    }

    PVPData& arena = *PVPData::getInstance();
};

TEST_F(ArenaScreensTest, BothSidesStandAsChosenAndTheBonusesEndWithTheFight) {
    const std::vector<int> before = valuesOfTheSix();
    arena.updateAtcJson(stored(3, kFirstSix, kBackwards));
    openAttack();
    tap("zmzy_ban1.png");
    // Stops in the frame in which the enemies appear, before the fight can move anyone from the
    // starting cells. The limit turns a battle that never loads into a failed assertion.
    for (int frame = 0; frame < 600 && history->enemyList.empty(); ++frame) game.frames(1);

    ASSERT_EQ(history->ownList.size(), 6u);
    ASSERT_EQ(history->enemyList.size(), 6u);
    // The orders are backwards, so hero 1 at position 0 has order 5 and comes last in the list of
    // his own side.
    const HistoryActor &lord = *history->ownList.back(), &leader = *history->enemyList.front();
    EXPECT_EQ(lord.actorId, 0);
    EXPECT_EQ(std::pair(int{lord.cell_x}, int{lord.cell_y}), std::pair(8, 4)) << "the upper wing";
    EXPECT_EQ(std::pair(int{leader.cell_x}, int{leader.cell_y}), std::pair(12, 7)) << "the arrow's tip";
    EXPECT_NE(valuesOfTheSix(), before);

    for (int round = 0; round < 400 && !history->battleEndFlag; ++round) game.frames(30);
    settle();
    game.frames(60);
    tap("battle_xyb1.png");
    game.frames(10);
    settle();
    EXPECT_EQ(arena.RandID, 40);
    EXPECT_EQ(valuesOfTheSix(), before);
}

TEST_F(ArenaScreensTest, APairIsOneEntryOfTheList) {
    constexpr int kFirst = 26, kSecond = 27;
    history->army = {0};
    // The two join in reverse order, yet the name on the entry begins with the first. With hero 0
    // that makes three in the army but two boxes in the list.
    for (const int index : {kSecond, kFirst}) history->ArmyCome(index, 0, false);
    arena.startPVP();
    settle();
    EXPECT_EQ(count("herobox_bg1.png"), 2);
    tap(qmData->dic_hero.row(kFirst)->name + "·" + qmData->dic_hero.row(kSecond)->name);
    EXPECT_EQ(count("px_bg1.png"), 1);
}

TEST_F(ArenaScreensTest, ADamagedFileGivesAUsableEditorAndIsReplacedWhole) {
    // Of these items just hero 2 at position 1 is usable: 300 is unknown, the second 2 is a
    // repeat, position 8 doesn't exist and "x" isn't an item. The user and server ids are filled
    // in below so that the entry is found for this player.
    Json::Value file = parsed(R"([{"serverData": [{"array": {"arrayid": 77, "item": [
        {"pointid": 0, "orderid": 9, "hid": 300}, {"pointid": 1, "hid": 2}, {"pointid": 2, "hid": 2},
        {"pointid": 8, "hid": 3}, "x"]}}]}])");
    file[0]["userid"] = history->loginInfo->markCode;
    file[0]["serverData"][0]["serverid"] = qmData->currentServerId;
    writeSavedJson("pvpArray.dat", file);
    arena.init();
    openAttack();
    EXPECT_EQ(count("war_cz2.png"), 1);
    tap("zmzy_ban1.png");
    // One hero is too few, and that is settled without asking the server.
    EXPECT_EQ(server.received("validateOnOff"), 0);

    for (const int heroId : {1, 3, 4, 5, 6}) tap(shownNameOf(heroId - 1));
    // The server refuses the fight, but the line-up must already be in the file: init() reads it
    // again. The five heroes filled the gaps from the left, which gives 1 to 6 in order.
    server.misbehave("validateOnOff", {Fault::Refuse, 0});
    tap("zmzy_ban1.png");
    EXPECT_EQ(server.received("validateOnOff"), 1);
    arena.init();
    EXPECT_EQ(column(arena.lineups[PVPData::kAttack], &PVPArrayItem::ActorID), kFirstSix);
}

}  // namespace

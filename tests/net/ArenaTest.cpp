// The arena on the heroes and items of the sample game.
#include <gmock/gmock.h>

#include "base/ChessFile.h"
#include "base/JsonRead.h"
#include "base/SavedJson.h"
#include "data/ModConst.h"
#include "model/DoneAbove.h"
#include "model/state/ChessInitData.h"
#include "net/screens/PVPData.h"
#include "support/OnlineStage.h"
#include "ui/cityarena/CityPVPData.h"

using testing::ElementsAre;
using testing::Pair;

namespace {

// Opponents are written into the hero records from kFirstSlot on, behind those of the player.
constexpr int kFirstOfPair = 27, kSecondOfPair = 28, kFirstSlot = 460;

Json::Value json(std::string_view text) {
    Json::Value value;
    // The text is printed with the failure, as many replies here are put together in the tests.
    EXPECT_TRUE(readJson(text, value)) << text;
    return value;
}

// Sets up a game from the sample files, with the global pointers aimed at the members of the
// fixture. The arena is a shared instance that outlives each test, so init() is called for every
// fixture and again after a change of role.
class ArenaTest : public testing::Test {
protected:
    ArenaTest() {
        // The containers are opened from this root, so it has to be set first.
        engine::files().setPackagedRoot(sampleDirectory());
        ChessFile::openContainers();
        // The globals must point to the objects before the calls below, which are handed none of
        // them.
        qmData = &tables;
        modConst = &constants;
        history = &state;
        ChessInitData();
        state.loadUserData();
        arena.init();
    }
    ~ArenaTest() override {
        // The members are destroyed after this body, and the globals must not point to them any
        // longer.
        qmData = nullptr;
        modConst = nullptr;
        history = nullptr;
    }
    /// Goes on with another role, as after a login.
    void play(int role, int server) {
        // Role and server together choose the saved line-up, so both are set before init() reads
        // it.
        state.loginInfo->markCode = role;
        tables.currentServerId = server;
        arena.init();
    }
    // Reduces the attack line-up to place and hero, which is what the tests compare.
    std::map<int, int> attackers() {
        std::map<int, int> heroes;
        for (const auto& [place, item] : arena.lineups[PVPData::kAttack].items) heroes[place] = item.ActorID;
        return heroes;
    }

    // Declared first, so it exists before the game data and is removed after them.
    const TempDirectory folder;
    ChessData tables;
    ModConst constants;
    History state;
    PVPData& arena = *PVPData::getInstance();
};

TEST_F(ArenaTest, EveryRoleKeepsItsAttackLineup) {
    PVPArrayInfo lineup;
    lineup.IsInit = true;
    // The third number is the hero: 2 at place 0 and 0 at place 1.
    lineup.items = {{0, {0, 0, 2}}, {1, {1, 1, 0}}};
    play(7, 1);
    arena.updateAtcJson(lineup);
    play(7, 2);
    // The same role on another server starts without a line-up of its own.
    EXPECT_FALSE(arena.lineups[PVPData::kAttack].IsInit);
    lineup.items[0].ActorID = kFirstOfPair;
    arena.updateAtcJson(lineup);

    play(7, 1);
    EXPECT_THAT(attackers(), ElementsAre(Pair(0, 2), Pair(1, 0)));
    play(7, 2);
    EXPECT_TRUE(arena.lineups[PVPData::kAttack].IsInit);
    EXPECT_THAT(attackers(), ElementsAre(Pair(0, kFirstOfPair), Pair(1, 0)));
    Json::Value saved;
    readSavedJson("pvpArray.dat", saved);
    // The first role, its second server.
    const Json::Value& items = saved[0]["serverData"][1]["array"]["item"];
    // One place with a pair is saved as two entries, 27 and 28, both with point 0, and the other
    // hero makes the third. Loaded again, the pair is a single place under its first hero, as
    // checked above.
    ASSERT_EQ(items.size(), 3u) << "both units of the pair";
    EXPECT_EQ(items[1]["hid"], kSecondOfPair);
    EXPECT_EQ(items[1]["pointid"], 0);
}

TEST_F(ArenaTest, AnOpponentsHeroesBecomeBattleUnits) {
    const auto opponent = std::make_shared<PVPActorData>();
    opponent->loadJson(
        json(R"({"ranking": 3, "nickname": "A name far too long for the row of a hero", "heroes": [
        {"heroID": 1, "lv": 30, "jobID": 1}, {"heroID": 27, "lv": 20, "jobID": 1}, {"heroID": 28, "lv": 20, "jobID": 1},
        {"heroID": 9999, "lv": 5}], "goods": [{"id": 1, "goodID": 2, "heroID": 1}, {"id": 2, "goodID": 2, "heroID": 5},
        {"id": 3, "goodID": 99999, "heroID": 1}]})"));
    opponent->initHeroList();
    // Records are handed out without gaps in the order of the heroes. Hero 9999, whom the tables
    // don't know, gets none.
    EXPECT_THAT(opponent->slotMap, ElementsAre(Pair(1, kFirstSlot), Pair(kFirstOfPair, kFirstSlot + 1),
                                               Pair(kSecondOfPair, kFirstSlot + 2)));

    const HistoryActor& leader = state.heroes[kFirstSlot];
    EXPECT_EQ(leader.getActorIdAttributeValue("ACTOR_LEVEL"), 30);
    // The row's name holds the first 19 characters of the nickname.
    EXPECT_EQ(leader.heroRow()->name, "A name far too long");
    // Of the three goods this one alone counts: the second belongs to a hero the opponent doesn't
    // have, and the third is an unknown item.
    EXPECT_EQ(leader.equipSlots[0].getGoodsId(), 2);
    EXPECT_EQ(state.heroes[0].equipSlots[0].getGoodsId(), -1) << "the player's own hero";
    const HistoryActor &first = state.heroes[kFirstSlot + 1], &second = state.heroes[kFirstSlot + 2];
    EXPECT_EQ(first.heroType, 1);
    // Partners point to each other's borrowed records, not to the places of the same pair among
    // the player's heroes.
    EXPECT_EQ(first.partnerIndex, kFirstSlot + 2);
    EXPECT_EQ(second.heroType, 2);
    EXPECT_EQ(second.partnerIndex, kFirstSlot + 1);

    arena.opponents[3] = opponent;
    arena.SelectRank = 3;
    state.BattleMode = BattleModes::Arena;
    // Turns a borrowed record back into the hero's own index, one below the number in the reply.
    // The opponent is found by the selected rank, so rank and mode are set first.
    EXPECT_EQ(opponentHeroIndex(second), kSecondOfPair - 1);
    // A record that no hero of this opponent uses falls back to 0.
    EXPECT_EQ(opponentHeroIndex(state.heroes[kFirstSlot + 5]), 0);
}

TEST_F(ArenaTest, ASeatsDefenderCountsOnlyInACitysArena) {
    constexpr int kArenaWar = 901, kOrdinaryCity = 904;
    CityPVPData& city = *CityPVPData::getInstance();
    city.WarId = state.battleWarId = kArenaWar;
    state.BattleMode = BattleModes::CityConquest;
    city.player.loadJson(json(R"({"nickname": "made up", "isNpc": true})"));
    // A made-up defender is shown under the name of the war, not under its nickname.
    EXPECT_EQ(city.getPlayerName(), tables.warMap.row(kArenaWar)->name);
    // This reply has no isNpc, and the mark from the one before must not stay.
    city.player.loadJson(json(R"({"nickname": "holder", "heroes": [{"heroID": 5, "lv": 20, "jobID": 1}]})"));
    EXPECT_EQ(city.getPlayerName(), "holder");

    city.player.initHeroList();
    EXPECT_EQ(opponentHeroIndex(state.heroes[kFirstSlot]), 4);
    // In a war without an arena the record is an ordinary one, and its index comes back unchanged.
    state.battleWarId = kOrdinaryCity;
    EXPECT_EQ(opponentHeroIndex(state.heroes[kFirstSlot]), kFirstSlot);
}

TEST_F(ArenaTest, HeroesBeyondTheLastRecordStayAway) {
    PVPActorData opponent;
    // More heroes than there are records behind kFirstSlot. Those who find no place are left out,
    // so nothing is written past the end of the list.
    for (int id = 1; id <= kFirstSlot; ++id) opponent.opponentHeroes[id].HeroID = id;
    opponent.initHeroList();
    EXPECT_EQ(opponent.slotMap.size(), static_cast<size_t>(state.heroes.size() - kFirstSlot));
}

TEST_F(ArenaTest, TheFigureFollowsWhatItWears) {
    tables.net_hero_dress.clear();
    // What matters are the second and third numbers: row 6 has a 1 in the second, and row 9 names
    // 3 in the third.
    tables.net_hero_dress.put(5, {5, 0, 0, {}, {}, {}});
    tables.net_hero_dress.put(6, {6, 1, 0, {}, {}, {}});
    tables.net_hero_dress.put(9, {9, 0, 3, {}, {}, {}});
    const struct {
        int fashion1, fashion2, fashion3, figure;
    } cases[] = {{3, 9, 5, 9}, {3, 9, 6, 6}, {0, 9, 5, 1}, {4, 9, 0, 1}, {3, 8, 0, 1}};
    for (const auto& one : cases) {
        Json::Value value;
        value["fashion1"] = one.fashion1;
        value["fashion2"] = one.fashion2;
        value["fashion3"] = one.fashion3;
        PVPActorData opponent;
        opponent.loadJson(value);
        EXPECT_EQ(opponent.FaceId, one.figure);
    }
}

TEST_F(ArenaTest, OpponentsAreOfOneOfTwoGenders) {
    // Numbers above 0 give 2 and the others 1, up to both ends of an int. A number written as text
    // isn't read as one and gives 1.
    const std::map<std::string, int> told{{"0", 1},          {"1", 2},           {"7", 2},
                                          {"2147483647", 2}, {"-2147483648", 1}, {"\"1\"", 1}};
    for (const auto& [gender, shown] : told) {
        PVPActorData opponent;
        opponent.loadJson(json(R"({"gender": )" + gender + "}"));
        EXPECT_EQ(opponent.Gender, shown) << gender;
    }
}

TEST(ArenaRequestTest, TheServerTellsTheStandingOrAsksForADefence) {
    OnlineStage stage;
    PVPData& arena = *PVPData::getInstance();
    // The arena is shared with the tests above, so what they left is dropped first.
    arena.clearData();
    std::string answer = R"({"isTrue": 1, "ranking": 40, "playNum": 5, "map": 2, "arr": [
        {"ranking": 38, "isVip": 1}, {"ranking": 39}]})";
    // The handler refers to answer itself, so a new text below changes the next reply without a
    // new handler.
    stage.server.handle("chooseData", {"gameToken", [&](const Call&) { return json(answer); }});
    arena.startPVP();
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return arena.RandID == 40; }));
    EXPECT_EQ(arena.EntryTimes, 5);
    EXPECT_THAT(arena.opponents, testing::SizeIs(2));
    EXPECT_TRUE(arena.opponents[38]->IsVIP);
    EXPECT_FALSE(arena.opponents[39]->IsVIP);
    // The reply names no gender for this opponent.
    EXPECT_EQ(arena.opponents[39]->Gender, 1);

    answer = R"({"isTrue": 0, "map": 7})";
    arena.startPVP();
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return arena.MapID == 7; }));
    // A reply that asks for a defence brings the map and leaves the opponents from the reply
    // before.
    EXPECT_THAT(arena.opponents, testing::SizeIs(2));
}

}  // namespace

/*
 * Checks how the dispatch commands bring enemies, friends and the player's own heroes into a
 * battle, each with a list, a level and a cell. The tests set the war's rule and the battle mode,
 * then run a command whose bytes are built by dispatch or placeOwn. In modes such as the arena or
 * a city war, the enemies come from that mode's data instead of the scene. A dispatch can borrow
 * the player's heroes, so the fixture gives them back at the end and clears shared objects.
 */
#include "SceneBytes.h"
#include "battle/flow/BattleControler.h"
#include "battle/screen/BattleActor.h"
#include "model/state/BorrowedHeroes.h"
#include "model/unit/KnownHeroes.h"
#include "model/wars/BattleImageWar.h"
#include "net/screens/PVPData.h"
#include "script/commands/ScriptBattleActorRelive.h"
#include "script/dispatch/ScriptConfigOwnForce.h"
#include "script/dispatch/ScriptDispatchOwn.h"
#include "support/BattleFixture.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/citywar/CityData.h"

using testing::ElementsAre;

namespace {

int levelOf(const HistoryActor& unit) {
    return unit.getActorIdAttributeValue("ACTOR_LEVEL");
}
std::pair<int, int> cellOf(const HistoryActor* unit) {
    return {unit->cell_x, unit->cell_y};
}

class DispatchTest : public BattleFixture {
protected:
    struct Entry {
        int hero, levelOffset = 0;
    };

    DispatchTest() {
        war.enemyLevel = 30;
        tables.warMap.put(state.battleWarId = 7, &war);
        state.army = {0, 1, 2, 3};
        state.clearSceneData();
    }
    ~DispatchTest() override {
        returnBorrowedHeroes();
        *CityData::getInstance() = {};
        BattleLadder::getInstance()->ClearAllData();
        BattleActor::resetShared();
    }

    /// The battle has begun: these have their figures.
    void show(std::initializer_list<int> ids) {
        controler.onInit();
        for (const int id : ids) controler.actors.push_back(std::make_unique<BattleActor>(&unit(id)));
    }

    // The entries are filled up to 80 for enemies or 20 for friends, with -1 for no hero. Each one
    // asks for script cell 1, 0, which is column 3 with the border, so units of different calls
    // compete for it.
    static void dispatch(bool enemies, std::vector<Entry> entries) {
        entries.resize(enemies ? 80 : 20, {-1});
        Bytes bytes;
        for (const Entry& entry : entries) {
            bytes.shorts({entry.hero});
            if (enemies) bytes.shorts({-1});
            bytes.shorts({-1}).wides({1, 0}).shorts({-1, entry.levelOffset, 9, 5, 1}).wides({0, 0});
        }
        commandOf(enemies ? 71 : 70, bytes)->HandleScript();
    }
    // Script cell 4, 1 is cell 6, 3 on the map.
    static void placeOwn(int slot) {
        commandOf(75, Bytes().wides({slot, 4, 1}).shorts({-1, 0}))->HandleScript();
    }
    /// The fixture's rows up to this one, all alike.
    void extendHeroes(int count) {
        for (int index = tables.dic_hero.size(); index < count; ++index) {
            ActorAttr row = *tables.dic_hero.row(0);
            row.heroId = static_cast<int16_t>(index);
            tables.dic_hero.add(row);
        }
        tables.killIdTable.resize(static_cast<size_t>(count));
        tables.dic_turn.assign(std::vector<HeroTurn>(static_cast<size_t>(count)));
        // The list points into heroes, so it is emptied before reset replaces them.
        state.ownList.clear();
        state.heroes.reset(count);
        for (int index = 0; index < count; ++index) unit(index).init(index);
    }

    NetWarInfo war;
    BattleControler controler{nullptr};
};

TEST_F(DispatchTest, LevelsFollowTheRuleOfTheWar) {
    // The war gives level 30. An offset above 50 counts downwards, so 55 makes 30 - 5 = 25, and -4
    // is ignored. Rule 1 starts from the hero's level: 70 + 1 = 71, while 70 + 45 = 115 is cut to
    // 100 except with kind 2.
    const struct {
        int stage, subStage, rule, kind, offset, level;
    } cases[] = {{0, 0, 0, 0, 55, 25}, {0, 0, 0, 0, -4, 30}, {3, 3, 0, 0, 0, 82},   {3, 1, 4, 0, 2, 19},
                 {0, 0, 4, 0, 0, 50},  {0, 0, 1, 0, 1, 71},  {0, 0, 1, 0, 45, 100}, {0, 0, 1, 2, 45, 115}};
    hero.setActorIdAttribute("ACTOR_LEVEL", 70);
    for (const auto& [stage, subStage, rule, kind, offset, level] : cases) {
        war.stage = stage;
        war.gkLevel = rule;
        war.stageKind = kind;
        state.battleSubStage = subStage;
        // Id 900 has no unit and is passed over, and unit 25 is listed once in spite of eight
        // dispatches.
        dispatch(true, {{900}, {25, offset}});
        EXPECT_EQ(levelOf(unit(25)), level) << stage << " " << rule << " " << offset;
    }
    EXPECT_THAT(state.enemyList, ElementsAre(&unit(25)));
    EXPECT_EQ(std::tuple(unit(25).cell_x, unit(25).direction, unit(25).aiMode), std::tuple(3, 2, 5));
}

TEST_F(DispatchTest, HeroesOfThePlayerComeBackAsTheyWere) {
    war.gkLevel = 1;
    for (const int owned : {1, 2}) {
        unit(owned).setActorIdAttribute("ACTOR_LEVEL", 5);
        unit(owned).quality = 4;
        unit(owned).equipSlots[0].setGoods(kSword);
    }
    // As an enemy, comrade leaves the own list and loses his sword. As a friend, unit 2 keeps his,
    // but fights at level 10 instead of 5.
    dispatch(true, {{1}});
    dispatch(false, {{2}});
    EXPECT_THAT(state.ownList, ElementsAre(&hero));
    EXPECT_FALSE(comrade.equipSlots[0].isGoods());
    EXPECT_TRUE(unit(2).equipSlots[0].isGoods());
    EXPECT_EQ(levelOf(unit(2)), 10);

    returnBorrowedHeroes();
    for (const int owned : {1, 2})
        EXPECT_EQ(
            std::tuple(levelOf(unit(owned)), unit(owned).quality, unit(owned).equipSlots[0].getGoodsId()),
            std::tuple(5, 4, int{kSword}));
}

TEST_F(DispatchTest, ADeployedHeroIsNoFriendAndWaitsForHisPlace) {
    // The hero is in the own list already, so the friends' command adds just unit 2. The hero's
    // cell comes from placeOwn.
    dispatch(false, {{0}, {2}});
    EXPECT_THAT(state.ownList, ElementsAre(&hero, &comrade));
    EXPECT_THAT(state.friendList, ElementsAre(&unit(2)));
    placeOwn(0);
    EXPECT_EQ(cellOf(&hero), std::pair(6, 3));
}

TEST_F(DispatchTest, APlaceEndsWhatScenesHaveWritten) {
    for (HistoryActor* const each : {&hero, &unit(2)}) each->setActorIdAttribute("CUR_POWER", 500);
    placeOwn(0);
    dispatch(false, {{2}});
    for (const HistoryActor* const each : {&hero, &unit(2)})
        EXPECT_EQ(each->getActorIdAttributeValue("CUR_POWER"), 75);
}

TEST_F(DispatchTest, ACappedWarRemembersLevelAndQuality) {
    war.gkLevel = 3;
    war.enemyLevel = 8;
    comrade.quality = 3;
    // The cap takes comrade from level 10 to 8 and from quality 3 to 1, with the old values put
    // aside. Slot 2 then asks for the same cell and must not displace him.
    placeOwn(1);
    placeOwn(2);
    EXPECT_EQ(cellOf(&comrade), std::pair(6, 3));
    EXPECT_EQ(std::tuple(levelOf(comrade), comrade.getActorIdAttributeValue("ACTOR_OLDLEVEL")),
              std::tuple(8, 10));
    EXPECT_EQ(std::tuple(comrade.quality, comrade.savedQuality), std::tuple(1, 3));
}

TEST_F(DispatchTest, ForcedHeroesIgnoreTheLimitAndBarredOnesStayOut) {
    // Here -2 stands for variable 0, so unit 3 is forced and comes first. The later 1 bars
    // comrade, 30 isn't in the army, and the others follow in army order.
    state.scriptVars.set(0, 3);
    commandOf(74, Bytes().wides({3}).shorts({-2, 30, -1, -1, -1, 1, -1, -1, -1, -1}))->HandleScript();
    EXPECT_THAT(state.ownList, ElementsAre(&unit(3), &hero, &unit(2)));
}

TEST_F(DispatchTest, WhoComesLateLeavesATakenCellToItsHolder) {
    state.ownList = {&hero, &comrade};
    show({0, 1, 11, 22});
    // Comrade gets the cell first, so the hero lands one column to the right.
    placeOwn(1);
    placeOwn(0);
    const auto taken = cellOf(&comrade);
    EXPECT_EQ(cellOf(&hero), std::pair(taken.first + 1, taken.second));

    dispatch(true, {{22}});
    dispatch(false, {{11}});
    EXPECT_NE(cellOf(&unit(11)), cellOf(&unit(22)));
}

TEST_F(DispatchTest, TheHalvesOfAMachineStandSideBySide) {
    extendHeroes(kGreatMachine + 1);
    for (const int id : {kFirstPart, kSecondPart}) enlist(id, 0, 0, 0).hidden = 1;
    enlist(kGreatMachine, 0, 3, 3);
    show({kGreatMachine});
    ScriptBattleActorRelive split;
    split.towerMode = ScriptBattleActorRelive::TowerMode::Split;
    split.summoner = &enlist(0, 0, 3, 4);
    while (split.HandleScript() > 0)
        for (const auto& figure : controler.actors) figure->advance();
    // The second part takes the machine's cell, and the first part the one to its right.
    EXPECT_EQ(cellOf(&unit(kSecondPart)), std::pair(3, 3));
    EXPECT_EQ(cellOf(&unit(kFirstPart)), std::pair(4, 3));
}

TEST_F(DispatchTest, ATrialFloorNamesItsOwnEnemies) {
    state.BattleMode = BattleModes::TrialTower;
    // The table counts heroes from 1, so 31 and 32 are units 30 and 31. They replace the scene's
    // enemies, and the third entry brings nobody.
    tables.net_proving_war.put(7, {.enemy = {{0, 31}, {1, 32}}});
    dispatch(true, {{20}, {21}, {22}});
    EXPECT_THAT(state.enemyList, ElementsAre(&unit(30), &unit(31)));
}

TEST_F(DispatchTest, TheArenaMirrorsTheOpponentAndGivesItsBonusOnce) {
    extendHeroes(470);
    state.BattleMode = BattleModes::Arena;
    tables.net_group.put(1, {.combine = {{0, 11}, {1, 12}}});
    tables.net_group_xy.put(11, {11, 3, 1});
    tables.net_group_xy.put(12, {12, 2, 4});
    tables.net_attribute_addition.put(0, {0, {{1, 1}}, {{Ability::Power, 50}}});
    PVPData& arena = *PVPData::getInstance();
    // The opponent's cells are mirrored about column 10. The place at 3, 1 is cell 5, 3 for the
    // hero, and 2 * 10 - 5 = 15 gives the column across from it.
    arena.MidIndex = 10;
    arena.lineups[PVPData::kAttack] = {true, 1, {{0, {0, 0, 1}}}};
    auto& opponent = *(arena.opponents[arena.SelectRank] = std::make_shared<PVPActorData>());
    opponent.opponentHeroes = {{4, {.HeroID = 4}}, {5, {.HeroID = 5}}};
    opponent.defLineup = {true, 1, {{0, {0, 900, 4}}, {1, {1, 3, 5}}, {2, {5, 0, 5}}}};

    placeOwn(0);
    placeOwn(1);
    dispatch(true, {{20}});
    EXPECT_EQ(cellOf(&unit(0)), std::pair(5, 3));
    // Two placings have run, yet the bonus is 50 and not 100.
    EXPECT_EQ(unit(0).elitePercentBonus.begin()->second, 50);
    // The opponent's heroes 4 and 5 fight as units 460 and 461, apart from the player's own.
    ASSERT_THAT(state.enemyList, ElementsAre(&unit(461), &unit(460)));
    EXPECT_EQ(cellOf(&unit(460)), std::pair(15, 3));
    arena.clearData();
}

TEST_F(DispatchTest, AStrongholdsSoldiersStandAroundTheirGeneral) {
    extendHeroes(110);
    state.BattleMode = BattleModes::CityWarStronghold;
    tables.dic_job.row(kArcher)->cityWar = 30;
    tables.dic_stronghold_xy.put(1, {.sid = 1, .x = 7, .y = 4});
    tables.dic_stronghold_xy.put(2, {.sid = 81});
    unit(35).setActorIdAttribute("ACTOR_LEVEL", 44);
    CityWarData& stronghold = CityData::getInstance()->CurWarData;
    stronghold.IsPlayer = 1;
    // Positions run row by row through a square of three. The general has 4, its centre, on cell
    // 9, 6; so 0 lies one up and left at 8, 5, and 8 lies at 10, 7. The value 9 leads through
    // heroSlots to unit 35, and 0 leaves position 5 empty.
    stronghold.formation = {{1, {{0, 2}, {4, 9}, {5, 0}, {8, 2}}}, {2, {{4, 9}}}};
    stronghold.heroSlots = {{9, 35}};
    dispatch(true, {{20}});
    EXPECT_THAT(state.enemyList, ElementsAre(&unit(35), &unit(100), &unit(101)));
    EXPECT_THAT((std::array{cellOf(&unit(35)), cellOf(&unit(100)), cellOf(&unit(101))}),
                ElementsAre(std::pair(9, 6), std::pair(8, 5), std::pair(10, 7)));
    EXPECT_EQ(levelOf(unit(101)), 44);
}

TEST_F(DispatchTest, PlaceholdersBecomeTheOpponentsHeroesOrMirrorImages) {
    extendHeroes(500);
    state.BattleMode = BattleModes::Expedition;
    BattleLadder& ladder = *BattleLadder::getInstance();
    ladder.GetLadderHeroData()[7][0] = {"Wanderer", {{2, {.HeroID = 1}}}, {{.GoodID = kSword, .HeroID = 1}}};
    // The ladder data has a hero for 480 alone, so the other two stay out. His level is the war's
    // 30 plus the offset 2.
    dispatch(true, {{479}, {480, 2}, {481}});
    EXPECT_THAT(state.enemyList, ElementsAre(&unit(480)));
    EXPECT_EQ(state.opponentNames[481].unit, "Wanderer");
    EXPECT_EQ(std::tuple(levelOf(unit(480)), unit(480).equipSlots[0].getGoodsId()),
              std::tuple(32, int{kSword}));

    state.BattleMode = BattleModes::Mirror;
    state.mapProgress = std::make_shared<MapDateInfo>();
    state.enemyList.clear();
    state.ownList = {&unit(2)};
    unit(2).equipSlots[1].setGoods(kArmour);
    unit(2).side = Sides::Own;
    unit(2).setActorIdAttribute("ACTOR_LEVEL", 80);
    unit(2).InitAbility();
    // The text counts units from 1: 483 and 484 mean 482 and 483. There is a single own hero, so
    // the second place has nobody to mirror.
    commandOf(114, Bytes().wides({201}).text("1,483\n2,484"))->HandleScript();
    dispatch(true, {{482}, {483}});
    EXPECT_THAT(state.enemyList, ElementsAre(&unit(482)));
    // The lead is the mirrored unit 2, counted from 1, hence 3.
    EXPECT_EQ(std::tuple(state.lineupLeads[482], unit(482).equipSlots[1].getGoodsId()),
              std::tuple(3, int{kArmour}));
    EXPECT_LT(levelOf(unit(482)), 80);
    EXPECT_EQ(unit(482).getActorIdAttributeValue("CUR_POWER"), unit(2).getActorIdAttributeValue("CUR_POWER"))
        << "it bears the war's level, with the abilities of its hero";
}

}  // namespace

/*
 * Checks whom a skill reaches, where the player may aim it, and what the AI predicts for each aim.
 * Most tests teach the hero a skill from a SkillSpec and then either cast it at one cell or list
 * its aims from the hero's place. The expected values rest on the small battle of the fixture: an
 * 8 by 8 field with the hero, unit 0, at (2, 5) and its comrade, unit 1, at (3, 5). Targets and
 * aims are compared as ordered lists, so a changed search order fails a test even when the same
 * units are found. The tests for summoning use a larger hero table and units of their own.
 */
#include "RulesFixture.h"
#include "base/JsonRead.h"

namespace {

class Skills : public RulesFixture {
protected:
    // Casts from the cell where the hero stands at the time of the call. The range isn't checked:
    // skills with a range of kBeside are cast here at cells three steps away, and only the area
    // and the target kind decide who is hit.
    ActionGain cast(SkillAttr& skill, int x, int y) {
        return ai.GetSkillGain(&skill, hero.cell_x, hero.cell_y, x, y);
    }
    // The move list has to be built first, as aims are worked out for one of its entries. Entry 0
    // is the one where the hero stays put, which is why the expected aims lie around its present
    // cell.
    Cells aimsOf(const SkillSpec& spec) {
        ai.GenerateMoveList(&hero);
        ai.GenerateSkillGainList(&teach(spec), 0);
        return listedAims();
    }
    static std::vector<int> unitsOf(const ActionGain& action) {
        std::vector<int> ids;
        for (const auto& [id, change] : hits(action)) ids.push_back(id);
        return ids;
    }
    void growHeroes(int count) {
        // A copy, so that the pattern doesn't depend on the table while rows are being added to
        // it.
        const ActorAttr pattern = *tables.dic_hero.row(0);
        for (int id = tables.dic_hero.size(); id < count; ++id)
            tables.dic_hero.add(pattern).heroId = static_cast<int16_t>(id);
    }
};

// --- Areas

TEST_F(Skills, TheTargetKindChoosesAmongTheUnitsOfAnArea) {
    // Offsets count from the aimed cell (2, 5): they meet the hero, the comrade at (3, 5), unit 10
    // at (5, 5) and the foe at (2, 2). The last one gives (−7, 5), off the field, and finds
    // nobody.
    const int area = addArea({{0, 0}, {1, 0}, {3, 0}, {0, -3}, {-9, 0}});
    const std::pair<int, std::vector<int>> cases[] = {{SkillTargets::Opponents, {20}},
                                                      {SkillTargets::Allies, {0, 1, 10}},
                                                      {SkillTargets::OtherAllies, {1, 10}},
                                                      {SkillTargets::Anybody, {0, 1, 10, 20}}};
    for (const auto& [object, ids] : cases) {
        SkillAttr& skill = teach({.object = object, .area = area});
        EXPECT_EQ(unitsOf(cast(skill, 2, 5)), ids) << object;
        // All five cells of the row count, even the one that lies off the field.
        EXPECT_EQ(skill.getEffectNum(), 5);
    }
}

TEST_F(Skills, OnlyUnitsAwayFromTheCentreResistTheSplash) {
    // The area covers (2, 2) to (4, 2). Unit 20 at the centre takes the full 100 in spite of its
    // trait, unit 22 takes 100 − 30 = 70, and unit 23 takes 100 because its resistance names
    // martial skills and this one is magic.
    SkillAttr& skill = teach({.area = addArea({{0, 0}, {1, 0}, {2, 0}})});
    give(addUnit(20, 2, 2, 2, 100), Traits::SplashResistance, {99, 30});
    give(addUnit(22, 2, 3, 2, 100), Traits::SplashResistance, {99, 30});
    give(addUnit(23, 2, 4, 2), Traits::SplashResistance, {SkillTypes::Martial, 30});
    const ActionGain action = cast(skill, 2, 2);
    EXPECT_EQ(hits(action), (Hits{{20, -100}, {22, -70}, {23, -100}}));
    // The total is 100 + 70 + 100. Unit 20 loses all of its 100 HP and is the one kill; unit 22
    // keeps 30.
    EXPECT_EQ(std::tuple(action.mainHurt, action.totalHurt, action.killCount), std::tuple(100, 270, 1));
    EXPECT_EQ(cast(skill, 1, 2).mainHurt, 0) << "nobody at the centre";
}

TEST_F(Skills, ShapesLieBehindTheAimedCell) {
    struct Case {
        int code;
        DPoint aim;
        Cells cells;
        int counted;
    };
    // Shapes follow the direction from the hero at (2, 5) to the aim. Aiming at (2, 3) points
    // towards smaller y, so the blocks widen along x and grow to y = 2; aiming at (1, 5) turns
    // this by a quarter. (4, 3) lies aslant: the block of four then takes corner cells, and the
    // block of six shrinks to the aimed cell.
    const Case cases[] = {
        {AreaCodes::BlockOfThree, {2, 3}, {{2, 3}, {1, 3}, {3, 3}}, 3},
        {AreaCodes::BlockOfFour, {2, 3}, {{2, 3}, {1, 3}, {3, 3}, {2, 2}}, 4},
        {AreaCodes::BlockOfSix, {2, 3}, {{2, 3}, {1, 3}, {3, 3}, {2, 2}, {1, 2}, {3, 2}}, 6},
        {AreaCodes::BlockOfSix, {1, 5}, {{1, 5}, {1, 4}, {1, 6}, {0, 5}, {0, 4}, {0, 6}}, 6},
        {AreaCodes::BlockOfFour, {4, 3}, {{4, 3}, {5, 4}, {3, 2}, {5, 2}}, 4},
        {AreaCodes::BlockOfSix, {4, 3}, {{4, 3}}, 6},
        {AreaCodes::ShortLine, {2, 4}, {{2, 4}, {2, 3}}, 2},
        {AreaCodes::LineOfThree, {3, 4}, {{3, 4}, {4, 3}, {5, 2}}, 3},
        {AreaCodes::LongLine, {3, 5}, {{3, 5}, {4, 5}, {5, 5}, {6, 5}, {7, 5}}, 5},
        {AreaCodes::LongLine, {6, 5}, {{6, 5}, {7, 5}}, 5},
        {AreaCodes::ThrustOfTwo, {3, 5}, {}, 1},
    };
    // The skill looks for empty cells, so the units that would stand in the shapes have to go.
    clearField();
    for (const auto& [code, aim, cells, counted] : cases) {
        SkillAttr& skill = teach({.object = SkillTargets::EmptyCell, .area = addShape(code)});
        Cells covered;
        for (const ActionSingleGain& entry : cast(skill, aim.x, aim.y).targets)
            covered.push_back({entry.placeX, entry.placeY});
        EXPECT_EQ(covered, cells) << code;
        // The count belongs to the shape, not to the cells that fit: a long line from (6, 5)
        // covers two cells before the edge and still counts 5.
        EXPECT_EQ(skill.getEffectNum(), counted) << code;
    }
    // The hero's own cell gives no direction, so the shape falls back to that single cell.
    for (const int code : {AreaCodes::BlockOfSix, AreaCodes::LongLine})
        EXPECT_EQ(unitsOf(cast(teachHeal(10, kBeside, addShape(code)), 2, 5)), std::vector{0})
            << "aimed at itself";
}

// The skill is meant for allies and aimed at the comrade on (3, 5), yet the comrade isn't hit. The
// block reaches sideways to (3, 4), where the foe stands.
TEST_F(Skills, ACleavingBlockHitsOpponentsWhateverItIsAimedAt) {
    place(foe, 3, 4);
    EXPECT_EQ(unitsOf(cast(teach({SkillTargets::Allies, kBeside, addShape(AreaCodes::BlockOfThree),
                                  SkillKinds::Cleave}),
                           3, 5)),
              std::vector{20});
}

TEST_F(Skills, TheWholeFieldGoesByUnitOrByCell) {
    addUnit(15, 2, 7, 0);
    addUnit(16, 2, 0, 7).hidden = 2;
    const int everyUnit = addShape(AreaCodes::EveryUnit);
    const ActionGain byUnit = cast(teach({.area = everyUnit}), 0, 0);
    // Unit 15 joined last but comes first, and the hidden unit 16 is left out.
    EXPECT_EQ(unitsOf(byUnit), (std::vector{15, 20, 21}));
    // Nobody stands on the aimed (0, 0), but this shape still reports the damage to one unit as
    // the main damage, not the sum of 300.
    EXPECT_EQ(byUnit.mainHurt, 100);
    EXPECT_EQ(unitsOf(cast(teach({.object = SkillTargets::Allies, .area = everyUnit}), 0, 0)),
              (std::vector{0, 1, 10}));
    EXPECT_TRUE(cast(teach({.object = 2, .area = everyUnit}), 0, 0).targets.empty());

    SkillAttr& storm = teach({.area = addShape(AreaCodes::EveryCell)});
    const ActionGain byCell = cast(storm, 0, 0);
    // Cells are searched column by column, so (0, 7) comes before (2, 2) and (7, 0) is last.
    // Unlike the search by unit, this one finds the hidden unit 16.
    EXPECT_EQ(unitsOf(byCell), (std::vector{16, 20, 21, 15}));
    // Four hits of 100 make 400, and the 64 cells of the field are counted. The main damage is 0
    // because the aimed cell is empty.
    EXPECT_EQ(std::tuple(byCell.mainHurt, byCell.totalHurt, storm.getEffectNum()), std::tuple(0, 400, 64));
}

TEST_F(Skills, AChargePushesTheFirstOpponentAndGrazesThoseBesideIt) {
    SkillAttr& charge = teach({.area = addShape(AreaCodes::Charge)});
    place(foe, 2, 3);
    addUnit(22, 2, 1, 4);
    addUnit(23, 2, 3, 3);
    const ActionGain action = cast(charge, 2, 2);
    // The path runs from (2, 5) through (2, 4) and (2, 3) to (2, 2). The foe on it takes the full
    // 100, unit 22 beside the first step takes 50, and unit 23 beside the second takes 60.
    ASSERT_EQ(hits(action), (Hits{{20, -100}, {22, -50}, {23, -60}}));
    const ActionSingleGain& clash = action.targets[0];
    EXPECT_TRUE(clash.casterMoves);
    EXPECT_EQ(clash.stoppedUnitId, 20);
    // The hero ends on the aimed cell and the foe is pushed one cell beyond it.
    EXPECT_EQ((Cells{{clash.casterToX, clash.casterToY}, {clash.pushToX, clash.pushToY}}),
              (Cells{{2, 2}, {2, 1}}));
    EXPECT_EQ(clash.passedCells(), (Cells{{1, 4}, {3, 4}, {1, 3}, {3, 3}, {1, 2}, {3, 2}, {2, 3}}));
    EXPECT_EQ(std::tuple(action.mainHurt, action.totalHurt, charge.getEffectNum()), std::tuple(0, 210, 6));

    // A foe that can't be pushed is still hit, but the hero stops in front of it at y = 4, and no
    // unit is recorded as stopped.
    give(foe, Traits::Unshakable);
    const ActionSingleGain stopped = cast(charge, 2, 3).targets.at(0);
    EXPECT_EQ(std::tuple(stopped.actor, stopped.stoppedUnitId, stopped.casterToY), std::tuple(&foe, -1, 4));
    // With nobody on the path the first entry names the hero itself, so that its move is still
    // reported, at no cost in HP.
    const ActionSingleGain alone = cast(charge, 0, 5).targets.at(0);
    EXPECT_EQ(std::tuple(alone.actor, alone.hpChange, alone.casterMoves), std::tuple(&hero, 0, true));
    ai.GenerateGain_SkillType(&charge, &hero, 0, 5, 0);
    EXPECT_EQ(ai.mostGain->targets.at(0).hpChange, 0);
    EXPECT_EQ(alone.passedCells(), (Cells{{1, 4}, {1, 6}, {0, 4}, {0, 6}}));
    for (const DPoint aim : {DPoint{4, 3}, DPoint{4, 5}}) {  // aslant; a comrade in the way
        // A refused charge keeps one entry without a unit, marked as blocked, rather than an empty
        // list.
        const ActionGain refused = cast(charge, aim.x, aim.y);
        EXPECT_EQ(hits(refused), (Hits{{-1, 0}}));
        EXPECT_TRUE(refused.targets[0].blocked);
    }
}

TEST_F(Skills, AnExtraTargetIsDrawnFromThoseInRangeThatWereMissed) {
    SkillAttr& skill = teach({.range = kAround, .kind = SkillKinds::ExtraTarget});
    place(foe, 2, 4);
    // The aimed foe is the only opponent in range, so there is nobody to draw.
    EXPECT_EQ(unitsOf(cast(skill, 2, 4)), std::vector{20});
    addUnit(22, 2, 1, 4);
    addUnit(24, 2, 1, 5, 0);
    addUnit(23, 2, 1, 6);
    // The candidates are units 22 and 23, as unit 24 has no HP. The 1 given to the dice picks the
    // second of them.
    Dice::script({}, 1);
    const ActionGain action = cast(skill, 2, 4);
    ASSERT_EQ(unitsOf(action), (std::vector{20, 23}));
    EXPECT_EQ(action.targets[1].marks[States::Rooted], -1);
}

TEST_F(Skills, ASplashHitsTheTargetsLivingNeighboursByHalf) {
    // Unit 22 stands diagonally next to the target with 1 HP. Half the damage is enough to fell
    // it, yet the kill count below stays 0, so deaths by splash aren't counted.
    addUnit(22, 2, 3, 1, 1);
    addUnit(23, 2, 1, 1, 0);
    const ActionGain action = cast(teach({.kind = SkillKinds::Splash}), 2, 2);
    ASSERT_EQ(unitsOf(action), (std::vector{20, 22}));
    EXPECT_EQ(action.targets[1].hpChange, action.targets[0].hpChange / 2);
    EXPECT_EQ(action.killCount, 0);
}

TEST_F(Skills, AGuardedTargetCountsAsNoKill) {
    addUnit(20, 2, 2, 2, 100);
    HistoryActor& guard = addUnit(22, 2, 3, 2);
    give(guard, Traits::GuardAura, {0, 2, 1, SkillTypes::Magic});
    guard.rangeEffects.add(Auras::Guard, true, {2, 20, 100});
    for (const int covers : {0, 1}) {
        // Unit 20 has 100 HP and would die from the blow. The guard steps in while it has a cover
        // left, so one cover means no kill and none means one.
        guard.coverCount = covers;
        EXPECT_EQ(cast(teach({}), 2, 2).killCount, 1 - covers);
    }
    // The loop leaves the guard with one cover, so its HP is all that rules it out here.
    setHp(guard, 0, 1000);
    EXPECT_FALSE(cast(teach({}), 2, 2).targets.at(0).guardUnit) << "it has fallen";
}

// --- Skills that are aimed at the ground

TEST_F(Skills, AMoveIsBlockedByUnitsAndByTerrain) {
    SkillAttr& leap = teach({.object = SkillTargets::Destination, .kind = SkillKinds::Teleport});
    setTerrain(1, 5, kWater);
    // From (2, 5): (0, 5) is free, (1, 5) is water, and the comrade holds (3, 5). A blocked move
    // still has its entry, with the hero and the wanted cell.
    for (const auto& [x, blocked] : {std::pair{0, false}, {1, true}, {3, true}}) {
        const ActionGain action = cast(leap, x, 5);
        const ActionSingleGain& entry = action.targets.at(0);
        EXPECT_EQ(std::tuple(entry.actor, entry.blocked, entry.moveToX, action.totalHurt),
                  std::tuple(&hero, blocked, x, 0));
    }
}

TEST_F(Skills, ARevivalNeedsAFreeCellAndItsUnit) {
    // Power names the unit by its id plus one: 11 stands for unit 10.
    SkillAttr& revive = teach({.object = SkillTargets::EmptyCell, .kind = SkillKinds::Revive, .power = 11});
    EXPECT_EQ(cast(revive, 1, 5).firstUnit(), &ally);
    EXPECT_TRUE(cast(revive, 2, 2).targets.at(0).blocked);
    revive.power = 30;
    // No unit has the id 29, and then there is no target at all, whereas an occupied cell gives a
    // blocked one.
    EXPECT_TRUE(cast(revive, 1, 5).targets.empty());
}

// Adds units made during a test. The battle holds pointers to them and summon returns references,
// so summoned_ must never reallocate: a test can summon at most the eight units reserved in the
// constructor.
class Summons : public Skills {
protected:
    Summons() {
        // Gives the ids up to 904 a row in the hero table, so that summon can set up such units.
        growHeroes(kUnits);
        summoned_.reserve(8);
    }
    HistoryActor& summon(int id, int x, int y) {
        HistoryActor& unit = summoned_.emplace_back();
        unit.init(id);
        unit.side = Sides::Own;
        place(unit, x, y);
        state.ownList.push_back(&unit);
        return unit;
    }
    static constexpr int kUnits = 905;

private:
    std::vector<HistoryActor> summoned_;
};

TEST_F(Summons, ASummonNeedsFreeGroundThatItsUnitCanStandOn) {
    SkillAttr& skill = teach({.object = SkillTargets::SummonCell, .kind = SkillKinds::Summon, .power = 5});
    setTerrain(1, 5, kWater);
    const ActionSingleGain placed = cast(skill, 2, 4).targets.at(0);
    EXPECT_EQ(std::tuple(placed.actor, placed.blocked, placed.placeX, placed.placeY),
              std::tuple(&hero, false, 2, 4));
    // The refused entry tells why: it names the unit in the way, or none when the terrain is to
    // blame.
    for (const auto& [x, inTheWay] : {std::pair<int, HistoryActor*>{1, nullptr}, {3, &comrade}}) {
        const ActionSingleGain refused = cast(skill, x, 5).targets.at(0);
        EXPECT_EQ(std::tuple(refused.actor, refused.blocked), std::tuple(inTheWay, true));
    }
    // With a range that covers the whole camp, the comrade on the same cell no longer blocks the
    // summons.
    skill.setSkillAtkId(addCampRange());
    EXPECT_FALSE(cast(skill, 3, 5).targets.at(0).blocked);
}

TEST_F(Summons, TheTerrainLimitsHowManyStandInARow) {
    const int skill = teach({.kind = SkillKinds::SummonByTerrain, .power = 805}).skillIndex;
    // The rules of a terrain are stored under its number plus one. The forest at (0, 0) gets none,
    // so nothing limits the summons there.
    readJson(R"([{"hero": 1, "Count": 9}, {"hero": 804, "Count": 2}])",
             tables.hero_BQ.require(kPlain + 1).heroList);
    setTerrain(0, 0, kForest);
    EXPECT_TRUE(canZhaohuan(skill, 0, 0)) << "no rule for it";
    summon(805, 7, 7);
    summon(806, 7, 6);
    EXPECT_FALSE(canZhaohuan(skill, 1, 1));
    summon(804, 6, 7);
    EXPECT_TRUE(canZhaohuan(skill, 1, 1));
    EXPECT_FALSE(canZhaohuan(teach({.kind = SkillKinds::Summon, .power = 805}).skillIndex, 1, 1));
}

TEST_F(Summons, TheMachineIsBuiltFromTwoPartsSideBySideAndNeedsRoomToComeApart) {
    clearField();
    History wide;  // with the heroes of the parts
    // The battle's heroes are exchanged for a larger set for the length of this test. The swap at
    // the end has to be reached, so the checks in between are EXPECTs, which go on after a
    // failure; an ASSERT would return early and leave the fixture's heroes in this local object.
    wide.heroes.reset(kUnits);
    for (const int id : {901, 903}) wide.heroes[id].init(id);
    std::swap(state.heroes, wide.heroes);
    const auto allowed = [&](int kind) {
        return BattleAI::GetTowerEnable(teach({.range = kAround, .kind = kind, .power = 904}).skillIndex, 2,
                                        4, 2, 5);
    };
    summon(901, 1, 4);
    EXPECT_FALSE(allowed(SkillKinds::Summon));
    // Both parts are there, but two cells apart, which isn't side by side. Moving the second to
    // (1, 5) puts it next to (1, 4).
    HistoryActor& second = summon(902, 3, 4);
    EXPECT_FALSE(allowed(SkillKinds::Summon));
    place(second, 1, 5);
    EXPECT_TRUE(allowed(SkillKinds::Summon));

    EXPECT_FALSE(allowed(SkillKinds::Assemble));
    // Assembling needs this third part as well, next to the second.
    summon(903, 1, 6);
    EXPECT_TRUE(allowed(SkillKinds::Assemble));
    // Together with the unit on (1, 5) and the hero on (2, 5), the water closes all eight cells
    // around the third part.
    for (const auto& [x, y] : Cells{{0, 5}, {0, 6}, {0, 7}, {1, 7}, {2, 7}, {2, 6}}) setTerrain(x, y, kWater);
    EXPECT_FALSE(allowed(SkillKinds::Assemble));
    std::swap(state.heroes, wide.heroes);
}

// --- The player's aims

TEST_F(Skills, AimsInRangeAreUnitsOrCellsAndForAllButAttacksTheOwnCellLast) {
    place(foe, 2, 4);
    // Stands right beside the hero, but its concealment keeps it out of the aims.
    addUnit(22, 2, 1, 5).concealStage = 2;
    EXPECT_EQ(aimsOf({}), (Cells{{2, 4}}));
    EXPECT_EQ(aimsOf({.object = SkillTargets::Allies}), (Cells{{3, 5}, {2, 5}}));
    EXPECT_EQ(aimsOf({.object = SkillTargets::Anybody}), (Cells{{2, 4}, {3, 5}, {2, 5}}));
    place(hero, 0, 7);
    // In the corner two of the four neighbours lie off the field and are dropped.
    EXPECT_EQ(aimsOf({.object = SkillTargets::AnyCell}), (Cells{{0, 6}, {1, 7}, {0, 7}}));
    EXPECT_TRUE(aimsOf({.range = 77}).empty());
}

TEST_F(Skills, AimsAnywhereAreTheUnitsOfACampOrEveryCell) {
    // Hidden, the archer is no aim even for a skill that reaches the whole map.
    archer.hidden = 1;
    give(foe, 736, {SkillTypes::Magic});
    place(foe, 2, 4);
    EXPECT_EQ(aimsOf({.range = kWholeMap}), (Cells{{2, 4}}));
    EXPECT_TRUE(ai.gainList[0].canCounter);
    EXPECT_EQ(aimsOf({SkillTargets::Allies, kWholeMap}), (Cells{{2, 5}, {3, 5}, {5, 5}}));
    // For a martial skill over the whole map the target kind gives way: it asks for allies and
    // gets the foe.
    EXPECT_EQ(aimsOf({.object = SkillTargets::Allies, .range = kWholeMap, .type = SkillTypes::Martial}),
              (Cells{{2, 4}}));
    EXPECT_EQ(aimsOf({SkillTargets::EmptyCell, kWholeMap}), (Cells{{2, 5}}));
    const Cells cells = aimsOf({SkillTargets::Destination, kWholeMap});
    ASSERT_EQ(cells.size(), 64u);
    // The second cell is (0, 1), so y runs faster than x.
    EXPECT_EQ(cells[1], (DPoint{0, 1}));
}

TEST_F(Skills, AWholeCampIsOneActionOrNone) {
    const int camp = addCampRange();
    const auto only = [&](const SkillSpec& spec) {
        EXPECT_EQ(aimsOf(spec).size(), 1u);
        // EXPECT goes on after a failure, so an empty list must not be read.
        return ai.gainList.empty() ? std::vector<int>{} : unitsOf(ai.gainList[0]);
    };
    EXPECT_EQ(only({.range = camp}), (std::vector{20, 21}));
    // With an area around the hero an ordinary skill for allies finds the hero alone, while a
    // rally finds the comrade and leaves the hero out.
    EXPECT_EQ(only({SkillTargets::Allies, camp, kAround}), std::vector{0});
    EXPECT_EQ(only({SkillTargets::Allies, camp, kAround, SkillKinds::Rally}), std::vector{1});
    // A martial skill is held to the area around the hero: the foe at (2, 2) is too far off, and
    // at (1, 4) it is reached.
    EXPECT_TRUE(aimsOf({.range = camp, .area = kAround, .type = SkillTypes::Martial}).empty());
    place(foe, 1, 4);
    EXPECT_EQ(only({.range = camp, .area = kAround, .type = SkillTypes::Martial}), std::vector{20});
    EXPECT_TRUE(aimsOf({SkillTargets::SummonCell, camp, kOneCell, SkillKinds::Summon, 999}).empty())
        << "no such hero";
}

}  // namespace

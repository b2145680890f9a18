/*
 * Builds in code the tables and the running battle that tests of the model work on. The tables are
 * filled and made known through two globals before any unit is touched, then five units are
 * enlisted on three sides. The destructor puts back what would outlive a test, so the order in
 * which tests run doesn't matter to them. The remaining methods add rows or change a unit in the
 * middle of a test.
 */
#include "support/BattleFixture.h"

#include <cstdlib>

#include "base/Dice.h"
#include "model/state/PlayerInfo.h"
#include "model/unit/AutoRun.h"
#include "model/unit/MoveList.h"
#include "model/wars/StandDetailsTool.h"

namespace {

constexpr int kHeroes = 40;
constexpr int kMapSize = 8;

void fillJobs(ChessData& tables) {
    constexpr int kTerrains = 3;
    struct Spec {
        const char* name;
        int16_t jobType, atkId, speed;
        uint8_t walk[kTerrains], gain[kTerrains];
    };
    // A row's place is its job id and has to agree with the Job enum: the archer is 1, the rider
    // 3. The atkId is a row of the range table, so the archer's 2 means cells two away. In walk
    // and gain the place is the terrain.
    constexpr Spec specs[] = {{"fighter", 921, 0, 4, {1, 2, 255}, {100, 110, 100}},
                              {"archer", 922, 2, 4, {1, 2, 255}, {100, 90, 100}},
                              {"strategist", 923, 0, 3, {1, 1, 255}, {100, 100, 100}},
                              {"rider", 924, 0, 6, {1, 3, 255}, {110, 80, 100}}};
    constexpr int kJobs = std::size(specs);
    // The grids need their size before single cells are set below.
    tables.dic_jobWalk.resize(kJobs, kTerrains);
    tables.dic_jobTerrain.resize(kJobs, kTerrains);
    tables.dic_jobItem.resize(kJobs, 1000);
    for (int16_t job = 0; job < kJobs; ++job) {
        const Spec& spec = specs[job];
        JobClass jobClass{.classId = job, .jobCount = 1, .firstJob = job, .name = spec.name};
        jobClass.jobType = spec.jobType;
        tables.dic_job_class.add(jobClass);
        JobAttr row;
        row.jobId = job;
        row.atkId = spec.atkId;
        row.imageId = static_cast<int16_t>(10 + job);
        row.spe = row.move = spec.speed;
        row.name = spec.name;
        tables.dic_job.add(row);
        for (int terrain = 0; terrain < kTerrains; ++terrain) {
            tables.dic_jobWalk.set(job, terrain, spec.walk[terrain]);
            tables.dic_jobTerrain.set(job, terrain, spec.gain[terrain]);
        }
        // Every job gets the same entry for each category from 0 to 999, so a test may hand any
        // goods to any unit.
        for (int category = 0; category < 1000; ++category) tables.dic_jobItem.set(job, category, 1);
    }
    for (int16_t terrain = 0; terrain < kTerrains; ++terrain) {
        LandAttr row;
        row.mapId = terrain;
        row.type = static_cast<int16_t>(970 + terrain);
        tables.map_terrain.add(row);
    }
}

void fillRanges(ChessData& tables) {
    const auto row = [](std::vector<RangeRow::Offset> offsets, int count) {
        RangeRow range;
        range.offsets = std::move(offsets);
        range.count = count;
        return range;
    };
    // Starts around as a copy of the four cells beside, to which the loop adds the four diagonal
    // ones, making 8.
    std::vector<RangeRow::Offset> beside{{0, -1}, {1, 0}, {0, 1}, {-1, 0}}, around = beside, twoAway;
    for (int x : {-1, 1})
        for (int y : {-1, 1}) around.push_back({x, y});
    for (int x = -2; x <= 2; ++x)
        for (int y = -2; y <= 2; ++y)
            if (std::abs(x) + std::abs(y) == 2) twoAway.push_back({x, y});
    for (auto* table : {&tables.dic_atk_se, &tables.dic_mp_se}) {
        table->add(table == &tables.dic_mp_se ? row({{0, 0}}, 1) : row(beside, 4));
        table->add(row(around, 8));
        table->add(row(twoAway, 8));
        // The whole map is no list of cells but a mark: one offset of 999 and a count of -1.
        table->add(row({{999, 0}}, -1));
    }
}

void fillItems(ChessData& tables) {
    struct Spec {
        int16_t itpos, itfun;
        int power;
        const char* name;
    };
    constexpr Spec specs[] = {{1, 1, 20, "sword"}, {2, 4, 12, "armour"}, {0, 0, 0, "ring"},
                              {1, 3, 16, "fan"},   {3, 0, 30, "herb"},   {901, 0, 0, "robe"}};
    // Ids start at 1 to agree with the Goods enum, and each item shares its number with its
    // category, so the sword is goods 1 of category 1.
    for (int id = 1; id <= static_cast<int>(std::size(specs)); ++id) {
        const Spec& spec = specs[id - 1];
        ItemType type;
        type.itid = static_cast<uint16_t>(id);
        type.itpos = spec.itpos;
        type.itfun = spec.itfun;
        type.itname = spec.name;
        tables.dic_itemType.put(id, type);
        GoodsItem item;
        item.goodId = item.itid = id;
        item.power = spec.power;
        item.name = spec.name;
        item.seid[0] = 0;
        // Called on what put answers, so that the stored item gets its type and not the local one.
        tables.dic_item.put(id, item).InitGoodsType();
    }
}

void fillHeroes(ChessData& tables) {
    tables.net_hero_grown.require(1).put(1, {2.5f, 2.5f, 2.5f, 2.5f, 2.5f, 10, 1});
    for (int16_t i = 0; i < kHeroes; ++i) {
        ActorAttr row;
        row.heroId = row.faceId = i;
        row.power = row.intelligence = row.explosion = row.fortune = 100;  // stored doubled
        row.defence = 80;
        row.hp = 100;
        row.mp = 20;
        row.level = 10;
        row.name = "hero" + std::to_string(i);
        tables.dic_hero.add(row);
    }
    // Makes hero 21 the archer; the others keep the default job. It has to happen before the units
    // are set up from these rows.
    tables.dic_hero.row(21)->jobId = 1;
}

/// The tables must be there before the first unit.
History& prepared(ChessData& tables, History& state) {
    // The model reaches its tables and state through these globals, so they are set before
    // anything is initialised.
    qmData = &tables;
    history = &state;
    fillJobs(tables);
    fillRanges(tables);
    fillItems(tables);
    fillHeroes(tables);
    state.playerInfo = std::make_shared<PlayerInfo>();
    state.mapProgress = std::make_shared<MapDateInfo>();
    state.chipSouls = std::make_shared<ChipSoulDate>();
    // The fixture's members refer to units in this list, so it gets its full size here, before
    // they are bound.
    state.heroes.reset(kHeroes);
    for (int i = 0; i < kHeroes; ++i) state.heroes[i].init(i);
    state.sceneMode = SceneModes::Battle;
    state.mapWidth = state.mapHeight = kMapSize;
    state.mapGrid.assign(kMapSize * kMapSize, 0);
    state.curRound = 1;
    state.maxRound = 20;
    return state;
}

}  // namespace

// Members are initialised in the order of their declaration. The first reference calls prepared,
// so tables and units are there when the next ones are bound; another reference declared before
// hero would come too early.
BattleFixture::BattleFixture()
    : hero(prepared(tables, state).heroes[0]),
      comrade(unit(1)),
      ally(unit(10)),
      foe(unit(20)),
      archer(unit(21)) {
    // The same seed for each test gives the same rolls each time.
    Dice::seed(1);
    enlist(0, 0, 2, 5);
    enlist(1, 0, 3, 5);
    enlist(10, 1, 5, 5);
    enlist(20, 2, 2, 2);
    enlist(21, 2, 6, 2);
    // The army names its units by hero index and lists the two on the own side.
    state.army = {0, 1};
}

BattleFixture::~BattleFixture() {
    // The bans, the move list, auto-run and the dice are shared by the whole process and would
    // carry over into the next test.
    StandDetailsTool::getInstance()->bannedSeids.clear();
    StandDetailsTool::getInstance()->bannedSkills.clear();
    MoveList::clearMoveList();
    AutoRun::auto_run = 0;
    Dice::seed(1);
    // Tables and state are destroyed with the fixture, so the globals must not go on pointing at
    // them.
    history = nullptr;
    qmData = nullptr;
}

HistoryActor& BattleFixture::enlist(int heroIndex, int side, int x, int y) {
    HistoryActor& unit = state.heroes[heroIndex];
    unit.init(heroIndex);
    unit.side = static_cast<int8_t>(side);
    unit.cell_x = static_cast<uint16_t>(x);
    unit.cell_y = static_cast<uint16_t>(y);
    unit.InitAbility();
    History::Units* lists[] = {&state.ownList, &state.friendList, &state.enemyList};
    // Taken out of all three lists first, so a unit enlisted again is not listed twice and may
    // change sides. It then stands last in its list.
    for (History::Units* list : lists) std::erase(*list, &unit);
    // The side is the index here and must be 0 for own, 1 for friendly or 2 for enemy.
    lists[side]->push_back(&unit);
    return unit;
}

void BattleFixture::putOn(HistoryActor& unit, int buffId, float value1, float value2) {
    // From 100 to 111 the odd ids lower something and the even ones raise it: 101 is flagged -1
    // and 100 is flagged 1. Ids outside that range get 1.
    const bool lowers = buffId >= 100 && buffId <= 111 && buffId % 2 == 1;
    unit.buffs[buffId] = {
        .buffId = buffId, .roundsLeft = 2, .roundsTotal = 2, .value1 = value1, .value2 = value2};
    unit.buffFlags.set(buffId, lowers ? -1 : 1);
}

int BattleFixture::addTrait(int type, std::vector<int16_t> params) {
    // Taken before the row is added; in an empty table the first trait gets id 1.
    const int id = tables.dic_seid.size() + 1;
    Seid trait;
    trait.id = id;
    trait.type = static_cast<int16_t>(type);
    trait.params = std::move(params);
    tables.dic_seid.put(id, trait);
    return id;
}

void BattleFixture::addBuff(int id, bool beneficial, bool startsAnew) {
    BuffElem row;
    row.id = id;
    row.propPer = 20;
    row.reset = startsAnew;
    row.effectType = beneficial;
    row.round = 3;
    tables.net_buff.put(id, row);
}

void BattleFixture::addProperty(int id, int seType, int16_t value) {
    StrengthenProperty property;
    property.id = id;
    property.seType = seType;
    tables.dic_strengthen_property.add(property);
    Seid trait;
    // The trait's id follows from the property's: property 3 gets trait 50003, and both carry the
    // same type.
    trait.id = 50000 + id;
    trait.type = static_cast<int16_t>(seType);
    trait.params = {value};
    tables.dic_seid.put(trait.id, trait);
}

/*
 * Sets up battles on the sample game's data that a seed can repeat. The constructor parses the
 * tables and points the engine's globals at this fixture, and deploy then clears the last battle
 * and places fresh heroes. stirUp may follow to load those heroes with random traits, buffs,
 * skills and wounds. All positions are drawn through pick from one generator, so adding, dropping
 * or reordering a draw changes what every later draw of that seed gives.
 */
#include "SampleField.h"

#include "base/ChessFile.h"
#include "base/Dice.h"
#include "engine/services/Files.h"
#include "model/unit/AutoRun.h"
#include "model/unit/MoveList.h"
#include "model/unit/Vitals.h"
#include "support/Paths.h"

namespace {

// Both ends of a range count, so {16, 48} gives 33 numbers and {732, 732} gives one. A range whose
// end lies before its start gives none.
std::vector<int> numbersIn(std::initializer_list<std::pair<int, int>> ranges) {
    std::vector<int> numbers;
    for (const auto& [first, last] : ranges)
        for (int number = first; number <= last; ++number) numbers.push_back(number);
    return numbers;
}

}  // namespace

SampleField::SampleField() {
    engine::files().setPackagedRoot(sampleDirectory());
    ChessFile::configure("game", false);
    funConst = &configuration_;
    qmData = &tables;
    history = &state;
    tables.ParseData();
    // stirUp writes into the rows of dic_skill, so deploy needs this copy to start from the parsed
    // ones again.
    sampleSkills_.assign(tables.dic_skill.begin(), tables.dic_skill.end());
    state.heroes.reset(tables.dic_hero.size());
    for (int i = 0; i < state.heroes.size(); ++i) state.heroes[i].init(i);
    state.sceneMode = SceneModes::Battle;
    AutoRun::auto_run = 1;
}

SampleField::~SampleField() {
    // The globals point into members of this fixture and would dangle once it is gone, so they are
    // cleared before the next test builds its own.
    AutoRun::auto_run = 0;
    MoveList::clearMoveList();
    funConst = nullptr;
    qmData = nullptr;
    history = nullptr;
}

const std::vector<int>& SampleField::traitTypes() {
    static const auto types = numbersIn({{16, 48},
                                         {105, 116},
                                         {150, 163},
                                         {180, 187},
                                         {301, 310},
                                         {351, 428},
                                         {600, 607},
                                         {700, 905},
                                         {2003, 2004},
                                         {10683, 10686},
                                         {10850, 10873}});
    return types;
}

const std::vector<int>& SampleField::skillKinds() {
    static const auto kinds =
        numbersIn({{0, 77}, {101, 180}, {201, 207}, {732, 732}, {1001, 1004}, {1021, 1021}});
    return kinds;
}

// Own units come first, then friends, then enemies. stirUp draws in this order, so changing it
// changes the positions. The list is a copy, and the caller may alter the state's lists while
// walking it.
std::vector<HistoryActor*> SampleField::units() const {
    std::vector<HistoryActor*> all = state.ownList;
    all.insert(all.end(), state.friendList.begin(), state.friendList.end());
    all.insert(all.end(), state.enemyList.begin(), state.enemyList.end());
    return all;
}

// Needs at most 30 units a side, since both sides draw from the same 60 named heroes without
// putting any back.
void SampleField::deploy(uint32_t seed, int unitsASide, int spread) {
    random_.seed(seed);
    // The rules roll with Dice while the fixture picks from random_, so both need the seed for a
    // battle to repeat.
    Dice::seed(seed);
    ai.emplace();
    // Wipes the units of the previous battle. This has to come before the lists are emptied,
    // because units() reads them, and the id is saved because the assignment erases it.
    for (HistoryActor* unit : units()) {
        const int index = unit->actorId;
        *unit = {};
        unit->init(index);
    }
    state.ownList = state.friendList = state.enemyList = {};
    tables.dic_skill.assign(sampleSkills_);
    // The seed itself chooses the map: seed 7 gives 7 % 6 = 1, which is map 501.
    state.GenerateMapArray(kMaps[seed % std::size(kMaps)]);
    state.curRound = 1;
    state.maxRound = 30;
    state.curWeather = pick(1, 5);

    std::vector<int> heroes = numbersIn({{0, kNamedHeroes - 1}});
    for (int i = 0; i < 2 * unitsASide; ++i) {
        // Moves the drawn hero to the end, where pop_back removes it, so no hero is enlisted
        // twice.
        std::swap(heroes[static_cast<size_t>(pick(0, static_cast<int>(heroes.size()) - 1))], heroes.back());
        // Odd turns go to the enemy, turn 2 to the friends and the other even turns to the own
        // side. Three a side thus gives two own units, one friend and three enemies; with one a
        // side there is no friend.
        enlist(heroes.back(), i % 2 ? 2 : i == 2, spread);
        heroes.pop_back();
    }
}

void SampleField::enlist(int heroIndex, int side, int spread) {
    HistoryActor& unit = state.heroes[heroIndex];
    unit.side = static_cast<int8_t>(side);
    // Keeps two cells free at each edge. On a map 20 wide with a spread of 3 the column lies
    // between 7 and 13.
    unit.cell_x =
        static_cast<uint16_t>(std::clamp(state.mapWidth / 2 + pick(-spread, spread), 2, state.mapWidth - 3));
    unit.cell_y = static_cast<uint16_t>(
        std::clamp(state.mapHeight / 2 + pick(-spread, spread), 2, state.mapHeight - 3));
    state.FindNearestBlackPosInit(&unit, unit.cell_x, unit.cell_y);
    unit.setActorIdAttribute("ACTOR_LEVEL", pick(10, 20));
    unit.InitAbility();
    unit.SetDefaultGood(3, false);
    unit.UpdataGoodEffect();
    unit.UpdateSkills(0);
    (side == Sides::Own        ? state.ownList
     : side == Sides::Friendly ? state.friendList
                               : state.enemyList)
        .push_back(&unit);
}

void SampleField::grantTrait(HistoryActor& unit, int type, std::vector<int16_t> params) {
    // Each actor has a hundred ids to itself: the fourth trait of actor 7 gets 20000 + 700 + 3 =
    // 20703.
    const int id = 20000 + 100 * unit.actorId + static_cast<int>(unit.battleSeids.size()) % 100;
    tables.dic_seid.put(id, {.id = id, .type = static_cast<int16_t>(type), .params = std::move(params)});
    // A type that already has a row keeps it; only the others get this stand-by row.
    if (!tables.net_seid_add.row(type)) tables.net_seid_add.put(type, {type, 3, 1, 999, 3});
    unit.battleSeids[static_cast<int>(unit.battleSeids.size())] = id;
    unit.AddSpecialEffect(id, 1, false);
}

void SampleField::stirUp() {
    for (HistoryActor* unit : units()) stirUp(*unit);
}

void SampleField::stirUp(HistoryActor& unit) {
    constexpr int16_t kParams[] = {0, 1, 1, 2, 2, 3, 5, 10, 20, 50, 99, 100, 101, 921, 951, 999};
    // Repeated entries weigh the draw: 0 comes up four times in twelve, 1 twice.
    constexpr int kTargets[] = {0, 0, 0, 0, 1, 1, 3, 4, 5, 7, 8, 9};
    static const auto buffs =
        numbersIn({{1, 6}, {20, 21}, {30, 30}, {100, 111}, {115, 115}, {500, 536}, {1531, 1535}});

    for (int i = 0; i < 8; ++i) {
        std::vector<int16_t> params(static_cast<size_t>(pick(1, 6)));
        for (int16_t& param : params) param = pickOf(kParams);
        grantTrait(unit, pickOf(traitTypes()), std::move(params));
    }
    if (pick(0, 2) == 0) unit.doubleSeidIds = {0, 1, 2};
    // Whatever the traits have added, the search stays small.
    unit.setActorIdAttribute("GOODS_ADD_SPEED", -1);

    unit.curSkillLevels.clear();
    for (int i = 0; i < 2; ++i) {
        // This is the shared row and not a copy, so a unit that draws the same skill later changes
        // it for the earlier one too.
        SkillAttr& skill = *tables.dic_skill.row(pick(0, tables.dic_skill.size() - 1));
        skill.seid = pickOf(skillKinds());
        skill.propNum = pickOf(kParams), skill.propPer = pickOf(kParams);
        if (pick(0, 3) == 0) {
            skill.object = pickOf(kTargets);
            skill.setSkillAtkId(pick(0, tables.dic_atk_se.size()));
            skill.setSkillEffectId(pick(0, tables.dic_mp_se.size()));
        }
        // The keys are one above the row's index, and readers subtract it again.
        unit.curSkillLevels[skill.skillIndex + 1] = pick(1, 20);
    }

    if (const int buffId = pickOf(buffs); pick(0, 1) == 0) {
        // A buff without a row borrows that of buff 4 or, from 500 on, of buff 502, under its own
        // id.
        if (!tables.net_buff.row(buffId))
            tables.net_buff.put(buffId, tables.buff(buffId < 500 ? 4 : 502)).id = buffId;
        unit.updateActorBuff(buffId, -1, false, nullptr, pickOf(units()));
    }
    if (pick(0, 3) == 0) unit.aiMode = static_cast<int16_t>(pick(0, 7));
    unit.followUnitId = static_cast<int16_t>(pickOf(units())->actorId);
    unit.aiPointX = static_cast<int16_t>(pick(0, state.mapWidth)),
    unit.aiPointY = static_cast<int16_t>(pick(0, state.mapHeight));
    // Comes last, so that the total is read after the traits and buffs. With 15 HP in all, 5
    // percent rounds down to 0 and is raised to 1.
    unit.setActorIdAttribute("CUR_HP", std::max(totalHp(unit) * pick(5, 100) / 100, 1));
}

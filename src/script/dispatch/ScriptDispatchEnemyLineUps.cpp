// Enemies that the server describes, not the scene file.
#include "battle/flow/LateUnits.h"
#include "data/ChessData.h"
#include "model/state/BattleSides.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/unit/Vitals.h"
#include "model/wars/BattleImageWar.h"
#include "model/wars/CellRect.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/WarLevels.h"
#include "script/ScriptUnits.h"
#include "script/dispatch/ArenaLineUp.h"
#include "script/dispatch/ScriptDispatchEnemy.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/citywar/CityData.h"

namespace {

// The entry comes by value, so its cell can be overwritten here without touching the entry that
// other units of the line-up share. On false the unit has not been placed, and callers go no
// further with it.
bool enlistEnemy(HistoryActor& unit, DispatchEntry behaviour, int x, int y) {
    if (!moveToSide(unit, Sides::Enemy)) return false;
    behaviour.cellX = static_cast<int16_t>(x);
    behaviour.cellY = static_cast<int16_t>(y);
    behaviour.place(unit);
    return true;
}

// Gives a soldier the level and quality of his general. Of the military levels he gets just those
// of armies whose row has his job. All this is set before InitAbility and UpdateSkills work on
// him.
void trainSoldier(HistoryActor& soldier, int job, const HistoryActor& general, const IntMap& military) {
    soldier.experience = 0;
    soldier.setActorIdAttribute("ACTOR_LEVEL", levelOf(general));
    soldier.quality = general.quality;
    for (const auto& [army, level] : military)
        if (const NetArmyList* row = qmData->net_army_list.row(army); row && row->job == job)
            soldier.cityWarArmyLevels[army] = level;
    soldier.InitAbility();
    soldier.UpdateSkills(0);
    history->LoadBattleActorImage(soldier.actorId);
}

// Describes an own hero by the same kind of record as an expedition opponent, so that
// InitHeroElemData serves both. Ids in the record count from 1, those of the unit from 0: actor 4
// becomes HeroID 5, and the job shifts likewise.
HeroElem recordOfOwnHero(const HistoryActor& hero) {
    HeroElem record;
    record.HeroID = hero.actorId + 1;
    record.EXP = hero.experience;
    record.LV = levelOf(hero);
    record.JobID = hero.getActorIdAttributeValue("ACTOR_JOBID") + 1;
    record.Quality = hero.quality;
    record.skillMap = hero.GetAllSelfSkillLevel();
    if (hero.fashionSlots[kFashionOn] != 0) {
        record.Fashion1 = hero.fashionSlots[kFashionBody];
        record.Fashion2 = hero.fashionSlots[kFashionWeapon];
    }
    if (record.HeroID == kLordId && history->playerInfo)
        if (const auto lord = history->playerInfo->getMainHero()) record.Gender = lord->Gender;
    return record;
}

}  // namespace

// --- The arenas

void ScriptDispatchEnemy::placeLineUp(const ArenaLineUp& lineUp) const {
    history->enemyList.clear();
    for (const ArenaLineUp::Place& each : lineUp.places) {
        // The column is mirrored about midIndex: own units stand at x + kMapBorder, and the two
        // columns add up to 2 * midIndex. With midIndex 10, own column 4 faces column 16. The
        // first entry must exist; if one unit can't be enlisted, the rest stay out too.
        if (!enlistEnemy(*each.unit, entries.front(), 2 * lineUp.midIndex - each.x - kMapBorder,
                         each.y + kMapBorder))
            return;
        each.strengthen(true);
        placeLateUnit(*each.unit);
    }
}

// --- A stronghold: each general stands amid a square of soldiers

void ScriptDispatchEnemy::initCityWarEnemyData() const {
    constexpr int kGeneralSlot = 4, kSide = 3;
    CityWarData& stronghold = CityData::getInstance()->CurWarData;
    history->enemyList.clear();
    int soldiers = 0;
    for (const auto& [pointId, group] : stronghold.formation) {
        const CityMapPoint* const point = qmData->dic_stronghold_xy.row(pointId);
        // The middle slot of a group holds no job but a key into heroSlots. Without a general the
        // whole group is left out.
        HistoryActor* const general =
            history->heroes.find(valueAt(stronghold.heroSlots, valueAt(group, kGeneralSlot), -1));
        if (!point || !general || point->sid < 1 || point->sid > std::ssize(entries)) continue;
        // sid counts the entries from 1. Slots run through the square row by row: slot 5 is column
        // 2 of row 1, so it stands at x + 3, y + 2.
        const auto post = [&](HistoryActor& unit, int slot) {
            const DispatchEntry& behaviour = entries[static_cast<size_t>(point->sid) - 1];
            if (!enlistEnemy(unit, behaviour, point->x + 1 + slot % kSide, point->y + 1 + slot / kSide))
                return;
            unit.UpdataGoodEffect();
            placeLateUnit(unit);
        };
        post(*general, kGeneralSlot);
        for (const auto& [slot, job] : group) {
            if (job == 0 || slot == kGeneralSlot || slot < 0 || slot >= kSide * kSide) continue;
            if (HistoryActor* const soldier = stronghold.initArmyActor(job, soldiers++)) {
                trainSoldier(*soldier, job, *general, stronghold.military);
                post(*soldier, slot);
            }
        }
    }
}

// --- The expedition and the mirror war

void ScriptDispatchEnemy::SetLadderEnemyData(const DispatchEntry& entry, int position) {
    BattleLadder& ladder = *BattleLadder::getInstance();
    int lineUpKey = 0;
    const HeroElem* const hero = ladder.getIndexHeroElem(history->battleWarId, position, lineUpKey);
    ActorAttr* const row = hero && hero->HeroID > 0 ? qmData->dic_hero.row(hero->HeroID - 1) : nullptr;
    if (!row) return;
    const LadderElemData& opponent = ladder.GetLadderHeroData().at(history->battleWarId).at(lineUpKey);
    // The lord goes by his player's name, other heroes by that of their row.
    const std::string name = hero->HeroID == kLordId ? opponent.name : row->name;
    history->opponentNames[entry.heroIndex + 1] = {name, opponent.name};

    std::vector<HistoryGoods> worn;
    // The opponent's goods are one list for his heroes together, so this hero's have to be picked
    // out.
    for (const GoodsElem& item : opponent.goods)
        if (item.HeroID == hero->HeroID) worn.emplace_back(item);
    InitHeroElemData(*hero, worn, entry);
}

// Both the position asked for and the hero id that comes back count from 1. When the id fits no
// hero, the entry puts nobody on the map.
void ScriptDispatchEnemy::SetImageEnemyData(const DispatchEntry& entry) {
    const int heroId = history->mapProgress->GetBattleImageData()->GetEnemyImageId(entry.heroIndex + 1);
    if (const HistoryActor* const own = history->heroes.find(heroId - 1))
        InitHeroElemData(recordOfOwnHero(*own), {own->equipSlots.begin(), own->equipSlots.end()}, entry);
}

// Turns the unit of the entry's slot into the given hero. With slot 200 and HeroID 5, row 4 is
// copied over row 200, lineupLeads[200] keeps the 5, and the record goes on as hero 201. The copy
// comes first, since it needs the old HeroID.
void ScriptDispatchEnemy::InitHeroElemData(HeroElem hero, const std::vector<HistoryGoods>& worn,
                                           const DispatchEntry& entry) {
    const int slot = entry.heroIndex;
    HistoryActor& unit = history->heroes[slot];
    qmData->CopyActor2toActor1(qmData->dic_hero.row(slot), qmData->dic_hero.row(hero.HeroID - 1));
    history->lineupLeads[slot] = std::exchange(hero.HeroID, slot + 1);
    unit.init(slot);
    history->initNetHeroElem(hero, false);
    if (!enlistEnemy(unit, entry, entry.cellX, entry.cellY)) return;
    // It bears the war's level, with abilities of the hero's own.
    const int level = std::max(currentWar().enemyLevel + entry.levelOffset, 1);
    // Taken before the new level is written, or the gap would be 0. With enemyLevel 30, offset 2
    // and a hero of level 25, the unit gets level 32 and levelsBorrowed 7; a hero above the war's
    // level gives a negative number.
    unit.levelsBorrowed = level - levelOf(unit);
    unit.setActorIdAttribute("ACTOR_LEVEL", level);

    for (const HistoryGoods& item : worn) unit.wear(item);
    unit.UpdataGoodEffect();
    placeLateUnit(unit);
}

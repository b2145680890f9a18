/*
 * Fills a race's map from hero id to record index, by lending or by picking from the army. A lent
 * hero takes up two shared places under one index: a row of the hero table and a record in the
 * history. Ids lie one above indexes throughout.
 */
#include "ui/scenarios/race/RaceHeroes.h"

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "model/unit/KnownHeroes.h"

namespace {

void dressLentHero(HistoryActor& unit, int heroId, const ActorAttr& row) {
    constexpr int kWeaponFigure = 100;
    // The lord repeats the slots of record 0. A hero without an outfit row keeps what init gave
    // him.
    if (heroId == kLordId)
        unit.ownFashionSlots = history->heroes[0].fashionSlots;
    else if (const NetHeroNoDress* const outfit = qmData->net_hero_no_dress.row(heroId))
        unit.ownFashionSlots = {1, outfit->gender != 0 ? outfit->gender : row.gender, outfit->fashion1,
                                kWeaponFigure, outfit->fashion2};
    else
        return;
    unit.fashionSlots = unit.ownFashionSlots;
}

/// False when the tables lack the hero or the room for it.
bool lendHero(int index, int heroId, int equipmentSet, int level) {
    ActorAttr* const copy = qmData->dic_hero.row(index);
    ActorAttr* const original = qmData->dic_hero.row(heroId - 1);
    HistoryActor* const unit = history->heroes.find(index);
    // All three lookups come before the first write, so a failure changes nothing.
    if (!copy || !original || !unit) return false;
    qmData->CopyActor2toActor1(copy, original);
    copy->name = getActorName(*original);

    unit->init(index);
    dressLentHero(*unit, heroId, *original);
    unit->setActorIdAttribute("ACTOR_LEVEL", level);
    unit->UpdataGoodEffect();
    unit->UpdateSkills(level);
    history->SetNetExternalEquip(index, equipmentSet,
                                 equipmentSet == 0 ? EquipWays::ByJob : EquipWays::ByEliteId);
    unit->UpdateSkills(0);
    history->LoadBattleActorImage(index);
    return true;
}

}  // namespace

void pickRaceHeroes(ActSceneInfo& race) {
    race.heroUnits.clear();
    if (race.heroesCtrl == HeroRules::Lent) {
        // The index moves on only after a success, so the next hero takes the record that a failed
        // one left.
        for (int index = kLentRecords.first; const auto& [heroId, equipmentSet] : race.heroes)
            if (lendHero(index, heroId, equipmentSet, race.armyLevel)) race.heroUnits[heroId] = index++;
    } else if (race.heroesCtrl == HeroRules::Own) {
        // The army holds indexes: 4 is looked up as hero 5.
        for (const int index : history->army)
            if (race.heroes.contains(index + 1)) race.heroUnits[index + 1] = index;
    }
}

// Everything that follows from a unit's level, equipment, traits and bonuses, and the order in which it does.
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/BuildSteps.h"
#include "model/unit/TraitTable.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace {

// Rebuilds a unit's traits and abilities by running kBuildSteps in order: traits are gathered from
// items, job, hero and battle, then abilities grow, then the shares of them are applied. The steps
// share nothing but the unit, so each one sees what earlier ones left there. UpdataGoodEffect runs
// the list and refills HP and MP; updateKeepingLosses wraps it for a unit that should stay hurt.
// InitAbility and InitAbilityForRevive prepare level, items and written values before they start
// it.
void addTraits(HistoryActor& unit, const IntMap& traitIds) {
    for (const auto& [position, traitId] : traitIds) unit.AddSpecialEffect(traitId, 1, false);
}

void addWornItems(HistoryActor& unit) {
    for (const HistoryGoods& goods : unit.equipSlots) {
        const GoodsItem* row = goods.getGoodAttr();
        // Empty slots have no row. Beyond this point all items give their traits, but only weapons
        // and armour add power.
        if (!row) continue;
        if (row->goodsType == kGoodsWeapon || row->goodsType == kGoodsArmour)
            AddGoodAttr(unit, goods, goods.GetGoodsPower());
        addTraits(unit, row->seid);
    }
}

void addGemSuits(HistoryActor& unit) {
    // Has to come first: the next line reads the suit traits from the unit.
    updateStoneSuit(unit);
    addTraits(unit, unit.stoneSuitSeids);
}

void addGrantedTraits(HistoryActor& unit) {
    // recoverState empties the first two sets after a battle but leaves scriptSeids alone.
    for (const IntMap* traits : {&unit.battleSeids, &unit.externalSeids, &unit.scriptSeids})
        addTraits(unit, *traits);
}

void addJobTraits(HistoryActor& unit) {
    if (const JobAttr* job = unit.jobRow())
        for (int traitId : job->seids) unit.AddSpecialEffect(traitId, 1, false);
}

void addHeroTraits(HistoryActor& unit) {
    if (unit.heroRow()) addTraits(unit, unit.getDicHeroSeid(false));
}

void addTraitsOfBattle(HistoryActor& unit) {
    for (int traitId : unit.extraSeids) {
        // A zero ends the list: of 12, 0, 15 only 12 is added.
        if (traitId == 0) break;
        unit.AddSpecialEffect(traitId, 1, false);
    }
}

void addScoreRaceTraits(HistoryActor& unit) {
    const int ratio = history->getRatioList(unit.actorId + 1);
    if (const NetRatioBuff* row = ratio != 0 ? qmData->dic_ratio_buff.row(ratio) : nullptr)
        addTraits(unit, row->seid);
}

// Each copy adds its traits again, so three of an item add them three times, up to kMostHeld.
// Unknown items and counts below one add nothing.
void setAddAbilityGoodsEffect(HistoryActor& unit) {
    // The server may send any number.
    for (const auto& [goodsId, count] : unit.addAbilityGoods)
        if (const GoodsItem* row = qmData->dic_item.row(goodsId))
            for (int i = 0; i < std::min(count, kMostHeld); ++i) addTraits(unit, row->seid);
}

// --- Company

bool isHero(const HistoryActor& unit, int heroId) {
    // Traits name heroes by actorId plus one: hero 8 is the unit with actorId 7.
    return unit.actorId == heroId - 1;
}

int wornPieces(const HistoryActor& unit, int goodsId) {
    return static_cast<int>(std::ranges::count(unit.equipSlots, goodsId, &HistoryGoods::getGoodsId));
}

/// Grants the first parameter's trait in a battle when its side has as many matches as there are others.
template <class Matches>
void addCompanyTrait(HistoryActor& unit, int type, Matches matches) {
    // Indexed by side: 0 own, 1 friendly, 2 enemy. A negative side is turned away below before it
    // can be used as an index.
    const History::Units* const lists[] = {&history->ownList, &history->friendList, &history->enemyList};
    const TraitParams& params = unit.getSpecialMap(type);
    const int needed = params.size() - 1;
    if (needed < 2 || history->sceneMode != SceneModes::Battle || unit.side < 0) return;
    int found = 0;
    // Matches are summed over the whole side, the unit itself included. With parameters 50, 3, 8,
    // two matches are needed, and heroes 3 and 8 on the side grant trait 50. For items, two worn
    // pieces of one kind count as two.
    for (const HistoryActor* other : *lists[unit.side])
        for (int i = 1; i <= needed; ++i) found += matches(*other, params[i]);
    if (found >= needed) unit.AddSpecialEffect(params[0], 1, false);
}

void addCompanyTraits(HistoryActor& unit) {
    addCompanyTrait(unit, Traits::CompanyByHeroes, isHero);
    addCompanyTrait(unit, Traits::CompanyByItems, wornPieces);
}

void addTraitBundles(HistoryActor& unit) {
    const TraitParams bundle = unit.getSpecialMap(Traits::TraitBundle);  // may grow meanwhile
    for (int traitId : bundle) unit.AddSpecialEffect(traitId, 1, false);
}

// --- Shares of the abilities

void applyTraitTotals(HistoryActor& unit) {
    for (const auto& [type, params] : unit.specials)
        if (const TraitTotal total = traitTotal(type)) total(unit, unit.getSpecialMap(type));
    // Follows the totals, in a loop of its own.
    for (const auto& [take, percent] : unit.abilityShares) take(unit, percent);
}

// The order is part of the result. A step that looks at traits, such as addCompanyTraits or
// addTraitBundles, finds just those added by the entries above it, and growAbilities has to
// precede the steps that take shares of its values.
constexpr void (*kBuildSteps[])(HistoryActor&) = {
    SetFashionData,
    [](HistoryActor& unit) { unit.clearGoodEffect(); },

    // All traits, some of which let the unit grow faster
    addWornItems,
    addGemSuits,
    addGrantedTraits,
    updateCityWarSeid,
    addJobTraits,
    updateEnchantAbility,
    addHeroTraits,
    addTraitsOfBattle,
    addScoreRaceTraits,
    addCompanyTraits,
    addTraitBundles,
    setAddAbilityGoodsEffect,
    GetSuitEffect,
    setStrAddGoodsEffect,
    setTowerAddAbility,
    setSpecialAddAbility,

    // What its level and the war's bonuses give
    growAbilities,

    // What is a share of that
    applyTraitTotals,
    setTYPE850,
    addMatchedBonus,
    GetSeidAddSkill,
};

}  // namespace

void HistoryActor::UpdataGoodEffect() {
    // Read before the steps change the totals. A unit that hasn't been built yet has no HP either,
    // but its total is 0, so it doesn't count as fallen and gets full HP.
    const bool hasFallen =
        history->sceneMode == SceneModes::Battle && currentHp(*this) <= 0 && totalHp(*this) > 0;
    for (const auto step : kBuildSteps) step(*this);
    setActorIdAttribute("CUR_HP", hasFallen ? 0 : totalHp(*this));
    setActorIdAttribute("CUR_MP", totalMp(*this));
}

void HistoryActor::updateKeepingLosses() {
    // What is missing is kept, not what is left. With 70 of 100 HP and a new total of 120 the unit
    // ends at 90; with a new total of 20 it ends at 1, since a change of equipment mustn't kill
    // it.
    const int hp = currentHp(*this), lostHp = totalHp(*this) - hp, lostMp = totalMp(*this) - currentMp(*this);
    UpdataGoodEffect();
    if (hp > 0) setActorIdAttribute("CUR_HP", std::max(totalHp(*this) - lostHp, 1));
    setActorIdAttribute("CUR_MP", std::max(totalMp(*this) - lostMp, 0));
}

void HistoryActor::InitAbility() {
    // growAbilities takes isPlain off the level, so a unit of another side grows as if it were one
    // level lower.
    isPlain = side != Sides::Own;
    levelsBorrowed = 0;
    // Has to precede the build: growth adds just a difference, and values written by others would
    // otherwise survive it.
    dropWrittenAbilities();
    UpdataGoodEffect();
}

void HistoryActor::addBaseAbility(const IntMap& bonuses, int kind) {
    constexpr int kPercent = 1, kFlat = 2;
    // Bonuses add up over repeated calls. An unknown kind adds none, yet the unit stops being
    // plain and is rebuilt all the same.
    if (kind == kPercent || kind == kFlat)
        for (int i = 0; i < EliteAbility::Count; ++i)
            (kind == kFlat ? eliteFlatBonus : elitePercentBonus)[i] += valueAt(bonuses, i);
    isPlain = false;
    updateKeepingLosses();
}

void HistoryActor::InitAbilityForRevive() {
    constexpr int kSwitch = 5010;  // a script's
    if (history->scriptVars[kSwitch] == 0 || side == Sides::Own) return;
    // Refreshes baseLevel, which the next line reads. The items and the growth further down depend
    // on the level set there.
    history->CalcBaseLevel();
    setActorIdAttribute("ACTOR_LEVEL", std::max(history->baseLevel + history->reviveLevel, 1));
    wearPlainItems();
    InitAbility();
    UpdateSkills(0);
    history->LoadBattleActorImage(actorId);
}

// The rebuild of everything that a unit owes to equipment and traits, and what it may wear.
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/TraitTable.h"

namespace {

void addTraits(HistoryActor& unit, const IntMap& traitIds) {
    for (const auto& [position, traitId] : traitIds) unit.AddSpecialEffect(traitId, 1, false);
}

void addWornItems(HistoryActor& unit) {
    for (const HistoryGoods& goods : unit.equipSlots) {
        const GoodsItem* row = goods.getGoodAttr();
        if (!row) continue;
        if (row->goodsType == kGoodsWeapon || row->goodsType == kGoodsArmour)
            unit.AddGoodAttr(goods, goods.GetGoodsPower());
        addTraits(unit, row->seid);
    }
}

void addGemSuits(HistoryActor& unit) {
    unit.updateStoneSuit();
    addTraits(unit, unit.stoneSuitSeids);
}

void addGrantedTraits(HistoryActor& unit) {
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
        if (traitId == 0) break;
        unit.AddSpecialEffect(traitId, 1, false);
    }
}

void addScoreRaceTraits(HistoryActor& unit) {
    const int ratio = history->getRatioList(unit.actorId + 1);
    if (const NetRatioBuff* row = ratio != 0 ? qmData->dic_ratio_buff.row(ratio) : nullptr)
        addTraits(unit, row->seid);
}

// --- Company

bool isHero(const HistoryActor& unit, int heroId) {
    return unit.actorId == heroId - 1;
}

int wornPieces(const HistoryActor& unit, int goodsId) {
    return static_cast<int>(std::ranges::count(unit.equipSlots, goodsId, &HistoryGoods::getGoodsId));
}

/// Grants the first parameter's trait in a battle when its side has as many matches as there are others.
template <class Matches>
void addCompanyTrait(HistoryActor& unit, int type, Matches matches) {
    const History::Units* const lists[] = {&history->ownList, &history->friendList, &history->enemyList};
    const TraitParams& params = unit.getSpecialMap(type);
    const int needed = params.size() - 1;
    if (needed < 2 || history->sceneMode != SceneModes::Battle || unit.side < 0) return;
    int found = 0;
    for (const HistoryActor* other : *lists[unit.side])
        for (int i = 1; i <= needed; ++i) found += matches(*other, params[i]);
    if (found >= needed) unit.AddSpecialEffect(params[0], 1, false);
}

void addCompanyTraits(HistoryActor& unit) {
    addCompanyTrait(unit, 2002, isHero);
    addCompanyTrait(unit, 2000, wornPieces);
}

void addTraitBundles(HistoryActor& unit) {
    const TraitParams bundle = unit.getSpecialMap(2001);  // may grow meanwhile
    for (int traitId : bundle) unit.AddSpecialEffect(traitId, 1, false);
}

// --- Ends

void applyTraitTotals(HistoryActor& unit) {
    for (const auto& [type, params] : unit.specials)
        if (const TraitTotal total = traitTotal(type)) total(unit, unit.getSpecialMap(type));
}

void refill(HistoryActor& unit) {
    unit.setActorIdAttribute("CUR_HP", unit.getTotalAbility(Ability::Hp), false);
    unit.setActorIdAttribute("CUR_MP", unit.getTotalAbility(Ability::Mp), false);
}

using Step = void (*)(HistoryActor&);

template <auto Function>
constexpr Step call = [](HistoryActor& unit) { (unit.*Function)(); };

/// Percentages read what the steps before them gave.
constexpr Step kRebuild[] = {
    call<&HistoryActor::SetFashionData>,
    call<&HistoryActor::clearGoodEffect>,
    addWornItems,
    addGemSuits,
    addGrantedTraits,
    call<&HistoryActor::updateCityWarSeid>,
    addJobTraits,
    call<&HistoryActor::updateEnchantAbility>,
    addHeroTraits,
    addTraitsOfBattle,
    addScoreRaceTraits,
    addCompanyTraits,
    addTraitBundles,
    call<&HistoryActor::setAddAbilityGoodsEffect>,
    call<&HistoryActor::GetSuitEffect>,
    call<&HistoryActor::setStrAddGoodsEffect>,
    call<&HistoryActor::setTowerAddAbility>,
    applyTraitTotals,
    call<&HistoryActor::setSpecialAddAbility>,
    call<&HistoryActor::SetFashionAddAbility>,
    call<&HistoryActor::GetSeidAddSkill>,
    call<&HistoryActor::setTYPE850>,
    refill,
};

}  // namespace

void HistoryActor::UpdataGoodEffect(int) {
    for (Step step : kRebuild) step(*this);
}

void HistoryActor::SetNullGood() {
    bool changed = false;
    for (HistoryGoods& goods : equipSlots) {
        if (!goods.isGoods()) continue;
        goods.setNull();
        changed = true;
    }
    if (changed) UpdataGoodEffect();
}

void HistoryActor::AddGoodAttr(const HistoryGoods& goods, int amount) {
    const int raised = goods.GetGoodsAbilityType();
    if (raised & kRaisesPower) setActorIdAttribute("GOODS_ADD_POWER", amount, true);
    if (raised & kRaisesIntelligence) setActorIdAttribute("GOODS_ADD_INTELLEGENCE", amount, true);
    if (raised & kRaisesDefence) setActorIdAttribute("GOODS_ADD_DEFENCE", amount, true);
}

void HistoryActor::setAddAbilityGoodsEffect() {
    constexpr int kMostUses = 99999;  // as many as a stack holds; the server may send any number
    for (const auto& [goodsId, count] : addAbilityGoods)
        if (const GoodsItem* row = qmData->dic_item.row(goodsId))
            for (int i = 0; i < std::min(count, kMostUses); ++i) addTraits(*this, row->seid);
}

void HistoryActor::updateAddAbility(const IntMap& bonuses) {
    constexpr AttributeKey kTargets[] = {"GOODS_ADD_HP",           "GOODS_ADD_MP",      "GOODS_ADD_POWER",
                                         "GOODS_ADD_INTELLEGENCE", "GOODS_ADD_DEFENCE", "GOODS_ADD_EXPLOSION",
                                         "GOODS_ADD_FORTUNE",      "GOODS_ADD_SPEED"};
    static_assert(std::size(kTargets) == EnchantAbility::Count);
    for (const auto& [ability, bonus] : bonuses)
        if (ability >= 0 && ability < EnchantAbility::Count)
            setActorIdAttribute(kTargets[ability], bonus, true);
}

// --- What it may wear

bool HistoryActor::isEquipEnable(const HistoryGoods* goods, int itemType) const {
    const int category = goods ? goods->getItId() : itemType;
    if (isHadSpecial(841)) {
        const ItemType* type = qmData->dic_itemType.row(category);
        if (type && type->itpos == 1) return category == getSpecialInt(841);
    }
    const bool jobMay = qmData->dic_jobItem.at(getActorIdAttributeValue("ACTOR_JOBID"), category) != 0;
    return jobMay && (!goods || goods->EnableEquip(actorId));
}

void HistoryActor::wear(const HistoryGoods& item) {
    const auto slot = std::ranges::find(slotKindMasks, item.GetGoodsType());
    if (slot != slotKindMasks.end())
        equipSlots[static_cast<size_t>(slot - slotKindMasks.begin())].setGoods(item);
}

void HistoryActor::SetDefaultGood(int kindMask, bool keepOwn) {
    const std::vector<int>* const plainItems[] = {&qmData->plainType1Items, &qmData->plainType2Items};
    for (size_t slot = 0; slot < std::size(plainItems); ++slot) {
        HistoryGoods& worn = equipSlots[slot];
        if ((slotKindMasks[slot] & kindMask) == 0) continue;
        if (keepOwn && side == 0 && worn.isGoods()) continue;
        for (int goodsId : *plainItems[slot]) {
            const HistoryGoods candidate(goodsId);
            if (!isEquipEnable(&candidate, -1)) continue;
            worn.setGoods(goodsId);
            break;
        }
    }
    UpdataGoodEffect();
}

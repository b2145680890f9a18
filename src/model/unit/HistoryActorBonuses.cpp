// Fashion, strengthening, tower, city-war and ability-transfer steps of the equipment rebuild.
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"

namespace {

int goodsIn(const HistoryGoods& slot) {
    return slot.isGoods() ? slot.getGoodsId() : 0;
}

int tenths(float growth) {
    return truncated(growth * 10.0f);
}

/// A copy of an army's trait with one parameter raised by the army's level; the tables stay as they are.
Seid raisedTrait(const Seid& trait, const NetArmyList& army, int level) {
    Seid raised = trait;
    if (army.effeUp.size() < 2) return raised;
    const int position = army.effeUp[0] - 1;
    if (position >= 0 && position < static_cast<int>(raised.params.size())) {
        int16_t& param = raised.params[static_cast<size_t>(position)];
        param = static_cast<int16_t>(wrappingAdd(param, wrappingMul(army.effeUp[1], level)));
    }
    return raised;
}

}  // namespace

void HistoryActor::SetFashionData() {
    if (ownFashionSlots[kFashionOn] != 1) {
        fashionSlots = {};
        return;
    }
    fashionSlots = ownFashionSlots;
    const int fullFashion = goodsIn(equipSlots[5]);
    if (const int body = fullFashion ? fullFashion : goodsIn(equipSlots[3])) {
        const ActorAttr* hero = heroRow();
        if (fashionSlots[kFashionGender] < 1) fashionSlots[kFashionGender] = hero ? hero->gender : 0;
        fashionSlots[kFashionBody] = body;
    }
    if (const int weapon = goodsIn(equipSlots[4])) {
        fashionSlots[kFashionWeaponFigure] = 100;
        fashionSlots[kFashionWeapon] = weapon;
    }
}

void HistoryActor::updateCityWarSeid() {
    for (const auto& [armyType, level] : cityWarArmyLevels) {
        const NetArmyList* army = qmData->net_army_list.row(armyType);
        const Seid* trait = army ? qmData->dic_seid.row(army->seid) : nullptr;
        if (trait && trait->id != 0) gainTrait(raisedTrait(*trait, *army, level), 1);
    }
}

void HistoryActor::setStrAddGoodsEffect() {
    HistoryGoods::AbilityAmounts amounts{};
    for (size_t slot : {0, 1}) {
        const HistoryGoods& goods = equipSlots[slot];
        if (!goods.isGoods() || goods.starLevel() < 1) continue;
        for (size_t i = 0; i < amounts.size(); ++i) amounts[i] += goods.getStrAddAbility()[i];
        for (int property : goods.getStrengEffectIndex()) {
            if (property < 1) break;
            AddSpecialEffect(property - 1, 1, true);
        }
        AddGoodAttr(goods, goods.getStarAddVal(-1));
    }

    // The base abilities outlive the rebuild, so they only get what has changed.
    constexpr int kAbilities[] = {Ability::Power, Ability::Defence, Ability::Intelligence, Ability::Explosion,
                                  Ability::Fortune};
    for (size_t i = 0; i < std::size(kAbilities); ++i) {
        const int ability = kAbilities[i];
        if (amounts[i] == strengthBaseAdded[i]) continue;
        const AttributeKey base = kAbilityKeys[static_cast<size_t>(ability)].base;
        setActorIdAttribute(base, amounts[i] - strengthBaseAdded[i], true);
        strengthBaseAdded[i] = amounts[i];
        InitoneBaseAbility(ability);
        appliedExtraGrow[ability] = GetExtraGrow(ability);
    }
    setActorIdAttribute("GOODS_ADD_SPEED", amounts[StrengthAbility::Speed], true);
}

void HistoryActor::setTowerAddAbility() {
    const HistoryActor* hero = towerHeroId > 0 ? history->heroes.find(towerHeroId - 1) : nullptr;
    if (!hero) return;
    constexpr int kGrowthTrait = 800;
    for (size_t slot : {3, 4, 5})
        for (const auto& [position, traitId] : hero->equipSlots[slot].getSeid())
            if (traitId == kGrowthTrait) AddSpecialEffect(traitId, 1, false);

    const ActorAttr* row = qmData->dic_hero.row(towerHeroId - 1);
    const GrownAbilityInfo* growth = row ? qmData->net_hero_grown.row(row->qid, hero->quality) : nullptr;
    if (!growth) return;
    SetExtraGrow(Ability::Power, -1, tenths(growth->atk));
    SetExtraGrow(Ability::Defence, -1, tenths(growth->def));
    SetExtraGrow(Ability::Intelligence, -1, tenths(growth->ints));
    SetExtraGrow(Ability::Fortune, -1, tenths(growth->fortune));
    SetExtraGrow(Ability::Explosion, -1, tenths(growth->burst));
}

void HistoryActor::SetFashionAddAbility() {
    for (int ability = 0; ability < Ability::Count; ++ability) {
        const int growth = GetExtraGrow(ability);
        if (ability == Ability::Speed || valueAt(appliedExtraGrow, ability) == growth) continue;
        appliedExtraGrow[ability] = growth;
        InitoneBaseAbility(ability);
    }
}

void HistoryActor::setTYPE850() {
    const TraitParams& params = getSpecialMap(850);
    const int source = params[0] - TraitTarget::Power, target = params[1] - TraitTarget::Power;
    const auto canMove = [](int ability) {
        return ability >= 0 && ability < Ability::Count && ability != Ability::Speed;
    };
    if (!canMove(source) || !canMove(target)) return;
    const AbilityKeys& from = kAbilityKeys[static_cast<size_t>(source)];
    const int whole =
        wrappingAdd(getActorIdAttributeValue(from.current), getActorIdAttributeValue(from.goods));
    setActorIdAttribute(kAbilityKeys[static_cast<size_t>(target)].goods, percentOf(whole, params[2]), true);
}

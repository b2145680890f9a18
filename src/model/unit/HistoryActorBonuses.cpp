// What fashion, strengthening, towers, stronghold armies and moved abilities add to a unit.
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/goods/StrengthenProperties.h"
#include "model/state/History.h"
#include "model/unit/BuildSteps.h"
#include "model/unit/Traits.h"

namespace {

// 0 stands for an empty slot, which lets callers use the id directly as a condition.
int goodsIn(const HistoryGoods& slot) {
    return slot.isGoods() ? slot.getGoodsId() : 0;
}

// Fractions of a tenth are dropped: 1.25 becomes 12.
int tenths(float growth) {
    return truncated(growth * 10.0f);
}

/// A copy of an army's trait with one parameter raised by the army's level; the tables stay as they are.
Seid raisedTrait(const Seid& trait, const NetArmyList& army, int level) {
    Seid raised = trait;
    // Both the position and the amount per level are needed; otherwise the trait stays unraised.
    if (army.effeUp.size() < 2) return raised;
    // Positions count from one. A 0 becomes -1 and fails the range test, which leaves the
    // parameters alone.
    const int position = army.effeUp[0] - 1;
    if (position >= 0 && position < static_cast<int>(raised.params.size())) {
        int16_t& param = raised.params[static_cast<size_t>(position)];
        // With 10 in the table, 2 per level and level 5, the parameter becomes 20. The cast keeps
        // the low 16 bits of a larger result.
        param = static_cast<int16_t>(wrappingAdd(param, wrappingMul(army.effeUp[1], level)));
    }
    return raised;
}

}  // namespace

void AddGoodAttr(HistoryActor& unit, const HistoryGoods& goods, int amount) {
    // The type is a set of flags, so one item can raise several abilities, each by the full
    // amount.
    const int raised = goods.GetGoodsAbilityType();
    if (raised & kRaisesPower) unit.setActorIdAttribute("GOODS_ADD_POWER", amount, true);
    if (raised & kRaisesIntelligence) unit.setActorIdAttribute("GOODS_ADD_INTELLEGENCE", amount, true);
    if (raised & kRaisesDefence) unit.setActorIdAttribute("GOODS_ADD_DEFENCE", amount, true);
}

void SetFashionData(HistoryActor& unit) {
    FashionSlots& shown = unit.fashionSlots;
    // With fashion switched off, what was shown earlier has to be wiped, or it would stay visible.
    if (unit.ownFashionSlots[kFashionOn] != 1) {
        shown = {};
        return;
    }
    // The unit's own choice is the starting point; worn items then overwrite parts of it. Only the
    // shown copy changes, so the choice returns once they are taken off.
    shown = unit.ownFashionSlots;
    const int fullFashion = goodsIn(unit.equipSlots[5]);
    // Full fashion in slot 5 wins over the item in slot 3. The weapon below is handled
    // independently of both.
    if (const int body = fullFashion ? fullFashion : goodsIn(unit.equipSlots[3])) {
        const ActorAttr* hero = unit.heroRow();
        // A gender that is already set stays; only a missing one is taken from the hero's row.
        if (shown[kFashionGender] < 1) shown[kFashionGender] = hero ? hero->gender : 0;
        shown[kFashionBody] = body;
    }
    if (const int weapon = goodsIn(unit.equipSlots[4])) {
        shown[kFashionWeaponFigure] = kWeaponFigure;
        shown[kFashionWeapon] = weapon;
    }
}

void updateCityWarSeid(HistoryActor& unit) {
    for (const auto& [armyType, level] : unit.cityWarArmyLevels) {
        const NetArmyList* army = qmData->net_army_list.row(armyType);
        const Seid* trait = army ? qmData->dic_seid.row(army->seid) : nullptr;
        // An unknown army, a missing trait and a trait with id 0 are all passed over, and the
        // other armies still count.
        if (trait && trait->id != 0) unit.gainTrait(raisedTrait(*trait, *army, level), 1);
    }
}

void setStrAddGoodsEffect(HistoryActor& unit) {
    HistoryGoods::AbilityAmounts amounts{};
    int hp = 0;
    for (size_t slot : {0, 1}) {
        const HistoryGoods& goods = unit.equipSlots[slot];
        if (!goods.isGoods() || goods.starLevel() < 1) continue;
        for (size_t i = 0; i < amounts.size(); ++i) amounts[i] += goods.getStrAddAbility()[i];
        hp += getStrAddHp(goods);
        for (int property : goods.getStrengEffectIndex()) {
            // The first number below 1 ends the list. The others count from one, so 4 adds effect
            // 3.
            if (property < 1) break;
            unit.AddSpecialEffect(property - 1, 1, true);
        }
        AddGoodAttr(unit, goods, goods.getStarAddVal(-1));
    }

    // The base abilities outlive the build, so they only get what has changed.
    constexpr AttributeKey kTargets[] = {"BASE_POWER", "BASE_DEFENCE", "BASE_INTELLEGENCE", "BASE_EXPLOSION",
                                         "BASE_FORTUNE"};
    // Runs even if no slot added anything, because a bonus from an earlier build may have to be
    // taken back. The order of kTargets must match that of the amounts.
    for (size_t i = 0; i < std::size(kTargets); ++i) {
        // Stores the new amount and returns the old one: going from 12 to 15 adds 3, and removing
        // the items afterwards adds -15.
        const int before = std::exchange(unit.strengthBaseAdded[i], amounts[i]);
        unit.setActorIdAttribute(kTargets[i], amounts[i] - before, true);
    }
    // Speed and HP are added in full, without a record of the last amount, so a second call within
    // the same build would count them twice.
    unit.setActorIdAttribute("GOODS_ADD_SPEED", amounts[StrengthAbility::Speed], true);
    unit.setActorIdAttribute("GOODS_ADD_HP", hp, true);
}

void setTowerAddAbility(HistoryActor& unit) {
    // The stored id is one higher than the key in `heroes`, and 0 means that no hero is set.
    const HistoryActor* hero = unit.towerHeroId > 0 ? history->heroes.find(unit.towerHeroId - 1) : nullptr;
    if (!hero) return;
    constexpr int kGrowthTrait = 800;
    // Comes before the growth lookup, so this trait is passed on even if the hero has no growth
    // row.
    for (size_t slot : {3, 4, 5})
        for (const auto& [position, traitId] : hero->equipSlots[slot].getSeid())
            if (traitId == kGrowthTrait) unit.AddSpecialEffect(traitId, 1, false);

    const ActorAttr* row = hero->heroRow();
    const GrownAbilityInfo* growth = row ? qmData->net_hero_grown.row(row->qid, hero->quality) : nullptr;
    if (!growth) return;
    unit.SetExtraGrow(Ability::Power, -1, tenths(growth->atk));
    unit.SetExtraGrow(Ability::Defence, -1, tenths(growth->def));
    unit.SetExtraGrow(Ability::Intelligence, -1, tenths(growth->ints));
    unit.SetExtraGrow(Ability::Fortune, -1, tenths(growth->fortune));
    unit.SetExtraGrow(Ability::Explosion, -1, tenths(growth->burst));
}

void setTYPE850(HistoryActor& unit) {
    const TraitParams& params = unit.getSpecialMap(Traits::AbilityTransfer);
    const int source = params[0] - TraitTarget::Power, target = params[1] - TraitTarget::Power;
    // The parameters come from data and are used as array indexes below, so anything out of range
    // is refused here, and Speed as well.
    const auto canMove = [](int ability) {
        return ability >= 0 && ability < Ability::Count && ability != Ability::Speed;
    };
    if (!canMove(source) || !canMove(target)) return;
    const AbilityKeys& from = kAbilityKeys[static_cast<size_t>(source)];
    // The current value of HP and MP is what is left of them.
    const bool isPoints = source == Ability::Hp || source == Ability::Mp;
    // Item bonuses are read as they stand now, so steps that ran earlier count and later ones
    // don't. A total of 200 + 50 with 20 percent gives percentOf(250, 20).
    const int whole = wrappingAdd(unit.getActorIdAttributeValue(isPoints ? from.base : from.current),
                                  unit.getActorIdAttributeValue(from.goods));
    // Only the target changes; the source keeps its full value.
    unit.setActorIdAttribute(kAbilityKeys[static_cast<size_t>(target)].goods, percentOf(whole, params[2]),
                             true);
}

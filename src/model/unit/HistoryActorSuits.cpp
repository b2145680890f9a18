// Suits of gems and items, and what enchanting gives.
#include <ranges>

#include "data/ChessData.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "model/unit/BuildSteps.h"
#include "model/unit/Traits.h"

namespace {

// Finds the complete suits among a unit's stones, equipment and fashion, and turns them and its
// enchant level into traits and ability bonuses. Stones are matched as a set of three first, then
// in pairs, then one by one; items count by the goods worn in a range of slots. GetSuitEffect
// grants the traits of item suits, while updateStoneSuit collects those of gems in lists.
// updateEnchantAbility rebuilds the enchant maps level by level, and on the way a trait that grows
// rewrites the lists of the hero and of those it summoned.
void appendKnown(IntMap& list, const IntMap& values) {
    for (const auto& [position, value] : values)
        if (value != 0) append(list, value);
}

int stoneIn(const HistoryGoods& goods) {
    return goods.isGoods() ? goods.getStoneID() : 0;
}

/// The suits of the stones in weapon, armour and accessory; 0 for a stone or pair without one.
std::vector<int> gemSuits(const HistoryActor& unit) {
    const int weapon = stoneIn(unit.equipSlots[0]), armour = stoneIn(unit.equipSlots[1]),
              accessory = stoneIn(unit.equipSlots[2]);
    if (const int whole = unit.getFmStoneIndex({{0, weapon}, {1, armour}, {2, accessory}})) return {whole};
    // The armour stone may complete both pairs at once, so two suits can come out of three stones.
    const int upper = unit.getFmStoneIndex({{0, weapon}, {1, armour}});
    const int lower = unit.getFmStoneIndex({{0, armour}, {1, accessory}});
    std::vector<int> suits{upper ? upper : unit.getFmStoneIndex(weapon),
                           lower ? lower : unit.getFmStoneIndex(accessory)};
    // Armour is looked up alone only when neither pair has used it.
    if (!upper && !lower) suits.push_back(unit.getFmStoneIndex(armour));
    return suits;
}

bool holdsValue(const IntMap& list, int value) {
    return std::ranges::find(list | std::views::values, value) != std::ranges::end(list | std::views::values);
}

/// Notes which hero traits a suit replaces, deletes and adds.
void addGemEffects(std::map<int, IntMap>& effects, const FmStoneSuit& suit) {
    constexpr int kDeleted = std::numeric_limits<int>::max();  // no replacement ever gets this position
    // The reference stays valid when effects gains the other lists below, since a std::map doesn't
    // move its elements.
    IntMap& replacements = effects[GemEffect::Replacements];
    // Read before the suit's own replacements are appended, because seidDelete counts from the
    // first of them: with two already noted, its position 0 means place 2.
    const int first = static_cast<int>(replacements.size());
    appendKnown(replacements, suit.seidAdd);
    for (const auto& [position, traitId] : suit.seidDelete) {
        if (traitId == 0) continue;
        const int place = first + position;
        effects[GemEffect::Replaced][traitId] = replacements.contains(place) ? place : kDeleted;
    }
    appendKnown(effects[GemEffect::Exclusive], suit.seidExclusive);
}

// --- Enchanting

/// Puts a trait in the place of another one, once.
void replaceTrait(IntMap& traits, int from, int to) {
    for (auto& [position, traitId] : traits) {
        if (traitId != from) continue;
        traitId = to;
        return;
    }
}

/// The trait lists of a hero and of those that it summons.
std::vector<IntMap*> sharedTraitLists(HistoryActor& unit) {
    std::vector<IntMap*> lists{&unit.heroSeids};
    for (const auto& [order, heroIndex] : unit.summonSlots)
        if (HistoryActor* summoned = history->heroes.find(heroIndex)) lists.push_back(&summoned->heroSeids);
    return lists;
}

/// Grants the trait of an enchant level; one that grows out of another takes its place everywhere.
void reachTrait(HistoryActor& unit, const NetHeroEnchant& row) {
    const int replaced = valueAt(row.seidUp, 0), reached = valueAt(row.seidUp, 1);
    if (reached == 0) return;
    // Say level 5 gave trait 12 and level 10 turns it into 13: the entry of level 5 goes, 10 gets
    // 13, and each list that held 12 now holds 13 in the same position.
    if (replaced != 0) {
        const auto old = std::ranges::find(unit.enchantSeids, replaced, &IntMap::value_type::second);
        if (old != unit.enchantSeids.end()) unit.enchantSeids.erase(old);
        for (IntMap* traits : sharedTraitLists(unit)) replaceTrait(*traits, replaced, reached);
    }
    unit.enchantSeids[row.plusLevel] = reached;
}

/// Adds bonuses by EnchantAbility.
void addEnchanting(HistoryActor& unit) {
    constexpr AttributeKey kTargets[] = {"GOODS_ADD_HP",           "GOODS_ADD_MP",      "GOODS_ADD_POWER",
                                         "GOODS_ADD_INTELLEGENCE", "GOODS_ADD_DEFENCE", "GOODS_ADD_EXPLOSION",
                                         "GOODS_ADD_FORTUNE",      "GOODS_ADD_SPEED"};
    // Guards the number of targets but not their order, which has to follow EnchantAbility because
    // the ability is the index.
    static_assert(std::size(kTargets) == EnchantAbility::Count);
    for (const auto& [ability, bonus] : unit.enchantAbilityAdds)
        if (ability >= 0 && ability < EnchantAbility::Count)
            unit.setActorIdAttribute(kTargets[ability], bonus, true);
}

/// A summoned unit without enchanting of its own has its summoner's, except for MP.
void takeSummonersEnchanting(HistoryActor& unit, int heroIndex) {
    const HistoryActor* summoner = history->heroes.find(unit.summonerId);
    if (!summoner || !summoner->isHadSpecial(Traits::SharedLosses) ||
        !summoner->summonedIds.contains(heroIndex))
        return;
    // Takes what the summoner has at this moment, so the summoner's enchanting has to be worked
    // out before that of its summoned units.
    unit.enchantAbilityAdds = summoner->enchantAbilityAdds;
    // Removed before the bonuses are added, so MP is neither raised nor recorded for this unit.
    unit.enchantAbilityAdds.erase(EnchantAbility::Mp);
    addEnchanting(unit);
}

}  // namespace

// --- Gems

void updateStoneSuit(HistoryActor& unit) {
    // This list starts afresh, while exclusiveGemEffects is only added to, so repeated calls
    // extend it.
    unit.stoneSuitSeids.clear();
    for (int suitId : gemSuits(unit)) {
        const FmStoneSuit* suit = suitId != 0 ? qmData->net_bw_suit.row(suitId) : nullptr;
        if (!suit) continue;
        for (const auto& [position, traitId] : suit->seid) append(unit.stoneSuitSeids, traitId);
        // Hero ids in the suit table start at 1, actor ids at 0.
        if (holdsValue(suit->hid, unit.actorId + 1)) addGemEffects(unit.exclusiveGemEffects, *suit);
    }
}

int HistoryActor::getFmStoneIndex(const IntMap& stones) const {
    if (stones.empty()) return 0;
    // Compares the values alone, in any order but with their number: stones 5, 7, 5 match a need
    // of 5, 5, 7 but not one of 5, 7. The keys play no part, and the first suit that fits wins.
    for (const auto& [suitId, suit] : qmData->net_bw_suit)
        if (std::ranges::is_permutation(suit.itemNeed | std::views::values, stones | std::views::values))
            return suitId;
    return 0;
}

// --- Item suits

IntMap HistoryActor::getSuitData(int fromSlot, int toSlot) const {
    std::set<int> worn, candidates;
    for (int slot = fromSlot; slot < toSlot; ++slot) {
        const GoodsItem* item = equipSlots[static_cast<size_t>(slot)].getGoodAttr();
        if (!item) continue;
        worn.insert(item->goodId);
        for (const auto& [suitId, position] : item->suitIds) candidates.insert(suitId);
    }
    // Goods id 0 marks an unused place in the suit and asks for nothing.
    const auto isWorn = [&worn](int goodsId) { return goodsId == 0 || worn.contains(goodsId); };
    IntMap complete;
    // Only suits named by a worn item are tried. One that needs 31 and 32 is complete with 31, 32
    // and 40 worn.
    for (int suitId : candidates)
        if (const NetSuitData* suit = qmData->net_suit.row(suitId))
            if (std::ranges::all_of(suit->itemIds | std::views::keys, isWorn)) complete[suitId] = 1;
    return complete;
}

int HistoryActor::getFashionSuitData() const {
    const auto isFullFashion = [](int goodsId) {
        const GoodsItem* item = qmData->dic_item.row(goodsId);
        return item && item->goodsType == kGoodsFullFashion;
    };
    int last = 0;
    // The first suit with a full fashion ends the search; without one the last in the list counts,
    // and 0 means none is complete.
    for (const auto& [suitId, complete] : getSuitData(kEquipmentSlots, kSlots)) {
        last = suitId;
        // The row can't be null here, because getSuitData lists only suits that have one.
        if (std::ranges::any_of(qmData->net_suit.row(suitId)->itemIds | std::views::keys, isFullFashion))
            break;
    }
    return last;
}

IntMap HistoryActor::getSeidBySuitId(int suitId) const {
    IntMap traits;
    const NetSuitData* suit = qmData->net_suit.row(suitId);
    if (!suit) return traits;
    const auto add = [&traits](const IntMap& ids) {
        for (int traitId : ids | std::views::keys)
            if (traitId != 0) append(traits, traitId);
    };
    add(suit->seid1);
    // The second set of traits is for the heroes named in the suit, again with ids one above the
    // actor id.
    if (suit->heroSet.contains(actorId + 1)) add(suit->seid2);
    return traits;
}

void GetSuitEffect(HistoryActor& unit) {
    IntMap suits = unit.getEquipSuitData();
    // Joining the fashion suit to the same map keeps a suit found both ways from being granted
    // twice.
    suits[unit.getFashionSuitData()] = 1;
    for (int suitId : suits | std::views::keys)
        for (int traitId : unit.getSeidBySuitId(suitId) | std::views::values)
            unit.AddSpecialEffect(traitId, 1, false);
}

// --- Enchanting

void updateEnchantAbility(HistoryActor& unit) {
    unit.enchantAbilityAdds.clear();
    unit.enchantSeids.clear();
    const int heroIndex = unit.side == Sides::Enemy ? opponentHeroIndex(unit) : unit.actorId;
    const auto* levels = qmData->net_hero_plus.row(heroIndex);
    if (!levels) return takeSummonersEnchanting(unit, heroIndex);

    const int reachedLevel = unit.getActorIdAttributeValue("ACTOR_ENCHANT");
    for (const auto& [level, row] : *levels) {
        // Stopping here relies on the levels coming in rising order.
        if (level > reachedLevel) break;
        // Bonuses of all the levels reached add up: 3 from one and 5 from the next make 8.
        for (const auto& [ability, bonus] : row.abilityUp) unit.enchantAbilityAdds[ability] += bonus;
        reachTrait(unit, row);
    }
    // Adds to the attributes instead of setting them, so a second run on the same values would
    // count the bonuses twice.
    addEnchanting(unit);

    // Gathered after the loop, when reachTrait has already put grown traits into these lists.
    const std::vector<IntMap*> heroTraits = sharedTraitLists(unit);
    const auto comesWithAHero = [&](int traitId) {
        return std::ranges::any_of(heroTraits,
                                   [=](const IntMap* list) { return holdsValue(*list, traitId); });
    };
    // A trait that stands in the list of the hero or of a summoned unit comes with that list, so
    // granting it here too would double it.
    for (int traitId : unit.enchantSeids | std::views::values)
        if (!comesWithAHero(traitId)) unit.AddSpecialEffect(traitId, 1, false);
}

/*
 * Holds the state of one item and answers questions about it by joining that state with the item
 * table. The setGoods overloads fill it, and queries about the definition look the row up again by
 * goodsId_ instead of keeping it. Strengthening bonuses are computed on first use from
 * strengthEffects_ and kept until UpdateStrengEffect or a new setGoods replaces them. Star values
 * and costs come from a table by level. Holdings and the check of named wearers read the global
 * history, which must be set up by then.
 */
#include "model/goods/HistoryGoods.h"

#include <cstdlib>

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/goods/StrengthenProperties.h"
#include "model/state/History.h"
#include "model/state/ServerRecords.h"
#include "model/unit/Traits.h"

namespace {

/// Half of a property's value goes to most abilities, all of it to speed.
constexpr struct {
    int seType, ability, divisor;
} kPropertyTargets[] = {
    {1001, StrengthAbility::Power, 2},   {1002, StrengthAbility::Intelligence, 2},
    {1003, StrengthAbility::Defence, 2}, {1004, StrengthAbility::Explosion, 2},
    {1005, StrengthAbility::Fortune, 2}, {1006, StrengthAbility::Speed, 1},
};

// A property's amount is the first parameter of its trait, so property 7 reads trait 50007. The
// sign is dropped, and a missing trait or an empty parameter list counts as 0.
int propertyValue(int propertyId) {
    const Seid* trait = qmData->dic_seid.row(kTraitOfProperty + propertyId);
    return trait && !trait->params.empty() ? std::abs(trait->params.front()) : 0;
}

bool holds(const std::vector<int16_t>& values, int value) {
    return std::ranges::find(values, value) != values.end();
}

}  // namespace

// HP has no place in kPropertyTargets, so it is summed here on each call, without the cache.
int getStrAddHp(const HistoryGoods& goods) {
    constexpr int kHpProperty = 1000;
    int hp = 0;
    for (const auto& [position, propertyId] : goods.GetStrengEffect())
        if (const StrengthenProperty* const property = strengthenProperty(propertyId);
            property && property->seType == kHpProperty)
            hp += propertyValue(propertyId);
    return hp;
}

void HistoryGoods::setGoods(int goodsId) {
    // Resetting first clears what belonged to the old item, stars, wearer and cached bonuses
    // included; without a row the power then stays 0.
    setNull();
    goodsId_ = goodsId;
    if (const GoodsItem* row = getGoodAttr()) power_ = std::max(row->power, 0);
}

void HistoryGoods::setGoods(const GoodsElem& record) {
    // Has to come first, as it resets the fields set below; it also leaves the cache empty for the
    // new properties.
    setGoods(record.GoodID);
    netId_ = record.NetID;
    starLevel_ = record.StarLV;
    // Hero ids count from 1 and indexes from 0: HeroID 5 gives wearer 4, and 0 or less gives −1,
    // nobody.
    wearer_ = std::max(record.HeroID, 0) - 1;
    stoneId_ = record.StoneID;
    strengthEffects_ = record.propertyMap;
}

void HistoryGoods::setGoods(const HistoryGoods& other) {
    // Copying an item onto itself would otherwise clear its wearer.
    if (&other == this) return;
    const int power = other.power_ >= 0 ? other.power_ : power_;
    *this = other;
    power_ = power;
    wearer_ = -1;
}

int HistoryGoods::GetOrSetQuality(int delta, bool get) {
    if (get) return starLevel_;
    starLevel_ += delta;
    return 0;
}

// --- Strengthening

void HistoryGoods::AddStrengEffect(int propertyId) {
    // The size serves as the next free position, which holds while positions run from 0 without
    // gaps: with 0 to 2 taken, the new one is 3.
    UpdateStrengEffect(static_cast<int>(strengthEffects_.size()), propertyId);
}

void HistoryGoods::UpdateStrengEffect(int position, int propertyId) {
    strengthEffects_[position] = propertyId;
    // The bonuses were computed from the old properties; without this reset strengthening() would
    // go on returning them.
    strengthening_ = {};
}

const HistoryGoods::Strengthening& HistoryGoods::strengthening() const {
    Strengthening& cache = strengthening_;
    // The exchange sets the mark and returns its old value, so the loop runs once per reset, even
    // for an item with no properties.
    if (std::exchange(cache.isComputed, true)) return cache;
    size_t found = 0;
    for (const auto& [position, propertyId] : strengthEffects_) {
        const StrengthenProperty* const property = strengthenProperty(propertyId);
        if (!property) continue;
        // The index list has 10 places; further properties are left out of it but still add their
        // bonus. Rows are counted from 1 because 0 ends the list.
        if (found < cache.indexes.size())
            cache.indexes[found++] =
                static_cast<int>(property - &*qmData->dic_strengthen_property.begin()) + 1;
        const int value = propertyValue(propertyId);
        // Each property is divided on its own, rounding down: two power properties of 9 add 4 + 4
        // = 8, and a speed property of 9 adds 9.
        for (const auto& target : kPropertyTargets)
            if (target.seType == property->seType)
                cache.bonus[static_cast<size_t>(target.ability)] += value / target.divisor;
    }
    return cache;
}

int HistoryGoods::getStarAddVal(int level) const {
    const GoodsItem* row = getGoodAttr();
    if (level == -1) level = starLevel_;
    if (!row || level <= 0 || level > row->typeId) return 0;
    // Level 3 reads row 2, the step that led to it. With an atkNum of 10 there and an upVal of 2,
    // the result is 10 + 3 × 2 = 16. Categories without the defence bit use atkNum.
    const StrengthenConsume* star = qmData->dic_strengthen_consume.row(level - 1);
    const int base = !star ? 0 : row->GetGoodsAbilityType() & kRaisesDefence ? star->defNum : star->atkNum;
    return base + level * row->upVal;
}

int HistoryGoods::getStrengNeedMoney(int level) const {
    const StrengthenConsume* next = nextStar(level);
    return next ? next->money : 0;
}

int HistoryGoods::getStrengNeedStore(int level) const {
    const StrengthenConsume* next = nextStar(level);
    return next ? next->gemNum : 0;
}

// The row numbered by the current level prices the step to the next, so an item at 2 stars reads
// row 2. At the highest star, or without a definition, there is no next step and the costs are 0.
const StrengthenConsume* HistoryGoods::nextStar(int level) const {
    if (level == -1) level = starLevel_;
    return level < getMaxStar() ? qmData->dic_strengthen_consume.row(level) : nullptr;
}

int HistoryGoods::getSpeAttrNum() const {
    int count = 0;
    for (int level = 0; level < getMaxStar(); ++level)
        if (const StrengthenConsume* star = qmData->dic_strengthen_consume.row(level))
            count += star->specialGoods != 0;
    return count;
}

// --- Definition

const GoodsItem* HistoryGoods::getGoodAttr() const {
    return qmData->dic_item.row(goodsId_);
}

/// A field of the definition, 0 without one.
int HistoryGoods::field(int GoodsItem::*member) const {
    const GoodsItem* row = getGoodAttr();
    return row ? row->*member : 0;
}

int HistoryGoods::getMaxStar() const {
    return field(&GoodsItem::typeId);
}
int HistoryGoods::GetGoodsType() const {
    return field(&GoodsItem::goodsType);
}
int HistoryGoods::getUeId() const {
    return field(&GoodsItem::ueid);
}
int HistoryGoods::getPrice() const {
    return field(&GoodsItem::price);
}
int HistoryGoods::getItId() const {
    return field(&GoodsItem::itid);
}
int HistoryGoods::getSeSeid() const {
    return field(&GoodsItem::seSeid);
}
int HistoryGoods::getImageId() const {
    return field(&GoodsItem::imageId);
}

int HistoryGoods::GetGoodsAbilityType() const {
    const GoodsItem* row = getGoodAttr();
    return row ? row->GetGoodsAbilityType() : 0;
}

std::map<int, int> HistoryGoods::getSeid() const {
    const GoodsItem* row = getGoodAttr();
    return row ? row->seid : IntMap();
}

// --- Texts

std::string HistoryGoods::GetGoodsName(int count) const {
    const GoodsItem* row = getGoodAttr();
    if (!row) return "";
    return count <= 0 ? row->name : formatText("%sx%d", row->name, count);
}

std::string HistoryGoods::GetAttributeInfo() const {
    const GoodsItem* row = getGoodAttr();
    return row ? row->GetAttributeInfo() : kNoEffect;
}

std::string HistoryGoods::GetGoodsAbilityInfo() const {
    const GoodsItem* row = getGoodAttr();
    return row ? row->GetGoodsAbilityInfo() : "";
}

std::string HistoryGoods::getAttributeText() const {
    const int bits = GetGoodsAbilityType();
    // Defence is tested first here, while GoodsItem::GetGoodsAbilityInfo starts with power, so a
    // category that raises both is described differently by the two.
    if (bits & kRaisesDefence) return LL("fangyu");
    if (bits & kRaisesIntelligence) return LL("jingshen");
    return bits & kRaisesPower ? LL("gongji") : "";
}

std::string HistoryGoods::GetSpecialEffectInfo() const {
    const int use = getUeId();
    // Use kinds 28, 37 and 42 get the placeholder here; getSpecialEffectInfo, with a small g,
    // still gives their trait's text.
    return use == 28 || use == 37 || use == 42 ? kNoEffect : getSpecialEffectInfo();
}

std::string HistoryGoods::getSpecialEffectName() const {
    const GoodsItem* row = getGoodAttr();
    return row ? row->GetSpecialEffectName() : kNoEffect;
}

std::string HistoryGoods::getSpecialEffectInfo() const {
    const GoodsItem* row = getGoodAttr();
    return row ? row->GetSpecialEffectInfo() : kNoEffect;
}

std::string HistoryGoods::getInfo() const {
    const GoodsItem* row = getGoodAttr();
    return row ? row->info : "";
}

// --- What it is

bool HistoryGoods::isSpecial() const {
    const GoodsItem* row = getGoodAttr();
    return row && valueAt(row->seid, 0) > 0;
}

bool HistoryGoods::isEquip() const {
    const int type = GetGoodsType();
    return type == kGoodsWeapon || type == kGoodsArmour || type == kGoodsAccessory;
}

bool HistoryGoods::isAssist() const {
    return GetGoodsType() == kGoodsAccessory;
}

bool HistoryGoods::isFashion() const {
    const GoodsItem* row = getGoodAttr();
    return row && row->isFashion();
}

bool HistoryGoods::isSuit() const {
    if (!isEquip()) return false;
    // The row can't be null, since isEquip() is true only with one. A map whose single key is 0
    // means no suit.
    const IntMap& suits = getGoodAttr()->suitIds;
    return suits.size() != 1 || !suits.contains(0);
}

bool HistoryGoods::isSoul() const {
    return getItId() == 99;
}
bool HistoryGoods::isPiece() const {
    return getItId() == 98;
}
bool HistoryGoods::isHero() const {
    return getItId() == 200;
}
bool HistoryGoods::isPlotGoods() const {
    return getItId() == 997;
}
bool HistoryGoods::isPreWarConsume() const {
    return getItId() == 998;
}
bool HistoryGoods::isConsume() const {
    return getItId() == 999;
}
bool HistoryGoods::isExpFruit() const {
    return getUeId() == 13;
}
bool HistoryGoods::isGift() const {
    return getUeId() == 14;
}
bool HistoryGoods::isSpecialBox() const {
    return getUeId() == 15;
}

bool HistoryGoods::isAddAbilityGoods() const {
    const GoodsItem* row = getGoodAttr();
    return row && row->isStackable && row->ueid == 88;
}

bool HistoryGoods::isForgeEnable() const {
    return getMaxStar() != 0;
}
bool HistoryGoods::isSellEnable() const {
    return field(&GoodsItem::isSell) != 0;
}
bool HistoryGoods::isOnly() const {
    return field(&GoodsItem::isOnlyOne) != 0;
}
bool HistoryGoods::isInlay() const {
    return field(&GoodsItem::isOnInlay) != 0;
}
bool HistoryGoods::isFmEnable() const {
    return isAssist() || isInlay();
}
bool HistoryGoods::isGetEnable() const {
    // A worn item counts as held too, so an only-one item on a hero of the army bars a second.
    return isGoods() && (!isOnly() || getStoreNum() == 0);
}

// --- Who may wear it

/// The item's traits of a type, in position order.
std::vector<const Seid*> HistoryGoods::traitsOfType(int type) const {
    std::vector<const Seid*> traits;
    if (const GoodsItem* row = getGoodAttr())
        for (const auto& [position, id] : row->seid)
            if (const Seid* trait = qmData->dic_seid.row(id); trait && trait->type == type)
                traits.push_back(trait);
    return traits;
}

bool HistoryGoods::isNeedUnloadWeapon() const {
    return !traitsOfType(Traits::OnlyWeapon).empty();
}

bool HistoryGoods::isEquipEnable(int heroIndex) const {
    const std::vector<const Seid*> forHeroes = traitsOfType(Traits::NamedWearers),
                                   forJobs = traitsOfType(Traits::NamedWearerJobs);
    if (forHeroes.empty() && forJobs.empty()) return isGoods();
    const HistoryActor* hero = history->heroes.find(heroIndex);
    const int jobId = hero ? hero->getActorIdAttributeValue("ACTOR_JOBID") + 1 : 0;
    const auto names = [](int id) { return [id](const Seid* trait) { return holds(trait->params, id); }; };
    // One match is enough, by hero or by job. Traits name both counted from 1, so hero index 4
    // looks for 5; an unknown hero gets job id 0.
    return std::ranges::any_of(forHeroes, names(heroIndex + 1)) || std::ranges::any_of(forJobs, names(jobId));
}

bool HistoryGoods::EnableEquip(int heroIndex) const {
    const GoodsItem* row = getGoodAttr();
    // Barred heroes are also listed from 1; an item without a definition bars nobody.
    return !row || !row->noHeroIds.contains(heroIndex + 1);
}

// --- Holdings

int HistoryGoods::getStoreNum() const {
    const GoodsItem* row = getGoodAttr();
    if (!row) return 0;
    if (row->isStackable) return valueAt(history->consumables, goodsId_);
    if (row->goodsType == kGoodsFragment) {
        // getChipSoulMap() leaves out counts of 0 or less, so a holding that went below 0 reads as
        // 0 here.
        const auto held = valueAt(history->chipSouls->getChipSoulMap(), goodsId_);
        return held ? held->count : 0;
    }
    const auto isThis = [this](const HistoryGoods& goods) { return goods.goodsId_ == goodsId_; };
    const auto wearsThis = [&](int heroIndex) {
        const HistoryActor* hero = history->heroes.find(heroIndex);
        return hero && std::ranges::any_of(hero->equipSlots, isThis);
    };
    // The answer is yes or no, so five pieces in the bag give 1; the army is searched only when
    // the bag has none.
    return bagCount() > 0 || std::ranges::any_of(history->army, wearsThis);
}

int HistoryGoods::getGoodsCount() const {
    return isEquip() ? bagCount() : getStoreNum();
}

int HistoryGoods::bagCount() const {
    return static_cast<int>(std::ranges::count_if(
        history->bag, [this](const History::GoodsRef& goods) { return goods->goodsId_ == goodsId_; }));
}

std::map<int, int> HistoryGoods::getFmGoodsMap() const {
    std::map<int, int> stones;
    if (!isFmEnable()) return stones;
    // Keys run from 0 over the stones that fit, so if only 7 and 9 do, the result is 0 → 7 and 1 →
    // 9.
    for (const auto& [stoneId, listed] : qmData->itidXzItems) {
        const GoodsItem* stone = qmData->dic_item.row(stoneId);
        if (stone && (stone->itidXz.contains(kAnyCategory) || stone->itidXz.contains(getItId())))
            stones[static_cast<int>(stones.size())] = stoneId;
    }
    return stones;
}

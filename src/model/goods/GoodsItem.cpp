/*
 * Derives an item's type and display texts from its category and traits. InitGoodsType must run
 * before GetGoodsAbilityInfo, which reads the isStackable it sets. The other texts look up the
 * category or the first trait on each call and fall back to an empty string or "---" when the row
 * is missing.
 */
#include "model/goods/GoodsItem.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"

namespace {

/// The category's place among the equipment slots, with the goods type it stands for.
constexpr struct {
    int itpos, goodsType;
} kPositions[] = {{0, kGoodsAccessory}, {1, kGoodsWeapon},       {2, kGoodsArmour},
                  {3, kGoodsStackable}, {4, kGoodsFragment},     {900, kGoodsWeaponSkin},
                  {901, kGoodsFashion}, {902, kGoodsFullFashion}};

const ItemType* category(const GoodsItem& item) {
    return qmData->dic_itemType.row(item.itid);
}

const Seid* firstTrait(const GoodsItem& item) {
    // Only position 0 counts; an id of 0 or less means no trait.
    const int id = valueAt(item.seid, 0);
    return id > 0 ? qmData->dic_seid.row(id) : nullptr;
}

}  // namespace

// Position 1 gives kGoodsWeapon, position 3 gives kGoodsStackable and so sets isStackable; an
// unlisted position leaves goodsType as it was.
void GoodsItem::InitGoodsType() {
    if (const ItemType* type = category(*this))
        for (const auto& position : kPositions)
            if (position.itpos == type->itpos) goodsType = position.goodsType;
    isStackable = goodsType == kGoodsStackable;
}

int GoodsItem::GetGoodsAbilityType() const {
    const ItemType* type = category(*this);
    return type ? type->itfun & (kRaisesPower | kRaisesIntelligence | kRaisesDefence) : 0;
}

std::string GoodsItem::GetAttributeInfo() const {
    const ItemType* type = category(*this);
    return type ? type->itname : "";
}

std::string GoodsItem::GetSpecialEffectName() const {
    const Seid* trait = firstTrait(*this);
    return trait ? trait->name : kNoEffect;
}

std::string GoodsItem::GetSpecialEffectInfo() const {
    const Seid* trait = firstTrait(*this);
    return trait ? trait->info : kNoEffect;
}

std::string GoodsItem::GetGoodsAbilityInfo() const {
    const int bits = GetGoodsAbilityType();
    if (isStackable || bits == 0) return "";
    // Power wins over intelligence, and intelligence over defence, when a category raises several.
    const char* key = bits & kRaisesPower          ? "gongjilis"
                      : bits & kRaisesIntelligence ? "jingshenlis"
                                                   : "fangyulis";
    return formatText(LL(key), formatText("%+d", power));
}

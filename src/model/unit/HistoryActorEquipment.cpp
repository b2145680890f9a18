// What a unit may wear, and putting it on.
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/Traits.h"

// Decides which items a unit may wear and fills or empties its slots. SetNullGood and
// SetDefaultGood rebuild the unit once when the slots are settled, which also refills HP and MP,
// whereas wear leaves the rebuild to its caller.
void HistoryActor::SetNullGood() {
    bool changed = false;
    for (HistoryGoods& goods : equipSlots) {
        if (!goods.isGoods()) continue;
        goods.setNull();
        changed = true;
    }
    if (changed) UpdataGoodEffect();
}

bool HistoryActor::isEquipEnable(const HistoryGoods* goods, int itemType) const {
    const int category = goods ? goods->getItId() : itemType;
    if (isHadSpecial(Traits::OnlyWeapon)) {
        const ItemType* type = qmData->dic_itemType.row(category);
        // For types of position 1 the trait alone decides; neither the job table nor the item's
        // own check is asked.
        if (type && type->itpos == 1) return category == getSpecialInt(Traits::OnlyWeapon);
    }
    const bool jobMay = qmData->dic_jobItem.at(getActorIdAttributeValue("ACTOR_JOBID"), category) != 0;
    return jobMay && (!goods || goods->EnableEquip(actorId));
}

void HistoryActor::wear(const HistoryGoods& item) {
    const size_t slot = slotOfKind(item.GetGoodsType());
    // A kind without a slot gives an index out of range, and the item is ignored.
    if (slot < kSlots) equipSlots[slot].setGoods(item);
}

void HistoryActor::wearPlainItems() {
    constexpr size_t kPlainSlots = 2;
    std::fill(equipSlots.begin() + kPlainSlots, equipSlots.end(), HistoryGoods());
    // With keepOwn false, units of the own side lose their items in the first two slots as well.
    SetDefaultGood(slotKindMasks[0] | slotKindMasks[1], false);
}

void HistoryActor::SetDefaultGood(int kindMask, bool keepOwn) {
    const std::vector<int>* const plainItems[] = {&qmData->plainType1Items, &qmData->plainType2Items};
    for (size_t slot = 0; slot < std::size(plainItems); ++slot) {
        HistoryGoods& worn = equipSlots[slot];
        if ((slotKindMasks[slot] & kindMask) == 0) continue;
        if (keepOwn && side == Sides::Own && worn.isGoods()) continue;
        // The first item in the list that the unit may wear wins. If none fits, the slot keeps
        // what it held.
        for (int goodsId : *plainItems[slot]) {
            const HistoryGoods candidate(goodsId);
            if (!isEquipEnable(&candidate, -1)) continue;
            worn.setGoods(goodsId);
            break;
        }
    }
    UpdataGoodEffect();
}

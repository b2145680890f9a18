/*
 * Asks the server to change one equipment slot and, once it agrees, repeats the swap in the local
 * hero and bag. changeEquipment builds the signed request, and its reply handler hands over to
 * ActorSetEquip, which moves the goods. Nothing local changes before the reply says so, and the
 * caller learns the outcome through its callback.
 */
#include "ui/equipment/EquipmentChange.h"

#include <algorithm>

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/kit/Toast.h"

namespace {

// Id 0 stands for no item: as zid it asks to clear the slot, as xid it says that nothing was worn.
int netIdOrNone(const HistoryGoods& item) {
    return item.isGoods() ? item.getNetID() : 0;
}

// The old item is copied into the bag before the slot is cleared, so `item` must not refer to the
// slot itself. The slot index is not checked here; changeEquipment has done so before asking.
void ActorSetEquip(HistoryActor& hero, int kind, const HistoryGoods& item) {
    HistoryGoods& slot = hero.equipSlots[HistoryActor::slotOfKind(kind)];
    if (slot.isGoods()) history->bag.emplace_back(std::make_shared<HistoryGoods>())->setGoods(slot);
    slot.setNull();
    if (item.isGoods()) {
        slot.setGoods(item);
        history->packGoodsReduce(item.getGoodsId(), item.getNetID(), 1);
    }
    hero.UpdataGoodEffect();
}

}  // namespace

const HistoryGoods& wornItem(const HistoryActor& hero, int kind) {
    static const HistoryGoods nothing;
    const size_t slot = HistoryActor::slotOfKind(kind);
    return slot < hero.equipSlots.size() ? hero.equipSlots[slot] : nothing;
}

void changeEquipment(const HistoryActor& hero, int kind, const HistoryGoods& item,
                     std::function<void(bool)> answered) {
    const SignedRequest fields = SignedRequest()
                                     .add("zid", netIdOrNone(item))
                                     .add("xid", netIdOrNone(wornItem(hero, kind)))
                                     .add("hid", hero.actorId + 1)
                                     .addToken();
    // Captures copies and the hero's index, then looks the hero up again, because the reply comes
    // later. If the hero is not found, nothing moves and the answer is false.
    const auto apply = [heroIndex = hero.actorId, kind, item, answered](const Json::Value& result) {
        const int isTrue = intMember(result, "isTrue");
        HistoryActor* const wearer = isTrue == 1 ? history->heroes.find(heroIndex) : nullptr;
        if (wearer) ActorSetEquip(*wearer, kind, item);
        answered(wearer != nullptr);
    };
    const bool sent = HistoryActor::slotOfKind(kind) < hero.equipSlots.size() &&
                      Ask(engine::Director::instance().scene(),
                          history->seasonBattle ? "seasonWarEquipment" : "equipment", fields)
                          .spends()
                          .orElse([answered] { answered(false); })
                          .then(apply);
    if (!sent) answered(false);
}

void tellEquipmentChange(const HistoryGoods& item, bool putOn, bool positive) {
    showToast(formatText(LL(putOn ? "zbzb" : "xxzb"), item.GetGoodsName(0)), positive);
}

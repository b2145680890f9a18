/*
 * Keeps the counts of hero souls and equipment fragments, each kind in its own Holdings. Creating
 * an entry puts one shared record into both indexes, by owner and by goods id, so a change made
 * through one shows through the other. Adding updates the record under the goods id and creates
 * one only when there is none. Removing does nothing for a missing key.
 */
#include "model/goods/ChipSoulDate.h"

#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/goods/HistoryGoods.h"

namespace {

using Elem = ChipSoulDate::Elem;
using Index = std::map<int, Elem>;

int countIn(const Index& index, int key) {
    const Elem elem = valueAt(index, key);
    return elem ? elem->count : 0;
}

/// False when nothing is held under the key.
bool addTo(const Index& index, int key, int count, int netId) {
    const Elem elem = valueAt(index, key);
    if (!elem) return false;
    elem->count = afterGain(elem->count, count, kMostHeld);
    elem->netId = netId;
    return true;
}

void reduceIn(const Index& index, int key, int count) {
    // Widened to 64 bits so that the subtraction can't overflow; 3 less 5 leaves −2, and the
    // record stays.
    if (const Elem elem = valueAt(index, key)) elem->count = saturated(int64_t{elem->count} - count);
}

}  // namespace

void ChipSoulDate::Holdings::create(int goodsId, int ownerId, int count, int netId) {
    byOwner[ownerId] = byGoods[goodsId] =
        std::make_shared<ChipSoulDateElem>(ChipSoulDateElem{goodsId, ownerId, count, netId});
}

int ChipSoulDate::GetActorChipNumByActorId(int heroId) const {
    return countIn(souls_.byOwner, heroId);
}
int ChipSoulDate::GetActorSoulNumByGoodsId(int goodsId) const {
    return countIn(souls_.byGoods, goodsId);
}
void ChipSoulDate::AddActorSoulNumByGoodsId(int goodsId, int count, int netId) {
    if (addTo(souls_.byGoods, goodsId, count, netId)) return;
    // The owner is the first listed hero with this goods id; without one the gain isn't recorded.
    for (const auto& [heroId, hero] : qmData->net_hero_list)
        if (hero.goodsId == goodsId) return souls_.create(goodsId, heroId, count, netId);
}

void ChipSoulDate::AddEqSoulNumByGoodsId(int goodsId, int count, int netId) {
    if (addTo(fragments_.byGoods, goodsId, count, netId)) return;
    // A crafting entry of 0 means there is no owner, and the fragments aren't recorded.
    if (const int equipId = qmData->getMakeGoodsId(goodsId))
        fragments_.create(goodsId, equipId, count, netId);
}

void ChipSoulDate::ReduceActorSoulNumByActorId(int heroId, int count) {
    reduceIn(souls_.byOwner, heroId, count);
}
void ChipSoulDate::ReduceActorSoulNumByGoodsId(int goodsId, int count) {
    reduceIn(souls_.byGoods, goodsId, count);
}
void ChipSoulDate::ReduceEqSoulNumByGoodsId(int goodsId, int count) {
    reduceIn(fragments_.byGoods, goodsId, count);
}
Elem ChipSoulDate::GetSoulElemByActorId(int heroId) const {
    return valueAt(souls_.byOwner, heroId);
}
void ChipSoulDate::ClearChipList() {
    souls_ = fragments_ = {};
}

std::map<int, Elem> ChipSoulDate::getChipSoulMap() const {
    std::map<int, Elem> held;
    // Souls come second, so they would replace a fragment under the same goods id; counts of 0 or
    // less are left out.
    for (const Index* index : {&fragments_.byGoods, &souls_.byGoods})
        for (const auto& [goodsId, elem] : *index)
            if (elem->count > 0) held[goodsId] = elem;
    return held;
}

int ChipSoulDate::getNetIdByGoodsId(int goodsId) const {
    const HistoryGoods goods(goodsId);
    const Elem elem = goods.isSoul()    ? valueAt(souls_.byGoods, goodsId)
                      : goods.isPiece() ? valueAt(fragments_.byGoods, goodsId)
                                        : nullptr;
    return elem ? elem->netId : -1;
}

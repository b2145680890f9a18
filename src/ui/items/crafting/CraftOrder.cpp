/*
 * Turns a recipe row into an order, tells what stands in its way and charges the player for it.
 * `of` copies the recipe's slots, `choose` puts pieces from the bag into equipment slots,
 * `getNetIdData` names the materials for the request, and `takeOff` deducts what was used.
 * Balances and the bag are read from the shared `history` at each call, so an answer from
 * `obstacle` holds only until that state changes.
 */
#include "ui/items/crafting/CraftOrder.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "ui/items/ItemFacts.h"

namespace {

/// Null for goods that aren't paid from a purse.
int* purseOf(int goodsId) {
    // The pointers lead straight into `history`, so a write through one changes the player's
    // balance.
    switch (goodsId) {
        case GoodsIds::Jade:
            return &history->jade;
        case GoodsIds::DragonCoins:
            return &history->longCoin;
        case GoodsIds::Glory:
            return &history->glory;
        default:
            return nullptr;
    }
}

void payFrom(int& purse, int amount) {
    // Subtracts in 64 bits, so the difference can't overflow before `saturated` brings it back to
    // an int.
    purse = saturated(int64_t{purse} - amount);
}

}  // namespace

int CraftMaterial::held() const {
    // Pieces lying in the bag don't count until one is chosen, so an open slot holds 0 and a
    // filled one 1.
    if (isEquipment()) return chosen.has_value();
    const int* const purse = purseOf(goodsId);
    return purse ? *purse : HistoryGoods(goodsId).getStoreNum();
}

int CraftMaterial::getNetId() const {
    if (chosen) return chosen->getNetID();
    const HistoryGoods goods(goodsId);
    return goods.isSoul() || goods.isPiece() ? history->chipSouls->getNetIdByGoodsId(goodsId)
                                             : valueAt(history->consumableNetIds, goodsId);
}

int CraftMaterial::getStoneNum() const {
    return chosen ? starLevelRow(chosen->starLevel()).gemSum : 0;
}

void CraftMaterial::removeMaterial() const {
    // Equipment has no purse and takes the second branch, where `getNetId` names the chosen piece
    // among others with the same goods id.
    if (int* const purse = purseOf(goodsId))
        payFrom(*purse, needed);
    else
        history->packGoodsReduce(goodsId, getNetId(), needed);
}

std::optional<CraftOrder> CraftOrder::of(int goodsId) {
    const NetMergeData* const recipe = qmData->net_make_data.row(goodsId);
    if (!recipe) return {};
    CraftOrder order{goodsId, recipe->num, recipe->gold, recipe->barrage != 0};
    // Slots without a material id or without a pair are skipped, so a place in `materials` need
    // not equal the slot number. Ids {5, 0, 7} with pairs for 0 and 2 give two entries, for slots
    // 0 and 2.
    for (int slot = 0; slot < kSlots; ++slot)
        if (const int materialId = valueAt(recipe->materialOrder, slot);
            materialId && recipe->materialPairs.contains(slot))
            order.materials.push_back({slot, materialId, valueAt(recipe->materialPairs.at(slot), 1)});
    return order;
}

CraftOrder::Obstacle CraftOrder::obstacle() const {
    // The order of the tests decides which obstacle is told. Gems come last, so `Gem` means that
    // all the rest is in order.
    if (!std::ranges::all_of(materials, &CraftMaterial::isFinished)) return Obstacle::Materials;
    if (history->gold < gold) return Obstacle::Gold;
    if (!HistoryGoods(goodsId).isGetEnable()) return Obstacle::OwnedAlready;
    return std::ranges::any_of(materials, &CraftMaterial::ishadStone) ? Obstacle::Gem : Obstacle::None;
}

std::vector<HistoryGoods> CraftOrder::freePieces(int materialId) const {
    std::vector<HistoryGoods> pieces;
    for (const History::GoodsRef& item : history->bag) {
        // Compares net ids, because two pieces of the same equipment share their goods id.
        const auto hasIt = [&item](const CraftMaterial& material) {
            return material.chosen && material.chosen->getNetID() == item->getNetID();
        };
        if (item->getGoodsId() == materialId && std::ranges::none_of(materials, hasIt))
            pieces.push_back(*item);
    }
    return pieces;
}

void CraftOrder::choose(int slot, int netId) {
    const auto material = std::ranges::find(materials, slot, &CraftMaterial::slot);
    if (material == materials.end()) return;
    // The slot's present piece isn't among the free ones, so choosing it again changes nothing.
    for (const HistoryGoods& piece : freePieces(material->goodsId))
        if (piece.getNetID() == netId) material->chosen = piece;
}

int CraftOrder::returnedStones() const {
    int64_t stones = 0;
    for (const CraftMaterial& material : materials) stones += material.getStoneNum();
    return saturated(stones);
}

std::string CraftOrder::getNetIdData() const {
    std::string ids;
    for (const CraftMaterial& material : materials)
        ids += (ids.empty() ? "" : ",") + std::to_string(material.getNetId());
    return '[' + ids + ']';
}

void CraftOrder::takeOff() const {
    // Nothing is checked here, so `obstacle` has to be asked beforehand.
    payFrom(history->gold, gold);
    for (const CraftMaterial& material : materials) material.removeMaterial();
}

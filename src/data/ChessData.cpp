/*
 * Answers questions about the loaded tables, mostly by finding one row and testing a field of it.
 * An id without a row is no error: each lookup has its own answer for it, such as null, an empty
 * record or a length of 1.
 */
#include "data/ChessData.h"

#include <algorithm>

#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "engine/services/Files.h"

ChessData* qmData = nullptr;

void ChessData::reloadData() {
    // The cache goes first, so that the reloads after it read the patched files and not remembered
    // ones.
    engine::files().purgeCache();
    FunctionConst::reloadInstance();
    LL("", true);
}

const ServerPartition& ChessData::currentPartition() const {
    static const ServerPartition none;
    const ServerPartition* chosen = partitions.row(currentGameId, currentServerId);
    return chosen ? *chosen : none;
}

bool ChessData::isForbidden(std::string_view text) const {
    return std::any_of(net_hero_name_forbid.begin(), net_hero_name_forbid.end(), [&](const auto& entry) {
        // An empty text is found in every string, so without the first test one empty entry would
        // forbid all names.
        return !entry.second.empty() && text.find(entry.second) != text.npos;
    });
}

const KillText* ChessData::killText(int heroIndex) const {
    // A negative index turns into a huge one here, so the single comparison below rejects both
    // ends.
    const auto index = static_cast<size_t>(heroIndex);
    return index < killIdTable.size() ? dic_kill_txt.row(killIdTable[index]) : nullptr;
}

int ChessData::groupLength(int traitType) const {
    const SeidType* type = net_seid_add.row(traitType);
    return type ? type->groupLength() : 1;
}

const BuffElem& ChessData::buff(int id) const {
    static const BuffElem none;
    const BuffElem* row = net_buff.row(id);
    return row ? *row : none;
}

bool ChessData::canRangeEffect(int range, int x1, int y1, int x2, int y2) const {
    const RangeRow* row = dic_atk_se.row(range);
    if (!row || row->count == 0) return false;
    constexpr int everywhere = 999;
    // Tested before the sign of the count: a row with a negative count reaches something only if
    // its first offset is 999. Otherwise the offset must match exactly, so (3, 4) reaches (4, 4)
    // only through (1, 0).
    if (row->offsets.front().x == everywhere) return true;
    if (row->count < 0) return false;
    return std::any_of(row->offsets.begin(), row->offsets.end(),
                       [&](const RangeRow::Offset& o) { return x2 - x1 == o.x && y2 - y1 == o.y; });
}

bool ChessData::isConsume(int goodsId) const {
    constexpr int consumable = 999;
    const GoodsItem* item = dic_item.row(goodsId);
    return item && item->itid == consumable;
}

int ChessData::getMakeGoodsId(int goodsId) const {
    const auto recipe = std::find_if(net_make_data.begin(), net_make_data.end(), [&](const auto& entry) {
        return entry.second.materials.contains(goodsId);
    });
    return recipe == net_make_data.end() ? 0 : recipe->first;
}

bool ChessData::getWeaponVisible(int goodsId) const {
    const GoodsItem* item = dic_item.row(goodsId);
    // An unknown item counts as visible.
    return !item || item->goodsType != kGoodsFullFashion;
}

const NetJadeCharge* ChessData::getJadeCharge(int rmb) const {
    for (const auto& [id, row] : net_jade_charge)
        if (row.rmb == rmb) return &row;
    return nullptr;
}

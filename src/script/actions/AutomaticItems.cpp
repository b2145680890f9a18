// A unit that an action hurts may take a potion by itself.
#include "battle/rules/HpArithmetic.h"
#include "battle/screen/BattleActor.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"
#include "model/wars/WinConditionTool.h"
#include "script/actions/ActionLists.h"

namespace {

// The row may be null when there is no item; the caller checks that before it asks for the gain.
struct AutomaticItem {
    const GoodsItem* row;
    bool fromStock;
    bool assigned = false;  // by the player: taken even when part of it is wasted
};

AutomaticItem automaticItemOf(const HistoryActor& unit) {
    const auto& items = qmData->dic_item;
    // The player's choice goes before the unit's own item and the special one. It is stored plus
    // one, so 5 means row 4 and 0 means none; the other two hold the row itself.
    if (unit.assignedAutoItem != 0) return {items.row(unit.assignedAutoItem - 1), true, true};
    if (unit.autoItem != 0) return {items.row(unit.autoItem), false};
    return {unit.specialAutoItem != 0 ? items.row(unit.specialAutoItem) : nullptr, true};
}

struct PotionGain {
    int hp = 0, mp = 0;
};

/// Nothing when the unit wouldn't take the item.
PotionGain gainOfPotion(const AutomaticItem& item, const ActionSingleGain& entry) {
    constexpr int kFillsUp = 65535;
    const HistoryActor& unit = *entry.taker();
    const int power = item.row->power;
    // The loss is only queued, so it is added here to see what will be left.
    const int64_t hpLeft = int64_t{currentHp(unit)} + entry.hpChange;
    if (item.row->ueid == ItemUses::RestoresHp) {
        const int amount = raisedBy(power == kFillsUp ? totalHp(unit) - currentHp(unit) : power,
                                    unit.getSpecialInt(Traits::Receptive));
        // With 200 HP in all and 120 left, a potion of 70 is taken, but one of 80 would reach the
        // total and is refused unless the player assigned it.
        if (item.assigned || hpLeft + amount < totalHp(unit)) return {.hp = amount};
    } else if (item.row->ueid == ItemUses::RestoresMp) {
        const int amount = power == kFillsUp ? totalMp(unit) - currentMp(unit) : power;
        // The same strict test for MP, with no exception for an assigned item.
        if (int64_t{currentMp(unit)} + entry.mpChange + amount < totalMp(unit)) return {.mp = amount};
    }
    return {};
}

bool takeFromStock(int goodsId) {
    if (valueAt(history->consumables, goodsId) < 1) return false;
    --history->consumables[goodsId];
    WinConditionTool::getInstance()->AddBattleConsumes(goodsId, 1);
    return true;
}

}  // namespace

void GenerateScriptUseGood(const PlayedAction& p) {
    for (const ActionSingleGain& entry : p.action.targets) {
        if (!entry.actor || entry.hpChange >= 0) continue;
        const HistoryActor& unit = *entry.taker();
        // A unit that this action kills takes nothing.
        if (p.action.fatalEntryOf(unit)) continue;
        const AutomaticItem item = automaticItemOf(unit);
        const auto [hp, mp] = item.row ? gainOfPotion(item, entry) : PotionGain{};
        if (hp == 0 && mp == 0) continue;
        // Must stay the last check, since it spends a piece as soon as it succeeds. Units of other
        // sides use the item without touching the stock.
        if (item.fromStock && unit.side == Sides::Own && !takeFromStock(item.row->goodId)) continue;

        BattleActor::SetGoodImage(item.row->goodId);
        p.out.pose(unit, Pose::RaiseItem);
        p.out.pose(unit, Pose::ReceiveItem);
        p.out.change(unit, -hp, -mp);
    }
}

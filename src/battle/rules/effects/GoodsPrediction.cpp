// What an item does to the unit that it is used on. Items never miss.
#include "battle/rules/effects/Prediction.h"
#include "battle/rules/effects/Predictions.h"
#include "model/goods/GoodsItem.h"

namespace effects {
namespace {

/// The states that an item of a use kind ends, or the abilities that it raises.
struct ItemMarks {
    // Compared with the item's ueid to find the row; an item without a row gets no marks at all.
    int use;
    // Up to ten states; the rest of a shorter row is zero.
    int states[10];
};
// One mark of 1 serves the whole table, because 1 both takes off a harmful state and raises an
// ability. The search stops at the first match, so a use kind needs all its states in a single
// row.
constexpr ItemMarks kItemMarks[] = {
    {3, {States::Stunned}},
    {4, {States::Poisoned}},
    {5, {States::Rooted}},
    {6, {States::Silenced}},
    {7,
     {States::Stunned, States::Confused, States::Asleep, States::Poisoned, States::Rooted, States::Silenced,
      States::Exposed, States::Burning, States::Provoked, States::Frozen}},
    {8, {States::Power}},
    {9, {States::Intelligence}},
    {10, {States::Defence}},
    {11, {States::Explosion}},
    {12, {States::Fortune}},
    {15, {States::Asleep}},
    {16, {States::Confused}},
    {17, {States::Speed}},
    {ItemUses::RestoresAll,
     {States::Power, States::Intelligence, States::Defence, States::Explosion, States::Fortune}},
    {44, {States::Power}},
    {45, {States::Intelligence}},
    {46, {States::Defence}},
    {47, {States::Explosion}},
    {48, {States::Fortune}},
};

/// A potion's amount with the target's and the user's knack for items; `position` 0 is HP, 1 MP.
int potionAmount(int amount, const HistoryActor& user, const HistoryActor& target, int position) {
    // The two percents compound, since the user's is taken of the amount that the target's has
    // already raised: 100 with 10 and 20 gives 110, then 132.
    amount = raisedBy(amount, target.getSpecialMap(Traits::ItemAffinity)[position]);
    return raisedBy(amount, user.getSpecialMap(Traits::ItemMastery)[position]);
}

// Potions are cut to what the target lacks, so the entry shows what is really gained. An item that
// restores everything starts from the missing HP instead and puts the receptive percent on top. MP
// never gets that percent, and other use kinds leave both changes as they are.
void restoreByItem(ActionSingleGain& entry, const HistoryActor& user, const GoodsItem& item) {
    const HistoryActor& target = *entry.actor;
    const int missingHp = bounded(int64_t{totalHp(target)} - currentHp(target));
    const int missingMp = bounded(int64_t{totalMp(target)} - currentMp(target));
    const int receptive = target.getSpecialInt(Traits::Receptive);
    if (item.ueid == ItemUses::RestoresHp) {
        entry.hpChange = std::min(potionAmount(raisedBy(item.power, receptive), user, target, 0), missingHp);
    } else if (item.ueid == ItemUses::RestoresMp) {
        entry.mpChange = std::min(potionAmount(item.power, user, target, 1), missingMp);
    } else if (item.ueid == ItemUses::RestoresAll) {
        entry.hpChange = raisedBy(missingHp, receptive);
        entry.mpChange = missingMp;
    }
}

}  // namespace
}  // namespace effects

ActionSingleGain CalcGoodSingleGain(HistoryActor* user, HistoryActor* target, const GoodsItem* item) {
    using namespace effects;
    ActionSingleGain entry;
    entry.actor = target;
    entry.hitRate = 100;
    entry.sureHit = true;
    if (const auto* row = std::ranges::find(kItemMarks, item->ueid, &ItemMarks::use);
        row != std::end(kItemMarks))
        for (const int state : row->states) entry.marks.set(state, 1);
    restoreByItem(entry, *user, *item);
    // The preview copies the changes, so it has to be filled after restoreByItem.
    entry.preview = {entry.hpChange, entry.mpChange};
    return entry;
}

// After all entries: the strikes that the first one calls for, and what its unit leaves behind when it dies.
#include "battle/rules/outcome/Resolution.h"
#include "data/ChessData.h"
#include "model/state/History.h"

namespace outcome {
namespace {

// Both flags take the result of the first entry, so they are also cleared when its taker survives.
// When a guard returns early they keep the value they had.
void callForAttackAfterKill(Resolution& r) {
    constexpr int kNeverAfter = AttackKinds::Counter | AttackKinds::CounterToCounter;
    if (!r.action.firstUnit() || !r.actor.isHadSpecial(Traits::AttackAfterKill)) return;
    if (r.actor.inFollowUpAttack || (r.ai.actionKind & kNeverAfter) != 0) return;
    const ActionSingleGain& first = r.action.targets.front();
    r.action.deadlyBlow = diesOf(*first.taker(), first.takersHpChange());
    r.ai.seid108Pending = r.action.deadlyBlow;
}

// A request that is already waiting is not replaced. The new one starts with the first target in
// its list of units.
void callForFrontSweep(Resolution& r) {
    constexpr int kNeverAfter = AttackKinds::Repeat | AttackKinds::Second | AttackKinds::CounterToCounter;
    const HistoryActor* first = r.action.firstUnit();
    if (!first || !r.action.isPlain() || !r.actor.isHadSpecial(Traits::FrontSweep)) return;
    if (r.actor.inFollowUpAttack || (r.ai.actionKind & kNeverAfter) != 0 || r.ai.seid785Request) return;
    r.ai.seid785Request = SideSweep{r.actor.actorId, first->actorId, {first->actorId}};
}

/// It never kills.
void bookReflectedDamage(Resolution& r) {
    if (r.reflectedDamage == 0) return;
    r.action.actorHpLoss = boundedSum(r.action.actorHpLoss, r.reflectedDamage);
    // The cap covers the whole loss, not just the reflected part. With 50 HP, a loss of 30 and 40
    // reflected, the sum of 70 is cut to 49 and one HP remains. A unit that is already at 0 is
    // left out, as the cap would be negative.
    if (const int hp = currentHp(r.actor); hp >= 1)
        r.action.actorHpLoss = std::min(r.action.actorHpLoss, hp - 1);
}

// The drain is corrected by its excess rather than set anew, so other parts of the HP change
// survive. With a cap of 30 and a drain of 50, the change goes down by 20.
void capSkillDrain(Resolution& r) {
    if (!r.action.skill || r.action.actorHpDrain < 1 || !r.actor.isHadSpecial(Traits::SkillDrain)) return;
    const int cap = shareOf(totalHp(r.actor), r.actor.getSpecialMap(Traits::SkillDrain)[1]);
    // The cap is widened to 64 bits first, so the subtraction can't overflow before boundedSum
    // limits the result.
    if (cap < r.action.actorHpDrain)
        r.action.actorHpChange = boundedSum(r.action.actorHpChange, int64_t{cap} - r.action.actorHpDrain);
}

/// By the HP that it had before the action.
void buffAtLowHp(Resolution& r) {
    HistoryActor* first = r.action.firstUnit();
    if (!first || !first->isHadSpecial(Traits::BuffsAtLowHp)) return;
    const TraitParams& buffs = first->getSpecialMap(Traits::BuffsAtLowHp);
    // A unit exactly at the threshold still gets both buffs.
    if (currentHp(*first) > shareOf(totalHp(*first), buffs[0])) return;
    for (const int buffId : {buffs[1], buffs[2]}) first->updateActorBuff(buffId, 1, true);
}

// --- A death by the first entry

/// Whoever takes the first entry, if it kills him and he has a trait.
HistoryActor* dyingWith(const Resolution& r, int traitType) {
    // Without a first unit there may be no entry to read, so this comes before front(). The taker
    // is asked, not the planned target, because a blow can be passed on to somebody else.
    if (!r.action.firstUnit()) return nullptr;
    const ActionSingleGain& first = r.action.targets.front();
    HistoryActor* unit = first.taker();
    return unit->isHadSpecial(traitType) && r.action.fells(first) ? unit : nullptr;
}

/// Whom a death reaches: the living opponents in a row of the range table, the killer or everybody.
HistoryActor::UnitList reachedByDeath(const Resolution& r, const HistoryActor& dying, int traitType) {
    // Reach 98 gives the killer and 99 all three camps, the dying unit and the fallen included,
    // with no look at their HP. Callers that need living units must filter, as bequeathOnDeath
    // does. A reach from 26 to 97 gives an empty list.
    constexpr int kLastRange = 25, kKiller = 98, kEverybody = 99;
    const int reach = dying.getSpecialMap(traitType)[1];
    HistoryActor::UnitList units;
    if (reach == kKiller) units.push_back(&r.actor);
    if (reach == kEverybody)
        for (const History::Units* list : {&history->enemyList, &history->ownList, &history->friendList})
            units.insert(units.end(), list->begin(), list->end());
    const RangeRow* range =
        reach <= kLastRange ? qmData->dic_atk_se.row(rangeRow(traitType, reach)) : nullptr;
    // The offsets count from the cell of the dying unit, and opponents are seen from its side, not
    // from the killer's.
    if (range && range->count > 0)
        for (const auto& [x, y] : range->offsets)
            if (HistoryActor* unit =
                    history->FindOppoActorPosition(&dying, dying.cell_x + x, dying.cell_y + y);
                unit && currentHp(*unit) >= 1)
                units.push_back(unit);
    return units;
}

void blastOnDeath(Resolution& r) {
    const HistoryActor* dying = dyingWith(r, Traits::DeathBlast);
    if (!dying) return;
    const int damage = dying->getSpecialInt(Traits::DeathBlast);
    // The HP is written at once instead of being booked in the action. A unit with 20 HP that
    // takes 35 ends at 0, not at -15.
    for (HistoryActor* unit : reachedByDeath(r, *dying, Traits::DeathBlast))
        unit->setActorIdAttribute("CUR_HP", std::max(boundedSum(currentHp(*unit), -damage), 0));
}

// The trait's main number is the id of the buff, while its second parameter holds the reach.
void curseOnDeath(Resolution& r) {
    const HistoryActor* dying = dyingWith(r, Traits::DeathCurse);
    if (!dying) return;
    for (HistoryActor* unit : reachedByDeath(r, *dying, Traits::DeathCurse))
        unit->updateActorBuff(dying->getSpecialInt(Traits::DeathCurse), 1, true);
}

void inheritTrait(HistoryActor& heir, int traitId) {
    IntMap& traits = heir.battleSeids;
    // The new key is one past the highest, so gaps are not filled and no entry is overwritten:
    // keys 0, 1 and 4 give 5. A trait that the heir already has is not added twice.
    if (traitId >= 1 && std::ranges::count(traits, traitId, &IntMap::value_type::second) == 0)
        traits.emplace(traits.empty() ? 0 : traits.rbegin()->first + 1, traitId);
    heir.UpdataGoodEffect();
}

/// The rebuild refills an heir, so the dead and the dying must not inherit.
void bequeathOnDeath(Resolution& r) {
    const HistoryActor* dying = dyingWith(r, Traits::DeathLegacy);
    if (!dying) return;
    for (HistoryActor* heir : reachedByDeath(r, *dying, Traits::DeathLegacy))
        if (heir != dying && currentHp(*heir) >= 1)
            inheritTrait(*heir, dying->getSpecialInt(Traits::DeathLegacy));
}

// The acting unit must still be alive, and the HP read here already includes what a death blast
// took from it.
void callForDyingCast(Resolution& r) {
    if (const HistoryActor* dying = dyingWith(r, Traits::DyingCast); dying && currentHp(r.actor) >= 1)
        r.ai.seid745Marks.insert(dying->actorId);
}

// The order counts. The blast writes HP before heirs are chosen and before the dying cast is
// called for, so those whom it kills neither inherit nor draw a dying cast.
constexpr ActionStep kAftermath[] = {callForAttackAfterKill, callForFrontSweep, bookReflectedDamage,
                                     capSkillDrain,          buffAtLowHp,       blastOnDeath,
                                     curseOnDeath,           bequeathOnDeath,   callForDyingCast};

}  // namespace

void applyAftermath(Resolution& whole) {
    for (const ActionStep step : kAftermath) step(whole);
}

}  // namespace outcome

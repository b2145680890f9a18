// The acting unit's own account: its HP, and its MP or energy.
#include "battle/rules/outcome/Resolution.h"
#include "data/ChessData.h"
#include "model/state/History.h"

namespace outcome {
namespace {

/// The first target, unless that is the acting unit.
HistoryActor* firstOther(const Resolution& r) {
    HistoryActor* first = r.action.firstUnit();
    return first == &r.actor ? nullptr : first;
}

// Has to come first: the steps after it judge the net change, with the loss already taken off.
void payHp(Resolution& r) {
    r.action.actorHpChange = boundedSum(r.action.actorHpChange, -r.action.actorHpLoss);
}

// A net loss becomes 0 and the protection stays. A net gain is kept, but it ends the protection:
// -30 gives 0 with the turns unchanged, +20 stays 20 and sets the turns to 0.
void spareInvulnerableActor(Resolution& r) {
    if (r.actor.invulnerableTurns == 0) return;
    r.action.actorHpChange = std::max(r.action.actorHpChange, 0);
    if (r.action.actorHpChange == 0) return;
    r.actor.invulnerableTurns = 0;
    r.actor.updateActorBuff(States::Poisoned, 1, false);
}

void raiseOwnHealing(Resolution& r) {
    int& change = r.action.actorHpChange;
    // Only a net gain is raised. Healing of 8 against a loss of 10 counts as -2 and stays so.
    if (change >= 1) change = raisedBy(change, r.actor.getSpecialInt(Traits::Receptive));
}

/// Not after the explosion itself.
void callForOwnDeathCast(Resolution& r) {
    if (fallsBy(r.actor, r.action.actorHpChange) && r.actor.isHadSpecial(Traits::DeathCast) &&
        !r.action.goods && !r.casts(SkillKinds::Explode))
        r.ai.seid745Marks.insert(r.actor.actorId);
}

// The unit's mark names the first target, and a later one replaces it. An action aimed first at
// the unit itself calls for no revenge.
void callForOwnRevenge(Resolution& r) {
    const HistoryActor* first = firstOther(r);
    if (first && fallsBy(r.actor, r.action.actorHpChange) && r.actor.isHadSpecial(Traits::Revenge))
        r.ai.seid838Marks[r.actor.actorId] = first->actorId;
}

/// Once a round, in the player's turn. A comrade to whom a blow was passed on is no kill.
void recoverAfterKill(Resolution& r) {
    if (history->actionSide != Sides::Own || r.actor.seid809Round >= history->GetCurRound()) return;
    const auto kills = [&r](const ActionSingleGain& entry) {
        return entry.actor && r.action.fells(entry) &&
               !(entry.isExtraEntry && entry.actor->isSameCamp(&r.actor));
    };
    if (!r.actor.isHadSpecial(Traits::KillRecovery) || std::ranges::none_of(r.action.targets, kills)) return;
    // The round is noted only after a kill is found, so an action without one doesn't use up the
    // recovery.
    r.actor.seid809Round = history->GetCurRound();
    const TraitParams& percents = r.actor.getSpecialMap(Traits::KillRecovery);
    r.action.actorHpChange = boundedSum(r.action.actorHpChange, shareOf(totalHp(r.actor), percents[0]));
    r.action.actorMpChange = boundedSum(r.action.actorMpChange, shareOf(totalMp(r.actor), percents[1]));
}

// Comes after all gains so that it limits their sum: at 90 of 100 HP, a gain of 25 becomes 10.
// Losses pass unchanged.
void stopActorAtFullHp(Resolution& r) {
    r.action.actorHpChange =
        std::min(r.action.actorHpChange, boundedSum(totalHp(r.actor), -currentHp(r.actor)));
}

void payMp(Resolution& r) {
    r.action.actorMpChange = boundedSum(r.action.actorMpChange, -r.action.actorMpCost);
}

// Stands after every step that changes HP, or one of them could give the dead unit HP again.
void keepAvengerDead(Resolution& r) {
    if (r.kind == AttackKinds::DyingStrike) r.action.actorHpChange = 0;
}

/// What a blow adds to a unit's energy bar. A full bar calls for the unit's skill.
int chargeEnergyBar(Resolution& r, const HistoryActor& unit, int gain, int skillIndex) {
    // The room is what the bar still lacks. At 90 of 100 a gain of 20 returns 10 and calls for the
    // skill; a gain of exactly 10 does so too. A skill without a row is not called, but the gain
    // is still limited.
    const int room =
        unit.getTotalAbility(Ability::BaseMp) - unit.getActorIdAttributeValue("ACTOR_CUR_ENERGY");
    if (gain >= room && qmData->dic_skill.row(skillIndex)) r.ai.energyFullSkill[unit.actorId] = skillIndex;
    return std::min(gain, room);
}

int chargeShieldBar(Resolution& r, const HistoryActor& unit) {
    const TraitParams& bar = unit.getSpecialMap(Traits::ShieldEnergy);
    // The trait counts its skill from one and the table from zero, so 5 means row 4.
    return chargeEnergyBar(r, unit, bar[0], bar[1] - 1);
}

void settleMpOrEnergy(Resolution& r) {
    constexpr int kSkillOfEnergy = 96;
    const HistoryActor& unit = r.actor;
    int& change = r.action.actorMpChange;
    // For a unit with a bar the MP sum so far is replaced: a skill costs the whole bar and a plain
    // attack charges it, while using goods leaves the sum as it is. With both kinds of bar, the
    // energy one wins.
    if (unit.getHadEnergy() || unit.getRaiseShield()) {
        if (r.action.skill)
            change = -unit.getTotalAbility(Ability::BaseMp);
        else if (!r.action.goods)
            change = unit.getHadEnergy()
                         ? chargeEnergyBar(r, unit, unit.getSpecialInt(Traits::Energy), kSkillOfEnergy)
                         : chargeShieldBar(r, unit);
    } else if (const HistoryActor* first = firstOther(r); first && first->getRaiseShield()) {
        chargeShieldBar(r, *first);  // being struck fills it too
    } else {
        // Ordinary MP can't rise above the maximum: at 45 of 50, a gain of 10 becomes 5.
        change = std::min(change, boundedSum(totalMp(unit), -currentMp(unit)));
    }
}

/// For the second strike.
void keepChargeLength(Resolution& r) {
    r.actor.chargeLength = r.action.chargeCells;
}

// Each step reads what those before it left in the action. The cost in MP is therefore paid before
// settleMpOrEnergy, which limits or replaces the sum.
constexpr ActionStep kClosing[] = {payHp,
                                   spareInvulnerableActor,
                                   raiseOwnHealing,
                                   callForOwnDeathCast,
                                   callForOwnRevenge,
                                   recoverAfterKill,
                                   stopActorAtFullHp,
                                   payMp,
                                   keepAvengerDead,
                                   settleMpOrEnergy,
                                   keepChargeLength};

}  // namespace

void closeAction(Resolution& whole) {
    for (const ActionStep step : kClosing) step(whole);
}

}  // namespace outcome

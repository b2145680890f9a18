// The kinds of skills that heal, drain, or trade HP for MP.
#include <utility>

#include "battle/rules/effects/kinds/KindRule.h"

namespace effects::kinds {
namespace {

// --- HP and MP of both units

void drainMp(Cast& p) {
    const float base = asFloat(p.baseChange);
    // The base is negative, so all three parts add to the loss: −50, a flat 5 and 20 percent give
    // −50 − 5 − 10 = −65.
    p.entry.mpChange = boundedWhole(base - p.propNum() + base * p.propPer() / 100);
    // Set before the target's loss is scaled by element, so the caster's gain does not follow that
    // scaling.
    p.action.actorMpChange = -p.entry.mpChange;
}

void drainHp(Cast& p) {
    // The flat value lowers the gain. At −100 damage, −50 percent and a flat 5, the caster gets 50
    // − 5 = 45.
    p.action.actorHpChange = boundedWhole((p.propPer() + 100) * asFloat(-p.hp) / 100 - p.propNum());
}

void burnMpThenHp(Cast& p) {
    const int amount = boundedWhole(p.hurtNum() + asFloat(shareOf(p.skill.power, levelOf(p.actor))));
    const int mp = currentMp(p.target), burnt = std::min(amount, mp);
    p.entry.mpChange = -burnt;
    // HP pay for what the MP could not cover, plus one point if the target had more than 2 MP. An
    // amount of 60 against 40 MP and 100 HP burns 40 MP and takes 21 HP.
    p.hp = bounded(-std::min<int64_t>(int64_t{amount} - burnt, currentHp(p.target)) - (mp > 2 ? 1 : 0));
}

void hpIntoMp(Cast& p) {
    const int price = shareOf(totalHp(p.actor), p.skill.propPer);
    // The caster must keep at least 1 HP: at a price of 20 it needs 21. Otherwise nothing is
    // traded.
    if (!p.onItself() || currentHp(p.actor) <= price) return;
    p.action.actorHpLoss = price;
    p.action.actorMpChange = shareOf(totalMp(p.actor), p.skill.propPer);
}

void bloodStrike(Cast& p) {
    const int price = shareOf(totalHp(p.actor), p.skill.propPer);
    if (currentHp(p.actor) <= price) return;
    p.action.actorHpLoss = price;
    // The HP are the whole price, so the MP cost found earlier is dropped.
    p.action.actorMpCost = 0;
    p.hp = boundedSum(p.hp, -shareOf(price, p.skill.propNum));
}

/// Damage is negative, so this loss is a gain.
void leech(Cast& p) {
    p.action.actorHpLoss = boundedWhole(p.propPer() * asFloat(p.hp) / 100);
}

void spendAllMp(Cast& p) {
    // Without MP beyond the normal cost there is nothing extra to spend, and no state is granted.
    if (p.action.actorMpCost >= currentMp(p.actor)) return;
    p.mark(States::Inscrutable, kGrant);
    p.action.actorMpCost = currentMp(p.actor);
}

/// Paid in HP; cast again, it ends for free.
void switchFrenzy(Cast& p) {
    const bool ends = p.actor.buffFlags[States::Frenzy] != 0;
    p.mark(States::Frenzy, ends ? kTakeOff : kPutOn);
    p.mark(States::Speed, ends ? kLower : kRaise);
    // The skill's MP price is charged as HP, and the MP cost below is cleared so it isn't paid
    // twice.
    p.hp = ends ? 0 : -p.skill.GetMpConsume(&p.actor, -1);
    p.action.actorMpCost = 0;
    if (ends) p.action.actorHpLoss = 0;
    noteKind(p);
}

// --- Healing

template <int amount>
void restoreMp(Cast& p) {
    // With a flat 10 and 50 percent, an amount of 24 restores 10 + 36 = 46.
    p.entry.mpChange = boundedWhole(p.propNum() + (p.propPer() + 100) * amount / 100);
}

void heal(Cast& p) {
    // An attack value of 120 at a power of 50 gives a base of 60; 20 percent and a flat 5 make it
    // 77.
    const int base = shareOf(p.attackProduct / 100, p.skill.power);
    p.hp = boundedWhole(p.propNum() + (p.propPer() + 100) * asFloat(base) / 100);
}

void smallHeal(Cast& p) {
    // Half the attack value plus 70: an attack of 120 gives 130 before the level's share is added.
    p.hp = boundedWhole(asFloat(p.attackProduct / 200 + 70) + p.hurtNum());
}

void plainHeal(Cast& p) {
    p.hp = boundedSum(p.attackProduct / 100, 70);
}

void greatHeal(Cast& p) {
    p.hp = 2000;
}

void cure(Cast& p) {
    static constexpr int kCured[] = {States::Rooted,   States::Poisoned, States::Stunned,   States::Silenced,
                                     States::Confused, States::Asleep,   States::Petrified, States::Exposed,
                                     States::Burning,  States::Provoked, States::Frozen};
    // Only states the target really has are marked, so the entry announces no cure that did
    // nothing.
    for (const int state : kCured)
        if (p.target.buffFlags[state]) p.mark(state, kTakeOff);
}

void cureAndHeal(Cast& p) {
    cure(p);
    greatHeal(p);
}

/// So much that no later cut leaves the target short.
void fullRestore(Cast& p) {
    actAgain(p);
    p.entry.sureHit = true;
    p.hp = bounded(2000LL * totalHp(p.target) - currentHp(p.target));
    p.entry.mpChange = bounded(1000LL * totalMp(p.target) - currentMp(p.target));
}

/// The change is a share of the maximum that the target will have: the buff is tried on and taken off again.
void scaleMaxHp(Cast& p) {
    HistoryActor& target = p.target;
    // Both the flags and the percentage are saved here. No return may come before they are put
    // back, or a mere prediction would change the unit.
    const BuffFlags flags = target.buffFlags;
    const int percent = std::exchange(target.hpPercent, p.skill.propPer);
    target.buffFlags.set(States::Withered, 1);
    p.hp = boundedWhole(p.propNum() * asFloat(totalHp(target)) / 100);
    target.buffFlags = flags;
    target.hpPercent = percent;
    noteKind(p);
}

void rally(Cast& p) {
    p.mark(fightsWithMind(p.target) ? States::IntelligenceBlessing : States::PowerBlessing, kPutOn);
    p.hp = boundedWhole(asFloat(totalHp(p.target)) * p.propPer() / 100);
    // Others get half: at 200 maximum HP and 30 percent the caster gains 60, a comrade 30.
    if (!p.onItself()) p.hp /= 2;
}

// A row may also carry marks of its own, so healing over time shares its function with the plain
// heal. Rows must stay in ascending order of kind.
constexpr KindRule kHealthRules[] = {
    {Kind::DrainMp, drainMp},
    {Kind::RestoreMp, restoreMp<24>},
    {Kind::Cure, cure},
    {Kind::HpIntoMp, hpIntoMp},
    {Kind::GreatHeal, greatHeal},
    {Kind::DrainHp, drainHp},
    {Kind::Heal, heal},
    {Kind::SmallHeal, smallHeal},
    {Kind::RestoreMuchMp, restoreMp<48>},
    {Kind::PlainHeal, plainHeal},
    {Kind::FullRestore, fullRestore},
    {Kind::BurnMpThenHp, burnMpThenHp},
    {Kind::CureAndHeal, cureAndHeal},
    {Kind::HealOverTime, heal, {{States::Regenerating, kGrant}}},
    {Kind::ScaleMaxHp, scaleMaxHp, {{States::Withered, kPutOn}}},
    {Kind::Frenzy, switchFrenzy},
    {Kind::SpendAllMp, spendAllMp},
    {Kind::BloodStrike, bloodStrike},
    {Kind::Leech, leech},
    {Kind::Rally, rally},
};
static_assert(std::ranges::is_sorted(kHealthRules, {}, &KindRule::kind));

}  // namespace

KindRules healthRules() {
    return kHealthRules;
}

}  // namespace effects::kinds

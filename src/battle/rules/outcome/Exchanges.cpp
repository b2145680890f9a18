// What the acting unit gets or pays for an entry, and how far the target's MP can change.
#include "battle/rules/outcome/Resolution.h"

namespace outcome {
namespace {

// The states that an item also gives to its user. A mark that isn't listed stays with the target
// alone.
constexpr int kSharedMarks[] = {States::Power,     States::Intelligence,  States::Defence,
                                States::Explosion, States::Fortune,       States::Speed,
                                States::Stunned,   States::Confused,      States::Asleep,
                                States::Poisoned,  States::Rooted,        States::Silenced,
                                States::Exposed,   States::Burning,       States::Provoked,
                                States::Provoking, States::Frozen,        States::Vigilant,
                                States::Purified,  States::PowerBlessing, States::IntelligenceBlessing,
                                States::Petrified, States::Trance,        States::Rage,
                                States::Inspired,  States::Fortress,      States::SoberTrance,
                                States::Bulwark,   States::Empowered};

void shareItemWithUser(Blow& b) {
    if (!b.action.goods || b.action.skill || !b.hitsOther() || !b.actor.isHadSpecial(Traits::SharesItems))
        return;
    const int percent = b.actor.getSpecialInt(Traits::SharesItems);
    // Just gains are shared, and the target keeps its full amount. At 50 percent a heal of 200
    // also gives the user 100.
    if (b.hp >= 1) b.action.actorHpChange = boundedSum(b.action.actorHpChange, shareOf(b.hp, percent));
    if (b.mp >= 1) b.action.actorMpChange = boundedSum(b.action.actorMpChange, shareOf(b.mp, percent));

    // Without this test an item that carries none of these marks would still add an empty entry
    // for the user.
    if (std::ranges::none_of(kSharedMarks, [&b](int state) { return b.entry.marks[state] != 0; })) return;
    ActionSingleGain& shared = b.passOn(b.actor, 0);
    // The user's entry takes the item's hit rate, so the states reach both on the same terms.
    shared.hitRate = b.entry.hitRate;
    for (const int state : kSharedMarks) shared.marks.set(state, b.entry.marks[state]);
}

/// A strong blow gives MP. A weak one costs them, or HP for those that are missing, and isn't countered.
void exchangeMpForBlow(Blow& b) {
    if (b.actor.mpExchangeSeid == 0 || !b.woundsPlainly()) return;
    const TraitParams exchange = traitRow(b.actor.mpExchangeSeid);
    const int threshold = exchange[0], cost = exchange[1], gain = exchange[2];
    ActionGain& action = b.action;
    // The threshold itself counts as strong: at 100, a blow of -100 earns the gain and one of -99
    // pays.
    if (-b.hp >= threshold) {
        action.actorMpChange = boundedSum(action.actorMpChange, gain);
        return;
    }
    // With a cost of 30 and 12 MP left, the unit pays 12 MP, and the missing 18 come off its HP as
    // 12 - 30.
    const int paid = std::min(cost, currentMp(b.actor));
    action.actorMpChange = boundedSum(action.actorMpChange, -paid);
    action.actorHpChange = boundedSum(action.actorHpChange, paid - cost);
    action.canCounter = false;
}

// Sent back as an entry of its own against the acting unit, whether or not this blow lands. The
// amount isn't cleared here.
void takeCounterDamage(Blow& b) {
    if (const int damage = b.target.nextHit.counterDamage; damage != 0) b.passOn(b.actor, -damage);
}

/// What the acting unit drains, or pays for a refill, follows the capped change.
void keepMpInBounds(Blow& b) {
    // The two limits of the change: at most what is left can go, and at most what is missing can
    // come.
    const int left = currentMp(b.target), room = boundedSum(totalMp(b.target), -left);
    // A broken shield costs exactly the MP left, whatever has been written to b.mp since.
    if (b.mpShieldBroke) b.mp = -left;
    if (b.mp < -left) {
        b.mp = -left;
        // Replaced, not reduced: if -50 is asked of a target with 20 MP, the change becomes -20
        // and the acting unit gets 20. A value of 0 means that nothing was drained and must stay
        // 0.
        if (b.action.actorMpChange != 0) b.action.actorMpChange = left;
    }
    if (b.mp > room) {
        b.mp = room;
        // The same for a refill: with 90 of 100 MP, a refill of 30 becomes 10, and so does the HP
        // loss that pays for it.
        if (b.action.actorHpLoss != 0) b.action.actorHpLoss = room;
    }
}

// keepMpInBounds stands last because it overwrites actorMpChange, which the steps before it add
// to.
constexpr BlowStep kExchanges[] = {shareItemWithUser, exchangeMpForBlow, takeCounterDamage, keepMpInBounds};

}  // namespace

void applyExchanges(Blow& blow) {
    for (const BlowStep step : kExchanges) step(blow);
}

}  // namespace outcome

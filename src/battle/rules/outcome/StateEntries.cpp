// Entries that only carry states: those that a target sends back and those that spread around it.
#include <span>

#include "battle/rules/outcome/Resolution.h"

namespace {

// Marks of values that can go either way; only a mark below zero is a lowering and gets bounced.
constexpr int kBouncedLowerings[] = {States::Power,     States::Intelligence, States::Defence,
                                     States::Explosion, States::Fortune,      States::Speed};
constexpr int kBouncedAilments[] = {States::Stunned,      States::Poisoned, States::Rooted,
                                    States::Silenced,     States::Confused, States::Asleep,
                                    States::Petrified,    States::Exposed,  States::Burning,
                                    States::Regenerating, States::Provoked, States::Frozen};

// An entry made here lands without a roll and leaves the HP change at its default, so all it
// brings is the marks set on it afterwards.
ActionSingleGain stateEntryFor(HistoryActor* unit) {
    return {.actor = unit, .hitRate = 100, .onlyCarriesStates = true};
}

/// Whether any of the marks was there to be moved.
bool moveHarmfulMarks(std::span<const int> states, BuffFlags& from, BuffFlags& to) {
    bool moved = false;
    for (const int state : states) {
        // Zero means no change and a positive mark is a benefit, so both stay with the target. A
        // moved mark arrives as -1, whatever negative number it had before.
        if (from[state] >= 0) continue;
        from.set(state, 0);
        to.set(state, -1);
        moved = true;
    }
    return moved;
}

}  // namespace

void outcome::markInflicted(ActionSingleGain& entry, int state) {
    constexpr int kInflicted[] = {
        States::Stunned,     States::Asleep,           States::Silenced,    States::Exposed,
        States::Confused,    States::Rooted,           States::Burning,     States::Poisoned,
        States::PowerDown,   States::IntelligenceDown, States::DefenceDown, States::ExplosionDown,
        States::FortuneDown, States::SpeedDown,        States::Provoked,    States::Frozen};
    // A state outside the list is passed over silently and leaves the entry as it was.
    if (std::ranges::count(kInflicted, state) > 0) entry.marks.set(state, -1);
}

// Takes harmful marks off the target's entry and sends them to the attacker in an entry of their
// own. bounceStates selects ailments with 1, lowerings with 2 and both with 3; the trait
// BouncesStates stands for both, whatever that number is.
void BattleAI::BounceAbnormalAttack(ActionGain* action, HistoryActor* attacker, ActionSingleGain* entry) {
    enum Bounces { kAilments = 1, kLowerings, kBoth };
    const HistoryActor& unit = *entry->actor;
    const auto bounces = [&unit](int what) {
        return unit.bounceStates == what || unit.bounceStates == kBoth ||
               unit.isHadSpecial(Traits::BouncesStates);
    };

    ActionSingleGain bounced = stateEntryFor(attacker);
    bool moved = bounces(kLowerings) && moveHarmfulMarks(kBouncedLowerings, entry->marks, bounced.marks);
    if (bounces(kAilments)) {
        // The compound assignment makes the ailments move even if lowerings have moved already; a
        // short-circuiting "or" would skip them.
        moved |= moveHarmfulMarks(kBouncedAilments, entry->marks, bounced.marks);
        bounced.marks.set(States::Provoked, 0);  // nobody provokes himself
        if (entry->special112Mark < 0) {
            entry->special112Mark = 0;
            bounced.special112Mark = -1;
            moved = true;
        }
    }
    // A target that dies of the blow sends nothing back, unless a guard takes the blow in its
    // place. Its own marks are gone in either case. The append comes last because it can
    // invalidate pointers into the action's list.
    if (moved && (entry->guardUnit || !diesOf(unit, entry->hpChange)))
        action->targets.push_back(std::move(bounced));
}

void BattleAI::MatchBuff(ActionGain* action, const std::vector<HistoryActor*>& units, int state) {
    // Every unit gets an entry, even if markInflicted refuses the state. The new entry is marked
    // at once, before the next append can move it.
    for (HistoryActor* unit : units)
        outcome::markInflicted(action->targets.emplace_back(stateEntryFor(unit)), state);
}

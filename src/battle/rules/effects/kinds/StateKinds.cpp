// The kinds of skills that put states on and take them off.
#include "base/Dice.h"
#include "battle/rules/effects/Predictions.h"
#include "battle/rules/effects/kinds/KindRule.h"
#include "data/rows/JobRows.h"
#include "model/unit/Neighbours.h"

// The ailment is drawn before the chance is rolled, so a failed roll still uses up a draw. At most
// one of the six ailments is set, and the target's present states are not looked at.
void setLossBuff(ActionSingleGain* entry, float chance) {
    static constexpr int kAilments[] = {States::Asleep,   States::Silenced, States::Exposed,
                                        States::Confused, States::Burning,  States::Poisoned};
    const int state = kAilments[Dice::below(std::size(kAilments))];
    if (Dice::chance(truncated(chance))) entry->marks.set(state, effects::kPutOn);
}

namespace effects::kinds {
namespace {

// The step is a template parameter so that each version is a plain function that fits the table's
// pointer. The mark falls on Intelligence or Power, never on both.
template <int step>
void stepMainAbility(Cast& p) {
    p.mark(fightsWithMind(p.target) ? States::Intelligence : States::Power, step);
}

// A strategist loses Intelligence alone, an all-rounder loses both, and every other job loses
// Power alone.
void lowerAttack(Cast& p) {
    const int jobType = p.target.getActorJobType();
    if (jobType != JobTypes::Strategist) p.mark(States::Power, kLower);
    if (jobType == JobTypes::Strategist || jobType == JobTypes::AllRounder)
        p.mark(States::Intelligence, kLower);
}

// The ability numbers serve directly as indexes into what was drawn, so the result must reach as
// far as Speed; that is why the limit passed is Speed + 1.
void lowerAtRandom(Cast& p) {
    const auto drawn = drawAbilities(p.skill.propNum, Ability::Speed + 1);
    for (int ability = Ability::Power; ability <= Ability::Speed; ++ability)
        if (drawn[static_cast<size_t>(ability)]) lowerAbility(p, ability);
}

// The trait's number is the percent chance to resist. It is rolled even for a target that already
// sleeps, which then gets no second mark.
void lullUnlessSteadfast(Cast& p) {
    if (!Dice::chance(p.target.getSpecialInt(Traits::Steadfast)) && !p.target.buffFlags[States::Asleep])
        p.mark(States::Asleep, kPutOn);
}

void randomAilment(Cast& p) {
    setLossBuff(&p.entry, p.propPer());
}

// Weather and state are fixed at compile time, so one body serves several rows without captured
// data. In any other weather the skill leaves no mark here.
template <int weather, int state>
void putOnInWeather(Cast& p) {
    if (history->curWeather == weather) p.mark(state, kPutOn);
}

// The mark can only say that the state comes on, so its strength travels beside it in the notes:
// 80 for ExposeBadly, 40 for Expose.
template <int percent>
void exposeBy(Cast& p) {
    p.mark(States::Exposed, kPutOn);
    p.entry.notes.exposedPercent = percent;
}

// Counts the units in the skill's own range around the caster, not around the target. One unit in
// reach is not enough; from two on, the target of this entry is rooted.
void rootAmongMany(Cast& p) {
    int inReach = 0;
    eachInRangeOf(p.actor, false, p.skill.getSkillAtkId(&p.actor), [&inReach](HistoryActor*) { ++inReach; });
    if (inReach > 1) p.mark(States::Rooted, kPutOn);
}

void slowThenFreeze(Cast& p) {
    p.mark(p.target.isBuff(States::SpeedDown) ? States::Frozen : States::Speed, kPutOn);
}

// The target must stand above 100 minus the skill's percent of its full HP. With 30 percent and
// 200 HP the limit is 70 * 200 / 100 = 140: at 141 HP the mark is set, at exactly 140 it is not.
void callProtector(Cast& p) {
    if (asFloat(currentHp(p.target)) > (100 - p.propPer()) * asFloat(totalHp(p.target)) / 100)
        p.mark(States::Protecting, kPutOn);
}

void overdrive(Cast& p) {
    if (!p.target.buffFlags[States::Exhausted] || !p.target.buffFlags[States::Overdrive])
        p.mark(States::Overdrive, kPutOn);
}

// The caster's trait picks the state, not the target's.
void trance(Cast& p) {
    p.mark(p.actor.isHadSpecial(Traits::SoberTrance) ? States::SoberTrance : States::Trance, kGrant);
}

/// The row names the buff.
void giveBuff(Cast& p) {
    const int id = p.skill.propNum;
    // From Power to SpeedDown the odd ids are the lowering ones, so the parity test depends on how
    // the states are numbered. Renumbering them would turn raises into ailments.
    const bool lowering = id >= States::Power && id <= States::SpeedDown && id % 2 == 1;
    const bool harmful = id <= States::Poisoned || id == States::DefensiveStance || id == States::Brittle ||
                         id == States::Withered;
    // Ids outside these ranges get no mark at all, so a row that names one passes without any
    // effect or message. A new state has to be fitted into a range here before a skill can give
    // it.
    const bool givable = id <= States::Untouchable || (id >= States::Thorns && id <= States::Withered) ||
                         (id >= States::Transformed && id <= States::Banished);
    // Lowering and harmful buffs are put on, the others are granted. An id can be harmful without
    // being givable; then nothing happens.
    if (givable) p.mark(id, lowering || harmful ? kPutOn : kGrant);
}

void wardAura(Cast& p) {
    p.entry.roundsBuff501 = 1;
}

void hexAura(Cast& p) {
    p.entry.roundsBuff500 = 1;
}

void specialMark(Cast& p) {
    p.entry.special112Mark = 1;
}

// Unless the cast acts at once, the prediction carries no note of it.
void holdTheLine(Cast& p) {
    if (p.actsAtOnce()) noteKind(p);
}

// A rule has room for one function only, so two shared steps are joined here: the HP change is
// dropped and the cast is noted as acting on units.
void linkBeasts(Cast& p) {
    harmless(p);
    noteKind(p);
}

// Rows follow the numeric value of the kind, not its name. Marks are set first and the function
// adds to them: RaiseAll takes Defence, Explosion and Fortune from its list and then Power or
// Intelligence from stepMainAbility. A rule holds four marks at most, as Berserk does; unused
// places have state 0 and are skipped, so state 0 can't be set from here.
constexpr KindRule kStateRules[] = {
    {Kind::LowerExplosion, nullptr, {{States::Explosion, kLower}}},
    {Kind::LowerFortune, nullptr, {{States::Fortune, kLower}}},
    {Kind::LowerAttack, lowerAttack},
    {Kind::LowerDefence, nullptr, {{States::Defence, kLower}}},
    {Kind::Stun, nullptr, {{States::Stunned, kPutOn}}},
    {Kind::Poison, nullptr, {{States::Poisoned, kPutOn}}},
    {Kind::Root, nullptr, {{States::Rooted, kPutOn}}},
    {Kind::Silence, nullptr, {{States::Silenced, kPutOn}}},
    {Kind::RaiseSpeed, nullptr, {{States::Speed, kRaise}}},
    {Kind::RaiseExplosion, nullptr, {{States::Explosion, kRaise}}},
    {Kind::RaiseFortune, nullptr, {{States::Fortune, kRaise}}},
    {Kind::RaiseMain, stepMainAbility<kRaise>},
    {Kind::RaiseDefence, nullptr, {{States::Defence, kRaise}}},
    {Kind::RaiseMainOfMany, stepMainAbility<kRaise>},
    {Kind::RaiseAll,
     stepMainAbility<kRaise>,
     {{States::Defence, kRaise}, {States::Explosion, kRaise}, {States::Fortune, kRaise}}},
    {Kind::Confuse, nullptr, {{States::Confused, kPutOn}}},
    {Kind::Sleep, lullUnlessSteadfast},
    {Kind::RaiseDefenceOfMany, nullptr, {{States::Defence, kRaise}}},
    {Kind::RaiseExplosionOfMany, nullptr, {{States::Explosion, kRaise}}},
    {Kind::RaiseFortuneOfMany, nullptr, {{States::Fortune, kRaise}}},
    {Kind::RaiseSpeedOfMany, nullptr, {{States::Speed, kRaise}}},
    {Kind::LowerAll,
     stepMainAbility<kLower>,
     {{States::Defence, kLower}, {States::Explosion, kLower}, {States::Fortune, kLower}}},
    {Kind::Slow, nullptr, {{States::Speed, kLower}}},
    {Kind::ExposeBadly, exposeBy<80>},
    {Kind::Expose, exposeBy<40>},
    {Kind::WardAura, wardAura},
    {Kind::ConfuseInWeather, putOnInWeather<4, States::Confused>},
    {Kind::Thorns, nullptr, {{States::Thorns, kGrant}}},
    {Kind::HexAura, hexAura},
    {Kind::SlowInWeather, putOnInWeather<5, States::SpeedDown>},
    {Kind::SpecialMark, specialMark},
    {Kind::SleepStrike, lullUnlessSteadfast},
    {Kind::DefensiveStance, nullptr, {{States::DefensiveStance, kPutOn}}},
    {Kind::Link, nullptr, {{States::Linked, kGrant}}},
    {Kind::Brittle, nullptr, {{States::Brittle, kPutOn}}},
    {Kind::Endure, nullptr, {{States::Enduring, kGrant}}},
    {Kind::RandomAilment, randomAilment},
    {Kind::Gallop, nullptr, {{States::Charging, kGrant}}},
    {Kind::Provoke, harmless, {{States::Provoked, kPutOn}, {States::Provoking, kPutOn}}},
    {Kind::LowerAtRandom, lowerAtRandom},
    {Kind::ExtraTarget, rootAmongMany},
    {Kind::SlowStrike, nullptr, {{States::Speed, kLower}}},
    {Kind::FrostArmour, nullptr, {{States::FrostArmour, kGrant}}},
    {Kind::Freeze, slowThenFreeze},
    {Kind::Intercept, nullptr, {{States::Vigilant, kPutOn}}},
    {Kind::Protect, callProtector},
    {Kind::MpGuard, noteKind, {{States::MpGuard, kPutOn}}},
    {Kind::Overdrive, overdrive},
    {Kind::Shadow, noteKind},
    {Kind::Insight, nullptr, {{States::Insight, kGrant}}},
    {Kind::WeakenEnemies, noteKind},
    {Kind::ChangeStance, noteKind},
    {Kind::SleepAndWeaken, noteKind, {{States::Asleep, kPutOn}}},
    {Kind::HoldTheLine, holdTheLine},
    {Kind::GiveBuff, giveBuff},
    {Kind::Berserk,
     nullptr,
     {{States::Power, kRaise},
      {States::Defence, kLower},
      {States::Speed, kRaise},
      {States::Bloodlust, kGrant}}},
    {Kind::Trance, trance},
    {Kind::Rage, nullptr, {{States::Rage, kGrant}}},
    {Kind::Inspire, nullptr, {{States::Inspired, kGrant}}},
    {Kind::Fortress, nullptr, {{States::Fortress, kPutOn}}},
    {Kind::Bulwark, nullptr, {{States::Bulwark, kGrant}}},
    {Kind::Empower, nullptr, {{States::Empowered, kGrant}}},
    {Kind::EvadeSkill, noteKind},
    {Kind::LinkBeasts, linkBeasts},
    {Kind::EvadeAttack, noteKind},
};
// The lookup is a binary search and would miss kinds in an unsorted table, so a misplaced row
// stops the build. Two rows of the same kind still pass, and then only the first is found.
static_assert(std::ranges::is_sorted(kStateRules, {}, &KindRule::kind));

}  // namespace

// The span points into a constant array with static lifetime, so callers may keep it.
KindRules stateRules() {
    return kStateRules;
}

}  // namespace effects::kinds

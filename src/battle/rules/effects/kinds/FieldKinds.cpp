// The kinds of skills that move units, bring new ones, or change the weather.
#include "battle/rules/effects/kinds/KindRule.h"
#include "model/unit/AutoRun.h"

namespace effects::kinds {
namespace {

// --- Moves

void push(Cast& p) {
    if (p.pushes()) p.entry.assaultFlag = 1;
    // The bonus is added whether or not the target can be pushed.
    addPercentValue(p);
}

void pushAndFollow(Cast& p) {
    if (p.pushes()) p.entry.assaultFlag2 = 1;
    addPercentValue(p);
}

void ram(Cast& p) {
    const bool pushes = p.pushes();
    if (pushes) p.entry.assaultFlag3 = 1;
    // A ram that finds no room is weaker than a plain hit: 30 percent turns −100 into −130 with a
    // push and into −70 without.
    p.hp = raisedByFloat(p.hp, pushes ? p.propPer() : -p.propPer());
}

void drag(Cast& p) {
    // Unlike a push, a drag that can't be done brings no bonus either.
    if (!p.target.CanDrag(p.actor.cell_x, p.actor.cell_y, &p.actor, false)) return;
    p.entry.dragFlag = true;
    addPercentValue(p);
}

void teleport(Cast& p) {
    p.entry.moveFlag = true;
}

// --- The field and who is on it

template <int8_t weather>
void callWeather(Cast& p) {
    p.entry.weatherChange = weather;
}

void revive(Cast& p) {
    p.entry.reviveFlag = true;
    // The skill's power holds the unit's number counted from 1, so 12 revives unit 11.
    p.entry.reviveUnitId = p.skill.power - 1;
}

/// The heroes 901 to 904 become the script's effects 1 to 4.
void summon(Cast& p) {
    // Only the low byte survives the cast: 901 + 124 = 1025 = 4 × 256 + 1, which leaves 1.
    p.entry.scriptEffect = static_cast<int8_t>(p.skill.power + 124LL);
    p.hp = 0;
}

void assemble(Cast& p) {
    // Follows the 1 to 4 that summoning uses, so the two must not overlap.
    p.entry.scriptEffect = 5;
    p.hp = 0;
}

void summonByTerrain(Cast& p) {
    p.entry.effectSeid = p.skill.power;
    p.hp = 0;
}

int castLevel(Cast& p) {
    return p.actor.GetCurSkillLevel(p.skillId());
}

void recruitIf(Cast& p, bool condition) {
    // Only the own side recruits, and only common units of the enemy; for anyone else the skill is
    // refused.
    if (!condition || p.actor.side != Sides::Own || p.target.side != Sides::Enemy || !isCommonUnit(p.target))
        return refuse(p);
    // Stored one higher than the unit's own number.
    p.entry.recruitUnitId = p.target.actorId + 1;
    p.hp = 0;
}

void recruitWounded(Cast& p) {
    constexpr int kMasterLevel = 100;
    // The level needed stops at 100, so a target of level 120 can still be won.
    const bool skilled = castLevel(p) >= std::min(levelOf(p.target), kMasterLevel);
    // The target's HP are held against a share of the caster's maximum: with 200 HP and a power of
    // 30 it must have fewer than 60.
    recruitIf(p, skilled && currentHp(p.target) < shareOf(totalHp(p.actor), p.skill.power));
}

void tame(Cast& p) {
    // One level of leeway: a skill at level 9 tames a beast of level 10.
    recruitIf(p, castLevel(p) + 1 >= levelOf(p.target) && isBeast(p.target));
}

void control(Cast& p) {
    // No leeway here, and no control while the battle runs by itself.
    if (AutoRun::auto_run || castLevel(p) < levelOf(p.target)) return refuse(p);
    p.entry.recruitFlag = true;
    p.hp = 0;
}

void spurOn(Cast& p) {
    if (castLevel(p) + 1 < levelOf(p.target)) return refuse(p);
    actAgain(p);
    p.hp = 0;
}

// A new row must go where its kind falls in ascending order, or the assertion below fails to
// compile.
constexpr KindRule kFieldRules[] = {
    {Kind::ActAgain, actAgain},
    {Kind::CallWeather3, callWeather<3>},
    {Kind::CallWeather1, callWeather<1>},
    {Kind::CallWeather2, callWeather<2>},
    {Kind::Teleport, teleport},
    {Kind::Revive, revive},
    {Kind::RecruitWounded, recruitWounded},
    {Kind::Push, push},
    {Kind::PushAndFollow, pushAndFollow},
    {Kind::Ram, ram},
    {Kind::Summon, summon},
    {Kind::Assemble, assemble},
    {Kind::Drag, drag},
    {Kind::Control, control},
    {Kind::ExchangePlaces, harmless},
    {Kind::HeavyPush, push},
    {Kind::HeavyDrag, drag},
    {Kind::SummonByTerrain, summonByTerrain},
    {Kind::Tame, tame},
    {Kind::SpurOn, spurOn},
};
static_assert(std::ranges::is_sorted(kFieldRules, {}, &KindRule::kind));

}  // namespace

KindRules fieldRules() {
    return kFieldRules;
}

}  // namespace effects::kinds

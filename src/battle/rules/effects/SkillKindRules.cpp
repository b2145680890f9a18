// What each kind of skill does: the marks that it sets, and a function where marks don't say it all.
#include <utility>

#include "base/Dice.h"
#include "battle/rules/AutoRun.h"
#include "battle/rules/MoveList.h"
#include "battle/rules/effects/Predictions.h"
#include "battle/rules/effects/SkillPrediction.h"
#include "data/ChessData.h"
#include "model/unit/Neighbours.h"

void setLossBuff(ActionSingleGain* entry, float chance) {
    static constexpr int kAilments[] = {States::Asleep,   States::Silenced, States::Exposed,
                                        States::Confused, States::Burning,  States::Poisoned};
    // The ailment is drawn before the chance is rolled, so both dice are used even when nothing is
    // marked in the end.
    const int state = kAilments[Dice::below(std::size(kAilments))];
    if (Dice::chance(truncated(chance))) entry->marks.set(state, effects::kPutOn);
}

namespace effects {
namespace {

using Cast = const SkillPrediction;

float asFloat(int64_t value) {
    return static_cast<float>(value);
}

// Blocks the entry and drops the damage that findSkillAmount has already put there. The kinds that
// can refuse have no marks in the table, so none are left behind.
void refuse(Cast& p) {
    p.entry.blocked = true;
    p.hp = 0;
}

/// For kinds that change units when they are really cast.
void noteKind(Cast& p) {
    // Only a note, as a prediction may belong to a preview; carryOutNotes does the work later.
    p.entry.notes.kindActs = true;
}

// --- Damage

void harmless(Cast& p) {
    p.hp = 0;
}

// For areas that cover the caster too: its own entry stays but carries no damage.
void spareCaster(Cast& p) {
    if (p.onItself()) p.hp = 0;
}

void addPercentValue(Cast& p) {
    p.hp = raisedByFloat(p.hp, p.propPer());
}

// The percent goes on top of the full change: 50 percent turns -80 into -120. The change is 64
// bits wide so that a caller may double it first.
void scaleAboveHundred(Cast& p, float percent, int64_t change) {
    p.hp = boundedWhole((percent + 100) * asFloat(change) / 100);
}

void splash(Cast& p) {
    scaleAboveHundred(p, p.propPer(), p.hp);
}

// Takes its percent from another skill's row; without that row the damage stays as it is.
void borrowPercent(Cast& p) {
    constexpr int kLender = 101;
    if (const SkillAttr* lender = qmData->dic_skill.row(kLender))
        scaleAboveHundred(p, lender->getTotalSkillHurt(&p.actor, 3), p.hp);
}

// Stage 2 counts one and a half times and stage 3 twice, before the row's percent. With -100 and
// 20 percent, stages up to 1 give -120, stage 2 -180 and stage 3 -240. A higher stage changes
// nothing, not even by the percent.
void chargedStrike(Cast& p) {
    const int stage = p.actor.chargeStage;
    if (stage == 2)
        p.hp = boundedWhole((p.propPer() + 100) * (p.hp * 1.5) / 100);
    else if (stage <= 3)
        scaleAboveHundred(p, p.propPer(), stage == 3 ? 2LL * p.hp : p.hp);
}

void fanFlames(Cast& p) {
    if (p.target.buffFlags[States::Burning]) p.hp = scaled(p.hp, 3, 2);
}

// Armour of one category adds damage to the blow, more so the stronger it is: strength 80 with
// propNum 10 and propPer 50 costs 10 + 40 = 50 more HP. The star bonus is asked for only when the
// armour has stars. Any other armour, or none, leaves the damage alone.
void shatterArmour(Cast& p) {
    constexpr int kShattered = 50;  // an item category
    const HistoryGoods& armour = p.target.equipSlots[1];
    if (!armour.isGoods() || armour.getItId() != kShattered) return;
    const int strength = armour.GetGoodsPower() + (armour.starLevel() > 0 ? armour.getStarAddVal(-1) : 0);
    p.hp = boundedWhole(asFloat(p.hp) - (p.propNum() + p.propPer() * asFloat(strength) / 100));
}

// Replaces the computed damage, so the target's defence has no part in it. With propNum 0, propPer
// 200 and Power 150 it is -300, of which DeathCast takes its percent.
void explode(Cast& p) {
    p.hp = boundedWhole(p.propNum() - p.propPer() * asFloat(p.actorAbility(Ability::Power)) / 100);
    if (p.actor.isHadSpecial(Traits::DeathCast))
        p.hp = shareOf(p.hp, p.actor.getSpecialMap(Traits::DeathCast)[1]);
}

void finishOff(Cast& p) {
    // The limit itself doesn't count: with propNum 30 a target at 30 percent is struck plainly,
    // one at 29 harder.
    if (p.propNum() > asFloat(hpPercentOf(p.target))) addPercentValue(p);
}

void strongCentre(Cast& p) {
    // Only the unit on the aimed cell gets the bonus; the others in the area keep the plain
    // damage.
    if (p.action.targetX == p.target.cell_x && p.action.targetY == p.target.cell_y)
        p.hp = raisedBy(p.hp, p.skill.propPer);
}

// Adds the caster's Power on its land to the damage, then scales the sum by propPer and the
// skill's power together. From -100, with Power 200 on land 100, propPer 20 and power 100, it
// becomes -300 and then -360.
void powerStrike(Cast& p) {
    const int64_t change = int64_t{p.hp} - shareOf(p.actorAbility(Ability::Power), p.actorLand);
    p.hp = boundedWhole((p.propPer() + asFloat(p.skill.power)) * asFloat(change) / 100);
}

// Takes no account of the target: the damage found before is thrown away.
void intelligenceStrike(Cast& p) {
    p.hp = -shareOf(p.actorAbility(Ability::Intelligence), p.skill.power);
}

void flatDamage(Cast& p) {
    p.hp = -boundedWhole(p.hurtNum() + asFloat(p.skill.power));
}

// Compares maximums and not current HP, and equal ones don't count. The target's whole maximum is
// enough whatever it has left; a target that is not weaker takes the ordinary damage.
void killWeaker(Cast& p) {
    if (totalHp(p.target) >= totalHp(p.actor)) return;
    p.entry.killOutright = true;
    p.hp = bounded(-int64_t{totalHp(p.target)});
}

void packStrike(Cast& p) {
    if (history->ownList.empty() || p.actor.side != 0) return;
    const int64_t pack =
        std::ranges::count_if(history->ownList, [](auto* unit) { return isPackMember(*unit); });
    // The division is whole, so power 250 counts as 2. With Intelligence 90, three pack members
    // and hurtNum 20 the blow gains 180 + 60 = 240, on top of the damage found before.
    const int64_t own = int64_t{p.skill.power / 100} * p.actorAbility(Ability::Intelligence);
    p.hp = boundedSum(p.hp, -pack * p.skill.hurtNum - own);
}

void borrowMp(Cast& p) {
    p.hp = -boundedWhole(p.propPer() * asFloat(p.actorAbility(Ability::Intelligence)) / 100);
    noteKind(p);
}

// Works only on a beast of side 0. The same amount, 10 beyond its current HP, is noted as the
// counter damage, with its negative sign.
void sacrifice(Cast& p) {
    if (p.target.side != 0 || !isBeast(p.target)) return refuse(p);
    p.entry.notes.counterDamage = p.hp = bounded(-10LL - currentHp(p.target));
    noteKind(p);
}

// --- HP and MP of both units

void drainMp(Cast& p) {
    // Starts from the base without the skill's power, which is negative. A base of -40 with
    // propNum 10 and propPer 50 takes 40 + 10 + 20 = 70 MP, and the caster gains as much.
    const float base = asFloat(p.baseChange);
    p.entry.mpChange = boundedWhole(base - p.propNum() + base * p.propPer() / 100);
    p.action.actorMpChange = -p.entry.mpChange;
}

void drainHp(Cast& p) {
    // The sign is turned, because the target's loss is the caster's gain; propNum comes off it.
    p.action.actorHpChange = boundedWhole((p.propPer() + 100) * asFloat(-p.hp) / 100 - p.propNum());
}

// MP soaks up the amount first and HP takes the rest, up to what the target has. Above 2 MP one
// more HP is lost: an amount of 100 against 30 MP costs 30 MP and 71 HP, and an amount that the MP
// covers fully still costs 1 HP.
void burnMpThenHp(Cast& p) {
    const int amount = boundedWhole(p.hurtNum() + asFloat(shareOf(p.skill.power, levelOf(p.actor))));
    const int mp = currentMp(p.target), burnt = std::min(amount, mp);
    p.entry.mpChange = -burnt;
    p.hp = bounded(-std::min<int64_t>(int64_t{amount} - burnt, currentHp(p.target)) - (mp > 2 ? 1 : 0));
}

void hpIntoMp(Cast& p) {
    const int price = shareOf(totalHp(p.actor), p.skill.propPer);
    // HP must exceed the price, not just match it, so paying can't kill the caster.
    if (!p.onItself() || currentHp(p.actor) <= price) return;
    p.action.actorHpLoss = price;
    p.action.actorMpChange = shareOf(totalMp(p.actor), p.skill.propPer);
}

// A caster that can't spare the HP strikes plainly and pays the usual MP. Otherwise HP replaces
// the MP cost and comes back as damage: 400 maximum HP, propPer 10 and propNum 150 make a price of
// 40 and 60 more damage.
void bloodStrike(Cast& p) {
    const int price = shareOf(totalHp(p.actor), p.skill.propPer);
    if (currentHp(p.actor) <= price) return;
    p.action.actorHpLoss = price;
    p.action.actorMpCost = 0;
    p.hp = boundedSum(p.hp, -shareOf(price, p.skill.propNum));
}

/// Damage is negative, so this loss is a gain.
void leech(Cast& p) {
    p.action.actorHpLoss = boundedWhole(p.propPer() * asFloat(p.hp) / 100);
}

void spendAllMp(Cast& p) {
    // Relies on findSkillCost having set the ordinary cost. If that already takes all the MP,
    // there is nothing extra to spend and no buff.
    if (p.action.actorMpCost >= currentMp(p.actor)) return;
    p.mark(States::Inscrutable, kGrant);
    p.action.actorMpCost = currentMp(p.actor);
}

/// Paid in HP; cast again, it ends for free.
void switchFrenzy(Cast& p) {
    const bool ends = p.actor.buffFlags[States::Frenzy] != 0;
    p.mark(States::Frenzy, ends ? kTakeOff : kPutOn);
    p.mark(States::Speed, ends ? kLower : kRaise);
    p.hp = ends ? 0 : -p.skill.GetMpConsume(&p.actor, -1);
    p.action.actorMpCost = 0;
    if (ends) p.action.actorHpLoss = 0;
    noteKind(p);
}

// --- Healing

template <int amount>
void restoreMp(Cast& p) {
    // With an amount of 24, propPer 50 and propNum 10 this gives 10 + 36 = 46.
    p.entry.mpChange = boundedWhole(p.propNum() + (p.propPer() + 100) * amount / 100);
}

// Uses the attack product alone, as no defence resists healing. A product of 20000 at power 50 is
// 100; propPer 20 and propNum 5 make it 125. The positive value replaces the damage found before.
void heal(Cast& p) {
    const int base = shareOf(p.attackProduct / 100, p.skill.power);
    p.hp = boundedWhole(p.propNum() + (p.propPer() + 100) * asFloat(base) / 100);
}

void smallHeal(Cast& p) {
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
    // Marks only states that the target has, so the entry doesn't announce cures that do nothing.
    for (const int state : kCured)
        if (p.target.buffFlags[state]) p.mark(state, kTakeOff);
}

void cureAndHeal(Cast& p) {
    cure(p);
    greatHeal(p);
}

void actAgain(Cast& p) {
    p.entry.refreshAction = true;
}

/// So much that no later cut leaves the target short.
void fullRestore(Cast& p) {
    actAgain(p);
    p.entry.sureHit = true;
    // In 64 bits first, since the product can outgrow an int: 500 maximum and 100 current HP give
    // 999900.
    p.hp = bounded(2000LL * totalHp(p.target) - currentHp(p.target));
    p.entry.mpChange = bounded(1000LL * totalMp(p.target) - currentMp(p.target));
}

/// The change is a share of the maximum that the target will have: the buff is tried on and taken off again.
void scaleMaxHp(Cast& p) {
    // Really changes the target for a moment, so nothing may return between the exchange and the
    // last restore. The flags are copied before the buff goes on, and totalHp has to be read while
    // it is on. The lasting buff is the Withered mark from the table.
    HistoryActor& target = p.target;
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
    // The caster gets the full amount, others half: 10 percent of 400 is 40 for itself and 20 for
    // an ally.
    if (!p.onItself()) p.hp /= 2;
}

// --- States that depend on something

template <int step>
void stepMainAbility(Cast& p) {
    p.mark(fightsWithMind(p.target) ? States::Intelligence : States::Power, step);
}

// A strategist loses Intelligence alone, an all-rounder both abilities, and everyone else Power
// alone.
void lowerAttack(Cast& p) {
    constexpr int kStrategist = 923, kAllRounder = 924;
    const int jobType = p.target.getActorJobType();
    if (jobType != kStrategist) p.mark(States::Power, kLower);
    if (jobType == kStrategist || jobType == kAllRounder) p.mark(States::Intelligence, kLower);
}

void lowerAtRandom(Cast& p) {
    // The draw ignores immunity, so an ability that the target is immune to is used up and no
    // other takes its place.
    const auto drawn = drawAbilities(p.skill.propNum, Ability::Speed + 1);
    for (int ability = Ability::Power; ability <= Ability::Speed; ++ability)
        if (drawn[static_cast<size_t>(ability)]) lowerAbility(p, ability);
}

void lullUnlessSteadfast(Cast& p) {
    // The trait's value is the chance to resist, and it is rolled even for a target that already
    // sleeps.
    if (!Dice::chance(p.target.getSpecialInt(Traits::Steadfast)) && !p.target.buffFlags[States::Asleep])
        p.mark(States::Asleep, kPutOn);
}

void randomAilment(Cast& p) {
    setLossBuff(&p.entry, p.propPer());
}

template <int weather, int state>
void putOnInWeather(Cast& p) {
    if (history->curWeather == weather) p.mark(state, kPutOn);
}

template <int percent>
void exposeBy(Cast& p) {
    p.mark(States::Exposed, kPutOn);
    // The percent travels as a note because a mark can't hold it.
    p.entry.notes.exposedPercent = percent;
}

void rootAmongMany(Cast& p) {
    int inReach = 0;
    // Counts the units in the skill's reach; a lone one is not rooted.
    eachInRangeOf(p.actor, false, p.skill.getSkillAtkId(&p.actor), [&inReach](HistoryActor*) { ++inReach; });
    if (inReach > 1) p.mark(States::Rooted, kPutOn);
}

void slowThenFreeze(Cast& p) {
    // On Speed the mark for putting on has the same value as the one for lowering, so the first
    // cast slows and the next one freezes.
    p.mark(p.target.isBuff(States::SpeedDown) ? States::Frozen : States::Speed, kPutOn);
}

void callProtector(Cast& p) {
    // The target must have more than the rest of the percent: with propPer 30, above 70 percent of
    // its maximum HP.
    if (asFloat(currentHp(p.target)) > (100 - p.propPer()) * asFloat(totalHp(p.target)) / 100)
        p.mark(States::Protecting, kPutOn);
}

void overdrive(Cast& p) {
    if (!p.target.buffFlags[States::Exhausted] || !p.target.buffFlags[States::Overdrive])
        p.mark(States::Overdrive, kPutOn);
}

void trance(Cast& p) {
    p.mark(p.actor.isHadSpecial(Traits::SoberTrance) ? States::SoberTrance : States::Trance, kGrant);
}

/// The row names the buff.
void giveBuff(Cast& p) {
    const int id = p.skill.propNum;
    // In this range of ids the odd ones lower an ability and the even ones raise it, so the sign
    // follows from the parity. An id outside the ranges of `givable` is passed over without a
    // mark.
    const bool lowering = id >= States::Power && id <= States::SpeedDown && id % 2 == 1;
    const bool harmful = id <= States::Poisoned || id == States::DefensiveStance || id == States::Brittle ||
                         id == States::Withered;
    const bool givable = id <= States::Untouchable || (id >= States::Thorns && id <= States::Withered) ||
                         (id >= States::Transformed && id <= States::Banished);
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

void holdTheLine(Cast& p) {
    // Needs a move list whose index hasn't gone past 0; in other cases the cast has no effect of
    // its own.
    if (!MoveList::moveList.empty() && MoveList::move_index <= 0) noteKind(p);
}

void linkBeasts(Cast& p) {
    harmless(p);
    noteKind(p);
}

// --- Moves

void push(Cast& p) {
    // The extra damage doesn't depend on the push, so a target that can't be moved takes it as
    // well.
    if (p.pushes()) p.entry.assaultFlag = 1;
    addPercentValue(p);
}

void pushAndFollow(Cast& p) {
    if (p.pushes()) p.entry.assaultFlag2 = 1;
    addPercentValue(p);
}

void ram(Cast& p) {
    const bool pushes = p.pushes();
    if (pushes) p.entry.assaultFlag3 = 1;
    // The same percent counts for or against the blow: from -100 with 20, it is -120 with a push
    // and -80 without.
    p.hp = raisedByFloat(p.hp, pushes ? p.propPer() : -p.propPer());
}

void drag(Cast& p) {
    const DPoint cell = p.actingCell();
    // Unlike a push, a target that can't be dragged takes the plain damage without the percent.
    if (!p.target.CanDrag(cell.x, cell.y, &p.actor, false)) return;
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
    // The row stores the unit's id plus 1.
    p.entry.reviveUnitId = p.skill.power - 1;
}

/// The heroes 901 to 904 become the script's effects 1 to 4.
void summon(Cast& p) {
    // The narrowing to 8 bits does the mapping: 901 + 124 = 1025, which is 4 * 256 + 1 and so
    // becomes 1.
    p.entry.scriptEffect = static_cast<int8_t>(p.skill.power + 124LL);
    p.hp = 0;
}

void assemble(Cast& p) {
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
    // Besides the caller's condition, the caster must be of side 0 and the target a common unit of
    // side 2. Every failure blocks the entry, so a try that can't work does no damage either.
    if (!condition || p.actor.side != 0 || p.target.side != 2 || !isCommonUnit(p.target)) return refuse(p);
    p.entry.recruitUnitId = p.target.actorId + 1;
    p.hp = 0;
}

void recruitWounded(Cast& p) {
    constexpr int kMasterLevel = 100;
    // The cap lets a mastered skill win units above level 100: a target of level 120 asks for
    // skill level 100 only.
    const bool skilled = castLevel(p) >= std::min(levelOf(p.target), kMasterLevel);
    // The limit comes from the caster's maximum HP: with 400 and power 25 the target must have
    // fewer than 100 HP left.
    recruitIf(p, skilled && currentHp(p.target) < shareOf(totalHp(p.actor), p.skill.power));
}

void tame(Cast& p) {
    // One level of grace: skill level 9 is enough for a beast of level 10.
    recruitIf(p, castLevel(p) + 1 >= levelOf(p.target) && isBeast(p.target));
}

void control(Cast& p) {
    // Without the grace that tame and spurOn give, and refused altogether while the battle runs by
    // itself.
    if (AutoRun::auto_run || castLevel(p) < levelOf(p.target)) return refuse(p);
    p.entry.recruitFlag = true;
    p.hp = 0;
}

void spurOn(Cast& p) {
    if (castLevel(p) + 1 < levelOf(p.target)) return refuse(p);
    actAgain(p);
    p.hp = 0;
}

// --- The table

struct KindRule {
    struct Mark {
        // State 0 stands for an unused slot, which applySkillKind skips.
        int state = 0, change = 0;
    };
    int kind;
    // Null where the marks say it all; the damage from findSkillAmount then stays as it is.
    void (*apply)(Cast&);
    Mark marks[4]{};
};

using Kind = SkillKinds;
// Must stay in rising order of kind, as applySkillKind searches it by halves. A new kind goes to
// its place by value and not to the end.
constexpr KindRule kKindRules[] = {
    {Kind::DrainMp, drainMp},
    {Kind::LowerExplosion, nullptr, {{States::Explosion, kLower}}},
    {Kind::LowerFortune, nullptr, {{States::Fortune, kLower}}},
    {Kind::LowerAttack, lowerAttack},
    {Kind::LowerDefence, nullptr, {{States::Defence, kLower}}},
    {Kind::Stun, nullptr, {{States::Stunned, kPutOn}}},
    {Kind::Poison, nullptr, {{States::Poisoned, kPutOn}}},
    {Kind::Root, nullptr, {{States::Rooted, kPutOn}}},
    {Kind::Silence, nullptr, {{States::Silenced, kPutOn}}},
    {Kind::RestoreMp, restoreMp<24>},
    {Kind::Cure, cure},
    {Kind::RaiseSpeed, nullptr, {{States::Speed, kRaise}}},
    {Kind::RaiseExplosion, nullptr, {{States::Explosion, kRaise}}},
    {Kind::RaiseFortune, nullptr, {{States::Fortune, kRaise}}},
    {Kind::RaiseMain, stepMainAbility<kRaise>},
    {Kind::RaiseDefence, nullptr, {{States::Defence, kRaise}}},
    {Kind::ActAgain, actAgain},
    {Kind::RaiseMainOfMany, stepMainAbility<kRaise>},
    {Kind::HpIntoMp, hpIntoMp},
    {Kind::RaiseAll,
     stepMainAbility<kRaise>,
     {{States::Defence, kRaise}, {States::Explosion, kRaise}, {States::Fortune, kRaise}}},
    {Kind::GreatHeal, greatHeal},
    {Kind::CallWeather3, callWeather<3>},
    {Kind::CallWeather1, callWeather<1>},
    {Kind::CallWeather2, callWeather<2>},
    {Kind::Confuse, nullptr, {{States::Confused, kPutOn}}},
    {Kind::Sleep, lullUnlessSteadfast},
    {Kind::RaiseDefenceOfMany, nullptr, {{States::Defence, kRaise}}},
    {Kind::RaiseExplosionOfMany, nullptr, {{States::Explosion, kRaise}}},
    {Kind::RaiseFortuneOfMany, nullptr, {{States::Fortune, kRaise}}},
    {Kind::RaiseSpeedOfMany, nullptr, {{States::Speed, kRaise}}},
    {Kind::Teleport, teleport},
    {Kind::Revive, revive},
    {Kind::LowerAll,
     stepMainAbility<kLower>,
     {{States::Defence, kLower}, {States::Explosion, kLower}, {States::Fortune, kLower}}},
    {Kind::Slow, nullptr, {{States::Speed, kLower}}},
    {Kind::DrainHp, drainHp},
    {Kind::Heal, heal},
    {Kind::SmallHeal, smallHeal},
    {Kind::RestoreMuchMp, restoreMp<48>},
    {Kind::PlainHeal, plainHeal},
    {Kind::ExposeBadly, exposeBy<80>},
    {Kind::Expose, exposeBy<40>},
    {Kind::FullRestore, fullRestore},
    {Kind::BurnMpThenHp, burnMpThenHp},
    {Kind::RecruitWounded, recruitWounded},
    {Kind::CureAndHeal, cureAndHeal},
    {Kind::Push, push},
    {Kind::WardAura, wardAura},
    {Kind::ConfuseInWeather, putOnInWeather<4, States::Confused>},
    {Kind::PushAndFollow, pushAndFollow},
    {Kind::Thorns, nullptr, {{States::Thorns, kGrant}}},
    {Kind::HexAura, hexAura},
    {Kind::SlowInWeather, putOnInWeather<5, States::SpeedDown>},
    {Kind::SpecialMark, specialMark},
    {Kind::Ram, ram},
    {Kind::SleepStrike, lullUnlessSteadfast},
    {Kind::DefensiveStance, nullptr, {{States::DefensiveStance, kPutOn}}},
    {Kind::Link, nullptr, {{States::Linked, kGrant}}},
    {Kind::FanFlames, fanFlames},
    {Kind::HealOverTime, heal, {{States::Regenerating, kGrant}}},
    {Kind::SpareCaster, spareCaster},
    {Kind::Brittle, nullptr, {{States::Brittle, kPutOn}}},
    {Kind::ShatterArmour, shatterArmour},
    {Kind::Endure, nullptr, {{States::Enduring, kGrant}}},
    {Kind::RandomAilment, randomAilment},
    {Kind::Summon, summon},
    {Kind::Assemble, assemble},
    {Kind::Explode, explode},
    {Kind::Drag, drag},
    {Kind::Control, control},
    {Kind::Gallop, nullptr, {{States::Charging, kGrant}}},
    {Kind::FinishOff, finishOff},
    {Kind::ScaleMaxHp, scaleMaxHp, {{States::Withered, kPutOn}}},
    {Kind::Frenzy, switchFrenzy},
    {Kind::Provoke, harmless, {{States::Provoked, kPutOn}, {States::Provoking, kPutOn}}},
    {Kind::Cleave, spareCaster},
    {Kind::StrongCentre, strongCentre},
    {Kind::LowerAtRandom, lowerAtRandom},
    {Kind::ExchangePlaces, harmless},
    {Kind::ExtraTarget, rootAmongMany},
    {Kind::SpendAllMp, spendAllMp},
    {Kind::SlowStrike, nullptr, {{States::Speed, kLower}}},
    {Kind::FrostArmour, nullptr, {{States::FrostArmour, kGrant}}},
    {Kind::Freeze, slowThenFreeze},
    {Kind::BloodStrike, bloodStrike},
    {Kind::Intercept, nullptr, {{States::Vigilant, kPutOn}}},
    {Kind::ChargedStrike, chargedStrike},
    {Kind::Leech, leech},
    {Kind::Protect, callProtector},
    {Kind::PowerStrike, powerStrike},
    {Kind::Splash, splash},
    {Kind::FlatAilment, flatDamage},
    {Kind::MpGuard, noteKind, {{States::MpGuard, kPutOn}}},
    {Kind::Rally, rally},
    {Kind::Overdrive, overdrive},
    {Kind::BorrowedAilment, borrowPercent},
    {Kind::Shadow, noteKind},
    {Kind::KillWeaker, killWeaker},
    {Kind::Insight, nullptr, {{States::Insight, kGrant}}},
    {Kind::WeakenEnemies, noteKind},
    {Kind::PackStrike, packStrike},
    {Kind::HeavyPush, push},
    {Kind::ChangeStance, noteKind},
    {Kind::HeavyDrag, drag},
    {Kind::SummonByTerrain, summonByTerrain},
    {Kind::BorrowMp, borrowMp},
    {Kind::SleepAndWeaken, noteKind, {{States::Asleep, kPutOn}}},
    {Kind::IntelligenceStrike, intelligenceStrike},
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
    {Kind::Tame, tame},
    {Kind::LinkBeasts, linkBeasts},
    {Kind::EvadeAttack, noteKind},
    {Kind::Sacrifice, sacrifice},
    {Kind::SpurOn, spurOn},
};
// Stops the build when a row is out of order. Two rows of the same kind would pass, but only the
// first would ever be found.
static_assert(std::ranges::is_sorted(kKindRules, {}, &KindRule::kind));

}  // namespace

// Runs after findSkillAmount and findSkillCost, because the rules read and overwrite what those
// leave in hp, baseChange, attackProduct and the costs. A kind without a row keeps its plain
// damage and cost.
void applySkillKind(SkillPrediction& p) {
    const KindRule* rule = std::ranges::lower_bound(kKindRules, p.skill.seid, {}, &KindRule::kind);
    // The search gives the first kind that is not smaller, which may be a different one, so it has
    // to be compared again.
    if (rule == std::end(kKindRules) || rule->kind != p.skill.seid) return;
    // Marks go first, so a rule's function has the last word on the entry.
    for (const auto& [state, change] : rule->marks)
        if (state != 0) p.mark(state, change);
    if (rule->apply) rule->apply(p);
}

}  // namespace effects

// Buffs and abnormal states, and what ends with a battle.
#include "battle/rules/ActionGain.h"
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/TraitGroups.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace {

// Changes a unit's buffs and keeps its flags, links and side effects in step with them. A change
// passes refuses, is built into a record by newBuff, goes into buffs, and updateActorState then
// derives buffFlags from the rounds left. When a flag falls to zero there, buffEnded undoes what
// the buff held up, so roundsLeft has to be 0 before that call. Ended records stay in the map
// without rounds until clearActorBuff drops them. recoverState ends buffs by the same path before
// it wipes the rest of the battle's state.
bool runs(const HistoryActor& unit, int buffId) {
    const auto found = unit.buffs.find(buffId);
    return found != unit.buffs.end() && found->second.roundsLeft != 0;
}

// In a pair the even id is the raised side and the odd one the lowered. For 6 and 7 alike the
// result is -1 while 7 runs, 1 while just 6 runs, and otherwise 0. Unpaired buffs give 0 or 1, and
// a running Exhausted counts as Rooted too.
int flagOf(const HistoryActor& unit, int buffId) {
    if (BuffFlags::isPaired(buffId)) {
        const int raised = buffId & ~1;
        return runs(unit, raised + 1) ? -1 : runs(unit, raised);
    }
    return runs(unit, buffId) || (buffId == States::Rooted && runs(unit, States::Exhausted));
}

// --- Links between units

void leaveProvoker(HistoryActor& unit) {
    if (HistoryActor* provoker = history->FindActor(unit.controllerId))
        provoker->controlledUnits.erase(unit.actorId);
    unit.controllerId = -1;
}

void endProtection(HistoryActor& protector) {
    HistoryActor* unit = history->FindActor(protector.protectedId);
    // The unit may have got another protector meanwhile; its link back is cleared only while it
    // still names this one.
    if (unit && unit->protectorId == protector.actorId) unit->protectorId = -1;
    protector.protectedId = -1;
    protector.protectLimit = 0;
}

/// A unit has one protector at a time.
void releaseProtector(HistoryActor& unit) {
    HistoryActor* protector = history->FindActor(unit.protectorId);
    // Both sides have to name each other, or the call below would end a protection that covers
    // somebody else.
    if (!protector || protector->protectedId != unit.actorId) return;
    // A positive change ends Protecting, and buffEnded then clears both ends of the link through
    // endProtection.
    protector->updateActorBuff(States::Protecting, 1, false);
    showBuffChange(*protector, States::Protecting);
}

// The roles differ: with Provoked the caster controls the unit that has the buff, while with
// Protecting that unit is the protector and the caster the one protected. An earlier link of the
// unit is dissolved first, or its former partner would go on pointing at it.
void linkToCaster(HistoryActor& unit, int buffId, const SkillAttr* skill, HistoryActor& caster) {
    if (buffId == States::Provoked) {
        leaveProvoker(unit);
        unit.controllerId = caster.actorId;
        caster.controlledUnits.insert(unit.actorId);
    } else if (buffId == States::Protecting) {
        endProtection(unit);
        caster.protectorId = unit.actorId;
        unit.protectedId = caster.actorId;
        unit.protectLimit = skill ? truncated(skill->getTotalSkillHurt(&caster, 3)) : 0;
    }
}

// --- What begins and ends

void buffEnded(HistoryActor& unit, int buffId) {
    switch (buffId) {
        case States::HexAura:
            unit.rangeEffects.clear(Auras::Hex);
            break;
        case States::WardAura:
            unit.rangeEffects.clear(Auras::Ward);
            break;
        case States::Withered:
        case States::Fortified:
            unit.ReSetCurHp();
            break;
        case States::Provoked:
            leaveProvoker(unit);
            unit.aiMode = AiModes::Advance;
            break;
        case States::Primed:
            unit.round513Ended = history->GetCurRound();
            break;
        case States::Protecting:
            endProtection(unit);
            break;
        case States::Overdrive:
            unit.updateActorBuff(States::Exhausted, -1, false);
            // The change may have been refused, for instance by BuffImmunity; then nothing follows
            // Overdrive.
            if (!unit.isBuff(States::Exhausted)) break;
            showBuffChange(unit, States::Exhausted);
            // updateActorState gives Rooted the value 1 while Exhausted runs, so this -1 has to be
            // written after it. It lasts until the flag is next derived, at the latest when
            // Exhausted ends.
            unit.buffFlags.set(States::Rooted, -1);
            unit.buff526DamagePercent = qmData->buff(States::Exhausted).propPer;
            break;
        default:
            break;
    }
}

void endBuff(HistoryActor& unit, ActorBuff& buff) {
    // The rounds go first: updateActorState reads them to find out that the buff is over.
    buff.roundsLeft = 0;
    buff.changeMark = ActorBuff::kEnded;
    unit.updateActorState(buff.buffId);
}

/// Whether traits or a purification keep a change off the unit.
bool refuses(const HistoryActor& unit, int buffId, int change) {
    const auto names = [&](int traitType) {
        return std::ranges::count(unit.getSpecialMap(traitType), buffId) > 0;
    };
    // The sign of the change doesn't matter here, so an immune unit also refuses the positive
    // change that would end the buff.
    if (names(Traits::BuffImmunity) ||
        (unit.buffFlags[States::Transformed] == 1 && names(Traits::TransformedImmunity)))
        return true;
    // These two stop negative changes alone. Purified covers the buffs whose effectType is 0, the
    // same ones that endsByCure lets a positive change take off.
    return change < 0 && (names(Traits::Unshakable) ||
                          (unit.buffFlags[States::Purified] && !qmData->buff(buffId).effectType));
}

/// Whether a trait waits for the buff, which is the third parameter of its groups.
bool waitsFor(const HistoryActor& unit, int traitType, int buffId) {
    for (const TraitGroup group : TraitGroups(unit, traitType))
        if (group[2] == buffId) return true;
    return false;
}

/// Skills of these kinds leave a buff the values of its row.
bool keepsRowValues(const SkillAttr& skill) {
    constexpr int kKinds[] = {SkillKinds::RandomAilment, SkillKinds::LowerAtRandom, SkillKinds::Rally,
                              SkillKinds::RoundRecord,   SkillKinds::GiveBuff,      SkillKinds::Fortress};
    return std::ranges::count(kKinds, skill.seid) > 0;
}

float itemPercent(const GoodsItem& goods, float rowPercent, const HistoryActor& unit,
                  const HistoryActor* caster) {
    const bool strong = ItemUses::raisesStrongly(goods.ueid);
    if (!strong && !ItemUses::raises(goods.ueid)) return rowPercent;
    // The receiver's and the caster's bonuses are added before they multiply. A strong item with a
    // bonus of 25 gives 40 * 125 / 100 = 50, whatever the row says.
    const int bonus = unit.getSpecialMap(Traits::ItemAffinity)[2] +
                      (caster ? caster->getSpecialMap(Traits::ItemMastery)[2] : 0);
    return (strong ? 40.0f : rowPercent) * static_cast<float>(100 + bonus) / 100.0f;
}

/// The buff as its row, the action and the caster's traits make it.
ActorBuff newBuff(const HistoryActor& unit, int buffId, const ActionGain* gain, const HistoryActor* caster) {
    const BuffElem& row = qmData->buff(buffId);
    const SkillAttr* skill = gain ? gain->skill : nullptr;
    ActorBuff buff{.buffId = buffId,
                   .roundsLeft = row.round,
                   .value1 = static_cast<float>(row.propPer),
                   .changeMark = ActorBuff::kBegun};
    // The rounds are set by several rules in turn, and a later one overwrites an earlier one.
    // Without a caster, none of the trait rules applies.
    const auto has = [caster](int traitType) { return caster && caster->isHadSpecial(traitType); };
    const auto roundsFrom = [&](int traitType, int position) {
        if (has(traitType)) buff.roundsLeft = caster->getSpecialMap(traitType)[position];
    };

    roundsFrom(skill ? Traits::FortifyingHeal : Traits::LongLull, 1);
    // The skill's own values replace the row's unless its kind or one of these traits forbids it.
    // FortifyingHeal is among them because the line above has just set its rounds, which seidRound
    // would overwrite.
    if (skill && caster && !keepsRowValues(*skill) && !has(Traits::PrimedStrike) &&
        !has(Traits::SpreadsState) && !has(Traits::FortifyingHeal)) {
        buff.roundsLeft = skill->seidRound;
        buff.value1 = skill->getTotalSkillHurt(caster, 3);
        buff.value2 = skill->getTotalSkillHurt(caster, 2);
        buff.casterId = skill->GetCasterActorId(caster);
        if (buffId == States::Inspired && has(Traits::StrongInspiration))
            buff.value1 = static_cast<float>(caster->getSpecialInt(Traits::StrongInspiration));
    } else if (gain && gain->goods) {
        if (ItemUses::raisesStrongly(gain->goods->ueid)) buff.roundsLeft = 5;
        buff.value1 = itemPercent(*gain->goods, buff.value1, unit, caster);
    }
    roundsFrom(Traits::LullsAlways, 1);
    if (skill) roundsFrom(Traits::SkillBoundBuff, 2);
    // The trait stores the skill's index plus one: a value of 8 matches skillIndex 7.
    if (skill && caster && skill->skillIndex == caster->getSpecialInt(Traits::WiderAura) - 1)
        roundsFrom(Traits::WiderAura, 3);
    // Taken last, so that it holds the rounds left after all the overrides.
    buff.roundsTotal = buff.roundsLeft;
    return buff;
}

/// One step up or down: it first takes away what an earlier step the other way left.
void stepBuff(HistoryActor& unit, int change, const ActorBuff& given) {
    constexpr int kNone = -1;
    const int other = BuffFlags::isPaired(given.buffId) ? given.buffId ^ 1 : kNone;
    // The direction is relative to the given id. With buff 6 and a change of -1, a running 6 ends
    // and nothing else happens; if 6 isn't running, 7 begins. An unpaired buff has no other side,
    // so a negative change can just end it.
    const int wanted = change > 0 ? given.buffId : other, opposite = change > 0 ? other : given.buffId;
    if (runs(unit, opposite)) return endBuff(unit, unit.buffs[opposite]);
    if (wanted == kNone) return;

    // An ended record is used again and keeps its roundsTotal; the new total counts only when the
    // record is created.
    ActorBuff& buff =
        unit.buffs.try_emplace(wanted, ActorBuff{.buffId = wanted, .roundsTotal = given.roundsTotal})
            .first->second;
    buff.value1 = given.value1;
    buff.roundsLeft = given.roundsLeft;
    buff.changeMark = ActorBuff::kBegun;
    unit.updateActorState(wanted);
}

/// Whether a positive change takes the buff off.
bool endsByCure(int buffId) {
    return qmData->buff(buffId).effectType == 0 || buffId == States::Frenzy || buffId == States::Primed ||
           buffId == States::Protecting;
}

void changeSingle(HistoryActor& unit, int change, const ActorBuff& given, bool plainAttack,
                  const HistoryActor* caster) {
    const int buffId = given.buffId;
    // Whether a positive change gives or takes depends on the buff: those in endsByCure are taken
    // off, others are given.
    const bool ends = change > 0 && endsByCure(buffId);
    const auto found = unit.buffs.find(buffId);
    if (found == unit.buffs.end()) {
        // There is nothing to cure, and no empty record is left behind.
        if (ends) return;
        unit.buffs.emplace(buffId, given);
    } else if (ActorBuff& buff = found->second;
               plainAttack && caster && caster->isHadSpecial(Traits::Dispel)) {
        // Dispel works through plain attacks, whatever the sign of the change: a buff the unit has
        // on record is reset and marked as ended instead of renewed. The call at the end then
        // updates its flag.
        buff = {.buffId = buffId, .changeMark = ActorBuff::kEnded};
        unit.buffDisplay = {};
    } else if (ends) {
        return endBuff(unit, buff);
    } else if (buff.roundsLeft == 0 || qmData->buff(buffId).reset != 0) {
        // A buff that has run out, or whose row allows a reset, starts afresh but keeps the total
        // of its first record. Any other running buff stays as it is.
        const int total = buff.roundsTotal;
        buff = given;
        buff.roundsTotal = total;
    }
    unit.updateActorState(buffId);
}

}  // namespace

// Returns false only for a refusal. True doesn't mean that something changed: curing a buff the
// unit doesn't have gives true as well.
bool HistoryActor::changeBuff(int buffId, int change, bool pair, const ActionGain* gain,
                              HistoryActor* caster) {
    if (refuses(*this, buffId, change)) return false;
    if (change > 0) {
        if (waitsFor(*this, Traits::BuffedResistance, buffId)) markedByBuff = true;
        if (waitsFor(*this, Traits::BuffedSkillEvasion, buffId)) seid851Ready = true;
    }
    // A change of 0 merely asks whether the unit would refuse the buff.
    if (change == 0) return true;

    const SkillAttr* skill = gain ? gain->skill : nullptr;
    const bool linked = change < 0 && caster && !pair;
    // This has to come before the new buff. The caster's old protector may be this very unit, and
    // a later release would end the buff it has just received.
    if (linked && buffId == States::Protecting) releaseProtector(*caster);
    const ActorBuff given = newBuff(*this, buffId, gain, caster);
    if (pair)
        stepBuff(*this, change, given);
    else
        changeSingle(*this, change, given, !skill && !(gain && gain->goods), caster);
    // No sooner: a link lasts as long as its buff.
    if (linked && buffFlags[buffId]) linkToCaster(*this, buffId, skill, *caster);

    // A freeze replaces a running slowdown. The check with runs also keeps the index below from
    // creating an empty record.
    if (change == -1 && buffId == States::Frozen && runs(*this, States::SpeedDown))
        endBuff(*this, buffs[States::SpeedDown]);
    return true;
}

void HistoryActor::updateActorBuff(int buffId, int change, bool pair, const ActionGain* gain,
                                   HistoryActor* caster) {
    if (!changeBuff(buffId, change, pair, gain, caster)) return;
    // A unit without HP isn't cleansed. endHarmfulStates works through changeBuff and not through
    // this method, which would start another cleansing for each state it ends.
    if (isHadSpecial(Traits::SelfCleanse) && currentHp(*this) != 0) cleanseCount += endHarmfulStates();
}

// Goes past refuses, so it also ends a buff that immunity would protect from a cure.
void HistoryActor::takeOff(int buffId) {
    if (const auto found = buffs.find(buffId); found != buffs.end()) endBuff(*this, found->second);
}

int HistoryActor::endHarmfulStates() {
    constexpr int kCleansed[] = {
        States::PowerDown,   States::IntelligenceDown, States::DefenceDown, States::ExplosionDown,
        States::FortuneDown, States::SpeedDown,        States::Asleep,      States::Confused,
        States::Stunned,     States::Poisoned,         States::Rooted,      States::Silenced,
        States::Petrified,   States::Exposed,          States::Burning,     States::Provoked,
        States::Frozen};
    int ended = 0;
    for (const int buffId : kCleansed) {
        if (!isBuff(buffId)) continue;
        changeBuff(buffId, 1, false, nullptr, nullptr);
        // Counted by the outcome: a state that immunity keeps in place adds nothing.
        ended += !isBuff(buffId);
    }
    return ended;
}

void HistoryActor::updateActorState(int buffId) {
    if (!buffs.contains(buffId)) return;
    // buffEnded has to run once for each end. Comparing the flag before and after makes a repeated
    // call for an ended buff harmless.
    const bool wasOn = buffFlags[buffId] != 0;
    buffFlags.set(buffId, flagOf(*this, buffId));
    // Rooted may have no record of its own while Exhausted holds it up, so its flag is derived
    // anew here.
    if (buffId == States::Exhausted) buffFlags.set(States::Rooted, flagOf(*this, States::Rooted));
    if (buffId == States::Provoked && buffFlags[buffId]) aiMode = AiModes::Provoked;
    if (wasOn && !buffFlags[buffId]) buffEnded(*this, buffId);
}

// Stricter than runs: a negative roundsLeft counts as running there and in the flags, but not
// here.
bool HistoryActor::isBuff(int buffId) const {
    const auto found = buffs.find(buffId);
    return found != buffs.end() && found->second.roundsLeft > 0;
}

void HistoryActor::clearAllActorBuff() {
    // With the flag already down, the loop sees no end of Overdrive. Otherwise buffEnded would
    // give the unit Exhausted and could add a record to the map being walked.
    buffFlags.set(States::Overdrive, 0);
    for (auto& [buffId, buff] : buffs) {
        buff.roundsLeft = 0;
        updateActorState(buffId);
    }
}

void HistoryActor::clearActorBuff() {
    clearAllActorBuff();
    buffs.clear();
    buffDisplay = {};
}

// Cuts HP down to the maximum but doesn't raise it; needed when the end of a buff changes that
// maximum.
void HistoryActor::ReSetCurHp() {
    const int most = totalHp(*this);
    if (currentHp(*this) > most) setActorIdAttribute("CUR_HP", most);
}

void HistoryActor::clearMirrorData() {
    if (heroType == HeroTypes::Single) return;
    if (HistoryActor* partner = history->heroes.find(partnerIndex)) partner->clearActorBuff();
}

void HistoryActor::recoverState() {
    takeBackMatchedBonus();
    clearActorBuff();
    clearMirrorData();
    // Looked up now because the reset below wipes protectorId. The buff belongs to the protector,
    // so clearing this unit's buffs hasn't ended it.
    const HistoryActor* protector = history->FindActor(protectorId);
    // Resets just the BattleState part of the unit; what lies outside it is cleared one by one
    // below.
    static_cast<BattleState&>(*this) = {};
    if (protector && protector->protectedId == actorId) protectorId = protector->actorId;  // its buff goes on
    hidden = 0;

    cleanseCount = concealStage = kind134Casts = towerHeroId = 0;
    nextHit = {};
    shadowState = shadowRound = 0;
    for (IntMap* map :
         {&seidCounters, &seid774Abilities, &skillLastRound, &skillUses, &skillHits, &skillUseStates})
        map->clear();
    // Given for one battle: a hero who fights again would add them up.
    for (IntMap* map : {&battleSeids, &externalSeids, &eliteSettings, &eliteFlatBonus, &elitePercentBonus})
        map->clear();
    doubleSeidIds.clear();
    for (const int type : {Auras::Ward, Auras::Hex, Auras::Guard}) rangeEffects.clear(type);
    copiedSkills.clear();
    // The flag decides whether the levels are dropped, so it may be lowered only afterwards.
    if (tableSkills) selfSkillLevels.clear();
    tableSkills = false;

    for (const AttributeKey key : {AttributeKey("ACTION_FINISHED"), AttributeKey("ACTOR_ONLY_MOVE"),
                                   AttributeKey("ACTOR_IRESTSPEED"), AttributeKey("ACTOR_CUR_ENERGY")})
        setActorIdAttribute(key, 0);
    setActorIdAttribute("CUR_HP", totalHp(*this));
    setActorIdAttribute("CUR_MP", totalMp(*this));
}

void HistoryActor::delete_controlled_by_enemy() {
    // Moves the unit only if it stood in ownList, so a second call doesn't enter it among the
    // enemies twice.
    if (std::erase(history->ownList, this) > 0) history->enemyList.push_back(this);
    controlRounds = controlBonusPercent = controlCount = 0;
    side = 2;
}

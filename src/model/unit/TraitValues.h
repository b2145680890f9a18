// What a unit's traits set. The equipment rebuild starts by clearing all of it.
#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <vector>

/// The parameters of a trait type, merged from all sources. A missing position reads 0.
class TraitParams {
public:
    TraitParams() = default;
    explicit TraitParams(std::vector<int> values) : values_(std::move(values)) {}

    int operator[](int position) const {
        return position >= 0 && position < size() ? values_[static_cast<size_t>(position)] : 0;
    }
    /// Writes a position, growing the list with zeros up to it.
    int& at(int position) {
        if (position >= size()) values_.resize(static_cast<size_t>(position) + 1);
        return values_[static_cast<size_t>(position)];
    }
    void append(const TraitParams& more) {
        values_.insert(values_.end(), more.values_.begin(), more.values_.end());
    }
    int size() const { return static_cast<int>(values_.size()); }
    auto begin() const { return values_.begin(); }
    auto end() const { return values_.end(); }
    bool operator==(const TraitParams&) const = default;

private:
    std::vector<int> values_;
};

/// The lists of `exclusiveGemEffects`.
struct GemEffect {
    enum : int {
        Replaced,      // replaced trait → position of what stands in for it
        Replacements,  // position → trait
        Exclusive      // position → additional trait
    };
};

/// One-shot modifiers of the unit's next exchange of blows.
struct NextHit {
    int evadeAttack = 0;
    int sureCritical = 0;
    int counterDamage = 0;
    int evadeSkill = 0;
    int sureCritical2 = 0;
};

/// Adds so many percent of an ability, once all abilities are known.
struct AbilityShare {
    void (*take)(class HistoryActor& unit, int percent);
    int percent;
};

/// Numbers after the names are the trait types that write the field. The widths are part of the rules:
/// sums wrap. A field named traitValueN is read by no rule.
struct TraitValues {
    std::map<int, TraitParams> specials;                    // trait type → parameters
    std::set<int> traitSkills;                              // skills granted by 754
    std::map<int, int> extraGrowth;                         // ability → tenths per level
    std::map<int, int> stoneSuitSeids;                      // position → trait id of a gem suit
    std::map<int, std::map<int, int>> exclusiveGemEffects;  // by GemEffect
    std::map<int, int> seid774Abilities;                    // ability → round in which it was picked
    std::vector<AbilityShare> abilityShares;                // 768 to 770
    NextHit nextHit;

    int8_t passThroughUnits = 0;  // 379: only map elements block its moves
    uint8_t hitAreaOverride = 0;  // 26: effect-area row of plain attacks
    int8_t counterImmunity = 0;   // 30: 100 = none of its plain attacks is countered
    int8_t traitValue31 = 0;
    int8_t traitValue33 = 0;
    int8_t skillType900Percent = 0;  // 35: added to skills of fire
    int8_t skillType903Percent = 0;  // 37: of earth
    int8_t classHitGuard = 0;        // 39, 180: shooters always miss
    int8_t skillDamageCut = 0;       // 42
    int8_t mpTakesDamage = 0;        // 43: plain damage goes to MP while there is some
    int8_t classPercentCut = 0;      // 44: taken off the job percent of shooters
    uint8_t autoItem = 0;            // 45: item used by itself when HP is low

    int twiceAttackSure = 0;    // 47, 105: 100 = every plain attack is double
    int preemptChance = 0;      // 48: strikes first when attacked
    int reflectPercent = 0;     // 183
    int mpDrainPercent = 0;     // 386
    int fixedAttackDamage = 0;  // 113
    int fixedAttackBonus = 0;   // 113, second parameter
    int raisesPower = 0;        // 246 to 251: the ability is raised at the start of each turn
    int raisesDefence = 0;
    int raisesIntelligence = 0;
    int raisesExplosion = 0;
    int raisesFortune = 0;
    int raisesSpeed = 0;
    int traitValue357 = 0;
    int criticalDamageBonus = 0;  // 111
    int mpAttackPercent = 0;      // 115: share of BASE_MP added to the attack value
    int ethereal = 0;             // 378: blocks nobody and is no target of plain attacks
    int instantKillChance = 0;    // 373
    int alwaysHits = 0;           // 374
    int buff4Inflict = 0;         // 375: plain attacks expose their target by this percent
    int specialAutoItem = 0;      // 274: item used by itself, from the stock
    int extraActionFlag = 0;      // 882: acts twice, apart from "ACTOR_TWICE_ACTOIN"

    int traitValue131 = 0;
    int castPercent = 0;               // 133, 858: applied to skill damage
    int skillDamagePercent = 0;        // 134: applied once to the next skill damage
    int type308Seid = 0;               // 308: the trait's id
    int16_t attackByIntelligence = 0;  // 46
    int16_t traitValue360 = 0;
    int16_t weakenImmunity = 0;   // 186: an ability code that can't be lowered
    int16_t stateImmunity = 0;    // 187: a state code that can't be put on
    int16_t assaultSeid = 0;      // 116: the trait's id
    int16_t skillGuardSeid = 0;   // 304: the trait's id
    int16_t mpShieldRatio = 0;    // 185
    int16_t kind8Seid = 0;        // 307: the trait's id
    int16_t terrainWalkSeid = 0;  // 321: id of the trait that fixes the cost of a terrain class
    int16_t traitValue362 = 0;
    int16_t noLandOverlay = 0;       // 363: needs no boat on a river
    int16_t jobBonusSeid = 0;        // 367: the trait's id
    int16_t instantKillFlag = 0;     // 368
    int16_t actsAfterCutWalk = 0;    // 369: a walk that an enemy cuts short doesn't end its action
    int16_t bounceStates = 0;        // 380: plain attacks send states back; 1, 2 or 3
    int16_t extraActionsOnKill = 0;  // 382
    int16_t maxAbilityMode = 0;      // 384: every ability counts as the highest
    int16_t markTargetFlag = 0;      // 389
    int16_t traitValue390 = 0;
    int16_t traitValue391 = 0;
    int16_t traitValue394 = 0;
    int16_t lastHpStand = 0;        // 395: a plain attack leaves its target 1 HP and makes it invulnerable
    int16_t mpExchangeSeid = 0;     // 396: the trait's id
    int16_t moveDoubleBonus = 0;    // 398: double-attack bonus while moving
    int16_t speedGapPercent = 0;    // 399: per point that the target's speed is below 14
    int16_t rangeDamageCut = 0;     // 400: per unit around
    int16_t terrainSuppress = 0;    // 401: taken off the opponent's terrain percent
    int16_t terrainCap = 0;         // 403: most terrain percent an opponent gets
    int16_t moveAfterAction = 0;    // 404
    int16_t weatherSeidValue = 0;   // 407: the weather it brings, 1 to 5
    int16_t damageToShield = 0;     // 408: share of the first target's damage that feeds the shield
    int16_t firstHitBonusSeid = 0;  // 411: the trait's id
    int16_t firstHitBonus = 0;      // 413
    int16_t distanceDamagePercent = 0;  // 414: per cell
    int16_t crossAbilityPercent = 0;    // 415: share of the other main ability added to the attack value
    int16_t divertPercent = 0;          // 416: plain damage diverted to the weakest unit in reach
    int16_t turnBonusPercent = 0;       // 417: power on the own turn, defence on the other side's
    int16_t adjacentGuardPercent = 0;   // 418
    int16_t mpBreakLimit = 0;           // 419
    int16_t criticalBonus = 0;          // 422
    int16_t damagePercent = 0;          // 423: dealt when positive, taken when negative
    int16_t counterTwiceChance = 0;     // 425
    int16_t defenceRaiseChance = 0;     // 426: at the start of a turn
    int16_t speedRaiseChance = 0;       // 427

    int shadowState = 0;  // hidden from the side that isn't acting
    int shadowRound = 0;  // round in which it began
};

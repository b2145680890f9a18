// What a unit carries through one battle.
#pragma once
#include <cstdint>
#include <map>
#include <set>

#include "model/unit/ActorBuff.h"
#include "model/unit/AiModes.h"
#include "model/unit/BuffFlags.h"
#include "model/unit/Sides.h"

/// Where a unit stands and how the computer leads it.
struct BattlePlace {
    int16_t direction = 0;  // 0 up, 1 right, 2 down, 3 left
    int16_t aiMode = AiModes::Advance;
    uint16_t hidden = 0;  // 0 on the field, 1 dead, gone or not there yet; scripts use other values
    int16_t followUnitId = 0;
    int16_t aiPointX = 0, aiPointY = 0;
    uint16_t cell_x = 0, cell_y = 0;
    int8_t side = Sides::None;
};

/// Values that end with the battle and that a partner who takes the unit's place takes over.
/// Names in brackets are what scripts and screens call the same value.
struct BattleState {
    std::map<int, ActorBuff> buffs;
    BuffFlags buffFlags;
    int state4DamagePercent = 0;   // added to damage taken while it is Exposed
    int buff526DamagePercent = 0;  // the same while it is Exhausted
    int round513Ended = 0;         // round in which States::Primed ended
    bool markedByBuff = false;     // arms Traits::BuffedResistance
    bool seid851Ready = false;     // arms Traits::BuffedSkillEvasion
    int hpPercent = 0;             // share of BASE_HP that counts while it is Withered
    mutable int hpAdded = 0;  // added to BASE_HP while it is Fortified; a mirror unit fetches its partner's
    int bonusHp902 = 0;       // the same with Traits::FeedsOnDeaths
    float mpGuardRatio = 0;   // damage per MP under States::MpGuard

    // Links with other units, by unit id; −1 none. The carrier of States::Protecting takes the blows of its
    // caster.
    int protectorId = -1;           // on the caster: who takes its blows
    int protectedId = -1;           // on the carrier: whose blows it takes …
    int protectLimit = 0;           // … until its HP falls below this percent
    int controllerId = -1;          // who has provoked this unit, its forced target
    std::set<int> controlledUnits;  // whom this unit provokes
    int controlRounds = 0;          // the player's side controls this enemy for so many rounds
    int controlBonusPercent = 0;    // added to its power and intelligence meanwhile
    int controlCount = 0;

    // Turn
    uint8_t anim_state = 0;  // pose on the map: 0 stands, 13 walks
    int8_t skillResult = 0;
    int firstActionUsed = 0;        // the first of two actions is done
    int extraActionsLeft = -1;      // after kills; −1 not counting
    int actAgainMark = 0;           // acts once more after a kill
    int actAgainValue = 0;          // kills that count for it
    bool interceptChecked = false;  // has moved in this action
    bool movedThisRound = false;
    bool fullHpMark = false;  // had full HP when the round began

    // Strikes
    int guardStrikes = 0;
    int supportCasts = 0;
    int supportCastLevel = 0;  // level of a skill cast in support or to strike back, 0 otherwise
    bool inFollowUpAttack = false;
    bool surroundChosen = false;
    int repeatKind = 0;
    int hitStreak = 0;
    int interceptCount = 0;
    int chargeLength = 0;
    int chargeStage = 0;
    int sameTargetStreak = 0;  // for Traits::StreakCharge
    int seid857Charge = 0;
    int streakTargetId = -1;
    int dodgeBonus = 0;
    int firstStrikeRound = 0;
    int seid383Stacks = 0;
    int seid809Round = 0;
    int seid870Count = 0;
    bool special159Active = false;
    int special159Round = 0;
    std::set<int> zoneCells;            // ids of the units that its strike from the shadows is to reach
    std::map<int, int> roundSeidMarks;  // trait type → round in which it last acted, or uses
    std::map<int, int> seidStacks;      // trait type → stacks

    // Protection
    int guardCount = 0;         // lethal blows taken for neighbours
    int coverCount = 0;         // blows it can still take for others, by its GuardAura
    int invulnerableTurns = 0;  // 1 to 3, healing ends it
    int shieldPoints = 0;
    int barrierPoints = 0;
    int barrierChanged = 0;   // in this action
    int barrierAbsorbed = 0;  // in the last action
    int nullifiedHits = 0;
    int mpBreakCount = 0;
    int lastStandMax = 0;
    int lastStandUsed = 0;
    int reviveCount = 0;
    int revive844Count = 0;
    int damageTaken = 0;
    int enemyDamageTaken = 0;

    // Movement area set by the scene, with its corners; 0 none, else the scene's number + 1
    int16_t moveBarrierScene = 0;
    int16_t moveBarrierMinX = 0, moveBarrierMinY = 0, moveBarrierMaxX = 0, moveBarrierMaxY = 0;

    int withdrawn = 0;        // died or left, and was shown doing so
    int16_t pairActive = -1;  // 1 until its joint blow with a hero combination has been shown
    int16_t pairSound = 0;
};

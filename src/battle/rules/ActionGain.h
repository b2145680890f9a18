// One action and what it does to each unit: first as predicted, then as it really comes out.
#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "base/DPoint.h"
#include "battle/rules/effects/EffectNotes.h"
#include "model/unit/BuffFlags.h"

class GoodsItem;
class HistoryActor;
class SkillAttr;

/// The numbers shown over a unit at which an action is aimed.
struct Preview {
    int hp = 0, mp = 0;
    int rate = -1;  // percent; −1 shows none
};

/// What an action does to one unit.
class ActionSingleGain {
public:
    HistoryActor* actor = nullptr;      // none in an entry that only marks a blocked cell
    HistoryActor* guardUnit = nullptr;  // takes the change in the unit's place
    int hpChange = 0, mpChange = 0;     // negative is a loss
    int hitRate = 0;                    // percent; 100 or 0 in the real outcome
    Preview preview{};                  // what of it the player is told
    bool sureHit = false;

    /// By state id: −1 puts a harmful state on or lowers an ability; +1 ends it, raises the ability or puts a
    /// beneficial buff on.
    BuffFlags marks{};
    int8_t special112Mark = 0;
    int roundsBuff501 = -1, roundsBuff500 = -1;  // put on from 1
    int guardChange = 0;                         // negative makes the unit invulnerable, positive ends that
    int seid731Mark = 0;                         // −1 its guard falls, 1 it stands
    int seid783Value = 0;
    bool refreshAction = false;  // the unit may act again
    bool killOutright = false;

    // Why the player can't choose it
    bool blocked = false;           // the skill can't act here
    bool hitProtectedUnit = false;  // a sure kill aimed at the unit that the war is about
    bool seid810Mark = false;       // the unit can't be aimed at with this skill

    // What the real outcome adds
    bool isExtraEntry = false;       // turned back or passed on: only reduced and capped
    bool onlyCarriesStates = false;  // sent back, spread or a mere run: no damage is put on it
    bool repeatMark = false;         // the second half of a split strike
    bool hitsFallen = false;         // whoever takes it had no HP left before

    // What the script adds
    int8_t weatherChange = -1;  // new weather − 1
    int8_t scriptEffect = 0;
    int effectSeid = 0;
    int placeX = -1, placeY = -1;
    bool reviveFlag = false;
    int reviveUnitId = 0;
    bool recruitFlag = false;
    int recruitUnitId = 0;  // id + 1 of the enemy that changes sides

    // Moves of the unit
    bool moveFlag = false;
    int moveToX = -1, moveToY = -1;
    int assaultFlag = -1, assaultFlag2 = -1, assaultFlag3 = 0;  // 1: pushed back, in three ways
    bool dragFlag = false;
    bool forcedWalk = false;
    DPoint walkTarget{};

    // A charge of the caster
    bool casterMoves = false;
    int casterToX = 0, casterToY = 0;
    int stoppedUnitId = -1;  // whom it pushes ahead
    int pushToX = 0, pushToY = 0;
    DPoint casterFrom{};
    bool strikesUnit = false;  // else the entry is the caster's own
    /// The two cells beside each step of the charge, then that of the unit struck.
    std::vector<DPoint> passedCells() const;

    /// Skill damage that Traits::StoresSkillDamage stores up and gives back.
    struct StoredDamage {
        int released = 0;  // from the caster's store
        int absorbed = 0;  // into the target's
    } valueMap{};

    EffectNotes notes{};

    // Named numbers; only those in attrNames can be set
    std::set<std::string> attrNames{};
    std::map<std::string, int> attrValues{};
    void setActionAttribute(const std::string& key, int value);
    int getActionAttributeValue(const std::string& key) const;
    void clearActionData();

    /// Who takes the change: the guard, or else the unit itself.
    HistoryActor* taker() const { return guardUnit ? guardUnit : actor; }
    /// Whether the unit shares what it loses with whom it has summoned; a guard keeps it to himself.
    bool sharesLosses() const;
    /// How many bear a loss of HP, in equal parts.
    int bearers() const;
    /// What the taker itself gains or loses. The remainder of a shared loss is dropped.
    int takersHpChange() const { return hpChange < 0 ? hpChange / bearers() : hpChange; }
};

/// A plain attack, a skill, the use of an item or a mere move.
class ActionGain {
public:
    static constexpr int kNone = -1;

    int moveIndex = 0;  // entry of the move list that it acts from; kNone when the computer found nothing
    int fromX = 0, fromY = 0;
    int targetX = 0, targetY = 0;
    SkillAttr* skill = nullptr;
    const GoodsItem* goods = nullptr;
    std::vector<ActionSingleGain> targets{};

    // Predicted totals; damage counts positive
    int killCount = 0;
    int mainHurt = 0;  // of the first target
    int totalHurt = 0;
    int terrainScore = 0;  // how well the cell suits a unit that only moves
    bool canCounter = false;

    // The acting unit's own part
    int actorHpChange = 0, actorMpChange = 0;
    int actorHpDrain = 0;  // the share of actorHpChange that is drained from the targets
    int actorHpLoss = 0, actorMpCost = 0;
    int chargeCells = 0;  // length of the line that a run-up gives its blow

    // How it is played
    bool deadlyBlow = false;
    bool followUpMark = false;
    bool isCounterAttack = false;  // played without its opening
    int playbackKills = 0;         // made while it played

    /// The units chosen so far for an exchange of places.
    static std::set<int> msSwapActorId;

    bool isPlain() const { return !skill && !goods; }
    /// The unit of the first entry; null when there is none.
    HistoryActor* firstUnit() const { return targets.empty() ? nullptr : targets.front().actor; }
    /// The entry that takes a unit's last HP, after what earlier ones leave it; null when it lives on. Only
    /// true until the changes are applied.
    const ActionSingleGain* fatalEntryOf(const HistoryActor& unit) const;
    /// Whether whoever takes an entry of this action falls by it. Nobody falls twice, or when already lying.
    bool fells(const ActionSingleGain& entry) const {
        return !entry.hitsFallen && fatalEntryOf(*entry.taker()) == &entry;
    }
    /// Makes it like new, but keeps the room of its entries.
    void reset();
};

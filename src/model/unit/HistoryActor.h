// One hero or battle unit: its values, what it wears and knows, and its part in a battle.
#pragma once
#include <algorithm>
#include <array>
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "base/DPoint.h"
#include "data/rows/RowTables.h"
#include "model/goods/HistoryGoods.h"
#include "model/unit/Abilities.h"
#include "model/unit/BattleState.h"
#include "model/unit/BuffDisplay.h"
#include "model/unit/HeroTypes.h"
#include "model/unit/RangeEffects.h"
#include "model/unit/TraitValues.h"

struct ActorAttr;
struct JobAttr;
struct JobClass;
struct Seid;
class ActionGain;
class SkillAttr;
namespace engine {
class Node;
}  // namespace engine

/// What a unit's figure wears, by FashionSlot; all 0 without a fashion.
using FashionSlots = std::array<int, 5>;
enum FashionSlot {
    kFashionOn,
    kFashionGender,
    kFashionBody,
    kFashionWeaponFigure,  // always kWeaponFigure
    kFashionWeapon
};
inline constexpr int kWeaponFigure = 100;  // the picture set of weapons

/// Ids of units and heroes count from 0 here; tables and the server count heroes from 1.
class HistoryActor : public BattlePlace, public BattleState, public TraitValues {
public:
    using RangeEffect = ::RangeEffect;
    using UnitList = std::vector<HistoryActor*>;
    using Offsets = std::vector<DPoint>;  // cells relative to a unit, in the order in which they were added
    using StateRangeEffects = std::array<int, 6>;  // sums for the states of TraitTarget

    static constexpr int kSlots = 6;  // weapon, armour, accessory, fashion, weapon skin, full fashion
    static constexpr int kEquipmentSlots = 3;
    /// The goods type that each slot takes.
    static constexpr std::array<int, kSlots> slotKindMasks = {1, 2, 4, 64, 128, 144};
    /// kSlots for a type that no slot takes.
    static constexpr size_t slotOfKind(int goodsType) {
        return static_cast<size_t>(std::ranges::find(slotKindMasks, goodsType) - slotKindMasks.begin());
    }

    HistoryActor() = default;
    /// Copies are deep and share nothing. Only the display over the unit stays behind.
    HistoryActor(const HistoryActor&) = default;
    HistoryActor(HistoryActor&&) = default;
    HistoryActor& operator=(const HistoryActor&) = default;
    HistoryActor& operator=(HistoryActor&&) = default;

    // --- Who it is
    uint16_t actorId = 0;
    int faceId = 0;
    int experience = 0;
    uint16_t quality = 0;
    int savedQuality = 0;  // the real quality while a war caps it, 0 none
    int16_t grade = 0;     // also the colour of the portrait's border
    int16_t initialJobId = 0;
    int jobLock = 0;  // not 0: scripts and joining leave the job alone
    int soulBox = 0;
    int heroType = HeroTypes::Single;
    int partnerIndex = -1;  // the other unit of the pair
    int towerHeroId = 0;    // hero id that a tower unit stands for, 0 none
    int summonerId = -1;
    IntMap summonSlots;         // order → hero that it summons, or kSpecialSummon
    std::set<int> summonedIds;  // the same heroes without the special one
    int16_t assist = 0;         // on the enemy's list, but no enemy
    int16_t joinedSide = 0;     // 1 moved to the own list, 2 to the friendly one
    int16_t takenOver = 0;
    int scriptMark = 0;  // property 19 of the script's value commands

    // --- How it looks
    int16_t unitImageId = 0;  // 100 and below: shared soldier pictures; 400 and above: one per promotion
    int imageGrade = -1;      // fixed colour variant 1 to 7, −1 by side
    int bust_style = 0;
    FashionSlots fashionSlots{};     // shown
    FashionSlots ownFashionSlots{};  // the hero's own
    BuffDisplay buffDisplay;

    // --- What it wears and has used
    std::array<HistoryGoods, kSlots> equipSlots;
    IntMap addAbilityGoods;    // ability-raising goods → times used
    int assignedAutoItem = 0;  // goods id + 1 of an item it uses by itself

    // --- Where its traits come from, next to equipment and job
    IntMap heroSeids;      // position → trait id; enchanting rewrites entries
    IntMap battleSeids;    // for this battle
    IntMap externalSeids;  // of table equipment
    IntMap scriptSeids;
    std::vector<int16_t> extraSeids;         // added in battle; the first 0 ends the list
    std::vector<int16_t> doubleSeidIds;      // rows of the hero combinations it belongs to
    IntMap enchantSeids;                     // enchant level → trait id
    IntMap enchantAbilityAdds;               // by EnchantAbility
    IntMap cityWarArmyLevels;                // army type → level, for defenders of a stronghold
    std::array<int, 5> matchedEquipBonus{};  // what its MatchedEquipment has added, by Ability

    // --- Growth
    bool isPlain = false;    // neither the player's nor strengthened: grows by one level less
    int levelsBorrowed = 0;  // borne, but not grown by: another hero's image bears its war's level
    std::array<int, Ability::Count> grown{};   // what growth has given; scenes write on top of it
    IntMap practiceGrowth;                     // ability → tenths per level
    std::array<int, 5> strengthBaseAdded{};    // by StrengthAbility: strengthening that the BASE_ keys hold
    IntMap eliteSettings;                      // 0 mode, 1 to 7 values by EliteAbility + 1 (the boss map)
    IntMap eliteFlatBonus, elitePercentBonus;  // by EliteAbility

    // --- Skills, by skill id
    IntMap selfSkillLevels;  // learned
    IntMap curSkillLevels;   // that count in battle
    std::map<int, CopySkill> copiedSkills;
    bool tableSkills = false;  // the learned levels come from table equipment and end with the battle
    IntMap skillLastRound;     // skill index → round of the last cast
    IntMap skillUses;          // skill index → casts in this battle
    IntMap skillHits;          // skill index → times that it was hit by the skill in this battle
    IntMap skillUseStates;     // skill index → SkillUse; of skills that are a Frenzy
    int kind134Casts = 0;

    // --- Of this battle, and never a partner's
    IntMap seidCounters;   // trait type → count
    int cleanseCount = 0;  // harmful states that cleansing ended
    int concealStage = 0;  // 1 has killed, 2 hidden until it moves
    RangeEffects rangeEffects;

    // --- Record and attributes (HistoryActor.cpp)
    /// Makes it the hero of a row, fresh from the tables. A row that isn't there changes nothing.
    void init(int heroIndex);
    /// "BASE_HP" carries the bonuses of buffs and traits.
    int getActorIdAttributeValue(AttributeKey key) const {
        return key == kAbilityKeys[Ability::Hp].base ? baseHp() : attributes_.get(key);
    }
    void setActorIdAttribute(AttributeKey key, int value, bool add = false) {
        add ? attributes_.add(key, value) : attributes_.set(key, value);
    }
    /// Clears everything that equipment and traits give.
    void clearGoodEffect();
    void initSummonerData();
    /// The row of its hero, job and job class; null when the tables lack it.
    const ActorAttr* heroRow() const;
    const JobAttr* jobRow() const;
    const JobClass* jobClassRow() const;
    /// The job class, 0 when the job belongs to none.
    int GetActorOccuType() const;
    int GetActorInitialJob() const;
    /// Shows the picture that its job shares, unless the unit has one of its own.
    void takeJobPicture();
    int getActorJobType() const;
    /// 2 for jobs that strike with intelligence, else 1.
    int getOccuPowerType() const;

    int getHeroType() const { return heroType; }
    void setHeroType(int type) { heroType = type; }
    int GetSoulBox() const { return soulBox; }
    void SetSoulBox(int value) { soulBox = value; }
    bool getIsCopySkill() const { return isCopySkill_; }
    void setIsCopySkill(bool copied) { isCopySkill_ = copied; }
    bool getHadEnergy() const { return hadEnergy_; }
    void setHadEnergy(bool energy) { hadEnergy_ = energy; }
    bool getRaiseShield() const { return raiseShield_; }
    void setRaiseShield(bool shield) { raiseShield_ = shield; }

    // --- Building (HistoryActorBuild.cpp). Who changes its level, equipment, traits or bonuses calls one of
    // these afterwards; doing it again changes nothing.
    /// Derives all values and traits anew and refills HP and MP. In a battle, who has 0 HP keeps 0.
    void UpdataGoodEffect();
    /// The same, but HP and MP that were lost stay lost.
    void updateKeepingLosses();
    /// The same for a unit that starts anew, without what scenes have written into its abilities.
    void InitAbility();
    /// Adds elite bonuses, flat with kind 2 and in percent with kind 1. HP and MP lost stay lost.
    void addBaseAbility(const IntMap& bonuses, int kind);
    void InitAbilityForRevive();
    /// Takes back what scenes have written into its abilities, and into its HP and MP unless told otherwise.
    void dropWrittenAbilities(bool withPools = true);
    /// Lets abilities stand that were written together with what they grow from.
    void keepWrittenAbilities();

    // --- Growth (HistoryActorGrowth.cpp); ability is an Ability
    /// Growth per level.
    float getGrownValue(int ability, bool withExtras) const;
    float getPracGrown(int ability) const;
    int GetExtraGrow(int ability) const { return valueAt(extraGrowth, ability); }
    int GetGrownAbility(int level, int ability) const;
    /// Base plus equipment; BaseMp is the capacity of an energy bar.
    int getTotalAbility(int ability) const;
    void addExtraGrowEffect(int growthKind, int tenths);
    void setPracGrown(int ability, float value, bool add);
    void CopyActorPracGrown(const HistoryActor* other);
    /// Sets the value, or changes it by `delta` when `value` is negative.
    void SetExtraGrow(int ability, int value, int delta);

    // --- Traits (HistoryActorTraits.cpp)
    /// Gives the unit a trait; with `fromStrengthen` the id is a row of the strengthening properties.
    void AddSpecialEffect(int traitId, int level, bool fromStrengthen);
    /// Gives it a trait that needn't be in the table.
    void gainTrait(const Seid& trait, int level);
    /// Merges a trait into `specials` by the rule of its type.
    void addSpecialEffect(int traitId);
    /// Whether it has a trait of the type. Season wars ban some for own units.
    bool isHadSpecial(int type) const;
    /// The first parameter, 0 without the trait.
    int getSpecialInt(int type) const { return getSpecialMap(type)[0]; }
    /// All parameters, empty without the trait. Valid until the unit's traits change.
    const TraitParams& getSpecialMap(int type) const;
    bool GetSeidIsOpen(int traitId) const;
    /// Position → trait id that the hero itself brings.
    IntMap getDicHeroSeid(bool onlyHero) const;
    const std::map<int, std::map<int, int>>& getExclusiveGemEffect() const { return exclusiveGemEffects; }

    // --- Equipment (HistoryActorEquipment.cpp, …Suits.cpp)
    /// Takes everything off.
    void SetNullGood();
    void setAddAbilityGoods(const IntMap& counts) { addAbilityGoods = counts; }
    void setAddAbilityGoods(int goodsId, int count) { addAbilityGoods[goodsId] = count; }
    /// Whether it may wear an item, or without one an item of a category.
    bool isEquipEnable(const HistoryGoods* goods, int itemType) const;
    /// Puts the item into the slot that takes its type; without one it is lost.
    void wear(const HistoryGoods& item);
    /// Fills weapon and armour with the first plain items that the job may wear.
    void SetDefaultGood(int kindMask, bool keepOwn);
    /// The same, and takes off all that isn't weapon or armour.
    void wearPlainItems();

    /// The gem suit that a set of stones forms, 0 none.
    int getFmStoneIndex(const IntMap& stones) const;
    int getFmStoneIndex(int stone) const { return getFmStoneIndex(IntMap{{0, stone}}); }
    /// Suits that the slots from `fromSlot` up to `toSlot` − 1 complete: suit id → 1.
    IntMap getSuitData(int fromSlot, int toSlot) const;
    IntMap getEquipSuitData() const { return getSuitData(0, kEquipmentSlots); }
    int getFashionSuitData() const;
    IntMap getSeidBySuitId(int suitId) const;

    // --- Skills (HistoryActorSkills.cpp)
    /// Derives the current levels; a cap above 0 limits them to what a hero of that level has.
    void UpdateSkills(int maxLevel);
    bool CurSkillLevelIsNull(int skillId) const;
    bool SelfSkillLevelIsNull(int skillId) const { return !selfSkillLevels.contains(skillId); }
    int GetSelfSkillLevel(int skillId) const { return valueAt(selfSkillLevels, skillId); }
    int GetCurSkillLevel(int skillId) const;
    /// These set the level, or change it by `delta` when `level` is negative.
    void SetCurSkillLevel(int skillId, int level, int delta);
    void SetSelfSkillLevel(int skillId, int level, int delta);
    const IntMap& GetAllSelfSkillLevel() const { return selfSkillLevels; }
    void ClearSelfSkillLevel() { selfSkillLevels.clear(); }
    std::set<int> GetCurSkillLvList() const;
    /// Copies skills from the other side and sets up the guard and matched equipment, as its traits say.
    void initCopySkill();
    void updateCopySkill(int skillId);
    /// The skills that Traits::PeriodicOwnSkills may cast.
    static const std::set<int>& getType860Skill();

    // --- Buffs and states (HistoryActorBuffs.cpp, …BuffDisplay.cpp)
    /// Below 0 puts a buff on. Above 0 ends a harmful one and puts a beneficial one on. With `pair` it is
    /// put on above 0 and ends below, and an ability goes up or down by one step.
    void updateActorBuff(int buffId, int change, bool pair, const ActionGain* gain = nullptr,
                         HistoryActor* caster = nullptr);
    /// Ends a buff, whether it harms or helps.
    void takeOff(int buffId);
    /// Ends the harmful states that cleansing reaches; answers how many.
    int endHarmfulStates();
    /// Brings the flag of a buff in line with its record.
    void updateActorState(int buffId);
    bool isBuff(int buffId) const;
    /// Whether another unit is under a disabling state.
    bool hadBuff(const HistoryActor* unit) const;
    /// Ends every buff and forgets it.
    void clearActorBuff();
    /// Ends every buff; the records stay.
    void clearAllActorBuff();
    void ReSetCurHp();
    /// Makes it ready for a new battle.
    void recoverState();
    void clearMirrorData();
    void delete_controlled_by_enemy();
    void updateBuffDisplay(engine::Node* layer);
    void updateBuffPosition(bool visible);

    // --- Auras (HistoryActorAuras.cpp)
    RangeEffects::List* getRangeEffectListByType(int type, bool allies) {
        return rangeEffects.find(type, allies);
    }
    int getTotalRangeEffectByList(const RangeEffects::List& list, int x, int y) const;
    /// What its auras of a type give a unit on a cell.
    int getTotalRangeEffect(int type, bool allies, int x, int y) const;
    void accumulateTotalStateRangeEffects(StateRangeEffects* totals, bool allies, int x, int y) const;
    /// The strongest aura of a type that the other side exerts on this unit, at least 0.
    int getEnemyRangeEffect(int type, bool allies) const;
    int GetRangeBuffEffect(int type, bool sameSide, bool sum) const;
    int getRangeBuffActorId(int type, bool sameSide) const;
    /// 0 → hero id of the first unit whose aura reaches it, 1 → what it gives.
    IntMap getRangeBuffActorAndNum(int type, bool sameSide) const;
    int addRealAbility(int type, int value) const;
    int GetRange965FiveAbilityEffect(int ability, int value) const;

    // --- Effective abilities (HistoryActorAbilities.cpp)
    /// The ability as battles and screens see it. (−1, −1) tests combinations from its own cell.
    int getRealAbility(int ability, bool withBuffs, int testX, int testY, bool allowPartner);
    int getBasicsMAXAbility();
    int getMinAbilityId();
    int getMaxAbilityId();
    float getFiveAbilityBuffEffect(int level, int buffId) const;
    float getFiveAbilityTypeBuffEffect(int level, int buffId) const;
    /// The value of its first complete hero combination of a kind, or the partner's hero id; −1 none.
    int GetDoubleSeid(int kind, bool returnPartner, int testX, int testY) const;

    // --- Movement (HistoryActorMoves.cpp)
    /// The cost of entering a cell, 0 when it can't. Units on it don't count.
    int MapisMoveable(int x, int y) const;
    bool HasEnemyAside(int x, int y) const;
    /// Movement points with mode 1, else only what its speed state changes.
    int GetActorSpeed(int mode) const;
    int getMoveSpeedUsed(int x, int y, int cellState) const;
    /// Puts the path between two cells into the shared move list. Answers its cost, 65535 without one.
    int GenerateDefaultMove(int fromX, int fromY, int toX, int toY, int ignoreTerrain) const;
    bool inArea(int x1, int y1, int x2, int y2) const;
    /// Whether a blow from a cell pushes it one cell back, here or standing on (atX, atY).
    bool needAssault(int fromX, int fromY, const HistoryActor* pusher) const;
    bool needAssault(int fromX, int fromY, int atX, int atY, const HistoryActor* pusher) const;
    /// Where it falls back to from another unit; the outputs stay when it can't.
    void needAssault(const HistoryActor* other, int& outX, int& outY) const;
    bool CanDrag(int toX, int toY, const HistoryActor* dragger, bool skipResistance) const;
    bool isCrossEnable(int fromX, int fromY, const HistoryActor* jumper, int& outX, int& outY) const;
    /// How far it charges along a line, negative toward smaller numbers.
    int getHitbackStep(int fromX, int fromY, int toX, int toY) const;
    int getDistance(const HistoryActor* other) const;

    // --- Terrain and facing (HistoryActorMoves.cpp)
    int getLandAbilityGain(int terrain) const;
    int getActionDirect(int x, int y) const;
    bool isBackAttack(const HistoryActor* target) const;
    int getAttackedType(const HistoryActor* attacker) const;

    // --- Areas and neighbours (HistoryActorAreas.cpp)
    Offsets getAttackAreaPoint(int moveIndex);
    /// The same into a list that keeps its room.
    void getAttackAreaPoint(int moveIndex, Offsets& cells);
    bool isAttackArea(int x, int y, bool anyCell);
    bool inAttackArea_PK(int x, int y);
    bool isSkillBackEnable(int x, int y, const SkillAttr* skill);
    Offsets getGoodsUsedPoint() const;
    Offsets getGoodsEffectPoint() const;
    int RangeOfNumbers() const;
    /// Whether no unit of its side stands around it, or within a row of the range table counted from 1.
    bool SeparateState(int rangeId) const;
    bool isSameCamp(const HistoryActor* other) const {
        return (side == Sides::Enemy) == (other->side == Sides::Enemy);
    }

    /// Opponents, or allies, inside a range row placed around this unit.
    UnitList getAroundActor(bool allies, int row) const;
    UnitList getAroundActor(int row) const { return getAroundActor(false, row); }
    /// Those in whose own range this unit stands; a Bodyguard may have a row of its own.
    UnitList getAroundActor(int row, bool allies, bool ownAreas) const;
    /// The same, where those who feed on deaths may have one.
    UnitList getAroundActor2(int row, bool allies) const;
    /// Units of any side on the eight cells around.
    UnitList getAroundActor() const;
    // The two orders of arguments are easily mixed up.
    UnitList getAroundActor(int, bool) const = delete;
    UnitList getAroundActor(int, int) const = delete;
    UnitList getAroundActor(bool, bool) const = delete;
    UnitList getAroundActor(bool) const = delete;
    UnitList getAroundActor2(bool, int) const = delete;
    UnitList getAroundActor2(int, int) const = delete;
    HistoryActor* getActorByType(int kind) const;
    HistoryActor* RangeOfEnemy(int excludeId) const;
    HistoryActor* RangeOfHPMinEnemy(int excludeId);

    // --- Rounds, partners and concealment (HistoryActorRounds.cpp)
    void updateRoundState();
    void updata774SeidEffect();
    /// Whether traits and states conceal it from the side that acts.
    bool get775SeidEffect() const;
    bool getShadowBrakeInvisible() const;
    /// Whether a state keeps it from acting.
    bool isHeld() const;
    bool isActive() const;
    bool isDispatchEnable() const;
    /// The hero whom the player chose: of a pair the main one, whoever of the two stands on the field.
    int deployedId() const { return heroType == HeroTypes::Mirror ? partnerIndex : actorId; }
    /// The partner, ready to take this unit's place with the same share of HP and MP.
    HistoryActor* getPartnerActor();
    /// Takes over another unit's battle; its display moves along.
    void copyBattleData(HistoryActor* from);

    // --- Appearance (HistoryActorLook.cpp); texts are empty when there is no picture
    std::string getActorSImgPath(const char* action, int variant) const;
    std::string getAnimationPlayId(int skill, int kind, bool& mirrored) const;
    std::string getFacePath() const;
    std::string getBigFacePath() const;
    int getFashionFaceId() const;
    bool isLeadActor() const;
    int GetActorJobImgId() const;

private:
    void recordTrait(const Seid& trait);
    int baseHp() const;
    bool changeBuff(int buffId, int change, bool pair, const ActionGain* gain, HistoryActor* caster);
    void copyOpponentSkills();
    void raiseGuard();
    void takeBackMatchedBonus();

    AttributeStore attributes_;
    bool isCopySkill_ = false;
    bool hadEnergy_ = false;
    bool raiseShield_ = false;
};

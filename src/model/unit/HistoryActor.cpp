/*
 * Sets a unit up from its row in the hero table and answers questions about its job, base HP and
 * disabling states. init runs the steps in a fixed order: it drops buffs and battle state, clears
 * bonuses, then takes the row's numbers, look and traits, and last settles its pair and summons.
 * The job questions all start from the attribute ACTOR_JOBID, so they hold only once that is
 * written. Pair and summon links tie units together by hero id, through history->heroes.
 */
#include "model/unit/HistoryActor.h"

#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/unit/KnownHeroes.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"

namespace {

constexpr int kSummoner = 14;  // the only hero with summon skills
constexpr int kMainOfPair = 26, kMirrorOfPair = 27;

/// The hero table holds the five abilities doubled.
int halved(int16_t stored) {
    // The cast reads the stored bits as unsigned, so a stored −2 counts as 65534 and gives 32767.
    // An odd number loses its half: 181 gives 90.
    return static_cast<uint16_t>(stored) / 2;
}

void takeRowAttributes(HistoryActor& unit, const ActorAttr& row) {
    const struct {
        AttributeKey key;
        int value;
    } values[] = {
        {"ACTOR_JOBID", row.jobId},
        {"BASE_POWER", halved(row.power)},
        {"BASE_DEFENCE", halved(row.defence)},
        {"BASE_INTELLEGENCE", halved(row.intelligence)},
        {"BASE_EXPLOSION", halved(row.explosion)},
        {"BASE_FORTUNE", halved(row.fortune)},
        {"BASE_HP", row.hp},
        {"BASE_MP", row.mp},
        {"CUR_POWER", 0},
        {"CUR_DEFENCE", 0},
        {"CUR_INTELLEGENCE", 0},
        {"CUR_EXPLOSION", 0},
        {"CUR_FORTUNE", 0},
        {"CUR_HP", row.hp},
        {"CUR_MP", row.mp},
        {"ACTOR_LEVEL", row.level},
        {"ACTOR_ENCHANT", 0},
        {"ACTOR_CUR_ENERGY", 0},
        {"ACTOR_ONLY_MOVE", 0},
    };
    for (const auto& [key, value] : values) unit.setActorIdAttribute(key, value);
    // Must follow the loop, because jobRow looks up the ACTOR_JOBID that was just written. Without
    // a job the speed is 0.
    const JobAttr* job = unit.jobRow();
    unit.setActorIdAttribute("BASE_SPEED", job ? job->spe : 0);
}

/// A row without a picture takes that of its job, and keeps it.
void takeRowLook(HistoryActor& unit, ActorAttr& row) {
    const JobAttr* job = unit.jobRow();
    if (row.imageId == 0 && job) row.imageId = job->imageId;
    unit.faceId = row.faceId;
    unit.unitImageId = row.imageId;
    unit.imageGrade = -1;
    unit.bust_style = 0;
    unit.fashionSlots = {};
    // This table is keyed by hero id + 1, so hero 0 has row 1. Clothes and weapon must both be
    // set, else the slots stay empty.
    if (const NetHeroNoDress* dress = qmData->net_hero_no_dress.row(unit.actorId + 1);
        dress && dress->fashion1 >= 1 && dress->fashion2 >= 1) {
        // A dress that names no gender takes that of the hero table.
        const int gender = dress->gender < 1 ? row.gender : dress->gender;
        unit.fashionSlots = {1, gender, dress->fashion1, kWeaponFigure, dress->fashion2};
    }
    unit.ownFashionSlots = unit.fashionSlots;
}

/// The traits, growth and skills that it has come by, what it has eaten, and what its skills remember.
void forgetGains(HistoryActor& unit) {
    // A unit can be set up again, so a map left out of this list would carry its entries over into
    // the new start.
    for (IntMap* map : {&unit.battleSeids, &unit.externalSeids, &unit.scriptSeids, &unit.enchantSeids,
                        &unit.enchantAbilityAdds, &unit.cityWarArmyLevels, &unit.practiceGrowth,
                        &unit.eliteSettings, &unit.selfSkillLevels, &unit.curSkillLevels, &unit.seidCounters,
                        &unit.skillLastRound, &unit.skillUses, &unit.skillUseStates, &unit.addAbilityGoods})
        map->clear();
    unit.extraSeids.clear();
    unit.doubleSeidIds.clear();
    unit.strengthBaseAdded = {};
    unit.isPlain = false;
    unit.levelsBorrowed = 0;
    unit.grown = {};
    unit.tableSkills = false;
    unit.cleanseCount = unit.concealStage = unit.kind134Casts = 0;
}

}  // namespace

const ActorAttr* HistoryActor::heroRow() const {
    return qmData->dic_hero.row(actorId);
}

const JobAttr* HistoryActor::jobRow() const {
    return qmData->dic_job.row(getActorIdAttributeValue("ACTOR_JOBID"));
}

const JobClass* HistoryActor::jobClassRow() const {
    return qmData->dic_job_class.row(GetActorOccuType());
}

int HistoryActor::GetActorOccuType() const {
    const int job = getActorIdAttributeValue("ACTOR_JOBID");
    // A class covers firstJob up to but not including firstJob + jobCount: with 4 and 3 these are
    // jobs 4, 5 and 6.
    const auto found = std::ranges::find_if(qmData->dic_job_class, [job](const JobClass& row) {
        return job >= row.firstJob && job < row.firstJob + row.jobCount;
    });
    // A job outside every range gives 0, the same as the first class, so callers can't tell the
    // two apart.
    return found == qmData->dic_job_class.end() ? 0 : static_cast<int>(found - qmData->dic_job_class.begin());
}

int HistoryActor::GetActorInitialJob() const {
    const JobClass* row = jobClassRow();
    return row ? row->firstJob : 0;
}

void HistoryActor::takeJobPicture() {
    constexpr int kOwnPictures = 400;
    // Pictures from 400 on belong to soldiers and stay as they are: 399 is replaced by the job's,
    // 400 is not.
    if (const JobAttr* job = jobRow(); job && unitImageId < kOwnPictures) unitImageId = job->imageId;
}

int HistoryActor::getActorJobType() const {
    const JobClass* row = jobClassRow();
    return row ? row->jobType : 0;
}

int HistoryActor::getOccuPowerType() const {
    switch (getActorIdAttributeValue("ACTOR_JOBID")) {
        case 1:
        case 2:
        case 9:
        case 11:
        case 48:
        case 49:
            return 2;
        case 10:
            // The only job whose answer depends on equipment: 2 while the first slot holds an
            // item, else 1.
            return equipSlots[0].isGoods() ? 2 : 1;
        default:
            return 1;
    }
}

int HistoryActor::baseHp() const {
    int value = attributes_.get("BASE_HP");
    // The percentage applies to BASE_HP alone, before anything is added: 1000 at 50 percent with
    // 200 added gives 700, not 600. The product is taken in 64 bits so that it can't overflow. A
    // percentage below 1 counts as not set.
    if (buffFlags[States::Withered] && hpPercent >= 1) value = saturated(int64_t{value} * hpPercent / 100);
    if (buffFlags[States::Fortified]) {
        // The mirror unit fetches the amount once and keeps it. While the partner's is still 0, it
        // asks again at the next call.
        if (actorId == kMirrorOfPair && hpAdded == 0)
            if (const HistoryActor* partner = history->heroes.find(partnerIndex)) hpAdded = partner->hpAdded;
        value = wrappingAdd(value, hpAdded);
    }
    if (bonusHp902 > 0 && isHadSpecial(Traits::FeedsOnDeaths)) value = wrappingAdd(value, bonusHp902);
    return value;
}

void HistoryActor::init(int heroIndex) {
    ActorAttr* row = qmData->dic_hero.row(heroIndex);
    // An unknown index leaves the unit untouched.
    if (!row) return;

    // Has to come before the reset below, which wipes the buffs and the unit ids needed to find
    // those others.
    clearActorBuff();  // other units may be linked with it through a buff
    static_cast<BattleState&>(*this) = {};
    side = Sides::None;
    aiMode = AiModes::Advance;
    hidden = 0;
    clearGoodEffect();
    rangeEffects.clear(Auras::Guard);

    // The look, the pair and the summons below all go by this id, so it is set before them.
    actorId = static_cast<uint16_t>(row->heroId);
    experience = 0;
    quality = static_cast<uint16_t>(row->quality);
    savedQuality = 0;
    grade = row->borderColor;
    soulBox = 0;
    towerHeroId = 0;
    assist = joinedSide = takenOver = 0;
    jobLock = scriptMark = 0;
    takeRowAttributes(*this, *row);
    // Reads the job back from the attributes, so it must follow takeRowAttributes.
    initialJobId = static_cast<int16_t>(GetActorInitialJob());

    takeRowLook(*this, *row);
    equipSlots.fill({});
    assignedAutoItem = 0;
    forgetGains(*this);
    heroSeids = row->seid;
    // Comes after forgetGains, which zeroes all growth. HP and MP start from the row's values, the
    // other abilities from 0.
    grown[Ability::Hp] = row->hp;
    grown[Ability::Mp] = row->mp;

    heroType = actorId == kMainOfPair     ? HeroTypes::Main
               : actorId == kMirrorOfPair ? HeroTypes::Mirror
                                          : HeroTypes::Single;
    // Each of the pair points to the other: 26 to 27 and 27 to 26.
    partnerIndex = heroType == HeroTypes::Main     ? kMirrorOfPair
                   : heroType == HeroTypes::Mirror ? kMainOfPair
                                                   : -1;
    // A unit that a summoner has already claimed keeps that link, which initSummonerData would
    // reset to −1. Heroes can thus be set up in either order.
    if (summonerId < 0) initSummonerData();
}

void HistoryActor::clearGoodEffect() {
    static_cast<TraitValues&>(*this) = {};
    // Only the share from goods is zeroed; the BASE_ and CUR_ values stay.
    for (const AbilityKeys& keys : kAbilityKeys) attributes_.set(keys.goods, 0);
    attributes_.set("ACTOR_TWICE_ACTOIN", 0);
    hadEnergy_ = raiseShield_ = false;
    matchedEquipBonus = {};
    rangeEffects.clearRebuilt();
}

// Tests the unit passed in, not this one; it must not be null.
bool HistoryActor::hadBuff(const HistoryActor* unit) const {
    constexpr int kDisabling[] = {States::Stunned, States::Asleep,   States::Silenced,
                                  States::Exposed, States::Confused, States::Rooted,
                                  States::Burning, States::Poisoned, States::Petrified};
    return std::ranges::any_of(kDisabling, [unit](int buff) { return unit->buffFlags[buff] != 0; });
}

void HistoryActor::initSummonerData() {
    summonSlots.clear();
    summonedIds.clear();
    summonerId = -1;
    // For all other heroes this ends with empty lists, which also clears what an earlier hero in
    // this unit had left.
    const ActorAttr* hero = actorId == kSummoner ? heroRow() : nullptr;
    const NetHeroSkill* skills = hero ? qmData->net_hero_skill.row(hero->skill) : nullptr;
    if (!skills) return;
    for (const auto& [skillId, level] : skills->unlockLevels) {
        // Skill ids count from 1 and rows from 0: skill 12 is row 11.
        const SkillAttr* skill = qmData->dic_skill.row(skillId - 1);
        if (!skill || skill->seid != SkillKinds::Summon) continue;
        // A summon skill keeps the hero's index + 1 in its power: 31 summons hero 30.
        const int summoned = skill->power - 1;
        if (!qmData->dic_hero.row(summoned)) continue;
        // Slots are numbered without gaps, since skipped skills take none: the first valid summon
        // gets 0, the next 1.
        summonSlots[static_cast<int>(summonSlots.size())] = summoned;
        // The special summon has a slot like the others but is left out of the ids.
        if (summoned != kSpecialSummon) summonedIds.insert(summoned);
        // A unit that named itself would draw its growth from itself without end.
        if (HistoryActor* unit = summoned == actorId ? nullptr : history->heroes.find(summoned))
            unit->summonerId = kSummoner;
    }
}

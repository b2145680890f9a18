// Abilities that follow from level, growth, practice and elite bonuses.
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"

namespace {

constexpr int kFixedFirst = 479, kFixedLast = 498;  // units that the battle's bonuses leave alone

/// What each elite bonus raises, by EliteAbility.
constexpr AttributeKey kEliteTargets[] = {"BASE_HP",          "BASE_MP",       "CUR_POWER",  "CUR_DEFENCE",
                                          "CUR_INTELLEGENCE", "CUR_EXPLOSION", "CUR_FORTUNE"};

float growthRate(const GrownAbilityInfo& row, int ability) {
    switch (ability) {
        case Ability::Power:
            return row.atk;
        case Ability::Intelligence:
            return row.ints;
        case Ability::Defence:
            return row.def;
        case Ability::Explosion:
            return row.burst;
        case Ability::Fortune:
            return row.fortune;
        case Ability::Hp:
            return row.hpUp;
        case Ability::Mp:
            return row.mpUp;
        default:
            return 0;
    }
}

float fromTenths(int tenths) {
    return static_cast<float>(tenths) / 10.0f;
}

}  // namespace

float HistoryActor::getPracGrown(int ability) const {
    return fromTenths(valueAt(practiceGrowth, ability));
}

float HistoryActor::getGrownValue(int ability, bool withExtras) const {
    const ActorAttr* hero = heroRow();
    const GrownAbilityInfo* growth = hero ? qmData->net_hero_grown.row(hero->qid, quality) : nullptr;
    float rate = growth ? growthRate(*growth, ability) : 0;
    if (withExtras && ability != Ability::Hp && ability != Ability::Mp) {
        const HistoryActor* summoner = summonerId == actorId ? nullptr : history->heroes.find(summonerId);
        if (summoner && summoner->isHadSpecial(834)) {
            const float share = static_cast<float>(summoner->getSpecialInt(834));
            return rate + summoner->getGrownValue(ability, true) * share / 100.0f;
        }
        rate += getPracGrown(ability);
    }
    return rate + fromTenths(GetExtraGrow(ability));
}

// Single precision throughout: doubles end a whole number one too low.
int HistoryActor::GetGrownAbility(int level, int ability) const {
    constexpr float kHpPerPractice = 500;
    const int grown = truncated(static_cast<float>(level) * getGrownValue(ability, true));
    if (ability != Ability::Hp) return grown;
    return truncated(static_cast<float>(grown) + getPracGrown(ability) * kHpPerPractice);
}

void HistoryActor::growAbility(int ability, int level) {
    if (ability < 0 || ability >= Ability::Count || ability == Ability::Speed) return;
    const AbilityKeys& keys = kAbilityKeys[static_cast<size_t>(ability)];
    const int grown = GetGrownAbility(level, ability);
    if (ability == Ability::Hp || ability == Ability::Mp) {
        const ActorAttr* hero = heroRow();
        const int start = !hero ? 0 : ability == Ability::Hp ? hero->hp : hero->mp;
        attributes_.set(keys.base, wrappingAdd(grown, start));
        attributes_.set(keys.current, getTotalAbility(ability));
    } else {
        attributes_.set(keys.current, wrappingAdd(grown, attributes_.get(keys.base)));
    }
}

void HistoryActor::InitoneBaseAbility(int ability) {
    growAbility(ability, getActorIdAttributeValue("ACTOR_LEVEL"));
}

void HistoryActor::InitFiveBaseAbility() {
    for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability) InitoneBaseAbility(ability);
}

void HistoryActor::InitHPAndMPAbility() {
    InitoneBaseAbility(Ability::Hp);
    InitoneBaseAbility(Ability::Mp);
}

void HistoryActor::InitFiveAllAbility() {
    InitHPAndMPAbility();
    InitFiveBaseAbility();
    AddElitePlus();
}

void HistoryActor::InitAbility() {
    const int level = getActorIdAttributeValue("ACTOR_LEVEL") - (side == 0 ? 0 : 1);
    for (int ability = 0; ability < Ability::Count; ++ability) growAbility(ability, level);
}

int HistoryActor::getTotalAbility(int ability) const {
    if (ability == Ability::BaseMp) return getActorIdAttributeValue("BASE_MP");
    if (ability < 0 || ability >= Ability::Count) return 0;
    const AbilityKeys& keys = kAbilityKeys[static_cast<size_t>(ability)];
    return wrappingAdd(getActorIdAttributeValue(keys.base), getActorIdAttributeValue(keys.goods));
}

// --- Elite bonuses

/// What the unit's own elite setting adds, in percent.
int HistoryActor::eliteSettingBonus(int eliteAbility) const {
    const int mode = valueAt(eliteSettings, 0);
    if (mode == 3 || mode == 4) return valueAt(eliteSettings, eliteAbility + 1);
    return eliteAbility == EliteAbility::Mp ? 0 : valueAt(eliteSettings, 1);
}

/// What the battle gives the unit, or all enemies without bonuses of their own; null when nothing.
const IntMap* HistoryActor::battleBonuses() const {
    if (side != 1 && side != 2) return nullptr;
    if (actorId >= kFixedFirst && actorId <= kFixedLast) return nullptr;
    const auto& bonuses = history->eliteBonus;
    auto found = bonuses.find(actorId + 1);
    if (found == bonuses.end() && side == 2) found = bonuses.find(0);
    return found == bonuses.end() ? nullptr : &found->second;
}

void HistoryActor::AddElitePlus() {
    const bool boosted = valueAt(eliteSettings, 0) != 0 || (side == 2 && !history->eliteBonus.empty());
    const IntMap* battle = boosted ? battleBonuses() : nullptr;
    for (int i = 0; i < EliteAbility::Count; ++i) {
        const int own = boosted ? eliteSettingBonus(i) : 0;
        const int fromBattle = battle ? valueAt(*battle, i + 1) : 0;
        appliedPercentBonus[i] = valueAt(elitePercentBonus, i) + own + fromBattle;
        appliedFlatBonus[i] = valueAt(eliteFlatBonus, i);
    }
    updateBaseAbility();
}

void HistoryActor::updateBaseAbility() {
    for (int i = 0; i < EliteAbility::Count; ++i) {
        const AttributeKey key = kEliteTargets[i];
        const int share = percentOf(getActorIdAttributeValue(key), valueAt(appliedPercentBonus, i));
        attributes_.add(key, wrappingAdd(valueAt(appliedFlatBonus, i), share));
    }
    attributes_.set("CUR_HP", getTotalAbility(Ability::Hp));
    attributes_.set("CUR_MP", getTotalAbility(Ability::Mp));
}

void HistoryActor::addBaseAbility(const IntMap& bonuses, int kind) {
    constexpr int kPercent = 1, kFlat = 2;
    if (kind == kPercent || kind == kFlat)
        for (int i = 0; i < EliteAbility::Count; ++i)
            (kind == kFlat ? eliteFlatBonus : elitePercentBonus)[i] += valueAt(bonuses, i);

    const int lostHp = getTotalAbility(Ability::Hp) - getActorIdAttributeValue("CUR_HP");
    const int lostMp = getTotalAbility(Ability::Mp) - getActorIdAttributeValue("CUR_MP");
    InitFiveAllAbility();
    attributes_.set("CUR_HP", getTotalAbility(Ability::Hp) - lostHp);
    attributes_.set("CUR_MP", getTotalAbility(Ability::Mp) - lostMp);
}

// --- Growth that a hero gains

void HistoryActor::addExtraGrowEffect(int growthKind, int tenths) {
    constexpr int kAbilities[] = {Ability::Hp,           Ability::Mp,      Ability::Power,
                                  Ability::Intelligence, Ability::Defence, Ability::Explosion,
                                  Ability::Fortune};
    if (growthKind >= GrowthKind::Hp && growthKind <= GrowthKind::Fortune)
        SetExtraGrow(kAbilities[growthKind - GrowthKind::Hp], -1, tenths);
}

void HistoryActor::SetExtraGrow(int ability, int value, int delta) {
    int& growth = extraGrowth[ability];
    growth = value >= 0 ? value : growth + delta;
}

void HistoryActor::setPracGrown(int ability, float value, bool add) {
    const int tenths = truncated(value * 10.0f);
    int& growth = practiceGrowth[ability];
    const int before = growth;
    growth = add ? growth + tenths : tenths;
    if (growth != before) InitoneBaseAbility(ability);
}

void HistoryActor::CopyActorPracGrown(const HistoryActor* other) {
    constexpr int kFirstSummoned = 900, kLastSummoned = 903;
    practiceGrowth = other->practiceGrowth;
    if (actorId >= kFirstSummoned && actorId <= kLastSummoned) practiceGrowth.erase(Ability::Hp);
}

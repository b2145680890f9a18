// Abilities that follow from level, growth, practice and elite bonuses.
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/unit/BuildSteps.h"
#include "model/unit/KnownHeroes.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace {

/// All abilities that grow, by EliteAbility.
constexpr int kGrowing[] = {Ability::Hp,           Ability::Mp,        Ability::Power,  Ability::Defence,
                            Ability::Intelligence, Ability::Explosion, Ability::Fortune};
// Ensures that no elite ability lacks an entry. The order isn't checked, yet it matters:
// growAbilities uses the position as the index of the bonuses.
static_assert(std::size(kGrowing) == EliteAbility::Count);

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

bool isPool(int ability) {
    return ability == Ability::Hp || ability == Ability::Mp;
}

/// Where the value stands that growth gives. HP and MP have no current value beside what is left of them.
AttributeKey grownKey(int ability) {
    const AbilityKeys& keys = kAbilityKeys[static_cast<size_t>(ability)];
    return isPool(ability) ? keys.base : keys.current;
}

int valueBeforeGrowth(const HistoryActor& unit, int ability) {
    // HP and MP can't start from their base attribute: growth is written to that very attribute
    // and would be counted again at each build. Their start comes from the hero's row.
    if (!isPool(ability))
        return unit.getActorIdAttributeValue(kAbilityKeys[static_cast<size_t>(ability)].base);
    const ActorAttr* hero = unit.heroRow();
    return !hero ? 0 : ability == Ability::Hp ? hero->hp : hero->mp;
}

/// What the unit's own elite setting adds, in percent.
int ofSetting(const HistoryActor& unit, int eliteAbility) {
    const int mode = valueAt(unit.eliteSettings, 0);
    // Entry 0 is the mode. Modes 3 and 4 have a percentage for each ability from entry 1 on; other
    // modes share entry 1 among all abilities except MP.
    if (mode == 3 || mode == 4) return valueAt(unit.eliteSettings, eliteAbility + 1);
    return eliteAbility == EliteAbility::Mp ? 0 : valueAt(unit.eliteSettings, 1);
}

/// What the battle gives the unit, or all enemies without bonuses of their own.
int ofBattle(const HistoryActor& unit, int eliteAbility) {
    if (unit.side != Sides::Friendly && unit.side != Sides::Enemy) return 0;
    if (kLineUpPlaces.contains(unit.actorId)) return 0;
    const auto& bonuses = history->eliteBonus;
    auto found = bonuses.find(unit.actorId + 1);
    // Key 0 holds the bonuses for enemies at large. An enemy with an entry of its own uses that
    // one alone; the two aren't added.
    if (found == bonuses.end() && unit.side == Sides::Enemy) found = bonuses.find(0);
    return found == bonuses.end() ? 0 : valueAt(found->second, eliteAbility + 1);
}

int bonusPercent(const HistoryActor& unit, int eliteAbility) {
    // A friendly unit gets its battle bonus only if its own setting has a mode, while an enemy
    // gets it whenever the battle has bonuses. elitePercentBonus counts in either case.
    const bool boosted =
        valueAt(unit.eliteSettings, 0) != 0 || (unit.side == Sides::Enemy && !history->eliteBonus.empty());
    return valueAt(unit.elitePercentBonus, eliteAbility) +
           (boosted ? ofSetting(unit, eliteAbility) + ofBattle(unit, eliteAbility) : 0);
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
        // A unit that is its own summoner is left out, or the call below would recurse without
        // end.
        const HistoryActor* summoner = summonerId == actorId ? nullptr : history->heroes.find(summonerId);
        if (summoner && summoner->isHadSpecial(Traits::SharedGrowth)) {
            const float share = static_cast<float>(summoner->getSpecialInt(Traits::SharedGrowth));
            // The summoner's share takes the place of practice and extra growth. With a rate of 2,
            // a summoner at 6 and a share of 50, the result is 2 + 6 * 50 / 100 = 5.
            return rate + summoner->getGrownValue(ability, true) * share / 100.0f;
        }
        rate += getPracGrown(ability);
    }
    return rate + fromTenths(GetExtraGrow(ability));
}

// Single precision throughout: doubles end a whole number one too low.
int HistoryActor::GetGrownAbility(int level, int ability) const {
    constexpr float kHpPerPractice = 500;
    const int byLevel = truncated(static_cast<float>(level) * getGrownValue(ability, true));
    if (ability != Ability::Hp) return byLevel;
    // Practice gives HP outright, independent of level. Level 20 at a rate of 7.5 makes 150, and a
    // practice value of 0.2 adds 0.2 * 500 = 100, so 250 in all.
    return truncated(static_cast<float>(byLevel) + getPracGrown(ability) * kHpPerPractice);
}

int HistoryActor::getTotalAbility(int ability) const {
    // Handled before the range check because BaseMp is read from a key of its own.
    if (ability == Ability::BaseMp) return getActorIdAttributeValue("BASE_MP");
    if (ability < 0 || ability >= Ability::Count) return 0;
    const AbilityKeys& keys = kAbilityKeys[static_cast<size_t>(ability)];
    return wrappingAdd(getActorIdAttributeValue(keys.base), getActorIdAttributeValue(keys.goods));
}

void growAbilities(HistoryActor& unit) {
    // Borrowed levels don't count for growth, and isPlain takes off one more: level 30 with 2
    // borrowed grows as 27 in a plain unit.
    const int level = levelOf(unit) - unit.levelsBorrowed - unit.isPlain;
    for (int elite = 0; elite < EliteAbility::Count; ++elite) {
        const int ability = kGrowing[elite];
        const int plain = wrappingAdd(unit.GetGrownAbility(level, ability), valueBeforeGrowth(unit, ability));
        // The percentage applies to the plain value, not to the flat bonus: 200 with 10 flat and
        // 15 percent gives 200 + 10 + 30 = 240.
        const int bonus =
            wrappingAdd(valueAt(unit.eliteFlatBonus, elite), percentOf(plain, bonusPercent(unit, elite)));
        const int value = wrappingAdd(plain, bonus);
        const int before = std::exchange(unit.grown[static_cast<size_t>(ability)], value);
        // Only the difference from the last growth is added, so what others have written to the
        // attribute stays. If growth gave 220 before and gives 240 now, the attribute rises by 20.
        unit.setActorIdAttribute(grownKey(ability), wrappingAdd(value, wrappingMul(before, -1)), true);
    }
}

// Puts the attributes back to what growth last gave, which removes whatever was written on top.
// The next growAbilities then lands exactly on its new value.
void HistoryActor::dropWrittenAbilities(bool withPools) {
    for (const int ability : kGrowing)
        if (withPools || !isPool(ability))
            setActorIdAttribute(grownKey(ability), grown[static_cast<size_t>(ability)]);
}

void HistoryActor::keepWrittenAbilities() {
    // growAbilities is run just to bring grown up to date; the attributes are put back as they
    // were. A later build then adds only what growth has changed since this call.
    const AttributeStore written = attributes_;
    growAbilities(*this);
    attributes_ = written;
}

// --- Growth that a hero gains

void HistoryActor::addExtraGrowEffect(int growthKind, int tenths) {
    // Follows the order of GrowthKind, which has Intelligence before Defence, unlike kGrowing.
    // Kinds outside the range are ignored.
    constexpr int kAbilities[] = {Ability::Hp,           Ability::Mp,      Ability::Power,
                                  Ability::Intelligence, Ability::Defence, Ability::Explosion,
                                  Ability::Fortune};
    if (growthKind >= GrowthKind::Hp && growthKind <= GrowthKind::Fortune)
        SetExtraGrow(kAbilities[growthKind - GrowthKind::Hp], -1, tenths);
}

void HistoryActor::SetExtraGrow(int ability, int value, int delta) {
    int& growth = extraGrowth[ability];
    // A negative value means that delta is to be added, as addExtraGrowEffect does with -1. The
    // new growth shows in the abilities only after the next growAbilities.
    growth = value >= 0 ? value : growth + delta;
}

void HistoryActor::setPracGrown(int ability, float value, bool add) {
    // Stored in whole tenths, and the remainder is cut off: 1.27 becomes 12.
    const int tenths = truncated(value * 10.0f);
    int& growth = practiceGrowth[ability];
    growth = add ? growth + tenths : tenths;
}

void HistoryActor::CopyActorPracGrown(const HistoryActor* other) {
    practiceGrowth = other->practiceGrowth;
    // Replaces all practice growth, then drops the HP part for machines, which would otherwise
    // gain HP from it in GetGrownAbility.
    if (kMachines.contains(actorId)) practiceGrowth.erase(Ability::Hp);
}

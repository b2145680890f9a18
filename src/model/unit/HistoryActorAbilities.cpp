// The abilities of a unit as battles and screens see them.
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/unit/Camps.h"
#include "model/unit/Neighbours.h"
#include "model/unit/States.h"
#include "model/unit/TraitGroups.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace {

/// What one reading of an ability goes by.
struct Reading {
    const HistoryActor& unit;
    int ability;
    bool inBattle, ownTurn;
    int hp, totalHp;

    // HP and the acting side are read once here, while ability values are fetched when asked for.
    // A reading made before the unit's values are refreshed would keep the old HP.
    Reading(const HistoryActor& actor, int wanted)
        : unit(actor),
          ability(wanted),
          inBattle(history->sceneMode == SceneModes::Battle),
          ownTurn(isOnActingSide(actor)),
          hp(currentHp(actor)),
          totalHp(::totalHp(actor)) {}

    bool isOneOf(std::initializer_list<int> abilities) const {
        return std::ranges::count(abilities, ability) > 0;
    }
    bool isNamedBy(int parameter) const { return namesAbility(parameter, ability); }
    // Gives 0 for a trait that the unit lacks, so the bonuses below need no test of their own: 0
    // percent adds nothing.
    int trait(int type, int position = 0) const { return unit.getSpecialMap(type)[position]; }
    // A buff's flag and its record are kept apart. Where the flag is set but the record is absent,
    // this gives 0 and the buff changes nothing.
    float buffValue(int buffId, float ActorBuff::*value) const {
        const auto found = unit.buffs.find(buffId);
        return found == unit.buffs.end() ? 0 : found->second.*value;
    }
    int current(int which) const {
        return unit.getActorIdAttributeValue(kAbilityKeys[static_cast<size_t>(which)].current);
    }
    int withGoods(int which) const {
        const AttributeKey goods = kAbilityKeys[static_cast<size_t>(which)].goods;
        return wrappingAdd(current(which), unit.getActorIdAttributeValue(goods));
    }
};

/// Current abilities this high are stale.
void refreshStaleAbilities(HistoryActor& unit) {
    // Defence alone is tested, yet the call takes back all written abilities, and HP and MP too
    // because withPools keeps its default. A defence of exactly 60000 stays.
    constexpr int kHighest = 60000;
    if (unit.getActorIdAttributeValue("CUR_DEFENCE") > kHighest) unit.dropWrittenAbilities();
}

// --- The base value. Every step truncates.

/// A trait adds with the share of HP lost; `position` names its amount.
int raisedByWounds(const Reading& r, int base, int position) {
    // Parameter 0 is the divisor, and 0 also means that the trait is absent. With base 200, power
    // 100, an amount of 20, a divisor of 100 and half the HP lost, the result is 200 + 0.5 × 2000
    // / 100 = 210.
    const int whole = r.trait(Traits::WoundedDodge);
    if (r.hp >= r.totalHp || r.totalHp == 0 || whole == 0) return base;
    const auto lost = static_cast<float>(1.0 - static_cast<double>(r.hp) / r.totalHp);
    const auto amount =
        static_cast<float>(wrappingMul(r.current(Ability::Power), r.trait(Traits::WoundedDodge, position)));
    return truncated(static_cast<float>(base) + lost * amount / static_cast<float>(whole));
}

// The percentage is taken of the ability without equipment, then added to a base that includes it.
// A base of 250, of which 200 is the unit's own, rises by 15 percent to 280.
int raisedByBuff(const Reading& r, int base, float percent) {
    return truncated(base + static_cast<float>(r.current(r.ability)) * percent / 100.0);
}

/// A trait adds a share of power while HP is low.
int lastStandPower(const Reading& r) {
    const bool low = r.inBattle && r.hp < wrappingMul(r.trait(Traits::LastStandPower), r.totalHp);
    return low ? percentOf(r.current(Ability::Power), r.trait(Traits::LastStandPower, 1)) : 0;
}

// Frenzy replaces the plain wound bonus with its own amount, parameter 3 instead of 1, and does so
// outside battles too. The additions are shares of the current ability and not of the growing
// base, so they don't compound.
int baseValue(const Reading& r) {
    int base = r.withGoods(r.ability);
    const bool power = r.ability == Ability::Power;
    if (power) {
        if (r.unit.buffFlags[States::Frenzy])
            base =
                raisedByWounds(r, raisedByBuff(r, base, r.buffValue(States::Frenzy, &ActorBuff::value1)), 3);
        else if (r.inBattle)
            base = raisedByWounds(r, base, 1);
        if (r.inBattle) base += percentOf(r.current(Ability::Power), r.trait(Traits::TiringApproach));
    }
    // Unlike the steps for power above, this one serves whichever ability is being read.
    if (r.unit.buffFlags[States::Provoking])
        base = raisedByBuff(r, base, r.buffValue(States::Provoking, &ActorBuff::value2));
    return power ? base + lastStandPower(r) : base;
}

// --- What is added to the base value

int ofItsTurn(const Reading& r, int base) {
    // The same percentage goes to power while the unit's side acts and to defence while the other
    // side does.
    const bool counts = r.ownTurn ? r.ability == Ability::Power : r.ability == Ability::Defence;
    return r.inBattle && counts ? percentOf(base, r.unit.turnBonusPercent) : 0;
}

int ofEachTurn(const Reading& r, int base) {
    const bool counts = r.ownTurn ? r.isOneOf({Ability::Power, Ability::Intelligence})
                                  : r.isOneOf({Ability::Defence, Ability::Explosion});
    return r.inBattle && counts ? percentOf(base, r.trait(Traits::TurnBonus)) : 0;
}

int ofAttacksMade(const Reading& r, int) {
    if (r.ability != Ability::Power) return 0;
    // The base plays no part here; level does. At level 40 with a parameter of 5 and a counter of
    // 3, power gains 40 × 5 × 3 / 100 = 6.
    const int level = levelOf(r.unit);
    return mulDiv(wrappingMul(level, r.trait(Traits::PowerPerAttack)),
                  valueAt(r.unit.seidCounters, Traits::PowerPerAttack), 100);
}

int ofRage(const Reading& r, int base) {
    return r.ability == Ability::Power ? percentOf(base, r.trait(Traits::Berserk, 1)) : 0;
}

int ofIntelligence(const Reading& r, int) {
    // Equipment counts toward the intelligence that is converted, but bonuses and buffs on
    // intelligence don't.
    return r.ability == Ability::Defence
               ? percentOf(r.withGoods(Ability::Intelligence), r.trait(Traits::IntelligenceAsDefence))
               : 0;
}

int ofAttacksForDefence(const Reading& r, int base) {
    if (r.ability != Ability::Defence) return 0;
    // Divided by 1000, so the parameter is in tenths of a percent per count: 5 with a base of 200
    // and a counter of 4 adds 4.
    return mulDiv(wrappingMul(r.trait(Traits::DefencePerAttack), base),
                  valueAt(r.unit.seidCounters, Traits::DefencePerAttack), 1000);
}

int ofBeingControlled(const Reading& r, int base) {
    const bool counts = r.unit.controlRounds != 0 && r.isOneOf({Ability::Power, Ability::Intelligence});
    return counts ? percentOf(base, r.unit.controlBonusPercent) : 0;
}

int ofWeather(const Reading& r, int base) {
    return r.unit.seid774Abilities.contains(r.ability) ? percentOf(base, r.trait(Traits::WeatherAbility)) : 0;
}

int ofStandingAlone(const Reading& r, int base) {
    // Parameter 1 names the ability, parameter 0 chooses the range row and parameter 2 is the
    // percentage. A single other unit that isn't hidden and stands inside the row cancels the
    // whole bonus. Distance is measured from the unit's present cell, not from a cell under test.
    if (!r.inBattle || !r.isNamedBy(r.trait(Traits::LonerBonus, 1))) return 0;
    const int row = rangeRow(Traits::LonerBonus, r.trait(Traits::LonerBonus));
    for (const auto& units : campOf(r.unit, true))
        for (const HistoryActor* other : units)
            if (other->hidden == 0 && other != &r.unit &&
                qmData->canRangeEffect(row, r.unit.cell_x, r.unit.cell_y, other->cell_x, other->cell_y))
                return 0;
    return percentOf(base, r.trait(Traits::LonerBonus, 2));
}

// All entries receive the same base, so their order doesn't matter and they don't build on each
// other: 10 and 20 percent of 200 add 60. An entry that doesn't concern the ability must return 0,
// since ownValue calls them all for whichever ability is read.
constexpr int (*kBonuses[])(const Reading&, int base) = {
    ofItsTurn,           ofEachTurn,        ofAttacksMade, ofRage,          ofIntelligence,
    ofAttacksForDefence, ofBeingControlled, ofWeather,     ofStandingAlone,
};

int ownValue(const Reading& r) {
    if (r.ability < Ability::Power || r.ability > Ability::Fortune) return 0;
    const int base = baseValue(r);
    int value = base;
    for (const auto bonus : kBonuses) value += bonus(r, base);
    // For power this amount is already part of the base and the bonuses grow with it. Defence gets
    // it here, after the bonuses, still reckoned from the unit's power.
    return r.ability == Ability::Defence ? value + lastStandPower(r) : value;
}

// --- What changes the value in percent

int scaledByBuffs(const Reading& r, int value) {
    // Next to Empowered and Bulwark, which serve every ability.
    constexpr int kBuffs[][5] = {
        {States::Power, States::PowerBlessing, States::Overdrive, States::Rage, States::Inspired},
        {States::Intelligence, States::IntelligenceBlessing, States::Overdrive, States::Inspired},
        {States::Defence, States::Overdrive, States::Inspired},
        {States::Explosion, States::Overdrive, States::Inspired},
        {States::Fortune, States::Overdrive, States::Inspired}};
    const HistoryActor& unit = r.unit;
    const auto gain = [&unit](int buffId) {
        return unit.getFiveAbilityBuffEffect(unit.buffFlags[buffId], buffId);
    };
    // Percentages are summed before they are applied. Gains of 20 and 30 turn 200 into 300, where
    // applying them in turn would give 312. A negative flag makes its gain negative.
    float percent = 100 + gain(States::Empowered) +
                    unit.getFiveAbilityTypeBuffEffect(unit.buffFlags[States::Bulwark], States::Bulwark);
    // The rows are indexed by ability and must keep the order Power, Intelligence, Defence,
    // Explosion, Fortune. Rows with fewer than five entries are filled with 0, so buff id 0 is
    // looked up for them as well.
    if (r.ability >= Ability::Power && r.ability <= Ability::Fortune)
        for (const int buffId : kBuffs[r.ability]) percent += gain(buffId);
    if (r.ability == Ability::Power) {
        // A negative stack count is treated as 0, so this can't turn into a penalty through the
        // count.
        percent += static_cast<float>(r.trait(Traits::FeedsOnDeaths, 1) *
                                      std::max(valueAt(unit.seidStacks, Traits::FeedsOnDeaths), 0));
        percent -= gain(States::Fortress);
    }
    return truncated(static_cast<float>(value) * percent / 100.0);
}

/// Standing apart, among many and wounded.
int scaledByStanding(const Reading& r, int value) {
    // Groups do compound here, since each matching one scales the running value: two groups of 10
    // percent turn 200 into 220 and then 242.
    const auto raise = [&](int traitType, auto percentFor) {
        for (const TraitGroup group : TraitGroups(r.unit, traitType))
            if (r.isNamedBy(group[0])) value = percentOf(value, 100 + percentFor(group[1]));
    };
    if (r.unit.isHadSpecial(Traits::StrengthApart) && r.unit.SeparateState(-1))
        raise(Traits::StrengthApart, [](int percent) { return percent; });
    // The count of units around is taken once, when the lambda is made, and multiplies the
    // percentage of every group.
    if (r.unit.isHadSpecial(Traits::StrengthAmongMany))
        raise(Traits::StrengthAmongMany,
              [around = r.unit.RangeOfNumbers()](int percent) { return percent * around; });
    // These bounds leave out a fallen and an unhurt unit and also keep the total from being 0 in
    // the division. With 70 of 200 HP, 65 percent is lost, so a parameter of 40 gives 26 percent.
    if (r.hp >= 1 && r.hp < r.totalHp) {
        const int lost = mulDiv(r.totalHp - r.hp, 100, r.totalHp);
        raise(Traits::StrengthOfWounds, [lost](int percent) { return percentOf(percent, lost); });
    }
    return value;
}

/// An all-rounder lives by both.
bool isMainAbility(int ability, int jobType) {
    const bool byPower = jobType == JobTypes::Fighter || jobType == JobTypes::Shooter;
    return (ability == Ability::Power && (byPower || jobType == JobTypes::AllRounder)) ||
           (ability == Ability::Intelligence &&
            (jobType == JobTypes::Strategist || jobType == JobTypes::AllRounder));
}

int raisedByAuras(const Reading& r, int value) {
    value += r.unit.addRealAbility(r.ability, value);
    // The aura for the main ability works on the value that the first aura has already raised.
    if (isMainAbility(r.ability, r.unit.getActorJobType()))
        value += r.unit.addRealAbility(Auras::MainAbility, value);
    const JobAttr* job = r.unit.jobRow();
    return job && job->isRobot == 1 ? value + r.unit.GetRange965FiveAbilityEffect(r.ability, value) : value;
}

int powerByStance(const Reading& r, int value) {
    if (r.unit.buffFlags[States::DefensiveStance]) {
        const float given = r.buffValue(States::DefensiveStance, &ActorBuff::value2);
        // A second value of 0 means a divisor of 2. One that truncates to 0, such as 0.5, skips
        // the step. Power 200 with a first value of 50 and the default divisor drops by 50 to 150,
        // half the rate at which defenceByStance raises defence.
        const int divisor = given == 0 ? 2 : truncated(given);
        const float share =
            static_cast<float>(value) * r.buffValue(States::DefensiveStance, &ActorBuff::value1);
        if (divisor != 0) value = truncated(value + share / static_cast<float>(divisor) / -100.0);
    }
    // The division comes first, so only full steps of lost HP count: 250 lost with a step of 100
    // and a parameter of 10 adds 20. A step of 0 means no trait and must not reach the division.
    const int step = r.trait(Traits::PowerOfWounds);
    return step != 0 && r.totalHp > r.hp
               ? value + r.trait(Traits::PowerOfWounds, 1) * ((r.totalHp - r.hp) / step)
               : value;
}

int defenceByStance(const Reading& r, int value) {
    // The sign of `whole` decides the direction. Defence 200 with a stance of 50 rises to 300, and
    // a Frenzy of 20 then takes 60 off that, leaving 240.
    const auto change = [&](float percent, double whole) {
        value = truncated(value + static_cast<float>(value) * percent / whole);
    };
    if (r.unit.buffFlags[States::DefensiveStance])
        change(r.buffValue(States::DefensiveStance, &ActorBuff::value1), 100.0);
    if (r.unit.buffFlags[States::Frenzy]) change(r.buffValue(States::Frenzy, &ActorBuff::value2), -100.0);
    return value;
}

int raisedByCleansing(const Reading& r, int value) {
    // Parameter 0 caps the count and parameter 1 is the percentage for each. Five cleansings with
    // a cap of 3 and 10 percent give 130 percent. Without the trait the cap is 0 and the value
    // stays.
    const int counted = std::min(r.unit.cleanseCount, r.trait(Traits::SelfCleanse));
    return r.unit.cleanseCount == 0 ? value
                                    : percentOf(value, 100 + r.trait(Traits::SelfCleanse, 1) * counted);
}

/// A trait adds the more the further HP lies below a threshold.
int raisedByLowHp(const Reading& r, int value) {
    if (r.hp < 1) return value;
    const int ability = r.ability > Ability::Fortune ? 0 : TraitTarget::Power + r.ability;
    for (const TraitGroup group : TraitGroups(r.unit, Traits::LowHpBonus)) {
        // Because HP is at least 1 here, a threshold of 0 is skipped before it could become a
        // divisor. With 200 total HP and a group[2] of 50 the threshold is 100; at 50 HP the unit
        // is halfway below it, so a group[1] of 50 adds 25 percent.
        const int threshold = percentOf(r.totalHp, group[2]);
        if (threshold < r.hp || !isAbout(Traits::LowHpBonus, group[0], ability)) continue;
        const float below = static_cast<float>(threshold - r.hp) / static_cast<float>(threshold);
        const float share = below * static_cast<float>(group[1]) / 100.0f;
        value = truncated(static_cast<float>(value) + static_cast<float>(value) * share);
    }
    return value;
}

}  // namespace

/// The computer reckons these units anew for each cell that it tries, so every factor above that looks at
/// others belongs here.
bool mindsNeighbours(const HistoryActor& unit) {
    constexpr int kTraits[] = {Traits::LonerBonus, Traits::StrengthApart, Traits::StrengthAmongMany};
    // Hero combinations count because getRealAbility looks for a partner in range of the tested
    // cell.
    return !unit.doubleSeidIds.empty() ||
           std::ranges::any_of(kTraits, [&unit](int trait) { return unit.isHadSpecial(trait); });
}

// The steps run in a fixed order, and each works on the truncated result of the one before, so
// moving one changes the numbers. The tested cell matters only to the search for a partner; the
// other steps that look at neighbours use the cell where the unit stands.
int HistoryActor::getRealAbility(int ability, bool withBuffs, int testX, int testY, bool allowPartner) {
    // Must come before the reading, which copies HP: dropping written abilities may change HP too.
    refreshStaleAbilities(*this);
    const Reading r(*this, ability);
    // In this mode the highest of the five abilities stands in for whichever was asked for, and
    // the bonuses of ownValue are left out.
    int value = maxAbilityMode != 0 ? getBasicsMAXAbility() : ownValue(r);
    if (withBuffs) value = scaledByBuffs(r, value);
    if (r.inBattle || history->sceneMode == SceneModes::Result) value = scaledByStanding(r, value);
    if (r.inBattle) value = raisedByAuras(r, value);
    // The partner's value replaces a lower one of its own, so 180 beside a partner's 220 becomes
    // 220. The inner call forbids partners, or two heroes of one combination would call each other
    // without end. Stances come afterwards and so also change a borrowed value; they are left out
    // when partners aren't allowed.
    if (r.inBattle && allowPartner && r.isOneOf({Ability::Power, Ability::Defence})) {
        if (HistoryActor* partner = history->heroes.find(GetDoubleSeid(1, true, testX, testY) - 1))
            value = std::max(value, partner->getRealAbility(ability, false, -1, -1, false));
        value = ability == Ability::Power ? powerByStance(r, value) : defenceByStance(r, value);
    }
    if (r.inBattle) value = raisedByCleansing(r, value);
    // Runs in every scene, not just in battle, and on top of everything else.
    return raisedByLowHp(r, value);
}

int HistoryActor::getBasicsMAXAbility() {
    refreshStaleAbilities(*this);
    // Starting from 0 means that the answer is never negative. Equipment is included, but no
    // bonus, buff or aura.
    int highest = 0;
    for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability)
        highest = std::max(highest, Reading(*this, ability).withGoods(ability));
    return highest;
}

static std::array<int, 5> displayedAbilities(HistoryActor& unit) {
    std::array<int, 5> values{};
    // Leaves out the percentages of scaledByBuffs but lets a partner lend its value, judged from
    // the unit's own cell.
    for (int ability = 0; int& value : values) value = unit.getRealAbility(ability++, false, -1, -1, true);
    return values;
}

int HistoryActor::getMinAbilityId() {
    const auto values = displayedAbilities(*this);
    // On a tie the first ability in the order of Ability wins, here and in getMaxAbilityId.
    return static_cast<int>(std::ranges::min_element(values) - values.begin());
}

int HistoryActor::getMaxAbilityId() {
    const auto values = displayedAbilities(*this);
    return static_cast<int>(std::ranges::max_element(values) - values.begin());
}

float HistoryActor::getFiveAbilityBuffEffect(int level, int buffId) const {
    // A negative level reads the record under the next id, the lowering counterpart of the buff.
    // Level −1 with a value of 20 gives −20. Level 0 finds no record and gives 0.
    const auto buff = level == 0 ? buffs.end() : buffs.find(level < 0 ? buffId + 1 : buffId);
    if (buff == buffs.end()) return 0;
    float percent = buff->second.value1;
    // These traits replace the strength stored in the buff rather than add to it. The id that was
    // found is compared, so a counterpart reached through a negative level keeps its own value.
    if (buff->first == States::Rage && isHadSpecial(Traits::FreeRage))
        percent = static_cast<float>(getSpecialInt(Traits::FreeRage));
    if (buff->first == States::Fortress && isHadSpecial(Traits::MobileFortress))
        percent = static_cast<float>(getSpecialMap(Traits::MobileFortress)[1]);
    return static_cast<float>(level) * percent;
}

float HistoryActor::getFiveAbilityTypeBuffEffect(int level, int buffId) const {
    // The percentage comes from a trait and not from the record, which must merely exist.
    return buffId == States::Bulwark && buffs.contains(buffId)
               ? static_cast<float>(level * getSpecialInt(Traits::BulwarkStrength))
               : 0;
}

int HistoryActor::GetDoubleSeid(int kind, bool returnPartner, int testX, int testY) const {
    // One coordinate of −1 is enough to fall back to the unit's own cell for both.
    const bool ownCell = testX == -1 || testY == -1;
    const int x = ownCell ? cell_x : testX, y = ownCell ? cell_y : testY;
    for (const int index : doubleSeidIds) {
        const SkillFits* row = qmData->dic_fits.row(index);
        if (!row || row->fits != kind) continue;
        int position = -1, partnerId = -1;
        bool complete = true;
        // All other heroes of the row must be found, not hidden and have the tested cell in their
        // range, measured from where they stand. The first that fails ends the check of this row.
        for (size_t i = 0; i < row->heroes.size() && complete; ++i) {
            // The unit itself isn't tested for range; its place in the row is noted because the
            // values are stored in the same order.
            if (row->heroes[i] == actorId + 1) {
                position = static_cast<int>(i);
                continue;
            }
            partnerId = row->heroes[i];
            const HistoryActor* partner = history->heroes.find(partnerId - 1);
            complete = partner && partner->hidden == 0 &&
                       qmData->canRangeEffect(row->atkid - 1, partner->cell_x, partner->cell_y, x, y);
        }
        // A position still at −1 means that the row doesn't list this hero, so it can't use it.
        if (!complete || position < 0) continue;
        // This id counts from 1, so callers subtract 1 before they look up the hero. In a row with
        // several others it is the last one listed.
        if (returnPartner) return partnerId;
        return position < static_cast<int>(row->sounds.size()) ? row->sounds[static_cast<size_t>(position)]
                                                               : 0;
    }
    return -1;
}

// What battles and rounds begin with, partners that take each other's place, and concealment.
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "model/unit/BuildSteps.h"
#include "model/unit/Camps.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace {

// Readies a unit for a battle and for a round, hands its battle state to a partner, and tells
// whether it may act or is concealed. initCopySkill runs the traits of the start; updateRoundState
// resets the counters of a round and then raises or drops the guard by HP, using the same
// raiseGuard. Bonuses for matched equipment are kept in matchedEquipBonus, so that they can be
// taken back before they are worked out anew. getPartnerActor passes the state on through
// copyBattleData, which also redirects the links that other units hold by actor id.
const History::Units& comrades(const HistoryActor& unit) {
    return unit.side == Sides::Own        ? history->ownList
           : unit.side == Sides::Friendly ? history->friendList
                                          : history->enemyList;
}

/// The ability that a weather raises, −1 none.
int abilityOfWeather(int weather) {
    constexpr int kPicks[] = {Ability::Power, Ability::Defence, Ability::Explosion, Ability::Intelligence,
                              Ability::Fortune};
    return weather >= 1 && weather <= 5 ? kPicks[weather - 1] : -1;
}

}  // namespace

// --- Traits that act when a battle begins

void HistoryActor::initCopySkill() {
    copyOpponentSkills();
    raiseGuard();
    if (isHadSpecial(Traits::PrimedStrike)) {
        updateActorBuff(States::Primed, -1, false);
        showBuffChange(*this, States::Primed);
    }
    // Has to come before adding; otherwise a second call would put the new bonus on top of the old
    // one.
    takeBackMatchedBonus();
    addMatchedBonus(*this);
}

void HistoryActor::raiseGuard() {
    if (!isHadSpecial(Traits::GuardAura)) return;
    const TraitParams& params = getSpecialMap(Traits::GuardAura);
    // updateRoundState comes here whenever HP is high enough, so the aura is added only when
    // absent and doesn't pile up. The cover count, in contrast, is filled up again each time.
    if (rangeEffects.find(Auras::Guard, true)->empty())
        rangeEffects.add(Auras::Guard, true, {.rangeId = params[1], .value = 20, .chance = 100});
    coverCount = params[2];
}

void addMatchedBonus(HistoryActor& unit) {
    constexpr int kFirstGoods = 2;  // after the ability and the percentage
    if (history->sceneMode != SceneModes::Battle || !unit.isHadSpecial(Traits::MatchedEquipment)) return;
    const TraitParams& params = unit.getSpecialMap(Traits::MatchedEquipment);
    int worn = 0;
    // The goods may be spread over the whole camp, since the slots of every comrade are searched.
    for (const HistoryActor* comrade : comrades(unit))
        for (const HistoryGoods& item : comrade->equipSlots)
            for (int i = kFirstGoods; i < params.size(); ++i) worn += params[i] == item.getGoodsId();
    if (worn != params.size() - kFirstGoods) return;
    for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability) {
        if (!namesAbility(params[0], ability)) continue;
        const AbilityKeys& keys = kAbilityKeys[static_cast<size_t>(ability)];
        const int bonus = percentOf(unit.getActorIdAttributeValue(keys.current), params[1]);
        unit.setActorIdAttribute(keys.goods, bonus, true);
        // Remembered as an amount, because the ability may have changed by the time
        // takeBackMatchedBonus subtracts it.
        unit.matchedEquipBonus[static_cast<size_t>(ability)] = bonus;
    }
}

void HistoryActor::takeBackMatchedBonus() {
    for (size_t ability = 0; ability < matchedEquipBonus.size(); ++ability)
        setActorIdAttribute(kAbilityKeys[ability].goods, -matchedEquipBonus[ability], true);
    // Once emptied, another call subtracts nothing.
    matchedEquipBonus = {};
}

// --- Rounds

void HistoryActor::updateRoundState() {
    anim_state = 0;
    skillResult = 0;
    firstActionUsed = 0;
    extraActionsLeft = -1;
    guardStrikes = supportCasts = 0;
    actAgainMark = actAgainValue = 0;
    sameTargetStreak = seid857Charge = 0;
    streakTargetId = -1;
    // isActive reads this value, so a unit that has acted stays inactive until it is 0 again.
    setActorIdAttribute("ACTION_FINISHED", 0);
    setActorIdAttribute("ACTOR_IRESTSPEED", 0);

    const int hp = currentHp(*this);
    const int total = totalHp(*this);
    fullHpMark = hp == total;
    if (!isHadSpecial(Traits::GuardAura)) return;
    // With 500 HP in total and a trait value of 30, the guard drops below 150 HP and returns from
    // 150 upwards.
    if (hp < percentOf(total, getSpecialInt(Traits::GuardAura))) {
        rangeEffects.clear(Auras::Guard);
        coverCount = 0;
    } else {
        raiseGuard();
    }
}

bool HistoryActor::isHeld() const {
    constexpr int kHolding[] = {States::Stunned, States::Asleep, States::Frozen, States::Petrified,
                                States::Banished};
    return std::ranges::any_of(kHolding, [this](int buffId) { return buffFlags[buffId] != 0; });
}

bool HistoryActor::isActive() const {
    return hidden == 0 && getActorIdAttributeValue("ACTION_FINISHED") == 0 &&
           (!isHeld() || history->autoBattleAll);
}

void HistoryActor::updata774SeidEffect() {
    const int picked = isHadSpecial(Traits::WeatherAbility) ? abilityOfWeather(history->curWeather) : -1;
    if (picked < 0) return;
    IntMap& rounds = seid774Abilities;
    // A new ability pushes out the one with the oldest round once the limit is reached: with a
    // limit of 2, Power from round 3 and Defence from round 5, a third one in round 6 replaces
    // Power. An ability already kept just has its round renewed.
    if (!rounds.empty() && !rounds.contains(picked) &&
        static_cast<int>(rounds.size()) >= getSpecialMap(Traits::WeatherAbility)[1])
        rounds.erase(std::ranges::min_element(rounds, {}, &IntMap::value_type::second));
    rounds[picked] = history->GetCurRound();
}

// --- Concealment

bool HistoryActor::get775SeidEffect() const {
    if (isHadSpecial(Traits::Concealment) && !isOnActingSide(*this)) {
        const TraitParams& params = getSpecialMap(Traits::Concealment);
        const int share = mulDiv(currentHp(*this), 100, totalHp(*this));
        // With 40 of 200 HP the share is 20, which conceals the unit while params[1] is above 20
        // and SeparateState doesn't hold for params[0].
        if (share < params[1] && !SeparateState(params[0])) return true;
    }
    // These two conceal the unit on its own side's turn as well.
    return concealStage == 2 || buffFlags[States::Invisible];
}

bool HistoryActor::getShadowBrakeInvisible() const {
    return shadowState != 0 && !isOnActingSide(*this);
}

// --- Partners

bool HistoryActor::isDispatchEnable() const {
    if (heroType == HeroTypes::Main) return std::ranges::count(history->army, partnerIndex) > 0;
    return heroType != HeroTypes::Mirror;
}

HistoryActor* HistoryActor::getPartnerActor() {
    HistoryActor* partner = history->heroes.find(partnerIndex);
    if (!partner) return nullptr;
    const int hp = currentHp(*this);
    const int total = totalHp(*this);
    float share = total == 0 ? 0 : static_cast<float>(hp) / static_cast<float>(total);
    partner->copyBattleData(this);
    // A living unit with this trait passes on a fixed share instead of its own. A dead one keeps
    // its share of 0, so the partner isn't revived by the exchange.
    if (hp > 0 && isHadSpecial(Traits::PartnerHealth))
        share = static_cast<float>(getSpecialInt(Traits::PartnerHealth)) / 100.0f;

    // One share, that of HP, serves for both HP and MP: 150 of 300 HP is 0.5, and a partner with
    // 401 HP in total gets 200.
    const auto partOf = [&](int ability) {
        return truncated(share * static_cast<float>(partner->getTotalAbility(ability)));
    };
    // Rounding must not kill it.
    partner->setActorIdAttribute("CUR_HP", std::max(partOf(Ability::Hp), hp > 0 ? 1 : 0));
    partner->setActorIdAttribute("CUR_MP", partOf(Ability::Mp));
    return partner;
}

void HistoryActor::copyBattleData(HistoryActor* from) {
    // Going on would move buffDisplay onto itself.
    if (from == this) return;
    // Copies just these two base parts; members outside them stay this unit's own. It must precede
    // the mending of links below, which reads the controllerId, protectorId and protectedId that
    // arrive here.
    static_cast<BattlePlace&>(*this) = *from;
    static_cast<BattleState&>(*this) = *from;
    for (const AttributeKey key : {AttributeKey("ACTION_FINISHED"), AttributeKey("ACTOR_ONLY_MOVE")})
        setActorIdAttribute(key, from->getActorIdAttributeValue(key));
    // Moved, not copied, so the other unit's display must not be relied on afterwards.
    buffDisplay = std::move(from->buffDisplay);

    // Whoever is linked with the other unit is now linked with this one.
    if (HistoryActor* provoker = history->FindActor(controllerId)) {
        provoker->controlledUnits.erase(from->actorId);
        provoker->controlledUnits.insert(actorId);
    }
    const auto passLink = [&](int unitId, int BattleState::*link) {
        HistoryActor* unit = history->FindActor(unitId);
        // A link that meanwhile points to a third unit is left as it is.
        if (unit && unit->*link == from->actorId) unit->*link = actorId;
    };
    for (const int provoked : controlledUnits) passLink(provoked, &BattleState::controllerId);
    // The two calls go crosswise: the unit protected here names its protector, and the protector
    // names whom it protects.
    passLink(protectedId, &BattleState::protectorId);
    passLink(protectorId, &BattleState::protectedId);
}

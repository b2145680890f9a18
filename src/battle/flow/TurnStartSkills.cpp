/*
 * At the start of a turn this lets traits cast skills without an order: periodic skills, opening
 * casts and heals, and a boss's strike that is announced a round ahead. A cast is worked out in
 * the battle's AI object and then turned into a script list for playing. The marks roundSeidMarks
 * and firstStrikeRound on the units allow TheUpperHandSkill to be called again in the same round,
 * where it passes over those already handled. The warned cells wait in history->unitPositions
 * between the two rounds of the boss's strike.
 */
#include "battle/flow/TurnStartSkills.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Dice.h"
#include "battle/flow/BattleControler.h"
#include "battle/flow/Terms.h"
#include "battle/rules/Aims.h"
#include "battle/rules/AttackKinds.h"
#include "battle/rules/BattleAI.h"
#include "battle/rules/effects/Predictions.h"
#include "battle/screen/MapView.h"
#include "data/ChessData.h"
#include "model/state/BattleSides.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"
#include "ui/battle/overlays/ActionLayer.h"

namespace {

/// True once in a round that lies so far into the period of a trait. A period of 0 never comes.
bool isDue(HistoryActor& unit, int trait, int round, int remainder) {
    // With period 3 and remainder 1 the rounds are 1, 4 and 7. The test for 0 must come before the
    // modulo, which would divide by zero.
    const int period = unit.getSpecialInt(trait);
    if (period == 0 || round % period != remainder) return false;
    // The exchange stores the current round and returns the old mark, so a second call in the same
    // round yields false. The mark is spent by asking, whether or not a cast follows.
    return std::exchange(unit.roundSeidMarks[trait], history->GetCurRound()) != history->GetCurRound();
}

/// All but so many of the cells are dropped at random; the others keep their order.
void getRandMap(std::vector<DPoint>& cells, int keep) {
    // Without the max, a negative count would keep the loop running on an empty list.
    while (std::ssize(cells) > std::max(keep, 0))
        cells.erase(cells.begin() + Dice::below(static_cast<int>(cells.size())));
}

/// The whole square around the boss, and some cells of the ring around that.
void warnOfStrike(const HistoryActor& boss) {
    // These are the positions of the trait's parameters; TheUpperHandSkill2 reads the skill number
    // from position 4, right behind them.
    enum { kPeriod, kRandomCells, kInnerRadius, kOuterRadius };
    const TraitParams& trait = boss.getSpecialMap(Traits::WarnedStrike);
    std::vector<DPoint> inner, ring;
    for (int x = 0; x < history->mapWidth; ++x)
        for (int y = 0; y < history->mapHeight; ++y) {
            // The larger of the two differences makes the areas square. For a boss at (5,5) the
            // cell (7,4) has distance 2, so with radii 1 and 2 it falls into the ring.
            const int distance = std::max(std::abs(x - boss.cell_x), std::abs(y - boss.cell_y));
            if (distance == 0) continue;
            if (distance <= trait[kInnerRadius])
                inner.push_back({x, y});
            else if (distance <= trait[kOuterRadius])
                ring.push_back({x, y});
        }
    getRandMap(ring, trait[kRandomCells]);
    inner.insert(inner.end(), ring.begin(), ring.end());
    // Old warnings go first, and the new cells are numbered from 0, the inner square before the
    // ring.
    history->unitPositions.clear();
    for (int index = 0; const DPoint& cell : inner) history->unitPositions[index++] = cell;
}

History::Units livingAround(const HistoryActor& unit, bool allies, int row) {
    History::Units units = unit.getAroundActor(allies, row);
    std::erase_if(units, [](const HistoryActor* other) { return !isAlive(other); });
    return units;
}

// Kills count first and hurt only breaks a tie: one kill with 10 hurt beats no kill with 500. The
// sign of the hurt is ignored, and it is widened to 64 bits because the smallest int has no
// positive counterpart. Equal actions do not replace the best, so the earlier one stays.
bool hitsHarder(const ActionGain& action, const ActionGain& best) {
    return std::pair(action.killCount, std::abs(int64_t{action.totalHurt})) >
           std::pair(best.killCount, std::abs(int64_t{best.totalHurt}));
}

// A lone target counts as unseen when both marks are set on it; with two or more targets the marks
// are not looked at.
bool hitsNobodySeen(const ActionGain& action) {
    const HistoryActor* const first = action.firstUnit();
    return !first ||
           (action.targets.size() == 1 && first->get775SeidEffect() && first->getShadowBrakeInvisible());
}

}  // namespace

TurnStartSkills::TurnStartSkills(BattleControler& battle) : ai(battle.ai), scripts(battle.scripts) {}

void TurnStartSkills::TheUpperHandSkill() {
    const int round = history->GetCurRound(), side = history->actionSide;
    const bool anyTurn = isArenaFight();
    for (HistoryActor* const unit : unitsOfSide(kAllSides)) {
        // A waiting script list means that a unit has just cast. The rest must wait for a later
        // call, since that cast may change who is alive or in reach.
        if (scripts.curList) return;
        if (unit->hidden != 0) continue;
        // The branches exclude one another: a unit with the periodic cast never gets to its own
        // skills or first strike here, even in rounds when the period does not fit.
        if (unit->isHadSpecial(Traits::PeriodicCast)) {
            if ((anyTurn || side == unit->side) && isDue(*unit, Traits::PeriodicCast, round, 1))
                autoUseSpecialSkill(skillOfNumber(unit->getSpecialMap(Traits::PeriodicCast)[1]), *unit,
                                    *unit);
        } else if (unit->isHadSpecial(Traits::PeriodicOwnSkills)) {
            // No side is compared here, so these skills come in the first call of a fitting round
            // that reaches the unit. The first strike below, outside the arenas, waits for a turn
            // that belongs neither to the friendly side nor to the unit's own.
            if (isDue(*unit, Traits::PeriodicOwnSkills, round, 1)) castOwnSkills(*unit);
        } else if (unit->firstStrikeRound < round &&
                   (anyTurn || (side != Sides::Friendly && side != unit->side))) {
            const bool strikes = unit->isHadSpecial(Traits::OpeningCast);
            if (!strikes && !unit->isHadSpecial(Traits::OpeningHeal)) continue;
            // The round is marked before the attempt, so a unit with too few opponents near or
            // nobody to heal does not try again until the next round.
            unit->firstStrikeRound = round;
            strikes ? TheUpperHandChild(*unit) : healWeakestAlly(*unit);
        }
    }
}

void TurnStartSkills::autoUseSpecialSkill(SkillAttr* skill, HistoryActor& caster,
                                          const HistoryActor& target) {
    if (!skill || !castsFreely(caster) || !skill->BeingAbleToCastSpells(&caster)) return;
    ai.GenerateGain_SkillType(skill, &caster, target.cell_x, target.cell_y, CastKinds::Plain);
    scripts.GenerateScriptListFromAI(ai, false);
}

// A unit without a hero row or skill row casts nothing. Several skills may be cast in one call,
// because the script list is not checked between them.
void TurnStartSkills::castOwnSkills(HistoryActor& unit) {
    const ActorAttr* const hero = unit.heroRow();
    if (const NetHeroSkill* const skills = hero ? qmData->net_hero_skill.row(hero->skill) : nullptr)
        for (const auto& [number, level] : skills->unlockLevels)
            if (HistoryActor::getType860Skill().contains(number))
                autoUseSpecialSkill(skillOfNumber(number), unit, unit);
}

void TurnStartSkills::healWeakestAlly(HistoryActor& unit) {
    SkillAttr* const skill = skillOfNumber(unit.getSpecialInt(Traits::OpeningHeal));
    if (!skill) return;
    const auto health = [](const HistoryActor* ally) {
        // The share is in whole percent: 150 of 400 HP gives 37. The product is taken in 64 bits,
        // as large HP times 100 could overflow an int, and a total of 0 must not be divided by.
        const int total = totalHp(*ally);
        return total == 0 ? 0 : int64_t{currentHp(*ally)} * 100 / total;
    };
    const History::Units allies = livingAround(unit, true, skill->getSkillAtkId(&unit));
    // Of equally weak allies the first is taken. An empty list gives end(), which has to be tested
    // before the ally is read; at 100 percent even the weakest needs no healing.
    const auto weakest = std::ranges::min_element(allies, {}, health);
    if (weakest != allies.end() && health(*weakest) < 100) autoUseSpecialSkill(skill, unit, **weakest);
}

/// When enough opponents have come near.
void TurnStartSkills::TheUpperHandChild(HistoryActor& unit) {
    enum { kRange, kOpponents, kSkill };
    const TraitParams& trait = unit.getSpecialMap(Traits::OpeningCast);
    SkillAttr* const skill = skillOfNumber(trait[kSkill]);
    // The trait counts its ranges from 1 and the lookup from 0, so parameter 2 asks for row 1.
    if (std::ssize(livingAround(unit, false, trait[kRange] - 1)) < trait[kOpponents]) return;
    if (!skill || !castsFreely(unit) || currentMp(unit) < skill->mpConsume ||
        !skill->BeingAbleToCastSpells(&unit))
        return;

    // The AI object belongs to the battle and is shared, so remains of an earlier decision are
    // cleared and the actor is set before any gain is asked for.
    ai.ClearGain();
    ai.actor = &unit;
    const auto castOn = [&](const HistoryActor& target) {
        return ai.GetSkillGain(skill, unit.cell_x, unit.cell_y, target.cell_x, target.cell_y);
    };
    ActionGain best{.skill = skill};
    if (const int cells = rangeCountOf(*skill, unit);
        cells == RangeCodes::WholeCamp && skill->type == SkillTypes::Martial) {
        // A skill for the whole camp needs no choice of target, so it is worked out once, from the
        // caster's own cell.
        best = castOn(unit);
        if (hitsNobodySeen(best)) return;
    } else if (cells >= 1) {
        // The skill is tried on each living opponent in its range, and the one with the best
        // result is kept.
        for (const auto [x, y] : rangeOf(*skill, unit)->offsets)
            if (const HistoryActor* const target = livingOpponentAt(unit, {x, y}))
                if (ActionGain action = castOn(*target); hitsHarder(action, best)) best = std::move(action);
    }
    resolveAndPlay(std::move(best));
}

// The order matters: the real gain is made from mostGain, the scripts are made from the AI's
// state, and only then may that state be cleared.
void TurnStartSkills::resolveAndPlay(ActionGain action) {
    ai.mostGain = std::move(action);
    ai.GenerateRealGain();
    scripts.GenerateScriptListFromAI(ai, false);
    ai.ClearGain();
}

void TurnStartSkills::TheUpperHandSkill2() {
    constexpr int kSkill = 4;
    const auto found = std::ranges::find_if(history->enemyList, [](const HistoryActor* unit) {
        return unit->hidden == 0 && isAlive(unit) && unit->isHadSpecial(Traits::WarnedStrike);
    });
    // Without a living, visible boss no strike will follow, so its marked cells are taken off the
    // map.
    if (found == history->enemyList.end()) return history->unitPositions.clear();
    HistoryActor& boss = **found;
    // Looking one round ahead gives the warning: with period 4 it comes in round 3 and the strike
    // in round 4. Both questions share one mark, which holds the current round, so a repeated call
    // does neither again.
    if (isDue(boss, Traits::WarnedStrike, history->GetCurRound() + 1, 0)) {
        warnOfStrike(boss);
    } else if (isDue(boss, Traits::WarnedStrike, history->GetCurRound(), 0)) {
        if (SkillAttr* const skill = skillOfNumber(boss.getSpecialMap(Traits::WarnedStrike)[kSkill]))
            strikeWarnedCells(boss, *skill);
        history->unitPositions.clear();
    }
}

void TurnStartSkills::strikeWarnedCells(HistoryActor& boss, SkillAttr& skill) {
    ai.ClearGain();
    ai.actor = &boss;
    ActionGain action{.skill = &skill};
    // The cells are those fixed by the warning, so a unit that has left them since is not hit, and
    // one that has stepped onto them is.
    for (const auto& [index, cell] : history->unitPositions)
        if (HistoryActor* const unit = history->FindOppoActorPosition(&boss, cell.x, cell.y)) {
            action.targets.push_back(CalcSkillSingleGain(&boss, unit, &skill, &action));
            action.targets.back().sureHit = true;
        }
    if (!action.targets.empty()) return resolveAndPlay(std::move(action));

    // Nobody stood on the cells. The strike is still shown and heard at the boss, but no gain is
    // resolved.
    CenterActor(&boss);
    if (ActionLayer* const layer = SceneHandler::getInstance()->getActionLayer();
        layer && skill.animation.size() > 2)
        layer->RunAction(skill.animation[1], skill.animation[2], nullptr, &boss, "", false);
    if (skill.mp3 != 0) ChessPlayNetSound(skill.mp3, "skill");
}

// The first fitting unit in the list decides. Values 1 to 5 become ids 0 to 4, and other values
// are passed over.
int TurnStartSkills::GetActorChangeWeatherId() {
    for (const HistoryActor* const unit : history->ownList)
        if (unit->hidden != 1 && unit->weatherSeidValue >= 1 && unit->weatherSeidValue <= 5)
            return unit->weatherSeidValue - 1;
    return -1;
}

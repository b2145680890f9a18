// The units that a plain attack hits: a line or an area, then those that traits add.
#include "battle/rules/Aims.h"
#include "battle/rules/AttackKinds.h"
#include "battle/rules/BattleAI.h"
#include "battle/rules/Facts.h"
#include "battle/rules/actions/ActingFrom.h"
#include "battle/rules/actions/PredictedActions.h"
#include "battle/rules/actions/Totals.h"
#include "battle/rules/effects/Predictions.h"
#include "model/unit/MoveList.h"
#include "model/unit/Traits.h"

namespace {

// One attack together with the action that it fills. Its const methods still write to that action.
struct Swing : PlainAttack {
    ActionGain& action;
    int splashBonus;  // percent for every unit after the first

    ActionSingleGain hit(HistoryActor& target, int opponentsInLine = 0) const {
        return CalcAttackSingleGain(&attacker, &target, &action, opponentsInLine);
    }
    /// A part of a full hit, which counts no kill.
    void graze(HistoryActor& target, int percent) const {
        // The hit is worked out in full and cut afterwards: a loss of 50 at 40 percent becomes 20.
        // The preview is then overwritten, or it would still show the full hit.
        ActionSingleGain entry = hit(target);
        entry.hpChange = shareOf(entry.hpChange, percent);
        entry.mpChange = shareOf(entry.mpChange, percent);
        entry.preview.hp = entry.hpChange;
        entry.preview.mp = entry.mpChange;
        appendTotalled(action, std::move(entry));
    }
};

/// The line that a run-up gives the blow. A second strike keeps that of the first.
int chargeLine(const Swing& swing) {
    // A charge length already on the attacker wins, and without a move there is no run-up to
    // measure.
    if (swing.attacker.chargeLength != 0 || swing.moveIndex < 0) return swing.attacker.chargeLength;
    swing.action.moveIndex = swing.moveIndex;
    const MovePath* path = MoveList::movePath(swing.moveIndex);
    // With 4 points on the path and a trait of 50, the line is 2 + 1 = 3 cells long. The added 1
    // keeps the line from vanishing when the share of a short path comes to 0.
    if (path && !path->points.empty() && swing.attacker.isHadSpecial(Traits::PiercingCharge))
        swing.action.chargeCells =
            shareOf(std::ssize(path->points), swing.attacker.getSpecialInt(Traits::PiercingCharge)) + 1;
    return swing.action.chargeCells;
}

// Answers 0 for every other code. Unless a charge supplies a length, strikeLine then strikes
// nobody.
int thrustLength(int areaCode) {
    switch (areaCode) {
        case AreaCodes::ThrustOfTwo:
            return 2;
        case AreaCodes::ShortLine:
            return 3;
        case AreaCodes::ThrustOfFour:
            return 4;
        case AreaCodes::LongLine:
            return 6;
        default:
            return 0;
    }
}

void strikeLine(const Swing& swing, int length) {
    const DPoint step = stepToward(swing.from, swing.aim);
    // The line starts on the aimed cell and leads away from the attacker. From (2,5) at (3,5) with
    // length 3, it covers columns 3, 4 and 5 of row 5.
    const auto opponentOn = [&](int i) {
        return facts::opponentAt(swing.attacker, {swing.aim.x + i * step.x, swing.aim.y + i * step.y});
    };
    // Needs a pass of its own, because the first hit must already know how many opponents stand in
    // the whole line. Without the trait the count stays 0 and the pass is skipped.
    int opponents = 0;
    if (swing.attacker.isHadSpecial(Traits::LoneTargetBonus))
        for (int i = 0; i < length; ++i) opponents += opponentOn(i) != nullptr;

    for (int i = 0; i < length; ++i) {
        HistoryActor* target = opponentOn(i);
        if (!target) continue;
        ActionSingleGain entry = swing.hit(*target, opponents);
        countKill(swing.action, entry);
        // Only the aimed cell gives the main damage. If it is empty, the opponents further on
        // still count as splash and get the bonus.
        if (i == 0)
            swing.action.mainHurt = -entry.hpChange;
        else
            entry.hpChange = raisedBy(entry.hpChange, swing.splashBonus);
        appendTotalled(swing.action, std::move(entry));
    }
}

void weakenToSplash(ActionSingleGain& entry, int bonus) {
    constexpr int kSplashPercent = 80;
    // A change of exactly 1 point is left whole, since a share of it could round away to nothing.
    // Otherwise -100 becomes -80, and a bonus of 10 percent then makes it -88.
    if (std::abs(entry.hpChange) != 1) {
        entry.hpChange = shareOf(entry.hpChange, kSplashPercent);
        entry.mpChange = shareOf(entry.mpChange, kSplashPercent);
    }
    entry.hpChange = raisedBy(entry.hpChange, bonus);
}

void splashWeakestNeighbour(const Swing& swing, const HistoryActor& target) {
    if (!swing.attacker.isHadSpecial(Traits::SplashWeakest)) return;
    if (HistoryActor* weakest = target.getActorByType(Traits::SplashWeakest))
        swing.graze(*weakest, swing.attacker.getSpecialInt(Traits::SplashWeakest));
}

void strikeArea(const Swing& swing, const RangeRow& area) {
    for (const auto& [dx, dy] : area.offsets) {
        const DPoint cell{swing.aim.x + dx, swing.aim.y + dy};
        HistoryActor* target = isOnMap(cell) ? facts::opponentAt(swing.attacker, cell) : nullptr;
        if (!target) continue;
        ActionSingleGain entry = swing.hit(*target);
        countKill(swing.action, entry);
        // The first opponent found in the order of the offsets takes the main hit, even when it
        // isn't on the aimed cell. The test works only before the entry is appended, because that
        // fills the list.
        if (swing.action.targets.empty())
            swing.action.mainHurt = -entry.hpChange;
        else
            weakenToSplash(entry, swing.splashBonus);
        appendTotalled(swing.action, std::move(entry));
        // Only for areas of a single cell. It follows the append, so that the main target stays
        // ahead of its neighbour in the list.
        if (area.count == 1) splashWeakestNeighbour(swing, *target);
    }
}

/// Also hits some of the opponents in its reach that aren't behind it.
void cleave(const Swing& swing) {
    // Nothing is added when the main blow met nobody.
    if (!swing.attacker.isHadSpecial(Traits::Cleave) || !swing.action.firstUnit()) return;
    const TraitParams& trait = swing.attacker.getSpecialMap(Traits::Cleave);
    const DPoint ahead = stepToward(swing.from, swing.aim);
    // One buffer serves all calls, so one cleave must finish before the next begins.
    static HistoryActor::Offsets reach;  // keeps its room
    swing.attacker.getAttackAreaPoint(0, reach);
    int grazed = 0;
    for (const DPoint& offset : reach) {
        // A negative product means that the offset points backwards. When striking toward (1,0),
        // the offset (-1,0) is skipped, while (0,1) gives 0 and stays, so the cells at the sides
        // are included.
        if (offset.x * ahead.x < 0 || offset.y * ahead.y < 0) continue;
        HistoryActor* target =
            facts::opponentAt(swing.attacker, {swing.from.x + offset.x, swing.from.y + offset.y});
        // Units that the main blow or an earlier graze has already touched aren't hit again.
        if (!target || std::ranges::count(swing.action.targets, target, &ActionSingleGain::actor) > 0)
            continue;
        swing.graze(*target, trait[1]);
        // The first parameter limits how many are grazed, the second is their percentage.
        if (++grazed >= trait[0]) return;
    }
}

}  // namespace

void predictAttack(ActionGain& action, const BattleAI& ai, const PlainAttack& attack) {
    startAction(action, attack.from, attack.aim);
    // Without an actor in the AI there is no splash bonus.
    const Swing swing{attack, action, ai.actor ? ai.actor->getSpecialInt(Traits::SplashBonus) : 0};
    const int charge = chargeLine(swing);
    // An Execution reads row 0 instead of the area that the attacker carries.
    const RangeRow* area =
        qmData->dic_mp_se.row(ai.actionKind == AttackKinds::Execution ? 0 : attack.attacker.hitAreaOverride);
    const int cells = area ? area->count : 0;
    // A charge turns even an area attack into a line, as long as the longer of charge and thrust.
    // Without a charge, a count below 1 is a code for a thrust and not a number of cells.
    if (charge != 0 || cells < 1)
        strikeLine(swing, std::max(charge, thrustLength(cells)));
    else
        strikeArea(swing, *area);
    // Must come last, since it leaves out whatever is already among the targets.
    cleave(swing);
}

void predictAttackOn(ActionGain& action, const BattleAI& ai, HistoryActor& target, int moveIndex) {
    // The index must belong to an entry of the move list and the AI must have an actor, because
    // both are dereferenced unchecked.
    const MovePath& path = *MoveList::movePath(moveIndex);
    // Stays alive to the end of the function, so the counter is judged with the attacker at the
    // end of its path too.
    const ActingFrom there(*ai.actor, path);
    predictAttack(action, ai, {*ai.actor, path.end(), standingCell(target), moveIndex});
    action.canCounter = canCounterAttack(target, *ai.actor, path.end());
}

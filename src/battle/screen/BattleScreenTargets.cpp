// The player's tap on a target: it starts the action, or is told why not.
#include <algorithm>

#include "app/Sound.h"
#include "battle/flow/Terms.h"
#include "battle/panels/SelectActionLayer.h"
#include "battle/rules/Aims.h"
#include "battle/rules/effects/Predictions.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/SkillKinds.h"

namespace {

/// Empty for an entry that may be chosen.
std::string refusalOf(const ActionSingleGain& entry, DPoint cell) {
    // The order decides which reason is told. A revival is settled by its own test, so blocked and
    // hitProtectedUnit aren't asked for it.
    if (entry.seid810Mark) return getGainLimit(1);
    if (entry.reviveFlag) {
        // The fallen unit itself must be able to stand on the tapped cell; a unit that can't be
        // found is refused with the same text.
        const HistoryActor* const fallen = history->FindActor(entry.reviveUnitId);
        return fallen && fallen->MapisMoveable(cell.x, cell.y) ? "" : LL("cidiwufashiyong");
    }
    if (entry.blocked) return LL("cidiwufashiyong");
    return entry.hitProtectedUnit ? LL("wufaduizhujiangshiyong") : "";
}

// The keys of why the unit on a cell is of the wrong side; null when that isn't what is wrong.

const char* wrongSideForItem(const HistoryActor& user, DPoint cell) {
    constexpr int kItemRange = 1;
    // An opponent beyond the range gives null, so that the caller tells of the range instead of
    // the side.
    const bool onOpponent = rowReaches(qmData->dic_atk_se.row(kItemRange), standingCell(user), cell) &&
                            history->FindOppoActorPosition(&user, cell.x, cell.y);
    return onOpponent ? "ciwupinbunengyongyudifangbudui" : nullptr;
}

const char* wrongSideForSkill(const HistoryActor& caster, const SkillAttr& skill, DPoint cell) {
    const int range = skill.getSkillAtkId(&caster);
    const bool sparesCaster = skill.object == SkillTargets::OtherAllies;
    if (skillReaches(skill, caster, cell)) {
        // With a range id of 0 an opponent isn't named as the reason, and the search goes on to
        // the own side.
        if (range != 0 && history->FindOppoActorPosition(&caster, cell.x, cell.y))
            return "cijinengbunengyongyudifangbudui";
        if (history->FindOwnActorPosition(&caster, cell.x, cell.y))
            return sparesCaster ? "cijinengbunengyongyuziji" : "cijinengbunengyongyujifangbudui";
    }
    // Covers the caster's own cell when it lies outside the range, where the block above doesn't
    // look.
    return sparesCaster && cell == standingCell(caster) ? "cijinengbunengyongyuziji" : nullptr;
}

const char* wrongSideForBlow(HistoryActor& attacker, DPoint cell) {
    // The distance isn't asked: a comrade far away gets this reason too, as long as the attacker
    // has an attack area at all.
    const bool onComrade =
        history->FindOwnActorPosition(&attacker, cell.x, cell.y) && !attacker.getAttackAreaPoint(0).empty();
    return onComrade ? "bunenggongjijifangbudui" : nullptr;
}

}  // namespace

std::string BattleScreen::clickTarget() {
    const SkillAttr* const skill = controler.selectedSkill;
    if (skill && skill->seid == SkillKinds::ExchangePlaces) return clickExchangeTarget();
    const ActionSingleGain* const entry = controler.getSingleGain(cursor_.x, cursor_.y, false);
    // Without an entry the tap missed the targets, which may take the choice back. A refused
    // entry, by contrast, leaves the choice open for another tap.
    if (!entry) return clickBesideTargets();
    std::string refusal = refusalOf(*entry, cursor_);
    if (refusal.empty()) actOnTarget();
    return refusal;
}

/// An exchange of places takes two taps. The second unit need only be near the first, not near the caster.
std::string BattleScreen::clickExchangeTarget() {
    // A static set, shared with actOnTarget, which keeps the targets named in it. Here it holds
    // one id between the two taps.
    std::set<int>& chosen = ActionGain::msSwapActorId;
    HistoryActor* const caster = history->curActor;
    const SkillAttr* const skill = controler.selectedSkill;
    const HistoryActor* const first = chosen.size() == 1 ? history->FindActor(*chosen.begin()) : nullptr;
    const bool nearFirst = first && rowReaches(qmData->dic_mp_se.row(skill->getSkillEffectId(caster)),
                                               standingCell(*first), cursor_);

    // For a second unit that the caster couldn't aim at itself: its entry is worked out here. A
    // unit that has an entry takes the common way further down.
    if (nearFirst && pointedUnit_ && !controler.getSingleGain(cursor_.x, cursor_.y, false)) {
        auto& candidates = controler.ai.gainList;
        const auto atFirst = std::ranges::find_if(candidates, [&](const ActionGain& action) {
            return action.skill == skill && DPoint{action.targetX, action.targetY} == standingCell(*first);
        });
        if (atFirst != candidates.end()) {
            // Worked on as a copy, so a refusal leaves the candidate for the first unit untouched.
            ActionGain atSecond = *atFirst;
            ActionSingleGain second = CalcSkillSingleGain(caster, pointedUnit_, skill, &atSecond);
            if (std::string refusal = refusalOf(second, cursor_); !refusal.empty()) return refusal;
            // Aimed at the tapped cell, so that the search by cursor in actOnTarget can find the
            // candidate there.
            atSecond.targetX = cursor_.x;
            atSecond.targetY = cursor_.y;
            // An older entry of the same unit has to go, or it would be listed twice.
            std::erase_if(atSecond.targets, [&](const auto& entry) { return entry.actor == pointedUnit_; });
            atSecond.targets.push_back(std::move(second));
            *atFirst = std::move(atSecond);
            chosen.insert(pointedUnit_->actorId);
            actOnTarget();
            return "";
        }
    }

    const ActionSingleGain* const entry = controler.getSingleGain(cursor_.x, cursor_.y, false);
    if (!entry) return clickBesideTargets();
    if (std::string refusal = refusalOf(*entry, cursor_); !refusal.empty() || !entry->actor) return refusal;
    // The first choice stays when it is tapped again: with {7}, another tap on 7 brings the text
    // and leaves {7}.
    if (chosen.contains(entry->actor->actorId)) return LL("liangcimubiaobunengxiangtong");
    // A valid target far from the first starts the choice over. With {7}, a far unit 9 gives {9},
    // and a near one gives {7, 9} and the exchange begins.
    if (!nearFirst) chosen.clear();
    chosen.insert(entry->actor->actorId);
    if (chosen.size() == 2) actOnTarget();
    return "";
}

/// A tap on a unit of the wrong side keeps the choice; any other takes it back.
std::string BattleScreen::clickBesideTargets() {
    HistoryActor& unit = *history->curActor;
    const SkillAttr* const skill = controler.selectedSkill;
    const char* const wrongSide = controler.selectedGoods ? wrongSideForItem(unit, cursor_)
                                  : skill                 ? wrongSideForSkill(unit, *skill, cursor_)
                                                          : wrongSideForBlow(unit, cursor_);
    if (wrongSide) return LL(wrongSide);
    const char* const outOfRange =
        controler.selectedGoods || skill ? "buzaishiyongfanweinei" : "buzaigongjifanweinei";
    // Noted before cancelChoice, which looks pointedUnit_ up anew and drops the skill and the
    // item. The text above is picked beforehand for the same reason.
    const bool onUnit = pointedUnit_ != nullptr;
    cancelChoice();
    return onUnit ? LL(outOfRange) : "";
}

void BattleScreen::actOnTarget() {
    const SkillAttr* const skill = controler.selectedSkill;
    actionMenu->setVisible(false);
    // Called for its effect, as the result is dropped; mostGain is read right after it.
    controler.getSingleGain(cursor_.x, cursor_.y, true);
    if (auto& action = controler.ai.mostGain; action && skill && skill->seid == SkillKinds::ExchangePlaces) {
        // The candidate may list more units than the two chosen ones. The others are struck off
        // before the action starts, so that they take no part in the exchange.
        std::erase_if(action->targets, [](const ActionSingleGain& entry) {
            return !entry.actor || !ActionGain::msSwapActorId.contains(entry.actor->actorId);
        });
    }
    controler.ActorDoAction();
    playSound(kChooseSound);
}

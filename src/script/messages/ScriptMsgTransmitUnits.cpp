// Messages on the units of the battle and on what plays over them.
#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Dice.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/BattleSides.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "model/wars/CellRect.h"
#include "script/ScriptUnits.h"
#include "script/actions/ScriptChangeActorState.h"
#include "script/actions/ScriptRunBuffAction.h"
#include "script/messages/ScriptMsgTransmit.h"
#include "ui/battle/overlays/ActionLayer.h"

namespace {

/// Null also for a skill that has no animation, or while there is nowhere to play it.
const SkillAttr* animatedSkill(int skillId) {
    // Skill ids count from 1 and table rows from 0. The test for the action layer belongs here
    // because the callers use the layer without testing it again.
    const SkillAttr* const skill = skillId > 0 ? qmData->dic_skill.row(skillId - 1) : nullptr;
    return skill && skill->animation[1] != 0 && SceneHandler::getInstance()->getActionLayer() ? skill
                                                                                              : nullptr;
}

void playSoundOf(const SkillAttr& skill) {
    if (skill.mp3 != 0) ChessPlayNetSound(skill.mp3, "skill");
}

/// Messages count the sides from 1, and 4 is all of them.
History::Units unitsOfSelector(int selector) {
    // A selector of 0 has to give no units: raiseAbilities uses it to say that its ids are a list
    // and handles them by itself.
    return selector > 0 ? unitsOfSide(selector - 1) : History::Units{};
}

/// Runs of digits, whatever stands between them.
std::vector<int> digitRuns(std::string text) {
    // A minus sign turns into a blank like other separators, so no number comes out negative.
    std::ranges::replace_if(
        text, [](char c) { return c < '0' || c > '9'; }, ' ');
    std::vector<int> numbers;
    for (const auto& [position, run] : ChessData::getStringMap(text, ' '))
        numbers.push_back(leadingNumber(run));
    return numbers;
}

bool hasIdBetween(const HistoryActor& unit, const IntMap& range) {
    // Ids in messages are actor ids plus 1, and both ends belong to the range: 3 and 5 match the
    // actor ids 2, 3 and 4.
    return unit.actorId + 1 >= valueAt(range, 0) && unit.actorId + 1 <= valueAt(range, 1);
}

}  // namespace

// --- Animations

void ScriptMsgTransmit::RunSkillAction(const MessageLines& lines) {
    const std::vector<int> numbers = splitNumbers(lines[0], '&');
    // The line gives the skill, x and y. With fewer than three numbers nothing plays, and the
    // indexes 1 and 2 below aren't read.
    const SkillAttr* const skill = numbers.size() >= 3 ? animatedSkill(numbers[0]) : nullptr;
    if (!skill) return;
    const CellRect cell = CellRect::between(numbers[1], numbers[2], numbers[1], numbers[2]);
    SceneHandler::getInstance()->getActionLayer()->ScriptRunAction(skill->animation[1], skill->animation[2],
                                                                   cell.x1, cell.y1);
    playSoundOf(*skill);
}

void ScriptMsgTransmit::RunSkillBossAction(const MessageLines& lines) {
    enum { kPresents = 1, kPlaysOver };
    const std::vector<int> numbers = splitNumbers(lines[0], '|');
    if (numbers.size() < 3) return;
    const int mode = numbers[0], heroId = numbers[1];
    const SkillAttr* const skill = animatedSkill(numbers[2]);
    // Skill and hero are both looked up before anything is shown, so a message that lacks either
    // one doesn't move the view.
    HistoryActor* const boss = history->heroes.find(heroIndexOf(heroId));
    if (!skill || !boss) return;

    CenterActor(boss);
    ActionLayer& layer = *SceneHandler::getInstance()->getActionLayer();
    if (mode == kPresents) {
        // A fresh flag for every presentation, set to 1 before the layer receives it, so that one
        // left from an earlier message isn't used again.
        work_.bossBusy = std::make_shared<int>(1);
        layer.ScriptRunBossHideAction(skill->animation[1], skill->animation[2], heroId, work_.bossBusy);
    } else if (mode == kPlaysOver) {
        layer.RunAction(skill->animation[1], skill->animation[2], nullptr, boss, "", false);
    } else {
        // An unknown mode leaves before the sound, though CenterActor has been called by then.
        return;
    }
    playSoundOf(*skill);
}

// --- Who stands where

void ScriptMsgTransmit::limitMovement(const MessageLines& lines) {
    // The two corners may be written with whatever separators, as digitRuns keeps just the digits.
    // Fewer than four numbers leave all barriers as they were.
    const std::vector<int> corners = digitRuns(lines[0]);
    if (corners.size() < 4) return;
    const CellRect area = CellRect::between(corners[0], corners[1], corners[2], corners[3]);
    // These numbers serve as hero indexes as they stand, without the heroIndexOf that putBuffsOn
    // and raiseAbilities apply to theirs.
    for (const int heroIndex : splitNumbers(lines[1], ','))
        if (HistoryActor* const unit = history->FindBattleActor(heroIndex)) {
            // The barrier is tied to the present scene. The scene's number is stored one higher,
            // so scene 0 is kept as 1 and differs from a field that is zero.
            unit->moveBarrierScene = static_cast<int16_t>(history->battleSceneNo + 1);
            unit->moveBarrierMinX = static_cast<int16_t>(area.x1);
            unit->moveBarrierMinY = static_cast<int16_t>(area.y1);
            unit->moveBarrierMaxX = static_cast<int16_t>(area.x2);
            unit->moveBarrierMaxY = static_cast<int16_t>(area.y2);
        }
}

void ScriptMsgTransmit::findAmbushers(const MessageLines& lines) {
    const CellRect area = CellRect::between(ChessData::getMapJsonData(lines[0]));
    // Ambushers are enemies that are still hidden, have HP left and stand in the area. They are
    // added to the units that the script works on; nothing is revealed here.
    for (HistoryActor* const unit : history->enemyList)
        if (unit->hidden != 0 && currentHp(*unit) > 0 && area.contains(unit->cell_x, unit->cell_y))
            work_.units.push_back(unit);
    // Sorted by x, then by y, so the order follows the map and not the enemy list. The sort covers
    // the whole of work_.units, with whatever was in it before.
    std::ranges::stable_sort(work_.units, {},
                             [](const HistoryActor* unit) { return std::pair(unit->cell_x, unit->cell_y); });
}

void ScriptMsgTransmit::findSinkingUnits(const MessageLines& lines) {
    // A line holds the place of an own unit, counted from 1, and a switch that must be 1. "3&1"
    // takes the unit at index 2, while "3&0" is passed over.
    for (const std::string& line : lines)
        if (const std::vector<int> numbers = splitNumbers(line, '&'); numbers.size() >= 2 && numbers[1] == 1)
            if (HistoryActor* const unit = ownUnitAt(std::max(numbers[0], 0) - 1))
                work_.units.push_back(unit);
    // The wait is set just when somebody was found, so a message without sinking units doesn't
    // hold the script up for it.
    if (!work_.units.empty()) waitUntil = 20;
}

void ScriptMsgTransmit::withdrawOwnUnits(const MessageLines& lines) {
    for (HistoryActor* const unit : unitsOfSide(Sides::Own)) {
        if (std::ranges::count(lines, unit->actorId + 1, leadingNumber) == 0) continue;
        // Read before recoverState, so that the branch below goes by the state in which the
        // message found the unit.
        const bool takenOver = unit->controlRounds != 0;
        unit->recoverState();
        if (takenOver) {
            unit->delete_controlled_by_enemy();
        } else {
            std::erase(history->ownList, unit);
            if (BattleControler::getBattleActor(unit->actorId)) unit->hidden = 1;  // or its figure would stay
        }
    }
}

// --- HP, buffs and abilities

void ScriptMsgTransmit::changeHpInArea(const MessageLines& lines) {
    enum { kHp = 1, kMp };
    const int kind = leadingNumber(lines[0]);
    // The amount is a mode and a value, and mode 1 makes the value a percentage of the unit's
    // total. The ids are the two ends of a range.
    const IntMap amount = ChessData::getSeidData(lines[1]), ids = ChessData::getSeidData(lines[3]);
    const IntMap first = ChessData::getSeidData(fieldOf(lines[2], 0)),
                 last = ChessData::getSeidData(fieldOf(lines[2], 1));
    // These corners count the border already.
    const CellRect area =
        CellRect{valueAt(first, 0), valueAt(first, 1), valueAt(last, 0), valueAt(last, 1)}.onMap();
    const auto changeOf = [&](const HistoryActor& unit, int pool) {
        constexpr int64_t kLargest = 1'000'000'000;
        const int64_t value = valueAt(amount, 1);
        // The product is made in 64 bits. With a total of 250 and a value of -30 the change is
        // -75. The clamp keeps the result within an int, also after its sign is turned below.
        const int64_t change = valueAt(amount, 0) == 1 ? unit.getTotalAbility(pool) * value / 100 : value;
        return static_cast<int>(std::clamp(change, -kLargest, kLargest));
    };
    for (int x = area.x1; x <= area.x2; ++x)
        for (int y = area.y1; y <= area.y2; ++y) {
            const HistoryActor* const unit = history->FindActorPosition(x, y);
            // Units without HP have to be left out: at 0 HP the lower limit in the next step would
            // be 1 and would bring them back.
            if (!unit || currentHp(*unit) < 1 || !hasIdBetween(*unit, ids)) continue;
            // A loss of HP stops at 1, so this message can't kill: at 40 HP a change of -60
            // becomes -39. ofLosses counts losses as positive, hence the minus signs. The changes
            // are queued as commands and not applied here.
            const int hp = std::max(kind == kHp ? changeOf(*unit, Ability::Hp) : 0, 1 - currentHp(*unit));
            const int mp = kind == kMp ? changeOf(*unit, Ability::Mp) : 0;
            if (hp != 0 || mp != 0)
                work_.subCommands.push_back(ScriptChangeActorState::ofLosses(unit->actorId, -hp, -mp));
        }
}

void ScriptMsgTransmit::drawBuffs(const MessageLines& lines) {
    for (const std::string& line : lines) {
        const std::vector<int> buffs = numberList(fieldOf(line, 2));
        // A unit draws without putting back, so it can't get more buffs than are listed. The limit
        // also keeps Dice::below from being asked about an empty list.
        const int count = std::clamp(leadingNumber(fieldOf(line, 1)), 0, static_cast<int>(buffs.size()));
        // All units get their first buff together, then their second.
        std::vector<std::map<int, BuffAction>> passes(static_cast<size_t>(count));
        for (const HistoryActor* const unit : unitsOfSelector(leadingNumber(fieldOf(line, 0)))) {
            if (unit->hidden != 0) continue;
            // Every unit draws from the full list, whatever the units before it got.
            std::vector<int> left = buffs;
            for (auto& pass : passes) {
                int& drawn = left[static_cast<size_t>(Dice::below(static_cast<int>(left.size())))];
                // The last buff fills the gap of the drawn one and is then cut off at the end.
                // With 4, 7, 9 and place 0 drawn, the unit gets 4 and 9, 7 remain.
                pass[unit->actorId] = {unit->actorId, std::exchange(drawn, left.back()), -1};
                left.pop_back();
            }
        }
        for (auto& pass : passes)
            if (!pass.empty())
                work_.subCommands.push_back(std::make_unique<ScriptRunBuffAction>(std::move(pass)));
    }
}

void ScriptMsgTransmit::putBuffsOn(const MessageLines& lines) {
    for (const std::string& line : lines) {
        // The unit is looked up once for the line and may be null, as the test below allows. Buff
        // ids are row numbers as they stand, unlike skill ids, which are lowered by 1.
        HistoryActor* const unit = history->FindBattleActor(heroIndexOf(leadingNumber(fieldOf(line, 0))));
        for (const int buffId : numberList(fieldOf(line, 1))) {
            if (unit && qmData->net_buff.row(buffId)) changeBuffAndShow(*unit, buffId, -1);
        }
    }
}

void ScriptMsgTransmit::raiseAbilities(const MessageLines& lines) {
    for (const std::string& line : lines) {
        const int selector = leadingNumber(fieldOf(line, 0)), kind = leadingNumber(fieldOf(line, 1));
        // The selector decides how the ids are read. With 3 and 7, selector 1 raises own units
        // from id 3 to id 7, while selector 0 raises the heroes 3 and 7 alone, whichever side they
        // are on.
        const IntMap ids = ChessData::getSeidData(fieldOf(line, 2)),
                     bonuses = ChessData::getSeidData(fieldOf(line, 3));
        for (HistoryActor* const unit : unitsOfSelector(selector))
            if (hasIdBetween(*unit, ids)) unit->addBaseAbility(bonuses, kind);
        if (selector != 0) continue;
        for (const auto& [position, heroId] : ids)
            if (HistoryActor* const unit = history->FindBattleActor(heroIndexOf(heroId)))
                unit->addBaseAbility(bonuses, kind);
    }
}

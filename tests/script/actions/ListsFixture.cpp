/*
 * Prints the commands of a script list as short lines of text, so that tests can compare whole
 * lists by value, and sets up the battle that they start from. The constructor registers buffs and
 * fills HP. After that lines and applyChanges both walk scripts.curList: the one turns each
 * command into text through lineOf, the other runs only the state changes in it. Neither generates
 * anything, so a test has to have its list generated first.
 */
#include "ListsFixture.h"

#include "base/Format.h"
#include "model/wars/WinConditionTool.h"
#include "script/actions/ScriptChangeActorState.h"
#include "script/actions/ScriptRunAction.h"
#include "script/actions/ScriptRunBuffAction.h"
#include "script/commands/ScriptBattleActorRelive.h"
#include "script/commands/UnitCommands.h"

// The casts are tried in turn and the first type that fits decides the text. A command of no
// listed type is named by its code alone, and a code that isn't in the map gives "unknown".
static std::string lineOf(const Script& command) {
    if (const auto* pose = dynamic_cast<const ScriptBattleActorAction*>(&command)) {
        std::string line = formatText("pose %d %d", pose->actorId, pose->pose);
        // Zero numbers are left out, so a pose with hpNumber 30 and zeros elsewhere ends in " hp
        // 30" and nothing more.
        for (const auto& [name, number] : {std::pair{"hp", pose->hpNumber},
                                           {"mp", pose->mpNumber},
                                           {"barrier", pose->fourthNumber},
                                           {"wait", pose->extraFrames}})
            if (number != 0) line += formatText(" %s %d", name, number);
        // Compared with 0 and not tested for truth, because 0 is a real actor id (the hero's) and
        // only a negative value means no carrier.
        if (pose->numberCarrier >= 0) line += formatText(" over %d", pose->numberCarrier);
        return pose->critical ? line + " critical" : line;
    }
    if (const auto* turn = dynamic_cast<const ScriptBattleActorTurn*>(&command))
        return formatText("turn %d %d", turn->actorId, turn->faceActorId);
    if (const auto* change = dynamic_cast<const ScriptChangeActorState*>(&command)) {
        // A command that carries states prints only those. Its losses don't show in the text, so
        // they have to be checked on the unit.
        if (change->stateFlags != 0)
            return formatText("states %d %d", change->actorId, int{change->stateFlags});
        return formatText("lose %d %d %d", change->actorId, change->hpLoss, change->mpLoss) +
               (change->showMiss ? " missed" : "");
    }
    if (const auto* run = dynamic_cast<const ScriptRunAction*>(&command)) {
        const auto& played = run->animation;
        return formatText(
            "play %s on %d",
            played.animationName.empty() ? std::to_string(played.animationId) : played.animationName,
            int{(played.atSource ? played.source : played.target)->actorId});
    }
    if (const auto* buff = dynamic_cast<const ScriptRunBuffAction*>(&command))
        return formatText("buff %d %d", int{buff->unit->actorId}, buff->buffId);
    if (const auto* arrival = dynamic_cast<const ScriptBattleActorRelive*>(&command))
        return formatText("arrive %d at %d %d mode %d", arrival->actorId, arrival->x, arrival->y,
                          static_cast<int>(arrival->towerMode));
    return valueAt(
        std::map<int, std::string>{
            {9, "delay"}, {20, "speech"}, {22, "caption"}, {35, "sound"}, {50, "walk"}},
        command.code, "unknown");
}

ListsFixture::ListsFixture() {
    for (const int id : {1, 2, 3, 4, 5, 6, 20, 21, 101, 103, 105, 111, 521}) addBuff(id, false);
    for (const int id : {30, 100, 102, 104, 110, 500, 512, 513, 519}) addBuff(id, true);
    for (HistoryActor* unit : {&ally, &foe, &archer}) {
        unit->setActorIdAttribute("BASE_HP", 200);
        setHp(*unit, 200);
    }
    tables.killIdTable.resize(static_cast<size_t>(tables.dic_hero.size()));
    WinConditionTool::getInstance()->InitBattleCondition();
}

ListsFixture::Lines ListsFixture::lines() const {
    Lines all;
    for (const auto& command : *scripts.curList) all.push_back(lineOf(*command));
    return all;
}

ListsFixture::Lines ListsFixture::lines(std::string_view word) const {
    Lines found = lines();
    std::erase_if(found, [word](const std::string& line) { return !line.starts_with(word); });
    return found;
}

void ListsFixture::applyChanges() {
    // The code is tested first, so HandleScript isn't called on other commands at all. A state
    // change is called until it answers zero or less, as it spreads its work over several calls.
    for (const auto& command : *scripts.curList)
        while (command->code == ScriptCode::ChangeActorState && command->HandleScript() > 0) {
        }
}

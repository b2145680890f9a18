/*
 * Puts one own unit, or in an arena the player's whole line-up, on the map. A line-up takes
 * precedence and makes the slot and cell from initPara irrelevant, though facing and hidden still
 * apply. Otherwise the slot is shifted to the current page of a large force, and the unit found
 * there is placed and has its level capped. A slot without a unit ends the command with nothing
 * placed.
 */
#include "script/dispatch/ScriptDispatchOwn.h"

#include "battle/flow/LateUnits.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/wars/CellRect.h"
#include "model/wars/WarLevels.h"
#include "script/ScriptUnits.h"
#include "script/ScriptValues.h"
#include "script/dispatch/ArenaLineUp.h"
#include "script/dispatch/DispatchEntry.h"

void ScriptDispatchOwn::initPara(ParamReader& in) {
    ownSlot = in.wide();
    cellX = in.cell();
    cellY = in.cell();
    facing = in.value();
    if (facing == -1) facing = 2;
    hidden = in.value();
}

void ScriptDispatchOwn::turnToPage(int page) {
    ownSlot = wrappingAdd(ownSlot, page * ScriptValues::kOwnPageSize);
}

int ScriptDispatchOwn::HandleScript() {
    if (const auto lineUp = ArenaLineUp::ofPlayer()) {
        placeLineUp(*lineUp);
        return kDone;
    }
    const int page = history->scriptVars[ScriptValues::OwnPage];
    if (history->scriptVars[ScriptValues::LargeForce] == 1 && page >= 1) turnToPage(page);
    HistoryActor* const unit = ownUnitAt(ownSlot);
    if (!unit) return kDone;

    place(*unit, cellX, cellY);
    setActorRealLv(*unit);
    // The partner of a hero who isn't single has his level capped too, but he takes over the cell
    // only from a main hero. placeLateUnit gets the unit alone.
    if (HistoryActor* const partner =
            unit->getHeroType() != HeroTypes::Single ? history->heroes.find(unit->partnerIndex) : nullptr) {
        if (unit->getHeroType() == HeroTypes::Main) {
            partner->cell_x = unit->cell_x;
            partner->cell_y = unit->cell_y;
        }
        setActorRealLv(*partner);
    }
    placeLateUnit(*unit);
    return kDone;
}

void ScriptDispatchOwn::place(HistoryActor& unit, int x, int y) const {
    standReady(unit, x, y, facing, hidden);
    unit.side = Sides::Own;
    unit.aiMode = AiModes::Advance;
}

void ScriptDispatchOwn::setActorRealLv(HistoryActor& unit) {
    const int skillLevel = WarLevels::capOwn(unit);
    unit.dropWrittenAbilities();
    unit.UpdataGoodEffect();
    unit.UpdateSkills(skillLevel);
}

void ScriptDispatchOwn::placeLineUp(const ArenaLineUp& lineUp) const {
    for (const ArenaLineUp::Place& each : lineUp.places) {
        place(*each.unit, each.x + kMapBorder, each.y + kMapBorder);
        // insert tells whether the actor is new to the set, so a unit that is placed again while
        // commandMemory still holds it gets false.
        each.strengthen(history->commandMemory.strengthened.insert(each.unit->actorId).second);
    }
}

/*
 * Turns up to twenty entries of the scene into allies. Each hero found is borrowed, moved to the
 * friendly side and placed, unless the player has deployed him. One from outside the army is then
 * reset to a plain friend, with a level based on the war's. Last, the level is adjusted and
 * capped, and goods effects and skills are updated after it, so that they follow the final level.
 */
#include "script/dispatch/ScriptDispatchFriend.h"

#include "battle/flow/LateUnits.h"
#include "battle/screen/BattleScreen.h"
#include "data/ChessData.h"
#include "model/state/BattleSides.h"
#include "model/state/BorrowedHeroes.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/WarLevels.h"

void ScriptDispatchFriend::initPara(ParamReader& in) {
    for (DispatchEntry& entry : entries_) entry = DispatchEntry::read(in, false);
}

// The entry is changed as well: HandleScript goes on to use the decoded offset. With enemyLevel 20
// and a decoded offset of -25, the level is 1, not -5.
static void makePlainFriend(HistoryActor& unit, DispatchEntry& entry) {
    entry.decodeLevelOffset();
    unit.setActorIdAttribute("ACTOR_LEVEL", std::max(currentWar().enemyLevel + entry.levelOffset, 1));
    unit.quality = 1;
    unit.experience = 0;
    unit.isPlain = false;
    unit.SetNullGood();
}

/// Whom the player has deployed gets his place by another command, which may come later. A scene that has yet
/// to choose the own force leaves its friends out of it.
static bool isDeployed(const HistoryActor& unit) {
    const BattleScreen* const screen = BattleScreen::current();
    return std::ranges::count(history->ownList, &unit) > 0 &&
           !BattleControler::getBattleActor(unit.actorId) &&
           !(screen && screen->controler.scripts.hasAhead(ScriptCode::ConfigOwnForce));
}

int ScriptDispatchFriend::HandleScript() {
    const WarLevels levels;
    for (DispatchEntry& entry : entries_) {
        HistoryActor* const unit = history->heroes.find(entry.heroIndex);
        if (!unit || isDeployed(*unit)) continue;
        borrowHero(*unit);
        // A failed move ends the whole command, not just this entry.
        if (!moveToSide(*unit, Sides::Friendly)) break;
        entry.place(*unit);
        if (!history->inArmy(entry.heroIndex)) makePlainFriend(*unit, entry);

        const int level = levels.adjusted(levelOf(*unit), entry.levelOffset);
        unit->setActorIdAttribute("ACTOR_LEVEL", std::min(level, WarLevels::kHighest));
        unit->dropWrittenAbilities();
        unit->UpdataGoodEffect();
        unit->UpdateSkills(0);
        history->LoadBattleActorImage(entry.heroIndex);
        placeLateUnit(*unit);
    }
    return kDone;
}

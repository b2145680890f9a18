// Wars without the screens of their modes.

#include "data/ChessData.h"
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "ui/battle/DropGoodsTableView.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/kit/DialogParts.h"

namespace host {

/// A city's arena has no deployment: the army's first heroes fight a challenger who has the same.
static void openArenaFight(const NetWarInfo& war) {
    // The line-up takes at most six heroes from the front of the army; a shorter army fills only
    // as many places as it has.
    constexpr int kPlaces = 6, kMiddleColumn = 10;
    CityPVPData& arena = *CityPVPData::getInstance();
    arena.WarId = war.warId;
    arena.MidIndex = kMiddleColumn;
    arena.player = {};
    arena.player.Name = war.name;
    PVPArrayInfo lineUp{.IsInit = true, .ArrayID = 1};
    history->ownList.clear();
    for (int place = 0; place < kPlaces && place < std::ssize(history->army); ++place) {
        const int index = history->army[static_cast<size_t>(place)];
        history->AddBattleOwn(index);
        // Places count from 0, but the hero ids here are the index plus one: index 4 in place 0
        // gives {0, 0, 5}, and the challenger's hero is stored under 5 as well.
        lineUp.items[place] = {place, place, index + 1};
        arena.player.opponentHeroes[index + 1] = {
            .HeroID = index + 1, .LV = history->heroes[index].getActorIdAttributeValue("ACTOR_LEVEL")};
    }
    // Both sides get the same line-up, the player as attack and the challenger as defence, so the
    // fight is against a copy of one's own heroes at their own levels.
    arena.lineups[CityPVPData::kAttack] = arena.player.defLineup = lineUp;
    // The mode and the id have to be in the history before prepareBattle, which is told neither of
    // them.
    history->BattleMode = war.battleMode;
    history->battleWarId = war.warId;
    history->prepareBattle(false);
    enterBattle();
}

static void openWar(int warId) {
    // Both arenas and deployments draw on the army, so this is checked before the war is even
    // looked up. The panel of doors shows the text of the exception to the player.
    if (history->army.empty()) throw std::runtime_error("a war needs a player who has entered the city");
    const NetWarInfo* const war = qmData->warMap.row(warId);
    if (!war) throw std::runtime_error("there is no war " + std::to_string(warId));
    // Wars of model 1 skip the deployment and go straight into a battle.
    if (war->model == 1) return openArenaFight(*war);
    // The last argument is 0 only when stage and difficulty are both 0; otherwise it is at least
    // 1. Stage 3 with difficulty 0 gives 1, stage 0 with difficulty 2 gives 2.
    openDeployment(war->battleMode, warId,
                   war->stage != 0 || war->difficulty != 0 ? std::max(war->difficulty, 1) : 0);
}

static void openDrops(int) {
    VxLayer* const dialog = VxLayer::create();
    engine::Node* const panel = addPanel(dialog, "new_ui/battle/battle_bg1.png");
    DropGoodsTableView* const strip = addTo(panel, DropGoodsTableView::create({{10001, 120000},
                                                                               {10000, 30},
                                                                               {4, 1},
                                                                               {4009, 2},
                                                                               {3013, 5},
                                                                               {2001, 3},
                                                                               {2012, 1},
                                                                               {2018, 10},
                                                                               {2103, 2},
                                                                               {1501, 1}}));
    // Half the strip's size is taken off the middle of the panel, which centres a strip that is
    // placed by its lower left corner.
    strip->setPosition(middleOf(*panel) -
                       engine::Vec2{DropGoodsTableView::kSize.width, DropGoodsTableView::kSize.height} *
                           0.5f);
    panel->addChild(closeButton({587, 372}, dialog));
    showScreen(dialog);
}

Doors battleDoors() {
    return {
        {.name = "war",
         .open = openWar,
         .numbers = {500, 501, 502, 503, 504, 505, 901, 1629, 1101, 1301, 1801, 1901, 2001}},
        {.name = "drops", .open = openDrops},
    };
}

}  // namespace host

// Wars without the screens of their modes.

#include "data/ChessData.h"
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "model/state/History.h"
#include "ui/battle/DropGoodsTableView.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/kit/DialogParts.h"

namespace host {

static void openWar(int warId) {
    if (history->army.empty()) throw std::runtime_error("a war needs a player who has entered the city");
    const NetWarInfo* const war = qmData->warMap.row(warId);
    if (!war) throw std::runtime_error("there is no war " + std::to_string(warId));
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
         .numbers = {500, 501, 502, 503, 504, 505, 1629, 1101, 1301, 1801, 1901, 2001}},
        {.name = "drops", .open = openDrops},
    };
}

}  // namespace host

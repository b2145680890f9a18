/*
 * Shows a strip of cards, one for each row of net_pk, and starts the mode whose card is tapped.
 * isCardOpen() is the one test behind both look and tap: drawing asks it silently to decide on
 * grey, and tapping asks it again with a toast.
 */
#include "ui/arena/PVPSelectLayer.h"

#include "app/SceneHandler.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/screens/PVPData.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/hub/CityBuildings.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/TileStrip.h"

using namespace engine;

namespace {

// These are positions in the strip, and card n shows row n + 1 of net_pk. Their order must
// therefore match the table's rows.
enum SelectCard { kExpeditionCard, kArenaCard };

/// With `tell` a toast says why not.
bool isCardOpen(int card, bool tell) {
    constexpr size_t kArenaHeroes = 6;
    if (card == kExpeditionCard) return cityBuilding(Building::Arena).gate(tell);
    // A further row in the table would give a grey card whose tap does nothing, without a toast.
    if (card != kArenaCard) return false;
    if (tell && history->army.size() < kArenaHeroes) refuseWith(LL("pvpentrycondition"));
    return history->army.size() >= kArenaHeroes;
}

Node* selectCardPicture(int card) {
    const DailyWar* const row = qmData->net_pk.row(card + 1);
    if (!row) return nullptr;
    Sprite* const picture = sharedPicture(formatText("new_ui/pvp/pvp_tit%d.png", row->mapImg));
    if (!isCardOpen(card, false)) addSpriteGray(picture);
    return picture;
}

void showSelectLayer(int card) {
    // Asked anew at the tap, as the army may have changed since the card was drawn.
    if (!isCardOpen(card, true)) return;
    card == kExpeditionCard ? BattleLadder::getInstance()->SendNetData() : PVPData::getInstance()->startPVP();
}

}  // namespace

void PVPSelectLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<PVPSelectLayer>());
}

bool PVPSelectLayer::init() {
    if (!VxLayer::init()) return false;
    addBackdrop("new_ui/main/xc_bg3.jpg");
    addChild(tileStrip(qmData->net_pk.size(), selectCardPicture, showSelectLayer));
    addBackButton();
    addExchangeButton("new_ui/img_global/global_ph_icon6.png", ExchangeEntry::Tokens);
    TitleBarLayer::install(this, BarSlot::ArenaSelect);
    return true;
}

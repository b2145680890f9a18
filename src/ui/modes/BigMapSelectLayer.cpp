/*
 * Shows one tile for each row of net_bigmap and sends a tapped tile's mapId to initBattleLayer().
 * That either opens the city map over this screen or hands over to the shared object in charge of
 * the mode.
 */
#include "ui/modes/BigMapSelectLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/BattleMode.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "net/screens/HttpReqTools.h"
#include "ui/campaign/DestroyCityLayer.h"
#include "ui/citywar/EliteArmyData.h"
#include "ui/citywar/RandomData.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/TileStrip.h"
#include "ui/kit/overlays/Overlays.h"

using namespace engine;

BigMapSelectLayer* BigMapSelectLayer::create(int battleMode, int warId) {
    return makeInit<BigMapSelectLayer>(battleMode, warId);
}

void BigMapSelectLayer::open(int battleMode, int warId) {
    SceneHandler::getInstance()->addFuncLayer(create(battleMode, warId));
}

bool BigMapSelectLayer::init(int battleMode, int warId) {
    if (!VxLayer::init()) return false;
    removeLoading();
    addBackdrop("new_ui/main/xc_bg2.jpg");
    TitleBarLayer::install(this, BarSlot::Regions);

    // Holds pointers to the rows, not copies, and both callbacks keep using them by tile index.
    // The rows must therefore stay in place while the screen is open.
    std::vector<const DailyWar*> regions;
    for (const auto& [id, row] : qmData->net_bigmap) regions.push_back(&row);
    const auto picture = [regions](int index) {
        return sharedPicture(
            formatText("new_ui/ppk/big_tit%d.png", regions[static_cast<size_t>(index)]->mapImg));
    };
    addChild(tileStrip(static_cast<int>(regions.size()), picture, [this, regions](int index) {
        initBattleLayer(regions[static_cast<size_t>(index)]->mapId);
    }));
    addExchangeButton("img_ui/city/map_icon100.png", ExchangeEntry::Glory);
    addBackButton();
    // Both conditions count: open()'s default warId of 0 leaves the regions in view.
    if (battleMode == BattleModes::CityConquest && warId != 0) showCities(warId);
    return true;
}

// The strip shows every row, whatever its id, so a new region needs a case here; until then a tap
// on it only gives the refusal text.
void BigMapSelectLayer::initBattleLayer(int regionId) {
    enum Region { RandomWars = 9995, Cities = 15000, Country = 30000, EliteArmy = 45000 };
    switch (regionId) {
        case RandomWars:
            return RandomData::getInstance()->init();
        case Cities:
            return showCities(-1);
        case Country:
            return HttpReqTools::getInstance()->onHttpRequest(HttpReqTools::MyPosition, "", nullptr);
        case EliteArmy:
            return EliteArmyData::getInstance()->startPVP();
        default:
            refuseWith(LL("jingqingqidai"));
    }
}

// A tapped tile passes -1, where the return from a battle passes the id of its war.
void BigMapSelectLayer::showCities(int warId) {
    constexpr int kAboveTheBar = 100;
    addChild(DestroyCityLayer::create(warId, 0), kAboveTheBar);
}

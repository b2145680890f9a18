/*
 * Shows the challenge modes as a strip of tiles and turns a tap, or the return from a battle, into
 * the right screen. A static table ties each tile id and battle mode to a gate and an opening
 * function, and both ways in end in initBattleLayer. The server's answer on open wars is kept in
 * groupReply_, loaded into the history and handed to the chapter map. Entries that depend on it
 * ask again whenever it is null.
 */
#include "ui/modes/BloodyBattleSelectLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/BlankResult.h"
#include "ui/challenges/great/GreatBattleLayer.h"
#include "ui/challenges/trial/GJSLBattleLayer.h"
#include "ui/challenges/trial/GJSLFloorLayer.h"
#include "ui/hub/CityBuildings.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/ReachCondition.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/TileStrip.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/modes/OpenGroup.h"
#include "ui/modes/chapters/BBWYBattleLayer.h"
#include "ui/modes/tower/BattleTowerLayer.h"
#include "ui/scenarios/mirror/XmtWarLayer.h"
#include "ui/scenarios/wolf/WolfCityLayer.h"

using namespace engine;

namespace {

// Shared by the entry table and addStrip, which leaves this tile out while bIsOpenWar is not set.
constexpr int kTowerEntry = 90001;

// The numbers are template arguments so that each pair becomes a plain function, which fits the
// gate pointer of an entry.
template <int count, int level>
bool withHeroesOfLevel(bool tell) {
    return isReachCondition(count, level, tell);
}

bool afterFourthMap(bool tell) {
    return isPastCampaignMap(4, tell);
}

/// The war by which the server tells whether the great battle is open.
std::vector<int> greatBattleOpening() {
    // Dereferencing begin() needs a non-empty map. The empty list makes askOpenGroup send "[]".
    if (qmData->net_zmzy_map.empty()) return {};
    return {valueAt(qmData->net_zmzy_map.begin()->second.warIds, 0)};
}

}  // namespace

struct BloodyBattleSelectLayer::Entry {
    // The id is matched with the mapId of a tile's row, the battleMode with the number that a
    // caller of open() passes.
    int id, battleMode;
    /// With `tell` a toast says why not.
    bool (*gate)(bool tell);
    /// Ends by taking the loading overlay down.
    void (*open)(BloodyBattleSelectLayer& hub);
    /// Without it nothing there would seem won.
    bool needsProgress = false;
};

auto BloodyBattleSelectLayer::entryWith(int Entry::*key, int value) -> const Entry* {
    using Hub = BloodyBattleSelectLayer;
    // The table is static because callers keep pointers into it, as init does until the reply
    // arrives. The lambdas capture nothing, or they would not convert to function pointers.
    static constexpr Entry kEntries[] = {
        {9000, BattleModes::WolfCity, withHeroesOfLevel<8, 1>, [](Hub& hub) { WolfCityLayer::ask(&hub); }},
        {9100, BattleModes::Mirror, withHeroesOfLevel<6, 60>, [](Hub& hub) { hub.openMirrorWar(); }, true},
        {9995, BattleModes::GreatBattle, withHeroesOfLevel<12, 100>, [](Hub&) { GreatBattleLayer::open(); },
         true},
        {60100, BattleModes::Chapter, withHeroesOfLevel<6, 40>, [](Hub& hub) { hub.openChapters(); }, true},
        {60102, BattleModes::TrialTower, afterFourthMap, [](Hub& hub) { GJSLBattleLayer::ask(&hub); }},
        {kTowerEntry, BattleModes::BattleTower, withHeroesOfLevel<6, 100>, [](Hub& hub) { hub.openTower(); }},
    };
    // The member pointer serves as the projection: 9000 with &Entry::id and WolfCity with
    // &Entry::battleMode both find the first row.
    const Entry* const found = std::ranges::find(kEntries, value, key);
    return found == std::end(kEntries) ? nullptr : found;
}

BloodyBattleSelectLayer* BloodyBattleSelectLayer::create(int battleMode) {
    return makeInit<BloodyBattleSelectLayer>(battleMode);
}

void BloodyBattleSelectLayer::open(int battleMode) {
    SceneHandler::getInstance()->addFuncLayer(create(battleMode));
}

bool BloodyBattleSelectLayer::init(int battleMode) {
    if (!VxLayer::init()) return false;
    addBackdrop("new_ui/main/xc_bg2.jpg");
    addStrip();
    addExchangeButton("new_ui/img_global/global_ph_icon6.png", ExchangeEntry::Tokens);
    addBackButton();
    TitleBarLayer::install(this, BarSlot::Challenges);

    atDayEnd(this, [this] { groupReply_ = Json::nullValue; });  // the next screen asks again
    const Entry* const reopened = entryWith(&Entry::battleMode, battleMode);
    // With an entry to reopen the overlay stays up, and initBattleLayer ends it. Without one
    // nothing would follow that does, so it goes here.
    if (!reopened) removeLoading();
    askProgress([this, reopened] {
        if (!reopened) return;
        setViewOffset(reopened->id);
        initBattleLayer(reopened->id);
    });
    return true;
}

void BloodyBattleSelectLayer::addStrip() {
    // The strip knows its tiles by index only, so tiles_ must keep its order once the strip is
    // built. The pointers lead into net_xzsc itself.
    for (const auto& [id, row] : qmData->net_xzsc)
        if (row.mapId != kTowerEntry || history->playerInfo->bIsOpenWar) tiles_.push_back(&row);
    const auto picture = [this](int index) {
        const DailyWar& row = *tiles_[static_cast<size_t>(index)];
        Sprite* const tile = sharedPicture(formatText("new_ui/zmzy/xzsc_tit%d.png", row.mapImg));
        const Entry* const entry = entryWith(&Entry::id, row.mapId);
        // The gate is asked silently here. A grey tile can still be tapped, and initBattleLayer
        // then asks with `tell` so that the player learns the reason.
        if (!entry || !entry->gate(false)) addSpriteGray(tile);
        return tile;
    };
    strip_ = addTo(this, tileStrip(static_cast<int>(tiles_.size()), picture, [this](int index) {
                       initBattleLayer(tiles_[static_cast<size_t>(index)]->mapId);
                   }));
}

void BloodyBattleSelectLayer::askProgress(std::function<void()> known) {
    askOpenGroup(this, greatBattleOpening())
        .orElse(&GJSLFloorLayer::endWayBack)
        .then([this, known = std::move(known)](const Json::Value& result) {
            // A blank reply counts as a failure: groupReply_ keeps its old value and `known` is
            // not called.
            if (isBlank(result)) return GJSLFloorLayer::endWayBack();
            // This must be stored before known() runs. The retry from initBattleLayer tests
            // groupReply_ again and would otherwise ask without end.
            groupReply_ = result;
            history->mapProgress->GetBattleImageData()->LoadJsonValue(result);
            history->mapProgress->GetBattleGreatData()->LoadJsonValue(result);
            known();
        });
}

/// Its tile comes to stand second from the left.
void BloodyBattleSelectLayer::setViewOffset(int entryId) {
    const auto tile = std::ranges::find(tiles_, entryId, &DailyWar::mapId);
    // The tile at index 4 scrolls the strip to 3, the first one passes −1. An id without a tile
    // leaves the strip where it is.
    if (tile != tiles_.end()) strip_->scrollTo(static_cast<int>(tile - tiles_.begin()) - 1);
}

void BloodyBattleSelectLayer::initBattleLayer(int entryId) {
    const Entry* const entry = entryWith(&Entry::id, entryId);
    if (!entry) return refuseWith(LL("jingqingqidai"));
    // The call comes back with the same id once the reply is stored, and then passes this test. It
    // stands before the gate, so the gate and the opening function run after the history has been
    // loaded.
    if (entry->needsProgress && groupReply_.isNull())
        return askProgress([this, entryId] { initBattleLayer(entryId); });
    // Either branch ends the overlay: open() by its contract, a refused gate right here.
    entry->gate(true) ? entry->open(*this) : removeLoading();
}

void BloodyBattleSelectLayer::openChapters() {
    removeLoading();
    SceneHandler::getInstance()->addFuncLayer(BBWYBattleLayer::create(groupReply_));
}

void BloodyBattleSelectLayer::openMirrorWar() {
    XmtWarLayer::open();
    groupReply_ = Json::nullValue;  // a chest that is opened there may free the choice of the difficulty
}

void BloodyBattleSelectLayer::openTower() {
    // The tower puts its own question, so its entry does not need groupReply_. Failure and success
    // both take the overlay down, as Entry::open demands.
    Ask(this, "getTowerNum").orElse(removeLoading).then([](const Json::Value& result) {
        removeLoading();
        SceneHandler::getInstance()->addFuncLayer(BattleTowerLayer::create(result));
    });
}

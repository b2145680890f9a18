/*
 * Lists chests by their state and opens the ready ones. Both create() overloads reduce their
 * source to TreasureData, a chest from the game's tables with a title and the player's progress,
 * so init() and all that follows need not know the mode. Progress is fixed when the dialog is
 * made, while the opened mark is read from history each time. After a claim it is therefore enough
 * to set that mark, sort again and refresh the list.
 */
#include "ui/scenarios/TreasureBoxLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/kit/Gains.h"

using namespace engine;
using TreasureData = TreasureBoxLayer::TreasureData;

namespace {

std::vector<TreasureData> chestsOfMap(int mapId, int kind) {
    const MapDateInfo& progress = *history->mapProgress;
    const bool countsWins = kind == BattleModes::Scenario;
    // All chests of a map share this one number; each compares it with its own threshold in
    // state(). Modes other than the scenario count stars.
    const int reached = countsWins ? progress.getRomanceWinGq(mapId) : progress.getMapTotalStar(mapId);
    std::vector<TreasureData> chests;
    if (const auto* const rows = qmData->net_chest.row(mapId))
        for (const auto& [stars, chest] : *rows)
            chests.push_back({&chest, formatText(LL(countsWins ? "tgdgkkq" : "hdbzdxjkkq"), stars), reached});
    return chests;
}

ChestRow rowOfTreasure(const TreasureData& treasure) {
    const NetMapChest& chest = *treasure.chest;
    ChestRow row{treasure.title,
                 {{GoodsIds::Jade, chest.jade},
                  {GoodsIds::Gold, chest.gold},
                  {GoodsIds::ImprovedStone, chest.improvedStone}},
                 treasure.state()};
    row.goods.insert(row.goods.end(), chest.items.begin(), chest.items.end());
    return row;
}

}  // namespace

ChestState TreasureData::state() const {
    // Opened is tested first, since an opened chest has normally reached its threshold too. With a
    // threshold of 10 and a progress of 12 the chest is Ready until the mark is set, then Opened.
    if (history->mapProgress->getMapTreasure(chest->mapId).contains(chest->star)) return ChestState::Opened;
    return progress >= chest->star ? ChestState::Ready : ChestState::Locked;
}

bool hasReadyChest(int mapId) {
    return std::ranges::count(chestsOfMap(mapId, BattleModes::Campaign), ChestState::Ready,
                              &TreasureData::state) > 0;
}

TreasureBoxLayer* TreasureBoxLayer::create(int mapId, EventDelegate* opener, int kind) {
    return makeInit<TreasureBoxLayer>(chestsOfMap(mapId, kind), "new_ui/battle/battle_sbg2.png", opener);
}

TreasureBoxLayer* TreasureBoxLayer::create(const std::map<int, int>& stars, EventDelegate* opener) {
    std::vector<TreasureData> chests;
    for (const auto& [stageId, earned] : stars) {
        const NetMapChest* const chest = qmData->chestByMap.row(stageId);
        const BBWYMap* const stage = qmData->net_bbwy_map.row(stageId);
        // A stage that lacks either its chest or its own row is left out.
        if (chest && stage)
            chests.push_back({chest, formatText(LL("bbwyrewardtitle"), stage->name, chest->star), earned});
    }
    return makeInit<TreasureBoxLayer>(std::move(chests), "new_ui/zmzy/bbwy_bg2.png", opener);
}

bool TreasureBoxLayer::init(std::vector<TreasureData> chests, const char* panel, EventDelegate* opener) {
    if (!VxLayer::init()) return false;
    chests_ = std::move(chests);
    opener_ = opener;
    // Needs chests_ in place, and must itself come before addChestList(), which takes the row
    // count from listed_.
    updateElemList();
    list_ = addChestList(
        this, {panel, "new_ui/battle/battle_txt2.png", "new_ui/battle/battle_txt1.png", kClaimCaption},
        static_cast<int>(listed_.size()),
        [this](int index) { return rowOfTreasure(*listed_[static_cast<size_t>(index)]); },
        [this](int index) { openChest(*listed_[static_cast<size_t>(index)]->chest); },
        [this] { clickCloseLayer(); });
    return true;
}

// The pointers lead into chests_, which must not grow or be reordered while they are in use. Each
// chest has exactly one state, so sorting again keeps the number of rows, and within a state the
// order of chests_ stays.
void TreasureBoxLayer::updateElemList() {
    listed_.clear();
    for (const ChestState state : {ChestState::Ready, ChestState::Locked, ChestState::Opened})
        for (const TreasureData& treasure : chests_)
            if (treasure.state() == state) listed_.push_back(&treasure);
}

void TreasureBoxLayer::openChest(const NetMapChest& chest) {
    Ask(this, "openTreasures", SignedRequest().add("mapID", chest.mapId).add("star", chest.star).addToken())
        .spends()
        .then(unlessBlank([this, &chest](const Json::Value& result) {
            // Marks the chest before updateElemList(), which would otherwise sort it among the
            // ready ones again. The captured reference leads into the game's tables and not into
            // listed_, so the new order does not disturb it.
            history->mapProgress->addMapTreasure(chest.mapId, chest.star, 1);
            applyGains(this, result);
            opener_->updateMoneyShow();
            updateElemList();
            list_->refresh();
        }));
}

void TreasureBoxLayer::clickCloseLayer() {
    opener_->updateMoneyShow();
    removeFromParent();
}

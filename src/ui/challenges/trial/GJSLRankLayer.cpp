/*
 * Shows the ranking of one trial country as a scrolling list, with the player's own standing in a
 * separate row beneath. Both kinds of row go through showClimber(), so progress reads the same in
 * each: floors reached out of the country's total. The own row mixes the reply with local state,
 * taking the floor from the server and the name and figure from history.
 */
#include "ui/challenges/trial/GJSLRankLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/lists/RankRow.h"

using namespace engine;

namespace {

constexpr RankRowLook kTrialRow{.picture = "new_ui/battle/battle_phb2.png",
                                .medal = "new_ui/battle/battle_tx%d.png",
                                .size = {290, 70},
                                .badgeX = 80,
                                .figureX = 135,
                                .nameX = 163,
                                .detailColor = {153, 51, 0}};

void showClimber(RankRow& row, const RankEntry& entry, int floors) {
    row.show(entry);
    // The entries are read with "floor" as their score member, so the score is the number of
    // floors reached. It appears in the detail text, and the row's separate score is left blank.
    row.setDetail(formatText("%s%d/%d", LL("jindu"), entry.score, floors));
    row.setScore("");
}

RankRow* ownClimberRow(const Json::Value& standing, int floors) {
    // A copy of the list's look, so size and positions stay the same and only the picture and two
    // colours differ.
    RankRowLook look = kTrialRow;
    look.picture = "new_ui/battle/battle_phb3.png";
    look.nameColor = {255, 255, 102};
    look.detailColor = Colors::White;
    RankRow* const row = RankRow::create(look);
    RankEntry entry = RankEntry::of(standing, "floor");
    // The name is taken from the local player, whatever the standing says.
    entry.name = history->playerInfo->Name;
    showClimber(*row, entry, floors);
    row->hidePlace();
    // Comes after showClimber(), so that the local hero 0 replaces the figure drawn from the
    // reply. Without that hero the earlier figure stays.
    if (const HistoryActor* const lord = history->heroes.find(0)) row->figure().show(*lord);
    return row;
}

}  // namespace

GJSLRankLayer* GJSLRankLayer::create(int countryId, const Json::Value& result) {
    return makeInit<GJSLRankLayer>(countryId, result);
}

bool GJSLRankLayer::init(int countryId, const Json::Value& result) {
    const GJSLMap* const country = qmData->net_proving.row(countryId);
    // A country that is not in the table ends the setup here, since its name and floor count are
    // needed below.
    if (!VxLayer::init() || !country) return false;
    Sprite* const panel = addPanel(this, "new_ui/battle/battle_phb1.png");
    panel->addChild(textAt({middleOf(*panel).x, panel->contentSize().height - 20}, country->name + LL("rank"),
                           {.outline = Colors::Black}));

    Node* const middle = addMiddle(panel);
    const std::vector<RankEntry> entries = RankEntry::listOf(memberOf(result, "allRankInfo"), "floor");
    // The row callback holds its own copy of the entries, because the local vector is gone after
    // init() while the list goes on filling rows as it scrolls.
    middle->addChild(ListView::create(
        {.view = {-145, -75, 290, 210}, .tile = kTrialRow.size}, static_cast<int>(entries.size()),
        [] { return RankRow::create(kTrialRow); },
        [entries, country](RankRow& row, int index) {
            showClimber(row, entries[static_cast<size_t>(index)], country->floor);
        }));
    addTo(middle, ownClimberRow(memberOf(result, "myRankInfo"), country->floor))->setPosition(-145, -140);
    middle->addChild(closeButton({152, 164}, this));
    return true;
}

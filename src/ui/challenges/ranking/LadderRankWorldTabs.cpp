// The three lists of the world board.
#include <algorithm>

#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "ui/challenges/ranking/LadderRankTableView.h"
#include "ui/kit/ReachCondition.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/pages/Tabs.h"

using namespace engine;

namespace {

/// The numbers are those of pictures.
struct WorldTab {
    const char* request;  // null for the list that the board opens with
    int caption, chosenCaption, title, header;
    float y;
};
constexpr WorldTab kWorldTabs[] = {
    {nullptr, 5, 6, 4, 5, 80},
    {"getWCRank", 9, 10, 8, 9, 20},
    {"getTowerRank", 91, 100, 81, 82, -40},
};

/// The player's own row is newer than what the login told.
int myPower(const std::vector<RankEntry>& rows, int myRank) {
    const auto mine = std::ranges::find(rows, myRank, &RankEntry::rank);
    return myRank < 1 || mine == rows.end() ? history->playerInfo->TotalCP : mine->score;
}

}  // namespace

void LadderRankTableView::addWorldTabs() {
    const Ranking& powers = rankings_[kOpening];
    totalPower_ =
        addTo(panel_, textRun({378, 38},
                              {{formatText("%s ", LL("mytotalcp"))},
                               {std::to_string(myPower(powers.rows, powers.myRank)), Colors::Yellow}},
                              {.size = 16, .anchor = Anchors::Left, .outline = kBoardOutline}));

    Tabs* const tabs = addTo(panel_, Tabs::create([this](int list) { chooseTab(list); }));
    tabs->setPosition(panel_->contentSize().width - 16, middleOf(*panel_).y);
    const size_t count = isReachCondition(6, 100, false) ? kTower + 1 : kTower;
    constexpr const char* kCaptions = "new_ui/img_text/imgtxt1_%d.png";
    for (const WorldTab& tab : std::span(kWorldTabs, count))
        tabs->add("new_ui/img_global/global_ban19.png", "new_ui/img_global/global_ban20.png", {0, tab.y},
                  formatText(kCaptions, tab.caption), formatText(kCaptions, tab.chosenCaption));
    tabs->choose(kOpening);
}

/// A list that is still to come shows empty, so that a failed request leaves no rows under a wrong title.
void LadderRankTableView::chooseTab(int list) {
    const WorldTab& tab = kWorldTabs[list];
    showHeading(tab.title, tab.header);
    rankings_[list_].scrolled = rows_->scrolled();
    ReLoadTableView(list);
    if (!tab.request || !rankings_[list].rows.empty()) return;
    Ask(this, tab.request).then([this, list](const Json::Value& result) {
        getElemData(result, list);
        if (list == list_) ReLoadTableView(list);
    });
}

void LadderRankTableView::ReLoadTableView(int list) {
    list_ = list;
    showMyRank();
    totalPower_->setVisible(list == kOpening);
    rows_->reset(static_cast<int>(rankings_[list].rows.size()));
    rows_->setScrolled(rankings_[list].scrolled);
}

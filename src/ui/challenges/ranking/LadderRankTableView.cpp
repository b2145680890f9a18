/*
 * Shows a ranking from a server answer, with a heading and extras that depend on the board.
 * getElemData turns an answer into an entry of rankings_, and list_ says which entry the rows and
 * the player's own rank are read from. The world board adds tabs that fetch further lists into the
 * same map and switch list_; the other boards stay on the opening list.
 */
#include "ui/challenges/ranking/LadderRankTableView.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/challenges/ranking/LadderRewardTableView.h"
#include "ui/challenges/ranking/RechargeClaim.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

void openRankingBoard(const Json::Value& result, RankingBoard board) {
    SceneHandler::getInstance()->addFuncLayer(LadderRankTableView::create(result, board));
}

LadderRankTableView* LadderRankTableView::create(const Json::Value& result, RankingBoard board) {
    return makeInit<LadderRankTableView>(result, board);
}

bool LadderRankTableView::init(const Json::Value& result, RankingBoard board) {
    if (!VxLayer::init()) return false;
    board_ = board;
    // Read before anything is built, since the row count, the player's rank and the recharge claim
    // all come from rankings_.
    getElemData(result, kOpening);
    panel_ = addPanel(this, "new_ui/img_global/global_ph_bg1.png");
    title_ = addTo(panel_, Sprite::create());
    title_->setPosition(296, 353);
    header_ = addTo(panel_, Sprite::create());
    header_->setPosition(middleOf(*panel_).x - 14, 315);
    // One list view serves all rankings: showRow looks up list_ each time, so a switch needs only
    // a new row count and a reset.
    rows_ =
        addTo(panel_, ListView::create(
                          {.view = {middleOf(*panel_).x - 215, 56, 430, 248}, .tile = RankRowLook{}.size},
                          static_cast<int>(rankings_[kOpening].rows.size()), [] { return RankRow::create(); },
                          [this](RankRow& row, int index) { showRow(row, index); }));
    // Follows the making of rows_, because the world board's tabs read its scroll position and
    // reset it.
    addShowElem(result);
    panel_->addChild(closeButton({552, 367}, this));
    return true;
}

void LadderRankTableView::getElemData(const Json::Value& result, int list) {
    // Replaces the whole entry, so the rank and the scroll position fall back to 0 until they are
    // read or set again.
    Ranking& ranking = rankings_[list] = {.rows = RankEntry::listOf(memberOf(result, "ranks"))};
    takeMember(ranking.myRank, result, "myRank");
    // Here the rank lies one step deeper, in the member rank of the object myRank, and not in
    // myRank itself.
    if (list == kTower || board_ == RankingBoard::EliteWar)
        takeMember(ranking.myRank, memberOf(result, "myRank"), "rank");
}

void LadderRankTableView::addShowElem(const Json::Value& result) {
    switch (board_) {
        case RankingBoard::World:
            // Goes before the tabs: choosing a tab calls showMyRank, which writes to the label
            // made here.
            addMyRank(38);
            return addWorldTabs();
        case RankingBoard::Recharge:
            showHeading(10, 11);
            // This board makes no label for the player's rank; the claim part receives the rank
            // instead.
            return panel_->addChild(
                RechargeClaim::create(result, rankings_[kOpening].myRank, panel_->contentSize().width), 2);
        case RankingBoard::Expedition:
        case RankingBoard::EliteWar:
            showHeading(2, 1);
            addMyRank(41);
            panel_->addChild(pictureButton("new_ui/img_global/global_ph_icon5.png", {492, 351}, [this] {
                SceneHandler::getInstance()->addFuncLayer(LadderRewardTableView::create(board_));
            }));
    }
}

void LadderRankTableView::showHeading(int title, int header) {
    constexpr const char* kPictures = "new_ui/img_global/global_ph_txt%d.png";
    showPicture(title_, formatText(kPictures, title));
    showPicture(header_, formatText(kPictures, header));
}

void LadderRankTableView::addMyRank(float y) {
    TextLook look{.size = 16, .anchor = Anchors::Left, .outline = kBoardOutline};
    const Label* const caption = addTo(panel_, textAt({74, y}, LL("wodepaiming"), look));
    look.color = Colors::Yellow;
    // The number follows the measured caption: one 80 wide starts at 74 and ends at 154, and the
    // number begins at 158, a gap of 4.
    myRank_ = addTo(panel_, textAt({caption->contentSize().width + 78, y}, "", look));
    showMyRank();
}

void LadderRankTableView::showMyRank() {
    const int rank = rankings_[list_].myRank;
    // Ranks count from 1. Anything lower means not ranked and gets a text in place of a number,
    // which differs for the world board.
    if (rank >= 1) return myRank_->setText(formatText(LL("didming"), rank));
    myRank_->setText(board_ == RankingBoard::World ? formatText("100%s", LL("dmyw")) : LL("yqmyw"));
}

void LadderRankTableView::showRow(RankRow& row, int index) {
    const RankEntry& entry = rankings_[list_].rows[static_cast<size_t>(index)];
    row.show(entry);
    // In the tower list the score is a war id, so the text that show has set is replaced by one
    // with the floor's name. An id that is not in the table leaves the score empty.
    if (list_ != kTower) return;
    const NetWarInfo* const floor = qmData->warMap.row(entry.score);
    row.setScore(floor ? formatText(LL("rankpass"), floor->name) : "");
}

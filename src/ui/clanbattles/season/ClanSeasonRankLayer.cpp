/*
 * Shows two rankings of a season, one of clans and one of players, behind two tabs that share one
 * list. Each ranking is kept in boards_ under its Kind, and kind_ names the one on display. The
 * clan ranking comes with create(); choose() asks for a ranking when the player switches to a tab
 * whose board has no rows. getElemData() only stores an answer, and showBoard() then redraws
 * pictures, own rank and list from the chosen board.
 */
#include "ui/clanbattles/season/ClanSeasonRankLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "ui/clanbattles/ClanBattleParts.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/pages/Tabs.h"

using namespace engine;

namespace {

// The entries are indexed by Kind, so their order must match that of the enum: Clans first, then
// Players.
constexpr struct {
    const char *request, *captionKey;
    int title;  // the header of the columns is the next picture
    float tabY;
} kSeasonBoards[] = {{"getSeasonWarGuildRank", "ranktitle41", 91, 80},
                     {"getSeasonWarRank", "ranktitle42", 94, 20}};

Node* seasonTabFace(const char* captionKey, bool chosen) {
    Sprite* const face = sharedPicture(formatText("new_ui/img_global/global_ban%d.png", chosen ? 20 : 19), {},
                                       Anchors::BottomLeft);
    const TextLook look{
        .size = 16, .color = chosen ? Colors::Yellow : Colors::White, .outline = Colors::Brown};
    face->addChild(textAt(middleOf(*face) + Vec2{0, 10}, LL("ranktitle4"), look));
    face->addChild(textAt(middleOf(*face) - Vec2{0, 10}, LL(captionKey), look));
    return face;
}

}  // namespace

ClanSeasonRankLayer* ClanSeasonRankLayer::create(const Json::Value& result, std::string seasonId) {
    ClanSeasonRankLayer* const screen = make<ClanSeasonRankLayer>();
    if (!screen->init()) return nullptr;
    screen->seasonId_ = std::move(seasonId);
    // The clan board has to be filled before initControl(), which ends by choosing the clan tab.
    screen->getElemData(result, Clans);
    screen->initControl();
    return screen;
}

void ClanSeasonRankLayer::initControl() {
    Sprite* const panel = addPanel(this, "new_ui/img_global/global_ph_bg1.png");
    const auto [width, height] = panel->contentSize();
    Node* const middle = addMiddle(panel);
    title_ = addTo(panel, Sprite::create());
    title_->setPosition(width / 2, height - 32);
    header_ = addTo(panel, Sprite::create());
    header_->setPosition(width / 2, height - 74);

    TextLook look = kClanNote;
    look.anchor = Anchors::Left;
    ownLine_ = addTo(middle, Node::create());
    const Label* const caption = addTo(ownLine_, textAt({-215, -163}, LL("wodepaiming"), look));
    look.color = Colors::Yellow;
    // The caption starts at -215, so this leaves a gap of 10 behind it: a caption 80 wide puts the
    // rank at -125.
    ownRank_ = addTo(ownLine_, textAt({caption->contentSize().width - 205, -163}, "", look));

    // The list starts with no entries; showBoard() sets the number when a board is shown.
    list_ = addTo(middle, ListView::create({.view = {-210, -130, 430, 240}, .tile = RankRowLook{}.size}, 0,
                                           [this](Node& tile, int index) {
                                               // Rows are looked up through kind_ at the time a
                                               // tile is filled, so kind_ must change before the
                                               // list is reset, as choose() does.
                                               fillRow(tile, boards_[kind_].rows[static_cast<size_t>(index)]);
                                           }));
    middle->addChild(closeButton({268, 166}, this), 2);

    Tabs* const tabs = addTo(panel, Tabs::create([this](int tab) { choose(static_cast<Kind>(tab)); }));
    for (const auto& board : kSeasonBoards)
        tabs->add(Button::create(seasonTabFace(board.captionKey, false),
                                 seasonTabFace(board.captionKey, true), seasonTabFace(board.captionKey, true),
                                 {width, height / 2 + board.tabY}, {}));
    // This comes last because showBoard() needs the pictures, labels and list made above. As kind_
    // already is Clans, it does not count as a switch and sends no request, even for an empty
    // ranking.
    tabs->choose(Clans);
}

void ClanSeasonRankLayer::getElemData(const Json::Value& result, Kind kind) {
    // The board is emptied first, so a new answer replaces the old rows and rank instead of adding
    // to them.
    Board& board = boards_[kind] = {};
    for (const Json::Value& row : listOf(memberOf(result, "ranks"))) {
        ClanSeasonRankData data{RankEntry::of(row), {}};
        takeMember(data.eGuildName, row, "guildName");
        board.rows.push_back(std::move(data));
    }
    takeMember(board.myRank, result, "myRank");
}

void ClanSeasonRankLayer::choose(Kind kind) {
    // Boards with rows are kept and shown again without a request. An empty one is asked for anew
    // on each switch to it, but not when its own tab is chosen again.
    const bool switched = std::exchange(kind_, kind) != kind;
    showBoard();
    if (switched && boards_[kind].rows.empty()) SendRankData(kind);
}

void ClanSeasonRankLayer::SendRankData(Kind kind) {
    Ask(this, kSeasonBoards[kind].request, SignedRequest().add("id", seasonId_).addToken())
        .then([this, kind](const Json::Value& result) {
            // The answer goes to the board it was asked for, even if the player has changed tabs
            // meanwhile; showBoard() then draws the tab that is chosen now.
            getElemData(result, kind);
            showBoard();
        });
}

void ClanSeasonRankLayer::showBoard() {
    constexpr const char* kHeadings = "new_ui/img_global/global_ph_txt%d.png";
    showPicture(title_, formatText(kHeadings, kSeasonBoards[kind_].title));
    // The title 91 of the clans is followed by header 92, and the players' 94 by 95.
    showPicture(header_, formatText(kHeadings, kSeasonBoards[kind_].title + 1));
    const Board& board = boards_[kind_];
    ownLine_->setVisible(kind_ == Players);
    // A rank of 0, the default, or below gets a fixed text in place of a number.
    ownRank_->setText(board.myRank > 0 ? formatText(LL("didming"), board.myRank) : LL("seasonrank2"));
    list_->reset(static_cast<int>(board.rows.size()));
}

void ClanSeasonRankLayer::fillRow(Node& tile, const ClanSeasonRankData& data) const {
    RankRow* const row = addTo(&tile, RankRow::create());
    if (kind_ == Players) {
        row->show(data.entry);
        return row->setDetail(formatText(LL("shizuname"), data.eGuildName));
    }
    // Only rank and score are copied into a fresh entry, so nothing else from the row reaches the
    // display; the clan's name is written as a label of its own.
    RankEntry clan;
    clan.rank = data.entry.rank;
    clan.score = data.entry.score;
    row->show(clan);
    row->setDetail("");
    row->addChild(textAt({180, middleOf(*row).y}, data.eGuildName, {.size = 20, .color = Colors::Brown}));
}

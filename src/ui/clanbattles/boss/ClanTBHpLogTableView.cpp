/*
 * Builds the ranking board of a stage from the server's reply. create() first reads each member's
 * rank entry and rewards into a list, and addDamageRow() turns them into rows when the list asks
 * for tiles. The player's own damage comes from a separate part of the reply and stands below the
 * list.
 */
#include "ui/clanbattles/boss/ClanTBHpLogTableView.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/goods/HistoryGoods.h"
#include "ui/clanbattles/ClanBattleParts.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/lists/RankRow.h"

using namespace engine;

namespace {

struct ClanTBHpLogElem {
    RankEntry entry;
    GoodsSums rewards;
};

void addDamageRow(Node& tile, const ClanTBHpLogElem& member) {
    RankRow* const row = addTo(&tile, RankRow::create());
    row->show(member.entry);
    row->setDetail(formatText("%s%d", LL("zongshanghai"), member.entry.score));
    // The damage has moved into the detail line with its label, so the row's own score is blanked.
    // This comes after show(), which is handed the entry with that score.
    row->setScore("");
    constexpr Vec2 kRewardAnchors[] = {Anchors::BottomLeft, Anchors::TopLeft};
    // Shows two rewards at most. Both are placed at the same point, but the first hangs above it
    // and the second below, so they form two lines around the row's middle.
    for (size_t line = 0; line < std::min(std::size(kRewardAnchors), member.rewards.size()); ++line) {
        const auto [goodsId, count] = member.rewards[line];
        row->addChild(textAt({300, middleOf(*row).y}, HistoryGoods(goodsId).GetGoodsName(count),
                             {.size = 16, .color = Colors::Brown, .anchor = kRewardAnchors[line]}));
    }
}

}  // namespace

ClanTBHpLogTableView* ClanTBHpLogTableView::create(const Json::Value& result) {
    std::vector<ClanTBHpLogElem> members;
    for (const Json::Value& row : listOf(memberOf(result, "allRankInfo")))
        members.push_back({RankEntry::of(row), summedGoods(memberOf(row, "goods"))});
    // Read apart from the ranking, so it doesn't matter whether the player is among the rows.
    const int ownDamage = intMember(memberOf(result, "myInfo"), "score");

    ClanTBHpLogTableView* const board = make<ClanTBHpLogTableView>();
    if (!board->init()) return nullptr;
    Sprite* const panel = addPanel(board, "new_ui/gh/gh_bg11.png");
    panel->addChild(ListView::create(
        {.view = {45, 70, 430, 240}, .tile = RankRowLook{}.size}, static_cast<int>(members.size()),
        [members](Node& tile, int index) { addDamageRow(tile, members[static_cast<size_t>(index)]); }));
    panel->addChild(textAt({74, 50}, LL("wodishanghai"), kClanNote));
    addTo(panel, textAt({135, 50}, std::to_string(ownDamage), kClanNote))->setColor(Colors::Yellow);
    panel->addChild(textAt({398, 50}, LL("shanghaiqianwuming"), kClanNote));
    panel->addChild(closeButton({494, 350}, board), 2);
    return board;
}

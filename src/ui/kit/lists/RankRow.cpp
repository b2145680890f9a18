/*
 * Turns a server reply into ranking entries and draws each as one row. The JSON readers fill plain
 * entries, and a row builds its sprites and labels once, then takes a new entry with each `show`.
 * That lets a list reuse its rows while scrolling. The place is the exception: its badge is built
 * anew each time.
 */
#include "ui/kit/lists/RankRow.h"

#include <algorithm>

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

RankEntry RankEntry::of(const Json::Value& row, const char* scoreKey) {
    RankEntry entry;
    takeMember(entry.rank, row, "rank");
    takeMember(entry.level, row, "lv");
    takeMember(entry.score, row, scoreKey);
    takeMember(entry.vipLevel, row, "vipLv");
    takeMember(entry.name, row, "name");
    takeMember(entry.outfit.clothes, row, "Fashion1");
    takeMember(entry.outfit.weapon, row, "Fashion2");
    const int gender = intMember(row, "gender");
    // Stored one higher than in the reply, so 0 becomes 1. The sum is made in 64 bits because
    // adding 1 to the largest int would overflow.
    entry.outfit.gender = static_cast<int>(gender + int64_t{1});
    return entry;
}

std::vector<RankEntry> RankEntry::listOf(const Json::Value& rows, const char* scoreKey) {
    std::vector<RankEntry> entries;
    for (const Json::Value& row : ::listOf(rows)) entries.push_back(of(row, scoreKey));
    return entries;
}

RankRow* RankRow::create(const RankRowLook& look) {
    RankRow* const row = make<RankRow>();
    // Kept because showPlace needs the medal's picture name at every `show`.
    row->look_ = look;
    row->setContentSize(look.size);
    Sprite* const paper = addTo(row, sharedPicture(look.picture, middleOf(*row)));
    const float y = middleOf(*paper).y;
    const auto addText = [paper, y](float x, Color color, Vec2 anchor) {
        return addTo(paper, textAt({x, y}, "", {.size = 16, .color = color, .anchor = anchor}));
    };
    // An empty holder at middle height; showPlace swaps the badge inside it, so its own y stays 0
    // there.
    row->place_ = addTo(paper, Node::create());
    row->place_->setPositionY(y);
    row->badge_ = addTo(paper, sharedPicture("new_ui/main/vip1_0.png", {look.badgeX, y}));
    row->figure_ = addTo(paper, Figure::create({look.figureX, y}));
    row->name_ = addText(look.nameX, look.nameColor, Anchors::BottomLeft);
    row->detail_ = addText(look.nameX, look.detailColor, Anchors::TopLeft);
    row->score_ = addText(look.scoreX, look.nameColor, Anchors::Middle);
    return row;
}

void RankRow::show(const RankEntry& entry) {
    showPlace(entry.rank);
    showVipBadge(badge_, entry.vipLevel);
    figure_->show(entry.outfit);
    name_->setText(entry.name);
    setDetail(formatText("%s%d", LL("dengji"), entry.level));
    setScore(std::to_string(entry.score));
}

void RankRow::setDetail(const std::string& text) {
    detail_->setText(text);
}

void RankRow::setScore(const std::string& text) {
    score_->setText(text);
}

void RankRow::hidePlace() {
    // The next `show` puts a badge back, so a reused row needs this again after each one.
    place_->removeAllChildren();
}

void RankRow::showPlace(int rank) {
    hidePlace();
    place_->addChild(rankBadge(rank, {35, 0}, look_.medal));
}

Node* rankBadge(int rank, Vec2 position, const char* medal) {
    constexpr int kMedals = 3;
    Node* const badge = Node::create();
    float width = 0;
    const auto append = [&](const std::string& picture) {
        // Each picture starts where the last one ended, and the sum is the badge's full width. For
        // rank 12 with digits 14 wide they stand at 0 and 14, and the badge then moves left by 28
        // / 2 = 14 to be centred.
        width += addTo(badge, sharedPicture(picture, {width, 0}, Anchors::Left))->contentSize().width;
    };
    // A rank below 1 gets no medal and is written as 0, which also keeps a minus sign out of the
    // digit loop.
    if (rank >= 1 && rank <= kMedals)
        append(formatText(medal, rank));
    else
        for (const char digit : std::to_string(std::max(rank, 0)))
            append(formatText("new_ui/img_number/num10_%d.png", digit - '0'));
    badge->setPosition(position - Vec2{width / 2, 0});
    return badge;
}

ListView* rankList(const Rect& view, std::vector<RankEntry> entries) {
    // Taken before the call, since the entries are moved away among its arguments, whose order of
    // evaluation isn't fixed.
    const int count = static_cast<int>(entries.size());
    return ListView::create(
        {.view = view, .tile = RankRowLook{}.size}, count, [] { return RankRow::create(); },
        [entries = std::move(entries)](RankRow& row, int index) {
            row.show(entries[static_cast<size_t>(index)]);
        });
}

void showVipBadge(Sprite* badge, int vipLevel) {
    showPicture(badge, vipLevel > 0 ? formatText("new_ui/main/vip1_%d.png", vipLevel) : "");
}

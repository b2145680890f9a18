/*
 * Builds the frame that the season's boards share and fills their pages. addBoard has to run
 * first, since addSideTabs and addPage measure board_ and hang their nodes into it. Texts and
 * goods are appended to a TextPage one after the other, so the order of the calls is the order on
 * the screen.
 */
#include "ui/season/boards/SeasonBoard.h"

#include <algorithm>

#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/items/NGoodsSprite.h"
#include "ui/kit/pages/Tabs.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

namespace {

Sprite* sideTabFace(const std::string& text, bool chosen) {
    Sprite* const face = sharedPicture(seasonPicture(chosen ? "season_ban4_1" : "season_ban4_2"));
    face->addChild(textAt(middleOf(*face) + Vec2{0, 2}, text,
                          {.size = 16,
                           .color = chosen ? Color{51, 0, 0} : Colors::White,
                           .box = {18, 0},
                           .align = Align::Center}));
    return face;
}

}  // namespace

void SeasonBoard::addBoard(const char* picture, const std::string& title) {
    board_ = addPanel(this, seasonPicture(picture), kSeasonShade);
    const auto [width, height] = board_->contentSize();
    board_->addChild(textAt({width / 2, height - 27}, title, {.size = 22, .color = Colors::Brown}));
    board_->addChild(
        pictureButton(seasonPicture("season_ban6"), {width - 15, height - 25}, [this] { close(); }), 2);
}

void SeasonBoard::addSideTabs(const std::vector<int>& numbers, int first, std::function<void(int)> chosen) {
    // A tab reports its position, which the captured copy of the numbers turns back into the
    // caller's number: with {11, 12}, position 1 gives 12.
    Tabs* const tabs = addTo(board_, Tabs::create([numbers, chosen = std::move(chosen)](int tab) {
                                 chosen(numbers[static_cast<size_t>(tab)]);
                             }));
    // Twice the middle is the board's top right corner. The first tab hangs 46 below it and each
    // further one 120 lower; half the face's size leads from a tab's corner to its centre.
    for (Vec2 corner = middleOf(*board_) * 2 - Vec2{1, 46}; const int number : numbers) {
        const std::string text = LL(formatText("stantseasonInfo%d", number).c_str());
        Sprite* const idle = sideTabFace(text, false);
        const Vec2 half = middleOf(*idle);
        tabs->add(Button::create(idle, sideTabFace(text, true), sideTabFace(text, true),
                                 corner + Vec2{half.x, -half.y}, {}));
        corner.y -= 120;
    }
    // `first` must be one of the numbers, because it is searched for its position here.
    tabs->choose(static_cast<int>(std::ranges::find(numbers, first) - numbers.begin()));
}

TextPage* SeasonBoard::addPage() {
    const Vec2 middle = middleOf(*board_);
    return addTo(board_, TextPage::create({middle.x - 268, middle.y - 180, 540, 320}));
}

void addBoardText(TextPage& page, const std::string& text, float size, Color color) {
    // The page takes the label in at its natural line height. The wider lines set afterwards make
    // it taller, and the gap adds just that growth, so the next entry doesn't overlap: from 40 to
    // 48 high, the gap is 8.
    Label* const label = page.addText(text, {.size = size, .color = color}, 5);
    const float tight = label->contentSize().height;
    label->setLineHeight(24);
    page.addGap(label->contentSize().height - tight);
}

void addBoardGoods(TextPage& page, const std::vector<std::pair<int, int>>& goods) {
    constexpr int kAcross = 9;
    constexpr float kStep = 60;
    Node* line = nullptr;
    for (int placed = 0; const auto& [goodsId, count] : goods) {
        if (goodsId < 1) continue;
        // The first goods that count find `placed` at 0, so `line` is set before its first use;
        // the tenth start a second line.
        if (placed % kAcross == 0) line = page.addRow(kStep);
        NGoodsSprite* const tile = addTo(line, NGoodsSprite::create(goodsId, count));
        // `placed` grows here alone, after the skipped ids, so these leave no hole. The eleventh
        // tile has placed 10, column 1 and x = 60 * 1.5 = 90.
        tile->setPosition(kStep * (static_cast<float>(placed++ % kAcross) + 0.5f), kStep / 2 + 3);
        tile->setMaxOffsetY(5);
    }
}

std::vector<std::pair<int, int>> goodsPairs(const IntGroups& groups) {
    std::vector<std::pair<int, int>> pairs;
    for (const auto& [position, group] : groups) pairs.emplace_back(valueAt(group, 0), valueAt(group, 1));
    return pairs;
}

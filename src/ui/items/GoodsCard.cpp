/*
 * Builds a card from top to bottom: the head at fixed places, then rows of text, then the
 * description in the room that is left. rows_ counts the lines used so far and gives the next row
 * its height, so the order of the calls in create is the order on the card. The end of the
 * description is kept, for a pop-up that puts contents of its own below it.
 */
#include "ui/items/GoodsCard.h"

#include "app/Pictures.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/Arithmetic.h"
#include "ui/items/ItemFacts.h"
#include "ui/items/SuitInfoLayer.h"
#include "ui/items/TileLooks.h"
#include "ui/kit/FitText.h"

using namespace engine;

namespace {

constexpr float kCardLeft = -123, kCardBottom = -170, kCardRowHeight = 20, kCardRowWidth = 254;

}  // namespace

GoodsCard* GoodsCard::create(const HistoryGoods& item, Kind kind) {
    GoodsCard* const card = make<GoodsCard>();
    card->item_ = item;
    card->setPosition(screenMiddle());
    card->panel_ = addTo(card, sharedPicture("new_ui/img_global/info_bg1.png"));
    card->addHead();
    // For a fragment, the special effect and the description come from the item that it makes,
    // while the ability and strengthening rows still read the fragment itself.
    const HistoryGoods subject = card->addFragmentRow();
    if (subject.isSpecial()) card->addRow(LL("texing"), specialEffectText(subject), Colors::Yellow);
    card->addAbilityRow(kind);
    card->addStrengtheningRows();
    card->addDescription(subject.getInfo(), kind);
    if (item.isSuit())
        card->addChild(pictureButton(SuitInfoLayer::kButton, {86, 140}, [card] { card->callBackSuit(); }));
    popIn(card);
    return card;
}

void GoodsCard::addHead() {
    addChild(GoodsFace::create({-90, 132}, TileLooks::Card)->show(item_.getGoodsId()));
    const int quality = starLevelRow(item_.starLevel()).quality;
    const Color nameColor = quality != 0 ? itemGradeColor(quality) : Color{255, 255, 153};
    addChild(itemTitle({-50, 154}, item_, nameColor));
    if (item_.starLevel() > 0) {
        addChild(largeStar({-90, 112}, item_.starLevel()));
        addChild(qualityGlow({-91, 131}, quality));
    }
    addCategoryAndGem(this, {-50, 131}, item_);
}

Vec2 GoodsCard::addRow(const std::string& heading, const std::string& value, Color color) {
    // Row 0 stands at 86 and row 3 at 26. The row is counted here, so callers add only the further
    // lines that they place themselves.
    const float y = 86 - kCardRowHeight * static_cast<float>(rows_++);
    KeyValueRow* const row = addTo(this, itemRow({kCardLeft, y}, heading, value, color));
    const float width = row->contentSize().width;
    // A row up to 254 wide stays as it is, and one up to 508 is squeezed: 381 gives a scale of
    // 2/3. Beyond that the value is emptied first, so that begin is the width of the heading alone
    // and the small lines wrap in what remains.
    if (width > 2 * kCardRowWidth) {  // unreadable if squeezed, so it gets small lines
        row->setValue("");
        const float begin = row->contentSize().width;
        TextLook small = itemText(color, Anchors::TopLeft, 10);
        small.box.width = kCardRowWidth - begin;
        small.lineHeight = kCardRowHeight / 2 + 1;
        const Label* const lines =
            addTo(this, textAt({kCardLeft + begin, y + small.lineHeight}, value, small));
        constexpr float kGap = 5;  // between two rows of large letters
        // The first row is already counted, so this adds what the block takes beyond it: a height
        // of 33 gives (33 - 5) / 20, cut to 1 more row.
        rows_ += static_cast<int>((lines->contentSize().height - kGap) / kCardRowHeight);
    } else if (width > kCardRowWidth) {
        row->setScaleX(kCardRowWidth / width);
    }
    return {kCardLeft + width, y};
}

HistoryGoods GoodsCard::addFragmentRow() {
    const NetMergeData* const recipe =
        item_.isPiece() ? qmData->net_make_data.row(qmData->getMakeGoodsId(item_.getGoodsId())) : nullptr;
    if (!recipe) return item_;
    // With 3 held and 10 needed, this reads 3/10 and then the fragment's own text, which the
    // description below no longer shows.
    addRow(LL("hecheng"), formatText("%d/%d (%s)", item_.getStoreNum(),
                                     valueAt(recipe->materials, item_.getGoodsId()), item_.getInfo()));
    const HistoryGoods made(recipe->goodId);
    return made.isGoods() ? made : item_;
}

void GoodsCard::addAbilityRow(Kind kind) {
    const std::string ability = item_.getAttributeText();
    if (ability.empty()) return;
    const int power = item_.GetGoodsPower(), bonus = item_.getStarAddVal(-1);
    if (kind == Kind::Details) {
        // The sum is formed in 64 bits, where two ints cannot overflow, before it is brought back
        // into range.
        addRow(ability, std::to_string(saturated(int64_t{power} + bonus)));
        return;
    }
    const Vec2 end = addRow(ability, std::to_string(power), Colors::Yellow);
    if (item_.starLevel() != 0) addChild(textAt(end, IntToString_Sign(bonus), itemText(Colors::Green)));
}

void GoodsCard::addStrengtheningRows() {
    const int count = item_.getSpeAttrNum();
    if (count == 0) return;
    Vec2 place = addRow(LL("qianghua"), "");
    for (const auto& [text, color] : strengtheningLines(item_, count)) {
        addChild(textAt(place, text, itemText(color)));
        place.y -= kCardRowHeight;
    }
    // The first property shares the heading's line, which addRow has counted, so three properties
    // take three rows and not four.
    rows_ += count - 1;
}

void GoodsCard::addDescription(const std::string& text, Kind kind) {
    // Three rows put the top at 92 - 60 - 8 = 24, which leaves 194 down to -170. For a choice box
    // the end is 40 instead, which keeps 210 free for its contents.
    const float top = 92 - kCardRowHeight * static_cast<float>(rows_) - (rows_ > 0 ? 8.f : 0.f);
    const float end = item_.isSpecialBox() ? kCardBottom + kContentsHeight : kCardBottom;
    const Size box{240, kind == Kind::Actions ? 90.f : 0.f};
    Label* const label =
        addTo(this, textAt({kCardLeft, top}, text, {.size = 16, .anchor = Anchors::TopLeft, .box = box}));
    fitText(label, {box.width, top - end});
    // Measured after the fit, because that can change the height.
    textBottom_ = top - label->contentSize().height;
}

void GoodsCard::callBackSuit() {
    SuitInfoLayer::open(item_.getGoodsId());
}

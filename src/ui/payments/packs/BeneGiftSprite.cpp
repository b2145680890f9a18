/*
 * Draws one pack as a tile: background, icon, title, count left, and price with an optional
 * discount badge. create() builds it from the bottom layer up, calls addPrices() for the bottom
 * line, which in turn calls addDiscount() for the badge, and ends by covering the tile or making
 * it tappable. The tile copies the pack's values into its labels and does not follow later
 * changes, so a list has to make new tiles when a count changes.
 */
#include "ui/payments/packs/BeneGiftSprite.h"

#include <algorithm>
#include <cmath>

#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/activities/data/BenefitRecords.h"
#include "ui/kit/FitText.h"
#include "ui/kit/TapSprite.h"
#include "ui/payments/SellerParts.h"

using namespace engine;

std::string packIcon(const BeneGift& pack) {
    return formatText("img_ui/activity/acts_icon%d.png", pack.imgId);
}

BeneGiftSprite* BeneGiftSprite::create(const BeneGift& pack, Vec2 position, Pressed tapped) {
    constexpr Color kOutline{131, 96, 77};
    BeneGiftSprite* const tile = make<BeneGiftSprite>();
    // The background gives the tile its size, which the centring, the fitting of the title and the
    // badge's place depend on; so it comes first.
    tile->setContentSize(
        addTo(tile, sharedPicture("img_ui/activity/activity_bg4.png", {}, Anchors::BottomLeft))
            ->contentSize());
    tile->setAnchor(Anchors::Middle);
    tile->setPosition(position);

    const Vec2 middle = middleOf(*tile);
    tile->addChild(sharedPicture(packIcon(pack), middle));
    tile->addChild(fitText(textAt({middle.x, 120}, pack.title, {.size = 14, .outline = kOutline}),
                           {tile->contentSize().width - 8, 0}));
    tile->addChild(textAt({48, 39}, LL("xiangou"), {.size = 14, .outline = kOutline}));
    // buyNum is the number still to be bought, not the number bought: it falls with a purchase, so
    // 2/5 means that two of five are left.
    tile->addChild(
        textAt({63, 39}, formatText("%d/%d", pack.buyNum, pack.maxNum),
               {.size = 14, .color = Colors::Green, .anchor = Anchors::Left, .outline = kOutline}));
    tile->addPrices(pack);
    // The cover goes over everything drawn so far, and the early return skips onTap(), so a
    // sold-out tile never calls the callback.
    if (pack.buyNum <= 0) {
        tile->addChild(sharedPicture("img_ui/activity/activity_bg6.png", middle));
        return tile;
    }
    const auto tap = [tapped = std::move(tapped)] {
        playSound(Button::kClick);
        tapped();
    };
    onTap(tile, tap, {TapSprite::kAnyReach, 5});
    return tile;
}

void BeneGiftSprite::addPrices(const BeneGift& pack) {
    constexpr float kLine = 15, kMargin = 6;
    TextLook look{.size = 16, .outline = {71, 43, 46}};
    const Vec2 middle{middleOf(*this).x, kLine};
    // Without a discount the price stands alone in the middle, and neither an old price nor a
    // badge is added.
    if (!pack.isDiscount) return addChild(textAt(middle, priceText(pack.price), look));

    // The width between the two margins. On a tile 130 wide it is 2 * (65 - 6) = 118.
    const float room = 2 * (middle.x - kMargin);
    look.anchor = Anchors::Right;
    // The current price is placed first, at the right margin, and may take half the room. The old
    // price gets what is left less a gap of 4: with 118 of room and a price 50 wide, that is 64.
    const Label* const price =
        addTo(this, fitText(textAt({kMargin + room, kLine}, priceText(pack.price), look), {room / 2, 0}));
    look.anchor = Anchors::Left;
    const std::string full = formatText("%s%d", LL("yuanjia"), wholePartOf(pack.fullPrice));
    const Label* const old = addTo(
        this, fitText(textAt({kMargin, kLine}, full, look), {room - price->contentSize().width - 4, 0}));
    Sprite* const strike =
        addTo(this, sharedPicture("img_ui/activity/dis_count4.png", {kMargin, kLine}, Anchors::Left));
    // Stretches the line to the width of the old price as fitted. The lower bound of 1 prevents a
    // division by zero if the picture has no width.
    strike->setScaleX(old->contentSize().width / std::max(strike->contentSize().width, 1.f));
    addDiscount(pack.discount);
}

void BeneGiftSprite::addDiscount(float discount) {
    const auto digit = [](long number, Vec2 position) {
        return sharedPicture(formatText("new_ui/img_number/num11_%d.png", number), position, Anchors::Left);
    };
    const auto [width, height] = contentSize();
    Sprite* const badge = addTo(
        this, sharedPicture("img_ui/activity/dis_count1.png", {width - 1, height - 22}, Anchors::TopRight),
        2);
    // Works in whole tenths to avoid fractions: 7.5 becomes 75 and shows the digits 7 and 5, while
    // 8 becomes 80 and shows a lone 8. The cap of 9.9 keeps the first part to one digit, as there
    // is one picture for it.
    const long tenths = std::lround(std::clamp(discount, 0.f, 9.9f) * 10);
    const bool isWhole = tenths % 10 == 0;
    // A lone digit starts further right, at 12 instead of 4, because nothing follows it.
    Sprite* const first = addTo(badge, digit(tenths / 10, {isWhole ? 12.f : 4.f, middleOf(*badge).y}));
    if (isWhole) return;
    // The mark and the second digit are children of the first digit, so their places count from
    // its corner and not from the badge's.
    const float end = first->contentSize().width;
    first->addChild(sharedPicture("img_ui/activity/dis_count2.png", {end - 3, 0}, Anchors::BottomLeft));
    first->addChild(digit(tenths % 10, {end + 2, 10}));
}

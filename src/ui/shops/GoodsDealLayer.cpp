// What the pop-up shows.
#include "ui/shops/GoodsDealLayer.h"

#include "app/Pictures.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/items/GoodsCard.h"
#include "ui/items/ItemFacts.h"
#include "ui/kit/Toast.h"

using namespace engine;

// A button described as data: buttons() picks and places them, and initControl builds them all in
// one loop. Unless told otherwise, a button stands in the middle, has plate 1 and clicks.
struct GoodsDealLayer::DealButton {
    void (GoodsDealLayer::*action)();
    const char* caption;  // a series of pictures
    int number;           // in the series; the next is the pressed caption
    float x = 0;
    int plate = 1;
    int sound = Button::kClick;

    // Answers a moved copy, because the descriptions in buttons() are constants.
    DealButton at(float place) const {
        DealButton moved = *this;
        moved.x = place;
        return moved;
    }
};

GoodsDealLayer* GoodsDealLayer::create(const HistoryGoods& goods, EventDelegate* opener, DealMode mode) {
    GoodsDealLayer* const dialog = makeInit<GoodsDealLayer>();
    dialog->item_.setGoods(goods);
    dialog->opener_ = opener;
    dialog->mode_ = mode;
    // The item and the mode must be set by now, as initControl chooses the strip and the buttons
    // by them.
    dialog->initControl(goods.getStoreNum());
    return dialog;
}

GoodsDealLayer* GoodsDealLayer::create(const SellGoods& offer, EventDelegate* opener) {
    GoodsDealLayer* const dialog = makeInit<GoodsDealLayer>();
    // An offer names its goods by id alone, so the item is made from that and the count comes from
    // the offer.
    dialog->item_.setGoods(offer.goodsId);
    dialog->offer_ = offer;
    dialog->opener_ = opener;
    dialog->mode_ = offer.dealType;
    dialog->initControl(offer.count);
    return dialog;
}

void GoodsDealLayer::initControl(int count) {
    addShade(this);
    card_ = addTo(this, GoodsCard::create(item_, GoodsCard::Kind::Actions));
    // A single item shows no number. The digits are anchored at their right end, so longer numbers
    // grow to the left.
    if (count > 1) {
        Sprite* const digits = addTo(card_, numberSprite(count, true, 1));
        digits->setAnchor(Anchors::BottomRight);
        digits->setPosition(-62, 103);
    }
    addModeStrip();
    for (const DealButton& button : buttons()) {
        // `held` is 0 or 1 and moves on to the pressed picture: plate 9 gives global_ban9.png and
        // global_ban10.png.
        const auto plate = [&](int held) {
            return formatText("new_ui/img_global/global_ban%d.png", button.plate + held);
        };
        const auto caption = [&](int held) {
            return formatText("new_ui/img_text/%s_%d.png", button.caption, button.number + held);
        };
        // The action is copied, because `button` belongs to a list that is gone after the loop,
        // while a press comes later. The season's refusal is asked at the press, not when the
        // button is made.
        const auto pressed = [this, action = button.action] {
            if (!refusedInSeason()) (this->*action)();
        };
        card_->addChild(pictureButton(
            plate(0), {button.x, -151}, pressed,
            {.held = plate(1), .caption = caption(0), .heldCaption = caption(1), .sound = button.sound}));
    }
}

void GoodsDealLayer::addModeStrip() {
    if (mode_ == DealMode::Material)
        card_->addChild(textAt({0, -118}, LL("makewarning"), itemText(Colors::Red, Anchors::Middle)));
    if (!sellsAnOffer()) return;
    card_->addChild(sharedPicture("new_ui/shop/shop_bg3.png", {0, -115}));
    // An offer without an icon shows its price alone.
    if (!offer_.iconPath.empty()) card_->addChild(sharedPicture(offer_.iconPath, {-48, -115}));
    card_->addChild(
        textAt({0, -115}, std::to_string(offer_.pricePaid()), {.size = 16, .color = Colors::Yellow}));
}

std::vector<GoodsDealLayer::DealButton> GoodsDealLayer::buttons() const {
    constexpr float kLeft = -65, kRight = 65;
    static constexpr DealButton kBuy{
        .action = &GoodsDealLayer::callBackBuy, .caption = "imgtxt5", .number = 1, .plate = 9};
    static constexpr DealButton kMake{&GoodsDealLayer::callBackMake, "imgtxt7", 5};
    static constexpr DealButton kSell{&GoodsDealLayer::callBackSell, "shop_txt3", 3};
    static constexpr DealButton kUse{&GoodsDealLayer::callBackUse, "shop_txt3", 7};
    static constexpr DealButton kUseTen{&GoodsDealLayer::callBackUses, "shop_txt3", 15};
    // It is silent because callBackBreak plays the click itself.
    static constexpr DealButton kBreak{.action = &GoodsDealLayer::callBackBreak,
                                       .caption = "shop_txt3",
                                       .number = 9,
                                       .sound = Button::kSilent};

    // The first match wins, so a gift that a shop offers can be bought here but not opened.
    if (sellsAnOffer()) return {kBuy};
    if (mode_ == DealMode::Material || mode_ == DealMode::Stone) return {kMake};
    if (item_.isGift()) return {kUse.at(kLeft), kUseTen.at(kRight)};
    if (item_.isAddAbilityGoods()) return {kUse};
    // Such an item gets no button at all, not even for selling.
    if (item_.isOnly()) return {};
    std::vector<DealButton> row;
    // The right place goes to breaking up or, for an item without stars, to using a fruit. Selling
    // then stands at -65, or at 0 when it is alone.
    if (item_.starLevel() != 0)
        row.push_back(kBreak.at(kRight));
    else if (item_.isExpFruit())
        row.push_back(kUse.at(kRight));
    if (item_.isSellEnable()) row.push_back(kSell.at(row.empty() ? 0 : kLeft));
    return row;
}

void GoodsDealLayer::onTouchEnded(Touch& touch) {
    if (tellsGains_ || card_->isUnder(touch)) return;
    playSound(Button::kClick);
    removeFromParent();
}

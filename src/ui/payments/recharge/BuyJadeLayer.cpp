/*
 * Sells jade in a grid of offers and shows the VIP page on a second tab, under a header with the
 * player's jade and total recharge. init() builds the header and both pages before it chooses a
 * tab, because showTab() works on all of them, and then asks for the VIP date. A tap on an offer
 * begins a purchase with this layer as listener; paymentResult() refreshes the layer's own figures
 * and passes the news on to the owner. The balance is read from history and the total from VIPData
 * at the moment of showing, so nothing is cached here.
 */
#include "ui/payments/recharge/BuyJadeLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "net/VIPData.h"
#include "ui/activities/data/RecordFields.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/pages/Tabs.h"
#include "ui/payments/Purchase.h"
#include "ui/payments/SellerParts.h"
#include "ui/payments/recharge/VIPLayer.h"
#include "ui/payments/recharge/VipTime.h"

using namespace engine;

namespace {

constexpr int kJadeOffers = 6;  // charge ids from 1; the dearest shows first

// The bonus for a first purchase wins while the player's state for this price is still 0; after
// that the regular bonus applies. With firstJade 60 and giveJade 10, the tile offers 60 at first
// and 10 later. An empty result means no badge.
std::string jadeBonusText(const NetJadeCharge& item) {
    if (item.firstJade != 0 && history->playerInfo->getBuyJadeState(item.rmb) == 0)
        return formatText("%s %d", LL("shouchongsong"), item.firstJade);
    return item.giveJade != 0 ? formatText("%s %d", LL("zengsong"), item.giveJade) : "";
}

}  // namespace

void BuyJadeLayer::open(EventDelegate* owner, Mode mode) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<BuyJadeLayer>(owner, mode));
}

bool BuyJadeLayer::init(EventDelegate* owner, Mode mode) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    addHeader(addPanel(this, "new_ui/img_global/global_bg.png"));
    Node* const middle = addMiddle(this);
    // The layer passes itself as owner, so a claim on the VIP page updates the jade shown in the
    // header through updateMoneyShow().
    vipPage_ = addTo(middle, VIPLayer::create(this));
    // Index 0 becomes charge id 6 and index 5 becomes id 1. Three columns of 178 and two lines of
    // 137 fill the view, so all six offers are visible together.
    list_ = addTo(middle, ListView::create(
                              {.view = {-267, -159, 535, 274}, .tile = {178, 137}, .across = 3}, kJadeOffers,
                              [this](Node& tile, int index) { addTile(tile, kJadeOffers - index); }));

    constexpr const char *kIdle = "new_ui/img_global/global_ban17.png",
                         *kChosen = "new_ui/img_global/global_ban18.png";
    Tabs* const tabs = addTo(middle, Tabs::create([this](int tab) { showTab(tab); }));
    // Added in the order of Mode, because showTab() compares the tab's number with Recharge and
    // Vip.
    tabs->add(kIdle, kChosen, {300, 65}, "new_ui/img_text/vip_ban1_1.png", "new_ui/img_text/vip_ban1_2.png");
    tabs->add(kIdle, kChosen, {300, -25}, "new_ui/img_text/vip_ban1_3.png", "new_ui/img_text/vip_ban1_4.png");
    // Comes after the pages and the header, since showTab() uses title_, total_, list_ and
    // vipPage_.
    tabs->choose(mode);
    middle->addChild(closeButton({303, 168}, this));

    // Both the failure path and the reply end in followVipLevel(). In the reply the date is taken
    // first, so the level check sees the new data.
    Ask(this, "getCurVIPDate")
        .tag("REQ_VIPTIME")
        .orElse([this] { followVipLevel(); })
        .thenAny([this](const Json::Value& result) {
            takeVipDate(result);
            followVipLevel();
        });
    return true;
}

void BuyJadeLayer::addHeader(Node* panel) {
    const float middle = middleOf(*panel).x;
    title_ = addTo(panel, sharedPicture("new_ui/img_text/bt5_1.png", {middle, 363}));
    Sprite* const box =
        addTo(panel, sharedPicture("new_ui/img_global/hero_bg4.png", {31, 352}, Anchors::TopLeft));
    const float line = middleOf(*box).y;
    const Sprite* const icon =
        addTo(box, sharedPicture("new_ui/img_global/icon_gy.png", {3, line}, Anchors::Left));
    jade_ = addTo(box, textAt({icon->contentSize().width + 7, line}, "",
                              {.size = 16, .color = Colors::Green, .anchor = Anchors::Left}));
    // Fills the empty jade label right away. The total below stays empty until showTab() calls
    // updateRech().
    updateMoneyShow();

    TextLook look{.size = 16, .anchor = Anchors::Left, .outline = {167, 134, 89}};
    const Label* const caption = addTo(panel, textAt({440, 335}, LL("totalrecharge"), look));
    look.color = Colors::Yellow;
    // Placed by the measured width of its caption, so that the number follows the translated text
    // directly.
    total_ = addTo(panel, textAt({440 + caption->contentSize().width, 335}, "", look));
    panel->addChild(sharedPicture("new_ui/shop/shop_bg1.png", {middle, 22}, Anchors::Bottom));
}

void BuyJadeLayer::addTile(Node& tile, int chargeId) {
    const NetJadeCharge* const item = qmData->net_jade_charge.row(chargeId);
    // An id without a row leaves its tile blank, and the other offers keep their places.
    if (!item) return;
    Sprite* const frame = addTo(&tile, sharedPicture("new_ui/shop/shop_bg11.png", {89, 68}));
    frame->addChild(sharedPicture(formatText("new_ui/shop/icon_%d.png", chargeId), {78, 70}));
    frame->addChild(textAt({78, 19}, priceText({item->rmb, item->googlePrice}, "rmb"),
                           {.size = 16, .outline = Colors::Black}));
    if (const std::string bonus = jadeBonusText(*item); !bonus.empty())
        addTo(frame, sharedPicture("new_ui/shop/shop_bg4.png", {83, 113}))
            ->addChild(
                textAt({10, 29}, bonus, {.size = 16, .color = Colors::Yellow, .anchor = Anchors::Left}));
    onTap(frame, [this, frame, chargeId] {
        // The sound and the purchase are in the callback given to pressBounce(), not in the tap
        // itself.
        pressBounce(frame, [this, chargeId] {
            playSound(Button::kClick);
            // For jade the charge id stands in both places, where a pack passes its gift id first.
            beginPurchase({chargeId, chargeId}, this);
        });
    });
}

void BuyJadeLayer::showTab(int mode) {
    showPicture(title_, mode == Vip ? "new_ui/img_text/bt6_1.png" : "new_ui/img_text/bt5_1.png");
    list_->setVisible(mode == Recharge);
    vipPage_->setVisible(mode == Vip);
    // The VIP page is brought up to date when it is shown, not while it is hidden.
    if (mode == Vip) vipPage_->updateGoodsView();
    updateRech();
}

void BuyJadeLayer::updateRech() {
    const VIPData& standing = *VIPData::getInstance();
    total_->setText(Amount{standing.mITotalMoney, standing.mfTotalMoney}.text());
}

void BuyJadeLayer::updateMoneyShow() {
    jade_->setText(std::to_string(history->jade));
}

// The new balance is shown here and at the owner before the owner hears the result. The offers are
// redrawn because a first purchase bonus may now be used up. A failure is passed on as well.
void BuyJadeLayer::paymentResult(bool ok) {
    if (ok) {
        updateMoneyShow();
        owner_->updateMoneyShow();
        list_->refresh();
    }
    owner_->paymentResult(ok);
    updateRech();
}

void BuyJadeLayer::followVipLevel() {
    if (VIPData::getInstance()->showLevel()) owner_->updateState();
}

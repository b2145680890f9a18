// The room and its guests.
#include "ui/draws/PubDrinkLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "net/VIPData.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/draws/PubPopupLayer.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/shops/Prices.h"

using namespace engine;

// isChanging() finds the running refresh by this tag, so the request must carry the same one.
static constexpr const char* kPubRefreshTag = "REQ_PUB_REFRESH";

// The lord's picture also depends on the main hero's Gender. Other guests, and the lord while
// there is no main hero, go by the id alone: 25 gives new_ui/pub_icon/25.png.
static std::string guestPicture(int heroId) {
    const auto lord = heroId == kLordId ? history->playerInfo->getMainHero() : nullptr;
    return lord ? formatText("new_ui/pub_icon/%d_%d.png", heroId, lord->Gender)
                : formatText("new_ui/pub_icon/%d.png", heroId);
}

static void takeTavernJade(const Json::Value& result) {
    takeMember(history->jade, result, "jade");
    updateTitleBar();
}

void PubDrinkLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<PubDrinkLayer>());
}

bool PubDrinkLayer::init() {
    if (!VxLayer::init()) return false;
    initControl();
    TitleBarLayer::install(this, BarSlot::Tavern);
    // Comes after initControl(), because the answer writes to nextRefresh_ and fills room_.
    updateState();
    return true;
}

void PubDrinkLayer::updateState() {
    // An answer arriving during a refresh or a drink would rebuild the room in the middle of it.
    if (isChanging()) return;
    Ask(this, "getPubData").tag("REQ_PUB_INIT").then([this](const Json::Value& result) {
        takeTavernJade(result);
        parseJson(result);
    });
}

/// Then the guests are about to leave, or one of them is drinking.
bool PubDrinkLayer::isChanging() const {
    return Ask::isUnderWay(kPubRefreshTag) || Ask::isUnderWay("drink");
}

void PubDrinkLayer::initControl() {
    const Vec2 middle = screenMiddle();
    // Holds nothing but the guests' figures, since parseJson() removes all its children. The box,
    // the time and the buttons are therefore added to the layer itself.
    room_ = addTo(this, sharedPicture("new_ui/img_global/pub_bg1.png", middle));
    nextRefresh_ = addTo(this, textAt(middle, "", {.size = 16, .color = kYellow}));
    showNextRefresh(0);
    box_ = addTo(this, screenEffect("icon_eff", "box_001", middle + Vec2{0, 82}));
    addChild(pictureButton("new_ui/img_global/pub_ban1.png", middle - Vec2{0, 130},
                           [this] { callBackRefresh(); }));
    addChild(backArrow([this] { callBackClose(); }));
}

void PubDrinkLayer::showNextRefresh(int time) {
    nextRefresh_->setText(formatText(LL("nextrefreshtime"), time));
}

void PubDrinkLayer::parseJson(const Json::Value& result) {
    takeMember(refreshCount_, result, "refreshCount");
    // Without a whole number here the time on screen stays as it was.
    if (const Json::Value& time = result["nextRefTime"]; time.isInt()) showNextRefresh(time.asInt());
    takeNextRefresh(guestsLeave_, result);
    // pressed_ and guests_ point to figures in the room, so both are cleared before the figures
    // are removed.
    press(nullptr);
    guests_.clear();
    room_->removeAllChildren();
    for (DrinkerItem& offer : seatGuests(result, VIPData::getInstance()->mVipLv != 0)) {
        offer.until = guestsLeave_;
        // A sold offer gets neither a figure nor an entry, so it can't be tapped.
        if (!offer.isSell) guests_.push_back({offer, addFigure(offer)});
    }
}

Node* PubDrinkLayer::addFigure(const DrinkerItem& offer) {
    const PubPosition& place = *qmData->net_pub_position.row(offer.posIndex);
    // pointY counts down from the top of the room, while positions count up from the bottom: 100
    // in a room 400 high becomes 300.
    const Vec2 position{static_cast<float>(place.pointX),
                        room_->contentSize().height - static_cast<float>(place.pointY)};
    Sprite* const figure = addTo(room_, sharedPicture(guestPicture(offer.heroId), position));
    figure->setFlippedX(offer.posIndex % 2 == 0);
    figure->addChild(textAt({middleOf(*figure).x, 12}, offer.name(), {.size = 14, .outline = {0, 72, 72}}));
    return figure;
}

// The index counts from 0 and keyId from 1, so 2 hides the guest with keyId 3. The figure is
// hidden rather than removed, which keeps the pointer in guests_ good; onTouchBegan() passes over
// hidden figures.
void PubDrinkLayer::updateShow(int index) {
    for (const Guest& guest : guests_)
        if (guest.offer.keyId - 1 == index) guest.figure->setVisible(false);
}

void PubDrinkLayer::callBackRefresh() {
    // Once the guests' time is over, a plain load fetches the next ones, and the paid refresh
    // isn't offered.
    if (guestsLeave_.hasPassed()) return updateState();
    PopLayer::open(
        PopType::TavernRefresh, this,
        {.value = refreshPrice(qmData->net_pub_jade, refreshCount_), .confirmed = [this] { refresh(); }});
}

void PubDrinkLayer::refresh() {
    if (isChanging()) return;
    // The time may have run out while the question was open, so it is checked again. The price,
    // too, is worked out anew from the present refreshCount_.
    if (guestsLeave_.hasPassed()) return updateState();
    if (!canPay(PayType::Jade, refreshPrice(qmData->net_pub_jade, refreshCount_), this)) return;
    Ask(this, "refreshPubData").tag(kPubRefreshTag).spends().then([this](const Json::Value& result) {
        takeTavernJade(result);
        parseJson(result);
    });
}

void PubDrinkLayer::callBackClose() {
    SevenDaysDaily::getInstance()->refreshAfterTask();
    removeFromParent();
}

// --- Touches

void PubDrinkLayer::press(Node* node) {
    // The old node regains its size before the new one is taken, so at most one is shrunk. Passing
    // null just releases.
    if (pressed_) pressed_->setScale(1);
    pressed_ = node;
    if (pressed_) pressed_->setScale(0.9f);
}

bool PubDrinkLayer::onTouchBegan(Touch& touch) {
    const auto isUnder = [&touch](const Node* node) { return node->isVisible() && touch.isOn(*node); };
    const auto guest = std::ranges::find_if(guests_, isUnder, &Guest::figure);
    // The box goes before a guest that it overlaps. With nothing hit, this releases whatever was
    // pressed.
    press(isUnder(box_) ? box_ : guest != guests_.end() ? guest->figure : nullptr);
    return true;
}

void PubDrinkLayer::onTouchMoved(Touch& touch) {
    // Sliding off cancels the tap for good; coming back doesn't press the node again.
    if (pressed_ && !touch.isOn(*pressed_)) press(nullptr);
}

void PubDrinkLayer::onTouchEnded(Touch&) {
    // Kept aside, because press(nullptr) clears pressed_.
    const Node* const tapped = pressed_;
    press(nullptr);
    if (!tapped || isChanging()) return;
    playSound(Button::kClick);
    if (tapped == box_) return askForBox();
    // Checked after the box, which can still be asked for when the guests' time is over.
    if (guestsLeave_.hasPassed()) return updateState();
    // parseJson() clears pressed_ along with guests_, so a tapped figure is still in the list.
    addChild(PubPopupLayer::create(std::ranges::find(guests_, tapped, &Guest::figure)->offer, this));
}

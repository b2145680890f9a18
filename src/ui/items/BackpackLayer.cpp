/*
 * Shows what the player owns in a grid of slots, split over three tabs and into pages. Choosing a
 * tab copies its goods from history into goods_ and tells the pager how many there are; the pager
 * then has the visible slots drawn. Drawing and touch both go through itemIn(), so a tap opens the
 * item that its slot shows. The copies don't follow history by themselves, and updateShow() has to
 * be called after a change.
 */
#include "ui/items/BackpackLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/ChineseNumbers.h"
#include "model/state/History.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/items/SpecialBoxLayer.h"
#include "ui/items/TileLooks.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/kit/pages/Pager.h"
#include "ui/kit/pages/Tabs.h"
#include "ui/payments/GoldExchangeLayer.h"
#include "ui/shops/GoodsDealLayer.h"

using namespace engine;

namespace {

using BagList = std::vector<HistoryGoods>;

BagList singleItems() {
    BagList list;
    for (const History::GoodsRef& item : history->bag)
        if (!item->isFashion()) list.push_back(*item);
    return list;
}

// Goods with a count of 0 remain in the map, so they are left out here. The net id comes from a
// second map with the same key.
BagList stackedGoods() {
    BagList list;
    for (const auto& [goodsId, count] : history->consumables)
        if (count != 0) list.emplace_back(goodsId).setNetID(valueAt(history->consumableNetIds, goodsId));
    return list;
}

BagList soulsAndFragments() {
    BagList list;
    for (const auto& [goodsId, held] : history->chipSouls->getChipSoulMap())
        list.emplace_back(goodsId).setNetID(held->netId);
    return list;
}

// The index of a tab picks its function, so this order is also the order of the tabs on the
// screen.
constexpr std::array kBagTabs{singleItems, stackedGoods, soulsAndFragments};

}  // namespace

BackpackLayer* BackpackLayer::create() {
    return makeInit<BackpackLayer>();
}

void BackpackLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(create());
}

bool BackpackLayer::init() {
    if (!VxLayer::init()) return false;
    initControl();
    // Comes after initControl(), because the callback of the tabs uses pager_, which is created
    // after them.
    tabs_->choose(0);
    return true;
}

void BackpackLayer::initControl() {
    addPanel(this, "new_ui/img_global/global_bg.png");
    Node* const middle = addMiddle(this);
    middle->addChild(sharedPicture("new_ui/img_text/bt2_1.png", {0, 168}));
    middle->addChild(sharedPicture("new_ui/shop/shop_bg5.png", {0, -8}));
    for (int i = 0; PackGoods & slot : slots_) {
        // Eight slots to a row: slot 9 is the second of the second row, at x -164 and y 20.
        const Vec2 place{static_cast<float>(66 * (i % 8) - 230), static_cast<float>(82 - 62 * (i / 8))};
        slot.frame = addTo(middle, sharedPicture(kSmallGoods.frame, place));
        slot.tile = addTo(middle, GoodsFace::create(place, TileLooks::Bag));
        ++i;
    }

    constexpr const char* kGoldPlate = "new_ui/main/main_bg2.png";
    middle->addChild(pictureButton(kGoldPlate, {-220, 144}, [this] { GoldExchangeLayer::open(this); },
                                   {.held = kGoldPlate}));
    gold_ = addTo(middle, textAt({-190, 144}, IntToStringEx(history->gold),
                                 {.size = 16, .color = Colors::Yellow, .anchor = Anchors::Right}));
    middle->addChild(sharedPicture("new_ui/img_global/icon_gb.png", {-170, 144}));

    tabs_ = addTo(middle, Tabs::create([this](int) {
                      updateGoodsMap();
                      pager_->showPage(0);
                  }));
    const auto caption = [](int number) { return formatText("new_ui/shop/ban_txt%d.png", number); };
    for (int tab = 0; tab < std::ssize(kBagTabs); ++tab)
        tabs_->add("new_ui/img_global/global_ban7.png", "new_ui/img_global/global_ban8.png",
                   {298, static_cast<float>(70 - 70 * tab)}, caption(2 * tab + 1), caption(2 * tab + 2));
    pager_ = addTo(middle, Pager::create({0, -162}, [this](int) { updateGoodsView(); }));
    middle->addChild(closeButton({295, 164}, [this] { callBackClose(); }));
}

// Gold is shown both here and on the title bars of the screens, so both are brought up to date.
void BackpackLayer::updateShow(int) {
    gold_->setText(IntToStringEx(history->gold));
    updateGoodsMap();
    updateTitleBar();
}

// This replaces goods_, so pointers that itemIn() gave out before are no longer valid.
void BackpackLayer::updateGoodsMap() {
    goods_ = kBagTabs[static_cast<size_t>(tabs_->current())]();
    pager_->setEntries(goods_.size(), static_cast<int>(slots_.size()));
}

// Turns a slot of the visible page into an index of goods_: with first() at 24, slot 3 is item 27.
// Slots past the end of the list give null.
const HistoryGoods* BackpackLayer::itemIn(size_t slot) const {
    const size_t index = static_cast<size_t>(pager_->first()) + slot;
    return index < goods_.size() ? &goods_[index] : nullptr;
}

// Empty slots are cleared explicitly, or a short last page would still show goods of the page
// before.
void BackpackLayer::updateGoodsView() {
    for (size_t slot = 0; slot < slots_.size(); ++slot)
        if (const HistoryGoods* const item = itemIn(slot))
            slots_[slot].tile->show(*item, item->getStoreNum());
        else
            slots_[slot].tile->clear();
}

bool BackpackLayer::onTouchBegan(Touch& touch) {
    // The test is made on the frame, which each slot has even when empty, so itemIn() is asked
    // first.
    for (size_t slot = 0; slot < slots_.size(); ++slot)
        if (itemIn(slot) && touch.isOn(*slots_[slot].frame)) openItem(*itemIn(slot));
    return true;
}

// The choice dialog needs both a special box and a row for it in net_select_chest; everything else
// gets the usual deal dialog. If refusedInSeason() says yes, such a box opens nothing.
void BackpackLayer::openItem(const HistoryGoods& item) {
    playSound(Button::kClick);
    if (!item.isSpecialBox() || !qmData->net_select_chest.row(item.getGoodsId()))
        addChild(GoodsDealLayer::create(item, this, DealMode::Bag));
    else if (!refusedInSeason())
        addChild(SpecialBoxLayer::create(this, item));
}

void BackpackLayer::callBackClose() {
    // The home page is told while this layer is still in place, and the layer goes last.
    Net_HomePage::delegate()->previousItem();
    removeFromParent();
}

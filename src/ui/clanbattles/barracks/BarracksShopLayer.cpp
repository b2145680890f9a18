/*
 * Builds the shop screen from a reply and leads a tap on a tile to the purchase dialog. The list
 * and the voucher label are made in initControl(), so showGoods() and updateShow() can only run
 * after it. Tiles are drawn from goods_ by index, and updateShow() renews the amounts without
 * touching them.
 */
#include "ui/clanbattles/barracks/BarracksShopLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "data/TextLookup.h"
#include "model/goods/HistoryGoods.h"
#include "ui/clanbattles/barracks/BarracksDealLayer.h"
#include "ui/clanbattles/barracks/BarracksSprite.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/lists/ListView.h"
#include "ui/shops/Prices.h"

using namespace engine;

void BarracksShopLayer::open(const Json::Value& result) {
    BarracksShopLayer* const shop = make<BarracksShopLayer>();
    if (!shop->init()) return;
    shop->initControl();
    shop->showGoods(BarracksGoods::LoadJson(result));
    SceneHandler::getInstance()->addFuncLayer(shop);
}

void BarracksShopLayer::initControl() {
    addBackdrop("new_ui/main/xc_bg4.jpg");
    TitleBarLayer::install(this, BarSlot::ClanArmy);
    addBackButton();
    Sprite* const bar =
        addTo(this, sharedPicture("new_ui/shop/shop_bg3.png", {450, fullSize().height - 25}, Anchors::Left));
    bar->addChild(sharedPicture("new_ui/img_global/icon_pz80.png", {2, middleOf(*bar).y}, Anchors::Left));
    material_ = addTo(bar, textAt(middleOf(*bar) + Vec2{10, 0}, "", {.size = 16, .color = Colors::Yellow}));

    const Vec2 corner = screenMiddle() - Vec2{265, 142};
    const ListShape shape{
        .view = {corner.x, corner.y, 530, 284}, .tile = {178, 142}, .across = 2, .sideways = true};
    // Starts with 0 tiles, as goods_ is still empty. The builder looks into goods_ by index, so a
    // change of goods_ needs the reset() that showGoods() does.
    list_ = addTo(this, ListView::create(shape, 0, [this](Node& tile, int index) {
                      addTo(&tile, BarracksSprite::create(goods_[static_cast<size_t>(index)]))
                          ->setPosition(middleOf(tile));
                  }));
    list_->onTap = [this](int index) { callBackClick(index); };
    list_->addArrows();
}

void BarracksShopLayer::showGoods(std::vector<BarracksGoods> goods) {
    goods_ = std::move(goods);
    list_->reset(static_cast<int>(goods_.size()));
    updateShow(0);
}

void BarracksShopLayer::updateShow(int) {
    material_->setText(std::to_string(HistoryGoods(BarracksGoods::kMaterial).getStoreNum()));
    updateTitleBar();
}

void BarracksShopLayer::callBackClick(int index) {
    // The callback holds its own copy of the goods, so it doesn't depend on what goods_ has at
    // this index when it runs. Without a tile the tap is dropped.
    if (const Node* const tile = list_->tileAt(index))
        pressBounce(tile->children().front().get(),
                    [this, goods = goods_[static_cast<size_t>(index)]] { showGoodsDeal(goods); });
}

void BarracksShopLayer::showGoodsDeal(const BarracksGoods& goods) {
    playSound(Button::kClick);
    if (goods.IsCanBuy == 0) return refuseWith(LL("gbzzjjcmkq"));
    if (!canPay(goods.payType(), goods.Count, this)) return;
    // Catches a price above what the player holds: 20 vouchers at a price of 30 give 20 / 30 = 0.
    // A price that can't be told gives 1 and passes.
    if (goods.affordable() < 1) return refuseWith(LL("exchnotenough"));
    addChild(BarracksDealLayer::create(goods, this), 3);
}

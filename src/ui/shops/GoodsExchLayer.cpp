/*
 * Runs several exchange shops on one screen: the entry decides title, notice and tabs, and the
 * kind decides offers and tokens. Opening and tapping a tab both go through callBackSwitch, which
 * remembers the kind and refills grid and purse. If the offers were never loaded, init asks for
 * them after building the screen and then shows the current kind again. A tapped offer opens a
 * dialog that has this screen as its opener.
 */
#include "ui/shops/GoodsExchLayer.h"

#include "app/SceneHandler.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/pages/Tabs.h"
#include "ui/shops/GoodsTableView.h"
#include "ui/shops/ShopExchDealLayer.h"

using namespace engine;

namespace {

struct ExchangeEntryLook {
    int firstKind;
    const char *title, *notice;
};
// The rows must stand in the order of ExchangeEntry, because init uses its value as the index.
constexpr ExchangeEntryLook kExchangeEntries[] = {{ExchangeKinds::General, "shop_txt2", "shopexchnotice"},
                                                  {ExchangeKinds::Clan, "shop_txt4", "shopexchnotice"},
                                                  {ExchangeKinds::Glory, "shop_txt5", "damapshopexchnotice"},
                                                  {ExchangeKinds::Tower, "shop_txt8", "shopexchnotice"}};

struct ExchangeTab {
    ExchangeEntry entry;
    int kind;
    Vec2 position;
    int plate, caption;
    // With 0 the tab shows without a condition.
    int system = 0;  // that must be open for it to show
    const char* captions = "new_ui/shop/shop_ban%d.png";
};
// The order within an entry is the order of its tabs. Tower has no row, so its screen has no tabs.
constexpr ExchangeTab kExchangeTabs[] = {
    {ExchangeEntry::Tokens, ExchangeKinds::General, {298, 82}, 25, 1},
    {ExchangeEntry::Tokens, ExchangeKinds::Hero, {298, 26}, 25, 3},
    {ExchangeEntry::Tokens, ExchangeKinds::Merit, {298, -29}, 25, 5},
    {ExchangeEntry::Tokens, ExchangeKinds::Elite, {298, -83}, 25, 13, 6},
    {ExchangeEntry::Tokens, ExchangeKinds::Flag, {298, -138}, 25, 15, 7},
    {ExchangeEntry::Clan, ExchangeKinds::Clan, {293, 62}, 15, 11},
    {ExchangeEntry::Glory, ExchangeKinds::Glory, {293, 62}, 15, 1, 0, "new_ui/img_text/shop5_txt1_%d.png"}};

}  // namespace

void GoodsExchLayer::open(ExchangeEntry entry) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<GoodsExchLayer>(entry));
}

bool GoodsExchLayer::init(ExchangeEntry entry) {
    if (!VxLayer::init()) return false;
    const ExchangeEntryLook& look = kExchangeEntries[static_cast<size_t>(entry)];
    entry_ = entry;
    addShop(look.title);
    addPurse(LL(look.notice));
    // An entry that wasn't opened before starts with its first kind. This has to precede addTabs,
    // which marks the tab of kind_.
    callBackSwitch(valueAt(ms_mType, entry, look.firstKind));
    addTabs();
    if (!VxActivity::getInstance()->isExchInit())
        Ask(this, "getExChangeGoods").tag("SHOP_EXCH_INIT").then([this](const Json::Value& result) {
            VxActivity::getInstance()->loadExchJson(result);
            // It reads kind_ when the reply comes, so a tab chosen in the meantime stays chosen.
            callBackSwitch(kind_);
        });
    return true;
}

void GoodsExchLayer::addTabs() {
    std::vector<ExchangeTab> own;
    std::ranges::copy_if(kExchangeTabs, std::back_inserter(own),
                         [this](const ExchangeTab& tab) { return tab.entry == entry_; });
    // The list is copied into the callback, which outlives this method. A tab's number is its
    // index in that list.
    Tabs* const tabs = addTo(
        middle_, Tabs::create([this, own](int tab) { callBackSwitch(own[static_cast<size_t>(tab)].kind); }));
    // Tabs of closed systems are added too, just hidden; leaving them out would shift the numbers
    // of those behind them.
    for (const ExchangeTab& tab : own)
        tabs->add(tabButton({tab.plate, tab.captions, tab.caption}, tab.position))
            ->setVisible(tab.system == 0 || history->isSystemOpen(tab.system));
    // For Tokens with Merit as the kind this chooses tab 2, counted from 0.
    tabs->choose(static_cast<int>(std::ranges::find(own, kind_, &ExchangeTab::kind) - own.begin()));
}

void GoodsExchLayer::callBackSwitch(int kind) {
    // The map is static, so the choice outlasts the screen, separately for each entry.
    ms_mType[entry_] = kind_ = kind;
    grid_->updateTableView(exchangeOffers(kind));
    updateToken();
}

void GoodsExchLayer::updateToken() {
    showPurse(tokenIcon(kind_), heldTokens(kind_));
}

// The index isn't needed: an exchange leaves the grid as it is and changes just the purse and the
// title bar.
void GoodsExchLayer::updateShow(int) {
    updateToken();
    updateTitleBar();
}

void GoodsExchLayer::offerTapped(const SellGoods& offer) {
    addChild(ShopExchDealLayer::create(offer, kind_, this));
}

void GoodsExchLayer::callBackClose() {
    SevenDaysDaily::getInstance()->refreshAfterTask();
    removeFromParent();
}

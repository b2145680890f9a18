// What the buttons of the pop-up do.
#include <algorithm>

#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/goods/GoodsIds.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/handbook/ExpFruitLayer.h"
#include "ui/items/ItemFacts.h"
#include "ui/items/ItemUse.h"
#include "ui/kit/Gains.h"
#include "ui/kit/Toast.h"
#include "ui/shops/BreakupLayer.h"
#include "ui/shops/GoodsDealLayer.h"
#include "ui/shops/Offers.h"
#include "ui/shops/Prices.h"
#include "ui/shops/SellPopupLayer.h"

using namespace engine;

namespace {

// The check of an offer, its purchase and the use of an item all carry this tag, so isBuying() is
// true during each of them.
constexpr const char* kDealTag = "deal";  // one at a time

using DealNotices = std::vector<std::string>;

// The id is bound in beforehand by callBackUse, since a handler gets just the result. The used
// gift is taken off the stack here.
DealNotices onUseSucceed(int giftId, const Json::Value& result) {
    const DealNotices notices = takeGains(result);
    takeFromStack(giftId, 1);
    return notices;
}

/// Ten gifts give the same goods several times over, which are told once.
DealNotices onUseSSucceed(int giftId, const Json::Value& result) {
    DealNotices notices;
    for (const auto& [key, held, name] : {std::tuple{"gold", history->gold, "jinbi"},
                                          {"jade", history->jade, "gouyu"},
                                          {"improvedStone", history->improvedStone, "qianghuashi"},
                                          {"long", history->longCoin, "longbi"}}) {
        // The reply's total goes into a copy, so this loop changes no balance. With 500 gold held
        // and 800 in the reply it tells 300; an equal or smaller total tells nothing.
        int total = held;
        takeMember(total, result, key);
        if (total > held) notices.push_back(formatText(LL("huodessdd"), LL(name), int64_t{total} - held));
    }
    for (const auto& [goodsId, count] : history->onHttpAddGoods(result)) {
        const HistoryGoods goods(goodsId);
        // Ids from Jade to DragonCoins, both included, are left out, because the loop above tells
        // the currencies.
        if (count != 0 && goods.isGoods() && (goodsId < GoodsIds::Jade || goodsId > GoodsIds::DragonCoins))
            notices.push_back(formatText(LL("huodess"), goods.GetGoodsName(count)));
    }
    takeFromStack(giftId, 10);
    return notices;
}

DealNotices onUseAddAbilityGoodsSuccess(int usedId, const Json::Value& result) {
    const int heroId = intMember(result, "heroID"), times = intMember(result, "times"),
              goodsId = intMember(result, "goodID");
    // When no hero has this id, the effect is skipped, but the item is still used up. The goods
    // are set before the update, so that it can count them in.
    if (HistoryActor* const hero = heroWithId(heroId)) {
        hero->setAddAbilityGoods(goodsId, times);
        hero->UpdataGoodEffect();
    }
    takeFromStack(usedId, 1);
    DealNotices notices;
    // The texts come from the item that was used, one for each of its traits, not from the reply.
    for (const auto& [position, traitId] : HistoryGoods(usedId).getSeid())
        notices.push_back(traitInfo(traitId));
    return notices;
}

}  // namespace

bool GoodsDealLayer::isBuying() {
    return Ask::isUnderWay(kDealTag);
}

void GoodsDealLayer::callBackBuy() {
    // An offer that has run out closes the dialog without a message, before item or purse are
    // looked at.
    if (offer_.until.hasPassed()) return tellOpener();
    if (!item_.isGetEnable()) return refuseWith(LL("wufaduihuan"));
    if (!canPay(offer_.payType, offer_.pricePaid(), opener_)) return;
    // Offers in Store mode are bought without asking for the list again.
    const bool isDoubtful = mode_ == DealMode::Shop && offer_.until.mayHavePassed();
    isDoubtful ? buyIfUnchanged() : buy();
}

void GoodsDealLayer::buyIfUnchanged() {
    // This request just reads, so unlike the others it isn't marked as spending.
    Ask(this, "getShopData").tag(kDealTag).then([this](const Json::Value& result) {
        const Offers offers = shopOffers(result);
        const auto now = std::ranges::find(offers, offer_.keyId, &SellGoods::keyId);
        // The key alone isn't enough: goods, count and price must match too. If the price went
        // from 100 to 120, nothing is bought and the opener is told that its list is old.
        const bool same = now != offers.end() && now->goodsId == offer_.goodsId &&
                          now->count == offer_.count && now->price == offer_.price;
        same ? buy() : tellOpener();
    });
}

void GoodsDealLayer::buy() {
    SignedRequest fields = SignedRequest().add("key", offer_.keyId);
    if (mode_ == DealMode::Shop)
        dealHttpRequest("shopBuy", fields, takeGains);
    else
        dealHttpRequest("buyGoodsManItem", fields.add("type", offer_.strType), takeGains);
}

void GoodsDealLayer::callBackUse() {
    const SignedRequest fields = SignedRequest().add("id", item_.getNetID());
    const int goodsId = item_.getGoodsId();
    if (item_.isGift()) {
        dealHttpRequest("useGood", fields, std::bind_front(onUseSucceed, goodsId));
    } else if (item_.isExpFruit()) {
        // The next layer is added before this one is removed, since parent() is needed for it.
        // callBackSell and callBackBreak keep the same order.
        parent()->addChild(ExpFruitLayer::create(goodsId, opener_));
        removeFromParent();
    } else {
        dealHttpRequest("useGoodAddAttr", fields, std::bind_front(onUseAddAbilityGoodsSuccess, goodsId));
    }
}

void GoodsDealLayer::callBackUses() {
    dealHttpRequest("useGoods", SignedRequest().add("id", item_.getNetID()),
                    std::bind_front(onUseSSucceed, item_.getGoodsId()));
}

void GoodsDealLayer::callBackSell() {
    parent()->addChild(SellPopupLayer::create(item_, opener_));
    removeFromParent();
}

void GoodsDealLayer::callBackBreak() {
    playSound(Button::kClick);
    parent()->addChild(BreakupLayer::create(item_, opener_));
    removeFromParent();
}

void GoodsDealLayer::callBackMake() {
    // Picking sends no request; the opener does the rest when it hears updateState().
    tellOpener();
}

void GoodsDealLayer::tellOpener() {
    // The opener may remove the dialog in updateState(). This reference keeps it alive until
    // removeFromParent() has run.
    const Ref<GoodsDealLayer> self = this;
    opener_->updateState();
    removeFromParent();
}

void GoodsDealLayer::dealHttpRequest(const char* name, SignedRequest fields, Apply apply) {
    Ask(this, name, fields.addToken()).tag(kDealTag).spends().then([this, apply](const Json::Value& result) {
        // The result is taken in before the opener is told, so that it redraws with the new
        // balances and stacks. The token is added above, so callers leave it out.
        const DealNotices notices = apply(result);
        opener_->updateShow(offer_.index);
        closeWithToasts(this, notices);
        // Until this time has passed, a touch beside the card still removes the dialog; from then
        // on onTouchEnded ignores it.
        scheduleOnce(
            "firstNotice", [this](float) { tellsGains_ = true; }, kGainToastSeconds, Clock::Real);
    });
}

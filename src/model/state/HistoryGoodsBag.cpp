// What the player owns: the ways goods come, are counted and are spent.
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/Arithmetic.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "model/state/ServerRecords.h"

namespace {

// Ties a currency's goods id and its key in replies to the field that holds it. The member pointer
// lets telling gains, checking a price and paying run over one table.
struct Currency {
    int goodsId;
    const char* replyKey;
    int History::*amount;
    const char* nameKey;  // null when gains aren't told
};
// Gains are told in this order.
constexpr Currency kCurrencies[] = {
    {GoodsIds::Gold, "gold", &History::gold, "jinbi"},
    {GoodsIds::Jade, "jade", &History::jade, "gouyu"},
    {GoodsIds::ImprovedStone, "improvedStone", &History::improvedStone, "qianghuashi"},
    {GoodsIds::DragonCoins, "long", &History::longCoin, "longbi"},
    {GoodsIds::Glory, "glory", &History::glory, "rongyu"},
    {GoodsIds::JadeSeal, "jadeSeal", &History::jadeSeal, nullptr}};

const Currency* currencyOf(int goodsId) {
    const auto* found = std::ranges::find(kCurrencies, goodsId, &Currency::goodsId);
    return found == std::end(kCurrencies) ? nullptr : found;
}

// Goods that pass here are held as a number in consumables; the others are soul or piece counts in
// chipSouls, or single items in the bag.
bool isCounted(const HistoryGoods& goods) {
    return goods.isConsume() || goods.isPreWarConsume() || goods.isPlotGoods();
}

void reduce(int& held, int count) {
    // The difference is made in 64 bits, so it can't wrap before it is brought back to an int.
    // Whether enough is held isn't checked here; ReduceNetGoods does that before it calls.
    held = saturated(int64_t{held} - count);
}

}  // namespace

std::string History::packGoodsAdd(int goodsId, int netId, int count, bool addConsumables) {
    const HistoryGoods goods(goodsId);
    // Currencies are turned away because a reply carries them under keys of their own, which
    // onHttpGoodsAdd and onHttpAddGoods read directly.
    if (currencyOf(goodsId) || !goods.isGoods()) return "";
    if (isCounted(goods)) {
        // Without addConsumables, goods with isConsume() aren't counted here, though the text is
        // still answered; the other counted goods are added either way.
        if (addConsumables || !goods.isConsume()) {
            int& held = consumables[goodsId];
            held = afterGain(held, count, kMostHeld);
            consumableNetIds[goodsId] = netId;
        }
    } else if (goods.isSoul()) {
        chipSouls->AddActorSoulNumByGoodsId(goodsId, count, netId);
    } else if (goods.isPiece()) {
        chipSouls->AddEqSoulNumByGoodsId(goodsId, count, netId);
    } else if (!goods.isHero()) {
        // One call adds one piece. Its server id is what packGoodsReduce looks for later.
        bag.push_back(std::make_shared<HistoryGoods>(goods));
        bag.back()->setNetID(netId);
    }
    // Heroes come here too: nothing is stored for them, and they only get the text.
    return formatText(LL("huodess"), goods.GetGoodsName(count));
}

void History::packGoodsReduce(int goodsId, int netId, int count) {
    const HistoryGoods goods(goodsId);
    if (isCounted(goods)) {
        reduce(consumables[goodsId], count);
    } else if (goods.isSoul()) {
        chipSouls->ReduceActorSoulNumByGoodsId(goodsId, count);
    } else if (goods.isPiece()) {
        chipSouls->ReduceEqSoulNumByGoodsId(goodsId, count);
    } else {
        // Pieces of the same goods differ by their server id, so that decides which one goes; an
        // unknown id leaves the bag as it is.
        const auto found =
            std::ranges::find(bag, netId, [](const GoodsRef& item) { return item->getNetID(); });
        if (found != bag.end()) bag.erase(found);
    }
}

bool History::ReduceNetGoods(const std::map<int, int>& price, bool checkOnly) {
    // Goods that are neither currency nor counted are taken away by the caller.
    for (const auto& [goodsId, count] : price) {
        // The whole price is checked before anything is paid. With 500 gold and one piece of a
        // counted item, a price of 300 gold and two pieces answers false, and the gold stays 500.
        if (const Currency* currency = currencyOf(goodsId)) {
            if (this->*currency->amount < count) return false;
        } else if (isCounted(HistoryGoods(goodsId)) && valueAt(consumables, goodsId) < count) {
            return false;
        }
    }
    if (checkOnly) return true;
    for (const auto& [goodsId, count] : price) {
        if (const Currency* currency = currencyOf(goodsId))
            reduce(this->*currency->amount, count);
        else if (isCounted(HistoryGoods(goodsId)))
            reduce(consumables[goodsId], count);
    }
    return true;
}

std::map<int, std::string> History::onHttpGoodsAdd(const Json::Value& reply, bool showGains, bool nested) {
    std::map<int, std::string> gains;
    const auto tell = [&](std::string text) {
        // The size before the insertion is the key, so the texts are numbered 0, 1, 2 without
        // gaps.
        if (showGains && !text.empty()) gains[static_cast<int>(gains.size())] = std::move(text);
    };
    for (const Currency& currency : kCurrencies) {
        // The reply holds the new total, not the gain: with 100 held and 150 in the reply, 50 is
        // told. A total that fell or stayed the same is taken over without a text.
        const int64_t before = this->*currency.amount;
        takeMember(this->*currency.amount, reply, currency.replyKey);
        const int64_t gain = this->*currency.amount - before;
        if (gain > 0 && currency.nameKey) tell(formatText(LL("huodessdd"), LL(currency.nameKey), gain));
    }
    const auto add = [this](const Json::Value& json) {
        ConsumeElem record;
        record.loadJson(json);
        return packGoodsAdd(record.GoodID, record.NetID, record.Count, true);
    };
    for (const Json::Value& element : listOf(memberOf(reply, "goods"))) {
        // In a nested reply each element is itself a list of goods. Those are added without a
        // text, even with showGains.
        if (!nested)
            tell(add(element));
        else
            for (const Json::Value& inner : listOf(element)) add(inner);
    }
    return gains;
}

std::map<int, int> History::onHttpAddGoods(const Json::Value& reply) {
    for (const Currency& currency : kCurrencies)
        takeMember(this->*currency.amount, reply, currency.replyKey);
    std::map<int, int> received;
    const Json::Value* goods = &listOf(memberOf(reply, "goods"));
    // The first element shows whether the list is nested; if so, the goods are read from that
    // first inner list.
    if (!goods->empty() && (*goods)[0].isArray()) goods = &(*goods)[0];
    for (const Json::Value& json : *goods) {
        ConsumeElem record;
        record.loadJson(json);
        packGoodsAdd(record.GoodID, record.NetID, record.Count, true);
        // The same goods may come twice: counts of 3 and 2 give 5. This is what the reply names,
        // not what is held afterwards.
        int& total = received[record.GoodID];
        total = saturated(int64_t{total} + record.Count);
    }
    return received;
}

int History::getGoodsNum(int goodsId) const {
    const GoodsItem* row = qmData->dic_item.row(goodsId);
    // Stackable goods are answered by their count alone. For others, two in the bag and one worn
    // by a hero of the army make 3; what heroes outside the army wear isn't counted.
    if (row && row->isStackable) return valueAt(consumables, goodsId);
    const auto isThis = [goodsId](const HistoryGoods& goods) { return goods.getGoodsId() == goodsId; };
    auto number = std::ranges::count_if(bag, [&](const GoodsRef& item) { return isThis(*item); });
    for (const int heroIndex : army)
        if (const HistoryActor* hero = heroes.find(heroIndex))
            number += std::ranges::count_if(hero->equipSlots, isThis);
    return static_cast<int>(number);
}

std::map<int, History::GoodsRef> History::GetAllTreasure(int kind) const {
    const auto offered = [kind](const HistoryGoods& item) {
        switch (kind) {
            case 0:
                return item.isForgeEnable() && item.starLevel() < item.getMaxStar();
            case 1:
                return item.isForgeEnable() && !item.GetStrengEffect().empty();
            case 2:
                return item.isFmEnable();
            case 3:
                return item.isForgeEnable();
            default:
                return false;
        }
    };
    std::map<int, GoodsRef> treasure;
    const auto take = [&](GoodsRef item, int wearer) {
        // The wearer is written into the item itself, not into a copy, and before the test, so
        // items that aren't offered get it too. -1 stands for the bag.
        item->setWearer(wearer);
        if (offered(*item)) treasure[static_cast<int>(treasure.size())] = std::move(item);
    };
    // Worn items come before the bag and so get the lower numbers. An index without a record is
    // skipped by the loop's own condition.
    for (const int heroIndex : army) {
        HistoryActor* hero = heroes.find(heroIndex);
        for (int slot = 0; hero && slot < HistoryActor::kEquipmentSlots; ++slot)
            if (HistoryGoods& worn = hero->equipSlots[static_cast<size_t>(slot)]; worn.isGoods())
                take(heroes.share(worn), heroIndex);
    }
    for (const GoodsRef& item : bag)
        if (!item->isFashion()) take(item, -1);
    return treasure;
}

// The smithy, and putting items on heroes.
#include <algorithm>
#include <utility>

#include "model/goods/GoodsItem.h"
#include "standin/requests/Requests.h"
#include "standin/requests/SeasonRequests.h"

namespace {

constexpr int kSmithyAttempts = 10;
// Charged by replaceGem for setting a gem and for taking one out alike.
const Goods kGemFee{{kStrengtheningStones, 500}};

/// What the last ten recasts drew, until one of them is kept.
struct OfferedRecasts : Record {
    int netId = 0;
    // Counted from 0, as recastLine gives it, while "starLV" counts from 1.
    size_t line = 0;
    std::vector<int> properties;
};

// The reference points into the player's items, so it holds until an item is added to that vector
// or removed from it.
Player::Item& ownItem(const Call& call, const char* field = "id") {
    std::vector<Player::Item>& items = call.player().items;
    const auto item = std::ranges::find(items, call.number(field), &Player::Item::netId);
    if (item == items.end()) throw Refusal{Errors::TooFewGoods, "no such item"};
    return *item;
}

// To be called after paying, since the currencies are read here. What the caller has put into the
// result is kept.
Json::Value forgedReply(const Call& call, const Player::Item& item, Json::Value result = {}) {
    result["good"] = item.json();
    call.player().tellCurrencies(result);
    return result;
}

// A draw weighted by "odds". With odds of 5, 3 and 2 the total is 10, and a drawn 6 falls to 1 at
// the first row and to -2 at the second, which is the one returned.
int drawProperty(const Call& call) {
    const Json::Value& rows = call.world.tables.rows("dic_strengthen_property");
    int total = 0;
    for (const Json::Value& row : rows) total += row["odds"].asInt();
    int drawn = call.world.chance.below(total);
    for (const Json::Value& row : rows)
        if ((drawn -= row["odds"].asInt()) < 0) return row["id"].asInt();
    return 0;
}

/// Repeats an attempt up to ten times, until one is refused; only a refusal of the first is the player's to
/// hear. Gives "tenInfo" and "chishu".
Json::Value tenAttempts(const std::function<Json::Value()>& attempt) {
    Json::Value result;
    for (int number = 1; number <= kSmithyAttempts; ++number) {
        try {
            // Taken before the result is touched, so a refused attempt leaves no entry behind.
            const Json::Value outcome = attempt();
            result["tenInfo"][std::to_string(number)] = outcome;
        } catch (const Refusal&) {
            if (number == 1) throw;
            break;
        }
        // Passed over by a refused attempt: when the fourth is refused, "chishu" stays 3 and
        // "tenInfo" holds "1" to "3".
        result["chishu"] = number;
    }
    return result;
}

// --- Strengthening

/// A failure costs as much as a success.
bool tryNextStar(const Call& call, Player::Item& item) {
    // The row is that of the star aimed at, so an item with 4 stars reads level 5. The item's own
    // "typeid" caps its stars too.
    const Json::Value& step = call.world.tables.row("dic_strengthen_consume", "level", item.star + 1);
    if (step.isNull() || item.star >= call.world.tables.item(item.goodsId)["typeid"].asInt())
        throw Refusal{Errors::Failed, "no higher star"};
    call.player().pay({{kGold, step["money"].asInt()}, {kStrengtheningStones, step["gem_num"].asInt()}});
    if (!call.world.chance.percent(step["success_rate"].asInt())) return false;
    ++item.star;
    // Appending keeps the properties in the order in which they were gained, and recasting finds
    // them by that position.
    if (step["special_goods"].asInt() != 0) item.properties.push_back(drawProperty(call));
    return true;
}

// A failed try is an ordinary reply with "isSuccess" 0. A Refusal is for a try that can't be made
// at all.
Json::Value strengthenOnce(const Call& call) {
    Player::Item& item = ownItem(call);
    Json::Value result;
    result["isSuccess"] = tryNextStar(call, item) ? 1 : 0;
    return forgedReply(call, item, result);
}

Json::Value strengthenTenTimes(const Call& call) {
    enum Status { kFailed, kRaised, kGainedProperty };
    const Player& player = call.player();
    Player::Item& item = ownItem(call);
    // Noted beforehand, because each star has its own price and the number of attempts alone
    // doesn't give the sum spent.
    const int gold = player.count(kGold), stones = player.count(kStrengtheningStones);
    Json::Value result = tenAttempts([&] {
        // tryNextStar tells success from failure but not whether a property came with it. That
        // shows in the list having grown.
        const size_t known = item.properties.size();
        const Status status = !tryNextStar(call, item)         ? kFailed
                              : item.properties.size() > known ? kGainedProperty
                                                               : kRaised;
        // The star is read after the attempt: starting from 4, a failure names 4 and a success 5.
        std::string text = (status == kFailed ? "火候未到，仍为" : "升至") + std::to_string(item.star) + "星";
        if (status == kGainedProperty)
            text += "，激活" +
                    call.world.tables.row("dic_strengthen_property", "id", item.properties.back())["name"]
                        .asString();
        Json::Value line;
        line["text"] = text;
        line["status"] = status;
        return line;
    });
    result["consumeGold"] = gold - player.count(kGold);
    result["consumeImprovedStone"] = stones - player.count(kStrengtheningStones);
    return forgedReply(call, item, result);
}

// --- Recasting

constexpr int kJadeByLine[] = {10, 50, 100};

// Turns "starLV", counted from 1, into an index. A 0 wraps round to the largest size_t and so
// fails the bounds check. "oldPropert" must be what the line holds now, which refuses a request
// based on an outdated view of the item.
size_t recastLine(const Call& call, const Player::Item& item) {
    const size_t line = static_cast<size_t>(call.number("starLV")) - 1;
    // The bound is tested first because the second test indexes the list. Lines beyond the third
    // have no price and can't be recast.
    if (line >= std::min(item.properties.size(), std::size(kJadeByLine)) ||
        item.properties[line] != call.number("oldPropert"))
        throw Refusal{Errors::Failed, "no such property"};
    return line;
}

// The line has to come from recastLine, since it indexes the prices here without a check.
int paidProperty(const Call& call, size_t line) {
    call.player().pay({{kJade, kJadeByLine[line]}});
    return drawProperty(call);
}

Json::Value recastOnce(const Call& call) {
    Player::Item& item = ownItem(call);
    const size_t line = recastLine(call, item);
    // If the payment is refused, nothing is assigned and the old property stays.
    item.properties[line] = paidProperty(call, line);
    return forgedReply(call, item);
}

// Leaves the item as it is: the draws are paid for and remembered, and keepRecast puts one in
// place later. When the first attempt is refused, an earlier offer still stands.
Json::Value recastTenTimes(const Call& call) {
    const Player::Item& item = ownItem(call);
    const size_t line = recastLine(call, item);
    Json::Value result = tenAttempts([&] { return Json::Value(paidProperty(call, line)); });
    auto& offer = call.player().record<OfferedRecasts>();
    offer.netId = item.netId;
    offer.line = line;
    offer.properties.clear();
    // The members of "tenInfo" are sorted as text, "10" before "2". The order doesn't matter, as
    // keepRecast asks just whether a value is among them.
    for (const Json::Value& property : result["tenInfo"]) offer.properties.push_back(property.asInt());
    // Seven attempts on the second line make 7 * 50 = 350.
    result["consumeJade"] = result["chishu"].asInt() * kJadeByLine[line];
    call.player().tellCurrencies(result);
    return result;
}

Json::Value keepRecast(const Call& call) {
    Player::Item& item = ownItem(call);
    const size_t line = recastLine(call, item);
    const int kept = call.number("newOldPropert");
    auto& offer = call.player().record<OfferedRecasts>();
    // The item and the line must match as well, or draws paid for at the price of one line could
    // be put on a dearer one.
    if (offer.netId != item.netId || offer.line != line || std::ranges::count(offer.properties, kept) == 0)
        throw Refusal{Errors::Failed, "that wasn't drawn"};
    // Emptied so that one round of draws gives one recast and no more.
    offer.properties.clear();
    item.properties[line] = kept;
    return forgedReply(call, item);
}

// --- Gems

/// The one that was there goes back to the player.
Json::Value replaceGem(const Call& call, Player::Item& item, int gem) {
    Goods price = kGemFee;
    // A gem of 0 stands for none, which leaves the fee alone to be paid.
    if (gem != 0) price[gem] = 1;
    call.player().pay(price);
    const int old = std::exchange(item.gem, gem);
    Json::Value result = forgedReply(call, item);
    if (old != 0) call.player().grant({{old, 1}}, result);
    return result;
}

// Two conditions: the item must take gems, by its "isOnInlay" or by its slot, and the gem must
// list the item's category or kAnyCategory.
bool gemFits(const Call& call, int gem, const Player::Item& item) {
    constexpr int kAccessorySlot = 0;
    const Json::Value& row = call.world.tables.item(item.goodsId);
    return (row["isOnInlay"].asInt() != 0 || call.world.tables.slotOf(item.goodsId) == kAccessorySlot) &&
           std::ranges::any_of(numbersOf(call.world.tables.item(gem)["itid_xz"]), [&row](int category) {
               return category == kAnyCategory || category == row["itid"].asInt();
           });
}

Json::Value setGem(const Call& call) {
    Player::Item& item = ownItem(call);
    // The loop is left as soon as a gem fits, since replaceGem pays out of the very holdings being
    // walked. The gem already set is passed over, so no fee goes on swapping it for itself.
    for (const auto& [goodsId, holding] : call.player().holdings)
        if (holding.netId == call.number("suitID") && goodsId != item.gem && gemFits(call, goodsId, item))
            return replaceGem(call, item, goodsId);
    throw Refusal{Errors::Failed, "that gem doesn't fit"};
}

Json::Value takeGemOut(const Call& call) {
    Player::Item& item = ownItem(call);
    if (item.gem == 0) throw Refusal{Errors::Failed, "there is no gem"};
    return replaceGem(call, item, 0);
}

// --- Wearing

/// "zid" goes on and "xid" comes off; either may be 0.
Json::Value changeWornItem(const Call& call) {
    const int heroId = call.number("hid");
    Player::Item* const on = call.number("zid") != 0 ? &ownItem(call, "zid") : nullptr;
    Player::Item* const off = call.number("xid") != 0 ? &ownItem(call, "xid") : nullptr;
    // Reads on, so it may be called just when on is set. The item coming off is not in the way,
    // which lets a swap within one slot go through in a single request.
    const auto isInTheWay = [&](const Player::Item& worn) {
        return worn.heroId == heroId && &worn != off &&
               call.world.tables.slotOf(worn.goodsId) == call.world.tables.slotOf(on->goodsId);
    };
    // Everything is checked before either item changes, so a refusal leaves both as they were. The
    // item going on must be worn by nobody.
    if (!call.player().heroes.contains(heroId) || (!on && !off) || (off && off->heroId != heroId) ||
        (on && (on->heroId != 0 || std::ranges::any_of(call.player().items, isInTheWay))))
        throw Refusal{Errors::Failed, "that can't be changed"};
    if (off) off->heroId = 0;
    if (on) on->heroId = heroId;
    return affirmed();
}

}  // namespace

Requests equipmentRequests() {
    return {
        {"strengthen", {"id seid gameToken", strengthenOnce}},
        {"strengthenTen", {"id seid gameToken", strengthenTenTimes}},
        {"reSetStrengthen", {"id seid gameToken starLV oldPropert", recastOnce}},
        {"reSetStrengthenTen", {"id seid gameToken starLV oldPropert", recastTenTimes}},
        {"saveReSetStrengthenTen", {"id seid gameToken starLV oldPropert newOldPropert", keepRecast}},
        {"suitGood", {"id suitID gameToken", setGem}},
        {"removeGood", {"id gameToken", takeGemOut}},
        {"equipment", {"zid xid hid gameToken", changeWornItem}},
        {"seasonWarEquipment",
         {"zid xid hid gameToken", [](const Call& call) { return changeWornItem(withArmyInPlay(call)); }}},
    };
}

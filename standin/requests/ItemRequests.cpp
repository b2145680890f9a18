// Crafting, and using up boxes, gifts and ability items.
#include <algorithm>
#include <set>

#include "standin/requests/Requests.h"
#include "standin/requests/Trade.h"

namespace {

enum UseKind { kGift = 14, kChoiceBox = 15, kAbilityItem = 88 };

/// The groups of an "itemid" in their order, repeated goods too.
std::vector<std::pair<int, int>> groupsOf(const Json::Value& row) {
    // The numbers alternate between goods and count: 2001, 2, 2101, 1 gives (2001, 2) and (2101,
    // 1). A last number without a partner is dropped.
    const std::vector<int> numbers = numbersOf(row["itemid"]);
    std::vector<std::pair<int, int>> groups;
    for (size_t i = 0; i + 1 < numbers.size(); i += 2) groups.emplace_back(numbers[i], numbers[i + 1]);
    return groups;
}

/// The goods id of the stack that the field "id" names.
int stackToUse(const Call& call, UseKind kind) {
    // The kind must match as well as the netId, so a stack can't be used up through a request
    // meant for another kind.
    for (const auto& [goodsId, holding] : call.player().holdings)
        if (holding.netId == call.number("id") && call.world.tables.item(goodsId)["ueid"].asInt() == kind)
            return goodsId;
    throw Refusal{Errors::TooFewGoods, "no such goods"};
}

// Splits the materials of compose into single items, with slots up to 2, and goods held in stacks.
bool isEquipment(const Call& call, int goodsId) {
    constexpr int kLastSlot = 2;
    return call.world.tables.slotOf(goodsId) <= kLastSlot;
}

// Checks every material first, gathering stacked goods in price and items in usedUp, and then
// takes both and grants what was made. A refusal while checking leaves the player's goods
// untouched.
Json::Value compose(const Call& call) {
    Player& player = call.player();
    const int productId = call.number("id");
    const Json::Value &recipe = call.world.tables.row("net_make_data", "good_id", productId),
                      &named = call.fields["original"];
    const auto materials = groupsOf(recipe);
    if (recipe.isNull() || !named.isArray() || named.size() != materials.size())
        throw Refusal{Errors::Failed, "no such recipe"};
    refuseSecondCopy(call, productId, recipe["num"].asInt());

    Goods price{{kGold, recipe["gold"].asInt()}}, made{{productId, recipe["num"].asInt()}};
    std::set<int> usedUp;
    // The entries of "original" answer to the recipe's groups by position, so the first names the
    // stack or item for the first group.
    for (Json::ArrayIndex slot = 0; const auto& [goodsId, count] : materials) {
        const int netId = named[slot].isInt() ? named[slot].asInt() : -1;
        ++slot;
        if (!isEquipment(call, goodsId)) {
            const auto stack = player.holdings.find(goodsId);
            // Refuses a stack that is held under another netId. One that isn't held at all passes
            // here and is left to the payment.
            if (stack != player.holdings.end() && stack->second.netId != netId)
                throw Refusal{Errors::Failed, "not that stack"};
            // Added up because a recipe may name the same goods twice: groups of 3 and 2 ask for
            // 5.
            price[goodsId] += count;
            continue;
        }
        const auto item = std::ranges::find(player.items, netId, &Player::Item::netId);
        // An item that is worn or holds a gem is refused. The insertion comes last and fails for a
        // netId already named, so one item can't fill two slots.
        if (item == player.items.end() || item->goodsId != goodsId || item->heroId != 0 || item->gem != 0 ||
            !usedUp.insert(netId).second)
            throw Refusal{Errors::TooFewGoods, "that item can't be used up"};
        // Gives stones back for the stars of the item, by the "gem_sum" of its level, together
        // with the product.
        made[kStrengtheningStones] +=
            call.world.tables.row("dic_strengthen_consume", "level", item->star)["gem_sum"].asInt();
    }
    player.pay(price);
    // Comes after the payment, so the items stay if that is refused. Pointers and iterators into
    // items no longer hold after it.
    std::erase_if(player.items, [&usedUp](const Player::Item& item) { return usedUp.contains(item.netId); });
    Json::Value result;
    player.grant(made, result);
    return result;
}

Json::Value useOptionalBox(const Call& call) {
    const int boxId = stackToUse(call, kChoiceBox), boxes = call.number("num");
    const Json::Value& box = call.world.tables.row("net_select_chest", "good_id", boxId);
    const auto choices = groupsOf(box);
    const auto choice = std::ranges::find(choices, call.number("goodID"), &std::pair<int, int>::first);
    // A box whose "type" isn't 0 can be opened just one at a time.
    if (choice == choices.end() || boxes < 1 || (boxes > 1 && box["type"] != 0))
        throw Refusal{Errors::Failed, "no such choice"};
    // Whether there is more than one is all that matters here, so 40 boxes count as 2.
    refuseSecondCopy(call, choice->first, std::min(boxes, 2));
    call.player().pay({{boxId, boxes}});
    Json::Value result;
    // Four boxes with a choice of 3 pieces grant 12.
    call.player().grant({{choice->first, choice->second * boxes}}, result);
    return result;
}

// The number of gifts comes first so that std::bind_front can fix it at 1 or 10 for the two
// requests.
Json::Value openGifts(int gifts, const Call& call) {
    const Goods contents{{kGold, 500}, {2001, 2}, {2101, 1}};
    // All the gifts are paid for in one sum before the first is granted, so ten are opened
    // together or none.
    call.player().pay({{stackToUse(call, kGift), gifts}});
    Json::Value result;
    for (int gift = 0; gift < gifts; ++gift) call.player().grant(contents, result);
    return result;
}

Json::Value useGoodAddAttr(const Call& call) {
    constexpr int kLord = 1;
    const int goodsId = stackToUse(call, kAbilityItem);
    call.player().pay({{goodsId, 1}});
    Json::Value result;
    result["heroID"] = kLord;
    result["goodID"] = goodsId;
    // Counts the uses of each item apart: the first use of one gives 1, whatever was used before.
    result["times"] = ++call.player().heroes.at(kLord).abilityGoods[goodsId];
    return result;
}

}  // namespace

Requests itemRequests() {
    return {
        {"compose", {"id original gameToken", compose}},
        {"useOptionalBox", {"id goodID num gameToken", useOptionalBox}},
        {"useGood", {"id gameToken", std::bind_front(openGifts, 1)}},
        {"useGoods", {"id gameToken", std::bind_front(openGifts, 10)}},
        {"useGoodAddAttr", {"id gameToken", useGoodAddAttr}},
    };
}

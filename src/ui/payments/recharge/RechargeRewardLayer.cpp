/*
 * Shows the rules of the recharge ranking, followed by the rewards of its tiers in the order in
 * which the server's result lists them. init() adds a title, numbered rules and then one entry for
 * each tier, turning its JSON into a caption and a set of goods.
 */
#include "ui/payments/recharge/RechargeRewardLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "ui/activities/data/ActExchElem.h"
#include "ui/items/RulesPage.h"

namespace {

/// A last place of 0 means all that follow.
std::string rechargeTierCaption(const Json::Value& tier) {
    // Equal places are tested first: 1 and 1 name a single place, 4 and 10 a range, and 11 with 0
    // everything from place 11 on.
    const int top = intMember(tier, "top"), bottom = intMember(tier, "bottom");
    return formatText(LL(top == bottom ? "didming"
                         : bottom != 0 ? "congdijidaodiji"
                                       : "congdijidaozuihou"),
                      top, bottom);
}

IntGroups rechargeTierRewards(const Json::Value& tier) {
    IntGroups rewards;
    // Packs each reward into the grouped form that addTier() is given: goods 1001 with count 5
    // becomes the group 1001 with 1001 under key 0 and 5 under key 1.
    for (const auto& [goodsId, count] : readGoodsMap(memberOf(tier, "goods")))
        rewards[goodsId] = {{0, goodsId}, {1, count}};
    return rewards;
}

}  // namespace

void RechargeRewardLayer::open(const Json::Value& result) {
    SceneHandler::getInstance()->addFuncLayer(engine::makeInit<RechargeRewardLayer>(result));
}

bool RechargeRewardLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    RulesPage* const page = RulesPage::addDialog(this, "new_ui/pvp/czd_bg1.png");
    page->addParagraph(LL("rechargrewardtitle"));
    page->addNumbered("rechargrewardinfo%d");
    for (const Json::Value& tier : listOf(memberOf(result, "reward")))
        page->addTier(rechargeTierCaption(tier), rechargeTierRewards(tier));
    return true;
}

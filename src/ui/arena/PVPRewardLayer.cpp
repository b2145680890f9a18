/*
 * Fills a rules page from top to bottom with a heading, the numbered rules, and then the name and
 * rewards of each tier in net_autopvp_reward.
 */
#include "ui/arena/PVPRewardLayer.h"

#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/items/RulesPage.h"

PVPRewardLayer* PVPRewardLayer::create() {
    return engine::makeInit<PVPRewardLayer>();
}

bool PVPRewardLayer::init() {
    if (!VxLayer::init()) return false;
    RulesPage* const rules = RulesPage::addDialog(this, "new_ui/pvp/pvp_bg5.png");
    rules->addParagraph(LL("pvprewardtitle"));
    rules->addNumbered("pvprewardinfo%d");
    for (const auto& [id, tier] : qmData->net_autopvp_reward) rules->addTier(tier.name, tier.rewards);
    return true;
}

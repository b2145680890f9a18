/*
 * Fills a rules dialog with a title paragraph, the numbered rules and then a tier of rewards for
 * each entry in the war's row; a war without a row shows the rules alone.
 */
#include "ui/cityarena/CityPVPRewardLayer.h"

#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/items/RulesPage.h"

CityPVPRewardLayer* CityPVPRewardLayer::create(int warId) {
    return engine::makeInit<CityPVPRewardLayer>(warId);
}

bool CityPVPRewardLayer::init(int warId) {
    if (!VxLayer::init()) return false;
    RulesPage* const rules = RulesPage::addDialog(this, "img_ui/city/cz_bg3.png");
    rules->addParagraph(LL("citypvprewardtitle"));
    rules->addNumbered("citypvprewardinfo%d");
    if (const auto* const tiers = qmData->net_autocz_reward.row(warId))
        for (const auto& [id, tier] : *tiers) rules->addTier(tier.name, tier.rewards);
    return true;
}

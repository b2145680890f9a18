/*
 * Lists a war's reward text and, below it, its tiers, both looked up by warId in the game's
 * tables.
 */
#include "ui/clanbattles/season/ClanSeasonRewardLayer.h"

#include "app/SceneHandler.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/clanbattles/ClanBattleParts.h"

void ClanSeasonRewardLayer::open(int warId) {
    ClanSeasonRewardLayer* const dialog = engine::make<ClanSeasonRewardLayer>();
    if (!dialog->init()) return;
    RulesPage* const rules = RulesPage::addDialog(dialog, "new_ui/ppk/ppk_bg3.png");
    rules->addParagraph(LL("scorerewardtitle"));
    spreadLines(rules->page(), rules->addParagraph(valueAt(qmData->net_summon_txt, warId)));
    // A war without an entry in net_season_reward still gets its dialog, with the text alone;
    // otherwise each tier adds its name and rewards.
    if (const auto* const tiers = qmData->net_season_reward.row(warId))
        for (const auto& [id, tier] : *tiers) rules->addTier(tier.name, tier.rewards);
    SceneHandler::getInstance()->addFuncLayer(dialog);
}

/*
 * Fills one panel with the rules and the reward tiers of a ranking, in one of two variants. The
 * expedition has its own title, three plain paragraphs and its own reward table; any other board
 * value gets the elite army's title, numbered rules and table.
 */
#include "ui/challenges/ranking/LadderRewardTableView.h"

#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/items/RulesPage.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

LadderRewardTableView* LadderRewardTableView::create(RankingBoard board) {
    return makeInit<LadderRewardTableView>(board);
}

bool LadderRewardTableView::init(RankingBoard board) {
    if (!VxLayer::init()) return false;
    const bool ofExpedition = board == RankingBoard::Expedition;
    Sprite* const panel = addPanel(this, "new_ui/img_global/global_ph_bg3.png");
    const float middle = middleOf(*panel).x;
    panel->addChild(titlePlate({middle, 345}, LL(ofExpedition ? "ggzjgzsm" : "ggzjgzsm1"), Colors::White));
    panel->addChild(closeButton({427, 373}, this));

    RulesPage* const page = addTo(panel, RulesPage::create({middle - 180, 48, 360, 270}, 10));
    constexpr Color kNoOutline{0, 0, 0, 0};
    if (ofExpedition)
        for (const char* key : {"guoguanzhanjiang1", "guoguanzhanjiang2", "guoguanzhanjiang3"})
            page->addParagraph(LL(key), kNoOutline);
    else
        page->addNumbered("jingruijuninfo%d");
    // The tiers follow the order of the table, and the id is not shown. A tier added to the table
    // appears here without a change to this code.
    for (const auto& [id, tier] : ofExpedition ? qmData->net_stalker_reward : qmData->net_elite_reward)
        page->addTier(tier.name, tier.rewardPairs);
    return true;
}

/*
 * Opens a dialog with the trial's rules, which are the same for each country, followed by the
 * reward tiers of the country given. Its id also picks the title picture.
 */
#include "ui/challenges/trial/GJSLRewardLayer.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/items/RulesPage.h"

using namespace engine;

GJSLRewardLayer* GJSLRewardLayer::create(int countryId) {
    return makeInit<GJSLRewardLayer>(countryId);
}

bool GJSLRewardLayer::init(int countryId) {
    if (!VxLayer::init()) return false;
    RulesPage* const page = RulesPage::addDialog(this, "new_ui/zmzy/gj_bg3.png");
    Node* const panel = page->parent();
    panel->addChild(sharedPicture(formatText("new_ui/zmzy/gjjl_txt%d.png", countryId),
                                  {middleOf(*panel).x, panel->contentSize().height - 20}));
    page->addParagraph(LL("gjslrewardtitle"));
    page->addNumbered("gjslrewardinfo%d");
    // One table holds the tiers of the various countries, so those of others are skipped. A
    // country without tiers shows the rules alone.
    for (const auto& [id, tier] : qmData->net_proving_reward)
        if (tier.provingId == countryId) page->addTier(tier.name, tier.rewards);
    return true;
}

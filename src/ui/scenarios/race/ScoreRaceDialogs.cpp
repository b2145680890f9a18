/*
 * Builds the two dialogs that a score race opens. The ranking is drawn from a server's answer, the
 * rewards from the local tables by war id. Both are finished when init returns and keep none of
 * their input.
 */
#include "ui/scenarios/race/ScoreRaceDialogs.h"

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/items/RulesPage.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/lists/RankRow.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

ScoreRaceRankLayer* ScoreRaceRankLayer::create(const Json::Value& result) {
    return makeInit<ScoreRaceRankLayer>(result);
}

bool ScoreRaceRankLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    Node* const middle = addMiddle(addPanel(this, "new_ui/ppk/ppk_bg2.png"));
    middle->addChild(sharedPicture("new_ui/img_global/global_ph_txt1.png", {0, 118}));
    middle->addChild(rankList({-210, -130, 430, 240}, RankEntry::listOf(memberOf(result, "ranks"))));

    const int place = intMember(result, "myRank");
    TextLook look{.size = 16, .anchor = Anchors::Left, .outline = RulesPage::kOutline};
    const Label* const heading = addTo(middle, textAt({-215, -153}, LL("wodepaiming"), look));
    look.color = Colors::Yellow;
    // The heading starts at -215, so its width less 205 leaves a gap of ten: a heading 80 wide
    // ends at -135 and the number starts at -125.
    middle->addChild(textAt({heading->contentSize().width - 205, -153}, std::to_string(place), look));
    middle->addChild(closeButton({274, 166}, this));
    return true;
}

ScoreRaceRewardLayer* ScoreRaceRewardLayer::create(int warId) {
    return makeInit<ScoreRaceRewardLayer>(warId);
}

bool ScoreRaceRewardLayer::init(int warId) {
    if (!VxLayer::init()) return false;
    RulesPage* const page = RulesPage::addDialog(this, "new_ui/ppk/ppk_bg3.png");
    page->addParagraph(LL("scorerewardtitle"));
    if (const std::string text = valueAt(qmData->net_fb_txt, warId); !text.empty()) {
        Label* const rules = page->addParagraph(text);
        // The height is measured before the line height changes, and the page is then told the
        // difference. Growing from 60 to 72 adds a gap of 12, without which the page would still
        // reckon with 60.
        const float tight = rules->contentSize().height;
        rules->setLineHeight(24);
        page->page().addGap(rules->contentSize().height - tight);
    }
    // A war without tiers still gets its title and rules.
    if (const auto* const tiers = qmData->net_fb_challenge.row(warId))
        for (const auto& [id, tier] : *tiers) page->addTier(tier.name, tier.rewards);
    return true;
}

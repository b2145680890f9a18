/*
 * Shows the ranking that the caller has already fetched. init() turns the reply's "ranks" into
 * list rows and adds the player's own place below them, which comes from PVPData and not from the
 * reply.
 */
#include "ui/arena/PVPRankLayer.h"

#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "net/screens/PVPData.h"
#include "ui/items/RulesPage.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/lists/RankRow.h"

using namespace engine;

PVPRankLayer* PVPRankLayer::create(const Json::Value& result) {
    return makeInit<PVPRankLayer>(result);
}

bool PVPRankLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    const Vec2 middle = screenMiddle();
    addPanel(this, "new_ui/pvp/pvp_bg4.png");
    addChild(sharedPicture("new_ui/pvp/pvp_txt3.png", middle + Vec2{0, 152}));
    addChild(sharedPicture("new_ui/pvp/pvp_txt99.png", middle + Vec2{0, 118}));
    addChild(rankList({middle.x - 210, middle.y - 130, 430, 240},
                      RankEntry::listOf(memberOf(result, "ranks"), "winNum")));

    TextLook look{.size = 16, .anchor = Anchors::Left, .outline = RulesPage::kOutline};
    const Label* const caption = addTo(this, textAt(middle + Vec2{-215, -153}, LL("wodepaiming"), look));
    look.color = kYellow;
    // The number starts 10 beyond the caption's end, so it adapts to the text's length: a caption
    // 80 wide from -215 puts it at -125. Both share one look except for the colour.
    addChild(textAt(caption->position() + Vec2{caption->contentSize().width + 10, 0},
                    std::to_string(PVPData::getInstance()->RandID), look));
    addChild(closeButton(middle + Vec2{274, 166}, this));
    return true;
}

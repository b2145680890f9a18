/*
 * Builds a panel that lists the clans it is given, one row per record and in the order of the
 * vector. It sends no request itself, so the records must be loaded before create. The tiles are
 * filled by fillClanRow when the list hands over a tile and its row number.
 */
#include "ui/cityarena/CityPVPRankLayer.h"

#include "ui/kit/lists/ListView.h"
#include "ui/kit/lists/RankRow.h"

using namespace engine;

static void fillClanRow(Node& tile, const CityPVPRank& clan) {
    const RankRowLook look;
    Sprite* const paper = addTo(&tile, sharedPicture(look.picture, middleOf(tile)));
    const float y = middleOf(*paper).y;
    paper->addChild(rankBadge(clan.RANK, {35, y}));
    paper->addChild(textAt({look.nameX, y}, clan.GuildName, {.color = kDarkRed, .anchor = Anchors::Left}));
    paper->addChild(textAt({look.scoreX, y}, shareText(clan.FSCORE), {.size = 16, .color = kDarkRed}));
}

CityPVPRankLayer* CityPVPRankLayer::create(const std::vector<CityPVPRank>& ranks) {
    return makeInit<CityPVPRankLayer>(ranks);
}

bool CityPVPRankLayer::init(const std::vector<CityPVPRank>& ranks) {
    if (!VxLayer::init()) return false;
    const Vec2 middle = screenMiddle();
    addPanel(this, "img_ui/city/war_bg4.png");
    addChild(sharedPicture("img_ui/city/war_txt3.png", middle + Vec2{0, 152}));
    addChild(sharedPicture("img_ui/city/war_txt99.png", middle + Vec2{0, 118}));
    // The lambda keeps its own copy of the records, as the list may call it after init has
    // returned. It indexes them unchecked, so the count given here must be theirs.
    addChild(ListView::create(
        {.view = {middle.x - 210, middle.y - 130, 430, 240}, .tile = RankRowLook{}.size},
        static_cast<int>(ranks.size()),
        [ranks](Node& tile, int row) { fillClanRow(tile, ranks[static_cast<size_t>(row)]); }));
    addChild(closeButton(middle + Vec2{274, 166}, this));
    return true;
}

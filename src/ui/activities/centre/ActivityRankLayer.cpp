/*
 * Shows a ranking from an answer that the caller already has, without asking for anything itself.
 * init reads the entries into records, hands them to a list that fills its cells by index, and
 * adds a line with the player's own place when there is one. The answer is read while init runs;
 * the list keeps its own copy of the records.
 */
#include "ui/activities/centre/ActivityRankLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "ui/activities/centre/ActivityFrame.h"
#include "ui/activities/data/RecordFields.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/lists/RankRow.h"

using namespace engine;

namespace {

// Serves for the rows of the list as well as for the player's own entry. An own rank of 0 means no
// place.
struct RankData {
    int rank = 0, level = 0, isMyHero = 0;
    Amount score;
    std::string name;

    explicit RankData(const Json::Value& json) {
        takeMember(rank, json, "rank");
        takeMember(level, json, "lv");
        takeMember(isMyHero, json, "isMyHero");
        takeMember(score, json, "score");
        takeMember(name, json, "name");
    }
};

void fillPayRankCell(Node& cell, const RankData& data) {
    Sprite* const row = addTo(&cell, sharedPicture(data.rank % 2 != 0 ? "img_ui/img_global/ranking_box2.png"
                                                                      : "img_ui/img_global/ranking_box3.png",
                                                   middleOf(cell)));
    const float y = middleOf(*row).y;
    // A negative rank goes without a badge, though its name, level and score are still shown.
    if (data.rank >= 0) row->addChild(rankBadge(data.rank, {50, y}));
    // Name and level meet near the middle of the row: the name stands on y - 4 and reaches
    // upwards, the level hangs from y - 2.
    row->addChild(textAt({190, y - 4}, data.name,
                         {.color = data.isMyHero != 0 ? Colors::Yellow : Colors::White,
                          .anchor = Anchors::BottomLeft,
                          .outline = Colors::Black}));
    row->addChild(
        textAt({190, y - 2}, formatText("%s:%d", LL("dengji"), data.level),
               {.size = 14, .color = {255, 255, 204}, .anchor = Anchors::TopLeft, .outline = Colors::Black}));
    row->addChild(
        textAt({450, y - 2}, data.score.text(), {.anchor = Anchors::Right, .outline = Colors::Black}));
}

void addOwnPayRank(Node* middle, const RankData& own) {
    const auto addPair = [middle](float x, const char* key, float gap, const std::string& value) {
        TextLook look{.size = 16, .color = Colors::Yellow, .anchor = Anchors::Left, .outline = {92, 46, 16}};
        // The value starts where the caption ends, whatever the caption's length. A caption 80
        // wide at -220 with a gap of 10 puts the value at -130.
        x += addTo(middle, textAt({x, -180}, LL(key), look))->contentSize().width + gap;
        look.color = Colors::White;
        middle->addChild(textAt({x, -180}, value, look));
    };
    addPair(-220, "wodepaiming", 10, std::to_string(own.rank));
    // The Google channel shows the bare amount, the others put the currency mark before it.
    addPair(100, "weishangbangjiner", 5,
            (funConst->isGoogleChannel() ? "" : LL("rmbmark")) + own.score.text());
}

}  // namespace

void ActivityRankLayer::open(const Json::Value& result) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<ActivityRankLayer>(result));
}

bool ActivityRankLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    addShade(this, 153);
    Node* const middle =
        addActivityBackdrop(this, "img_ui/img_global/title_txt304.png", [this] { removeFromParent(); });
    Sprite* const heading = addTo(middle, sharedPicture("img_ui/img_global/ranking_box1.png", {10, 124}));
    heading->addChild(sharedPicture("img_ui/img_global/ranking_box1_t99.png", middleOf(*heading)));

    std::vector<RankData> ranks;
    for (const Json::Value& json : listOf(memberOf(result, "ranks"))) ranks.emplace_back(json);
    // The records are captured by value, since the list can fill cells after init has returned,
    // when the local vector is gone.
    middle->addChild(ListView::create(
        {.view = {-250, -162, 500, 265}, .tile = {500, 60}}, static_cast<int>(ranks.size()),
        [ranks](Node& cell, int index) { fillPayRankCell(cell, ranks[static_cast<size_t>(index)]); }));
    if (const RankData own(memberOf(result, "myRank")); own.rank != 0) addOwnPayRank(middle, own);
    return true;
}

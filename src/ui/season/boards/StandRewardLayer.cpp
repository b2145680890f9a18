/*
 * Shows what a season's score and rank have earned and lets the player claim both with one button.
 * open receives a finished reply, from which init takes the texts, the goods and whether the
 * button can be pressed. claim sends the request and marks the success in claimed_, and close
 * reads that mark to choose between the owner's update and a plain removal.
 */
#include "ui/season/boards/StandRewardLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/ReplyLists.h"
#include "net/BlankResult.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/activities/data/ActExchElem.h"
#include "ui/items/GoodsShowLayer.h"
#include "ui/kit/Toast.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

namespace {

std::string scoreRewardText(const Json::Value& result) {
    const int score = intMember(result, "seasonWarScore"), level = intMember(result, "scoreLv");
    // From level 1 on, the text names the score and the level reached; below that, the score and
    // the least score needed for a reward.
    return level >= 1 ? formatText(LL("stantseasonInfo205"), score, level)
                      : formatText(LL("stantseasonInfo208"), score, intMember(result, "minScore"));
}

std::string rankRewardText(const Json::Value& result) {
    const int score = intMember(result, "warBossScore"), rank = intMember(result, "warBossMyRank");
    // Both texts receive the score first and the rank second, so their placeholders have to keep
    // this order.
    return formatText(LL(rank >= 1 ? "stantseasonInfo206" : "stantseasonInfo207"), score, rank);
}

// Adds one block of a heading, its goods and a gap. An empty list leaves the heading standing
// without tiles.
void addEarned(TextPage& page, const std::string& text, const Json::Value& list) {
    addBoardText(page, text, 16, {167, 53, 0});
    const GoodsMap goods = readGoodsMap(list);
    addBoardGoods(page, {goods.begin(), goods.end()});
    page.addGap(15);
}

}  // namespace

void StandRewardLayer::open(const Json::Value& result, EventDelegate* owner, int seasonId) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<StandRewardLayer>(result, owner, seasonId));
}

bool StandRewardLayer::init(const Json::Value& result, EventDelegate* owner, int seasonId) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    seasonId_ = seasonId;
    addBoard(kListBoard);
    const auto [width, height] = board_->contentSize();
    Sprite* const header =
        addTo(board_, sharedPicture(seasonPicture("season_bg4_5"), {width / 2, height}, Anchors::Top));
    header->addChild(textAt(middleOf(*header) + Vec2{0, 10}, LL("stantseasonInfotxt3"),
                            {.size = 22, .color = Colors::Yellow}));
    board_->addChild(
        textAt({width / 2, height - 65}, LL("stantseasonInfo204"), {.size = 16, .color = Colors::Brown}));

    // The page starts at 60, above the claim button, and is 145 shorter than the board, which
    // leaves the top 85 to the header and the note.
    TextPage* const page = addTo(board_, TextPage::create({width / 2 - 264, 60, 540, height - 145}));
    addEarned(*page, scoreRewardText(result), memberOf(result, "scoreReward"));
    addEarned(*page, rankRewardText(result), memberOf(result, "rankReward"));

    // A receiveStatus other than 1, or none at all, leaves the button visible but disabled.
    addTo(board_,
          captionedButton("img_ui/img_global/global_ban98.png", {width / 2, 35}, LL("huodongqianwang2"),
                          {.color = {255, 254, 249}, .outline = {211, 106, 37}}, [this] { claim(); }))
        ->setEnabled(intMember(result, "receiveStatus") == 1);
    return true;
}

void StandRewardLayer::claim() {
    // The button stays enabled after a claim, so this mark is what turns a second press into a
    // message instead of a second request.
    if (claimed_) return refuseWith(LL("shifoutuichu222"));
    Ask(this, "receiveSeasonWarRankReward", fieldsOfSeason(seasonId_))
        .spends()
        .then(unlessBlank([this](const Json::Value& result) {
            // Set on the reply and not on the press, so that a request that fails can be tried
            // again and close doesn't update the owner for nothing.
            claimed_ = true;
            presentGains(result);
        }));
}

/// What was claimed belongs into the own bag, which only leaving brings back.
void StandRewardLayer::close() {
    claimed_ ? owner_->updateState() : removeFromParent();
}

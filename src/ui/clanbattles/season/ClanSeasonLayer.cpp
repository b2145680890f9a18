/*
 * Shows one clan season war with its dates, goods and remaining fights, and leads on to the
 * deployment, the ranking and the rewards. open() parses the season before it builds anything,
 * since the texts and buttons read war_ and the season's members. The fight and reward buttons
 * check the state held here and refuse with a message before anything is opened or sent. The two
 * requests name the season by seasonId_, and their answers open further layers on top of this
 * screen.
 */
#include "ui/clanbattles/season/ClanSeasonLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/wars/MapDateInfo.h"
#include "net/BlankResult.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/clanbattles/season/ClanSeasonRankLayer.h"
#include "ui/clanbattles/season/ClanSeasonRewardLayer.h"
#include "ui/clanbattles/season/NoticeInfoLayer.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Gains.h"
#include "ui/kit/Toast.h"

using namespace engine;

void ClanSeasonLayer::open(const Json::Value& season) {
    ClanSeasonLayer* const screen = make<ClanSeasonLayer>();
    // Parsing comes before init() because it decides whether war_ is set; addTexts() and the
    // button handlers use war_ without a check of their own.
    screen->parseJson(season);
    if (!screen->war_ || !screen->init()) return;
    Sprite* const panel = addPanel(screen, "new_ui/ppk/ppk_bg4.png");
    screen->addTexts(panel);
    screen->addButtons(panel);
    atDayEnd(screen);
    SceneHandler::getInstance()->addFuncLayer(screen);
}

void ClanSeasonLayer::parseJson(const Json::Value& season) {
    const int warId = intMember(season, "warID");
    war_ = qmData->warMap.row(warId);
    // A war of another battle mode counts as unknown too, so open() gives up on it in the same
    // way.
    if (war_ && war_->battleMode != BattleModes::ClanSeason) war_ = nullptr;
    takeMember(seasonId_, season, "id");
    takeMember(startDate_, season, "startDate");
    takeMember(endDate_, season, "endDate");
    takeMember(receiveDate_, season, "receiveDate");
    takeMember(rewardState_, season, "status");
    takeMember(isOpen_, season, "isOpen");
}

void ClanSeasonLayer::addTexts(Node* panel) const {
    panel->addChild(textAt({60, 347}, war_->name, {.anchor = Anchors::Left, .outline = Colors::Black}));
    panel->addChild(
        textAt({40, 315}, war_->describe,
               {.size = 16, .color = Colors::Brown, .anchor = Anchors::TopLeft, .box = {438, 0}}));
    const TextLook dates{.size = 14, .color = Colors::Red, .anchor = Anchors::TopLeft};
    panel->addChild(textRun({40, 240},
                            {{formatText(LL("cjczxx"), startDate_, endDate_), Colors::Red},
                             {LL("seasonweekopen"), Colors::DarkRed}},
                            dates));
    panel->addChild(textAt({40, 220}, formatText(LL("jianglilqsj"), endDate_, receiveDate_), dates));

    panel->addChild(
        textAt({40, 180}, LL("actreward"), {.size = 16, .color = Colors::DarkRed, .anchor = Anchors::Left}));
    // The icons start at x 65 and follow at steps of 56: 65, 121, 177.
    for (float x = 65; const auto& [goodsId, count] : war_->dropGoods) {
        addTo(panel, GoodsSprite::create(goodsId, 1, 0.8f))->setPosition(x, 145);
        x += 56;
    }
    panel->addChild(textAt({panel->contentSize().width - 20, 90},
                           formatText("%s%d/%d", LL("shengyucishu"), history->mapProgress->fightsLeft(*war_),
                                      war_->numberBattle),
                           {.size = 16, .anchor = Anchors::Right, .outline = {102, 50, 0}}));
}

void ClanSeasonLayer::addButtons(Node* panel) {
    const auto [width, height] = panel->contentSize();
    panel->addChild(closeButton({width - 20, height - 20}, this));
    panel->addChild(
        pictureButton("new_ui/battle/battle_xyb.png", {width - 62, 44}, [this] { callBackSend(); }));
    panel->addChild(pictureButton("new_ui/pvp/pvp_ban4.png", {50, 44}, [this] { SendRankData(); }));
    panel->addChild(pictureButton("new_ui/pvp/pvp_ban3.png", {125, 44},
                                  [this] { ClanSeasonRewardLayer::open(war_->warId); }));
    panel->addChild(pictureButton("new_ui/pvp/pvp_ban5.png", {200, 44}, [this] { callBackReward(); }));
}

void ClanSeasonLayer::callBackSend() const {
    // A closed season is refused before the fights are counted, so its message wins when both
    // reasons hold.
    if (isOpen_ == 0) return refuseWith(LL("wdtzsjbntz"));
    if (history->mapProgress->fightsLeft(*war_) < 1) return refuseWith(LL("dailytimeout"));
    openDeployment(BattleModes::ClanSeason, war_->warId);
}

void ClanSeasonLayer::callBackReward() {
    // Only Claimable sends a request. TooEarly gets its own message, and any other value is
    // answered as already claimed.
    if (rewardState_ == Claimable) return SendRewardData();
    refuseWith(LL(rewardState_ == TooEarly ? "rewardtimenot" : "jiangliyilingqu"));
}

void ClanSeasonLayer::SendRankData() {
    // This is the request that the ranking layer lists for its clan board, so the answer can be
    // handed over as that board's first content.
    Ask(this, "getSeasonWarGuildRank", SignedRequest().add("id", seasonId_).addToken())
        .tag("REQ_RANK_DATA")
        .then(
            [this](const Json::Value& result) { addChild(ClanSeasonRankLayer::create(result, seasonId_)); });
}

void ClanSeasonLayer::SendRewardData() {
    Ask(this, "receiveSeasonWarReward", SignedRequest().add("id", seasonId_).addToken())
        .tag("REQ_REARD_DATA")
        .spends()
        .then(unlessBlank([this](const Json::Value& result) {
            // The gains are booked before the notice shows them. The state turns to Claimed here
            // and not on the tap, so a request without a result leaves the reward claimable, while
            // a later tap after success is refused without asking the server.
            takeGains(result);
            addChild(NoticeInfoLayer::create(result));
            rewardState_ = Claimed;
        }));
}

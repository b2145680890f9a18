/*
 * Builds the foot of the recharge ranking and takes its reward from display to claim. create()
 * first stores the reply's goods, flags and dates, partly in this node and partly in the shared
 * RechargeData, and then lays out the texts and buttons that read them. The claim button leads
 * through offer() to a dialog with the goods, and its confirmation sends the request. The reply
 * then updates the flag that decides about a further claim, the totals in history and the gains
 * shown.
 */
#include "ui/challenges/ranking/RechargeClaim.h"

#include <algorithm>

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "net/screens/RechargeData.h"
#include "ui/challenges/ranking/LadderRankTableView.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Gains.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/payments/recharge/RechargeRewardLayer.h"

using namespace engine;

RechargeClaim* RechargeClaim::create(const Json::Value& ranking, int myRank, float width) {
    RechargeClaim* const claim = make<RechargeClaim>();
    claim->myRank_ = myRank;
    // Has to come before the texts below, since it stores the receive date that the second of them
    // prints.
    claim->take(ranking);

    // The board is dark.
    Node* const paper = addTo(claim, sharedPicture("new_ui/img_global/global_ph_bg2.png", {width / 2, 32}));
    paper->setScale(0.9f, 0.72f);
    const RechargeData& period = *RechargeData::getInstance();
    const TextLook look{.size = 16, .color = Colors::DarkRed};
    claim->addChild(
        textAt({width / 2, 42}, formatText(LL("cjczxx"), period.getStartTime(), period.getEndTime()), look));
    claim->addChild(textAt({width / 2, 22},
                           formatText(LL("jianglilqsj"), period.getEndTime(), period.strReciveDate), look));
    // The lambda keeps its own copy of the ranking, because the reference passed to create() need
    // not live until the tap.
    claim->addChild(pictureButton("new_ui/pvp/pvp_ban3.png", {58, 42},
                                  [ranking] { RechargeRewardLayer::open(ranking); }));
    claim->addChild(pictureButton("new_ui/pvp/pvp_ban5.png", {width - 55, 42}, [claim] { claim->offer(); }));
    return claim;
}

void RechargeClaim::take(const Json::Value& ranking) {
    // Entries with the same goodID share one slot of the map, so each kind of goods gets a single
    // icon in the dialog.
    for (const Json::Value& entry : listOf(memberOf(ranking, "myReward")))
        takeMember(reward_[intMember(entry, "goodID")], entry, "count");
    takeMember(RechargeData::getInstance()->shownRankKey, ranking, "id");
    takeMember(RechargeData::getInstance()->strReciveDate, ranking, "receiveDate");
    // The comparison is with a JSON boolean, so a number such as 1 does not count as true.
    showBox_ = memberOf(ranking, "showBox") == true;
    canReceive_ = memberOf(ranking, "canReceive") == true;
}

void RechargeClaim::offer() {
    // A player without a rank, or one whose showBox is unset, gets no dialog. A reward already
    // received is refused only on confirming, so its goods can still be looked at.
    if (myRank_ <= 0) return refuseWith(LL("wdtzsjbntz11"));
    if (!showBox_) return refuseWith(LL("czwjshqwcy"));
    PopLayer::open(
        PopType::ExpeditionRanking, this,
        {.fill = [this](Sprite* panel) { fillDialog(panel); },
         .confirmed = [this] { canReceive_ ? SendRechaegeData() : refuseWith(LL("jiangliyilingqu")); }});
}

void RechargeClaim::fillDialog(Sprite* panel) const {
    constexpr int kAcross = 5;
    constexpr Vec2 kStep{76, 68};
    const Vec2 middle = middleOf(*panel), line{middle.x, panel->contentSize().height - 70};
    TextLook look{.color = Colors::Yellow, .anchor = Anchors::Right, .outline = kBoardOutline};
    panel->addChild(textAt(line, LL("wodepaiming"), look));
    look.anchor = Anchors::Left;
    panel->addChild(textAt(line + Vec2{5, 0}, formatText(LL("didming"), myRank_), look));

    const int count = static_cast<int>(reward_.size());
    // Centres the first row. Three goods start at -76 * 2 / 2 = 76 left of the middle, five or
    // more at 152 left. With more than five the start is 20 higher, as a second row follows
    // beneath.
    const Vec2 first = middle + Vec2{-kStep.x * static_cast<float>(std::min(count, kAcross) - 1) / 2,
                                     count > kAcross ? 30.f : 10.f};
    for (int index = 0; const auto& [goodsId, amount] : reward_) {
        const auto [row, column] = std::div(index++, kAcross);
        addTo(panel, GoodsSprite::create(goodsId, amount, 1))
            ->setPosition(first +
                          Vec2{kStep.x * static_cast<float>(column), -kStep.y * static_cast<float>(row)});
    }
}

void RechargeClaim::SendRechaegeData() {
    Ask(this, "receivePayRank",
        SignedRequest().add("id", RechargeData::getInstance()->shownRankKey).addToken())
        .spends()
        .then([this](const Json::Value& result) { onBuySucceed(result); });
}

void RechargeClaim::onBuySucceed(const Json::Value& result) {
    // Only a boolean is accepted, so a reply without canReceive leaves the flag as it was.
    if (const Json::Value& more = result["canReceive"]; more.isBool()) canReceive_ = more.asBool();
    // With the totals taken first, the toasts tell of the goods alone.
    takeMember(history->gold, result, "gold");
    takeMember(history->jade, result, "jade");
    takeMember(history->improvedStone, result, "improvedStone");
    takeMember(history->longCoin, result, "long");
    takeMember(history->glory, result, "glory");
    applyGains(this, result);
}

/*
 * Shows one VIP level at a time, with its privileges and daily gift, and lets the player claim
 * that gift. The pager drives the page: turning it calls showPage(), which fills the texts and
 * goods from the level's row, and UpdateShow(), which picks the picture or button for the gift's
 * status. The player's own standing lives in VIPData and is loaded again by askStanding(), after a
 * claim and when the day ends. The header line is rebuilt in updateGoodsView(), which the shop
 * calls on opening the tab.
 */
#include "ui/payments/recharge/VIPLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "net/StrInfoTableView.h"
#include "net/VIPData.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/Gains.h"
#include "ui/kit/pages/Pager.h"

using namespace engine;

namespace {

// At the highest level the text ends after the player's level, as there is no next one to name.
// Otherwise it adds the amount still missing and the level that it leads to.
std::vector<TextPiece> vipStandingText(const VIPData& standing, bool atTop) {
    const TextPiece caption{LL("muqianzhug")}, own{formatText("VIP%d", standing.mVipLv), Colors::Yellow};
    if (atTop) return {caption, own, {LL("yidaosxgxth")}};
    const std::string missing = funConst->isGoogleChannel()
                                    ? formatText(LL("duoshaoyuan1"), standing.mfNextGold)
                                    : formatText(LL("duoshaoyuan"), standing.mINextGold);
    // The level is widened before 1 is added, so the sum cannot overflow an int.
    return {caption,
            own,
            {LL("haixuyaoczhi")},
            {missing, Colors::Green},
            {LL("tishengdao")},
            {formatText("VIP%d", int64_t{standing.mVipLv} + 1), Colors::Yellow}};
}

}  // namespace

VIPLayer* VIPLayer::create(EventDelegate* owner) {
    VIPLayer* const page = makeInit<VIPLayer>();
    // Set after init and before the controls are built; a claim later reports to this owner.
    page->owner_ = owner;
    page->initControl();
    return page;
}

void VIPLayer::initControl() {
    constexpr TextLook kTitle{.color = Colors::Yellow, .outline = Colors::Brown};
    addChild(sharedPicture("new_ui/shop/vip_bg1.png", {-106, -52}));
    gifts_ = addTo(this, sharedPicture("new_ui/shop/vip_bg2.png", {133, -52}));
    header_ = addTo(this, Node::create());
    privilegesTitle_ = addTo(this, textAt({-106, 76}, "", kTitle));
    giftTitle_ = addTo(this, textAt({133, 76}, "", kTitle));
    privileges_ = addTo(this, StrInfoTableView::create("", {250, 200}));
    privileges_->setPosition(-225, -160);

    // The order matters: UpdateShow() takes the reward status as the index into this list, so
    // status 1 is the claim button. All three start hidden until a status is known.
    statusViews_ = {sharedPicture("new_ui/battle/battle_txt2.png", {133, -143}),
                    plateButton(11, {133, -145}, [this] { callBackReceive(); },
                                {.caption = kClaimCaption.idle, .heldCaption = kClaimCaption.pressed}),
                    sharedPicture("new_ui/battle/battle_txt1.png", {133, -143})};
    for (Node* const view : statusViews_) addTo(this, view)->setVisible(false);
    pager_ = addTo(this, Pager::create({-2, -33}, [this](int) { showPage(); },
                                       {.arrows = 254, .mark = PagerLook::None}));
    pager_->setPages(qmData->net_vip.size());
    // The gift is a daily one, so its status has to be fetched again when the day ends.
    atDayEnd(this, [this] { askStanding(); });
}

int VIPLayer::shownLevel() const {
    // Pages count from 0 and levels from 1.
    return pager_->page() + 1;
}

void VIPLayer::updateGoodsView() {
    const VIPData& standing = *VIPData::getInstance();
    header_->removeAllChildren();
    header_->addChild(textRun({0, 104}, vipStandingText(standing, standing.mVipLv >= qmData->net_vip.size()),
                              {.size = 16, .outline = {153, 102, 0}}));
    // Opens at the player's own level, kept within the pages: level 0 opens the first page, and
    // level 15 of 12 opens the twelfth.
    pager_->showPage(std::clamp(standing.mVipLv, 1, pager_->pages()) - 1);
    // Catches a day that ended earlier, so that the page does not go on with old statuses.
    if (standing.dayEnds.hasPassed()) askStanding();
}

void VIPLayer::showPage() {
    constexpr int kAcross = 3, kSlots = 9;
    const VipSysTem* const row = qmData->net_vip.row(shownLevel());
    privilegesTitle_->setText(row ? formatText(LL("viptequan"), row->vipLevel) : "");
    giftTitle_->setText(row ? formatText(LL("vipmeirilibao"), row->vipLevel) : "");
    privileges_->updateStrInfoTableView(row ? row->vipPrivilege : "");
    gifts_->removeAllChildren();
    // Runs before the test of the row, so the status follows the page even when the level has no
    // data.
    UpdateShow();
    if (!row) return;
    for (int slot = 0; const auto& [goodsId, count] : row->vipReward) {
        // Three across, from the top left: slot 0 lies at (47, 205) and slot 4 at (103, 149). The
        // loop stops after nine goods, and further ones are not drawn.
        addTo(gifts_, GoodsSprite::create(goodsId, count, 0.8f))
            ->setPosition(static_cast<float>(47 + 56 * (slot % kAcross)),
                          static_cast<float>(205 - 56 * (slot / kAcross)));
        if (++slot == kSlots) break;
    }
}

void VIPLayer::UpdateShow() {
    const int status = valueAt(VIPData::getInstance()->rewardStatus, shownLevel());
    // A status without a view changes nothing, which also keeps the index in range.
    if (status < 0 || status >= std::ssize(statusViews_)) return;
    for (int number = 0; Node* const view : statusViews_) view->setVisible(number++ == status);
}

void VIPLayer::callBackReceive() {
    // Claims for the level on the open page, which need not be the player's own level.
    Ask(this, "receiveVipReward", SignedRequest().add("lv", shownLevel()).addToken())
        .tag("REQ_VIPBOX")
        .spends()
        .then([this](const Json::Value& result) {
            applyGains(this, result);
            owner_->updateMoneyShow();
            // The status is not changed locally; the server is asked again, and its answer
            // replaces the claim button through UpdateShow().
            askStanding();
        });
}

void VIPLayer::askStanding() {
    Ask(this, "getVipLv").tag("REQ_VIPDATA").then([this](const Json::Value& standing) {
        VIPData::getInstance()->loadJson(standing);
        // Updates just the gift's status on the open page; the header line keeps its text until
        // updateGoodsView() runs again.
        UpdateShow();
    });
}

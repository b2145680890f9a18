/*
 * Shows a season's fund as a table: its cards are the rows, the levels the columns, and each cell
 * is a reward. open fetches the fund and init stacks the header and the card panels while adding
 * up height_, from which the sideways list over them takes its size. Taps claim rewards, and the
 * buy buttons start a payment that comes back in paymentResult. Both change fund_ and then refresh
 * the grid, which draws its cells from it.
 */
#include "ui/season/fund/ActivityIntegralLayer.h"

#include <cmath>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/wars/StandDetailsTool.h"
#include "net/BlankResult.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/items/GoodsLayer.h"
#include "ui/items/GoodsShowLayer.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"
#include "ui/payments/Purchase.h"
#include "ui/payments/SellerParts.h"
#include "ui/season/SeasonParts.h"

using namespace engine;

namespace {

constexpr GoodsLook kFundGoods{.frame = "img_ui/season/season_jg_box1.png",
                               .count = {Anchors::Bottom, {0, 1}, Anchors::Bottom},
                               .countStyle = GoodsLook::Count::TenThousands};

// A picture that can't be found shows as a width of 0, and the first patron then takes its place.
Sprite* fundPatron(int picture) {
    const auto numbered = [](int number) {
        return sharedPicture(seasonPicture(formatText("season_jg_hero%d", number)),
                             {fullSize().width - 130, 0}, Anchors::Bottom);
    };
    Sprite* const patron = numbered(picture);
    return patron->contentSize().width > 0 ? patron : numbered(1);
}

std::string buyCaption(const IntegralCard& card) {
    // Without a row for the charge the second price is passed as 0.
    const NetJadeCharge* const charge = qmData->net_jade_charge.row(card.payId);
    return buyText({card.payPrice, charge ? charge->googlePrice : 0}, "rmbgiftbuy");
}

}  // namespace

void ActivityIntegralLayer::open(Object* asker, int seasonId) {
    Ask(asker, HttpData::create("getAllSuperFundActivity", seasonId)).then([](const Json::Value& result) {
        IntegralActivity fund;
        fund.loadJson(result);
        // An id below 1 means that no fund is running, and no screen opens.
        if (fund.actId >= 1) SceneHandler::getInstance()->addFuncLayer(makeInit<ActivityIntegralLayer>(fund));
    });
}

bool ActivityIntegralLayer::init(const IntegralActivity& fund) {
    if (!VxLayer::init()) return false;
    // Copied before anything is built, because the buttons and the grid read the fund long after
    // `fund` is gone.
    fund_ = fund;
    addShade(this, kSeasonShade);
    addChild(fundPatron(fund.imgId));
    // Cut to a whole number, so that the panels placed from it don't start on a fraction of a
    // point.
    const Vec2 top{screenMiddle().x - 50, std::trunc(screenMiddle().y + 120)};
    Sprite* const header = addTo(this, sharedPicture(seasonPicture("season_jg_bg1"), top, Anchors::Top));
    // From here on height_ is the distance from `top` down to the next free place. With a header
    // 30 high and two panels 69 high it goes 31, 101, 171.
    height_ = header->contentSize().height + 1;
    header->addChild(textAt(
        {0, height_ + 3}, LL("seasonjijinInfo"),
        {.size = 16, .color = {0, 204, 153}, .anchor = Anchors::BottomLeft, .outline = Colors::Black}));
    header->addChild(textAt({6, middleOf(*header).y}, fund.title,
                            {.size = 14, .color = kSeasonPeach, .anchor = Anchors::Left}));
    for (const auto& [cardId, card] : fund.cardMap)
        height_ += addCard(cardId, card, top - Vec2{0, height_}) + 1;

    // Made after the last card, when height_ is final: both the view and its tiles take it as
    // their height, and addColumn counts down from it.
    grid_ = addTo(this, ListView::create({.view = {top.x - 193, top.y - height_, 428, height_},
                                          .tile = {58, height_},
                                          .sideways = true},
                                         static_cast<int>(fund.levelNameMap.size()),
                                         [this](Node& tile, int column) { addColumn(tile, column); }));
    addSeasonBack(this, [this] { removeFromParent(); });
    // Needs the grid and the buy buttons, so it comes last. It hides the buttons at once if a card
    // was bought earlier.
    showHeldCards();
    return true;
}

// Adds a card's panel below `top` and returns its height, by which init moves on to the next one.
// A card without a price gets another picture and no buy button.
float ActivityIntegralLayer::addCard(int cardId, const IntegralCard& card, Vec2 top) {
    const bool sold = card.payPrice > 0;
    Sprite* const panel = addTo(
        this, sharedPicture(seasonPicture(sold ? "season_jg_bg3" : "season_jg_bg2"), top, Anchors::Top));
    const float height = panel->contentSize().height;
    panel->addChild(
        textAt({8, height - 16}, card.title, {.size = 14, .anchor = Anchors::TopLeft, .box = {32, 0}}));
    // The button hangs in the layer and not in the panel, so its place is counted from `top`. It
    // is kept in the list for showHeldCards to hide.
    if (sold)
        buyButtons_.push_back(addTo(
            this, captionedButton("img_ui/season/season_jg_ban1.png", top + Vec2{305, -35}, buyCaption(card),
                                  {.size = 16, .color = {153, 0, 0}, .outline = {234, 218, 61}},
                                  [this, cardId, payId = card.payId] {
                                      // The payment's answer is a mere yes or no, so the card has
                                      // to be remembered before the purchase begins.
                                      ordered_ = cardId;
                                      beginPurchase({.itemId = fund_.actId, .chargeId = payId, .fid = cardId},
                                                    this);
                                  })));
    return height;
}

void ActivityIntegralLayer::addColumn(Node& tile, int column) {
    // The list counts columns from 0, while levels have ids of their own, so the column is walked
    // to in the map. The list's length is the map's size, which keeps the step inside it.
    const auto& [levelId, name] = *std::next(fund_.levelNameMap.begin(), column);
    tile.addChild(
        textAt({28, height_ - 5}, name, {.size = 14, .color = kSeasonPeach, .anchor = Anchors::Top}));
    // y moves down for every card, with or without a reward at this level, so a missing one leaves
    // a gap and the others stay beside their panels. The second card's box is at height_ - 135.
    // The step is fixed, so panels of another height would need another step.
    for (float y = height_ - 65; const auto& [cardId, card] : fund_.cardMap) {
        if (card.rewards.contains(levelId)) addTo(&tile, rewardBox(cardId, levelId))->setPosition(28, y);
        y -= 70;
    }
}

// The reward has to exist, as it is dereferenced unchecked; addColumn makes sure of that
// beforehand.
Node* ActivityIntegralLayer::rewardBox(int cardId, int levelId) {
    const IntegralGiftElem& gift = *fund_.reward(cardId, levelId);
    GoodsFace* const box = GoodsFace::create({}, kFundGoods)->show(gift.mGoodsId, gift.mCount);
    const auto cover = [box](const char* picture) {
        box->addChild(sharedPicture(seasonPicture(picture), middleOf(*box)), 10);
    };
    if (gift.state == RewardState::Claimable) cover("season_jg_box2");
    if (gift.state == RewardState::Claimed) cover("season_jg_box3");
    // This cover is independent of the state and is added after the others, so a claimable reward
    // of a card not bought carries both.
    if (!fund_.boughtMap.contains(cardId)) cover("season_jg_box4");
    onTap(box, [this, cardId, levelId] { tapReward(cardId, levelId); });
    return box;
}

// A tap claims a claimable reward and otherwise shows the goods, provided the item table knows
// them.
void ActivityIntegralLayer::tapReward(int cardId, int levelId) {
    playSound(Button::kClick);
    const IntegralGiftElem& gift = *fund_.reward(cardId, levelId);
    if (gift.state != RewardState::Claimable) {
        if (qmData->dic_item.row(gift.mGoodsId)) GoodsLayer::open(gift.mGoodsId);
        return;
    }
    // The level goes before the card here, the reverse of the order used by fund_.reward.
    Ask(this, HttpData::create("superFundActivityItem", fund_.actId, levelId, cardId,
                               StandDetailsTool::getInstance()->getSeasonId()))
        .spends()
        .then(unlessBlank([this, cardId, levelId](const Json::Value& result) {
            presentGains(result);
            // Looked up again instead of keeping the reference from above, because the fund's data
            // may have changed by the time the reply comes. The state is set here so that the grid
            // shows the claim without another request.
            if (IntegralGiftElem* const claimed = fund_.reward(cardId, levelId))
                claimed->state = RewardState::Claimed;
            grid_->refresh();
        }));
}

void ActivityIntegralLayer::paymentResult(bool paid) {
    if (!paid) return;
    tellNews(LL("zhifuchenggong"));
    // The card counts as bought at once, so its covers and the buy buttons go away without waiting
    // for the server. The request below then brings the states of the rewards, and the grid is
    // drawn a second time.
    fund_.boughtMap.insert(ordered_);
    showHeldCards();
    Ask(this, HttpData::create("getSuperFundActivityStatus", StandDetailsTool::getInstance()->getSeasonId()))
        .then(unlessBlank([this](const Json::Value& result) {
            fund_.activitiesLogJson(result);
            showHeldCards();
        }));
}

void ActivityIntegralLayer::showHeldCards() {
    // One bought card hides the buttons of all cards, not just its own.
    if (fund_.hasBoughtAny())
        for (Node* const button : buyButtons_) button->setVisible(false);
    // Needed even if nothing was bought, since the callers rely on it to redraw the cells after
    // fund_ has changed.
    grid_->refresh();
}

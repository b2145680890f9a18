/*
 * Shows the clan's donations of the day, takes the player's own and opens the chests that become
 * ready. build_ holds the state and showRecord redraws everything under content_ from it, so a
 * change goes into build_ first and is drawn afterwards. A donation runs from clickBuyMenu through
 * SendNetGensData to onBuySucceed; a chest runs from tapChest through a pop-up to
 * SendGensChestData. Replies to both are read into the same build_.
 */
#include "ui/clans/works/ClanBuildLayer.h"

#include <algorithm>

#include "app/Pictures.h"
#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "net/BlankResult.h"
#include "ui/clans/ClanParts.h"
#include "ui/clans/works/ClanGrantLayer.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/Gains.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/shops/Prices.h"

using namespace engine;

namespace {

constexpr int kDonationKinds = 3, kBuildChests = 4, kFullBuildBar = 150;
constexpr int kDonatesGold = 1, kDonatesJade = 2;

void showChestReward(Sprite* panel, const std::map<int, int>& reward) {
    const Vec2 middle = middleOf(*panel);
    panel->addChild(sharedPicture("new_ui/gh/gh_til16.png", {middle.x, 2 * middle.y}, Anchors::Top));
    // Centres the row of icons, 72 apart: two stand 36 to either side of the middle, three at -72,
    // 0 and 72 from it. The size becomes a float before 1 is subtracted, so an empty map can't
    // wrap round to a huge number.
    float x = middle.x - 36 * (static_cast<float>(reward.size()) - 1);
    for (const auto& [goodsId, count] : reward) {
        addTo(panel, GoodsSprite::create(goodsId, count, 1))->setPosition(x, middle.y + 20);
        x += 72;
    }
}

}  // namespace

ClanBuildLayer* ClanBuildLayer::create(const Json::Value& record, EventDelegate* owner) {
    ClanBuildLayer* const screen = make<ClanBuildLayer>();
    if (!screen->init()) return nullptr;
    screen->owner_ = owner;
    screen->build_.LoadJson(record);
    screen->panel_ = addPanel(screen, "new_ui/gh/jsgh_bg1.png");
    // Must exist before showRecord, which empties it and fills it again. The panel's picture and
    // the close button stay outside it and survive each redraw.
    screen->content_ = addTo(screen->panel_, Node::create());
    screen->panel_->addChild(closeButton({584, 364}, screen));
    screen->showRecord();
    atDayEnd(screen);
    return screen;
}

void ClanBuildLayer::showRecord() {
    content_->removeAllChildren();
    jsProgress();
    const auto [width, height] = panel_->contentSize();
    constexpr TextLook kFigure{.size = 16, .anchor = Anchors::TopLeft, .outline = {155, 116, 40}};
    content_->addChild(textRun(
        {width / 2 - 255, height - 135},
        {{LL("donationnumber"), kClanHeading}, {formatText("%d/%d", build_.DonationNum, build_.MaxNum)}},
        kFigure));
    content_->addChild(
        textRun({width / 2 + 115, height - 135},
                {{LL("dangqiangongxiandianshu"), kClanHeading}, {std::to_string(build_.EDrate)}}, kFigure));
    // Kind 2 stands in the middle, with kinds 1 and 3 at 188 to its left and right. A kind without
    // a row leaves its place empty.
    for (int id = 1; id <= kDonationKinds; ++id)
        if (const NetGensBuild* const kind = qmData->net_gens_build.row(id))
            addKind(*kind, width / 2 + 188.f * (id - 2));
}

void ClanBuildLayer::jsProgress() {
    const auto [width, height] = panel_->contentSize();
    Sprite* const bar = addTo(content_, sharedPicture("new_ui/gh/jsgh_jtt1.png", {width / 2, height - 120}));
    Sprite* const fill = addTo(bar, sharedPicture("new_ui/gh/jsgh_jtt2.png", {}, Anchors::Left));
    // The filling is anchored at its left end, so it is placed by that end and grows to the right
    // when scaled.
    const float length = fill->contentSize().width, start = middleOf(*bar).x - length / 2 + 1;
    fill->setPosition(start, middleOf(*bar).y + 1);
    // The points are held between 0 and 150 for the bar only: 75 fills half of it, and 200 fills
    // it without running over the end.
    fill->setScaleX(static_cast<float>(std::clamp(build_.EDrate, 0, kFullBuildBar)) / kFullBuildBar);
    // Four chests cut the bar into five equal parts: on a length of 500 they stand 100, 200, 300
    // and 400 from the start. Their places don't depend on the points that they need.
    for (int id = 1; id <= kBuildChests; ++id) addChest(bar, id, start + length * id / (kBuildChests + 1));
}

void ClanBuildLayer::addChest(Node* bar, int chestId, float x) {
    // Statuses count from 0 but pictures from 1, so chest 2 when ready uses jsgh_box2_2.png.
    const std::string picture =
        formatText("new_ui/gh/jsgh_box%d_%d.png", chestId, build_.statusOf(chestId) + 1);
    Sprite* const chest = addTo(bar, sharedPicture(picture, {x, bar->contentSize().height + 23}));
    onTap(chest, [this, chestId] { tapChest(chestId); }, {TapSprite::kAnyReach, TapSprite::kAnyReach});

    Sprite* const plate =
        addTo(chest, sharedPicture("new_ui/gh/jsgh_jt1.png", middleOf(*chest) - Vec2{0, 21}), 4);
    // A chest that no record has described shows its plate without a number. The check also
    // protects the at() below, which throws for an unknown id.
    if (!build_.chests.contains(chestId)) return;
    const auto [width, height] = plate->contentSize();
    Sprite* const points = addTo(plate, numberSprite(build_.chests.at(chestId).BuildRate, false, 11));
    points->setPosition(width + 10, height / 2 + 2);
    // Only shrinks, never enlarges: a number 30 high on a plate 20 high is scaled to two thirds.
    if (points->contentSize().height > height) points->setScale(height / points->contentSize().height);
}

void ClanBuildLayer::addKind(const NetGensBuild& kind, float x) {
    Sprite* const card = addTo(content_, sharedPicture(formatText("new_ui/gh/jsgh_icon%d.png", kind.id),
                                                       {x, middleOf(*panel_).y - 70}));
    const Vec2 middle = middleOf(*card);
    // Lines of yields go down by 20 from just above the card's middle.
    float y = middle.y + 10;
    for (const auto& [heading, amount] : yieldsOf(kind)) {
        card->addChild(textAt({middle.x - 55, y}, LL(heading),
                              {.size = 16, .color = kClanHeading, .anchor = Anchors::TopLeft}));
        card->addChild(
            textAt({middle.x + 10, y}, formatText(" +%d", amount), {.size = 16, .anchor = Anchors::TopLeft}));
        y -= 20;
    }
    // Both conditions are needed, because ECType alone doesn't say that the player has donated.
    if (build_.IsHasBuild && build_.ECType == kind.id)
        card->addChild(sharedPicture("new_ui/gh/jsgh_jt2.png", {middle.x, 2 * middle.y - 55}));

    Button* const button =
        addTo(content_, plateButton(1, {x, 55}, [this, kind] { clickBuyMenu(kind); }, {.grey = true}));
    // One donation rules out the others: once IsHasBuild is set, the buttons of all kinds are
    // disabled and the prices turn white.
    button->setEnabled(!build_.IsHasBuild);
    const bool inJade = kind.costType == kDonatesJade;
    const Color price = build_.IsHasBuild ? Colors::White : inJade ? Colors::Green : kYellow;
    content_->addChild(sharedPicture(currencyIcon(inJade ? PayType::Jade : PayType::Gold), {x - 27, 56}));
    content_->addChild(textAt({x + 14, 56}, std::to_string(kind.cost),
                              {.size = 16, .color = price, .outline = Colors::Brown}));
}

void ClanBuildLayer::clickBuyMenu(const NetGensBuild& kind) {
    // The limit comes before the price, so once DonationNum reaches MaxNum the player is told
    // that, whether or not the donation could be paid.
    if (build_.DonationNum >= build_.MaxNum) return refuseWith(LL("todaydonationenough"));
    if (kind.costType == kDonatesJade && !canPay(PayType::Jade, kind.cost, owner_)) return;
    if (kind.costType == kDonatesGold && !canPay(PayType::Gold, kind.cost, owner_)) return;
    SendNetGensData(kind);
}

void ClanBuildLayer::SendNetGensData(const NetGensBuild& kind) {
    Ask(this, "buildGuild", SignedRequest().add("type", kind.id).addToken())
        .spends()
        .thenAny([this, kind](const Json::Value& result) {
            // The screen is redrawn only while it is running. The gold and jade totals, the title
            // bar and the owner are brought up to date in either case, since they matter beyond
            // this screen.
            if (isRunning()) onBuySucceed(kind, result);
            takeMember(history->gold, result, "gold");
            takeMember(history->jade, result, "jade");
            updateTitleBar();
            owner_->updateShow(0);
        });
}

void ClanBuildLayer::onBuySucceed(const NetGensBuild& kind, const Json::Value& result) {
    build_.LoadJson(result);
    // Set by hand after the reply is read, so the donation counts as made even if the reply leaves
    // these members out. Both must precede showRecord, which disables the buttons and marks the
    // card by them.
    build_.IsHasBuild = true;
    build_.ECType = kind.id;
    showRecord();
    SceneHandler::getInstance()->addFuncLayer(ClanGrantLayer::create(kind));
}

void ClanBuildLayer::tapChest(int chestId) {
    playSound(Button::kClick);
    const BuildRewardBox::Status status = build_.statusOf(chestId);
    // An opened chest ends here with a message. A closed one still gets the pop-up, which shows
    // what is inside, but confirming it sends nothing.
    if (status == BuildRewardBox::Opened) return refuseWith(LL("jiangliyilingqu"));
    // The reward is copied and the pop-up's callbacks keep that copy, so they don't depend on
    // build_, which a reply may change in the meantime.
    const auto reward = valueAt(build_.chests, chestId).reward;
    PopLayer::open(PopType::ClanChest, this,
                   {.value = status,
                    .fill = [reward](Sprite* panel) { showChestReward(panel, reward); },
                    .confirmed =
                        [this, chestId, status] {
                            if (status == BuildRewardBox::Ready) SendGensChestData(chestId);
                        }});
}

void ClanBuildLayer::SendGensChestData(int chestId) {
    Ask(this, "openGuildBox", SignedRequest().add("id", chestId).addToken())
        .spends()
        .then(unlessBlank([this](const Json::Value& result) {
            // One reply brings both the gains and a new record. The record is read before the
            // redraw, so the chests appear with their new statuses.
            applyGains(this, result);
            build_.LoadJson(result);
            showRecord();
        }));
}

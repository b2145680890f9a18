#include "ui/modes/tower/BattleTowerLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/items/GoodsSprite.h"
#include "ui/items/crafting/MergeLayer.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/NoticeBox.h"
#include "ui/kit/ReachCondition.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/modes/tower/TowerLists.h"
#include "ui/scenarios/SweepTableView.h"
#include "ui/shops/GoodsExchLayer.h"
#include "ui/shops/Prices.h"

using namespace engine;

namespace {

constexpr Color kTowerOutline{91, 66, 61};

void openTowerCrafting() {
    constexpr int kFirstFloor = 90001;
    if (isReachCondition(6, 100, true)) return MergeLayer::open(CraftKind::Tower);
    if (const NetWarInfo* const war = qmData->warMap.row(kFirstFloor))
        refuseWith(formatText(LL("towerpopupnotice5"), war->name));
}

void openTowerShop() {
    constexpr int kShopFloor = 90160;
    if (isOpenedBy(kShopFloor, "towerpopupnotice5")) GoodsExchLayer::open(ExchangeEntry::Tower);
}

}  // namespace

BattleTowerLayer* BattleTowerLayer::create(const Json::Value& result) {
    return makeInit<BattleTowerLayer>(result);
}

bool BattleTowerLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    tokens_.parseJson(result);
    floors_ = TowerFloors::reached();

    const float top = fullSize().height;
    addBackdrop("img_ui/tower/tower_bg.jpg");
    addChild(sharedPicture("img_ui/tower/title_txt208.png", {0, top}, Anchors::TopLeft));
    addChild(textAt({16, top - 68}, LL("battletowerinfo"),
                    {.size = 16,
                     .color = {200, 187, 181},
                     .anchor = Anchors::TopLeft,
                     .box = {320, 0},
                     .outline = kTowerOutline}));
    if (floors_.highestCleared >= 0)
        addCollectArea(*qmData->net_tower.row(warOf(floors_.highestCleared).warId));
    if (!floors_.all.empty()) {
        addFloorBox();
        addFightButtons();
        showCurrentFloor();
    }
    addTopRow();
    addWaysOut();
    atDayEnd(this);
    return true;
}

// --- What it shows

void BattleTowerLayer::addFloorBox() {
    Sprite* const box = addTo(this, sharedPicture("img_ui/tower/tower_box_bg1.png",
                                                  {fullSize().width, screenMiddle().y}, Anchors::Right));
    const float middle = middleOf(*box).y, screenBottom = middle - screenMiddle().y;
    list_ = addTo(box, TowerTableView::create(floors_.all, [this](int floor) { updateFloor(floor); }));
    list_->setPosition(2, screenBottom + 10);
    Sprite* const plate = addTo(box, sharedPicture("img_ui/tower/tower_bb1.png",
                                                   {box->contentSize().width, middle + 75}, Anchors::Right));
    floorName_ = addTo(plate, textAt({80, 46}, "", {.size = 30, .outline = {92, 83, 83}}));
    drops_ = addTo(box, DropRewardTableView::create(3, {150, 150}));
    drops_->setPosition(104, screenBottom + 50);
}

void BattleTowerLayer::addFightButtons() {
    const Vec2 place{fullSize().width - 80, 25};
    const NetWarInfo& current = warOf(floors_.current);
    fight_ = addTo(this, pictureButton("img_ui/tower/tower_ban1.png", place, [this, &current] {
                       if (hasToken()) openDeployment(BattleModes::BattleTower, current.warId, 0, this);
                   }));
    toCurrent_ =
        addTo(this, pictureButton("img_ui/tower/tower_ban2.png", place, [this] { showCurrentFloor(); }));
    toCurrent_->item().addChild(textAt(middleOf(toCurrent_->item()), LL("towerskipto") + current.name,
                                       {.size = 16, .outline = kTowerOutline}),
                                1);
}

void BattleTowerLayer::addCollectArea(const TowerWarInfo& floor) {
    constexpr float kMiddle = 88;
    addChild(sharedPicture("img_ui/tower/tower_line2.png", {kMiddle, 145}));
    addChild(textAt({kMiddle, 128}, formatText(LL("towercollectfloor"), floor.floorId),
                    {.size = 16, .color = Colors::Yellow, .outline = {40, 16, 14}}));
    float x = floor.levyDrop.size() == 1 ? kMiddle : 45;
    for (const auto& [goodsId, count] : floor.levyDrop)
        addTo(this, GoodsSprite::create(goodsId, count, 0.8f))->setPosition(std::exchange(x, x + 55), 85);
    Node& button = addTo(this, pictureButton("img_ui/tower/summon_ban10.png", {kMiddle, 26},
                                             [this, &floor] {
                                                 if (hasToken()) askToCollect(floor);
                                             }))
                       ->item();
    button.addChild(textAt(middleOf(button), LL("collectgoods"), {.size = 16, .outline = {147, 97, 75}}), 1);
}

void BattleTowerLayer::addTopRow() {
    const auto [width, height] = fullSize();
    TitleBarLayer::install(this, BarSlot::BattleTower);
    constexpr const char* kTokenPlate = "img_ui/tower/main_ui_bg10.png";
    const auto buyMore = [this] {
        tokens_.left > 0 ? refuseWith(LL("towerbuytokennotice1")) : offerTokens("towerbuytokennotice2");
    };
    Button* const tokens = addTo(this, pictureButton(kTokenPlate, {}, buyMore, {.held = kTokenPlate}));
    const Vec2 half = middleOf(tokens->item());
    tokens->setPosition(width - 458 + half.x, height - 25);
    tokenCount_ =
        addTo(&tokens->item(),
              textAt({42, half.y - 2}, "", {.size = 14, .anchor = Anchors::Left, .outline = {34, 47, 0}}), 1);
    updateToken();

    Button* const back =
        addTo(this, pictureButton("img_ui/tower/ui_return.png", {}, [this] { removeFromParent(); }));
    back->setPosition(Vec2{width, height} - middleOf(back->item()));
    back->setCover(TouchListener::Cover::Exit);
}

void BattleTowerLayer::addWaysOut() {
    const float x = fullSize().width - 300;
    addChild(pictureButton("new_ui/icon_ui/icon1_10.png", {x, 35}, openTowerCrafting));
    addChild(pictureButton("img_ui/city/map_icon100.png", {x, 100}, openTowerShop));
}

void BattleTowerLayer::showCurrentFloor() {
    updateFloor(floors_.current);
    list_->updateSelect(floors_.current, true);
}

void BattleTowerLayer::updateFloor(int floor) {
    floorName_->setText(warOf(floor).name);
    drops_->updateGoods(warOf(floor));
    fight_->setVisible(floor == floors_.current);
    toCurrent_->setVisible(floor != floors_.current);
}

void BattleTowerLayer::updateToken() {
    tokenCount_->setText(formatText("%d/%d", tokens_.left, tokens_.most));
}

// --- Tokens

bool BattleTowerLayer::hasToken() {
    if (tokens_.left < 1) offerTokens("towerbuytokennotice4");
    return tokens_.left > 0;
}

void BattleTowerLayer::offerTokens(const char* soldOutKey) {
    if (tokens_.purchasesLeft < 1) return refuseWith(LL(soldOutKey));
    notice_ = addNoticeBox(this, LL("towerpopupnotice1"),
                           formatText(LL("towerpopupnotice2"), tokens_.purchasesLeft, tokens_.price),
                           [this] { buyTokens(); });
}

void BattleTowerLayer::buyTokens() {
    if (!canPay(PayType::Jade, tokens_.price)) return;
    Ask(this, "refreshTowerNum").spends().then(unlessBlank([this](const Json::Value& result) {
        closeNotice();
        tellNews(LL("towerbuytokennotice3"));
        takeMember(history->jade, result, "jade");
        updateTitleBar();
        tokens_.parseJson(result);
        updateToken();
    }));
}

void BattleTowerLayer::askToCollect(const TowerWarInfo& floor) {
    notice_ = addNoticeBox(this, formatText(LL("towerpopupnotice3"), floor.floorId), LL("towerpopupnotice4"),
                           [this, &floor] { collect(floor.warId); });
}

void BattleTowerLayer::collect(int warId) {
    Ask(this, "warSweep", SignedRequest().add("warID", warId).add("type", 1).addToken())
        .spends()
        .then(unlessBlank([this, warId](const Json::Value& result) {
            closeNotice();
            tokens_.left = std::max(tokens_.left - 1, 0);
            updateToken();
            applySweep(result, warId);
        }));
}

void BattleTowerLayer::closeNotice() {
    if (notice_) notice_->removeFromParent();
}

/*
 * Pages through the levels of one map and lets the player attack or sweep the one in view. The
 * pager sets level_, and updataShow derives the buttons and the details from it and from the
 * player's history. An attack is handed to the owner at once. A sweep goes from callBackSweep to a
 * confirming layer, from there to updateRTDate, which sends the request, and ends in
 * SendNetDateResult, which books the result and refreshes both this layer and its owner.
 */
#include "ui/challenges/great/GreatBattleSelectLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/wars/GreatBattleSweep.h"
#include "model/wars/MapDateInfo.h"
#include "net/Ask.h"
#include "net/screens/GetNetDateTool.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/pages/Pager.h"
#include "ui/scenarios/SweepTableView.h"
#include "ui/shops/Prices.h"

using namespace engine;

GreatBattleSelectLayer* GreatBattleSelectLayer::create(int mapId, EventDelegate* owner) {
    return makeInit<GreatBattleSelectLayer>(mapId, owner);
}

bool GreatBattleSelectLayer::init(int mapId, EventDelegate* owner) {
    map_ = qmData->net_zmzy_map.row(mapId);
    // Without a map or wars there is no level 1 to show, so init fails before it builds anything.
    if (!VxLayer::init() || !map_ || map_->warIds.empty()) return false;
    owner_ = owner;
    panel_ = addPanel(this, "new_ui/battle/battle_sbg3.png");
    panel_->addChild(sharedPicture("new_ui/zmzy/zmzy_tit2.png", {94, 138}));
    details_ = addTo(panel_, Node::create());
    panel_->addChild(closeButton({365, 296}, this));

    constexpr Vec2 kSweepPlace{262, 52};
    sweep_ = addTo(panel_, pictureButton("new_ui/battle/battle_sd.png", kSweepPlace,
                                         [this] { callBackSweep(); }, {.grey = true}));
    sweepHint_ = addTo(panel_, sweepHint(kSweepPlace));
    // The level is read at the tap, not when the button is made, so one button serves all pages.
    attack_ = addTo(panel_, pictureButton("new_ui/battle/battle_xyb.png", {335, 52},
                                          [this] { owner_->RunFunction(warOf(level_)); }, {.grey = true}));

    // Pages count from 0 and levels from 1. The callback runs updataShow, which uses details_ and
    // both buttons, so these are made before the pager.
    const auto showLevel = [this](int page) {
        level_ = page + 1;
        updataShow();
    };
    const Vec2 middle = middleOf(*panel_);
    addTo(panel_, Pager::create(middle, showLevel, {.arrows = middle.x - 20, .mark = PagerLook::None}))
        ->setEntries(map_->warIds.size(), 1);
    atDayEnd(this);
    return true;
}

// Levels count from 1 and the list from 0: level 3 reads warIds[2].
int GreatBattleSelectLayer::warOf(int level) const {
    return valueAt(map_->warIds, level - 1);
}

bool GreatBattleSelectLayer::isPassed(int level) const {
    return history->mapProgress->getHeroicMapDateElem(warOf(level)) != nullptr;
}

// The levels open one after the other: level 1 needs no forerunner, but level 3 stays shut until
// level 2 has a record. The event must also be open, a challenge must be left and the war must be
// in the table.
bool GreatBattleSelectLayer::canAttack(int level) const {
    const BattleGreatWar& record = *history->mapProgress->GetBattleGreatData();
    return record.GreatBattleIsOpen() && record.getBattlePassNum() < record.getMaxNum() &&
           (level == 1 || isPassed(level - 1)) && qmData->warMap.row(warOf(level));
}

void GreatBattleSelectLayer::updataShow() {
    attack_->setEnabled(canAttack(level_));
    // A sweep needs all that an attack needs and an earlier win of this same level. The hint
    // depends on the win alone, so a passed level with no challenges left shows a grey button
    // without it.
    sweep_->setEnabled(canAttack(level_) && isPassed(level_));
    sweepHint_->setVisible(!isPassed(level_));

    const auto [width, height] = panel_->contentSize();
    // What changes with the level hangs from details_ and is rebuilt here; the buttons hang from
    // the panel and survive.
    details_->removeAllChildren();
    details_->addChild(
        sharedPicture(formatText("new_ui/zmzy/zmzy_gd%d.png", level_), {width / 2, height - 4}));
    details_->addChild(textAt({width / 2, 272}, formatText(LL("bgzdgnd"), map_->warIds.size(), level_),
                              {.size = 16, .outline = {153, 102, 51}}));
    const NetWarInfo* const war = qmData->warMap.row(warOf(level_));
    if (!war) return;
    details_->addChild(
        textAt({48, 254}, war->describe,
               {.size = 16, .color = Colors::Brown, .anchor = Anchors::TopLeft, .box = {304, 0}}));
    // The tiles stand 50 apart from x 44: 44, 94, 144.
    for (float x = 44; const auto& [goodsId, count] : war->dropGoods) {
        addTo(details_, GoodsSprite::create(goodsId, count, 0.8f))->setPosition(x, 50);
        x += 50;
    }
}

// --- Sweeping

void GreatBattleSelectLayer::callBackSweep() {
    SceneHandler::getInstance()->addFuncLayer(
        ShortcutFunctionLayer::create(this, ShortcutType::GreatBattleSweep, 1, greatBattleSweepCost(level_)));
}

void GreatBattleSelectLayer::updateRTDate(int, int) {
    GetNetDateTool* const requests = GetNetDateTool::getInstance();
    // A second sweep is refused while one is under way; it would overwrite sweptLevel_, which the
    // first answer still needs.
    if (!canPay(PayType::Jade, greatBattleSweepCost(level_)) || Ask::isUnderWay(requests, "warSweep")) return;
    // The player may turn the page before the answer comes, so the result is booked for this level
    // and not for level_.
    sweptLevel_ = level_;
    requests->SendSweepDate(warOf(level_), 1, this);
}

void GreatBattleSelectLayer::SendNetDateResult(bool ok, Json::Value result, int kind) {
    const NetWarInfo* const war = qmData->warMap.row(warOf(sweptLevel_));
    if (!ok || kind != GetNetDateTool::Sweep || !war) return;
    // The win, the battle data, the jade and the rewards are booked first, because updataShow and
    // the owner's updateState read the history.
    history->mapProgress->AddHeroicBattleWinDate(war->warId, 1);
    history->mapProgress->GetBattleGreatData()->SetBattleData(war->warId);
    history->jade -= greatBattleSweepCost(sweptLevel_);
    applySweep(result, war->warId);
    updataShow();
    owner_->updateState();
}

/*
 * Shows a clan's boss stages on a screen of their own, and separately books and displays the
 * rewards that a reply brings. open() makes itself the owner of the stage row, so a newly opened
 * stage arrives at updateShow(), which merely sets changed_. The opener learns of it when the
 * screen closes. takeRewards() needs no such screen: it books both grants first and then shows
 * them in a popup.
 */
#include "ui/clanbattles/boss/ClanArmyBattleLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/goods/GoodsIds.h"
#include "ui/clanbattles/ClanBattleParts.h"
#include "ui/clanbattles/boss/ClanArmyBattleTableView.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/Gains.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

/// Answers what was taken, the currencies first.
GoodsSums takeBossGrant(const Json::Value& grant) {
    const Json::Value& list = listOf(memberOf(grant, "goods"));
    // A grant without goods is not booked at all, and the empty sums tell takeRewards() that there
    // is nothing to show.
    if (!list.empty()) takeGains(grant);
    GoodsSums goods = summedGoods(list);
    // Being stable, it keeps the order within the currencies and within the other goods. The
    // currencies are recognised by the range of their ids.
    std::ranges::stable_partition(goods, [](const auto& sum) {
        return sum.first >= GoodsIds::Jade && sum.first <= GoodsIds::DragonCoins;
    });
    return goods;
}

/// `y` is that of a single row.
void addBossRewards(Node* panel, const GoodsSums& goods, float y, float liftOfTwoRows) {
    constexpr int kColumns = 4;
    // Two rows of four are the limit; goods beyond the eighth are booked but not drawn.
    const int count = std::min(static_cast<int>(goods.size()), 2 * kColumns);
    const bool twoRows = count > kColumns;  // of small tiles, to fit between the headings
    const float step = twoRows ? 60 : 76;
    // Centres the first row. Four goods are 76 apart and start 38 * 3 = 114 left of the middle;
    // with five the step is 60, the first row starts 90 left, and the fifth stands 49 below the
    // first.
    const Vec2 first{middleOf(*panel).x - step / 2 * static_cast<float>(std::min(count, kColumns) - 1),
                     twoRows ? y + liftOfTwoRows : y};
    for (int place = 0; place < count; ++place) {
        const auto [goodsId, amount] = goods[static_cast<size_t>(place)];
        const Vec2 shift{step * static_cast<float>(place % kColumns), place < kColumns ? 0.f : -49.f};
        GoodsFace* const face =
            addTo(panel, GoodsFace::create(first + shift, twoRows ? kSmallGoods : kLargeGoods));
        face->show(goodsId, amount);
        if (twoRows) face->setScale(47 / face->contentSize().height);
    }
}

}  // namespace

void ClanArmyBattleLayer::open(const ClanRights& rights, const Json::Value& result, EventDelegate* opener,
                               const std::string& clanId) {
    removeLoading();
    ClanArmyBattleLayer* const screen = make<ClanArmyBattleLayer>();
    if (!screen->init()) return;
    screen->opener_ = opener;

    Sprite* const panel = addPanel(screen, "new_ui/gh/gh_bg8.png");
    panel->setPosition(screenMiddle() - Vec2{0, 10});
    const auto [width, height] = panel->contentSize();
    panel->addChild(sharedPicture("new_ui/gh/gh_tibox2.png", {width / 2, height - 5}));
    panel->addChild(ClanArmyBattleTableView::create(
        rights, ClanArmyBattleElem::stagesOf(memberOf(result, "guildWarArr")), screen, clanId));
    panel->addChild(textAt({width / 2, 28}, LL("kqdjtmtktfyc"), kClanNote));
    panel->addChild(closeButton({580, 358}, [screen] { screen->callBackClose(); }), 2);
    atDayEnd(screen, [screen] { screen->callBackClose(); });
    SceneHandler::getInstance()->addFuncLayer(screen);
}

void ClanArmyBattleLayer::takeRewards(const Json::Value& result) {
    // In this order: the totals of the second include the first.
    const GoodsSums forFights = takeBossGrant(result);
    const GoodsSums forDamage = takeBossGrant(memberOf(result, "rankGoods"));
    if (forFights.empty() && forDamage.empty()) return;

    // Captures both lists by reference, so it has to run before takeRewards() returns.
    const auto fill = [&](Sprite* panel) {
        const auto [width, height] = panel->contentSize();
        TextLook heading{.outline = Colors::Black};
        panel->addChild(textAt({width / 2, height - 48}, LL("tiaozhanjl"), heading));
        addBossRewards(panel, forFights, height / 2 + 75, 34);
        // The first heading is already made, so only the second turns grey, along with the text
        // that replaces it.
        if (forDamage.empty()) heading.color = {153, 153, 153};
        panel->addChild(
            textAt({width / 2, height - 170}, LL(forDamage.empty() ? "wushanghaijl" : "shanghaijl"), heading),
            1);
        addBossRewards(panel, forDamage, height / 2 - 45, 25);
    };
    PopLayer::open(PopType::ClanBossNotice, nullptr, {.fill = fill});
}

void ClanArmyBattleLayer::callBackClose() {
    // The opener is told once, however many stages were opened, and before the removal, which may
    // end this object's life.
    if (changed_) opener_->updateShow(0);
    removeFromParent();
}

/*
 * Shows one sideways page for each row of the map table, under a text with the challenges left.
 * The pages are filled from the static table, while the count comes from the player's history and
 * is read anew by each updateState. A page's button opens GreatBattleSelectLayer with this layer
 * as its owner; that layer reports back through RunFunction when a war is chosen and through
 * updateState after a sweep.
 */
#include "ui/challenges/great/GreatBattleLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/wars/MapDateInfo.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/challenges/great/GreatBattleSelectLayer.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/kit/pages/Pager.h"

using namespace engine;

void GreatBattleLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<GreatBattleLayer>());
}

bool GreatBattleLayer::init() {
    if (!VxLayer::init()) return false;
    removeLoading();
    Sprite* const panel = addPanel(this, "new_ui/zmzy/zmzy_bg1.png");
    panel->setPosition(screenMiddle() - Vec2{0, 10});
    const auto [width, height] = panel->contentSize();
    panel->addChild(sharedPicture("new_ui/zmzy/zmzy_tit1.png", {width / 2, height - 5}));
    // Begins empty; the updateState call at the end of init writes the first count, so the label
    // has to exist by then.
    challenges_ = addTo(
        panel, textAt({width / 2, 328}, "", {.size = 16, .color = {255, 204, 0}, .outline = Colors::Black}),
        1);
    addPages(panel);
    panel->addChild(closeButton({width - 16, height - 10}, this));
    atDayEnd(this);
    updateState();
    return true;
}

void GreatBattleLayer::addPages(Node* panel) {
    const auto& maps = qmData->net_zmzy_map;
    // The callback refers to the table itself and not to a local copy, so it stays usable after
    // addPages has returned. An index is a place in the table's order, not a map id, hence the
    // walk from begin().
    ListView* const pages =
        addTo(panel, ListView::create({.view = {35, 19, 530, 306}, .tile = {530, 306}, .sideways = true},
                                      maps.size(), [this, &maps](Node& page, int index) {
                                          fillPage(page, std::next(maps.begin(), index)->second);
                                      }));
    // The list does not scroll by itself: the pager takes the swipes and moves the list through
    // scrollTo, so that its page number and the visible page agree.
    pages->table().setScrolls(false);
    pages->addArrows();
    Pager* const pager = addTo(panel, Pager::create({}, [pages](int page) { pages->scrollTo(page, 0.3f); },
                                                    {.arrows = 0, .mark = PagerLook::None, .wraps = false}));
    pager->setPages(maps.size());
    pager->swipeOn(panel);
}

void GreatBattleLayer::fillPage(Node& page, const NetZmzyMap& map) {
    Sprite* const picture =
        addTo(&page, sharedPicture(formatText("new_ui/zmzy/zmzy_img%d.png", map.bgImg), middleOf(page)));
    picture->addChild(textAt({18, 138}, map.explain,
                             {.size = 16,
                              .anchor = Anchors::TopLeft,
                              .box = {378, 66},
                              .outline = Colors::Black,
                              .lineHeight = 22}));
    // The key gives the place, not the order of the entries: position 0 lands at x 43, 1 at 97 and
    // 2 at 151, and a skipped position leaves a gap.
    for (const auto& [position, goodsId] : map.itemList) {
        GoodsSprite* const tile = addTo(picture, GoodsSprite::create(goodsId, 1, 0.8f));
        tile->setPosition(43 + 54 * static_cast<float>(position), 45);
        tile->setReach({10, 10});
    }
    // The id is copied because the button outlives this call.
    const auto challenge = [this, mapId = map.id] {
        SceneHandler::getInstance()->addFuncLayer(GreatBattleSelectLayer::create(mapId, this));
    };
    // A map without wars has its button disabled, since GreatBattleSelectLayer::init refuses such
    // a map and there would be no layer to add.
    addTo(picture, pictureButton("new_ui/zmzy/zmzy_ban1.png", {456, 66}, challenge, {.grey = true}))
        ->setEnabled(!map.warIds.empty());
}

void GreatBattleLayer::updateState() {
    const BattleGreatWar& record = *history->mapProgress->GetBattleGreatData();
    // Subtracts in 64 bits and clamps below: with a maximum of 3 and 5 battles recorded, left is
    // -2 and the text shows 0 of 3.
    const int64_t left = int64_t{record.getMaxNum()} - record.getBattlePassNum();
    challenges_->setText(formatText(LL("mztzcsdd"), std::max<int64_t>(left, 0), record.getMaxNum()));
}

void GreatBattleLayer::RunFunction(int warId) {
    openDeployment(BattleModes::GreatBattle, warId);
}

/*
 * Tells what a stage can give and what the player already has of it, and draws enemies and rewards
 * as two strips on the panel. The reward strip takes its order from rewardsInOrder and asks
 * isObtained about each entry. Nothing is kept between calls: the answers come from the static
 * tables and the player's history each time.
 */
#include "ui/campaign/StageLists.h"

#include <algorithm>

#include "app/Pictures.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/WarCodes.h"
#include "model/unit/ActorName.h"
#include "ui/handbook/HeroSprite.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FitRow.h"
#include "ui/kit/FitText.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

/// An enemy is a hero id, a level and a count. Without a known hero its stand stays empty.
void fillEnemyStand(Node& tile, const IntMap& enemy) {
    const Vec2 foot{middleOf(tile).x, 36};
    Sprite* const stand = addTo(&tile, sharedPicture("new_ui/battle/battle_bg2.png", foot));
    stand->setScale(0.9f);
    // Hero ids count from 1, both lookups from 0: hero 12 has index 11.
    const int index = valueAt(enemy, 0) - 1;
    const HistoryActor* const hero = history->heroes.find(index);
    ActorAttr* const row = qmData->dic_hero.row(index);
    // Both are needed, the one for the picture and the other for the name.
    if (!hero || !row) return addSpriteGray(stand);

    // Cuts one square frame from the origin of the sheet, as wide as the sheet itself: 48 by 48
    // from a sheet 48 wide. If the sheet is missing, level, count and name still appear.
    if (Texture* const sheet = textureAt(hero->getActorSImgPath("mov", 2))) {
        const float side = sheet->size().width;
        addTo(&tile, Sprite::create(sheet, {0, 0, side, side}))->setPosition(foot + Vec2{0, 22});
    }
    tile.addChild(textAt(foot + Vec2{0, 54}, formatText("%s%d", LL("dengji"), valueAt(enemy, 1)),
                         {.size = 16, .color = {55, 217, 252}, .outline = Colors::Black}));
    tile.addChild(textAt(foot + Vec2{13, -8}, formatText("x%d", valueAt(enemy, 2)),
                         {.size = 14, .anchor = Anchors::BottomLeft, .outline = kDarkRed}));
    tile.addChild(fitText(textAt(foot - Vec2{0, 13}, getActorName(*row),
                                 {.size = 14, .color = kDarkRed, .anchor = Anchors::Top}),
                          {tile.contentSize().width - 2, 0}));
}

}  // namespace

int starsEarned(int warId) {
    const auto won = history->mapProgress->getMapDateElem(warId);
    return won ? won->STAR : 0;
}

// The pointers lead into the reward table and hold only as long as it stays unchanged. A war
// without rewards gives an empty list.
std::vector<const YLTXReward*> rewardsInOrder(int warId) {
    std::vector<const YLTXReward*> heroes, goods;
    if (const auto rows = qmData->net_nwar_good.find(warId); rows != qmData->net_nwar_good.end())
        for (const YLTXReward& row : rows->second) (row.hid != 0 ? heroes : goods).push_back(&row);
    // Stable, so goods that need equally many stars keep their table order. Heroes A, B and goods
    // of 3, 0 and 1 stars come out as B, A, 0, 1, 3.
    std::ranges::stable_sort(goods, {}, &YLTXReward::star);
    goods.insert(goods.begin(), heroes.rbegin(), heroes.rend());
    return goods;
}

bool isObtained(const YLTXReward& reward) {
    // A reward for 2 stars is obtained with 2 or 3 earned. One that needs no stars goes by its
    // recorded code instead.
    if (reward.star > 0) return starsEarned(reward.warId) >= reward.star;
    return isCodeRecorded(reward.warId, reward.variable);
}

void addEnemyList(Node& panel, const IntGroups& enemies) {
    constexpr int kInSight = 5;
    // Five tiles of 64 fill the view of 320. Two enemies are therefore padded with three empty
    // stands, while seven make the list longer than the view.
    ListView* const list = addTo(
        &panel, ListView::create(
                    {.view = {247, 146, 320, 100}, .tile = {64, 100}, .sideways = true},
                    std::max(static_cast<int>(enemies.size()), kInSight),
                    [enemies](Node& tile, int index) { fillEnemyStand(tile, valueAt(enemies, index)); }));
    constexpr const char* kArrow = "new_ui/battle/battle_arrow2.png";
    Sprite* const right = addTo(&panel, sharedPicture(kArrow, {578, 193}));
    right->setFlippedX(true);
    list->setArrows(addTo(&panel, sharedPicture(kArrow, {234, 193})), right);
}

void addWarDropGoodsElem(Node& panel, int warId, bool marksObtained) {
    Node* const row = addTo(&panel, Node::create());
    float x = 75;
    for (const YLTXReward* const reward : rewardsInOrder(warId)) {
        Node* const tile = reward->hid != 0 ? static_cast<Node*>(HeroSprite::create(reward->hid, 0, 0.8f))
                                            : GoodsSprite::create(reward->goodId, reward->num, 0.8f);
        // Uses the old x and moves on by 56, so the tiles stand at 75, 131, 187.
        addTo(row, tile)->setPosition(std::exchange(x, x + 56), 70);
        if (reward->star > 0)
            tile->addChild(sharedPicture(formatText("new_ui/img_number/star_%d.png", reward->star), {12, 7}));
        if (marksObtained && isObtained(*reward))
            tile->addChild(sharedPicture("new_ui/battle/zs_icon.png", middleOf(*tile)));
    }
    // Fitted after all tiles are in the row. A ninth one would stand at 75 + 8 * 56 = 523, beyond
    // the limit.
    fitRow(row, 505);  // where the button begins
}

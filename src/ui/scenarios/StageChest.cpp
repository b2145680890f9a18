/*
 * Shows the chest of a stage in a pop-up and claims it from there. The content is looked up in the
 * chest table by map and number and turned into a RewardMap for fillRewardPanel(). A claim goes to
 * the server first; its reply pays the gains and then calls `opened`, so the caller marks the
 * chest only after the payment.
 */
#include "ui/scenarios/StageChest.h"

#include "app/Sound.h"
#include "data/ChessData.h"
#include "model/goods/GoodsIds.h"
#include "net/BlankResult.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Gains.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/scenarios/RewardPanel.h"

using namespace engine;

namespace {

RewardMap rewardsOfChest(const NetMapChest* chest) {
    RewardMap rewards;
    if (!chest) return rewards;
    const auto add = [&rewards](int goodsId, int count) {
        // Zero amounts are left out and take no key, so the keys run on from 0: a chest with no
        // jade, some gold and one item gives gold at 0 and the item at 1.
        const int place = static_cast<int>(rewards.size());
        if (goodsId != 0 && count != 0) rewards[place] = {{0, goodsId}, {1, count}};
    };
    add(GoodsIds::Jade, chest->jade);
    add(GoodsIds::Gold, chest->gold);
    add(GoodsIds::ImprovedStone, chest->improvedStone);
    for (const auto& [goodsId, count] : chest->items) add(goodsId, count);
    return rewards;
}

}  // namespace

void showStageChest(Node* screen, int mapId, int number, bool ready, std::function<void()> opened) {
    const auto fill = [mapId, number](Sprite* panel) {
        fillRewardPanel(panel, "new_ui/daily/stalker_txt4.png",
                        rewardsOfChest(qmData->net_chest.row(mapId, number)));
    };
    // The request belongs to the screen and not to the pop-up, so the reply does not depend on the
    // pop-up staying open.
    const auto claim = [screen, mapId, number, opened = std::move(opened)] {
        Ask(screen, "openTreasures", SignedRequest().add("mapID", mapId).add("star", number).addToken())
            .spends()
            .then(unlessBlank([screen, opened](const Json::Value& result) {
                applyGains(screen, result);
                opened();
            }));
    };
    PopLayer::open(PopType::StarChest, screen, {.value = ready, .fill = fill, .confirmed = claim});
}

void onStageTap(Node* picture, std::function<void()> tapped) {
    const auto press = [picture, tapped = std::move(tapped)] {
        playSound(Button::kClick);
        pressBounce(picture);
        tapped();
    };
    onTap(picture, press, {2, 2});
}

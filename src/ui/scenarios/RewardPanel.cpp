/*
 * Draws rewards as a centred row of framed goods under a heading. fillRewardPanel() does the
 * layout and takes its boxes from rewardBox(); showWolfCityRewards() hands it to a pop-up as the
 * filler of the panel. The keys of a RewardMap only set the order of the boxes, not their places.
 */
#include "ui/scenarios/RewardPanel.h"

#include <algorithm>

#include "app/Pictures.h"
#include "data/rows/RowTables.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

constexpr int kMostBoxes = 4;
constexpr int kGap = 10;

}  // namespace

Sprite* rewardBox(int goodsId, int count) {
    Sprite* const box = sharedPicture("new_ui/img_global/item_box_bg2.png");
    // Goods without a picture leave an empty frame, which still takes its place in the row.
    if (Sprite* const goods = getGoodsSprite(goodsId)) {
        goods->setPosition(33, 33);
        box->addChild(goods);
    }
    if (count >= 2) {
        Sprite* const digits = numberSprite(count, true, 1);
        digits->setAnchor({1, 0});
        digits->setPosition(62, 4);
        box->addChild(digits);
    }
    return box;
}

void fillRewardPanel(Sprite* panel, const char* heading, const RewardMap& rewards) {
    const int width = static_cast<int>(panel->contentSize().width);
    const int height = static_cast<int>(panel->contentSize().height);
    Sprite* const title = sharedPicture(heading, {static_cast<float>(width / 2), static_cast<float>(height)});
    title->setAnchor({0.5f, 1});
    panel->addChild(title);

    const int count = std::min(static_cast<int>(rewards.size()), kMostBoxes);
    int shown = 0;
    for (const auto& [index, reward] : rewards) {
        if (shown == count) break;
        Sprite* const box = rewardBox(valueAt(reward, 0), valueAt(reward, 1));
        const int boxWidth = static_cast<int>(box->contentSize().width), step = boxWidth + kGap;
        // Centres the row, leaving out the gap after the last box. With a panel 300 wide and two
        // boxes of 66, step is 76 and the centres fall at 79 + 33 = 112 and at 188, equally far
        // from 150.
        const int x = (width - step * count + kGap) / 2 + boxWidth / 2 + step * shown++;
        box->setPosition(static_cast<float>(x), static_cast<float>(height / 2 + 23));
        panel->addChild(box);
    }
}

void showWolfCityRewards(const RewardMap& rewards) {
    if (rewards.empty()) return;
    const auto fill = [&rewards](Sprite* panel) {
        fillRewardPanel(panel, "new_ui/glc_war/glc_txt2.png", rewards);
    };
    Director::instance().scene()->addChild(PopLayer::create(PopType::Reward, {.fill = fill}));
}

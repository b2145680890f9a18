/*
 * Lets the player page through a war's stages and start the deployment for the one on show. Init
 * builds the fixed frame once: panel, pager, close button and deployment button. Turning a page
 * calls UpdataStageShow, which records the stage and rebuilds only the contents of the page node,
 * reward boxes included. The deployment is given the owner as delegate, not this layer.
 */
#include "ui/activities/wars/NetWarRewardShow.h"

#include <algorithm>

#include "app/Pictures.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/wars/WarLevels.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/kit/pages/Pager.h"
#include "ui/scenarios/RewardPanel.h"

using namespace engine;

NetWarRewardShow* NetWarRewardShow::create(const NetWarInfo& war, EventDelegate* owner) {
    return makeInit<NetWarRewardShow>(war, owner);
}

bool NetWarRewardShow::init(const NetWarInfo& war, EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    warId_ = war.warId;
    stages_ = war.stage;
    owner_ = owner;
    Sprite* const panel = addPanel(this, "new_ui/battle/battle_sbg3.png");
    const Vec2 middle = middleOf(*panel);
    panel->addChild(sharedPicture("new_ui/battle/battle_sbg3_txt1.png", {middle.x, 2 * middle.y}));
    page_ = addTo(panel, Node::create());
    page_->setContentSize(panel->contentSize());
    // Distance of the arrows from the panel's middle that puts their outer edges on the panel's
    // edges: a panel 400 wide with arrows 40 wide gives 180.
    const float arrows = middle.x - middleOf(*sharedPicture(PagerLook{}.leftArrow)).x;
    // The pager counts pages from 0, stages count from 1.
    addTo(panel, Pager::create(middle, [this](int page) { UpdataStageShow(page + 1); },
                               {.arrows = arrows, .mark = PagerLook::None}))
        ->setPages(stages_);
    panel->addChild(closeButton({365, 296}, this));
    // Reads the stage at the time of the tap, so it follows the pager.
    panel->addChild(pictureButton("new_ui/battle/battle_xyb.png", {middle.x, 40},
                                  [this] { openDeployment(BattleModes::Activity, warId_, stage_, owner_); }));
    UpdataStageShow(1);
    return true;
}

void NetWarRewardShow::UpdataStageShow(int stage) {
    constexpr TextLook kLook{.size = 16, .outline = {153, 102, 51}};
    stage_ = stage;
    page_->removeAllChildren();
    page_->addChild(textAt({146, 272}, formatText(LL("bggdgjd"), stages_), kLook));
    page_->addChild(
        textAt({254, 272}, formatText(LL("djdjd"), WarLevels::levelOfStage(stages_, stage)), kLook));
    page_->addChild(textAt({middleOf(*page_).x, 246}, formatText(LL("jddknhddjl"), stage),
                           {.size = 16, .color = Colors::Brown}));
    addRewardBoxes();
}

// Expects the stage to be set already, as it forms the key of the rewards.
void NetWarRewardShow::addRewardBoxes() {
    constexpr int kInRow = 4, kMostBoxes = 8;
    const IntMap& rewards = valueAt(qmData->net_war_good, stageWarId(warId_, stage_));
    // The width of the first row centres every row. Three rewards stand at -1, 0 and 1 steps from
    // the middle; with six, the last two start under the left column of four.
    const int columns = std::min(static_cast<int>(rewards.size()), kInRow);
    for (int index = 0; const auto& [goodsId, amount] : rewards) {
        Sprite* const box = addTo(page_, rewardBox(goodsId, amount));
        const float step = box->contentSize().width + 10;
        const int column = index % kInRow, row = index / kInRow;
        box->setPosition(middleOf(*page_).x + step * static_cast<float>(2 * column - columns + 1) / 2,
                         200 - step * static_cast<float>(row));
        if (++index == kMostBoxes) break;
    }
}

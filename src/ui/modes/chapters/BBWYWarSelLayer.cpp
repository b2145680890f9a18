/*
 * Pages through the wars of one stage and starts the deployment for the one shown. The frame with
 * its arrows and fight button is built once, while showWar empties and refills page_ for each war.
 * Which wars are cleared is copied when the layer is made and decides both the first page and
 * whether the fight button works.
 */
#include "ui/modes/chapters/BBWYWarSelLayer.h"

#include "base/Format.h"
#include "data/BattleMode.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/wars/WinConditionTool.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/campaign/GetStarLayer.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

BBWYWarSelLayer* BBWYWarSelLayer::create(const std::map<int, bool>& wars, EventDelegate* opener) {
    return makeInit<BBWYWarSelLayer>(wars, opener);
}

bool BBWYWarSelLayer::init(const std::map<int, bool>& wars, EventDelegate* opener) {
    // The map yields the wars by ascending id, which becomes their fighting order. Ids without a
    // row drop out, so the next known war follows directly.
    for (const auto& [warId, cleared] : wars)
        if (const NetWarInfo* const row = qmData->warMap.row(warId)) wars_.push_back({row, cleared});
    // The arrows divide by the number of wars, so an empty list must fail here.
    if (wars_.empty() || !VxLayer::init()) return false;
    opener_ = opener;

    Sprite* const panel = addPanel(this, "new_ui/zmzy/bbwy_bg1.png");
    page_ = addTo(panel, Node::create());
    // With the panel's size the page shares its coordinates, and middleOf(*page_) gives the
    // panel's middle.
    page_->setContentSize(panel->contentSize());
    constexpr const char* kArrow = "new_ui/img_global/switch1.png";
    // The size is added before 1 is taken away because shown_ is unsigned: of 3 wars, index 0
    // gives (0 + 3 − 1) % 3 = 2.
    panel->addChild(
        pictureButton(kArrow, {21, 160}, [this] { showWar((shown_ + wars_.size() - 1) % wars_.size()); }));
    panel->addChild(pictureButton(kArrow, {432, 160}, [this] { showWar((shown_ + 1) % wars_.size()); },
                                  {.mirrored = true}));
    const auto deploy = [this] {
        openDeployment(BattleModes::Chapter, wars_[shown_].row->warId, 0, opener_);
    };
    fight_ = addTo(panel, pictureButton("new_ui/battle/battle_xyb.png", {380, 44}, deploy, {.grey = true}));
    panel->addChild(closeButton({428, 290}, this));

    // Stops at the first war not cleared, or at the last one when all are: three cleared wars give
    // index 2.
    size_t first = 0;
    while (first + 1 < wars_.size() && wars_[first].cleared) ++first;
    showWar(first);
    return true;
}

void BBWYWarSelLayer::showWar(size_t index) {
    shown_ = index;
    const auto [war, cleared] = wars_[index];
    WinConditionTool::findConditions(war->warId);
    // The first war can always be fought, a later one once its predecessor is cleared. A cleared
    // war stays open to another fight.
    fight_->setEnabled(index == 0 || wars_[index - 1].cleared);

    page_->removeAllChildren();
    const float middle = middleOf(*page_).x;
    page_->addChild(textAt({130, 278}, war->name, {.outline = Colors::Black}));
    page_->addChild(textAt({middle, 238}, formatText(LL("bbwywarselecttitle"), wars_.size(), index + 1),
                           {.size = 16, .outline = {158, 116, 48}}));
    // The label is kept because its height depends on how the text wraps, and the hint about the
    // next war is placed under its lower edge.
    const Node* const explanation =
        addTo(page_, textAt({middle, 220}, war->describe,
                            {.size = 16, .color = Colors::Brown, .anchor = Anchors::Top, .box = {360, 0}}));
    if (cleared)
        page_->addChild(sharedPicture("new_ui/zmzy/bbwy_icon2.png", {328, 163}));
    else if (index + 1 < wars_.size())
        page_->addChild(textAt({45, explanation->boundingBox().y - 4}, LL("bbwynextwaropen"),
                               {.size = 16, .color = Colors::Red, .anchor = Anchors::TopLeft}));
    page_->addChild(starConditionButton({330, 275}, war->warId, cleared ? kStarsOfWar : 0));
    for (const auto& [place, goodsId] : war->dropSorted)
        addTo(page_, GoodsSprite::create(goodsId, valueAt(war->dropGoods, goodsId), 0.8f))
            ->setPosition(80 + 52 * static_cast<float>(place), 48);
}

/*
 * Offers the crafting categories of one kind as pages of tiles, and holds the check for whether a
 * war is won. `init` collects the categories before it gives the pager their number, and the
 * pager's callback draws each page. A tap goes to `choose`, which tells the owner and closes the
 * layer, or leaves it open with a toast when the category is still locked.
 */
#include "ui/items/crafting/MergeTypeLayer.h"

#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/Toast.h"
#include "ui/kit/pages/Pager.h"

using namespace engine;

namespace {

constexpr int kLastCampaignWar = 631, kCategoriesAPage = 9;

}  // namespace

// A refusal shows a toast, so this suits answers to a tap. Code that only draws, such as
// `showPage`, asks `isPassed` itself.
bool isOpenedBy(int warId, const char* noticeKey) {
    if (history->mapProgress->isPassed(warId)) return true;
    const NetWarInfo* const war = qmData->warMap.row(warId);
    refuseWith(formatText(LL(noticeKey), war ? war->name : ""));
    return false;
}

MergeTypeLayer* MergeTypeLayer::create(EventDelegate* owner, CraftKind kind) {
    return makeInit<MergeTypeLayer>(owner, kind);
}

bool MergeTypeLayer::init(EventDelegate* owner, CraftKind kind) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    initGoodsMap(kind);
    panel_ = addPanel(this, "new_ui/img_global/make_bg3.png");
    tiles_ = addMiddle(this);
    pager_ = addTo(
        this, Pager::create(screenMiddle(), [this](int) { showPage(static_cast<size_t>(pager_->first())); },
                            {.arrows = 155, .mark = PagerLook::Dots, .markAt = {0, -168}}));
    pager_->setEntries(categories_.size(), kCategoriesAPage);
    return true;
}

void MergeTypeLayer::initGoodsMap(CraftKind kind) {
    // Pointers to the rows are kept, so the table must stay in place while the layer is open. The
    // two tower categories are left out of the ordinary kind by id, whatever type their rows give.
    for (const auto& [id, category] : qmData->net_make_type) {
        const bool isOfTower = id == CraftCategories::Tower || id == CraftCategories::HighTower;
        if (category.type == static_cast<int>(kind) && (kind == CraftKind::Tower || !isOfTower))
            categories_.push_back(&category);
    }
}

void MergeTypeLayer::showPage(size_t first) {
    tiles_->removeAllChildren();
    for (size_t k = 0; k < kCategoriesAPage && first + k < categories_.size(); ++k) {
        const NetMergeType& category = *categories_[first + k];
        // Three tiles to a row: k = 4 is column 1 of row 1 and lands at 0, 0, the middle of the
        // screen.
        const Vec2 place{static_cast<float>(k % 3) * 88 - 88, 96 - static_cast<float>(k / 3) * 96};
        Sprite* const tile = addTo(tiles_, sharedPicture(kLargeGoods.frame, place));
        tile->addChild(dataPicture(formatText("img/Items/%d.png", category.img), {33, 33}));
        tile->addChild(textAt({33, 8}, category.name, {.size = 16, .outline = Colors::Black}));
        // The grey is only a sign. The tile still takes taps, and `choose` does the refusing.
        if (category.id == CraftCategories::AfterCampaign &&
            !history->mapProgress->isPassed(kLastCampaignWar))
            addSpriteGrayAndChild(tile, -1);
        onTap(tile, [this, id = category.id] { choose(id); }, {TapSprite::kAnyReach, TapSprite::kAnyReach});
    }
}

void MergeTypeLayer::choose(int category) {
    playSound(Button::kClick);
    if (category == CraftCategories::AfterCampaign && !isOpenedBy(kLastCampaignWar, "actcondition11")) return;
    // The owner may still refuse, as `MergeLayer` does for HighTower; the chooser closes all the
    // same.
    owner_->updateShow(category);
    removeFromParent();
}

void MergeTypeLayer::onTouchEnded(Touch& touch) {
    // Touches on the panel between the tiles are ignored, so a near miss doesn't close the layer.
    if (touch.isOn(*panel_)) return;
    playSound(Button::kClick);
    removeFromParent();
}

/*
 * Keeps a copy of a shop's offers and draws them as tiles in a list that scrolls sideways. The
 * list asks for tiles by index, and a tap runs back through the same index to the offer, so
 * offers_ and the list's length have to change together.
 */
#include "ui/shops/GoodsTableView.h"

#include "ui/kit/DialogParts.h"
#include "ui/kit/TouchBlock.h"
#include "ui/shops/ShopGoodsSprite.h"

using namespace engine;

ListShape GoodsTableView::shape() {
    // 265 is half the width of 530, which centres the view sideways; two rows of 135 fill its
    // height of 270.
    const Vec2 corner = screenMiddle() - Vec2{265, 172};
    return {.view = {corner.x, corner.y, 530, 270}, .tile = {166, 135}, .across = 2, .sideways = true};
}

GoodsTableView* GoodsTableView::create(Tapped tapped) {
    GoodsTableView* const grid = make<GoodsTableView>();
    grid->tapped_ = std::move(tapped);
    grid->list_ = addTo(grid, ListView::create(shape(), 0, [grid](Node& cell, int index) {
                            addTo(&cell, ShopGoodsSprite::create(grid->offers_[static_cast<size_t>(index)]))
                                ->setPosition(83, 67);
                        }));
    grid->list_->onTap = [grid](int index) { grid->callBackClick(index); };
    return grid;
}

void GoodsTableView::updateTableView(Offers offers) {
    // The offers go in before the reset, because tiles are built from offers_.
    offers_ = std::move(offers);
    list_->reset(static_cast<int>(offers_.size()));
}

void GoodsTableView::markSold(int index) {
    if (index < 0 || index >= std::ssize(offers_)) return;
    offers_[static_cast<size_t>(index)].isSell = true;
    list_->refresh();
}

// The offer is copied at the tap, so the report after the bounce doesn't depend on what offers_
// holds by then.
void GoodsTableView::callBackClick(int index) {
    // The bounce goes with its tile, so a list that is replaced meanwhile reports nothing.
    if (const Node* const cell = list_->tileAt(index))
        pressBounce(cell->children().front().get(),
                    [this, offer = offers_[static_cast<size_t>(index)]] { tapped_(offer); });
}

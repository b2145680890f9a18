/*
 * Shows the rewards in a list and remembers which one is chosen. The choice lives in the grid's
 * selected_, not in the tiles: a tap on a check box goes to select(), which stores the index and
 * refreshes the list, and updateSprite() sets a tile's tick by comparing its index with the
 * grid's.
 */
#include "ui/items/SpecialBoxTableView.h"

#include "app/Sound.h"
#include "ui/items/GoodsLayer.h"
#include "ui/items/TileLooks.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

class SpecialBoxTableView::SpecialBoxSprite : public Node {
public:
    explicit SpecialBoxSprite(SpecialBoxTableView* grid) : grid_(grid) {
        // The finger may stray sideways but only 5 up or down, so dragging the list taps nothing.
        constexpr Vec2 kReach{TapSprite::kAnyReach, 5};
        face_ = addTo(this, GoodsFace::create({45, 67}, TileLooks::BoxChoice));
        onTap(
            face_,
            [this] {
                playSound(Button::kClick);
                GoodsLayer::open(face_->goodsId());
            },
            kReach);

        const Rect box =
            addTo(this, sharedPicture("new_ui/battle/box_no.png", {45, face_->boundingBox().y - 20}))
                ->boundingBox();
        // The tap area is larger than the picture, by 15 at the left and right and 5 above and
        // below: a box of 30 x 30 would get 60 x 40.
        Node* const checkArea = addTo(this, Node::create());
        checkArea->setPosition(box.origin() - Vec2{15, 5});
        checkArea->setContentSize({box.width + 30, box.height + 10});
        // index_ is read when the tap comes, so the tile may be given another reward later.
        onTap(
            checkArea, [this] { grid_->select(index_); }, kReach);
        tick_ = addTo(this, sharedPicture("new_ui/battle/box_ok1.png", {46, 17}));
    }

    void updateSprite(size_t index) {
        index_ = index;
        face_->show(grid_->rewards_[index].goodsId, grid_->rewards_[index].count);
        tick_->setVisible(index == grid_->selected_);
    }

private:
    SpecialBoxTableView* grid_;
    size_t index_ = 0;
    GoodsFace* face_;
    Sprite* tick_;
};

SpecialBoxTableView* SpecialBoxTableView::create(std::vector<SpecialBoxData> rewards) {
    SpecialBoxTableView* const grid = make<SpecialBoxTableView>();
    // Must precede the list, which takes its length from here and whose tiles read the rewards
    // through the grid.
    grid->rewards_ = std::move(rewards);
    grid->setPosition(screenMiddle());
    // Six tiles of 90 fill the width of 540 exactly, and two rows of 105 fit into the height of
    // 217.
    grid->list_ = addTo(
        grid, ListView::create(
                  {.view = {-270, -100, 540, 217}, .tile = {90, 105}, .across = 6},
                  static_cast<int>(grid->rewards_.size()), [grid] { return make<SpecialBoxSprite>(grid); },
                  [](SpecialBoxSprite& tile, int index) { tile.updateSprite(static_cast<size_t>(index)); }));
    return grid;
}

void SpecialBoxTableView::select(size_t index) {
    playSound(Button::kClick);
    // Set before the refresh, because the tiles compare themselves with it when they are updated.
    selected_ = index;
    list_->refresh();
}

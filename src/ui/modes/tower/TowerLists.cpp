#include "ui/modes/tower/TowerLists.h"

#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "data/rows/WarRows.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

TowerTableView* TowerTableView::create(std::vector<TowerFloors::Floor> floors,
                                       std::function<void(int)> chosen) {
    TowerTableView* const view = make<TowerTableView>();
    view->floors_ = std::move(floors);
    view->list_ =
        addTo(view, ListView::create({.view = {0, 0, 98, 346}, .tile = {98, 53}},
                                     static_cast<int>(view->floors_.size()),
                                     [view](Node& row, int index) { view->fillFloor(row, index); }));
    view->list_->onTap = [view, chosen = std::move(chosen)](int index) {
        if (index == view->selected_) return;
        playSound(Button::kClick);
        view->updateSelect(index, false);
        chosen(index);
    };
    return view;
}

void TowerTableView::updateSelect(int floor, bool scroll) {
    selected_ = floor;
    list_->refresh();
    if (scroll) list_->scrollTo(floor - 3);
}

void TowerTableView::fillFloor(Node& row, int index) const {
    constexpr Color kDim{153, 153, 153};
    constexpr Color kColorOfState[] = {kDim, Colors::Yellow, {255, 153, 102}};
    const auto [war, state] = floors_[static_cast<size_t>(index)];
    const bool locked = state == TowerFloors::Locked;
    if (locked)
        addTo(&row, sharedPicture("img_ui/tower/tower_bb2.png", {0, 1}, Anchors::BottomLeft))->setScale(0.9f);
    if (index == selected_)
        row.addChild(sharedPicture("img_ui/tower/tower_st1.png", {}, Anchors::BottomLeft));
    row.addChild(textAt({49, 35}, war->name,
                        {.size = 20, .color = locked ? kDim : Colors::White, .outline = Colors::Black}));
    row.addChild(textAt({49, 12}, LL(formatText("towerstate%d", state + 1).c_str()),
                        {.size = 14, .color = kColorOfState[state], .outline = Colors::Black}));
    if (index + 1 < std::ssize(floors_))
        row.addChild(sharedPicture("img_ui/tower/tower_line1.png", {49, 0}, Anchors::Bottom));
}

DropRewardTableView* DropRewardTableView::create(int columns, Size view) {
    DropRewardTableView* const grid = make<DropRewardTableView>();
    grid->columns_ = std::max(columns, 1);
    grid->page_ = addTo(grid, TextPage::create({0, 0, view.width, view.height}));
    return grid;
}

void DropRewardTableView::updateGoods(const NetWarInfo& war) {
    constexpr int kStep = 50;
    page_->clear();
    int place = 0;
    for (const auto& [goodsId, count] : war.dropGoods) {
        GoodsSprite* const tile = addTo(page_->column(), GoodsSprite::create(goodsId, count, 0.8f));
        tile->setSupDrag(true);
        tile->setPosition(static_cast<float>(26 + kStep * (place % columns_)),
                          static_cast<float>(-25 - kStep * (place / columns_)));
        ++place;
    }
    page_->setDepth(static_cast<float>(kStep * (place / columns_) + 54));
}

/*
 * The table of one page of clans. It keeps its own copy of the page and the index of the selected
 * row, and the list view calls fillRow() to draw a row from them. After a change to either, the
 * list has to be refreshed or reset to show it. A tap goes to select(), which opens the dialog for
 * applying.
 */
#include "ui/clans/list/ClanListTableView.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "ui/clans/list/ApplyAddClanLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

constexpr float kClanRowHeight = 44;

ClanListTableView* ClanListTableView::create(EventDelegate* owner) {
    ClanListTableView* const view = make<ClanListTableView>();
    view->owner_ = owner;
    view->list_ = addTo(view, ListView::create({.view = {55, 82, 500, 220}, .tile = {500, kClanRowHeight}}, 0,
                                               [view](Node& tile, int row) { view->fillRow(tile, row); }));
    view->list_->onTap = [view](int row) { view->select(row); };
    return view;
}

// The new page must be in place before the list is told, since fillRow() reads page_ by index. The
// selection is dropped because its index belonged to the old rows.
void ClanListTableView::UpdataElemData(std::vector<ClanListElem> page, bool keepScroll) {
    page_ = std::move(page);
    selectIndex_ = -1;
    keepScroll ? list_->refresh(cellCount()) : list_->reset(cellCount());
}

void ClanListTableView::markApplied(int number) {
    // The |= keeps earlier marks; a plain assignment would clear them on every other clan.
    for (ClanListElem& clan : page_) clan.IsApply |= clan.ClanId == number;
    list_->refresh();
}

void ClanListTableView::fillRow(Node& tile, int row) const {
    const ClanListElem& clan = page_[row];
    Sprite* const plate = addTo(
        &tile, sharedPicture(row == selectIndex_ ? "new_ui/gh/gh_box_bg5.png" : "new_ui/gh/gh_box_bg4.png",
                             {250, kClanRowHeight / 2}));
    const float y = middleOf(*plate).y;
    const auto addColumn = [&](float x, const std::string& text, Vec2 anchor, Color color = Colors::Brown) {
        plate->addChild(textAt({x, y}, text, {.size = 16, .color = color, .anchor = anchor}));
    };
    addColumn(32, clan.ClanName, Anchors::Left);
    addColumn(172, std::to_string(clan.ClanLv), Anchors::Middle);
    addColumn(223, clan.ElderName, Anchors::Left, {153, 0, 0});
    addColumn(442, formatText("%d/%d", clan.HeroNum, clan.HeroMaxNum), Anchors::Right);
    if (clan.IsApply)
        plate->addChild(
            sharedPicture("new_ui/gh/gh_txt1.png", {plate->contentSize().width - 5, y}, Anchors::Right));
}

// The refresh moves the highlight to the tapped row. A clan already applied to is highlighted too,
// but opens no dialog, so the player can't apply twice from here.
void ClanListTableView::select(int row) {
    selectIndex_ = row;
    list_->refresh();
    if (!page_[row].IsApply)
        SceneHandler::getInstance()->addFuncLayer(ApplyAddClanLayer::create(page_[row], owner_));
}

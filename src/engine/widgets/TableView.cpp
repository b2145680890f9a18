/*
 * Shows a long list by building only the rows in sight and using their cells again. layOut sums
 * the row sizes into edges_, from which rowAt, buildVisible and show work out places. A reload or
 * a move of the content leads to buildVisible, which puts cells out of sight into free_ and asks
 * the source for missing rows; show then places what it gets. A touch remembers its row and cell
 * until it ends, for the tap report.
 */
#include "engine/widgets/TableView.h"

#include <algorithm>

namespace engine {
namespace {

/// Below all nodes that the owner adds.
constexpr int kCellZ = -1;

}  // namespace

TableCell::TableCell() {
    setAnchor({0.5f, 0.5f});
    setPositionIsCorner(true);
}

TableCell* TableCell::create() {
    return makeInit<TableCell>();
}

TableView* TableView::create(TableSource* source, Size viewSize, ScrollDirection direction) {
    return makeInit<TableView>(source, viewSize, direction);
}

bool TableView::init(TableSource* source, Size viewSize, ScrollDirection direction) {
    if (!source || !ScrollView::init(viewSize, nullptr)) return false;
    source_ = source;
    setDirection(direction);
    reload();
    return true;
}

void TableView::setDelegate(TableDelegate* delegate) {
    tableDelegate_ = delegate;
    ScrollView::setDelegate(delegate);
}

void TableView::setOffset(Vec2 offset, float seconds) {
    ScrollView::setOffset(restingOffset(offset), seconds);
}

// Rows

float TableView::lengthOf(int index) const {
    const Size size = source_->tableCellSizeForIndex(const_cast<TableView*>(this), index);
    return isVertical() ? size.height : size.width;
}

void TableView::layOut() {
    const int count = std::max(source_->numberOfCellsInTableView(this), 0);
    std::vector<float> edges = {0};
    edges.reserve(static_cast<size_t>(count) + 1);
    // Rows of 40, 60 and 50 give the edges 0, 40, 100 and 150, one more than there are rows.
    for (int i = 0; i < count; ++i) edges.push_back(edges.back() + lengthOf(i));
    // With another number of rows the index may mean a different row, so the tap is dropped.
    if (edges.size() != edges_.size()) touched_ = -1;
    edges_ = std::move(edges);
    const Size view = contentSize();
    setContainerSize(isVertical() ? Size{view.width, edges_.back()} : Size{edges_.back(), view.height});
}

void TableView::reload() {
    for (int pass = 0; pass < 2; ++pass) {
        while (!used_.empty()) putAside(0);
        layOut();
        halt();
        // Set directly and not by place, which would tell the delegate in each pass; it hears
        // once, after the last.
        container()->setPosition(restingOffset({0, leastOffset().y}));
        buildVisible();
        if (sizesHold()) break;
    }
    notifyScrolled();
}

bool TableView::sizesHold() const {
    return std::ranges::all_of(used_, [this](const Ref<TableCell>& cell) {
        const auto row = static_cast<size_t>(cell->index_);
        return lengthOf(cell->index_) == edges_[row + 1] - edges_[row];
    });
}

int TableView::rowAt(Vec2 pointInView) const {
    const Vec2 inContent = pointInView - offset();
    // Rows count from the top while y grows upwards. With edges 0, 40, 100 and 150, a point at 40
    // belongs to row 1; before 0 or from 150 on there is none.
    const float along = isVertical() ? edges_.back() - inContent.y : inContent.x;
    const auto next = std::upper_bound(edges_.begin(), edges_.end(), along);
    return next == edges_.begin() || next == edges_.end() ? -1 : static_cast<int>(next - edges_.begin()) - 1;
}

// Cells

TableCell* TableView::cellAtIndex(int index) const {
    const auto cell =
        std::ranges::find(used_, index, [](const Ref<TableCell>& used) { return used->index_; });
    return cell == used_.end() ? nullptr : cell->get();
}

TableCell* TableView::freeCell() const {
    const auto usable = [this](const Ref<TableCell>& cell) {
        return cell != touchedCell_ || building_ == touched_;
    };
    TableCell* found = nullptr;
    for (const Ref<TableCell>& cell : free_) {
        if (!usable(cell)) continue;
        // The cell that last showed this row is preferred to the first usable one. Either stays in
        // free_ until show takes it out.
        if (cell->index_ == building_) return cell;
        if (!found) found = cell;
    }
    return found;
}

void TableView::putAside(size_t used) {
    const Ref<TableCell> cell = used_[used];
    used_.erase(used_.begin() + static_cast<ptrdiff_t>(used));
    free_.push_back(cell);
    container()->removeChild(cell);
}

void TableView::buildVisible() {
    const unsigned build = ++builds_;
    const Vec2 place = offset();
    const float start = isVertical() ? place.y - leastOffset().y : -place.x;
    const float end = start + (isVertical() ? contentSize().height : contentSize().width);
    const auto inSight = [&](int row) {
        const float first = edges_[static_cast<size_t>(row)], last = edges_[static_cast<size_t>(row) + 1];
        // A row without length has no overlap to test, so it counts when its edge lies in the view
        // or on its border.
        return first == last ? first >= start && first <= end : last > start && first < end;
    };
    // Finds the first row that ends at or after the start. With edges 0, 40 and 100 and a start of
    // 40 that is row 0, just out of sight, so the loop below goes on to row 1.
    int from =
        static_cast<int>(std::lower_bound(edges_.begin() + 1, edges_.end(), start) - edges_.begin()) - 1;
    while (from < rows() && !inSight(from) && edges_[static_cast<size_t>(from)] < end) ++from;
    int to = from;
    while (to < rows() && inSight(to)) ++to;

    // Runs backwards because putAside erases from used_, and before the building so that the
    // source can reuse these cells at once.
    for (size_t i = used_.size(); i-- > 0;)
        if (used_[i]->index_ < from || used_[i]->index_ >= to) putAside(i);
    for (int row = from; row < to; ++row) {
        if (cellAtIndex(row)) continue;
        building_ = row;
        const Ref<TableCell> cell = source_->tableCellAtIndex(this, row);
        building_ = -1;
        if (build != builds_) return;  // the source reloaded the table meanwhile
        if (cell) show(cell, row);
    }
}

void TableView::show(TableCell* cell, int index) {
    const Ref<TableCell> kept = cell;
    // The source may hand over a cell that is free or already shows another row; leaving both
    // lists first keeps it from being listed twice.
    std::erase(free_, kept);
    std::erase(used_, kept);
    used_.push_back(kept);
    cell->index_ = index;
    const float start = edges_[static_cast<size_t>(index)], end = edges_[static_cast<size_t>(index) + 1];
    const Size size = source_->tableCellSizeForIndex(this, index);
    cell->setContentSize(size);
    cell->setPosition(isVertical() ? Vec2{0, edges_.back() - end}
                                   : Vec2{start, contentSize().height - size.height});
    if (cell->parent() != container()) container()->addChild(cell, kCellZ, cell->tag());
}

// Touch

bool TableView::onTouchBegan(Touch& touch) {
    if (!ScrollView::onTouchBegan(touch)) return false;
    touched_ = rowAt(touch.locationIn(*this));
    touchedCell_ = cellAtIndex(touched_);
    return true;
}

void TableView::onTouchEnded(Touch& touch) {
    ScrollView::onTouchEnded(touch);
    touchedCell_ = nullptr;
    // Looked up by row, since a reload during the touch may have given it another cell. The row is
    // cleared before the delegate runs, which may reload the table.
    const Ref<TableCell> cell = cellAtIndex(std::exchange(touched_, -1));
    if (cell && tableDelegate_ && isTap() && touch.isOn(*this)) tableDelegate_->tableCellTouched(this, cell);
}

void TableView::onTouchCancelled(Touch& touch) {
    ScrollView::onTouchCancelled(touch);
    touched_ = -1;
    touchedCell_ = nullptr;
}

}  // namespace engine

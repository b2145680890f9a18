/*
 * Lays entries out in rows of tiles on top of a TableView and reports taps by entry index. The
 * table asks for the number, size and content of its rows through the callbacks here, which split
 * each row into `across` entries and hand those to the fill function. A touch leaves its position
 * and a cleared flag in the list, and the tap callback reads both later. Scrolling comes back
 * through showPlace, which keeps arrows and bar in step with the offset.
 */
#include "ui/kit/lists/ListView.h"

#include <algorithm>
#include <utility>

#include "ui/kit/DialogParts.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/lists/ScrollBarSprite.h"

using namespace engine;

class ListView::Table : public TableView {
public:
    bool onTouchBegan(Touch& touch) override {
        // The cast needs the table to be a direct child of its list. The flag is cleared for each
        // new touch, as one left from an earlier button press would swallow the next tap.
        auto& list = static_cast<ListView&>(*parent());
        list.touched_ = touch.location();
        list.tapTaken_ = false;
        return TableView::onTouchBegan(touch);
    }
};

ListView* ListView::create(ListShape shape, int count, Fill fill) {
    return createKeeping(std::move(shape), count, [fill = std::move(fill)](Node& tile, int index) {
        tile.removeAllChildren();
        fill(tile, index);
    });
}

ListView* ListView::createKeeping(ListShape shape, int count, Fill fill) {
    ListView* const list = make<ListView>();
    list->setPosition(shape.view.origin());
    list->setContentSize(shape.view.size());
    const ScrollDirection direction =
        shape.sideways ? ScrollDirection::Horizontal : ScrollDirection::Vertical;
    // Set before the table gets the list as its source, because the source callbacks read all
    // three.
    list->shape_ = std::move(shape);
    list->count_ = std::max(count, 0);
    list->fill_ = std::move(fill);
    // The cast has to happen in here: the base is private, so code outside the class can't convert
    // the pointer.
    list->table_ =
        addTo(list, makeInit<Table>(static_cast<TableSource*>(list), list->contentSize(), direction));
    list->table_->setDelegate(list);
    if (direction == ScrollDirection::Vertical) list->bar_ = addScrollBarBeside(list);
    list->showPlace();
    return list;
}

// --- Tiles

int ListView::numberOfCellsInTableView(TableView*) {
    // Rounds up so that a part-filled last row counts: 11 entries at 5 across give (11 + 4) / 5 =
    // 3 rows.
    return (count_ + shape_.across - 1) / shape_.across;
}

float ListView::rowLength(int row) const {
    if (shape_.lengthOf) return shape_.lengthOf(row);
    return shape_.sideways ? shape_.tile.width : shape_.tile.height;
}

Size ListView::tableCellSizeForIndex(TableView*, int row) {
    const Size all = shape_.tile * static_cast<float>(shape_.across);
    return shape_.sideways ? Size{rowLength(row), all.height} : Size{all.width, rowLength(row)};
}

TableCell* ListView::tableCellAtIndex(TableView* table, int row) {
    // A reused cell can still hold the tiles of another row. They are found by tag, which is the
    // place within the row, then sized, placed and filled anew.
    TableCell* cell = table->freeCell();
    if (!cell) cell = TableCell::create();
    const Size size =
        shape_.sideways ? Size{rowLength(row), shape_.tile.height} : Size{shape_.tile.width, rowLength(row)};
    for (int place = 0; place < shape_.across; ++place) {
        Node* tile = cell->childByTag(place);
        if (!tile) {
            cell->addChild(tile = Node::create(), 0, place);
            tile->setAnchor(Anchors::Middle);
            tile->setPositionIsCorner(true);
        }
        tile->setContentSize(size);
        // Sideways, the first place is at the top of the column: with 2 across and tiles 100 high,
        // place 0 stands at y 100 and place 1 at y 0.
        tile->setPosition(shape_.sideways
                              ? Vec2{0, size.height * static_cast<float>(shape_.across - 1 - place)}
                              : Vec2{size.width * static_cast<float>(place), 0});
        const int index = row * shape_.across + place;
        // At 5 across, row 2 holds the indexes 10 to 14. With a count of 12 its last three tiles
        // are hidden and not filled.
        tile->setVisible(index < count_);
        if (index < count_) fill_(*tile, index);
    }
    return cell;
}

Node* ListView::tileAt(int index) const {
    if (index < 0 || index >= count_) return nullptr;
    const TableCell* const cell = table_->cellAtIndex(index / shape_.across);
    return cell ? cell->childByTag(index % shape_.across) : nullptr;
}

void ListView::refresh(int count) {
    // Read before the reload, since reset starts the list over.
    const float distance = scrolled();
    reset(count);
    setScrolled(distance);
}

void ListView::reset(int count) {
    count_ = std::max(count, 0);
    table_->reload();
}

// --- Taps

void ListView::takeTap(const Node& inside) {
    for (Node* outer = inside.parent(); outer; outer = outer->parent())
        if (auto* const list = dynamic_cast<ListView*>(outer)) list->tapTaken_ = true;
}

void ListView::tableCellTouched(TableView*, TableCell* row) {
    // A copy, so the running function stays alive even if it replaces onTap or removes the list.
    const auto report = onTap;
    if (tapTaken_ || !report) return;
    for (int place = 0; place < shape_.across; ++place) {
        const int index = row->index() * shape_.across + place;
        const Node* const tile = tileAt(index);
        // tileAt gives null past the count, so a tap beside the last entry reports nothing.
        if (tile && tile->content().contains(tile->worldToNode(touched_))) return report(index);
    }
}

// --- Place

float ListView::range() const {
    return -(shape_.sideways ? table_->leastOffset().x : table_->leastOffset().y);
}

float ListView::scrolled() const {
    // Upright, the start of the list is at the least offset. With a least offset of -300 the range
    // is 300, so an offset of -300 reads as 0 and an offset of 0 as 300.
    return shape_.sideways ? -table_->offset().x : table_->offset().y + range();
}

void ListView::setScrolled(float distance, float seconds) {
    table_->setOffset(shape_.sideways ? Vec2{-distance, 0} : Vec2{0, distance - range()}, seconds);
}

void ListView::scrollTo(int index, float seconds) {
    float distance = 0;
    // Adds up the rows before the entry's own: index 12 at 5 across is in row 2, so rows 0 and 1
    // count.
    for (int row = 0; row < std::min(index, count_) / shape_.across; ++row) distance += rowLength(row);
    setScrolled(distance, seconds);
}

void ListView::scrollViewDidScroll(ScrollView*) {
    showPlace();
    if (onScroll) onScroll();
}

void ListView::showPlace() {
    if (before_) before_->setVisible(range() > 0 && scrolled() > 0);
    if (after_) after_->setVisible(range() > 0 && scrolled() < range());
    if (bar_) bar_->follow(*table_);
}

void ListView::setArrows(Node* before, Node* after) {
    before_ = before;
    after_ = after;
    if (ScrollBarSprite* const bar = std::exchange(bar_, nullptr)) bar->removeFromParent();
    showPlace();
}

void ListView::addArrows(const char* leftPicture) {
    const auto [width, height] = contentSize();
    // Made at x 0 first, as its final place depends on its own width. With a list 600 wide on a
    // screen of 800 at scale 1, each side has 100 free, so an arrow 120 wide gets an inset of 20.
    // Dividing by the scale turns the screen's width into the list's units.
    Sprite* const right = addTo(this, sharedPicture(leftPicture, {0, height / 2}, Anchors::Left));
    // On a narrow screen they reach into the list.
    const float inset = std::max(0.f, right->contentSize().width - (fullSize().width / scaleX() - width) / 2);
    right->setPositionX(width - inset);
    right->setFlippedX(true);
    setArrows(addTo(this, sharedPicture(leftPicture, {inset, height / 2}, Anchors::Right)), right);
}

void ListView::placeBar(float gap) {
    if (bar_) bar_->setPositionX(contentSize().width + gap);
}

// Long lists that build only the cells in sight.
#pragma once
#include <vector>

#include "engine/widgets/ScrollView.h"

namespace engine {

class TableView;

/// Has the size of its row. Position is the lower-left corner, the pivot is the centre.
class TableCell : public Node {
public:
    TableCell();
    static TableCell* create();
    /// The row it shows, or showed last; -1 before the first.
    int index() const { return index_; }

private:
    friend class TableView;
    int index_ = -1;
};

class TableSource {
public:
    virtual int numberOfCellsInTableView(TableView* table) = 0;
    virtual Size tableCellSizeForIndex(TableView* table, int index) = 0;
    /// A new cell, a free one from `TableView::freeCell`, or the same object every time.
    virtual TableCell* tableCellAtIndex(TableView* table, int index) = 0;

protected:
    ~TableSource() = default;
};

class TableDelegate : public ScrollDelegate {
public:
    /// A tap on a row, after everything inside the cell got the end of the touch. Never for a touch that
    /// scrolled or strayed more than 10 units from its start.
    virtual void tableCellTouched(TableView*, TableCell*) {}

protected:
    ~TableDelegate() = default;
};

/// Row 0 is at the top, or at the left with the cells along the top edge. Cells live as long as the table.
/// Nodes added to the table lie in the content above the cells and survive a reload.
class TableView : public ScrollView {
public:
    /// Builds the visible cells before it returns.
    static TableView* create(TableSource* source, Size viewSize,
                             ScrollDirection direction = ScrollDirection::Vertical);
    bool init(TableSource* source, Size viewSize, ScrollDirection direction);

    void setDelegate(TableDelegate* delegate);
    /// Asks for the count, sizes and cells again and returns to the start. Sizes that changed while the cells
    /// were built are asked for once more: some rows know theirs only then.
    void reload();
    /// Keeps to the ends of the list.
    void setOffset(Vec2 offset, float seconds = 0) override;
    /// A cell that is out of sight, ready for another row; null when there is none.
    TableCell* freeCell() const;
    /// Null while the row isn't built.
    TableCell* cellAtIndex(int index) const;

    bool onTouchBegan(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;

protected:
    void contentMoved() override { buildVisible(); }

private:
    bool isVertical() const { return direction() == ScrollDirection::Vertical; }
    int rows() const { return static_cast<int>(edges_.size()) - 1; }
    void layOut();
    bool sizesHold() const;
    void buildVisible();
    void show(TableCell* cell, int index);
    void putAside(size_t used);
    float lengthOf(int index) const;
    /// The row at a point of the view, found along the scroll axis only; -1 for none.
    int rowAt(Vec2 pointInView) const;

    TableSource* source_ = nullptr;
    TableDelegate* tableDelegate_ = nullptr;
    std::vector<float> edges_ = {0};  ///< where each row starts along the scroll axis, and the end
    std::vector<Ref<TableCell>> used_, free_;
    int building_ = -1, touched_ = -1;
    Ref<TableCell> touchedCell_;  ///< shows no other row while the finger is on it
    unsigned builds_ = 0;
};

}  // namespace engine

// Long lists that build only the cells in sight.
#pragma once
#include <vector>

#include "engine/ScrollView.h"

namespace engine {

class TableView;

class TableCell : public Node {
public:
    static constexpr int kNone = -1;
    static TableCell* create();
    bool init() override;
    int index() const { return index_; }

private:
    friend class TableView;
    int index_ = kNone;
};

class TableSource {
public:
    virtual int cellCount(TableView* table) = 0;
    virtual Size cellSize(TableView* table, int index) = 0;
    /// A new cell, a freed one from `TableView::freeCell`, or the same object every time.
    virtual TableCell* cellAt(TableView* table, int index) = 0;

protected:
    ~TableSource() = default;
};

class TableDelegate : public ScrollDelegate {
public:
    virtual void cellTouched(TableView*, TableCell*) {}

protected:
    ~TableDelegate() = default;
};

enum class FillOrder { TopDown, BottomUp };

/// Vertical lists have row 0 on top, also when the content is short; horizontal ones start at the left.
/// Cells live as long as the table. Nodes added to the table lie above the cells and survive a reload.
class TableView : public ScrollView {
public:
    /// Builds the visible cells before it returns; the source may be asked for sizes first.
    static TableView* create(TableSource* source, Size viewSize,
                             ScrollDirection direction = ScrollDirection::Vertical);
    bool init(TableSource* source, Size viewSize, ScrollDirection direction);

    void setTableDelegate(TableDelegate* delegate);
    void setSource(TableSource* source) { source_ = source; }
    /// Reloads.
    void setFillOrder(FillOrder order);
    /// Asks count, sizes and cells again and returns to the start.
    void reload();
    void reloadCell(int index);
    /// A cell that is out of sight, ready for another row; null when there is none.
    TableCell* freeCell();
    /// Null while the row isn't built.
    TableCell* cellAtIndex(int index) const;

    void onTouchEnded(Touch& touch) override;

protected:
    void contentMoved(bool notify) override;

private:
    void measure();
    void buildVisible();
    int indexAt(Vec2 containerPoint) const;
    Vec2 cellPosition(int index) const;

    TableSource* source_ = nullptr;
    TableDelegate* tableDelegate_ = nullptr;
    FillOrder order_ = FillOrder::TopDown;
    std::vector<float>
        edges_;  ///< edges_[i] is where row i starts along the scroll axis, the last one the length
    std::vector<Ref<TableCell>> used_, free_;
};

}  // namespace engine

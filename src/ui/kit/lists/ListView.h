// Lists, strips and grids from a count, a size and a function that fills a tile.
#pragma once
#include <functional>

#include "engine/widgets/TableView.h"

class ScrollBarSprite;

struct ListShape {
    engine::Rect view;  // in the parent
    engine::Size tile;
    int across = 1;         // tiles in a row; in a column when it scrolls sideways
    bool sideways = false;  // scrolls to the right instead of down
    /// For rows of different heights, or columns of different widths.
    std::function<float(int row)> lengthOf = {};
};

/// Builds only what is in sight. One that goes on below has a scroll bar, unless it is given arrows. A tile
/// is a node of the shape's size with its origin at the lower left; those past the count are hidden. Buttons
/// and TapSprites in tiles just work:
///
///     list_ = ListView::create({.view = {50, 118, 530, 212}, .tile = {106, 106}, .across = 5}, count,
///                              [this](Node& tile, int index) { tile.addChild(...); });
///     list_->onTap = [this](int index) { open(index); };
class ListView : public engine::Node, private engine::TableSource, private engine::TableDelegate {
public:
    using Fill = std::function<void(engine::Node& tile, int index)>;

    /// `fill` gets an empty tile each time.
    static ListView* create(ListShape shape, int count, Fill fill);
    /// Keeps the nodes: `make()` gives one, placed in its tile, and `refill(node, index)` shows an entry in
    /// it.
    template <class Make, class Refill>
    static ListView* create(ListShape shape, int count, Make make, Refill refill) {
        return createKeeping(std::move(shape), count, [make, refill](engine::Node& tile, int index) {
            constexpr int kKept = 1;
            if (!tile.childByTag(kKept)) tile.addChild(make(), 0, kKept);
            refill(*static_cast<decltype(make())>(tile.childByTag(kKept)), index);
        });
    }

    /// A tap on a tile that neither scrolled nor went to a button or TapSprite in it. Plays no sound.
    std::function<void(int index)> onTap;
    std::function<void()> onScroll;

    int count() const { return count_; }
    /// Fills the tiles again and stays where it is, as far as the list reaches.
    void refresh(int count);
    void refresh() { refresh(count_); }
    /// Fills them again from the start.
    void reset(int count);
    /// Null while it is out of sight.
    engine::Node* tileAt(int index) const;

    /// How far it has moved from its start.
    float scrolled() const;
    void setScrolled(float distance, float seconds = 0);
    /// Brings an entry's row as near to the start of the view as the list allows.
    void scrollTo(int index, float seconds = 0);

    /// Nodes that are visible only while there is more before and after what shows. The caller places them.
    void setArrows(engine::Node* before, engine::Node* after);
    /// The usual ones, left and right of a strip.
    void addArrows(const char* leftPicture = "new_ui/img_global/turn_page.png");
    bool hasArrow(const engine::Node& node) const { return before_.get() == &node || after_.get() == &node; }
    /// Where a bar's usual place doesn't suit: from the right edge of the view to the middle of the bar.
    void placeBar(float gap);
    engine::TableView& table() const { return *table_; }

    /// For what takes a tap inside a tile: the lists around it don't report that tap.
    static void takeTap(const engine::Node& inside);

private:
    class Table;

    static ListView* createKeeping(ListShape shape, int count, Fill fill);
    float rowLength(int row) const;
    float range() const;
    void showPlace();

    int numberOfCellsInTableView(engine::TableView*) override;
    engine::Size tableCellSizeForIndex(engine::TableView*, int row) override;
    engine::TableCell* tableCellAtIndex(engine::TableView* table, int row) override;
    void tableCellTouched(engine::TableView*, engine::TableCell* row) override;
    void scrollViewDidScroll(engine::ScrollView*) override;

    ListShape shape_;
    int count_ = 0;
    Fill fill_;
    engine::TableView* table_ = nullptr;
    engine::WeakRef<engine::Node> before_, after_;
    ScrollBarSprite* bar_ = nullptr;
    engine::Vec2 touched_;  // in the scene
    bool tapTaken_ = false;
};

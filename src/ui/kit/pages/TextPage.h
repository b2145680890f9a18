// A tall page of texts and other nodes behind a window.
#pragma once
#include "engine/widgets/ScrollView.h"
#include "ui/kit/DialogParts.h"

class ScrollBarSprite;

/// The title above such a page, whatever its length.
engine::Sprite* titlePlate(engine::Vec2 position, const std::string& title, engine::Color color = kYellow);

/// Written from the top down. It is clipped to its view; when it is taller it moves and has a scroll bar.
/// What is out of view takes no taps.
class TextPage : public engine::Node, private engine::ScrollDelegate {
public:
    enum class Drag {
        Gliding,  // like a list
        Clamped,  // follows the finger while that stays in the view, up to the ends
        Dropped,  // the same, but a move that would pass an end does nothing
    };
    /// `view` lies in the parent.
    static TextPage* create(const engine::Rect& view, Drag drag = Drag::Gliding);

    /// A text below the last thing, `indent` from the left. Without a box it wraps at the view's edge.
    engine::Label* addText(const std::string& text, TextLook look, float gap = 0, float indent = 0);
    /// An empty node as wide as the view, below the last thing; its origin is its lower left corner.
    engine::Node* addRow(float height);
    void addGap(float height) { setDepth(depth_ + height); }
    /// Empties the page and shows its top.
    void clear();

    /// For placing by hand: children hang from the top left corner, at negative y.
    engine::Node* column() const { return column_; }
    /// How tall the page is so far.
    float depth() const { return depth_; }
    void setDepth(float depth);

    /// How far it has moved from its top.
    float scrolled() const;
    /// Where the usual place doesn't suit: from the right edge of the view to the middle of the bar.
    void placeBar(float gap);

private:
    void scrollViewDidScroll(engine::ScrollView*) override;

    engine::ScrollView* view_ = nullptr;
    engine::Node* column_ = nullptr;
    ScrollBarSprite* bar_ = nullptr;
    float depth_ = 0;
};

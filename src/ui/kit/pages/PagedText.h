// A long text behind a window of three lines.
#pragma once
#include <string>

#include "engine/draw/Label.h"
#include "engine/draw/Shapes.h"

class PagedText : public engine::ClipRectNode {
public:
    static PagedText* create(const engine::Rect& window, float lineHeight);
    using ClipRectNode::init;
    bool init(const engine::Rect& window, float lineHeight);

    /// Shows its first page.
    void setText(const std::string& text);
    /// False, and nothing changes, on the last page.
    bool turnPage();

private:
    void showPage(int page);

    engine::Label* label_ = nullptr;
    int page_ = 0;
};

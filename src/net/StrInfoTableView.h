// A long text in a fixed frame, which scrolls only when the text is taller.
#pragma once
#include <string>

#include "engine/scene/Node.h"

class TextPage;

class StrInfoTableView : public engine::Node {
public:
    static StrInfoTableView* create(const std::string& text, engine::Size size);
    bool init(const std::string& text, engine::Size size);
    /// Shows another text from its start.
    void updateStrInfoTableView(const std::string& text);

private:
    TextPage* page_ = nullptr;
};

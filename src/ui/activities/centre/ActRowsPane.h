// A pane that scrolls: headings and texts, then rows of rewards or exchanges.
#pragma once
#include "ui/activities/centre/ActivityFrame.h"

class ActBaseSprite;
class TextPage;

class ActRowsPane : public ActivityPane {
public:
    /// Shows every row anew.
    void updateDisplay() override;

protected:
    static constexpr engine::Color kContentColor{227, 205, 176};

    /// Empty, and at its place in the panel.
    ActRowsPane();
    /// The headings of time, description and rewards, with the texts of the first two.
    void addHeadings(const std::string& time, const std::string& content);
    /// A description, `gap` below the last thing.
    void addContent(const std::string& content, float size, float gap, float width = 390);
    /// Below the last thing.
    void addRow(ActBaseSprite* row);

    TextPage* page_ = nullptr;

private:
    std::vector<ActBaseSprite*> rows_;
};

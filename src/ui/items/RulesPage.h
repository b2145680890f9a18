// The page of a mode's rules: paragraphs, then tiers of rewards.
#pragma once
#include <string>

#include "data/rows/RowTables.h"
#include "ui/kit/DialogParts.h"

class TextPage;

/// Written from the top down; it scrolls when it is taller than its view.
///
///     RulesPage* page = RulesPage::addDialog(this, "bg.png");
///     page->addParagraph(LL("title"));
///     page->addNumbered("info%d");
///     for (const auto& [id, tier] : table) page->addTier(tier.name, tier.rewards);
class RulesPage : public engine::Node {
public:
    static constexpr engine::Color kOutline{158, 116, 48};

    /// `view` lies in the parent; `margin` stays free to the left and right of the texts.
    static RulesPage* create(const engine::Rect& view, float margin = 5);
    /// Makes the usual wide dialog of `dialog`: shade, panel, a page of 570 x 310 and the close button. The
    /// panel is the page's parent.
    static RulesPage* addDialog(engine::Node* dialog, const std::string& panel);

    engine::Label* addParagraph(const std::string& text, engine::Color outline = kOutline, float gap = 5);
    /// The texts of the keys with 1, 2, 3 and so on, up to the first that is missing; then a gap.
    void addNumbered(const char* keyFormat, float gap = 5);
    /// A yellow name over a line of tiles; a group is a goods id and a count.
    void addTier(const std::string& name, const IntGroups& rewards);
    /// For rows of another kind.
    TextPage& page() const { return *page_; }

private:
    TextPage* page_ = nullptr;
    float margin_ = 0;
};

/*
 * Builds a page of rules by appending to a TextPage, so the order of the calls is the order on the
 * screen. create() makes that page and must come before any add method, since they write to it
 * directly. The margin stored there narrows the paragraphs and indents the tiles.
 */
#include "ui/items/RulesPage.h"

#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

RulesPage* RulesPage::create(const Rect& view, float margin) {
    RulesPage* const rules = make<RulesPage>();
    rules->margin_ = margin;
    rules->page_ = addTo(rules, TextPage::create(view));
    rules->page_->addGap(5);
    return rules;
}

RulesPage* RulesPage::addDialog(Node* dialog, const std::string& panel) {
    Sprite* const back = addPanel(dialog, panel);
    const Vec2 middle = middleOf(*back);
    // The page reaches 285 to each side of the middle, from 170 below it to 140 above, so it sits
    // 15 lower than centred.
    RulesPage* const rules = addTo(back, create({middle.x - 285, middle.y - 170, 570, 310}));
    back->addChild(closeButton(middle + Vec2{290, 165}, dialog));
    return rules;
}

Label* RulesPage::addParagraph(const std::string& text, Color outline, float gap) {
    // The margin counts on both sides: a page of 570 with a margin of 5 leaves 560.
    const float width = page_->contentSize().width - 2 * margin_;
    return page_->addText(text, {.size = 16, .box = {width, 0}, .outline = outline}, gap, margin_);
}

void RulesPage::addNumbered(const char* keyFormat, float gap) {
    // LL() gives null for a missing key here, which ends the loop. With keys 1, 2 and 4, only the
    // first two are shown.
    for (int number = 1; const char* const text = LL(formatText(keyFormat, number).c_str(), false, true);
         ++number)
        addParagraph(text, kOutline, gap);
    page_->addGap(10);
}

void RulesPage::addTier(const std::string& name, const IntGroups& rewards) {
    addParagraph(name)->setColor(Colors::Yellow);
    Node* const line = page_->addRow(55);
    // With a margin of 5 the tiles stand at 30, 86, 142 and so on. The groups' keys only give the
    // order.
    for (float x = margin_ + 25; const auto& [position, reward] : rewards) {
        GoodsSprite* const tile =
            addTo(line, GoodsSprite::create(valueAt(reward, 0), valueAt(reward, 1), 0.8f));
        tile->setPosition(x, 30);
        tile->setSupDrag(true);
        x += 56;
    }
}

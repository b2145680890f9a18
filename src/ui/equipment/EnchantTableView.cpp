/*
 * Lists a hero's enchant bonuses and, below them, the names of the traits gained, in two columns
 * on a scrolling page. Each update rebuilds the texts from the hero but keeps the page itself.
 */
#include "ui/equipment/EnchantTableView.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/unit/HistoryActor.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

/// Answers the depth below the last row.
static float addInTwoColumns(Node* column, float depth, const std::vector<std::string>& texts) {
    constexpr TextLook kLook{.size = 14, .anchor = Anchors::TopLeft, .outline = Colors::Black};
    for (size_t i = 0; i < texts.size(); ++i) {
        const bool right = i % 2 != 0;
        const Label* const label = addTo(column, textAt({right ? 142.f : 2.f, -depth}, texts[i], kLook));
        // The depth grows only when a row is complete, which is after a right-hand text or the
        // last one. Three texts thus make two rows.
        if (right || i + 1 == texts.size()) depth += label->contentSize().height + 5;
    }
    return depth;
}

EnchantTableView* EnchantTableView::create(HistoryActor* hero) {
    EnchantTableView* const list = makeInit<EnchantTableView>();
    list->hero_ = hero;
    list->page_ = addTo(list, TextPage::create({305, 70, 270, 210}));
    list->updateTableView();
    return list;
}

void EnchantTableView::updateTableView() {
    std::vector<std::string> bonuses, traits;
    // The names are matched to the hero's values by position alone, so both must keep the same
    // order.
    for (int ability = 0; const char* const key : kEnchantBonusNames)
        bonuses.push_back(formatText("%s+%d", LL(key), valueAt(hero_->enchantAbilityAdds, ability++)));
    for (const auto& [level, traitId] : hero_->enchantSeids)
        if (const Seid* const trait = qmData->dic_seid.row(traitId)) traits.push_back(trait->name);

    Node* const column = page_->column();
    column->removeAllChildren();
    // The inner call runs first; the traits start at the depth where the bonuses ended.
    page_->setDepth(addInTwoColumns(column, addInTwoColumns(column, 5, bonuses), traits));
}

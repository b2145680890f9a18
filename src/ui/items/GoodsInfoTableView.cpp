/*
 * Writes the facts of an item into a scrolling page, one section below the other. The page's depth
 * is the shared cursor: new text goes to minus that depth, and addGap moves it down. A heading
 * leaves the cursor in place and records its own size in heading_, which the values after it use
 * for their left edge and least height. updateGoods clears the page first, so the same view can be
 * filled again for another item.
 */
#include "ui/items/GoodsInfoTableView.h"

#include <algorithm>

#include "base/NumberText.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/unit/HistoryActor.h"
#include "ui/items/ItemFacts.h"
#include "ui/kit/FitText.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

namespace {

constexpr float kInfoIndent = 5, kInfoLineGap = 2, kInfoSectionGap = 16;

}  // namespace

GoodsInfoTableView* GoodsInfoTableView::create(const HistoryGoods& item, Size size,
                                               const HistoryActor& hero) {
    GoodsInfoTableView* const view = make<GoodsInfoTableView>();
    // The size must be set first, since the page is created to fill content().
    view->setContentSize(size);
    view->page_ = addTo(view, TextPage::create(view->content()));
    view->updateGoods(item, hero);
    return view;
}

void GoodsInfoTableView::updateGoods(const HistoryGoods& item, const HistoryActor& hero) {
    page_->clear();
    page_->addGap(3);
    // Stackable goods skip the sections on equipment and show their description alone.
    if (item.GetGoodsType() != kGoodsStackable) {
        if (item.isSpecial()) {
            addHeading(LL("texing"));
            addValue({specialEffectText(item), Colors::Yellow});
        }
        addAbility(item);
        addStrengthening(item);
        if (item.isSuit()) addSuit(item, hero);
    }
    page_->addText(item.getInfo(), {.size = 16}, kInfoLineGap + 15, kInfoIndent);
}

void GoodsInfoTableView::addHeading(const std::string& text) {
    const Size size =
        addTo(page_->column(), itemRow({kInfoIndent, -page_->depth()}, text, "", {}, Anchors::TopLeft))
            ->contentSize();
    // Because the depth has not moved, a heading needs at least one value or a gap after it, or
    // the next text would cover it.
    heading_ = {kInfoIndent + size.width, size.height};
}

void GoodsInfoTableView::addValue(const TextPiece& value) {
    // In a view 250 wide, a heading that ends at 65 leaves 185 for the value; the limit of 224
    // matters when a heading ends before 26.
    const float width = std::min(224.f, contentSize().width - heading_.x);
    Label* const label = addTo(page_->column(), textAt({heading_.x, -page_->depth()}, value.text,
                                                       itemText(value.color, Anchors::TopLeft)));
    label->setBox({width, 0});
    fitText(label, {width, 2 * label->lineHeight()});
    // The taller of value and heading counts, so a small value cannot pull the next line up into
    // the heading.
    page_->addGap(std::max(label->contentSize().height, heading_.y) + kInfoLineGap);
}

void GoodsInfoTableView::addAbility(const HistoryGoods& item) {
    if (!isWeaponOrArmour(item) || item.getAttributeText().empty()) return;
    const Size row = addTo(page_->column(),
                           itemRow({kInfoIndent, -page_->depth()}, item.getAttributeText(),
                                   std::to_string(item.GetGoodsPower()), Colors::Yellow, Anchors::TopLeft))
                         ->contentSize();
    // A bonus of 0 is left out. Otherwise it stands 5 to the right of the row on the same line, so
    // the row's height alone moves the cursor.
    if (const int bonus = item.getStarAddVal(-1))
        page_->column()->addChild(textAt({kInfoIndent + row.width + 5, -page_->depth()},
                                         IntToString_Sign(bonus), itemText(Colors::Green, Anchors::TopLeft)));
    page_->addGap(row.height + kInfoLineGap);
}

void GoodsInfoTableView::addStrengthening(const HistoryGoods& item) {
    if (!item.isForgeEnable()) return page_->addGap(kInfoSectionGap);
    // The comparisons add as 0 or 1: a highest star of 5 gives 1 line, 6 gives 2 and 10 gives 3.
    const int lines = 1 + (item.getMaxStar() >= 6) + (item.getMaxStar() >= 10);
    const bool hasProperties = isWeaponOrArmour(item) && item.starLevel() > 0;
    addHeading(LL("qianghua"));
    // An item without stars has no properties to show, so the lines are then made from an empty
    // item, in the same number.
    for (const TextPiece& line : strengtheningLines(hasProperties ? item : HistoryGoods(), lines))
        addValue(line);
    // The last value has already added 2, so the whole space comes to the height of one heading.
    page_->addGap(heading_.y - kInfoLineGap);
}

void GoodsInfoTableView::addSuit(const HistoryGoods& item, const HistoryActor& hero) {
    const auto addBonuses = [this](const IntMap& traitIds, Color color) {
        // Ids without a row in the table are passed over.
        for (const auto& [traitId, position] : traitIds)
            if (const Seid* const trait = qmData->dic_seid.row(traitId)) addValue({trait->info, color});
    };
    // Takes back part of the gap that addStrengthening leaves on both of its paths: of the 16
    // after an item that cannot be forged, 3 remain. The suit therefore has to follow that
    // section.
    page_->addGap(-13);
    addHeading(LL("taozhuang"));
    const IntMap completed = hero.getEquipSuitData();
    const IntMap& suitIds = item.getGoodAttr()->suitIds;
    // An item can belong to several suits; the first in order of id that the hero has completed is
    // shown.
    const auto first =
        std::ranges::find_if(suitIds, [&](const auto& id) { return completed.contains(id.first); });
    if (const NetSuitData* const suit =
            first == suitIds.end() ? nullptr : qmData->net_suit.row(first->first)) {
        addBonuses(suit->seid1, Colors::White);
        // heroSet counts heroes from one higher than actorId, so actorId 4 is looked up as 5. For
        // heroes outside the set these bonuses are grey.
        addBonuses(suit->seid2,
                   suit->heroSet.contains(hero.actorId + 1) ? Colors::White : Color{153, 153, 153});
    } else {
        addValue({LL("weijihuo")});
    }
    page_->addGap(kInfoSectionGap);
}

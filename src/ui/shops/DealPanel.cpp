/*
 * Puts together the common parts of the deal dialogs around a panel in the middle of the screen,
 * so the positions count from there. A dialog installs the panel first and then adds its sums and
 * its button to it. The picture of the goods exists just when the panel was installed with an
 * item; otherwise face() is null.
 */
#include "ui/shops/DealPanel.h"

#include "app/Pictures.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/goods/HistoryGoods.h"
#include "ui/items/ItemFacts.h"
#include "ui/items/TileLooks.h"

using namespace engine;

DealPanel* DealPanel::install(Node* dialog) {
    addShade(dialog);
    DealPanel* const panel = addTo(dialog, make<DealPanel>());
    panel->setPosition(screenMiddle());
    panel->addChild(sharedPicture("new_ui/shop/shop_sell_bg.png"));
    panel->addChild(closeButton({173, 130}, dialog));
    return panel;
}

DealPanel* DealPanel::install(Node* dialog, const HistoryGoods& item, int count) {
    DealPanel* const panel = install(dialog);
    panel->face_ =
        addTo(panel, GoodsFace::create({-90, 70}, TileLooks::Card)->show(item.getGoodsId(), count));

    const StrengthenConsume& stars = starLevelRow(item.starLevel());
    // Quality 0 has no grade colour here, so the name becomes pale yellow.
    const Color nameColor = stars.quality != 0 ? itemGradeColor(stars.quality) : Color{255, 255, 153};
    panel->addChild(textAt({-50, 88}, item.GetGoodsName(0), itemText(nameColor, Anchors::Left, 18)));
    // Level 0 gets neither star nor glow.
    if (stars.level != 0) {
        panel->addChild(largeStar({-90, 50}, item.starLevel()));
        panel->addChild(qualityGlow({-90, 70}, stars.quality));
    }
    panel->addChild(itemRow({-50, 64}, LL("labtype"), item.GetAttributeInfo()));
    return panel;
}

Label* DealPanel::addSum(float y, const char* headingKey, const std::string& icon) {
    addChild(textAt({-36, y}, LL(headingKey), itemText(kYellow, Anchors::Right)));
    addChild(sharedPicture("new_ui/shop/shop_bg3.png", {45, y}));
    addChild(sharedPicture(icon, {-3, y}));
    // The label starts empty, and the caller sets the sum, at once or again whenever a count
    // changes.
    return addTo(this, textAt({45, y}, "", {.size = 16, .color = kYellow}));
}

void DealPanel::addAction(int plate, const char* captions, int caption, Pressed pressed) {
    // Callers leave out the underscore: "jf_ban1" becomes "jf_ban1_". The conversion to a string
    // is needed, since adding a character to the bare pointer would just move it.
    addChild(seriesButton(plate, std::string(captions) + '_', caption, {0, -107}, std::move(pressed)));
}

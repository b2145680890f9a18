/*
 * Lays a heading, a page of numbered rules and a close button over a panel, each placed from the
 * panel's middle.
 */
#include "ui/payments/benefits/FundCardInfoLayer.h"

#include "ui/items/RulesPage.h"

FundCardInfoLayer* FundCardInfoLayer::create() {
    return engine::makeInit<FundCardInfoLayer>();
}

bool FundCardInfoLayer::init() {
    if (!VxLayer::init()) return false;
    engine::Sprite* const panel = addPanel(this, "new_ui/zmzy/gj_bg3.png");
    const engine::Vec2 middle = middleOf(*panel);
    // Twice middle.y is the panel's height, so the heading sits 20 below the top edge.
    panel->addChild(sharedPicture("new_ui/activity/jj_txt.png", {middle.x, 2 * middle.y - 20}));
    addTo(panel, RulesPage::create({middle.x - 275, middle.y - 170, 550, 310}))
        ->addNumbered("fundcardinfo%d", 30);
    panel->addChild(closeButton(middle + engine::Vec2{290, 165}, this));
    return true;
}

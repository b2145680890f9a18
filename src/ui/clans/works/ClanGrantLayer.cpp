/*
 * Builds a panel of three rows, each a heading with the amount that one donation adds to it, and
 * closes when a touch ends. The rows stand in the order in which yieldsOf() lists them.
 */
#include "ui/clans/works/ClanGrantLayer.h"

#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "data/rows/ClanRows.h"
#include "ui/clans/ClanParts.h"

using namespace engine;

std::array<std::pair<const char*, int>, 3> yieldsOf(const NetGensBuild& kind) {
    return {{{"shizujianse", kind.build}, {"shizuhuoyue", kind.active}, {"gongxiandianshu", kind.rate}}};
}

ClanGrantLayer* ClanGrantLayer::create(const NetGensBuild& kind) {
    ClanGrantLayer* const dialog = make<ClanGrantLayer>();
    if (!dialog->init()) return nullptr;
    Sprite* const panel = addPanel(dialog, "new_ui/gh/jsgh_bg2.png");
    const Vec2 middle = middleOf(*panel);
    // The rows go down from 15 below the middle in steps of 30, so they stand at -15, -45 and -75.
    float y = middle.y - 15;
    for (const auto& [heading, amount] : yieldsOf(kind)) {
        panel->addChild(textAt({middle.x - 25, y}, LL(heading), {.size = 20, .color = kClanHeading}));
        panel->addChild(
            textAt({middle.x + 20, y}, formatText("+%d", amount), {.size = 20, .anchor = Anchors::Left}));
        y -= 30;
    }
    popIn(panel);
    return dialog;
}

void ClanGrantLayer::onTouchEnded(Touch&) {
    playSound(Button::kClick);
    removeFromParent();
}

/*
 * Shows one tall picture of text on a page in the middle of the screen, over a panel with a close
 * button.
 */
#include "ui/citywar/stronghold/RewardAndRuleLayer.h"

#include "app/SceneHandler.h"
#include "engine/draw/Sprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

void RewardAndRuleLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<RewardAndRuleLayer>());
}

bool RewardAndRuleLayer::init() {
    if (!VxLayer::init()) return false;
    addPanel(this, "img_ui/city/jlgz_bg1.png");
    TextPage* const page =
        addTo(this, TextPage::create({screenMiddle().x - 275, screenMiddle().y - 170, 550, 310}));
    // The row is made 5 higher than the picture, which stands at its bottom, so the spare room
    // lies above.
    Node* const sheet = sharedPicture("img_ui/city/jlgz_txt1.png", {5, 0}, Anchors::BottomLeft);
    page->addRow(sheet->contentSize().height + 5)->addChild(sheet);
    addChild(closeButton(screenMiddle() + Vec2{290, 165}, this));
    return true;
}

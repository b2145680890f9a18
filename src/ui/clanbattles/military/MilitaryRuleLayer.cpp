/*
 * Builds a dialog of numbered rule texts with a close button and hands it to the scene handler,
 * unless the dialog fails to initialise.
 */
#include "ui/clanbattles/military/MilitaryRuleLayer.h"

#include "app/SceneHandler.h"
#include "ui/items/RulesPage.h"

using namespace engine;

void MilitaryRuleLayer::open() {
    MilitaryRuleLayer* const dialog = make<MilitaryRuleLayer>();
    if (!dialog->init()) return;
    Node* const middle = addMiddle(addPanel(dialog, "new_ui/gh/jjc_bg3.png"));
    addTo(middle, RulesPage::create({-275, -170, 550, 310}))->addNumbered("armsruleinfo%d", 30);
    middle->addChild(closeButton({290, 165}, dialog));
    SceneHandler::getInstance()->addFuncLayer(dialog);
}

/*
 * Shows a titled text on the ages the game is meant for, with endText() called once the title and
 * the paragraphs are in place.
 */
#include "ui/account/consent/AgeChildrenLayer.h"

#include "app/SceneHandler.h"
#include "data/TextLookup.h"

AgeChildrenLayer* AgeChildrenLayer::create() {
    return engine::makeInit<AgeChildrenLayer>();
}

void AgeChildrenLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(create());
}

bool AgeChildrenLayer::init() {
    if (!TextDialog::init()) return false;
    addTitle(LL("qimuranshilingertts"));
    addParagraphs(LL("qimuranshilingertInfo"), 8);
    endText();
    return true;
}

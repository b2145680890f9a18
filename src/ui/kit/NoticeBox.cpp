/*
 * Builds a confirm dialog out of a cover and a panel that hangs on it, so that removing the
 * returned node takes the whole dialog away.
 */
#include "ui/kit/NoticeBox.h"

#include "app/nodes/VxLayer.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

Node* addCover(Node* screen) {
    return addTo(screen, VxLayer::create(), 99);
}

Node* addNoticeBox(Node* screen, const std::string& question, const std::string& cost, Pressed confirmed) {
    Node* const box = addCover(screen);
    Sprite* const panel = addPanel(box, "new_ui/img_global/pop_bg1.png", 153);
    const float middle = middleOf(*panel).x;
    panel->addChild(textAt({middle, 140}, question));
    panel->addChild(textAt({middle, 116}, cost, {.size = 16, .color = Colors::Yellow}));
    // Gets the cover and not the panel, which would leave the screen covered if it went alone.
    panel->addChild(closeButton({370, 190}, box));
    panel->addChild(dialogButton(kConfirmCaption, {middle, 48}, std::move(confirmed)));
    atDayEnd(box);
    return box;
}
